/*
 * Derives attribute bonuses from the buildings that stand now, so nothing is stored and a changed
 * level counts at the next call. getAttrAddn goes through the table in bonuses and adds the
 * percentage of each matching building.
 */
#include "dataMgr/bufManager/buildBufManager.h"

#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "player.h"
#include "vq/tables/cityRows.h"

#include <functional>
#include <map>

namespace {

// What one building of a kind gives to one attribute, in percent by its level.
struct BuildingBonus {
    std::int64_t building;
    std::int64_t attribute;
    std::function<std::int64_t(int level)> percent;
};

// The reward of the highest level reached.
std::function<std::int64_t(int)> rewards(std::map<int, int> byLevel)
{
    return [byLevel = std::move(byLevel)](int level) -> std::int64_t {
        // With steps at 5, 10 and 15, level 12 finds 15 and steps back to the reward of 10; below
        // the first step there is nothing to step back to, hence 0.
        const auto next = byLevel.upper_bound(level);
        return next == byLevel.begin() ? 0 : std::prev(next)->second;
    };
}

const std::vector<BuildingBonus>& bonuses()
{
    static const std::vector<BuildingBonus> all = {
        {1007, 106, [](int level) {
             const AcademyRow* row = game.data.academy.atLevel(level);
             return row ? row->speedRate : 0;
         }},
        {1017, 109, [](int level) {
             const VillaRow* row = game.data.villa.atLevel(level);
             return row ? row->trainSpeedRate : 0;
         }},
        {1017, 41, rewards({{21, 2}})},
        {1009, 42, rewards({{5, 1}, {10, 2}, {15, 3}, {20, 4}, {21, 10}})},
        {1014, 43, rewards({{21, 5}})},
    };
    return all;
}

}  // namespace

std::int64_t BuildBufManager::getAttrAddn(std::int64_t id) const
{
    std::int64_t percent = 0;
    for (const BuildingBonus& bonus : bonuses()) {
        if (bonus.attribute != id) continue;
        for (const auto& building : player.buildingMgr->getBuildingsBySid(bonus.building))
            percent += bonus.percent(building->lv);
    }
    // Percent becomes 1/10000, the unit of Buff: 12 gives 1200.
    return percent * 100;
}
