/*
 * Holds the stock of each resource by its code. Login fills it without a message, while every
 * later change passes through setResource, which stores the new amount and then sends
 * RESOURCE_CHANGED with it. A code that a record lacks keeps its stock.
 */
#include "dataMgr/resourceMgr.h"

#include "game.h"
#include "vq/common.h"
#include "vq/msgCenter.h"
#include "vq/tables/itemRows.h"

void ResourceMgr::initData(const Record& reply)
{
    for (const ResInfoRow& row : game.data.resInfo) {
        if (vq::has(reply, row.code)) stock[row.code] = vq::num(reply, row.code);
    }
}

void ResourceMgr::syncData(const Record& heart)
{
    for (const ResInfoRow& row : game.data.resInfo) {
        if (vq::has(heart, row.code)) setResource(row.code, vq::num(heart, row.code));
    }
}

std::int64_t ResourceMgr::getResource(const std::string& code) const
{
    const auto found = stock.find(code);
    // A code without an entry counts as 0, and asking for it adds none.
    return found == stock.end() ? 0 : found->second;
}

std::string ResourceMgr::getResourceShow(const std::string& code) const
{
    constexpr double diamondsInFull = 100000;
    const auto amount = static_cast<double>(getResource(code));
    return code == "gold" ? vq::common::changeNumUnit1(amount, diamondsInFull) : vq::common::changeNumUnit(amount);
}

void ResourceMgr::setResource(const std::string& code, std::int64_t n)
{
    stock[code] = n;
    vq::sendMsg<MSG::RESOURCE_CHANGED>({code, n});
}
