#pragma once

#include "obj/armyInfo.h"
#include "server/feature.h"
#include "server/ruleTable.h"

#include <vector>

namespace standIn {

// Wars of the alliance and support for its members: rallies and defences (16/27, 16/28), who supports them (16/37, 16/38) and
// more places (16/39); soldiers for a member (6/6, 6/11), his buildings (6/9), resources for him (6/5).
class Rallies : public Feature
{
public:
    explicit Rallies(const Surroundings& with);     // after armies and garrison: some of their orders pass through here
    void pass() override;

private:
    struct Rally {
        const char *leader, *target;
        std::int64_t soldiers, most, total, id;
        int places = 5;
        Record supporters = Record::array();        // [name, soldiers, arrival]
        std::int64_t round = 0;                     // one begins when another is over: there is always one to look at
    };
    using Side = const char* Rally::*;
    bool isAlly(const char* name);                  // in the player's alliance
    Record rows(const std::vector<Rally>& rallies, Side ally);      // those with a member of it on that side
    Rally* rally(std::int64_t id);                  // none: nullptr
    std::vector<ArmyInfo> called() const;           // the player's own, which wait for allies
    Record row(const ArmyInfo& army);
    Record supporters(std::int64_t id);
    Record openPlace(const Record& order);
    Record join(const Record& order, const Answers::Answer& march);
    Record transport(const Record& order, const Answers::Answer& march);
    std::int64_t embassyOf(const Lord& lord) const; // how many soldiers it takes

    CityRecord& city;
    World& world;
    Answers::Answer tiles, armies;
    int placesBought = 0;                           // for the player's own
    std::vector<Rally> attacks, defences;
    std::map<std::int64_t, Record> guests;          // of members, by lord: [army, name, soldiers, arrival]
    RuleTable<ItemRow> items{"Item"};
    RuleTable<MarketRow> markets{"B_marketplace"};
    RuleTable<HallofwarRow> halls{"B_hallofwar"};
};

}  // namespace standIn
