#pragma once

#include "server/bonuses.h"
#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// The academy's work (channel 8): one research at a time, with the needs and costs of its table.
class Research : public Feature
{
public:
    explicit Research(const Surroundings& with);
    void furnish() override;

private:
    Record research(std::int64_t sid, bool atOnce);
    void begin(std::int64_t sid, std::int64_t seconds);
    void learn(std::int64_t sid);
    std::int64_t learned(std::int64_t id) const;    // its level; 0: not yet

    CityRecord& city;
    Works& works;
    std::int64_t underWay = 0;                      // the sid of the last one that was begun
    RuleTable<ResearchRow> rows{"Research"};
    Bonuses bonuses{city};
};

}  // namespace standIn
