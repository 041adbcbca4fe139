#include "scene/kingdom/armyLayer.h"

#include "config.h"
#include "engine/pictures.h"
#include "engine/renderer.h"
#include "player.h"
#include "playerData/marchRules.h"

#include <cmath>
#include <numbers>

using namespace engine;
using namespace kingdomGrid;

// --- footprints: a node turned along the way, whose x axis they follow

class ArmyLayer::Trail : public Node
{
public:
    Trail(const MapView& map, Vec from, Vec to, bool friendly) : map(map), length(std::hypot(to.x - from.x, to.y - from.y))
    {
        const std::string set = friendly ? "2.png" : "1.png";
        left = findPicture(config.dirUI.common + "foot_left" + set);
        right = findPicture(config.dirUI.common + "foot_right" + set);
        const double angle = std::atan2(to.y - from.y, to.x - from.x);
        along = {std::cos(angle), std::sin(angle)};
        setPosition(from);
        setRotation(-angle * 180 / std::numbers::pi);
    }

    void draw(Renderer& renderer) override
    {
        constexpr double step = 50, print = 32, aside = 8;
        const int count = static_cast<int>(length / step);
        if (count < 2) return;
        const double stride = length / count;
        // The part of the way that the view may show.
        const Rect seen = map.visibleMap();
        const Vec middle = Vec{seen.x + seen.width / 2, seen.y + seen.height / 2} - position();
        const double reach = std::hypot(seen.width, seen.height) / 2 + print;
        const double at = middle.x * along.x + middle.y * along.y, off = middle.y * along.x - middle.x * along.y;
        if (std::abs(off) > reach) return;
        const double half = std::sqrt(reach * reach - off * off);
        const int first = std::max(1, static_cast<int>(std::floor((at - half) / stride)));
        const int last = std::min(count - 1, static_cast<int>(std::ceil((at + half) / stride)));
        for (int i = first; i <= last; ++i) {
            renderer.picture(*left, {(i - 0.2) * stride - print / 2, aside - print / 2, print, print});
            renderer.picture(*right, {(i + 0.2) * stride - print / 2, -aside - print / 2, print, print});
        }
    }

private:
    const MapView& map;
    const double length;
    Vec along;
    std::shared_ptr<const Picture> left, right;
};

// --- the layer

ArmyLayer::ArmyLayer(const MapView& map, const MapState& state)
    : map(map), state(state), world(player.serverMgr->getWorldSize()), trails(make<Node>()), formations(make<Node>())
{
    addChild(trails);
    addChild(formations);
}

void ArmyLayer::refresh(bool anew)
{
    const auto& armies = state.armies();
    std::erase_if(shown, [&](const auto& entry) {
        const auto army = armies.find(entry.first);
        if (!anew && army != armies.end() && army->second.info->state == ArmyInfo::MOVING && *army->second.info == *entry.second.info) return false;
        entry.second.trail->removeFromParent();
        if (entry.second.soldiers) entry.second.soldiers->removeFromParent();
        return true;
    });
    for (const auto& [id, army] : armies) {
        if (army.info->state != ArmyInfo::MOVING || shown.contains(id)) continue;
        const bool friendly = globalData::getArmyBelong(army.info->pid, army.info->unionID) != globalData::ARMY_BELONG::ENEMY;
        Ref<Node> trail = make<Trail>(map, pTile2Map(army.start, world), pTile2Map(army.end, world), friendly);
        trails->addChild(trail);
        shown[id] = {army.info, trail, nullptr};
    }
    heartbeat();
}

void ArmyLayer::heartbeat()
{
    constexpr double room = 400;                // around the view, wider than any formation
    const Rect seen = map.visibleMap();
    const Rect near{seen.x - room, seen.y - room, seen.width + 2 * room, seen.height + 2 * room};
    const auto now = static_cast<double>(player.getServerTime());
    for (auto& [id, army] : shown) {
        const MapArmy& known = state.armies().at(id);
        const Vec start = pTile2Map(known.start, world), end = pTile2Map(known.end, world);
        const Vec present = army.soldiers ? army.soldiers->position() : start + (end - start) * progressAt(player.getServerTime(), army.info->tStart, army.info->tEnd).share;
        if (near.contains(present) == static_cast<bool>(army.soldiers)) continue;
        if (army.soldiers) {
            army.soldiers->removeFromParent();
            army.soldiers = nullptr;
            continue;
        }
        const double left = std::max(static_cast<double>(army.info->tEnd) - std::max(now, static_cast<double>(army.info->tStart)), 0.0);
        const double waits = std::max(static_cast<double>(army.info->tStart) - now, 0.0);
        army.soldiers = makeFormation(*army.info, end - start, waits + left);
        army.soldiers->setPosition(present);
        army.soldiers->run(action::sequence({action::delay(waits), action::moveTo(left, end)}));
        formations->addChild(army.soldiers);
    }
}
