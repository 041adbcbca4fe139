/*
 * Turns elapsed time into resources: the producing buildings of the city are summed up, and what
 * they yield since the last look goes into the stock up to the room for it. The rates come from
 * yieldOf, which reads build_out anew on each call, so a new building counts from the next pass
 * on. Nothing grows until furnish or welcome has set since.
 */
#include "server/harvest.h"

#include "obj/buildingKind.h"
#include "playerData/additions.h"

#include <cmath>

namespace standIn {

namespace {
// Indexed like resType, hence the filler at 0; it needs as many entries as grown, whose size
// bounds the loops below.
constexpr std::int64_t producers[] = {0, buildingKind::villa, buildingKind::farm, buildingKind::lumberMill, buildingKind::quarry,
                                      buildingKind::ironMine};
}

Harvest::Yield Harvest::yieldOf(std::size_t resource) const
{
    Yield sum;
    for (const Record& building : vq::at(city.login, "build_out")) {
        const std::int64_t kind = vq::num(building, 0), level = vq::num(building, 1);
        if (kind != producers[resource]) continue;
        const auto add = [&sum](const auto* row) { sum = {sum.anHour + row->resCount, sum.room + row->max}; };
        if (kind == buildingKind::villa) add(villas->atLevel(level));
        else add(fields->find([&](const ResRow& row) { return row.buildsid == kind && row.level == level; }));
    }
    // The bonus raises the sum of the hourly yields; the room stays as the tables give it.
    sum.anHour = raised(sum.anHour, bonuses.of(Bonuses::OUTPUT + static_cast<std::int64_t>(resource)));
    return sum;
}

void Harvest::pass()
{
    if (since == 0) return;
    const double hours = static_cast<double>(city.now() - std::exchange(since, city.now())) / 3600;
    for (std::size_t resource = 1; hours > 0 && resource < grown.size(); ++resource) {
        const std::string name(GameData::resType[resource]);
        const Yield yield = yieldOf(resource);
        // Fractions are carried over, or frequent passes would yield nothing: at 100 an hour, 90
        // seconds make 2.5, of which 2 are paid and 0.5 waits.
        grown[resource] += hours * static_cast<double>(yield.anHour);
        const double whole = std::floor(grown[resource]);
        grown[resource] -= whole;
        // What exceeds the room is lost, as it has already left grown. A stock above the room
        // makes this negative and is left alone.
        const std::int64_t more = std::min(static_cast<std::int64_t>(whole), yield.room - city.stock(name));
        if (more > 0) city.add(name, more);
    }
}

// The stores are full, and two villas more make room for the taxes of the first days.
void Harvest::furnish()
{
    // The villas must stand before the loop, since yieldOf counts their room.
    for (const std::int64_t plot : {9, 10}) city.login["build_out"].push_back({buildingKind::villa, 5, plot});
    for (std::size_t resource = 1; resource < grown.size(); ++resource) {
        const std::string name(GameData::resType[resource]);
        city.login[name] = std::min(city.stock(name), yieldOf(resource).room);
    }
    since = city.now();
}

}  // namespace standIn
