#pragma once

#include "engine/node.h"
#include "scene/kingdom/mapObject.h"

// How a city, a field, a boss or a camp looks. Both nodes belong on the middle of its tile: `body` stands among the rows
// of the ground, `signs` (name, level, marks) lie above them all.
struct ObjectView {
    engine::Ref<engine::Node> body, signs;
};
ObjectView makeObjectView(const MapObject* object, const ArmyInfo* army);
engine::Ref<engine::Node> makeObjectExamples();             // one of every look on one spot, to paint their pictures ahead
std::string cityPicture(int castleLevel);                   // as on the map
