/*
 * Fills the city with people, one node for each row of the people table; it moves as a whole while
 * its child nodes keep the formation. Groups with a second place and a speed go back and forth
 * without end: walkTo() chooses the pictures by direction, and its last action calls it again for
 * the other place. The others stand still.
 */
#include "scene/city/scenery.h"

#include "config.h"
#include "engine/widgets.h"
#include "game.h"
#include "scene/city/cityGrid.h"
#include "vq/common.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/cityRows.h"

#include <cmath>

using namespace engine;

namespace scenery {

// W is what remains after the sectors, as it lies across the jump from 180 to -180: 45 gives ES,
// -170 gives W.
const char* walkDirection(const std::string& kind, double angle)
{
    if (kind == "farmer") return angle > -90 && angle < 90 ? "ES" : "WN";
    static constexpr struct {
        double from, to;
        const char* name;
    } sectors[] = {{-22.5, 22.5, "E"},     {22.5, 67.5, "ES"},  {67.5, 112.5, "S"},  {112.5, 157.5, "WS"},
                   {-157.5, -112.5, "WN"}, {-112.5, -67.5, "N"}, {-67.5, -22.5, "EN"}};
    for (const auto& sector : sectors) {
        if (angle > sector.from && angle < sector.to) return sector.name;
    }
    return "W";
}

namespace {

Vec pointOf(const IntList& list, std::size_t first = 0)
{
    // Too short a list gives (0, 0).
    if (list.size() < first + 2) return {};
    return {static_cast<double>(list[first]), static_cast<double>(list[first + 1])};
}

// People who walk together, back and forth between two places, or stand about.
class WalkerGroup : public Node
{
public:
    explicit WalkerGroup(const PeopleRow& row)
        : kind(row.name), start(pointOf(row.startPos)), end(pointOf(row.endPos)), speed(row.speed)
    {
        setPosition(start);
        // In a group the pairs of insidePos decide how many people there are, not num: six numbers
        // make three.
        const std::size_t count = row.num > 1 ? row.insidePos.size() / 2 : 1;
        for (std::size_t i = 0; i < count; ++i) {
            auto place = make<Node>();
            if (row.num > 1) place->setPosition(pointOf(row.insidePos, 2 * i));
            // Who stands lower is drawn in front: y -10 gets z 10 and covers y 5 with z -5.
            addChild(place, -static_cast<int>(place->position().y));
        }
        // This also keeps walkTo() from dividing by a speed of 0.
        if (row.endPos.size() < 2 || speed <= 0) {
            show("stand", "ES");
            return;
        }
        walkTo(end);
        every(0.5, [this] { setZOrder(cityGrid::depthAt(position())); });   // behind one house, before the next
    }

private:
    void show(const char* what, const char* direction)
    {
        for (const Ref<Node>& place : children()) {
            // Only the picture is replaced; the place node stays, and with it the formation.
            place->removeAllChildren();
            Ref<Image> person = vq::sequenceAniHelper::createArmyAnim(kind, what, direction, {.loop = true, .randomStart = true});
            if (!person) person = make<Image>(config.dirUI.battle + "archer1.png");
            person->setAnchor(0.5, 0.15);                   // the feet
            place->addChild(person);
        }
    }
    void walkTo(Vec target)
    {
        const Vec way = target - position();
        show("walk", walkDirection(kind, vq::common::rotateAngle(way.x, way.y)));
        // Rounded up to whole seconds: 250 points at speed 60 take 5 instead of 4.17, a little
        // slower than the table says.
        const double seconds = std::ceil(std::hypot(way.x, way.y) / speed);
        run(action::sequence({action::moveTo(seconds, target), action::call([this, target] {
                                  walkTo(target == end ? start : end);
                              })}));
    }

    std::string kind;
    Vec start, end;
    double speed;
};

}  // namespace

void addWalkers(Node& objects)
{
    for (const PeopleRow& row : game.data.people) objects.addChild(make<WalkerGroup>(row), cityGrid::depthAt(pointOf(row.startPos)));
}

}  // namespace scenery
