/*
 * Shows the campaign: a grid of all lands, and the chests and stages of the chosen one. The
 * constructor takes the patterns out of the layout, subscribes to the manager's messages and asks
 * for the data. From then on show() redraws everything from copyManager, whether a message arrives
 * or a land is tapped. The only state kept between redraws is chosen, besides the patterns and the
 * two grids that are to be replaced.
 */
#include "ui/campaign/copyMainNew.h"

#include "dataMgr/copyManager.h"
#include "game.h"
#include "player.h"
#include "ui/campaign/stars.h"
#include "ui/common/grid.h"
#include "ui/item/energyItem.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Takes the Ref before the removal, as the pattern must outlive its place in the layout to be
// cloned later.
Ref<Node> takePattern(Node& place, const char* name)
{
    const Ref<Node> pattern = &place.get(name);
    pattern->removeFromParent();
    return pattern;
}

void showStage(Node& row, const CopyStage& stage, bool next)
{
    const std::int64_t left = stage.powerLeft();
    row.get("Image_next").setVisible(next);
    row.get<Label>("Label_name").setText(stage.info->name);
    row.get<Label>("Label_power").setText(std::to_string(left) + "/" + std::to_string(stage.power));
    row.get<ProgressBar>("ProgressBar_power").setShare(left, stage.power);
    row.get("Panel_stars").setVisible(stage.open);
    row.get("Image_lock").setVisible(!stage.open);
    showStars(row, stage.star);
}

}  // namespace

UI_copyMainNew::UI_copyMainNew()
{
    openPage("copyMainNew.json", getStrByID(8185));
    ListView& rows = list("ListView_campaign");
    stageRow = rows.takeTemplate("Panel_stage");
    closedRow = rows.takeTemplate("Panel_closed");
    groupTile = takePattern(widget("Panel_groups"), "Panel_group");
    chestPlace = takePattern(widget("Panel_chests"), "Panel_chest");
    // Hidden until there is data; show() makes both visible.
    for (const char* panel : {"Panel_groups", "Panel_chests"}) widget(panel).setVisible(false);
    showEnergy(*root);
    // Subscribed before prepareData() is called, so an answer can't arrive unheard.
    listen<MSG::COPY_DATA_REQUEST>([this] { show(); });
    listen<MSG::COPY_NOTIFY>([this](const CopyNews& news) {
        // News about energy touches just the energy display. An opened chest or a fight that has
        // been applied changes stars or chests, so the page is drawn again.
        if (news.msgType == CopyNews::ENERGY) showEnergy(*root);
        if (news.msgType == CopyNews::CHEST_OPENED || news.msgType == CopyNews::FIGHT_APPLIED) show();
    });
    player.copyManager->prepareData([this] { return showLoading(); });
}

void UI_copyMainNew::show()
{
    const auto& open = player.copyManager->getCopyGroups();
    if (open.empty()) return;
    // Only the first time: the last key among the open lands. Later redraws keep the land the
    // player has chosen.
    if (chosen == 0) chosen = open.rbegin()->first;
    for (const char* panel : {"Panel_groups", "Panel_chests"}) widget(panel).setVisible(true);
    showGroups();
    const CopyGroup group = *player.copyManager->getCopyGroup(chosen);
    showChests(group);
    showStages(group);
}

void UI_copyMainNew::showGroups()
{
    constexpr int perRow = 4;
    // The old grid has to go before a new one takes its place, or the two would lie on top of each
    // other.
    if (groups) groups->removeFromParent();
    groups = makeGrid(*groupTile, static_cast<int>(game.data.instanceGroup.size()), perRow, [this](Node& tile, int number) {
        // The grid numbers its tiles from 1, the table from 0.
        const std::int64_t sid = game.data.instanceGroup[static_cast<std::size_t>(number - 1)].sid;
        const CopyGroup group = *player.copyManager->getCopyGroup(sid);
        tile.get("Image_chosen").setVisible(sid == chosen);
        tile.get<Label>("Label_name").setText(group.info->name);
        tile.get("Panel_stars").setVisible(group.open);
        tile.get<Label>("Label_stars").setText(group.star);
        tile.get("Image_lock").setVisible(!group.open);
        // A single chest ready to be opened is enough for the gift mark.
        tile.get("Image_gift").setVisible(std::ranges::find(group.gift, CopyGroup::AVAILABLE) != group.gift.end());
        onTap(tile, [this, sid] {
            chosen = sid;
            show();
        });
    });
    widget("Panel_groups").addChild(groups);
}

void UI_copyMainNew::showChests(const CopyGroup& group)
{
    const IntList& needed = group.info->giftStar;
    // The last entry is the full length of the bar, which relies on giftStar rising from chest to
    // chest.
    const std::int64_t most = needed.empty() ? 0 : needed.back();
    // The manager counts chests from 1. With {5, 10, 15}, 7 stars and index 2, next is 1 and the
    // label says 7/10; with index 4, next is 3, past the end, and only the stars are shown.
    const auto next = static_cast<std::size_t>(CopyManager::getCurGiftIndex(group)) - 1;
    label("Label_total").setText(std::to_string(group.star) + (next < needed.size() ? "/" + std::to_string(needed[next]) : ""));
    widget<ProgressBar>("ProgressBar_stars").setShare(group.star, most);
    if (chests) chests->removeFromParent();
    // As many columns as chests, so they all stand in one row.
    chests = makeGrid(*chestPlace, static_cast<int>(group.gift.size()), static_cast<int>(group.gift.size()), [&](Node& place, int chest) {
        const auto at = static_cast<std::size_t>(chest - 1);
        const bool ready = group.gift[at] == CopyGroup::AVAILABLE;
        auto& box = place.get<Image>("Image_box");
        box.setImage(config.dirUI.common + (group.gift[at] == CopyGroup::OPENED ? "signIn_box_open.png" : "signIn_box.png"));
        vq::uiEffect::loopIn(place.get("Panel_glow"), ready, {"common", "signBox", 18, 0.1});
        place.get<Label>("Label_need").setText(at < needed.size() ? std::to_string(needed[at]) : "");
        // Only a chest that is ready reacts to a tap. chosen is read at the tap and still fits,
        // because each change of it redraws the chests.
        if (ready) onTap(place, [this, &place, chest] {
            player.copyManager->httpReqGetTreasure(chosen, chest, [this, &place] { return showLoading(&place); });
        });
    });
    // The grid takes the spot that the pattern had in the layout.
    chests->setPosition(chestPlace->position());
    widget("Panel_chests").addChild(chests);
}

void UI_copyMainNew::showStages(const CopyGroup& group)
{
    // The first three rows stay through every redraw; what follows them is cleared and built anew.
    constexpr std::size_t fixedRows = 3;
    ListView& rows = list("ListView_campaign");
    while (rows.count() > fixedRows) rows.remove(rows.item(fixedRows));
    // A closed land gets one row in place of its stages, naming the land that comes before it, or
    // with no text if there is none.
    if (!group.open) {
        const Ref<Node> row = closedRow->clone();
        const InstanceGroupRow* before = game.data.instanceGroup.bySid(group.info->preSid);
        row->get<Label>("Label_before").setText(before ? vq::format(getStrByID(124100), before->name) : "");
        return rows.append(row);
    }
    const std::vector<const CopyStage*> toWin = player.copyManager->getLastCopyInGroup(chosen);
    for (const auto& [sid, stage] : group.copies) {
        const Ref<Node> row = stageRow->clone();
        // At most one stage is marked as next, the first that the manager returns; with an empty
        // list none is.
        showStage(*row, stage, !toWin.empty() && toWin.front()->info == stage.info);
        rows.append(row);
    }
}
