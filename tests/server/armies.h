#pragma once

#include "obj/army.h"
#include "server/battle.h"
#include "server/feature.h"
#include "server/ruleTable.h"

#include <map>
#include <utility>
#include <vector>

namespace standIn {

// The player's armies outside his city: marches (6/2, 6/3, 6/7, 6/13), goods (6/5), scouts (6/8), the way home (6/4),
// rallies called off (6/10), items that hurry them (14/1), their list (5/8). The more powerful army wins, and a beaten city
// recovers within hours. A rival comes at the player once.
class Armies : public Feature
{
public:
    explicit Armies(const Surroundings& with);      // after the kingdoms: their maps show the armies, too
    void pass() override { advance(); }
    void furnish() override;

private:
    struct Place {
        int x = 0, y = 0;
        friend bool operator==(Place, Place) = default;
    };
    struct March {
        std::int64_t id = 0;
        int purpose = 0, state = 0;                 // as the rows have them
        Place from, to;
        std::int64_t start = 0, end = 0, created = 0;
        SoldierCounts soldiers{};
        bool hero = false;
        std::int64_t load = 0, field = 0, goods = 0;    // field: its kind
        Goods loot{};
        bool rival = false;                         // comes at the player
        struct {
            std::int64_t start = 0, soldiers = 0;   // of the others; start 0: none
            Place target;
        } rally{};                                  // of an ally, who is reinforced for it
    };
    Record send(const Record& order, int purpose, std::int64_t wait = 0);
    March marchFor(const Record& order, int purpose);           // from home, now
    Record setOut(March& march);
    Record scout(const Record& order);
    Record sendGoods(const Record& order);          // others have checked and taken them
    March* own(std::int64_t id);                    // none: nullptr
    Record callBack(const Record& order);
    Record cancelRally(const Record& order);
    Record hurry(const Record& order, const Answers::Answer& useItem);
    Record arrived(const Record& request);
    Record at(const Record& request);               // who stands on a tile or is bound for it
    template <class Condition> Record rowsOf(Condition condition) const;
    Record lists() const;
    Record row(const March& march) const;
    Record fieldAt(Place place) const;              // [kind, amount, x, y]; none: null
    Record bossAt(Place place) const;               // [kind, life, x, y, name]; none: null

    void advance();                                 // to the present
    bool goOn(March& march);                        // its leg is over; false: it is home
    void goOnRallying(March& march);
    void attack(March& march);                      // whoever stands there
    bool storm(March& march, Host& defender);       // what he holds; true: won
    void defend(March& march);                      // the player's city against the rival
    Host playersHost(const SoldierCounts& soldiers) const;
    void mourn(const Party& party);                 // the player's dead and wounded
    Host* garrisonAt(Place place, std::int64_t time);   // nobody lives there: nullptr
    bool besiege(March& march);                     // the fortress; false: nobody comes home
    void giveFortress(std::int64_t holder, std::int64_t time);      // 0: nobody
    void reportScouts(const March& march);
    void woundBosses(Record& bosses) const;
    void turnBack(March& march, std::int64_t at, double share = 1);   // share of the way that it has gone
    void tell();                                    // the next heart: who is away, and how many armies
    std::int64_t away(const March& march) const;    // seconds for its way
    Place home() const;
    void sendRival();

    CityRecord& city;
    World& world;
    Post& post;
    Works& works;
    Answers::Answer tiles;
    RuleTable<ArmyRow> kinds{"Army"};
    RuleTable<ResourcesRow> fields{"Resources"};
    RuleTable<ItemRow> items{"Item"};
    RuleTable<BossRow> bossKinds{"BOSS"};
    RuleTable<NewBossRow> eliteKinds{"NEWBOSS"};
    RuleTable<HDBossRow> festivalKinds{"HDBOSS"};
    RuleTable<HospitalRow> hospitals{"B_hospital"};
    std::vector<March> marches;
    std::int64_t raid = 0;                          // when the rival sets out; 0: never
    bool newsToTell = false;
    std::map<std::pair<int, int>, std::int64_t> wounds;     // life that the bosses have lost, by their places
    struct Garrison {
        Host host;
        std::int64_t time = 0;                      // as it was then
    };
    std::map<std::pair<int, int>, Garrison> garrisons;      // that the player has met, by their places
    std::int64_t lastID = 40;
    static constexpr const char* rivalsName = "Gorm";
};

}  // namespace standIn
