/*
 * Fills in the order pop-up for soldiers: what one costs, how many may be trained, how long it
 * takes and what follows success. It also carries the tutorial's training steps, in which the
 * player moves the slider to the end and then starts the order.
 */
#include "ui/barrack/soldierTrain.h"

#include "dataMgr/guide.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/helper.h"
#include "ui/barrack/soldierInfo.h"
#include "ui/guide/guideSteps.h"
#include "vq/tables/armyRows.h"

using namespace engine;

namespace {

constexpr int guideSoldier = 5005, guideSlider = 5006, guideTrain = 5007;
constexpr int militia = 1;

// The tutorial's militia fit into any barracks.
OrderLimit mostOf(int type)
{
    constexpr std::int64_t firstOrder = 100;
    // Before the tutorial is finished, type 1 gets a fixed limit of 100 instead of the manager's.
    if (!player.guide->isFinished() && type == militia) return {firstOrder};
    return player.soldierManager->getCurTrainUpLimit(type);
}

Costs costsOfOne(int type)
{
    const ArmyRow* soldier = player.soldierManager->getArmyInfoByType(type);
    // The base class is built before the constructor can check the row, so a missing one must give
    // empty costs here.
    return soldier ? soldier->costs : Costs();
}

}  // namespace

// Static, because OrderPopup keeps a reference to it.
const OrderPopup::Kind UI_soldierTrain::kind{
    .cdType = CDTYPE::BRANCH, .field = "branch", .start = 1, .now = 9, .startCaption = 1010, .nowCaption = 1009,
    .busyTitle = 5111, .busyText = 5112, .payText = 1046, .window = ClosedWindow::SOLDIERS};

UI_soldierTrain::UI_soldierTrain(int type_)
    : OrderPopup(kind, type_, soldierTexts(type_), costsOfOne(type_)), type(type_),
      soldier(player.soldierManager->getArmyInfoByType(type_))
{
    onTap("ImageView_property", [this] { addModalUI(make<UI_soldierInfo>(type)); });
    guideSteps(*this, {{.steps = {guideTrain}, .control = "ImageView_train", .begins = [this] { chooser.setPercent(100); }, .screenEnds = true}});
    // In the guide's soldier step the slider starts at 1 percent, which leaves the player
    // something to move. Without a row the chooser stays unopened, since refresh() and seconds()
    // dereference `soldier`.
    if (soldier) chooseUpTo(mostOf(type), player.guide->getCurStep() == guideSoldier ? 1 : 100);
    else close();                               // a broken table
}

std::int64_t UI_soldierTrain::seconds(std::int64_t count) const
{
    return player.helper->getSoldierTrainTime(soldier->cd * count);
}

void UI_soldierTrain::refresh()
{
    OrderPopup::refresh();
    label("Label_upkeep").setText(soldier->charge * chooser.count());
    // In the tutorial, reaching 100 percent completes the slider step and locks the chooser.
    if (player.guide->isFinished() || chooser.percent() != 100) return;
    player.guide->stepEx({guideSlider});
    chooser.lock();
}

void UI_soldierTrain::begun()
{
    vq::sendMsg<MSG::BARRACK_TRAIN>();
    player.guide->stepEx({guideTrain});
}

void UI_soldierTrain::done(std::int64_t number)
{
    player.soldierManager->soldierTrainFinish({.type = type, .number = number});
}
