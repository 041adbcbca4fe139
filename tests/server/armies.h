#pragma once

#include "obj/army.h"
#include "server/feature.h"

#include <map>
#include <utility>
#include <vector>

namespace standIn {

// The player's armies outside his city: marches (6/2, 6/3, 6/7, 6/13), scouts (6/8), the way home (6/4), their list (5/8).
// A fight only turns them back.
class Armies : public Feature
{
public:
    explicit Armies(const Surroundings& with);      // after the kingdoms: their maps show the armies, too
    void pass() override { advance(); }

private:
    struct Place { int x = 0, y = 0; };
    struct March {
        std::int64_t id = 0;
        int purpose = 0, state = 0;                 // as the rows have them
        Place from, to;
        std::int64_t start = 0, end = 0, created = 0;
        SoldierCounts soldiers{};
        bool hero = false;
        std::int64_t load = 0, field = 0, goods = 0;    // field: its kind
    };
    Record send(const Record& order, int purpose, std::int64_t wait = 0);
    Record scout(const Record& order);
    Record callBack(const Record& order);
    Record arrived(const Record& request);
    Record lists() const;
    Record row(const March& march) const;
    Record fieldAt(Place place) const;              // [kind, amount, x, y]; none: null

    void advance();                                 // to the present
    bool goOn(March& march);                        // its leg is over; false: it is home
    void woundBosses(Record& bosses) const;
    void turnBack(March& march, std::int64_t at, double share = 1);   // share of the way that it has gone
    void tell();                                    // the next heart: who is away, and how many armies
    std::int64_t away(const March& march) const;    // seconds for its way
    Place home() const;

    CityRecord& city;
    Answers::Answer tiles;
    RuleTable<ArmyRow> kinds{"Army"};
    RuleTable<ResourcesRow> fields{"Resources"};
    std::vector<March> marches;
    std::map<std::pair<int, int>, std::int64_t> wounds;     // life that the bosses have lost, by their places
    std::int64_t lastID = 40;
};

}  // namespace standIn
