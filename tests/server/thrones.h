#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// The kings of the kingdoms, the battles for their fortresses (24/1, world command 11) and the titles that the player
// grants as king of his own (24/2). A rival holds his fortress; some kingdoms have no king.
class Thrones : public Feature
{
public:
    explicit Thrones(const Surroundings& with);

private:
    Record battleOf(std::int64_t kingdom);
    Record grant(const Record& operation);

    Record kingRow(const Lord& king) const;

    CityRecord& city;
    World& world;
    RuleTable<KingTitleRow> titles{"KingTitle"};
    Record granted;                                 // title, its bearer
};

}  // namespace standIn
