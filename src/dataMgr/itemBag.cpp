/*
 * Keeps one map of counts, written by the server's lists and by local changes alike. After the
 * login every change goes through setItemNum, which stores the new total and then sends it with
 * ITEM_CHANGED; the login itself fills the map silently.
 */
#include "dataMgr/itemBag.h"

#include "vq/msgCenter.h"

namespace {

// Items, materials and gems come as flat lists: sid, count, sid, count ...
template <class Function>
void forEachCount(const Record& record, Function&& function)
{
    for (const char* field : {"items", "items1", "items2"}) {
        const std::vector<std::int64_t> values = vq::numbers(vq::at(record, field));
        // The counts are totals, so a sid that comes twice keeps the later one. A sid without a
        // count at the end is dropped.
        for (std::size_t i = 0; i + 1 < values.size(); i += 2) function(values[i], values[i + 1]);
    }
}

}  // namespace

void ItemBag::init()
{
    itemsMap.clear();
}

void ItemBag::initData(const Record& reply)
{
    forEachCount(reply, [this](std::int64_t sid, std::int64_t count) { itemsMap[sid] = count; });
}

void ItemBag::syncData(const Record& heart)
{
    forEachCount(heart, [this](std::int64_t sid, std::int64_t count) { setItemNum(sid, count); });
}

std::int64_t ItemBag::getItemNum(std::int64_t sid) const
{
    const auto found = itemsMap.find(sid);
    return found == itemsMap.end() ? 0 : found->second;
}

void ItemBag::setItemNum(std::int64_t sid, std::int64_t count)
{
    // A count of 0 stays in the map as an entry, so whoever walks getItemList can meet it.
    itemsMap[sid] = count;
    vq::sendMsg<MSG::ITEM_CHANGED>({.sid = sid, .num = count});
}

void ItemBag::addItem(std::int64_t sid, std::int64_t n)
{
    setItemNum(sid, getItemNum(sid) + n);
}

void ItemBag::expendItem(std::int64_t sid, std::int64_t n)
{
    addItem(sid, -n);
}
