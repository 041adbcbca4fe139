#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// How far the lord has come in the campaign (channel 21): one land is won, another begun.
class Campaign : public Feature
{
public:
    explicit Campaign(const Surroundings& with);

private:
    Record openChest(std::int64_t group, std::int64_t index);

    CityRecord& city;
    RuleTable<InstanceGroupRow> lands{"InstanceGroup"};
    // [land, bits of the opened chests, [[stage, stars, attacks, remaining power], ...]]
    Record progress = {{101, 1, {{10101, 3, 0, 0}, {10102, 3, 0, 0}, {10103, 2, 0, 0}, {10104, 3, 0, 0}, {10105, 1, 0, 0}, {10106, 2, 0, 0}}},
                       {102, 0, {{10201, 3, 0, 0}, {10202, 1, 0, 0}, {10203, 0, 2, 190}}}};
};

}  // namespace standIn
