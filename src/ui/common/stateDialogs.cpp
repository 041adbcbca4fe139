/*
 * Connects the hooks through which other code asks for dialogs to the screens that show them.
 * `connectStateDialogs` only stores functions; a dialog is made when one of them is called. Most
 * go through `show`, which puts the dialog on the scene that is current at that moment.
 */
#include "ui/common/stateDialogs.h"

#include "dataMgr/copyManager.h"
#include "game.h"
#include "obj/cityView.h"
#include "scene/scene.h"
#include "ui/campaign/fightResult.h"
#include "ui/common/buildingScreen.h"
#include "ui/common/dialogs.h"
#include "ui/market/sourceHelp.h"
#include "ui/msgBox/msgBox.h"
#include "vq/dialogs.h"

namespace {

// Far above the default of 0 that the other dialogs here use.
constexpr int muteWarningZ = 998;

void show(const Ref<UI>& dialog, int z = 0)
{
    // Without a current scene the dialog is dropped, not kept for later. The local reference holds
    // the scene during the call.
    if (const Ref<Scene> scene = game.curScene) scene->addModalUI(dialog, z);
}

}  // namespace

// One call is enough across changes of scene, since the functions look up the current scene each
// time and capture none.
void connectStateDialogs()
{
    vq::dialogReceivers.successBox = [](const std::string& title, const std::string& text) {
        show(make<UI_successBox>(title, text));
    };
    vq::dialogReceivers.muteWarning = [](const std::string& title, const std::string& text, const std::string& ok) {
        show(make<UI_warningMsgBox>(MsgBoxTexts{title, text, ok, ""}), muteWarningZ);
    };
    vq::dialogReceivers.msgBox = [](const std::string& title, const std::string& text, const std::string& ok,
                                    const std::string& cancel, std::function<void()> onOK) {
        show(make<UI_msgBox>(MsgBoxTexts{title, text, ok, cancel}, std::move(onOK)));
    };
    vq::dialogReceivers.noBuildingNotice = [](const std::string& title, const std::string& text, std::int64_t buildingSid,
                                              int level) {
        // The title comes last in this constructor, unlike in the receiver's own parameters.
        show(make<UI_noBuildingNotice>(text, buildingSid, level, title));
    };
    vq::dialogReceivers.sourceHelp = [](std::int64_t memberId) {
        // Added as an ordinary screen and not as a modal one, so it doesn't go through `show`.
        if (const Ref<Scene> scene = game.curScene) scene->addUI(make<UI_sourceHelp>(memberId));
    };
    openFightResult = [](const Record& reply, const BattleSide& attackerInfo, UI* replay) {
        // 0 is the value that leads to `UI_copyWin`, so `win` can't be read as a truth value.
        if (vq::num(reply, "win") == 0) show(make<UI_copyWin>(reply, attackerInfo, replay));
        else show(make<UI_copyFail>(reply, attackerInfo, replay));
    };
    openBuildingScreen = [](const Building& building) {
        if (const Ref<Scene> scene = game.curScene) showBuildingScreen(*scene, building);
    };
}
