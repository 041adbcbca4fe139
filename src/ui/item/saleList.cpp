/*
 * Makes each row a purchase into the bag at the item shop's price, and dresses a discounted row
 * with its percentage and the full price struck through.
 */
#include "ui/item/saleList.h"

#include "dataMgr/itemShopMgr.h"
#include "game.h"
#include "player.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using namespace engine;
using vq::lang::getStrByID;

ItemStep SaleList::stepFor(const ItemRow& item) const
{
    ItemStep step(item, ItemStep::BUY);
    if (const auto percent = player.itemShopMgr->getItemDiscount(item.sid)) {
        // The percentage is the part to pay. Multiplying first keeps the precision: 250 at 70
        // gives 17500 / 100 = 175, and 99 at 50 is cut to 49.
        step.price = item.sale * *percent / 100;
        // The constructor has already put the full price into the fields, so both have to change.
        step.fields["price"] = step.price;
    }
    return step;
}

void SaleList::showDiscount(Node& row, const ItemRow& item, std::int64_t percent)
{
    row.get("Panel_discount").setVisible(true);
    row.get<Label>("Label_discount").setText(std::to_string(percent) + "%");
    row.get("Panel_full").setVisible(true);
    auto& full = row.get<Label>("Label_full");
    full.setText(getStrByID(2843) + " " + std::to_string(item.sale));
    Node& strike = row.get("Panel_strike");
    // Measured after setText(), so that the line fits the new text.
    strike.setSize(full.textSize().width + 8, strike.size().height);
    row.get<Image>("ImageView_price").setImage(config.dirUI.common + "button_yellow_textBg.png");
    row.get<Button>("Button_use").setImage(config.dirUI.common + "button_yellow3.png");
}
