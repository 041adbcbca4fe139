/*
 * Shows the soldiers in the city by type and the training in progress, and leads to the pop-ups
 * that train or speed up. Messages refresh the numbers and the work panel, and the heartbeat
 * refreshes that panel as well. During the tutorial, taps on the soldiers and on the speed-up
 * control also report their guide steps.
 */
#include "ui/barrack/barracks.h"

#include "dataMgr/guide.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/barrack/soldierTrain.h"
#include "ui/common/countdown.h"
#include "ui/guide/guideSteps.h"
#include "ui/item/speedItem.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"

using namespace engine;

namespace {

constexpr int types = 4;
constexpr int guideSoldier = 5005, guideSpeedUp = 5009;

std::string panelOf(int type)
{
    return "Panel_soldier" + std::to_string(type);
}

}  // namespace

UI_barracks::UI_barracks(const Building& building)
{
    openPage("barracks.json", building.bInfo->name);
    for (int type = 1; type <= types; ++type) {
        Node& panel = widget(panelOf(type));
        // A type without a row keeps the icon and name that the page came with.
        if (const ArmyRow* soldier = player.soldierManager->getArmyInfoByType(type)) {
            panel.get<Image>("ImageView_icon").setImage(config.dirUI.soldier + soldier->icon);
            panel.get<Label>("Label_name").setText(soldier->name);
        }
        onTap(panel.get("ImageView_soldier"), [this, type] { openTraining(type); });
    }
    onTap("ImageView_speedUp", [this] { speedUp(); });
    listen<MSG::BARRACK_TRAIN>([this] { updateTrainShow(); });
    listen<MSG::BARRACK_TRAIN_FIN>([this] { updateSoldierNum(); });
    listen<MSG::SOLDIER_NUM_CHANGE>([this](const SoldierNumNews& changed) {
        // The labels count the city's army alone, so changes elsewhere need no refresh.
        if (changed.city) updateSoldierNum();
    });
    // The second control is a function, as the answer changes with time: it gives null while no
    // training runs.
    guideSteps(*this, {{{guideSoldier}, widget(panelOf(1)).get("ImageView_soldier")},
                       {{guideSpeedUp}, [this] { return player.cdBox->running(CDTYPE::BRANCH) ? findWidget("ImageView_speedUp") : nullptr; }}});
    // The messages tell of later changes, so both parts are filled once by hand.
    updateSoldierNum();
    updateTrainShow();
}

void UI_barracks::updateSoldierNum()
{
    const Army& city = player.soldierManager->getCityArmy();
    for (int type = 1; type <= types; ++type)
        widget(panelOf(type)).get<Label>("Label_number").setText(city.getSoldierNumberByType(type));
    label("Label_total").setText(vq::format(vq::lang::getStrByID(1011), city.getSoldierTotalNumber()));
}

void UI_barracks::updateTrainShow()
{
    const CdInfo& training = player.cdBox->getCDInfo(CDTYPE::BRANCH);
    // Without time left there is no soldier to name, and the panel gets an empty text.
    const ArmyRow* soldier = training.cd > 0 ? player.soldierManager->getArmyInfoByType(training.type) : nullptr;
    showWork(widget("Panel_work"), CDTYPE::BRANCH, soldier ? vq::format("%s x%d", soldier->name, training.number) : std::string());
}

void UI_barracks::heartbeat(double dt)
{
    UI::heartbeat(dt);
    updateTrainShow();
}

void UI_barracks::openTraining(int type)
{
    // The pop-up comes before the guide step: its constructor compares the current step with
    // guideSoldier to choose where the slider starts.
    addModalUI(make<UI_soldierTrain>(type));
    player.guide->stepEx({guideSoldier});
}

void UI_barracks::speedUp()
{
    addUI(make<UI_speedItem>(CDTYPE::BRANCH));
    player.guide->stepEx({guideSpeedUp});
}
