#pragma once

#include "ui/item/itemList.h"

// Base of the pages that sell items into the player's bag, at the item shop's prices of the day.
class SaleList : public ItemList
{
protected:
    ItemStep stepFor(const ItemRow& item) const override;
    static void showDiscount(Node& row, const ItemRow& item, std::int64_t percent);
};
