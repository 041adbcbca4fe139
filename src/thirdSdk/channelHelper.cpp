#include "thirdSdk/channelHelper.h"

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

constexpr int BOX_Z = 99;
constexpr int OK = 10603, LOGIN_AGAIN = 10414;
constexpr int NOTICE = 6034, REMOVED = 10601, UNEXPECTED_DATA = 10415;

struct Reason {
    std::int64_t code;
    int title, text, button;
    bool relogin() const { return button == LOGIN_AGAIN; }
};

constexpr Reason REASONS[] = {
    {-4, NOTICE, 104012, OK},          // role creation failed
    {-5, NOTICE, 10408, OK},           // maintenance
    {-6, NOTICE, 10409, OK},           // server error
    {-7, NOTICE, 10410, OK},           // server full
    {-16, REMOVED, 10411, OK},         // player data error
    {-17, NOTICE, 10607, OK},          // verification timed out
    {-21, REMOVED, 10413, OK},         // banned
    {-22, NOTICE, 10408, OK},          // maintenance
    {0, NOTICE, 10401, LOGIN_AGAIN},   // network error
    {1, REMOVED, 10602, OK},           // removed by the game master
    {2, NOTICE, 10607, OK},            // the channel's verification timed out
    {3, NOTICE, 10606, OK},            // maintenance
    {69, NOTICE, 10416, LOGIN_AGAIN},  // the connection timed out
};

}  // namespace

std::unique_ptr<SdkHelper> makeSdkHelper(engine::Platform platform)
{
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
    resetSession();
    if (returning()) return;   // the first reason is on its way
    showLoginScreen([this, code] {
        if (code) showReason(*code);
    });
}

void ChannelHelper::showReason(std::int64_t code)
{
    const auto* reason = std::find_if(std::begin(REASONS), std::end(REASONS), [&](const Reason& r) { return r.code == code; });
    const bool known = reason != std::end(REASONS);
    const MsgBoxTexts texts{getStrByID(known ? reason->title : NOTICE),
                            known ? getStrByID(reason->text) : vq::format(getStrByID(UNEXPECTED_DATA), code),
                            getStrByID(known ? reason->button : OK), ""};
    MsgBoxBase::Callback onOK;
    if (known && reason->relogin()) onOK = [this] { relogin(); };
    game.curScene->addModalUI(make<UI_msgBox>(texts, onOK), BOX_Z);
}

void ChannelHelper::returnToLogin(std::function<Ref<UI>()> makeScreen, std::function<void()> shown)
{
    const auto showOn = [makeScreen, shown](Scene_login& scene) {
        scene.showLogin(makeScreen());
        if (shown) shown();
    };
    const Ref<Scene> scene = game.curScene;
    if (!scene || returning()) return;
    if (scene->mapLevel == Scene::LOGIN) return showOn(static_cast<Scene_login&>(*scene));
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
    return leaving && leaving == game.curScene;
}

void ChannelHelper::startLoading()
{
    if (const Ref<Scene> scene = game.curScene; scene && scene->mapLevel == Scene::LOGIN)
        static_cast<Scene_login&>(*scene).showLoading(loginInfo);
}

// --- payments that this channel doesn't offer

static void refusePayment()
{
    constexpr int NOT_SOLD_HERE = 120000;
    if (game.curScene) game.curScene->addModalUI(make<UI_successBox>(getStrByID(NOTICE), getStrByID(NOT_SOLD_HERE)));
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
    if (!game.services.bridge) return {};
    return game.services.bridge->call(activityClass(), method, arguments, signature);
}

std::string ChannelHelper::callForText(const std::string& method) const
{
    return call(method, {}, "()Ljava/lang/String;").value;
}

void ChannelHelper::onCallback(const std::string& method, std::function<void(const Record&)> callback) const
{
    if (!game.services.bridge) return;
    game.services.bridge->setCallback(activityClass(), method,
                                      [callback = std::move(callback)](const std::string& json) { callback(vq::parseRecord(json)); });
}
