#pragma once

#include "scene/kingdom/kingdomGrid.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Picture;
}

// What grows on the tiles, the same in every kingdom: a tile number ("gid") for each, which tells picture and kind of
// ground. scripts/kingdomMap.py makes the grid.
class Terrain
{
public:
    Terrain();
    int gidAt(kingdomGrid::Tile tile) const;
    int typeAt(kingdomGrid::Tile tile) const { return types[static_cast<std::size_t>(gidAt(tile))]; }   // sid in fieldFunc
    int typeOf(int gid) const { return types[static_cast<std::size_t>(gid)]; }
    const engine::Picture* picture(int gid) const;             // none: nothing but grass

    enum Type { STEPPE, MARSH, HILLS, MOUNTAINS, MEADOW, WOODS, STONES, LAKE };
    static constexpr int flat = 1;                              // the ground below whatever players and bosses put there
    static constexpr int firstTall = 65;                        // from here on a tile hides what lies behind it

private:
    std::string grid;
    std::array<int, 256> types{};
    std::vector<std::shared_ptr<const engine::Picture>> pictures;
};
