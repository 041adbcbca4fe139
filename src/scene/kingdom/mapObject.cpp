/*
 * Turns a server row, whose values are known by position alone, into a map object and its place.
 * Only cities, fields and bosses are read; other types give nothing, just as short rows do.
 */
#include "scene/kingdom/mapObject.h"

std::optional<PlacedObject> readMapObject(MapObject::Type type, const Record& row, std::int64_t now)
{
    const auto whole = [&](std::size_t position) { return vq::num(row, position); };
    const auto small = [&](std::size_t position) { return static_cast<int>(vq::num(row, position)); };
    // The last value read for a city is at position 17, so it needs 18.
    const std::size_t values = type == MapObject::CITY ? 18 : 4;
    if (!row.is_array() || row.size() < values) return std::nullopt;
    switch (type) {
    case MapObject::CITY: {
        // The server sends the seconds left, but the object keeps the end: 300 at server time 1000
        // becomes 1300. 0 stays 0, for a city that doesn't burn.
        const std::int64_t burns = whole(14);
        return PlacedObject{{small(2), small(3)},
                            {.type = type, .id = whole(0), .name = vq::text(row, 1), .captive = whole(4), .unionID = whole(5),
                             .unionName = vq::text(row, 6), .power = whole(7), .kill = whole(8), .image = vq::text(row, 9),
                             .proCD = whole(10) > 0, .vipCD = whole(11) > 0, .level = small(13),
                             .defeated = burns > 0 ? now + burns : 0, .title = whole(15), .vipLv = small(16),
                             .serverID = whole(17)}};
    }
    case MapObject::POOL:
        return PlacedObject{{small(2), small(3)}, {.type = type, .sid = whole(0), .resNum = whole(1)}};
    case MapObject::BOSS:
        return PlacedObject{{small(2), small(3)}, {.type = type, .name = vq::text(row, 4), .sid = whole(0), .life = whole(1)}};
    default: return std::nullopt;
    }
}
