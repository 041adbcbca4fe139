#include "ui/barrack/soldierTrain.h"

#include "dataMgr/guide.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/helper.h"
#include "ui/barrack/soldierInfo.h"
#include "ui/guide/guideSteps.h"

using namespace engine;

namespace {

constexpr int guideSlider = 5006, guideTrain = 5007;
constexpr std::int64_t guideOrder = 100;        // soldiers, whatever the slider says

Costs costsOfOne(int type)
{
    const ArmyRow* soldier = player.soldierManager->getArmyInfoByType(type);
    return soldier ? soldier->costs : Costs();
}

}  // namespace

const OrderPopup::Kind UI_soldierTrain::kind{
    .cdType = CDTYPE::BRANCH, .field = "branch", .start = 1, .now = 9, .startCaption = 1010, .nowCaption = 1009,
    .busyTitle = 5111, .busyText = 5112, .payText = 1046, .window = ClosedWindow::SOLDIERS};

UI_soldierTrain::UI_soldierTrain(int type_)
    : OrderPopup(kind, type_, soldierTexts(type_), costsOfOne(type_)), type(type_),
      soldier(player.soldierManager->getArmyInfoByType(type_))
{
    onTap("ImageView_property", [this] { addModalUI(make<UI_soldierInfo>(type)); });
    guideSteps(*this, {{.steps = {guideTrain}, .control = "ImageView_train", .begins = [this] { chooser.setPercent(100); }}});
    if (soldier) chooseUpTo(player.soldierManager->getCurTrainUpLimit(type), player.guide->isFinished() ? 100 : 1);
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
    if (player.guide->isFinished() || chooser.percent() != 100) return;
    player.guide->stepEx({guideSlider});
    chooser.lock();
}

std::int64_t UI_soldierTrain::ordered() const
{
    return player.guide->isFinished() || type != 1 ? chooser.count() : guideOrder;
}

void UI_soldierTrain::begun()
{
    vq::sendMsg<MSG::BARRACK_TRAIN>();
}

void UI_soldierTrain::done(std::int64_t number)
{
    player.soldierManager->soldierTrainFinish({.type = type, .number = number});
}
