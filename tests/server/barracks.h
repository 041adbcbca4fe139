#pragma once

#include "server/bonuses.h"
#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// At the tier that research has unlocked.
const ArmyRow* soldierOf(const CityRecord& city, const Table<ArmyRow>& soldiers, std::int64_t type);

// Training and dismissing soldiers (channel 5).
class Barracks : public Feature
{
public:
    explicit Barracks(const Surroundings& with);
    void furnish() override;                        // with recruits

private:
    Record train(const Record& operation, bool atOnce);
    Record dismiss(const Record& operation);
    void addSoldiers(std::size_t type, std::int64_t number);    // in the record; the client counts for itself

    CityRecord& city;
    Works& works;
    RuleTable<ArmyRow> soldiers{"Army"};
    Bonuses bonuses{city};
};

}  // namespace standIn
