/*
 * Keeps the VIP level, points, remaining seconds and login streak. initData fills them without a
 * message; later changes to level, points and time go through setters that send MSG::VIP, even
 * when the value stays the same. The bonuses come from the game data's row for the current level.
 */
#include "dataMgr/vipStatus.h"

#include "game.h"
#include "vq/msgCenter.h"
#include "vq/tables/heroRows.h"

#include <algorithm>

namespace {
using enum VipNews;
constexpr int highestLevel = 10;
}

void VipStatus::init()
{
    *this = VipStatus();
}

void VipStatus::initData(const Record& reply)
{
    const Record& vip = vq::at(reply, "vip");
    if (vip.is_null()) return;
    lv = static_cast<int>(vq::num(vip, 0));
    points = vq::num(vip, 1);
    cd = std::max<std::int64_t>(vq::num(vip, 2), 0);
    streakDay = static_cast<int>(vq::num(vip, 3));
}

void VipStatus::syncData(const Record& heart)
{
    const Record& vip = vq::at(heart, "vip");
    if (vip.is_null()) return;
    setLv(static_cast<int>(vq::num(vip, 0)));
    setPoints(vq::num(vip, 1));
    setCD(vq::num(vip, 2));
    streakDay = static_cast<int>(vq::num(vip, 3));
}

void VipStatus::heartbeat(std::int64_t dt)
{
    if (cd <= 0) return;
    // Counting down sends nothing; the end goes through setCD, which sends TIME. With 5 seconds
    // left, a dt of 2 leaves 3 and a dt of 5 ends it.
    if (cd > dt) cd -= dt;
    else setCD(0);
}

void VipStatus::setLv(int lv_)
{
    lv = lv_;
    vq::sendMsg<MSG::VIP>(LEVEL);
}

void VipStatus::setPoints(std::int64_t points_)
{
    points = points_;
    vq::sendMsg<MSG::VIP>(POINTS);
}

void VipStatus::addPoints(std::int64_t more)
{
    points += more;
    // If the row found is that of level 4, the total is still short of it and the level becomes 3.
    const VipRow* next = game.data.vip.find([this](const VipRow& row) { return row.points > points; });
    setLv(next ? next->level - 1 : highestLevel);
    vq::sendMsg<MSG::VIP>(POINTS);
}

void VipStatus::setCD(std::int64_t seconds)
{
    cd = std::max<std::int64_t>(seconds, 0);
    vq::sendMsg<MSG::VIP>(TIME);
}

const VipRow* VipStatus::getVipInfo() const
{
    return game.data.vip.find([this](const VipRow& row) { return row.level == lv; });
}

std::int64_t VipStatus::getAttrAddn(std::int64_t attribute) const
{
    if (const VipRow* row = getVipInfo()) {
        for (const auto& bonus : row->bonuses()) {
            if (bonus.attribute == attribute) return bonus.value;
        }
    }
    return 0;
}
