#pragma once

#include "engine/node.h"
#include "scene/nearArea.h"

#include <vector>

// What the city shows besides its buildings. Nothing here takes a touch or changes the game.
namespace scenery {

using engine::Node;
using engine::Ref;

// What stands in the city, some hundred buildings, trees and rocks. Only those near the view are drawn.
class Objects
{
public:
    void add(Ref<Node> picture);
    void add(engine::Rect area, Ref<Node> node);             // on the map
    void showNear(engine::Rect seen);                        // after every move of the map

private:
    struct Standing {
        engine::Rect area;
        Ref<Node> node;
    };
    std::vector<Standing> all;
    NearArea shown;
};

Objects addGroundAndObjects(Node& ground, Node& objects);    // ui/city.json
void addWaterfalls(Node& objects);
std::vector<Ref<Node>> addRaindrops(Node& objects);
void addWalkers(Node& objects);
void addDragon(Node& objects);

// The way that a walker's picture looks: "E", "ES", ... Angles in degrees, clockwise from the right.
const char* walkDirection(const std::string& kind, double angle);

}  // namespace scenery
