/*
 * Shows the discounted items as a SaleList, which asks items() for the rows and showRow() for
 * their contents. The ids come from the discount manager but the discounts from the item shop, so
 * both are needed.
 */
#include "ui/activity/hotActivity/discountActivity.h"

#include "dataMgr/discountManager.h"
#include "game.h"
#include "player.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

UI_discountActivity::UI_discountActivity()
{
    openItems("commonItem.json", vq::lang::getStrByID(71003));
    listen<MSG::DISCOUNT_ACTIVITY>([this] { updateItemList(); });
    loadPrices();
}

// DISCOUNT_ACTIVITY tells of them, too.
void UI_discountActivity::loadPrices()
{
    player.itemShopMgr->dataPrepare(false, [this] { return showLoading(); });
}

// Stays empty until the shop has loaded, as the rows could not show their discounts before. Ids
// without an item in the table are left out.
std::vector<const ItemRow*> UI_discountActivity::items() const
{
    std::vector<const ItemRow*> found;
    if (!player.itemShopMgr->isLoaded()) return found;
    for (const std::int64_t sid : player.discountManager->getItems())
        if (const ItemRow* item = game.data.item.bySid(sid)) found.push_back(item);
    return found;
}

void UI_discountActivity::showRow(Node& row, const ItemRow& item)
{
    SaleList::showRow(row, item);
    // An item without a discount in the shop counts as 100.
    showDiscount(row, item, player.itemShopMgr->getItemDiscount(item.sid).value_or(100));
}

void UI_discountActivity::refused(const Record& reply)
{
    SaleList::refused(reply);
    // Asks for the prices again after a refusal, since those on the screen may be out of date.
    loadPrices();
}
