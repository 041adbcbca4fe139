#pragma once

#include "ui/item/itemList.h"

// An item that a building step lacks, and the packs that hold it.
class UI_buildingItem : public ItemList
{
public:
    UI_buildingItem(std::int64_t itemSid, const std::string& title);

protected:
    bool offers(const ItemRow& item) const override;
    std::int64_t sortKey(const ItemRow& item) const override;
    void used(const ItemRow& item, const Record& reply) override;

private:
    std::int64_t itemSid;
};
