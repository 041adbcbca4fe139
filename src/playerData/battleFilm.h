#pragma once

#include "vq/record.h"

#include <cstdint>
#include <string>
#include <vector>

// The film of a battle, as the game server keeps it: who fought with what, and what each bout left.
struct BattleSide {
    std::int64_t id = 0;                            // of the player
    std::int64_t power = 0, powerLoss = 0;
    std::int64_t trapNum = 0, trapLossNum = 0;      // the defender's only
    std::vector<std::int64_t> armyTypes, armyNums, armyLossNums, armyRemainNums;    // squad by squad, as they enter the fight
};

struct BattleSquad {
    static constexpr int traps = -1;
    int place = traps;                              // in `armyTypes`
    std::int64_t sid = 0;                           // of the soldiers; traps: 0
    std::int64_t full = 0;                          // how many they were at first
    std::int64_t count = 0, loss = 0;               // before this bout, and in it
};

struct BattleBout { BattleSquad attacker, defender; };

struct BattleFilm {
    BattleSide attackerInfo, defenderInfo;
    std::vector<BattleBout> bouts;                  // they end where a broken film runs out of squads
    bool attackerWon = false;
};

BattleFilm readFilm(const Record& film);
std::string kindOf(const BattleSquad& squad);       // "Militia", "Traps"
