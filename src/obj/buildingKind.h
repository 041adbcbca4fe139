#pragma once

#include <cstdint>

// Building kinds that have rules of their own, as `sid` of `game.data.building`.
namespace buildingKind {
enum Sid : std::int64_t {
    mainBuilding = 1001, farm = 1002, lumberMill = 1003, ironMine = 1004, quarry = 1005, academy = 1007, barracks = 1009,
    embassy = 1010, smithy = 1011, hallOfWar = 1013, hospital = 1014, market = 1015, prison = 1016, villa = 1017, wall = 1018,
    watchtower = 1019, heroRoom = 1020, cemetery = 1021, activityBuilding = 1022
};
}
