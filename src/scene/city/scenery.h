#pragma once

#include "engine/node.h"

#include <vector>

// What the city shows besides its buildings. Nothing here takes a touch or changes the game.
namespace scenery {

using engine::Node;
using engine::Ref;

// The pictures that stand between the buildings, some hundred. Only those near the view are drawn.
class Objects
{
public:
    void add(Ref<Node> picture);
    void showNear(engine::Rect seen);                        // after every move of the map

private:
    struct Standing {
        engine::Rect area;                                   // on the map
        Ref<Node> picture;
    };
    std::vector<Standing> all;
    engine::Rect shown;
};

Objects addGroundAndObjects(Node& ground, Node& objects);    // ui/city.json
void addWaterfalls(Node& objects);
std::vector<Ref<Node>> addRaindrops(Node& objects);
void addWalkers(Node& objects);
void addDragon(Node& objects);

// The way that a walker's picture looks: "E", "ES", ... Angles in degrees, clockwise from the right.
const char* walkDirection(const std::string& kind, double angle);

}  // namespace scenery
