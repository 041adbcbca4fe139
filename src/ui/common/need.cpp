/*
 * Compares what a step asks for with what the player has, and shows the result in rows. The four
 * list functions turn table columns into needs, whose `kind` decides where stock, picture and text
 * come from. A `NeedRow` keeps its own copy of a need and the result of the last comparison, so it
 * has to be refreshed when the player's stock changes. `openShopFor` leads on to a screen where a
 * missing stock can be got.
 */
#include "ui/common/need.h"

#include "config.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/researchMgr.h"
#include "engine/widgets.h"
#include "game.h"
#include "player.h"
#include "ui/item/commonItem.h"
#include "ui/item/resourceItem.h"
#include "ui/shop/goldShop.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr Color metColour{81, 47, 14};
constexpr Color unmetColour{152, 2, 4};
}

std::int64_t Need::have() const
{
    switch (kind) {
    case BUILDING: return player.buildingMgr->getBuildingMaxLvBySid(id);
    case RESOURCE: return player.getResource(code());
    case ITEM: return player.getItemNum(id);
    case RESEARCH: return player.researchMgr->getResearchLv(id);
    }
    return 0;
}

std::string Need::code() const
{
    // `id` must be a valid position in `resType`, as `at` throws for one outside it.
    return std::string(GameData::resType.at(static_cast<std::size_t>(id)));
}

std::string Need::icon() const
{
    switch (kind) {
    case BUILDING: return config.dirUI.common + "building_icon.png";
    case RESOURCE: return config.dirUI.common + code() + "_big.png";
    case ITEM: return config.dirUI.itemPicture(id);
    case RESEARCH: return config.dirUI.research + std::to_string(id) + ".png";
    }
    return {};
}

std::string Need::text() const
{
    if (isStock()) return vq::format("%d / %d", have(), amount);
    // Generic, because building and research rows are different types. A missing row leaves the
    // name empty but still shows the level.
    const auto withLevel = [this](const auto* row) {
        return (row ? row->name : std::string()) + " " + vq::format(getStrByID(2017), amount);
    };
    // Research has a row for each level: id 12 at level 3 is row 1203. A building is looked up by
    // its kind alone.
    return kind == BUILDING ? withLevel(game.data.building.bySid(id)) : withLevel(game.data.research.bySid(id * 100 + amount));
}

void Need::spend() const
{
    // With 300 in stock and 500 asked, 300 are spent. Callers that need the full amount have to
    // check `met` first.
    const std::int64_t spent = std::min(amount, have());
    if (spent <= 0) return;
    if (kind == RESOURCE) player.expendResource(code(), spent);
    if (kind == ITEM) player.expendItem(id, spent);
}

std::vector<Need> resourceNeeds(const std::vector<std::int64_t>& costs)
{
    std::vector<Need> needs;
    for (std::size_t i = 0; i < costs.size() && i < GameData::resType.size(); ++i)
        if (costs[i] > 0) needs.push_back({Need::RESOURCE, static_cast<std::int64_t>(i), costs[i]});
    return needs;
}

std::vector<Need> itemNeeds(const std::vector<std::int64_t>& sids, const std::vector<std::int64_t>& counts)
{
    std::vector<Need> needs;
    // Only -1 ends the list; a sid of 0 or a count of 0 is passed over. Sids 7, 0, 9, -1, 5 with
    // positive counts give 7 and 9.
    for (std::size_t i = 0; i < std::min(sids.size(), counts.size()) && sids[i] != -1; ++i)
        if (sids[i] > 0 && counts[i] > 0) needs.push_back({Need::ITEM, sids[i], counts[i]});
    return needs;
}

std::vector<Need> buildingNeeds(const std::vector<std::int64_t>& kinds, const std::vector<std::int64_t>& levels)
{
    std::vector<Need> needs;
    // Here -1 is a gap and not the end, so kinds after it still count.
    for (std::size_t i = 0; i < std::min(kinds.size(), levels.size()); ++i)
        if (kinds[i] != -1) needs.push_back({Need::BUILDING, kinds[i], levels[i]});
    return needs;
}

std::vector<Need> researchNeeds(const std::vector<std::int64_t>& sids)
{
    constexpr std::int64_t levels = 100;            // a sid is research id x 100 + level
    std::vector<Need> needs;
    for (const std::int64_t sid : sids)
        if (sid > 0) needs.push_back({Need::RESEARCH, sid / levels, sid % levels});
    return needs;
}

// `hasButton` is set before the body moves the text into the caption, and `refresh` relies on it.
NeedRow::NeedRow(const Need& need, Ref<Node> row, std::string buttonText)
    : asked(need), node(std::move(row)), hasButton(!buttonText.empty())
{
    node->get<Image>("ImageView_icon").setImage(need.icon());
    node->get<Button>("ImageView_buy").setCaption(std::move(buttonText));
    refresh();
}

void NeedRow::refresh()
{
    // `met` returns this stored result, so the row's answer agrees with what it shows until the
    // next refresh.
    isMet = asked.met();
    auto& text = node->get<Label>("Label_desc");
    text.setText(asked.text());
    text.setTextColor(isMet ? metColour : unmetColour);

    auto& sign = node->get<Image>("ImageView_isOK");
    // An unmet need shows the button in place of the sign; without a button it shows the cross.
    sign.setVisible(isMet || !hasButton);
    sign.setImage(config.dirUI.common + (isMet ? "right.png" : "wrong.png"));
    Node& button = node->get("ImageView_buy");
    button.setVisible(!isMet && hasButton);
    // `glows` is set only once the button is visible, so the glow starts at its first appearance
    // and isn't added again by later refreshes.
    if (button.visible() && !std::exchange(glows, true)) vq::uiEffect::innerGlow(button, 1);
}

void openShopFor(const Need& need, UI& asking)
{
    constexpr int diamonds = 0;
    // Has to come before the general resource case, which would match diamonds as well. Buildings
    // and research open nothing.
    if (need.kind == Need::RESOURCE && need.id == diamonds) asking.addUI(make<UI_goldShop>());
    else if (need.kind == Need::RESOURCE) asking.addUI(make<UI_resourceItem>(static_cast<int>(need.id)));
    else if (need.kind == Need::ITEM) asking.addUI(make<UI_buildingItem>(need.id, getStrByID(2839)));
}
