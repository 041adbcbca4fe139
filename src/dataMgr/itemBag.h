#pragma once

#include "dataMgr/dataMgr.h"

#include <map>

// How many of each item, material and gem the player has. Nothing refuses a count below 0.
class ItemBag : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    const std::map<std::int64_t, std::int64_t>& getItemList() const { return itemsMap; }
    std::int64_t getItemNum(std::int64_t sid) const;
    void setItemNum(std::int64_t sid, std::int64_t count);
    void addItem(std::int64_t sid, std::int64_t n);
    void expendItem(std::int64_t sid, std::int64_t n);

private:
    std::map<std::int64_t, std::int64_t> itemsMap;      // by sid
};

struct ItemNews { std::int64_t sid = 0; std::int64_t num = 0; };
template <> struct vq::ParamOf<MSG::ITEM_CHANGED> : vq::Carries<ItemNews> {};
