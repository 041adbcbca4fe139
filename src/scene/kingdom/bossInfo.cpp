/*
 * Looks a boss up in the one table that its sid points to and brings the row into a common form.
 * Without a row the result has just the name from the map object and the defaults.
 */
#include "scene/kingdom/bossInfo.h"

#include "game.h"
#include "scene/kingdom/mapObject.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"

namespace {

// Fits any row type with these four members. Name and description come separately, because a
// festival boss takes them from elsewhere.
template <class Row> BossInfo common(const Row& row, std::string name, std::string desc)
{
    return {std::move(name), std::move(desc), row.power, row.maxLife, row.animation, row.leagueGift};
}

}  // namespace

BossInfo bossInfo(const MapObject& boss)
{
    constexpr int festival = 70401;
    if (boss.isFestivalBoss()) {
        if (const HDBossRow* row = game.data.HDBoss.bySid(boss.sid))
            return common(*row, boss.name + "    Lv." + std::to_string(row->level), vq::lang::getStrByID(festival));
    } else if (boss.isEliteBoss()) {
        if (const NewBossRow* row = game.data.newBoss.bySid(boss.sid)) return common(*row, row->name, row->desc);
    } else if (const BossRow* row = game.data.boss.bySid(boss.sid)) {
        return common(*row, row->name, row->desc);
    }
    return {.name = boss.name};
}

int lifePercent(std::int64_t life, std::int64_t maxLife)
{
    if (maxLife <= 0) return 0;
    // Computed in floating point, so that 100 times a large life can't overflow. 250 of 1000 gives
    // 25, and 1200 of 1000 is clamped to 100.
    const double percent = 100 * static_cast<double>(life) / static_cast<double>(maxLife);
    return static_cast<int>(vq::common::round(std::clamp(percent, 0.0, 100.0)));
}
