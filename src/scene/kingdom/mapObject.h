#pragma once

#include "obj/armyInfo.h"
#include "vq/record.h"

#include <memory>
#include <optional>
#include <string>

// What stands on a tile of the kingdom map, as the kingdom's server lists it. A record never changes: news replaces it.
struct MapObject {
    enum Type { NOTHING = 0, CITY = 1, POOL = 2, CAMP = 3, BOSS = 4, FORTRESS = 10 };
    Type type = NOTHING;

    // --- city
    std::int64_t id = 0;                        // its player
    std::string name;                           // his name; of a boss the one that the server gives it
    std::int64_t captive = 0;                   // heroes held
    std::int64_t unionID = 0;                   // 0: no alliance
    std::string unionName;
    std::int64_t power = 0, kill = 0;
    std::string image;                          // his hero's head picture
    bool proCD = false, vipCD = false;          // under a peace shield; VIP is active
    int level = 0;
    std::int64_t defeated = 0;                  // burns until this server time
    std::int64_t title = 0;                     // from the king; 0: none
    int vipLv = 0;
    std::int64_t serverID = 0;                  // his home kingdom
    // --- field or boss
    std::int64_t sid = 0;                       // row of `resources`, or of one of the boss tables
    std::int64_t resNum = 0;                    // left in the field
    std::int64_t life = 0;                      // of the boss

    bool isEliteBoss() const { return sid >= 20000 && sid < 30000; }    // for rallies of an alliance
    bool isFestivalBoss() const { return sid >= 30000; }
    friend bool operator==(const MapObject&, const MapObject&) = default;
};

struct PlacedObject {
    ServerMgr::Position place;                  // in its kingdom
    MapObject object;
};
// Nothing: the row is too short.
std::optional<PlacedObject> readMapObject(MapObject::Type type, const Record& row, std::int64_t now);

// A tile that was tapped. Menus and dialogs keep it, whatever becomes of the map meanwhile.
struct TileInfo {
    int tileType = 0;                           // kind of ground: sid in `fieldFunc`
    ServerMgr::WorldPosition position;
    std::shared_ptr<const MapObject> objInfo;   // none: open ground, a camp or the fortress
    std::shared_ptr<const ArmyInfo> armyInfo;   // the army that camps or gathers there
    bool fortress = false;

    MapObject::Type type() const
    {
        if (fortress) return MapObject::FORTRESS;
        if (objInfo) return objInfo->type;
        return armyInfo ? MapObject::CAMP : MapObject::NOTHING;
    }
};
