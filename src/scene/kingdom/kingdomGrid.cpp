/*
 * Converts between tiles over all kingdoms, points on the map and the positions that servers use.
 * Rows count from the top but map points from the bottom, so both directions between tile and
 * point subtract y from the map's height.
 */
#include "scene/kingdom/kingdomGrid.h"

#include <cmath>

namespace kingdomGrid {

namespace {

constexpr double rowHeight = tileHeight / 2;

double modulo(double value, double by)
{
    // Unlike `fmod` it stays at 0 or above for negative values: -10 by 128 gives 118. Points left
    // of or above the map so get negative tiles, which `exists` rejects.
    return value - std::floor(value / by) * by;
}

}  // namespace

Size mapSize(World world)
{
    // The extra half tile each way holds the shifted odd rows and the lower half of the last row.
    return {world.width * columns * tileWidth + tileWidth / 2, world.height * rows * rowHeight + rowHeight};
}

Vec pTile2Map(Tile tile, World world)
{
    const double shift = tile.row % 2 ? tileWidth / 2 : 0;
    return {(tile.column + 0.5) * tileWidth + shift, mapSize(world).height - (tile.row + 1) * rowHeight};
}

// The point's way from the middle line of its band, up or down, tells how much narrower the diamonds are there.
Tile pMap2Tile(Vec mapPoint, World world)
{
    const double x = mapPoint.x, y = mapSize(world).height - mapPoint.y;
    const double inBand = modulo(y, tileHeight), inColumn = modulo(x, tileWidth);
    const double fromLine = std::abs(inBand - rowHeight), fromMiddle = std::abs(inColumn - tileWidth / 2);
    // For x = 240 and y = 110 from the top, `fromLine` is 46 and `across` 16; that gives column 0
    // and row 1.
    const double across = inBand < rowHeight ? fromMiddle : tileWidth / 2 - fromMiddle;
    return {static_cast<int>(std::floor(x / tileWidth - fromLine / tileHeight)),
            static_cast<int>(std::floor(y / rowHeight - across / (tileWidth / 2)))};
}

Position pTile2Real(Tile tile)
{
    return {2 * tile.column + (tile.row % 2 ? 1 : 0), tile.row};
}

Tile pReal2Tile(Position real)
{
    // Both x = 6 and x = 7 belong to column 3. Dividing by 2.0 and rounding down sends -1 to
    // column -1, not 0.
    return {static_cast<int>(std::floor(real.x / 2.0)), real.y};
}

WorldPosition coTile2Kingdom(Tile tile)
{
    const Position real = pTile2Real(tile);
    // Kingdoms count from 1: tile {300, 1030} is x 88, y 6 in kingdom 2, 2. Tiles must not be
    // negative, as integer division rounds towards zero.
    return {tile.column / columns + 1, tile.row / rows + 1, real.x % width, real.y % height};
}

Tile coKingdom2Tile(const WorldPosition& position)
{
    const Tile local = pReal2Tile({position.x, position.y});
    return {(position.kx - 1) * columns + local.column, (position.ky - 1) * rows + local.row};
}

bool exists(Tile tile, World world)
{
    return tile.column >= 0 && tile.row >= 0 && tile.column < world.width * columns && tile.row < world.height * rows;
}

bool onFortress(Position position)
{
    for (const Position each : {fortress, Position{255, 509}, Position{254, 510}, Position{256, 510}})
        if (position == each) return true;
    return false;
}

bool isUsable(Position position)
{
    // Leaves x from 1 to 510 and y from 2 to 1021.
    return position.x > 0 && position.x < width - 1 && position.y > 1 && position.y < height - 2;
}

}  // namespace kingdomGrid
