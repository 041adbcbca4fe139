/*
 * Lists the alliance's gifts and lets the player open or clear them. The map of rows, keyed by
 * gift id, records what is on screen: addNewGifts adds what is missing there, and remove() takes a
 * row out of both list and map. Whether a gift is claimable is settled when its row is made and
 * decides its place, its button and what a tap does. The heartbeat renews the countdowns of
 * claimable rows.
 */
#include "ui/union/getUnionGift.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "playerData/reward.h"
#include "ui/common/countdown.h"
#include "ui/union/openUnionGift.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int clearGift = 60;
}

UI_getUnionGift::UI_getUnionGift()
{
    openPage("getUnionGift.json", getStrByID(5127));
    pattern = list("ListView_gifts").takeTemplate("Panel_gift");
    onTap("Button_clearAll", [this] { clearAll(); });
    showLevel();
    auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
    alliance.prepare(dirtyType::UNIONGIFT, [this] { addNewGifts(); }, [this] { return showLoading(); });
}

void UI_getUnionGift::showLevel()
{
    const GiftLevel& level = player.getAlliance()->getBaseInfo();
    label("Label_level").setText(getStrByID(5080) + ": " + std::to_string(level.giftLevel));
    label("Label_exp").setText(vq::format("%d/%d", level.giftCurLvExp, level.levelUpExp));
    // No experience to the next level means the highest one. The bar is then full, which also
    // avoids dividing by zero; otherwise 50 of 200 gives 25 percent.
    const bool highest = level.levelUpExp == 0;
    widget<ProgressBar>("ProgressBar_exp").setPercent(highest ? 100 : 100.0 * static_cast<double>(level.giftCurLvExp) / static_cast<double>(level.levelUpExp));
}

// Rows that stand stay as they are: nothing moves away under a finger.
void UI_getUnionGift::addNewGifts()
{
    ListView& shown = list("ListView_gifts");
    for (const UnionGift& gift : player.getAlliance()->getUnionGift()) {
        if (rows.contains(gift.id)) continue;
        // The row is entered in the map at once, so the next call passes this gift over.
        const Row row = rows[gift.id] = makeRow(gift);
        // The list's last item stays last: with 5 items a gift that can't be claimed goes in at 4,
        // just before it. Claimable ones go to the top. The list must hold that closing row, or
        // there is nothing to subtract from.
        const std::size_t aboveClosingRow = shown.count() - 1;
        shown.insert(row.claimable ? 0 : aboveClosingRow, row.node);
    }
    showTimes();
}

UI_getUnionGift::Row UI_getUnionGift::makeRow(const UnionGift& gift)
{
    const Row row{pattern->clone(), gift.claimable(player.getServerTime())};
    // For a gift of unknown kind the picture and name of the layout remain.
    if (const Reward kind = unionGiftReward(gift.sid)) {
        row.node->get<Image>("ImageView_gift").setImage(kind.picture);
        row.node->get<Label>("Label_name").setText(kind.name);
    }
    row.node->get<Label>("Label_giver").setText(getStrByID(8129) + gift.name);
    row.node->get<Label>("Label_state").setText(getStrByID(row.claimable ? 5083 : 5215));
    row.node->get<Label>("Label_countdown").setText(getStrByID(gift.state == 0 ? 5464 : 5463));
    auto& button = row.node->get<Button>("Button_open");
    button.setCaption(getStrByID(row.claimable ? 5079 : 1218));
    if (!row.claimable) button.setImage(config.dirUI.common + "button_yellow1.png");
    // Id and state are copied, as the gift's record may be gone by the time of the tap.
    onTap(button, [this, id = gift.id, claimable = row.claimable] { claimable ? open(id) : clear(id); });
    return row;
}

void UI_getUnionGift::heartbeat(double dt)
{
    UI::heartbeat(dt);
    showTimes();
}

void UI_getUnionGift::showTimes()
{
    // Rows keep no end time, so it is read afresh from the alliance and found by id.
    std::map<std::int64_t, std::int64_t> ends;
    for (const UnionGift& gift : player.getAlliance()->getUnionGift()) ends[gift.id] = gift.endTime;
    for (const auto& [id, row] : rows)
        if (row.claimable) showTimeLeft(*row.node, ends[id] - player.getServerTime());
}

void UI_getUnionGift::open(std::int64_t gift)
{
    openUnionGift(*this, rows[gift].node->get("Button_open"), gift, [this, gift] {
        // The row must go first: addNewGifts skips ids that have one, and a gift the alliance
        // still holds is to get a new row.
        remove(gift);
        showLevel();
        addNewGifts();
    });
}

void UI_getUnionGift::clear(std::int64_t gift)
{
    operate(&rows[gift].node->get("Button_open"), allianceChannel, clearGift, {{"id", gift}}, [this, gift](const Record&) {
        remove(gift);
        // The record goes as well as the row, or the next addNewGifts would bring the gift back.
        player.getAlliance()->clearGift(gift);
    });
}

void UI_getUnionGift::clearAll()
{
    // Id 0 stands for all gifts that can't be claimed; the answer removes just those rows.
    operate(&widget("Button_clearAll"), allianceChannel, clearGift, {{"id", 0}}, [this](const Record&) {
        // Loops over a copy, because remove() erases from the map itself.
        for (const auto& [id, row] : std::map(rows)) {
            if (row.claimable) continue;
            remove(id);
            player.getAlliance()->clearGift(id);
        }
    });
}

void UI_getUnionGift::remove(std::int64_t gift)
{
    const auto row = rows.find(gift);
    if (row == rows.end()) return;
    // The list comes first, since erasing the entry ends the iterator that leads to the node.
    list("ListView_gifts").remove(row->second.node.get());
    rows.erase(row);
}
