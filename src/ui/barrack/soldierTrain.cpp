#include "ui/barrack/soldierTrain.h"

#include "dataMgr/guide.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/helper.h"
#include "ui/barrack/soldierInfo.h"
#include "ui/common/countdown.h"
#include "vq/lang.h"

using namespace engine;

namespace {
constexpr int channel = 5, trainOperation = 1, trainNow = 9;
constexpr int guideSlider = 5006, guideTrain = 5007;
constexpr std::int64_t guideOrder = 100;        // soldiers, whatever the slider says
}

UI_soldierTrain::UI_soldierTrain(int type_)
    : TrainPopup(soldierTexts(type_), 1010, 1009), type(type_), soldier(player.soldierManager->getArmyInfoByType(type_))
{
    onTap("ImageView_property", [this] { addModalUI(make<UI_soldierInfo>(type)); });
    listen<MSG::CLOSE_WINDOW>([this](int window) {
        if (window == vq::SOLDIER_WINDOW) close();
    });
    listen<MSG::GUIDE_STEP>([this](int step) { bindGuideUI(step); });
    const SoldierManager::TrainLimit limit = player.soldierManager->getCurTrainUpLimit(type);
    if (soldier) chooseUpTo(limit.number, limit.shortage, player.guide->isFinished() ? 100 : 1);
    else close();                               // a broken table
}

TrainPopup::Costs UI_soldierTrain::costs(std::int64_t count) const
{
    Costs result = soldier->costs;
    for (std::int64_t& cost : result) cost *= count;
    return result;
}

std::int64_t UI_soldierTrain::seconds(std::int64_t count) const
{
    return player.helper->getSoldierTrainTime(soldier->cd * count);
}

void UI_soldierTrain::refresh()
{
    TrainPopup::refresh();
    label("Label_upkeep").setText(soldier->charge * chooser.count());
    if (player.guide->isFinished() || chooser.percent() != 100) return;
    player.guide->stepEx({guideSlider});
    chooser.lock();
}

void UI_soldierTrain::start()
{
    if (player.cdBox->running(CDTYPE::BRANCH)) return askToSpeedUp(*this, CDTYPE::BRANCH, 5111, 5112, true);
    train();
}

void UI_soldierTrain::train()
{
    const std::int64_t number = player.guide->isFinished() ? chooser.count() : guideOrder;
    operate(&widget("ImageView_train"), channel, trainOperation, {{"branch", type}, {"num", number}},
            [this, number](const Record& reply) {
                const std::int64_t cd = vq::num(reply, "cd");
                player.cdBox->initCDInfo(CDTYPE::BRANCH, {cd, cd, type, number});
                vq::sendMsg<MSG::BARRACK_TRAIN>();
                close();
            },
            [this](const Record&) { close(); });
}

void UI_soldierTrain::finishNow()
{
    askToPay(*this, price(), 1009, 1046, [this, alive = Ref<UI>(this)] {
        const std::int64_t number = chooser.count();
        operate(nullptr, channel, trainNow, {{"branch", type}, {"num", number}},
                [this, number](const Record&) {
                    player.soldierManager->soldierTrainFinish({.type = type, .number = number});
                    close();
                },
                [this](const Record&) { close(); });
    });
}

void UI_soldierTrain::bindGuideUI(int step)
{
    if (step != guideTrain) return;
    chooser.setPercent(100);
    widget("Panel_bg").setVisible(true);
    Node& button = widget("ImageView_train");
    player.guide->bind2Node(step, &button, button.touchHandler());
}
