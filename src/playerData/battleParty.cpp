/*
 * Reads one side of a battle report by fixed places in the record and sums its soldiers on demand.
 */
#include "playerData/battleParty.h"

#include "playerData/lordName.h"

#include <numeric>

BattleParty::BattleParty(const Record& side)
{
    // The values serve as indices, so the enumerators must keep the order of the record.
    enum Place : std::size_t { NAME, HEAD, ALLIANCE, ID, KINGDOM, X, Y, POWER, SOLDIERS, TRAPS, TOTALS, HERO, OWN };
    name = vq::text(side, NAME);
    alliance = vq::text(side, ALLIANCE);
    head = vq::num(side, HEAD);
    id = vq::num(side, ID);
    position = {vq::num(side, KINGDOM), vq::num(side, X), vq::num(side, Y)};
    powerLoss = vq::num(side, POWER);
    const Record &soldiers = vq::at(side, SOLDIERS), &trapPairs = vq::at(side, TRAPS), &totals = vq::at(side, TOTALS);
    for (std::size_t type = 0; type < lostByType.size(); ++type) {
        lostByType[type] = vq::num(soldiers, type);
        // One list holds both halves: losses of the four types at 0 to 3, survivors at 4 to 7.
        leftByType[type] = vq::num(soldiers, lostByType.size() + type);
    }
    // Only the second number of each pair counts, so [7, 10, 8, 5] adds 15.
    for (std::size_t i = 1; i < trapPairs.size(); i += 2) trapsLost += vq::num(trapPairs, i);
    troops = vq::num(totals, 0);
    wounded = vq::num(totals, 1);
    traps = vq::num(totals, 2);
    hero = vq::at(side, HERO);
    own = vq::at(side, OWN);
}

std::string BattleParty::fullName() const
{
    return lordName(alliance, name);
}

std::int64_t BattleParty::lost() const
{
    return std::accumulate(lostByType.begin(), lostByType.end(), std::int64_t{0});
}

std::int64_t BattleParty::left() const
{
    return std::accumulate(leftByType.begin(), leftByType.end(), std::int64_t{0});
}
