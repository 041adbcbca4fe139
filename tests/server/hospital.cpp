/*
 * Heals wounded soldiers, at once or over time, and counts the beds that are free. Both operations
 * go through heal, which checks the numbers, lets Works place the order and gives it a callback
 * that takes the healed out of branchH. Until then those under treatment stay in branchH and are
 * also noted in healing.
 */
#include "server/hospital.h"

#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "playerData/healing.h"
#include "server/barracks.h"
#include "server/works.h"

namespace standIn {

std::int64_t freeBeds(const CityRecord& city, const Table<HospitalRow>& hospitals)
{
    std::int64_t beds = 0;
    for (const Record& building : vq::at(city.login, "build_out")) {
        const HospitalRow* row = vq::num(building, 0) == buildingKind::hospital ? hospitals.atLevel(vq::num(building, 1)) : nullptr;
        if (row) beds += row->woundedSoldierMax;
    }
    // All the wounded take up beds, including those being healed. With 100 beds and 120 wounded
    // the result is 0, not -20.
    for (const std::int64_t wounded : vq::numbers(vq::at(city.login, "branchH"))) beds -= wounded;
    return std::max<std::int64_t>(beds, 0);
}

Hospital::Hospital(const Surroundings& with) : city(with.city), works(with.works)
{
    with.answers.operations[{5, 7}] = [this](const Record& operation) { return heal(operation, false); };
    with.answers.operations[{5, 11}] = [this](const Record& operation) { return heal(operation, true); };
}

Record Hospital::heal(const Record& operation, bool atOnce)
{
    constexpr const char* fields[] = {"in", "an", "ca", "app"};
    SoldierRows rows;
    SoldierCounts counts{};
    std::int64_t total = 0;
    for (std::size_t i = 0; i < counts.size(); ++i) {
        rows[i] = soldierOf(city, *soldiers, static_cast<std::int64_t>(i) + 1);
        counts[i] = vq::num(operation, fields[i]);
        // Those under treatment can't be ordered twice: of 50 wounded with 30 in healing, 20 may
        // still be chosen.
        const std::int64_t wounded = vq::num(vq::at(city.login, "branchH"), i) - healing[i];
        if (counts[i] < 0 || counts[i] > wounded) return refuse(NOT_ALLOWED);
        total += counts[i];
    }
    if (total == 0) return refuse(NOT_ALLOWED);
    const Record answer = works.order(CDTYPE::REMEDY, atOnce, healingCosts(rows, counts), healingTime(rows, counts),
                                      {counts[0], counts[1], counts[2], counts[3]}, [this, counts, atOnce] {
                                          // Counts is copied into the callback, which may run
                                          // after heal has returned. Healing at once leaves a
                                          // running treatment noted.
                                          leave(counts);
                                          if (!atOnce) healing = {};
                                      });
    // Only an answer with a countdown marks the soldiers as under treatment; a refused order
    // leaves healing as it was.
    if (!atOnce && vq::num(answer, "cd") > 0) healing = counts;
    return answer;
}

void Hospital::leave(const SoldierCounts& counts)
{
    for (std::size_t i = 0; i < counts.size(); ++i) {
        Record& wounded = city.login["branchH"][i];
        wounded = std::max<std::int64_t>(vq::num(wounded) - counts[i], 0);
    }
}

}  // namespace standIn
