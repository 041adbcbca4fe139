/*
 * Shows the marching armies of a MapState. `refresh` brings `shown` in line with the state, one
 * trail for each moving army, and ends with a `heartbeat`, which creates or removes soldiers as
 * armies cross the edge of the widened view. Between heartbeats the soldiers walk by their own
 * action. Map and state are held by reference and must outlive the layer.
 */
#include "scene/kingdom/armyLayer.h"

#include "config.h"
#include "player.h"
#include "playerData/marchRules.h"
#include "scene/kingdom/trail.h"

using namespace engine;
using namespace kingdomGrid;

// --- the layer

ArmyLayer::ArmyLayer(const MapView& map, const MapState& state)
    : map(map), state(state), world(player.serverMgr->getWorldSize()), trails(make<Node>()), formations(make<Node>())
{
    // Trails go in first, so that soldiers walk over the footprints.
    addChild(trails);
    addChild(formations);
}

void ArmyLayer::refresh(bool anew)
{
    const auto& armies = state.armies();
    std::erase_if(shown, [&](const auto& entry) {
        const auto army = armies.find(entry.first);
        // The contents are compared, not the pointers: news that repeats the same data leaves
        // trail and soldiers alone, so nobody jumps or starts again.
        if (!anew && army != armies.end() && army->second.info->state == ArmyInfo::MOVING && *army->second.info == *entry.second.info) return false;
        entry.second.trail->removeFromParent();
        if (entry.second.soldiers) entry.second.soldiers->removeFromParent();
        return true;
    });
    for (const auto& [id, army] : armies) {
        // What survived above is skipped; a changed army was erased there and is built anew here.
        if (army.info->state != ArmyInfo::MOVING || shown.contains(id)) continue;
        const bool friendly = globalData::getArmyBelong(army.info->pid, army.info->unionID) != globalData::ARMY_BELONG::ENEMY;
        Ref<Node> trail = make<Trail>(pTile2Map(army.start, world), pTile2Map(army.end, world), friendly, &map);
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
        // `at` throws for an army that the state has dropped, so `refresh` must run after every
        // change of the armies and before the next heartbeat.
        const MapArmy& known = state.armies().at(id);
        const Vec start = pTile2Map(known.start, world), end = pTile2Map(known.end, world);
        // Visible soldiers are asked where they are; for the others the place follows from the
        // share of the time that has passed.
        const Vec present = army.soldiers ? army.soldiers->position() : start + (end - start) * progressAt(player.getServerTime(), army.info->tStart, army.info->tEnd).share;
        if (near.contains(present) == static_cast<bool>(army.soldiers)) continue;
        if (army.soldiers) {
            army.soldiers->removeFromParent();
            army.soldiers = nullptr;
            continue;
        }
        // With tStart 100 and tEnd 160, at 90 the army waits 10 and then walks 60 seconds; at 130
        // it walks the remaining 30 at once. After tEnd both are 0.
        const double left = std::max(static_cast<double>(army.info->tEnd) - std::max(now, static_cast<double>(army.info->tStart)), 0.0);
        const double waits = std::max(static_cast<double>(army.info->tStart) - now, 0.0);
        army.soldiers = makeFormation(*army.info, end - start, waits + left);
        army.soldiers->setPosition(present);
        army.soldiers->run(action::sequence({action::delay(waits), action::moveTo(left, end)}));
        formations->addChild(army.soldiers);
    }
}
