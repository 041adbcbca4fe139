#pragma once

#include "ui/item/itemList.h"
#include "vq/tables/itemRows.h"

#include <functional>

struct Equip;

// Takes a gem out of a piece of equipment: by hand, which breaks it, or with tongs that are good enough for its level.
class UI_removeGemItem : public ItemList
{
public:
    UI_removeGemItem(const Equip& equip, int slot, std::function<void()> useCallback = {});      // slots count from 1

protected:
    bool offers(const ItemRow& item) const override;
    std::vector<const ItemRow*> items() const override;
    ItemStep stepFor(const ItemRow& item) const override;
    bool allows(const ItemRow& item) override;
    void used(const ItemRow& item, const Record& reply) override;
    void showRow(Node& row, const ItemRow& item) override;

private:
    std::int64_t equipId, gem;
    int slot;
    std::function<void()> useCallback;
    ItemRow byHand;                             // a row of this page only
};
