#include "ui/item/armySpeedItem.h"

#include "dataMgr/marchMgr.h"
#include "game.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "vq/lang.h"

UI_armySpeedItem::UI_armySpeedItem(std::int64_t armyId_) : armyId(armyId_)
{
    openItems("speedItem.json", vq::lang::getStrByID(5103));
    heartbeat(0);
}

void UI_armySpeedItem::heartbeat(double dt)
{
    UI::heartbeat(dt);
    const ArmyInfo* army = player.marchMgr->getArmy(armyId);
    const std::int64_t left = army ? army->tEnd - player.getServerTime() : 0;
    if (left > 0) showTimeLeft(*root, left, army->totalTime);
    else close();
}

bool UI_armySpeedItem::offers(const ItemRow& item) const
{
    constexpr int speedUps = 3;
    return item.type == speedUps && item.funStyle == static_cast<int>(ItemEffect::MARCH_SPEED_UP);
}

std::optional<std::int64_t> UI_armySpeedItem::sortKey(const ItemRow& item) const
{
    return item.parmeter4;
}

ItemStep UI_armySpeedItem::stepFor(const ItemRow& item) const
{
    ItemStep step = ItemList::stepFor(item);
    step.fields["param"] = armyId;
    return step;
}

void UI_armySpeedItem::used(const ItemRow&, const Record& reply)
{
    if (vq::has(reply, "time")) player.marchMgr->hurry(armyId, vq::num(reply, "time"));
}
