/*
 * Turns a place in the server list into a point by arithmetic alone: seven fixed slots repeat in
 * each tile, and tiles fill square rings, so a kingdom stays put when the list grows.
 */
#include "scene/world/worldGrid.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace worldGrid {

namespace {

constexpr engine::Vec slots[] = {{322, 678}, {335, 234}, {705, 864}, {897, 853}, {816, 689}, {737, 224}, {897, 148}};
constexpr int perTile = std::size(slots);

int rootAbove(int count)                                    // the smallest whole number whose square holds so many
{
    int root = 1;
    while (root * root < count) ++root;
    return root;
}

}  // namespace

int sideFor(int kingdoms)
{
    return std::max(rootAbove((kingdoms + perTile - 1) / perTile), 2);
}

engine::Vec placeOf(int index)
{
    // Index 17 is slot 3 of tile 2: ring 1, along 1, so column 1, row 1 and the point {1857,
    // 1813}.
    const int tile = index / perTile, ring = rootAbove(tile + 1) - 1;
    const int along = tile - ring * ring;                   // of the ring
    const int column = std::min(along, ring), row = ring - std::max(along - ring, 0);
    return slots[index % perTile] + engine::Vec{column * tileEdge, row * tileEdge};
}

bool hasRoomBelow(int index)
{
    constexpr double near = 200;
    const engine::Vec place = slots[index % perTile];
    // Slot 2 has no room: slot 4 lies 111 aside and 175 below.
    return std::ranges::none_of(slots, [place](engine::Vec other) {
        return other.y < place.y && other.y > place.y - near && std::abs(other.x - place.x) < near && place.y - other.y > near / 4;
    });
}

}  // namespace worldGrid
