#pragma once

#include "ui/common/tabs.h"
#include "ui/item/saleList.h"

std::string itemCategory(int type);                 // "Speed-ups"; of no category: empty

// The item shop: what the server sells today, and what the player owns, by category.
class UI_shopItem : public SaleList
{
public:
    enum HeaderTab { SHOP = 1, MY_ITEMS };
    explicit UI_shopItem(int headerTab = SHOP, int itemType = 1);

protected:
    bool offers(const ItemRow& item) const override;
    std::vector<const ItemRow*> items() const override;
    ItemStep stepFor(const ItemRow& item) const override;
    void used(const ItemRow& item, const Record& reply) override;
    void showRow(Node& row, const ItemRow& item) override;
    void itemChanged(const ItemRow& item, std::int64_t owned) override;

private:
    void turnTo();
    void showHeadline();
    bool inShop() const { return header.chosen() == SHOP; }
    Tabs header, categories;
};
