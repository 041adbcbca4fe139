#pragma once

#include "server/feature.h"

namespace standIn {

// Training and dismissing soldiers (channel 5).
class Barracks : public Feature
{
public:
    explicit Barracks(const Surroundings& with);

private:
    Record train(const Record& operation, bool atOnce);
    Record dismiss(const Record& operation);
    const ArmyRow* soldier(std::int64_t type) const;            // at the tier that research has unlocked
    std::int64_t realTime(std::int64_t seconds) const;
    void addSoldiers(std::size_t type, std::int64_t number);    // in the record; the client counts for itself

    CityRecord& city;
    Works& works;
    RuleTable<ArmyRow> soldiers{"Army"};
    RuleTable<VillaRow> villas{"B_villa"};
};

}  // namespace standIn
