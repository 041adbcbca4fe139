/*
 * Takes orders for traps, checks them against the wall's level and leaves cost and time to Works.
 */
#pragma once

#include "server/bonuses.h"
#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// Building and dismissing traps (channel 5).
class Wall : public Feature
{
public:
    explicit Wall(const Surroundings& with);
    void furnish() override;

private:
    Record build(const Record& operation, bool atOnce);
    Record dismiss(const Record& operation);
    std::int64_t owned() const;
    void add(std::int64_t kind, std::int64_t number);

    CityRecord& city;
    Works& works;
    // The size of the timed order under way, not yet in the record but counted against the wall's
    // room.
    std::int64_t inBuilding = 0;
    RuleTable<TrapRow> traps{"Trap"};
    RuleTable<WallRow> levels{"B_wall"};
    Bonuses bonuses{city};
};

}  // namespace standIn
