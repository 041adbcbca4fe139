/*
 * Lists one wanted item together with the packs whose first content is that item, and adds what
 * the server's reply grants to the player's bag.
 */
#include "ui/item/buildingItem.h"

#include "game.h"
#include "player.h"

UI_buildingItem::UI_buildingItem(std::int64_t itemSid_, const std::string& title) : itemSid(itemSid_)
{
    openItems("commonItem.json", title);
}

bool UI_buildingItem::offers(const ItemRow& item) const
{
    constexpr int pack = 12;
    return item.sid == itemSid || (item.funStyle == pack && !item.parmeter1.empty() && item.parmeter1.front() == itemSid);
}

std::int64_t UI_buildingItem::sortKey(const ItemRow& item) const
{
    return item.sale;
}

void UI_buildingItem::used(const ItemRow&, const Record& reply)
{
    const Record& granted = vq::at(reply, "items");             // sid, count, sid, ...
    // [7, 2, 9, 1] adds two of 7 and one of 9; a last sid without a count is skipped.
    for (std::size_t i = 0; i + 1 < granted.size(); i += 2) player.addItem(vq::num(granted, i), vq::num(granted, i + 1));
}
