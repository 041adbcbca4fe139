#pragma once

#include <array>
#include <cstdint>

// Numbers that several parts of the game exchange.
namespace globalData {

// Whose a city, army or tile on the maps is; NONE: nobody's.
enum class ARMY_BELONG { ME, ENEMY, ALLIANCE, NONE };

// Bits that select the sources of a bonus, combined with |.
enum ADDNFILTER : unsigned {
    RESEARCH = 1, HERO = 2, VIP = 4, ITEMBUF = 8, SPECIALBUF = 16, BUILDBUFF = 32, TITLEBUFF = 64
};

// From a diamond-shop item's money price to the amount handed to the channel's payment.
constexpr int CHARGE_COEF = 10;

// Purpose of a march sent from the map.
enum class MARCH_TYPE {
    ATTACK_CITY = 1, ATTACK_RESOURCE, ATTACK_BOSS, ATTACK_CAMP, ATTACK_FORTRESS, OCCUPY_EMPTY, OCCUPY_RESOURCE,
    RALLY_CITY, RALLY_FORTRESS, REINFORCE, DONATE
};

// State of an own army in the march list.
enum class ARMY_TYPE {
    MARCH_TO = 1, CAMP_ING, SOURCE_ING, SCOUT_TO, SOURCE_TO, REINFORCE_TO, MARCH_BACK, LEAGUECITY, RALLYING,
    KING_BATTLE_TO, KING_BATTLE_OCCUPY, KING_BATTLE_RALLY, SOURCE_GOLD
};

// What a button of the march list does; NOTHING: the slot is hidden.
enum class ARMY_BUTTON { NOTHING, RECALL, VIEW, GO_TO, SPEED_UP, CANCEL_RALLY };

struct ArmyFunc {
    bool backCost;                          // recalling the army takes an item
    bool loadingBar;                        // it has an end time and shows its progress
    std::array<ARMY_BUTTON, 4> func;
    bool speedup;                           // items speed the march up
};
const ArmyFunc& ARMY_FUNC(ARMY_TYPE state);

enum class OPEN_STATUS { OPEN, CLOSE, NOT_OPEN };       // of anything that runs for a time

constexpr int TOTAL_LEVEL = 4;              // soldier types
constexpr int SOLDIER_TYPE = 4;             // tiers of each type

// Never NONE: a player is somebody.
ARMY_BELONG getArmyBelong(std::int64_t playerId, std::int64_t unionId);
// The same from plain values: who looks, and at whom.
ARMY_BELONG armyBelong(std::int64_t myId, std::int64_t myUnionId, std::int64_t playerId, std::int64_t unionId);

}  // namespace globalData
