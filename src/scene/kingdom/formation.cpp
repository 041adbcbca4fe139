// The small army that walks over the kingdom map.
#include "scene/kingdom/armyLayer.h"

#include "engine/widgets.h"
#include "scene/city/scenery.h"
#include "vq/common.h"
#include "vq/sequenceAniHelper.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

struct Place {
    std::string kind;
    double ahead, aside;                        // of the middle, along the way and to its left
};
using Group = std::vector<Place>;               // those who leave the picture together

// Three ranks: infantry, archers, cavalry. An empty one is taken by the most numerous.
std::vector<Group> ranksOf(const ArmyInfo& army)
{
    constexpr const char* kinds[] = {"infantry", "archer", "cavalry"};
    constexpr double space = 50;
    const auto& counts = army.soldier;
    // For counts of 0, 500 and 200 this is 1, so archers fill the first two ranks and cavalry the
    // third. Of equal counts the first wins.
    const auto most = std::max_element(counts.begin(), counts.begin() + 3) - counts.begin();
    std::vector<Group> groups;
    for (int rank = 0; rank < 3; ++rank) {
        const char* kind = kinds[counts[static_cast<std::size_t>(rank)] > 0 ? rank : most];
        const double ahead = space * (1 - rank);
        groups.push_back({{kind, ahead, space}, {kind, ahead, 0}, {kind, ahead, -space}});
    }
    // Siege engines come as a single one behind the last rank, however many there are.
    if (counts[3] > 0) groups.push_back({{"stoneThrower", -2 * space, 0}});
    return groups;
}

std::vector<Group> groupsOf(const ArmyInfo& army)
{
    // A scout is one group of one rider, which `makeFormation` recognises as `alone` and draws at
    // full size.
    if (army.type == ArmyInfo::SCOUT || army.type == ArmyInfo::SCOUT_BACK) return {{{"cavalry", 0, 0}}};
    // `ranksOf` is thus called only if one of the first three counts isn't 0, and always finds a
    // kind to fill its ranks with.
    const bool onlyEngines = std::all_of(army.soldier.begin(), army.soldier.begin() + 3, [](std::int64_t count) { return count == 0; });
    std::vector<Group> groups = onlyEngines ? std::vector<Group>{{{"stoneThrower", 50, 50}, {"stoneThrower", 50, -50}},
                                                                 {{"stoneThrower", -50, 50}, {"stoneThrower", -50, -50}}}
                                            : ranksOf(army);
    // The hero goes to the front of the list as well as of the army, so he is the first to fade.
    if (army.hero) groups.insert(groups.begin(), {{"chief", 100, 0}});
    return groups;
}

}  // namespace

Ref<Node> makeFormation(const ArmyInfo& army, Vec way, double secondsLeft)
{
    constexpr double lastSeconds = 8, leaving = 15, size = 0.75;
    const double length = std::hypot(way.x, way.y);
    // Start and end may coincide; a fixed direction then avoids dividing by zero.
    const Vec along = length > 0 ? way * (1 / length) : Vec{1, 0};
    const char* direction = scenery::walkDirection("soldier", vq::common::rotateAngle(along.x, along.y));
    const std::vector<Group> groups = groupsOf(army);
    const bool alone = groups.size() == 1 && groups.front().size() == 1;

    auto formation = make<Node>();
    for (std::size_t i = 0; i < groups.size(); ++i) {
        // The groups fade one after another around the arrival. With 60 seconds left and three
        // groups they start at 57, 62 and 67, so the last ones stand at the goal for 7 seconds.
        const double stays = std::max(secondsLeft - lastSeconds, 0.0) + leaving * static_cast<double>(i + 1) / static_cast<double>(groups.size());
        for (const auto& [kind, ahead, aside] : groups[i]) {
            Ref<Image> soldier = vq::sequenceAniHelper::createArmyAnim(kind, "walk", direction, {.loop = true});
            if (!soldier) continue;
            // Turns the place into the direction of the march. For an army going straight up, 50
            // ahead and 50 aside become {-50, 50}, to its left.
            const Vec place{along.x * ahead - along.y * aside, along.y * ahead + along.x * aside};
            soldier->setAnchor(0.5, 0.2);
            soldier->setPosition(place);
            soldier->setScale(alone ? 1 : size);
            soldier->run(action::sequence({action::delay(stays), action::fadeOut(0.5)}));
            // Whoever stands lower on the screen is drawn in front: y = -50 gives order 50, y = 50
            // gives -50.
            formation->addChild(soldier, -static_cast<int>(std::lround(place.y)));
        }
    }
    return formation;
}
