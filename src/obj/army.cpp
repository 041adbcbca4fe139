/*
 * Keeps soldier counts by type and reckons load, march time, upkeep and power from them. The
 * reckoning methods go through infoOf, which finds the table row for the tier the player has
 * unlocked, so their results change with the player's soldier levels though the counts stay the
 * same. Types run from 1 to 4 outside and are shifted by one for the array.
 */
#include "obj/army.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/additions.h"
#include "playerData/helper.h"
#include "playerData/marchRules.h"
#include "vq/tables/armyRows.h"

#include <fmt/format.h>

#include <numeric>

namespace {
constexpr int types = 4;

bool exists(int type)
{
    if (type >= 1 && type <= types) return true;
    debugPrint(fmt::format("Army: not exist type:{}", type));
    return false;
}
}  // namespace

const ArmyRow* Army::infoOf(int type)
{
    constexpr int tiers = 4;
    // Each type takes four rows in sequence: type 3 at level 2 is row 10.
    return exists(type) ? game.data.army.atLevel(tiers * (type - 1) + player.getSoldierLevel(type)) : nullptr;
}

std::int64_t Army::getSoldierTotalNumber() const
{
    // The start value sets the type of the sum; a plain 0 would add up in int.
    return std::accumulate(counts.begin(), counts.end(), std::int64_t{0});
}

std::int64_t Army::getSoldierNumberByType(int type) const
{
    return exists(type) ? counts[static_cast<std::size_t>(type - 1)] : 0;
}

void Army::setSoldier(int type, std::int64_t number)
{
    if (exists(type)) counts[static_cast<std::size_t>(type - 1)] = number;
}

void Army::addSoldier(int type, std::int64_t number)
{
    if (!exists(type)) return;
    std::int64_t& count = counts[static_cast<std::size_t>(type - 1)];
    // A negative count is kept and only logged, so later additions still balance it.
    count += number;
    if (count < 0) debugPrint(fmt::format("Army: {} soldiers of type {}", count, type));
}

void Army::addArmy(const Army& other)
{
    for (int type = 1; type <= types; ++type) addSoldier(type, other.getSoldierNumberByType(type));
}

void Army::subArmy(const Army& other)
{
    // Subtracts by adding the negated count, so results below 0 are logged there too.
    for (int type = 1; type <= types; ++type) addSoldier(type, -other.getSoldierNumberByType(type));
}

std::int64_t Army::getArmyLoaded(bool withHero) const
{
    std::int64_t total = 0;
    for (int type = 1; type <= types; ++type) {
        if (const ArmyRow* row = infoOf(type)) {
            // The helper gets the load of the whole type, not of one soldier.
            total += player.helper->getLoadedByType(row->loaded * getSoldierNumberByType(type), type, withHero);
        }
    }
    return total;
}

std::int64_t Army::calcMarchTime(int x, int y, bool withHero) const
{
    std::array<std::int64_t, types> paces{};
    for (int type = 1; type <= types; ++type) {
        // A type without soldiers keeps a pace of 0 and isn't looked up.
        const ArmyRow* row = getSoldierNumberByType(type) != 0 ? infoOf(type) : nullptr;
        if (row) paces[static_cast<std::size_t>(type - 1)] = player.helper->getMarchTime(row->moveSpeed, type, withHero);
    }
    const auto home = player.serverMgr->getMyPosition();
    return marchSeconds(paces, x - home.x, y - home.y);
}

std::int64_t Army::getCharge() const
{
    constexpr int upkeep = 47;
    std::int64_t total = 0;
    for (int type = 1; type <= types; ++type) {
        if (const ArmyRow* row = infoOf(type)) total += row->charge * getSoldierNumberByType(type);
    }
    // The addition is applied once, to the sum of all types.
    return raised(total, player.helper->getAttrAddn(upkeep));
}

std::int64_t Army::getPower() const
{
    std::int64_t total = 0;
    for (int type = 1; type <= types; ++type) {
        if (const ArmyRow* row = infoOf(type)) total += row->addPoint * getSoldierNumberByType(type);
    }
    return total;
}
