/*
 * Leads the player back to the login after a logout or a lost connection, and links the channels
 * to the phone's native code. Both ways back reset the session first and then call the channel's
 * showLoginScreen(); after a lost connection with a code, the reason box follows once that screen
 * is up. returnToLogin() does the change of scene, and `leaving` marks the time while clouds
 * close, so that a second call in between starts nothing.
 */
#include "thirdSdk/channelHelper.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "scene/sceneLogin.h"
#include "thirdSdk/mervaneSdk.h"
#include "thirdSdk/testSdk.h"
#include "ui/common/dialogs.h"
#include "ui/msgBox/msgBox.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

constexpr int boxZ = 99;
constexpr int ok = 10603, loginAgain = 10414;
// Named because onDisconnect() tests for it too, besides the table.
constexpr std::int64_t serverFull = -7;
constexpr int notice = 6034, removedTitle = 10601, unexpectedData = 10415;

struct Reason {
    std::int64_t code;
    int title, text, button;
    // The button's text decides what it does: only codes 0 and 69 log in again, the others just
    // close the box.
    bool relogin() const { return button == loginAgain; }
};

constexpr Reason reasons[] = {
    {-4, notice, 104012, ok},                // role creation failed
    {-5, notice, 10408, ok},                 // maintenance
    {-6, notice, 10409, ok},                 // server error
    {serverFull, notice, 10410, ok},         // server full
    {-16, removedTitle, 10411, ok},          // player data error
    {-17, notice, 10607, ok},                // verification timed out
    {-21, removedTitle, 10413, ok},          // banned
    {-22, notice, 10408, ok},                // maintenance
    {0, notice, 10401, loginAgain},          // network error
    {1, removedTitle, 10602, ok},            // removed by the game master
    {2, notice, 10607, ok},                  // the channel's verification timed out
    {3, notice, 10606, ok},                  // maintenance
    {69, notice, 10416, loginAgain},         // the connection timed out
};

}  // namespace

std::unique_ptr<SdkHelper> makeSdkHelper(engine::Platform platform)
{
    // Each platform other than Android gets the test channel.
    if (platform == engine::Platform::android) return std::make_unique<MervaneSdk>();
    return std::make_unique<TestSdk>();
}

ChannelHelper::ChannelHelper() = default;
ChannelHelper::~ChannelHelper() = default;

void ChannelHelper::resetSession()
{
    player.init();
    vq::httpCmdSequence.init();
}

void ChannelHelper::logout()
{
    leaveChannel();
    resetSession();
    showLoginScreen({});
}

void ChannelHelper::onDisconnect(std::optional<std::int64_t> code)
{
    // A missing code never equals serverFull, so the drawn server is then kept.
    if (code == serverFull) player.serverMgr->forgetDrawnServer();
    resetSession();
    // The session is reset even so; only a second login screen and a second box are avoided.
    if (returning()) return;   // the first reason is on its way
    showLoginScreen([this, code] {
        if (code) showReason(*code);
    });
}

void ChannelHelper::showReason(std::int64_t code)
{
    // A code outside the table, such as 42, gets the general title, a text that contains the
    // number, and a plain OK.
    const auto* reason = std::find_if(std::begin(reasons), std::end(reasons), [&](const Reason& r) { return r.code == code; });
    const bool known = reason != std::end(reasons);
    const MsgBoxTexts texts{getStrByID(known ? reason->title : notice),
                            known ? getStrByID(reason->text) : vq::format(getStrByID(unexpectedData), code),
                            getStrByID(known ? reason->button : ok), ""};
    MsgBoxBase::Callback onOK;
    if (known && reason->relogin()) onOK = [this] { relogin(); };
    game.curScene->addModalUI(make<UI_msgBox>(texts, onOK), boxZ);
}

void ChannelHelper::returnToLogin(std::function<Ref<UI>()> makeScreen, std::function<void()> shown)
{
    // Holds copies of both functions, because the clouds finish after this method has returned.
    const auto showOn = [makeScreen, shown](Scene_login& scene) {
        // The screen comes first, so that a box opened by `shown` is not closed by showLogin(),
        // which clears the scene.
        scene.showLogin(makeScreen());
        if (shown) shown();
    };
    const Ref<Scene> scene = game.curScene;
    if (!scene || returning()) return;
    if (scene->mapLevel == Scene::LOGIN) return showOn(static_cast<Scene_login&>(*scene));
    // Set before the animation starts, since its end clears it again.
    leaving = scene;
    scene->onExitAnim([this, showOn] {
        leaving = nullptr;
        auto loginScene = make<Scene_login>(false);
        loginScene->enter();
        showOn(*loginScene);
    });
}

bool ChannelHelper::returning() const
{
    // The comparison matters when another scene has become current meanwhile: `leaving` is then
    // out of date and must not block a new return.
    return leaving && leaving == game.curScene;
}

void ChannelHelper::startLoading()
{
    // Does nothing outside a login scene, for instance when the player has moved on before the
    // channel answers.
    if (const Ref<Scene> scene = game.curScene; scene && scene->mapLevel == Scene::LOGIN)
        static_cast<Scene_login&>(*scene).showLoading(loginInfo);
}

// --- payments that this channel doesn't offer

static void refusePayment()
{
    constexpr int notSoldHere = 120000;
    if (game.curScene) game.curScene->addModalUI(make<UI_successBox>(getStrByID(notice), getStrByID(notSoldHere)));
}

void ChannelHelper::buyDiamonds(std::int64_t, const std::string&, std::int64_t)
{
    refusePayment();
}

void ChannelHelper::buyMallItem(std::int64_t, std::int64_t, const Record&)
{
    refusePayment();
}

// --- the phone's native code

engine::NativeBridge::Result ChannelHelper::call(const std::string& method, const std::vector<std::string>& arguments,
                                                 const std::string& signature) const
{
    // Without a bridge the result is empty, so callers need no check of their own.
    if (!game.services.bridge) return {};
    return game.services.bridge->call(activityClass(), method, arguments, signature);
}

std::string ChannelHelper::callForText(const std::string& method) const
{
    // The signature is JNI's for a method that takes nothing and returns a String.
    return call(method, {}, "()Ljava/lang/String;").value;
}

void ChannelHelper::onCallback(const std::string& method, std::function<void(const Record&)> callback) const
{
    if (!game.services.bridge) return;
    // The wrapper owns the callback and parses the JSON text, so channels deal with records only.
    game.services.bridge->setCallback(activityClass(), method,
                                      [callback = std::move(callback)](const std::string& json) { callback(vq::parseRecord(json)); });
}
