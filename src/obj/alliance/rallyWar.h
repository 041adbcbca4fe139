#pragma once

#include "obj/alliance/unionRecords.h"

// Troops of several members against one target: an attack of the alliance, or one on a member.
struct RallyWar {
    explicit RallyWar(const Record& row);

    struct Side {
        std::string name, union_, totalName;            // totalName: with the alliance's name, when there is one
    };
    Side ownerInfo;                                     // attacker
    MapPosition ownerPosition;                          // where the map goes to
    Side targetInfo;
    std::string targetCity;
    std::int64_t curSoldier = 0, totalSoldier = 0;      // committed, and the most it takes
    std::int64_t lastTime = 0;                          // its end in server time
    std::int64_t totalTime = 0;                         // whole length
    std::int64_t id = 0;
    std::int64_t fellowID = 0;                          // the member it is about: who started it, or who is attacked
    MapPosition friendPos;                              // the allied city that joining troops go to

    void joinWar(std::int64_t soldiers) { curSoldier += soldiers; }
    std::int64_t leftTime(std::int64_t now) const { return lastTime > now ? lastTime - now : 0; }
    double percent(std::int64_t now) const;             // of its time
};
