#pragma once

#include "obj/army.h"
#include "server/post.h"

#include <limits>
#include <vector>

namespace standIn {

struct Squad {
    std::int64_t kind = 0, count = 0;                           // of `army`
    bool ally = false;                                          // somebody else's who helps
};
using Goods = std::array<std::int64_t, 5>;                      // silver, food, wood, rock, mine
inline constexpr const char* soldierFields[] = {"in", "an", "ca", "app"};      // of an order, by type
inline constexpr const char* stockFields[] = {"gold", "silver", "food", "wood", "rock", "mine"};

// A lord's soldiers, in the field or behind his walls.
struct Host {
    const Lord& lord;
    std::vector<Squad> squads{};
    std::int64_t traps = 0;
    Record hero = Record::array();                              // [name, level, experience]
    Goods goods{};                                              // what there is to rob
    std::int64_t beds = std::numeric_limits<std::int64_t>::max();       // for his wounded
    Record allies = Record::array();                            // names of those who help him
    int x = lord.x, y = lord.y;                                 // where they stand
};
Host garrisonOf(const Lord& lord);                              // as strong as he is
void recover(Host& garrison, double share);                     // of what it is at its best

// Of each type, everybody is a survivor, wounded or dead.
struct Toll { SoldierCounts survivors{}, wounded{}, dead{}; };

// What became of a host.
struct Party {
    Host host;
    std::vector<std::int64_t> left;                             // of each squad
    Toll all{}, own{};                                          // own: without allies
    std::int64_t trapsLost = 0, powerLost = 0;                  // his own
};

struct Battle {
    Party attacker, defender;
    Record bouts = Record::array();                             // what each leaves of the two who met
    bool won = false;                                           // by the attacker
    Goods loot{};
};
Battle fight(const Host& attacker, const Host& defender);
Post::Mail report(World& world, const Battle& battle);

}  // namespace standIn
