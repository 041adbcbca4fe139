#pragma once

#include "vq/tables/cells.h"

// Soldiers, traps, research and battles.

struct ArmyRow {
    std::int64_t sid = 0;
    std::string name;
    int type = 0;                          // 1 infantry, 2 archer, 3 cavalry, 4 stone thrower
    int level = 0;                         // tier 1 to 4
    std::int64_t unlock = 0;               // research; -1: always
    std::string image, icon;
    IntList costs;                         // of one soldier
    std::int64_t cd = 0;                   // training seconds
    int charge = 0;                        // food upkeep
    int addPoint = 0;                      // power
    int loaded = 0;                        // carrying load
    int moveSpeed = 0;                     // seconds per unit of distance
    int attack = 0, defense = 0, life = 0, speed = 0;   // ratings 0 to 4
    IntList abnegate, abnegated;           // types it beats, types that beat it
    int remedyCDRate = 0;                  // healing time in % of `cd`
};

struct ArmyTypeRow { std::int64_t sid = 0; std::string name; };   // 1-4 soldier types, 5 traps

struct TrapRow {
    std::int64_t sid = 0;
    std::string name, image;
    std::int64_t unlock = 0;               // research; -1: always
    IntList costs;
    std::int64_t cd = 0;
    int level = 0;
    IntList abnegate;                      // soldier types it beats
    int abnegated = 0;                     // type that beats it; -1: none
    int point = 0;
    int attack = 0, defense = 0, life = 0, speed = 0;
};

struct BattleArmyRow {                     // how a squad stands and moves in a battle
    std::int64_t sid = 0;                  // of `army`; 101: traps
    int maxLineNum = 0, numPerLine = 0;
    int spaceX = 0, spaceY = 0;            // in and between ranks
    int armySpace = 0;                     // before the squad
    std::string advance, stand, attack, die, cheer;   // animations, "-1": none; then frames and ms per frame of each
    int advanceFn = 0, advanceFt = 0, standFn = 0, standFt = 0, attackFn = 0, attackFt = 0;
    int dieFn = 0, dieFt = 0, cheerFn = 0, cheerFt = 0;
};

struct ResearchRow {
    std::int64_t sid = 0;                  // research id x 100 + level
    int type = 0;                          // 1 combat, 2 traps and defence, 3 economy
    int level = 0;
    std::string name, desc;
    int buildLv = 0;                       // academy level
    IntList mustSid;                       // researches needed; {-1}: none
    IntList costs;
    std::int64_t cd = 0;
    std::int64_t addExp = 0, point = 0;
    int update = 0;                        // 1: levels raise a shown value
    int type1 = 0, type2 = 0;              // attributes; -1: none
    std::int64_t value1 = 0, value2 = 0;
};

struct InstanceRow {                       // a stage: sid = group x 100 + n
    std::int64_t sid = 0;
    std::string name;
    IntList branchNums, branchSids;        // 4 soldier kinds and a trap
};
struct InstanceGroupRow {
    std::int64_t sid = 0;
    std::string name;
    std::int64_t preSid = 0;               // group before it; -1: none
    IntList giftStar;                      // stars for the chests
};

struct BigFightRow {
    std::int64_t sid = 0;
    std::string name;
    int num = 0;                           // member slots
    std::int64_t power = 0;                // of all members together
    std::int64_t time = 0;                 // seconds
    IntList reward;
};
struct SmallFightRow {
    std::int64_t sid = 0;
    std::string name;
    int num = 0;
    std::int64_t power = 0;                // own power needed to start one
    std::int64_t time = 0;
    IntList grade;                         // power for normal, hard, elite
    IntList normal, hard, elite;           // rewards
};

struct BossRow {
    std::int64_t sid = 0;
    std::string name, desc;
    std::int64_t power = 0, maxLife = 0;
    int animation = 0;
    std::string headPic;
    std::int64_t killProp = 0;             // item
    int leagueGift = 0;                    // gift number: row 1000 + it of `unionGift`
};
struct NewBossRow {                        // elite bosses of alliances
    std::int64_t sid = 0;
    std::string name, shortName, desc;
    std::int64_t power = 0, maxLife = 0;
    int animation = 0;
    std::string headPic;
    IntList propSids;                      // materials dropped
    int leagueGift = 0;
    int bodyForce = 0;                     // energy needed
};
struct HDBossRow {                         // festival bosses; the server names them
    std::int64_t sid = 0;
    int level = 0;
    std::int64_t power = 0, maxLife = 0;
    int animation = 0;
    std::string headPic;
    int style = 0;
    int leagueGift = 0;
};
