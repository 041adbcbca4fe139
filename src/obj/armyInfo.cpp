/*
 * Reads an army from a server row and, for the player's own list, adds what can be reckoned from
 * it. parseArmyInfo checks and copies the row; parseOneArmy builds on it with soldier total, list
 * state and total time, and retells a waiting rally as its wait. enemyIndex stays empty here.
 */
#include "obj/armyInfo.h"

#include "engine/log.h"
#include "game.h"
#include "vq/tables/itemRows.h"

#include <fmt/format.h>

#include <numeric>

using globalData::ARMY_TYPE;

bool ArmyInfo::waits(std::int64_t now) const
{
    return (type == RALLY || type == KING_BATTLE) && tStart > now;
}

std::optional<ArmyInfo> parseArmyInfo(const Record& row)
{
    constexpr std::size_t values = 27;
    const auto whole = [&](std::size_t position) { return vq::num(row, position); };
    const auto small = [&](std::size_t position) { return static_cast<int>(vq::num(row, position)); };
    // The length is tested before value 13 is read, and a purpose outside the enum rejects the
    // whole row.
    if (!row.is_array() || row.size() < values || small(13) < ArmyInfo::OCCUPY || small(13) > ArmyInfo::KING_HOLD) {
        // The replace handler matters: by default dump throws on text that isn't valid UTF-8.
        engine::logLine("an army can't be read: " + row.dump(-1, ' ', false, Record::error_handler_t::replace));
        return std::nullopt;
    }
    return ArmyInfo{
        .id = whole(0), .pid = whole(1), .pStart = {small(2), small(3)}, .pEnd = {small(4), small(5)},
        .tStart = whole(6), .tEnd = whole(7), .loaded = whole(8), .state = small(9),
        .name1 = vq::text(row, 10), .name2 = whole(11), .unionID = whole(12), .type = small(13),
        .soldier = {whole(14), whole(15), whole(16), whole(17)},
        .unionName = vq::text(row, 18), .power = whole(19), .kill = whole(20),
        .image = vq::text(row, 21), .name = vq::text(row, 22), .rank = small(23),
        .createArmyTime = whole(24), .resCanLoaded = whole(25), .hero = whole(26) != 0};
}

namespace {

ARMY_TYPE listState(const ArmyInfo& army, bool waits)
{
    using enum ARMY_TYPE;
    // An army that stands has the same start and end.
    const bool arrived = army.pStart == army.pEnd;
    switch (army.type) {
    case ArmyInfo::OCCUPY: return arrived ? CAMP_ING : MARCH_TO;
    case ArmyInfo::REINFORCE: return arrived ? LEAGUECITY : REINFORCE_TO;
    case ArmyInfo::RALLY: return waits ? RALLYING : MARCH_TO;
    case ArmyInfo::KING_BATTLE: return waits ? KING_BATTLE_RALLY : arrived ? KING_BATTLE_OCCUPY : KING_BATTLE_TO;
    case ArmyInfo::GATHER: {
        const ResourcesRow* field = game.data.resources.bySid(army.name2);
        // A field that isn't in the table counts as SOURCE_ING.
        return field && field->growth == 0 ? SOURCE_GOLD : SOURCE_ING;
    }
    case ArmyInfo::GATHER_TO: return SOURCE_TO;
    case ArmyInfo::SCOUT: return SCOUT_TO;
    case ArmyInfo::KING_HOLD: return KING_BATTLE_OCCUPY;
    case ArmyInfo::BACK:
    case ArmyInfo::SCOUT_BACK: return MARCH_BACK;
    default: return MARCH_TO;
    }
}

}  // namespace

std::optional<ArmyInfo> parseOneArmy(const Record& row, std::int64_t now)
{
    const auto read = parseArmyInfo(row);
    if (!read) return std::nullopt;
    ArmyInfo army = *read;
    // Taken before the times change; afterwards tStart holds the forming time and the answer could
    // differ.
    const bool waits = army.waits(now);
    army.number = std::accumulate(army.soldier.begin(), army.soldier.end(), std::int64_t{0});
    army.marchType = listState(army, waits);
    if (waits) {
        army.pEnd = army.pStart;
        // Must precede the next line, which overwrites the departure. Formed at 1000 and leaving
        // at 1300, the rally gets 1000 to 1300 and a total of 300; swapped, the total would be 0.
        army.tEnd = army.tStart;
        army.tStart = army.createArmyTime;
    }
    army.totalTime = army.tEnd - army.tStart;
    return army;
}
