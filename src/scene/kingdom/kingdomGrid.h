#pragma once

#include "dataMgr/serverMgr.h"
#include "engine/geometry.h"

#include <compare>

// The places of the kingdom map. All kingdoms of the world lie beside each other, each 256 columns and 1024 rows of
// diamonds, 256 x 128 points large. Rows are half a diamond apart; odd ones are shifted to the right by half of one.
// Players and servers name a tile within its kingdom: x counts half diamonds (0 to 511), y rows (0 to 1023).
namespace kingdomGrid {

using engine::Size;
using engine::Vec;
using World = ServerMgr::Size;                              // kingdoms across and down
using Position = ServerMgr::Position;
using WorldPosition = ServerMgr::WorldPosition;

inline constexpr int columns = 256, rows = 1024;            // of a kingdom
inline constexpr int width = 2 * columns, height = rows;    // the same in positions
inline constexpr double tileWidth = 256, tileHeight = 128;

struct Tile {                                               // over all kingdoms, from the upper left
    int column = 0, row = 0;
    friend auto operator<=>(Tile, Tile) = default;
};

Size mapSize(World world);
Vec pTile2Map(Tile tile, World world);                      // its middle, on the map (origin lower left)
Tile pMap2Tile(Vec mapPoint, World world);
Position pTile2Real(Tile tile);                             // over all kingdoms
Tile pReal2Tile(Position real);
WorldPosition coTile2Kingdom(Tile tile);
Tile coKingdom2Tile(const WorldPosition& position);
bool exists(Tile tile, World world);

inline constexpr Position fortress{255, 511};
bool onFortress(Position position);                         // one of the four tiles that it covers
bool isUsable(Position position);                           // the border can be neither occupied nor built on

}  // namespace kingdomGrid
