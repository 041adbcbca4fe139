#include "ui/barrack/trainPopup.h"

#include "dataMgr/soldierManager.h"
#include "game.h"
#include "player.h"
#include "playerData/quickly.h"
#include "ui/common/need.h"
#include "ui/frame/popFrame.h"
#include "ui/item/resourceItem.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

#include <fmt/ranges.h>

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int resources[] = {4, 3, 5, 2, 1};        // of the five panels, by their place in a cost list
constexpr Color lackColour{255, 122, 92};

std::string panelName(std::size_t i)
{
    return "Panel_cost" + std::to_string(i + 1);
}

}  // namespace

std::string typeNames(const std::vector<std::int64_t>& types)
{
    std::vector<std::string> names;
    for (const std::int64_t type : types) names.push_back(player.soldierManager->getTypeName(static_cast<int>(type)));
    return names.empty() ? getStrByID(5147) : fmt::to_string(fmt::join(names, ","));
}

UnitTexts soldierTexts(int type)
{
    const ArmyRow* row = player.soldierManager->getArmyInfoByType(type);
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
    for (std::size_t i = 0; i < std::size(resources); ++i)
        onTap(widget(panelName(i)).get("ImageView_icon"), [this, i] {
            addUI(make<UI_resourceItem>(resources[i]));
            close();
        });
}

void TrainPopup::chooseUpTo(std::int64_t maximum, const Shortage& shortage, int percent)
{
    chooser.open(widget("Panel_number"), maximum, [this] { refresh(); });
    chooser.setPercent(maximum > 0 ? percent : 0);
    if (maximum > 0) return;
    for (std::size_t i = 0; i < shortage.size(); ++i)
        if (shortage[i]) widget(panelName(i)).get<Label>("Label_cost").setTextColor(lackColour);
}

std::int64_t TrainPopup::stock(int resource) const
{
    return player.getResource(Need{.id = resource}.code());
}

void TrainPopup::refresh()
{
    const std::int64_t count = chooser.count();
    const Costs cost = costs(count);
    const auto shortNumber = [](std::int64_t number) { return vq::common::changeNumUnit(static_cast<double>(number)); };
    for (std::size_t i = 0; i < std::size(resources); ++i)
        widget(panelName(i)).get<Label>("Label_cost").setText(
            shortNumber(cost.at(static_cast<std::size_t>(resources[i]))) + "/" + shortNumber(stock(resources[i])));
    const std::int64_t time = seconds(count);
    label("Label_time").setText(vq::datetime::strTime(static_cast<double>(time)));
    diamonds = player.quicklyMgr->getDiamondCost(cost, time);
    label("Label_price").setText(diamonds);
    setEnabled("ImageView_train", count > 0);
    setEnabled("ImageView_now", count > 0);
    shine->setVisible(count > 0);
}
