#pragma once

#include "scene/kingdom/kingdomGrid.h"
#include "scene/kingdom/mapObject.h"

#include <map>

// An army on the map. Those that only a tap brought stay until the next tap.
struct MapArmy {
    std::shared_ptr<const ArmyInfo> info;
    kingdomGrid::Tile start, end;               // of its present leg
    bool byClick = false;                       // a tap asked for it ...
    bool needShow = false;                      // ... and somebody else told of it, too
};

// All that the kingdom map has been told of: it keeps everything until a newer answer covers the place.
class MapState
{
public:
    using Tile = kingdomGrid::Tile;

    // A kingdom's answer about the square around `centre`.
    void take(const kingdomGrid::WorldPosition& centre, int range, const Record& reply, std::int64_t now);
    const std::map<Tile, std::shared_ptr<const MapObject>>& objects() const { return objs; }
    std::shared_ptr<const MapObject> objectAt(Tile tile) const;

    // --- armies move in the kingdom where the player's city stands
    void takeArmies(const Record& rows, std::pair<int, int> kingdom);           // all that are there now
    void addArmy(const Record& row, std::pair<int, int> kingdom, bool byClick = false);
    void removeArmy(std::int64_t id);
    void removeArmyByClick();                                                   // a new tap
    const std::map<std::int64_t, MapArmy>& armies() const { return armys; }
    const std::map<Tile, std::shared_ptr<const ArmyInfo>>& standing() const { return armyObjs; }
    std::shared_ptr<const ArmyInfo> standingAt(Tile tile) const;

    bool covered(Tile tile) const { return objs.contains(tile) || armyObjs.contains(tile); }

private:
    std::map<Tile, std::shared_ptr<const MapObject>> objs;
    std::map<std::int64_t, MapArmy> armys;
    std::map<Tile, std::shared_ptr<const ArmyInfo>> armyObjs;                   // camps and gatherers
};
