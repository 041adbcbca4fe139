#pragma once

#include "server/feature.h"

#include "obj/army.h"
#include "server/ruleTable.h"

namespace standIn {

std::int64_t freeBeds(const CityRecord& city, const Table<HospitalRow>& hospitals);

// Healing the wounded (channel 5).
class Hospital : public Feature
{
public:
    explicit Hospital(const Surroundings& with);

private:
    Record heal(const Record& operation, bool atOnce);
    void leave(const SoldierCounts& counts);        // they are back in the city

    CityRecord& city;
    Works& works;
    SoldierCounts healing{};                        // over time
    RuleTable<ArmyRow> soldiers{"Army"};
};

}  // namespace standIn
