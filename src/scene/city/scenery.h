#pragma once

#include "engine/node.h"

#include <vector>

// What the city shows besides its buildings. Nothing here takes a touch or changes the game.
namespace scenery {

using engine::Node;
using engine::Ref;

void addGroundAndObjects(Node& ground, Node& objects);       // ui/city.json
void addWaterfalls(Node& objects);
std::vector<Ref<Node>> addRaindrops(Node& objects);
void addWalkers(Node& objects);
void addDragon(Node& objects);

// The way that a walker's picture looks: "E", "ES", ... Angles in degrees, clockwise from the right.
const char* walkDirection(const std::string& kind, double angle);

}  // namespace scenery
