#pragma once

#include <cstdint>
#include <string>

struct MapObject;

// What the tables of the three families of bosses have in common.
struct BossInfo {
    std::string name, desc;
    std::int64_t power = 0, maxLife = 0;
    int animation = 1;
    int leagueGift = 0;                             // gift number: row 1000 + it of `unionGift`
};
BossInfo bossInfo(const MapObject& boss);           // of an unknown one only its name
int lifePercent(std::int64_t life, std::int64_t maxLife);   // 0 for a boss of unknown strength
