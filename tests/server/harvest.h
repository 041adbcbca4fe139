#pragma once

#include "server/bonuses.h"
#include "server/feature.h"
#include "server/ruleTable.h"

#include <array>

namespace standIn {

// What villas, fields and mines yield by the hour, until the stores are full. In tests nothing grows.
class Harvest : public Feature
{
public:
    explicit Harvest(const Surroundings& with) : city(with.city) {}
    void pass() override;
    void furnish() override;
    void welcome() override { since = city.now(); }

private:
    struct Yield { std::int64_t anHour = 0, room = 0; };
    Yield yieldOf(std::size_t resource) const;      // as resType counts them

    CityRecord& city;
    Bonuses bonuses{city};
    RuleTable<ResRow> fields{"B_ziyuan"};
    RuleTable<VillaRow> villas{"B_villa"};
    std::int64_t since = 0;                         // the last look; 0: nothing grows
    std::array<double, 6> grown{};                  // and not yet a whole piece
};

}  // namespace standIn
