/*
 * Loads one grid of tile numbers that serves all kingdoms, then a kind of ground and a picture for
 * each number. The constructor does all the reading; afterwards the lookups are plain array
 * accesses, and gidAt leads from a tile to the number that the others take.
 */
#include "scene/kingdom/terrain.h"

#include "config.h"
#include "engine/jsonFile.h"
#include "engine/log.h"
#include "engine/pictures.h"
#include "engine/services.h"
#include "vq/record.h"

#include <fmt/format.h>

using namespace kingdomGrid;

Terrain::Terrain() : grid(engine::readFile(config.dirUI.map + "data.client").value_or("")), pictures(types.size())
{
    types.fill(MEADOW);
    if (grid.size() != static_cast<std::size_t>(columns) * rows) {
        engine::logLine(config.dirUI.map + "data.client: can't be read, the kingdoms are bare");
        // A grid of the wrong size would make gidAt read past its end, so it is replaced as a
        // whole.
        grid.assign(static_cast<std::size_t>(columns) * rows, flat);
    }
    const std::string name = config.dirUI.map + "kingdomMapInfo.json";
    const Record info = engine::parseJsonFile(engine::readFile(name).value_or(""), name);
    for (const Record& run : vq::at(info, "tiles")) {           // [first gid, type]: up to the next run
        const auto first = std::clamp<std::int64_t>(vq::num(run, 0), 0, std::ssize(types));
        // Each run fills up to the end and the next overwrites its tail, so runs must be in
        // ascending order: [1, 4], [10, 5] gives type 4 to 1 through 9 and type 5 from 10 on.
        std::fill(types.begin() + first, types.end(), static_cast<int>(vq::num(run, 1)));
    }
    for (const Record& sheet : vq::at(info, "sheets")) {
        const std::string path = config.dirUI.map + vq::text(sheet, "path");
        const auto first = vq::num(sheet, "firstid"), end = std::min(first + vq::num(sheet, "count"), std::ssize(pictures));
        if (!engine::loadSheet(path + ".json")) continue;
        // Pictures in a sheet are numbered from 1: with firstid 65, gid 66 is "2.png". Numbers
        // beyond the 256 slots are cut off.
        for (auto gid = std::max<std::int64_t>(first, 0); gid < end; ++gid)
            pictures[static_cast<std::size_t>(gid)] = engine::findPicture(fmt::format("{}/{}.png", path, gid - first + 1));
    }
}

int Terrain::gidAt(Tile tile) const
{
    // The remainders repeat the grid in every kingdom and need coordinates that are not negative.
    // Without the cast, bytes from 128 up could turn into negative numbers.
    return static_cast<unsigned char>(grid[static_cast<std::size_t>(tile.row % rows * columns + tile.column % columns)]);
}

const engine::Picture* Terrain::picture(int gid) const
{
    return pictures[static_cast<std::size_t>(gid)].get();
}
