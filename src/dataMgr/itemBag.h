#pragma once

#include "dataMgr/dataMgr.h"

#include <map>

// How many of each item, material and gem the player has.
class ItemBag : public DataMgr
{
public:
    const std::map<std::int64_t, std::int64_t>& getItemList() const { return itemsMap; }
    std::int64_t getItemNum(std::int64_t) const { return 0; }
    void setItemNum(std::int64_t, std::int64_t) {}
    void addItem(std::int64_t, std::int64_t) {}
    void expendItem(std::int64_t, std::int64_t) {}

private:
    std::map<std::int64_t, std::int64_t> itemsMap;     // by sid
};
