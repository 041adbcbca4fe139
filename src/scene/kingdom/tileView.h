#pragma once

#include "engine/scrolling.h"
#include "scene/kingdom/mapState.h"
#include "scene/kingdom/objectView.h"
#include "scene/kingdom/terrain.h"
#include "scene/nearArea.h"

#include <algorithm>
#include <cstdint>
#include <map>
#include <optional>
#include <vector>

// The land of all kingdoms with what stands on it. The ground is drawn straight from the terrain, only where it is seen.
// A window of a screen more on each side is laid out anew when the view has moved by a whole screen; its objects get their
// nodes when they first come into view, and have them in the tree only while they are there.
class TileView : public engine::Node
{
public:
    using Tile = kingdomGrid::Tile;
    TileView(const engine::MapView& map, const MapState& state);

    const int viewW, viewH;                                     // tiles that a screen shows at the smallest zoom
    const Terrain terrain;
    bool posMapView(Tile lowerLeft, bool forced = false);       // true: the window was laid out anew
    void refreshMapViewObjs(bool anew = false);                 // after news; anew: also what has not changed
    void showSeen();                                            // after every move: what is out of view costs nothing

    void press(Tile tile);                                      // darkens what stands there, or the ground
    void lighten();

private:
    class Ground;
    class Row;
    class Borders;
    struct Shown {
        std::shared_ptr<const MapObject> object;
        std::shared_ptr<const ArmyInfo> army;
        engine::Vec middle;
        ObjectView view;                                        // none until it is seen
        bool seen = false;
    };
    int groundAt(Tile tile) const;                              // gid
    void readGround();
    const int rim = std::max(viewW, viewH) / 4 + 6;             // tiles beyond the window whose ground may be drawn
    int groundWidth() const { return 3 * viewW + 2 * rim; }
    engine::Vec middleOf(Tile tile) const { return kingdomGrid::pTile2Map(tile, world); }
    bool inWindow(Tile tile) const;
    void show(Tile tile, std::shared_ptr<const MapObject> object, std::shared_ptr<const ArmyInfo> army);
    void putIntoView(Tile tile, Shown& object);
    static void takeFromView(const Shown& object);
    template <class Draw> void eachRow(engine::Rect seen, Draw draw) const;   // that may show there
    template <class Draw> void eachTile(engine::Rect seen, int row, Draw draw) const;

    const engine::MapView& map;
    const MapState& state;
    const kingdomGrid::World world;
    std::optional<Tile> origin;                                 // at the view's lower left corner; its row is even
    std::vector<std::uint8_t> gids;                             // gids of the window and a rim around it, row by row
    std::map<int, engine::Ref<Row>> rowNodes;
    engine::Ref<Ground> ground;
    engine::Ref<engine::Node> standing, signs;
    std::map<Tile, Shown> shown;
    NearArea near;
    std::optional<Tile> pressed;
};
