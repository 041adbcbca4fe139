#pragma once

#include "dataMgr/serverMgr.h"
#include "obj/army.h"
#include "playerData/globalData.h"
#include "vq/record.h"

#include <optional>
#include <string>
#include <vector>

// An army outside its city, as the server lists it everywhere: a row of 27 values.
struct ArmyInfo {
    enum State { MOVING, CAMPED, GATHERING };
    // What it is out for. From 7 on: scouts out and back, for the king's fortress, holding it.
    enum Purpose { OCCUPY, ATTACK, BACK, GATHER, GATHER_TO, REINFORCE, RALLY, SCOUT, SCOUT_BACK, KING_BATTLE, KING_HOLD };

    std::int64_t id = 0, pid = 0;               // army, its owner
    ServerMgr::Position pStart, pEnd;           // of the present leg, in the kingdom where the player's city stands
    std::int64_t tStart = 0, tEnd = 0;          // server time; a rally that waits starts in the future
    std::int64_t loaded = 0;                    // what it can carry
    int state = MOVING;
    std::string name1;
    std::int64_t name2 = 0;                     // while gathering: sid in `resources`
    std::int64_t unionID = 0;                   // 0: no alliance
    int type = OCCUPY;                           // a Purpose
    SoldierCounts soldier{};
    std::string unionName;
    std::int64_t power = 0, kill = 0;
    std::string image;                          // head picture of the owner's hero
    std::string name;
    int rank = 0;                               // in his alliance
    std::int64_t createArmyTime = 0;            // a rally's wait began
    std::int64_t resCanLoaded = 0;              // what it will have gathered by tEnd
    bool hero = false;                          // marches with it
    bool waits(std::int64_t now) const;         // a rally that hasn't set out yet

    // --- reckoned for the player's list of armies
    std::int64_t number = 0;                    // soldiers
    globalData::ARMY_TYPE marchType = globalData::ARMY_TYPE::MARCH_TO;
    std::vector<int> enemyIndex;                // enemies that come to its end point: places in their list, from 1
    std::int64_t totalTime = 0;
    friend bool operator==(const ArmyInfo&, const ArmyInfo&) = default;
};

// The row alone, as maps show it. One that can't be read gives nothing, and a log line.
std::optional<ArmyInfo> parseArmyInfo(const Record& row);
// With what is reckoned from it. A rally that waits is told as its wait: from the forming to the departure, in the
// leader's city.
std::optional<ArmyInfo> parseOneArmy(const Record& row, std::int64_t now);
