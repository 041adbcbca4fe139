/*
 * Common part of the pop-ups in which the player chooses a number of units and pays in resources
 * and time or in diamonds. The constructor sets up texts and buttons; chooseUpTo() then opens the
 * chooser, and refresh() recomputes costs, time and price for the chosen count. Costs, times and
 * the actions behind the buttons come from derived classes.
 */
#include "ui/barrack/trainPopup.h"

#include "dataMgr/soldierManager.h"
#include "game.h"
#include "player.h"
#include "playerData/quickly.h"
#include "ui/common/costPanels.h"
#include "ui/frame/popFrame.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

#include <fmt/ranges.h>

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr Color lackColour{255, 122, 92};
}  // namespace

std::string typeNames(const std::vector<std::int64_t>& types)
{
    std::vector<std::string> names;
    for (const std::int64_t type : types) names.push_back(player.soldierManager->getTypeName(static_cast<int>(type)));
    // An empty list gives text 5147, so the line never ends in nothing.
    return names.empty() ? getStrByID(5147) : fmt::to_string(fmt::join(names, ", "));
}

UnitTexts soldierTexts(int type)
{
    const ArmyRow* row = player.soldierManager->getArmyInfoByType(type);
    // Empty texts let the pop-up be built even for a type without a row.
    if (!row) return {};
    const std::string tier = vq::format(getStrByID(5355), player.getSoldierLevel(type));
    return {row->name, config.dirUI.soldier + row->image,
            vq::format(getStrByID(1008), tier + player.soldierManager->getTypeName(type)),
            vq::format(getStrByID(1005), typeNames(row->abnegate)), vq::format(getStrByID(1006), typeNames(row->abnegated))};
}

TrainPopup::TrainPopup(const UnitTexts& texts, int startCaption, int nowCaption)
{
    addChildUI(make<UI_popFrame2>(texts.name));
    openPlain("soldierTrain.json");
    widget<Image>("ImageView_unit").setImage(texts.picture);
    label("Label_name").setText(texts.name);
    label("Label_type").setText(texts.type);
    label("Label_strong").setText(texts.strong);
    label("Label_weak").setText(texts.weak);
    widget<Button>("ImageView_train").setCaption(getStrByID(startCaption));
    widget<Button>("ImageView_now").setCaption(getStrByID(nowCaption));
    shine = vq::uiEffect::btnUpgrade(widget("ImageView_train"));
    onTap("ImageView_train", [this] { start(); });
    onTap("ImageView_now", [this] { finishNow(); });
    offerResources(*this, widget("Panel_costs"), true);
}

// The chooser's callback leads to the virtual costs() and seconds(), which the base constructor
// could not reach in the derived class. That is why this is a separate call.
void TrainPopup::chooseUpTo(const OrderLimit& limit, int percent)
{
    chooser.open(widget("Panel_number"), limit.number, [this] { refresh(); });
    // A limit of 0 opens at 0 percent, whatever share was asked for.
    chooser.setPercent(limit.number > 0 ? percent : 0);
    if (limit.number > 0) return;
    // If nothing can be ordered, the lacking resources are coloured. Shortages and panels share
    // their index, so shortage[2] marks panel 2.
    for (std::size_t i = 0; i < limit.shortage.size(); ++i)
        if (limit.shortage[i]) costPanel(widget("Panel_costs"), i).get<Label>("Label_cost").setTextColor(lackColour);
}

void TrainPopup::refresh()
{
    const std::int64_t count = chooser.count();
    const Costs cost = costs(count);
    showCosts(widget("Panel_costs"), cost, stocks());
    const std::int64_t time = seconds(count);
    label("Label_time").setText(vq::datetime::strTime(time));
    // The price covers both the resources and the time. It is stored so that price() returns the
    // same number as the label shows.
    diamonds = player.quicklyMgr->getDiamondCost(cost, time);
    label("Label_price").setText(diamonds);
    // A count of 0 is no order, so both buttons are disabled and the shine is hidden.
    setEnabled("ImageView_train", count > 0);
    setEnabled("ImageView_now", count > 0);
    shine->setVisible(count > 0);
}
