/*
 * Runs the pop-up that orders traps of one kind on top of the shared order pop-up. The constructor
 * passes the texts and the costs of a single trap to the base, then chooses between ordering and
 * the way to the research. The base works through the overrides: seconds() gives the building
 * time, begun() announces the order and done() hands the finished traps to the manager.
 */
#include "ui/wall/trapTrain.h"

#include "dataMgr/researchMgr.h"
#include "dataMgr/trapManager.h"
#include "engine/action.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/helper.h"
#include "ui/academy/academy.h"
#include "ui/common/costPanels.h"
#include "ui/wall/trapInfo.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

Costs costsOfOne(std::int64_t sid)
{
    // Called while the base is being initialised, before the constructor checks the row, so a
    // missing row has to yield empty costs here.
    const TrapRow* trap = game.data.trap.bySid(sid);
    return trap ? trap->costs : Costs();
}

}  // namespace

bool isTrapUnlocked(const TrapRow& trap)
{
    // An unlock of -1 means that no research is needed.
    return trap.unlock == -1 || player.researchMgr->isTechResearch(trap.unlock);
}

// Static, because the base receives it before the members of this object exist.
const OrderPopup::Kind UI_trapTrain::kind{
    .cdType = CDTYPE::TRAP, .field = "sid", .start = 3, .now = 10, .startCaption = 2023, .nowCaption = 2022,
    .busyTitle = 5113, .busyText = 5114, .payText = 5155, .window = ClosedWindow::TRAPS};

UI_trapTrain::UI_trapTrain(std::int64_t sid)
    : OrderPopup(kind, sid, trapTexts(sid), costsOfOne(sid)), trap(game.data.trap.bySid(sid))
{
    if (!trap) {                                    // a broken table
        close();
        // Everything below dereferences trap, so the constructor has to stop here.
        return;
    }
    constexpr int right = 1;
    widget("Panel_upkeep").setVisible(false);
    label("Label_type").setText(vq::format(getStrByID(5499), trap->level));
    onTap("ImageView_property", [this] { addModalUI(make<UI_trapInfo>(trap->sid)); });
    if (isTrapUnlocked(*trap)) {
        const OrderLimit limit = player.trapManager->getCurTrainUpLimit(*trap);
        chooser.placeDown();
        chooseUpTo(limit);
        // When not even one trap can be ordered, the costs that stand in the way are highlighted.
        if (limit.number == 0) showShortage(limit);
    } else {
        offerResearch();
    }
    moveIn(right, 0.2);
}

void UI_trapTrain::offerResearch()
{
    // Nothing can be ordered without the research, so the controls for costs, number and both
    // starts give way to the academy panel.
    for (const char* part : {"Panel_costs", "Panel_number", "Panel_now", "Panel_start"}) widget(part).setVisible(false);
    widget("Panel_academy").setVisible(true);
    label("Label_academy").setText(vq::format(getStrByID(2708), trap->name));
    onTap("Button_academy", [this] {
        addUI(make<UI_researchTree>(UI_researchTree::TRAPS));
        close();
    });
}

void UI_trapTrain::showShortage(const OrderLimit& limit)
{
    for (std::size_t i = 0; i < limit.shortage.size(); ++i) {
        // The index is shared: entry i of shortage belongs to cost panel i.
        if (!limit.shortage[i]) continue;
        Node& panel = costPanel(widget("Panel_costs"), i);
        const auto light = make<Image>();
        light->setImage(config.dirUI.common + "ui_barrack_6.png");
        light->setAnchor(0, 0);
        light->setSize(panel.size());
        // The light takes the size of the panel and pulses without end, one fade out and one fade
        // in at a time.
        light->run(action::forever(action::sequence({action::fadeOut(1), action::fadeIn(1)})));
        panel.addChild(light);
    }
}

std::int64_t UI_trapTrain::seconds(std::int64_t count) const
{
    // The plain time grows with the number, and the helper turns it into the player's own: a cd of
    // 30 and 10 traps pass in 300.
    return player.helper->getTrapTrainTime(trap->cd * count);
}

void UI_trapTrain::begun()
{
    // UI_wall listens for this message and updates its strip of running work.
    vq::sendMsg<MSG::TRAP_TRAIN>();
}

void UI_trapTrain::done(std::int64_t number)
{
    player.trapManager->trapTrainFinish({.sid = trap->sid, .number = number});
}
