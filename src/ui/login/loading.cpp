/*
 * Takes the player from the login data to the city: update check, download if needed, login,
 * events, change of scene. Each step is chosen with go(), which only notes it, and the next
 * heartbeat carries it out through act(). The login is a chain of its own, in which post sends a
 * request and onLogin either follows a redirection, has a role created or goes on to enterGame. A
 * new player leaves that chain for the role window, which itself calls enterGame when done.
 */
#include "ui/login/loading.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "gameUpdater.h"
#include "player.h"
#include "scene/cityMap.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/login/createRole.h"
#include "ui/login/logoImage.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

enum Text { CHECKING = 5484, UPDATING = 5486, UPDATED = 5487, CONNECTING = 5488, ENTERING = 5489, CURRENT = 5490, LATEST = 5491 };
// The first login request counts as a round too, and so does one that creates a role.
constexpr int mostRounds = 4;
constexpr int unexpectedReply = -1;                // has no reason of its own: "unexpected data"

ProgressBar& bar(UI& screen)
{
    return screen.layer->get<ProgressBar>("LoadingBar");
}

}  // namespace

UI_loading::UI_loading(const Record& loginInfo_) : loginInfo(loginInfo_)
{
    openPlain("gameLoading.json");
    bar(*this).setPercent(0);
    showLanguageLogo(widget<Image>("ImageView_logo"));
    widget("Image_GRB").setVisible(vq::lang::getCurrentLangID() == vq::lang::Korean);   // the Korean rating mark
    widget("Label_nextVersion").setVisible(false);
    gameUpdater.init();
    label("Label_status").setText(getStrByID(CHECKING));
    label("Label_version").setText(getStrByID(CURRENT) + gameUpdater.getCurVersion());
}

void UI_loading::onRemove()
{
    gameUpdater.uninit();                           // another login may begin while a package is on its way
    UI::onRemove();
}

void UI_loading::heartbeat(double)
{
    constexpr int step = 2, almost = 90;
    // The city waits until the server's message is gone. This stands before the test of
    // statusChanged, so the step chosen here is carried out in the same tick.
    if (eventsRefused && !scene()->showsServerError()) {
        eventsRefused = false;
        go(Status::entering, ENTERING);
    }
    // The flag is cleared before act() runs, because a step may call go() and set it again;
    // clearing it afterwards would lose the next step.
    if (std::exchange(statusChanged, false)) return act();
    const double percent = bar(*this).percent();
    // The bar creeps on while replies are awaited: from 10 it takes 40 ticks to reach 90, and the
    // rest is left for the end of the login.
    if (status == Status::connecting && percent < almost) bar(*this).setPercent(percent + step);
}

void UI_loading::go(Status next, int textId)
{
    status = next;
    statusChanged = true;
    label("Label_status").setText(getStrByID(textId));
}

void UI_loading::act()
{
    switch (status) {
    case Status::checkUpdate: return checkUpdate();
    case Status::updating: return update();
    case Status::updated: gameUpdater.uninit(); return game.restart();
    // onRemove calls uninit once more later, so a repeated call has to be harmless.
    case Status::connecting: gameUpdater.uninit(); return startLogin();
    case Status::entering: return enterCity();
    }
}

void UI_loading::checkUpdate()
{
    // go() only notes the step, so the bar and the versions below are set before the download or
    // the login begins.
    if (gameUpdater.checkUpdate()) go(Status::updating, UPDATING);
    else go(Status::connecting, CONNECTING);
    bar(*this).setPercent(10);
    showVersions();
    widget("Label_nextVersion").setVisible(!gameUpdater.getLatestVersion().empty());   // unknown without the update host
}

void UI_loading::showVersions()
{
    label("Label_version").setText(getStrByID(CURRENT) + gameUpdater.getCurVersion());
    label("Label_nextVersion").setText(getStrByID(LATEST) + gameUpdater.getLatestVersion());
}

void UI_loading::update()
{
    const Ref<UI> alive(this);
    gameUpdater.run([this, alive](const GameUpdater::Report& report) {
        if (!isValid()) return;
        if (report.error != GameUpdater::NO_ERROR || report.status == GameUpdater::NOTHING_NEWER) {
            go(Status::connecting, CONNECTING);     // the resources at hand will do
        } else if (report.status == GameUpdater::UPDATED) {
            showVersions();
            bar(*this).setPercent(100);
            go(Status::updated, ::UPDATED);
        } else if (report.status == GameUpdater::DOWNLOADING && report.percent > 10) {
            // Reports up to 10 are skipped, or the bar would fall back behind the 10 set by
            // checkUpdate.
            bar(*this).setPercent(report.percent);
        }
    });
}

// --- login

void UI_loading::startLogin()
{
    player.serverMgr->initBySDKplatform();
    player.set_v_q_key("");
    // Remembered before any redirection can change it, so that fail() can put it back.
    earlierServer = player.serverMgr->getMyServerID();
    rounds = 0;
    post(config.server.cmdLogin);
}

// Four requests may go out and the fifth call ends in fail(), so kingdoms that point at each other
// cannot keep the login going for ever. An empty address fails before anything is sent or counted.
void UI_loading::post(const std::string& cmd)
{
    // The account goes to kingdoms of the list only.
    if (player.serverMgr->getMyServerAddress().empty() || ++rounds > mostRounds) return fail();
    const Ref<UI> alive(this);
    vq::httpCmdSequence.send({.cmd = cmd, .data = loginInfo, .callback = [this, alive](const Record& reply) {
                                  if (isValid()) onLogin(reply);
                              }});
}

void UI_loading::fail()
{
    if (earlierServer > 0) player.serverMgr->setMyServerID(earlierServer);
    game.sdkHelper->onDisconnect(unexpectedReply);
}

void UI_loading::onLogin(const Record& reply)
{
    const bool hasRole = vq::text(reply, "haveRole") != "false";
    // Another kingdom in the reply means asking again there. With 5 chosen and 12 in the reply, 12
    // becomes the player's kingdom and gets the next request, to log in or to create a role. An id
    // that is not in the list ends the login.
    if (vq::has(reply, "serverID") && vq::num(reply, "serverID") != player.serverMgr->getMyServerID()) {
        const auto serverID = vq::num(reply, "serverID");
        if (!player.serverMgr->getServerBySid(serverID)) return fail();
        player.serverMgr->setMyServerID(serverID);
        return post(hasRole ? config.server.cmdLogin : config.server.cmdCreate);
    }
    player.set_v_q_key(vq::text(reply, "v_q_key"));
    // Creating a role is answered here as well, so the checks start over with that reply.
    if (!hasRole) return post(config.server.cmdCreate);
    if (player.v_q_key().empty()) return fail();    // no request could follow
    // No initData here: the role window calls it with the reply to its own request.
    if (vq::has(reply, "setName")) return addUI(make<UI_createRole>(this));
    if (vq::has(reply, "changeLang") && game.services.bridge && game.services.app->platform() == Platform::android)
        game.services.bridge->call(game.className, "setPushTag", {std::to_string(vq::lang::getCurrentLangID())},
                                   "(Ljava/lang/String;)V");
    player.initData(reply);
    enterGame();
}

void UI_loading::enterGame()
{
    const Ref<UI> alive(this);
    vq::sendOperation(29, 3, Record::object(), [this, alive](const Record& reply) {
        constexpr int sessionEnded = 69;
        // A reply without a result reads as -1 and so counts as a refusal. After 69 no step is
        // chosen and the screen stays as it is.
        const auto result = vq::num(reply, "result", -1);
        if (!isValid() || result == sessionEnded) return;
        eventsRefused = result != 0;                // the city opens without events
        if (eventsRefused) return;
        player.initActivityData(reply);
        bar(*this).setPercent(100);
        go(Status::entering, ENTERING);
    });
}

void UI_loading::enterCity()
{
    bar(*this).setPercent(100);
    player.flushLocalSettings();
    const Ref<UI> alive(this);
    scene()->onExitAnim([alive] {
        if (alive->isValid()) make<cityMap>(true)->enter();   // unless the connection was lost behind the clouds
    });
}
