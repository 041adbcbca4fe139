#pragma once

#include "engine/geometry.h"

struct BlockRow;

// The places of the city: map points (5120 x 3584, origin lower left) and the tiles of the diamond grid that lies over
// them. Tile (0, 0) is the grid's top corner; x grows to the lower right, y to the lower left.
namespace cityGrid {

using engine::Size;
using engine::Vec;

inline constexpr Size mapSize{5120, 3584};
inline constexpr int tiles = 128;       // both ways

struct Tile {
    int x = 0, y = 0;
    friend bool operator==(Tile, Tile) = default;
};

Vec tileToMap(int x, int y);            // lower left corner of the tile's box
Tile mapToTile(Vec point);
int depthAt(Vec foot);                  // z order of something small that stands there, among the plots

// Where a plot's picture stands. Broad pictures (main building, watchtower) reach further to the left.
struct PlotPlace {
    Size size;
    Vec centre;
    Vec corner;                         // lower left corner of the picture
};
PlotPlace plotPlace(const BlockRow& plot, bool broad);

struct Zooms {
    double least, start, focus, most;
};
Zooms zoomsFor(Size visible);
double signScale();                     // for what is read and tapped on the map: a compact screen shows the map smaller

}  // namespace cityGrid
