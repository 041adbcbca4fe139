/*
 * Puts the ground, the standing objects, waterfalls, rain and a dragon into the nodes that the
 * caller hands over. picture() places what the JSON file describes, and the objects among it also
 * go into an Objects list, which hides what lies away from the view. The caller gets that list,
 * may add nodes of its own and has to call showNear() as the map moves. Of the animated parts only
 * the raindrops are returned, so that they can be removed again.
 */
#include "scene/city/scenery.h"

#include "config.h"
#include "engine/jsonFile.h"
#include "engine/widgets.h"
#include "game.h"
#include "scene/city/cityGrid.h"
#include "vq/record.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/cityRows.h"

#include <cmath>

using namespace engine;
using namespace vq::sequenceAniHelper;

namespace scenery {

namespace {

Ref<Image> picture(const Record& row)
{
    auto image = make<Image>(config.dirUI.root + vq::text(row, "image"));
    const double scale = vq::real(row, "scale", 1);
    const auto place = vq::numbers(vq::at(row, "pos"));
    const bool flip = vq::at(row, "flip") == true;
    // Anchor and sign of the scale change together, so the position is the lower left corner
    // either way: 100 wide at scale 2 and x 300, the picture covers 300 to 500, mirrored or not.
    image->setAnchor(flip ? 1 : 0, 0);                       // a mirrored picture grows from its right edge
    image->setScale(flip ? -scale : scale, scale);
    if (place.size() == 2) image->setPosition(static_cast<double>(place[0]), static_cast<double>(place[1]));
    return image;
}

struct Waterfall {
    Vec water, foam;
    double scaleX = 1, scaleY = 1, foamScale = 1;
};
constexpr Waterfall waterfalls[] = {
    {{1270, 2302}, {1266, 2239}},
    {{1510, 1998}, {1503, 1985}, 0.4, 0.4, 0.4},
    {{2085, 1563}, {2085, 1535}, 0.85, 0.6, 0.7},
    {{2838, 1102}, {2845, 1056}, 1.2, 0.95},
};

}  // namespace

void Objects::add(Ref<Node> picture)
{
    const Vec corner = picture->position();                  // the lower left one, also of a mirrored picture
    const auto [width, height] = picture->size();
    // A mirrored picture has a negative scale, but its area needs a positive width: 100 x 50 at
    // scale (-2, 2) covers 200 x 100.
    add({corner.x, corner.y, width * std::abs(picture->scaleX()), height * std::abs(picture->scaleY())}, std::move(picture));
}

void Objects::add(Rect area, Ref<Node> node)
{
    all.push_back({area, std::move(node)});
    // Otherwise showNear() could leave early for an unmoved view, and the new node would keep the
    // visibility it came with.
    shown.forget();
}

void Objects::showNear(Rect seen)
{
    if (!shown.follow(seen)) return;
    for (const auto& [area, node] : all) node->setVisible(shown.meets(area));
}

Objects addGroundAndObjects(Node& ground, Node& objects)
{
    Objects standing;
    const Record file = readJsonFile(config.dirUI.root + "city.json");
    // Ground pictures stay out of the list, so showNear() doesn't hide them.
    for (const Record& row : vq::at(file, "ground")) ground.addChild(picture(row));
    for (const Record& row : vq::at(file, "objects")) {
        Ref<Image> object = picture(row);
        objects.addChild(object, static_cast<int>(std::lround(vq::real(row, "z"))));
        standing.add(std::move(object));
    }
    return standing;
}

void addWaterfalls(Node& objects)
{
    for (const Waterfall& each : waterfalls) {
        const auto add = [&](const char* name, Vec place, double scaleX, double scaleY) {
            Ref<Image> sprite = createAnimSprite("cityMap", name, 12, 1.0 / 12);
            sprite->setAdditive(true);
            sprite->setPosition(place);
            sprite->setScale(scaleX, scaleY);
            objects.addChild(sprite);
        };
        add("waterfall", each.water, each.scaleX, each.scaleY);
        add("spoondrift", each.foam, each.foamScale, each.foamScale);
    }
}

std::vector<Ref<Node>> addRaindrops(Node& objects)
{
    std::vector<Ref<Node>> drops;
    for (const RainRow& row : game.data.rain) {
        Ref<Image> drop = createAnimSprite("cityMap", "raindrop", 7, 0.1);
        drop->setPosition(row.x, row.y);
        drop->setScale(game.random(90, 110) / 100.0);
        drop->setAdditive(true);
        objects.addChild(drop, static_cast<int>(row.x + row.y));
        drops.push_back(drop);
    }
    return drops;
}

void addDragon(Node& objects)
{
    if (game.data.dragonFly.empty()) return;
    const DragonFlyRow flight = game.data.dragonFly[0];
    auto dragon = make<Node>();
    Node* node = dragon.get();
    // The dragon owns the actions that call this, so they hold a bare pointer: a Ref would keep
    // the node alive through itself.
    const auto appear = [node] {
        Ref<Image> wings = createLoop_byPng("dragon", 17, 0.1);
        wings->setScale(3);
        node->addChild(wings);
    };
    // The wings exist only in flight: they are removed on arrival, and the empty node waits before
    // it is put back at the start.
    dragon->run(action::forever(action::sequence(
        {action::place({flight.start_x, flight.start_y}), action::call(appear),
         action::moveTo(flight.costTime, {flight.end_x, flight.end_y}), action::call([node] { node->removeAllChildren(); }),
         action::delay(flight.cd)})));
    objects.addChild(dragon, 999999);
}

}  // namespace scenery
