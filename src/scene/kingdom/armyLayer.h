#pragma once

#include "engine/scrolling.h"
#include "scene/kingdom/mapState.h"

// The armies on their way: footprints from start to end, and the soldiers who walk there. Thousands of prints cost nothing
// while they are out of view, and soldiers exist only near it.
class ArmyLayer : public engine::Node
{
public:
    ArmyLayer(const engine::MapView& map, const MapState& state);
    void refresh(bool anew = false);            // after news; anew: friends may have become enemies
    void heartbeat();                           // soldiers come into view and leave it

private:
    struct Shown {
        std::shared_ptr<const ArmyInfo> info;
        engine::Ref<engine::Node> trail, soldiers;      // soldiers: none while out of view
    };
    const engine::MapView& map;
    const MapState& state;
    const kingdomGrid::World world;
    engine::Ref<engine::Node> trails, formations;
    std::map<std::int64_t, Shown> shown;
};

// The looks of an army on its way, which leads `way` far across the map; it walks from the middle of the node.
engine::Ref<engine::Node> makeFormation(const ArmyInfo& army, engine::Vec way, double secondsLeft);
