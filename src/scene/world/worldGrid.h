#pragma once

#include "engine/geometry.h"

// Where the kingdoms lie on the world map, by their place in the server list. The world is a square of tiles with seven
// kingdoms each. It grows ring by ring: along a new row at the top, then down a new column on the right.
namespace worldGrid {

inline constexpr double tileEdge = 960;                     // points

int sideFor(int kingdoms);                                  // tiles; at least 2
engine::Vec placeOf(int index);                             // from 0
bool hasRoomBelow(int index);                               // no other kingdom stands right below it

}  // namespace worldGrid
