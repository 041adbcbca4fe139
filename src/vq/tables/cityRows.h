#pragma once

#include "vq/tables/cells.h"

// The city: plots, buildings, what each building level gives, scenery.

struct BlockRow {
    std::int64_t sid = 0;                  // plot, unique within its type
    int type = 0;                          // 1 inner city, 2 outer fields
    int left = 0, right = 0, top = 0, bottom = 0;   // tiles, ends included
    std::string img;                       // without extension; `<img>_unopened` while closed
    int needMainLv = 0;                    // main-building level that opens it
};

struct BuildingRow {
    std::int64_t sid = 0;
    int type = 0;                          // plot type: 1 inner, 2 outer
    int showtype = 0;                      // screen family
    std::string name, desc, buildDesc, moreDesc, upDesc;
    int maxLv = 0;
    int maxCount = 0;
    IntList count;                         // number allowed by main-building level
    int isPerish = 0;                      // 0: cannot be torn down
    std::string animation;                 // "-1": none
    int animationFn = 0, animationFt = 0;  // frames, ms per frame
    IntList animationDelay;                // least and most seconds of pause
    IntList animationPos;                  // x, y
};

struct UpgradeRow {                        // the step from `level` to the next; 0 is the construction
    std::int64_t buildSid = 0;
    int level = 0;
    std::string img;                       // picture of the level reached
    std::int64_t cd = 0;                   // seconds
    IntList costs;                         // gold, silver, food, wood, rock, mine
    IntList costSids, costNums;            // items; {-1}: none
    IntList mustBuildSid, mustBuildLv;     // buildings; {-1}: none
    std::int64_t addExp = 0;               // player experience
    std::int64_t point = 0;                // power of the level reached
};

struct ResRow {                            // resource field by kind and level
    std::int64_t buildsid = 0;
    int level = 0;
    int type = 0;                          // 2 food, 3 wood, 4 rock, 5 mine
    std::int64_t resCount = 0;             // output per hour
    std::int64_t max = 0;                  // capacity
};

// --- one row a level, from level 1
struct AcademyRow { int level = 0, speedRate = 0; };                     // % research speed
struct AltarRow { int level = 0, attackRate = 0, defanceRate = 0, lifeRate = 0, speedRate = 0; };
struct BarrackRow { int level = 0; std::int64_t soldierMax = 0; };       // soldiers per training order
struct EmbassyRow { int level = 0; std::int64_t alliedTroopDEFMax = 0; };
struct ForgeRow { int level = 0, speedRate = 0; };                       // % forging speed
struct GymnosRow { int level = 0, extraExpRate = 0, deadSpareExpRate = 0; };
struct HallofwarRow { int level = 0; std::int64_t capacity = 0; };       // soldiers of a rally
struct HospitalRow { int level = 0; std::int64_t woundedSoldierMax = 0; };
struct MarketRow { int level = 0; std::int64_t donateMax = 0; int taxRate = 0; };
struct PrisonRow { int level = 0, earlierseGuillotine = 0, imprisonHero = 0; };   // hours taken off; heroes held
struct StorehouseRow { int level = 0; std::int64_t protectResMax = 0; };
struct WallRow { int level = 0; std::int64_t deadfallMax = 0; };         // traps held
struct WatchtowerRow { int level = 0; std::string func; };               // row k covers levels 2k - 1 and 2k
struct VillaRow {
    int level = 0;
    std::int64_t resCount = 0, max = 0;    // silver per hour, capacity
    int trainSpeedRate = 0;                // %
};
struct MainRow {
    int level = 0;
    std::int64_t soldierMax = 0;           // soldiers per march
    int troopMax = 0;                      // marches
    int helpMeCount = 0;                   // helps received
    int mapImg = 0;                        // city picture on the map, 1 to 5
    std::int64_t giftSid = 0;              // item given for reaching the level
};

// --- scenery
struct RainRow { double x = 0, y = 0; };
struct DragonFlyRow { double start_x = 0, start_y = 0, end_x = 0, end_y = 0, costTime = 0, cd = 0; };
struct ArmyAnimRow {
    std::string name, action, direction;   // kind; walk, stand, attack, dead; E, ES, S, WS, W, WN, N, EN
    int frame = 0, fps = 0;
    double interval = 0;                   // seconds of rest between shots; 0: no shot
    std::string path;                      // frame-name stem, ends in "/"
};
struct PeopleRow {
    std::string name;                      // kind of `armyAnim`
    int num = 0;
    IntList startPos, endPos;              // x, y; a single number as end: stands still
    IntList insidePos;                     // x, y of each walker
    double speed = 0;                      // points per second
};
