/*
 * List of items that shorten one army's march. The army is looked up by its id at each use instead
 * of being kept as a pointer, so it may vanish while the list is open.
 */
#include "ui/item/armySpeedItem.h"

#include "dataMgr/marchMgr.h"
#include "game.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

UI_armySpeedItem::UI_armySpeedItem(std::int64_t armyId_) : HurryList(ItemEffect::MARCH_SPEED_UP, armyId_), armyId(armyId_)
{
    openItems(vq::lang::getStrByID(5103));
}

bool UI_armySpeedItem::showTime()
{
    const ArmyInfo* army = player.marchMgr->getArmy(armyId);
    // A missing army counts as no time left, so `army` is not read below and the result is false.
    const std::int64_t left = army ? army->tEnd - player.getServerTime() : 0;
    if (left > 0) showTimeLeft(*root, left, army->totalTime);
    return left > 0;
}

std::optional<std::int64_t> UI_armySpeedItem::sortKey(const ItemRow& item) const
{
    return item.parmeter4;
}

void UI_armySpeedItem::hurried(const Record& reply)
{
    // A reply without a time leaves the march as it is.
    if (vq::has(reply, "time")) player.marchMgr->hurry(armyId, vq::num(reply, "time"));
}
