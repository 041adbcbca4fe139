/*
 * Builds a rally from a server row by position and reckons how far its time has run.
 */
#include "obj/alliance/rallyWar.h"

#include "player.h"
#include "playerData/lordName.h"

#include <algorithm>

using vq::num;
using vq::text;

namespace {

RallyWar::Side side(const std::string& name, const std::string& alliance)
{
    return {name, alliance, lordName(alliance, name)};
}

MapPosition position(const Record& row, std::size_t first)
{
    return {static_cast<int>(num(row, first)), static_cast<int>(num(row, first + 1)), num(row, first + 2)};
}

}  // namespace

// Value 6 is a remaining time; adding the server time makes it a fixed end, so the row has to be
// read when it arrives.
RallyWar::RallyWar(const Record& row)
    : ownerInfo(side(text(row, std::size_t{0}), text(row, 1))), ownerPosition(position(row, 11)),
      targetInfo(side(text(row, 2), text(row, 3))), targetCity(text(row, 9)), curSoldier(num(row, 4)),
      totalSoldier(num(row, 5)), lastTime(num(row, 6) + player.getServerTime()), totalTime(num(row, 7)), id(num(row, 8)),
      fellowID(num(row, 10)), friendPos(position(row, 14))
{
}

double RallyWar::percent(std::int64_t now) const
{
    // Also keeps the division below from a zero length. With 150 of 600 left the result is 75.
    if (totalTime <= 0) return 0;
    return std::max(0.0, 100.0 - 100.0 * static_cast<double>(leftTime(now)) / static_cast<double>(totalTime));
}
