#pragma once

#include "ui/common/tabs.h"
#include "ui/item/itemList.h"

// Items that bring resources, one tab for each: 1 silver, 2 food, 3 wood, 4 rock, 5 mine.
class UI_resourceItem : public ItemList
{
public:
    explicit UI_resourceItem(int tab = 1);

protected:
    bool offers(const ItemRow& item) const override;
    std::optional<std::int64_t> sortKey(const ItemRow& item) const override;

private:
    void showStocks();
    Tabs tabs;
};
