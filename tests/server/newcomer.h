#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// A lord on his first day, and how far the tutorial has led him (channel 20).
class Newcomer : public Feature
{
public:
    explicit Newcomer(const Surroundings& with);
    void welcome() override;

private:
    Record save(std::int64_t step);
    std::size_t rowOf(std::int64_t step) const;     // where the tutorial goes on after that save point

    CityRecord& city;
    RuleTable<GuideRow> guide{"Guide"};
};

}  // namespace standIn
