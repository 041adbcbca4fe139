/*
 * Keeps the kingdom map's knowledge in three maps: what stands on a tile in `objs`, armies by id
 * in `armys`, and camped or gathering armies by tile in `armyObjs`. An answer about a square
 * replaces what was known inside it and leaves the rest alone. The army methods change `armys` and
 * `armyObjs` together, and two flags on each army record whether a tap, the general list or both
 * brought it.
 */
#include "scene/kingdom/mapState.h"

#include <cstdlib>

using namespace kingdomGrid;

namespace {

template <class Map> typename Map::mapped_type valueAt(const Map& map, Tile tile)
{
    const auto found = map.find(tile);
    return found == map.end() ? nullptr : found->second;
}

}  // namespace

void MapState::take(const WorldPosition& centre, int range, const Record& reply, std::int64_t now)
{
    const Tile middle = coKingdom2Tile(centre);
    // The square is emptied first, so that what has gone since the last answer vanishes. With
    // middle column 100 and range 10, columns 90 to 110 are cleared, but just in the kingdom of
    // `centre`: the square may reach over its border, and this answer tells nothing of the
    // neighbour.
    std::erase_if(objs, [&](const auto& entry) {
        const WorldPosition place = coTile2Kingdom(entry.first);
        return place.kx == centre.kx && place.ky == centre.ky && std::abs(entry.first.column - middle.column) <= range
               && std::abs(entry.first.row - middle.row) <= range;
    });
    const std::pair<const char*, MapObject::Type> lists[] = {
        {"city", MapObject::CITY}, {"pool", MapObject::POOL}, {"boss", MapObject::BOSS}};
    for (const auto& [field, type] : lists) {
        for (const Record& row : vq::at(reply, field)) {
            const auto read = readMapObject(type, row, now);
            // Places in the reply count from the corner of their own kingdom; one outside 0 to
            // width - 1 or height - 1 is dropped.
            if (!read || read->place.x < 0 || read->place.x >= width || read->place.y < 0 || read->place.y >= height) continue;
            // If two rows name the same tile the later one wins, and the lists are read in the
            // order city, pool, boss.
            objs[coKingdom2Tile({centre.kx, centre.ky, read->place.x, read->place.y})] = std::make_shared<MapObject>(read->object);
        }
    }
}

std::shared_ptr<const MapObject> MapState::objectAt(Tile tile) const
{
    return valueAt(objs, tile);
}

std::shared_ptr<const ArmyInfo> MapState::standingAt(Tile tile) const
{
    return valueAt(armyObjs, tile);
}

// --- armies

void MapState::takeArmies(const Record& rows, std::pair<int, int> kingdom)
{
    std::erase_if(armys, [](const auto& entry) { return !entry.second.byClick; });
    // Armies that a tap brought outlive the list, but only those that the new rows name get
    // `needShow` back, through addArmy.
    for (auto& [id, army] : armys) army.needShow = false;
    armyObjs.clear();
    for (const Record& row : rows) addArmy(row, kingdom);
}

void MapState::addArmy(const Record& row, std::pair<int, int> kingdom, bool byClick)
{
    const auto read = parseArmyInfo(row);
    if (!read) return;
    const auto place = [&](Position p) { return coKingdom2Tile({kingdom.first, kingdom.second, p.x, p.y}); };
    MapArmy army{std::make_shared<ArmyInfo>(*read), place(read->pStart), place(read->pEnd), byClick, !byClick};
    // The new record takes over the flag that this call does not set itself, so an army known from
    // both sources keeps both marks.
    if (const auto former = armys.find(read->id); former != armys.end()) {
        if (byClick) army.needShow = former->second.needShow;
        else army.byClick = former->second.byClick;
    }
    // Must come before the new entries: it finds the tile where the army stood by the end of its
    // old leg, which may differ from the new one.
    removeArmy(read->id);
    if (read->state == ArmyInfo::CAMPED || read->state == ArmyInfo::GATHERING) armyObjs[army.end] = army.info;
    armys[read->id] = std::move(army);
}

void MapState::removeArmy(std::int64_t id)
{
    const auto found = armys.find(id);
    if (found == armys.end()) return;
    const auto standing = armyObjs.find(found->second.end);
    // Another army may have taken the tile in the meantime; its entry has to stay.
    if (standing != armyObjs.end() && standing->second->id == id) armyObjs.erase(standing);
    armys.erase(found);
}

void MapState::removeArmyByClick()
{
    for (auto army = armys.begin(); army != armys.end();) {
        // removeArmy erases the entry and makes its iterator invalid, so the next one is fetched
        // beforehand.
        const auto next = std::next(army);
        if (army->second.byClick && !army->second.needShow) removeArmy(army->first);
        else army->second.byClick = false;
        army = next;
    }
}
