/*
 * Offers the ways to take one gem out of a piece of equipment: a free row that the page makes
 * itself, then the tongs of the item table. allows() turns away tongs too weak for the gem,
 * stepFor() builds the operation, and used() empties the slot, tells the caller and closes the
 * page.
 */
#include "ui/item/removeGemItem.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "player.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr std::int64_t handSid = 20500, simpleTongs = 20501, fineTongs = 20502;
}

// Slot 1 reads gems[0]; at() throws for a slot outside the equipment's range.
UI_removeGemItem::UI_removeGemItem(const Equip& equip, int slot_, std::function<void()> useCallback_)
    : equipId(equip.id), gem(equip.gems.at(static_cast<std::size_t>(slot_ - 1))), slot(slot_), useCallback(std::move(useCallback_))
{
    // Filled before openItems(), which already draws this row.
    byHand.sid = handSid;
    byHand.name = getStrByID(3512);
    byHand.desc = getStrByID(3513);
    openItems("commonItem.json", getStrByID(3511));
}

bool UI_removeGemItem::offers(const ItemRow& item) const
{
    return itemBlock(item.sid) == handSid;
}

std::vector<const ItemRow*> UI_removeGemItem::items() const
{
    std::vector<const ItemRow*> ways = ItemList::items();
    // The page has no sort key, so the hand stays above the tongs.
    ways.insert(ways.begin(), &byHand);
    return ways;
}

ItemStep UI_removeGemItem::stepFor(const ItemRow& item) const
{
    ItemStep step(item, item.sid == handSid ? ItemStep::FREE : ItemStep::useOrBuy(item));
    step.channel = step.type = 7;
    // The slot goes out counted from 0, and removal by hand is sent as sid 0.
    step.fields = {{"id", equipId}, {"loc", slot - 1}, {"sid", step.way == ItemStep::FREE ? 0 : item.sid}};
    if (step.way == ItemStep::BUY_AND_USE) step.fields["gold"] = step.price;
    return step;
}

bool UI_removeGemItem::allows(const ItemRow& item)
{
    const GemRow* row = game.data.gem.bySid(gem);
    const int level = row ? row->level : 0;
    // Simple tongs serve up to level 2, fine ones up to level 4: a gem of level 3 is refused with
    // 20501 and passes with 20502. A gem that the table lacks counts as level 0.
    if (!(item.sid == simpleTongs && level > 2) && !(item.sid == fineTongs && level > 4)) return true;
    UI_msgBox::tell(*this, 3514, 3515);
    return false;
}

void UI_removeGemItem::used(const ItemRow& item, const Record&)
{
    // Only tongs give the gem back to the bag.
    if (item.sid != handSid) player.addItem(gem, 1);
    if (Equip* equip = player.equipBag->getEquipById(equipId)) equip->gems[static_cast<std::size_t>(slot - 1)] = 0;
    if (useCallback) useCallback();
    close();
}

void UI_removeGemItem::showRow(Node& row, const ItemRow& item)
{
    ItemList::showRow(row, item);
    if (item.sid != handSid) return;
    row.get("Label_own").setVisible(false);
    row.get<Button>("Button_use").setImage(config.dirUI.common + "button_green2.png");
}
