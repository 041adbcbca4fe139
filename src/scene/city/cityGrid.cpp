#include "scene/city/cityGrid.h"

#include "game.h"
#include "vq/tables/cityRows.h"
#include "vq/uiHelper.h"

#include <algorithm>
#include <cmath>

namespace cityGrid {

namespace {
constexpr Size tileSize{64, 32};
constexpr Vec corner{-1536, -256};      // of the grid on the map: it is centred there
constexpr double border = 96;           // of a picture around its plot
constexpr double broadBorder = 320;
}

Vec tileToMap(int x, int y)
{
    return Vec{tileSize.width / 2 * (tiles + x - y - 1), tileSize.height / 2 * (2 * tiles - x - y - 2)} + corner;
}

Tile mapToTile(Vec point)
{
    const double across = (point.x - corner.x) / tileSize.width, up = (point.y - corner.y) / tileSize.height;
    return {static_cast<int>(std::floor(tiles / 2 + across - up)), static_cast<int>(std::floor(tiles * 1.5 - across - up))};
}

int depthAt(Vec foot)
{
    // Plots are ordered by their upper corner; most are five tiles wide, so their middle lies four further down.
    const Tile tile = mapToTile(foot);
    return tile.x + tile.y - 4;
}

PlotPlace plotPlace(const BlockRow& plot, bool broad)
{
    const Vec left = tileToMap(plot.left, plot.bottom), bottom = tileToMap(plot.right, plot.bottom);
    const Vec top = tileToMap(plot.left - 1, plot.top - 1), right = tileToMap(plot.right + 1, plot.top - 1);
    return {{right.x - left.x, top.y - bottom.y},
            {(right.x + left.x) / 2, (bottom.y + top.y) / 2},
            {left.x - (broad ? broadBorder : border), bottom.y - border}};
}

Zooms zoomsFor(Size visible)
{
    // The map stays a tenth larger than the screen.
    const double least = 1.1 * std::max(visible.width / mapSize.width, visible.height / mapSize.height);
    return {least, 1.8 * least, 2.4 * least, 3 * least};
}

double signScale()
{
    constexpr double legible = 0.42;    // the least zoom of a tall phone, in points of a layout
    return std::max(1.0, legible * vq::uiHelper::RA_scale / zoomsFor(game.visibleSize).least);
}

}  // namespace cityGrid
