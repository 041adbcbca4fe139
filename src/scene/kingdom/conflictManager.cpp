/*
 * Keeps the armies around one tile. `request` replaces the list when the answer comes, and
 * `heartBeat` repeats the request for the same tile once a timed army is overdue.
 */
#include "scene/kingdom/conflictManager.h"

#include "dataMgr/marchMgr.h"
#include "game.h"
#include "player.h"
#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

void ConflictManager::request(ServerMgr::Position place, bool notify)
{
    constexpr int armiesAt = 3;
    // While an answer is pending, further requests are dropped, not queued.
    if (std::exchange(asking, true)) return;
    // `alive` keeps this object until the answer has been handled.
    vq::httpCmdSequence.send(vq::worldCommand(armiesAt, player.serverMgr->getMyPosServerID(), {{"x", place.x}, {"y", place.y}},
                                              [this, alive = engine::Ref<ConflictManager>(this), place, notify](const Record& reply) {
        asking = false;
        // A missing result counts as failure too. The old tile and armies stay, so an overdue one
        // leads to another request about a second later.
        if (vq::num(reply, "result", -1) != 0) return;
        point = place;
        armies.clear();
        for (const Record& row : vq::at(reply, "army")) {
            vq::sendMsg<MSG::MAP_ARMY_ATTACK>({row, true});
            if (auto army = parseOneArmy(row, player.getServerTime())) armies.push_back(std::move(*army));
        }
        if (notify) vq::sendMsg<MSG::ARMY_CONFLICT>();
    }));
}

void ConflictManager::heartBeat(double dt)
{
    constexpr double pause = 1;
    if (sinceCheck < pause) {
        sinceCheck += dt;
        return;
    }
    sinceCheck = 0;
    if (std::ranges::any_of(armies, [now = player.getServerTime()](const ArmyInfo& army) {
            return globalData::ARMY_FUNC(army.marchType).loadingBar && army.tEnd < now;
        }))
        request(point, true);
}

std::shared_ptr<const ArmyInfo> ConflictManager::gatherer() const
{
    const auto found = std::ranges::find(armies, ArmyInfo::GATHER, &ArmyInfo::type);
    // A copy, which stays valid when the next answer replaces the list.
    return found == armies.end() ? nullptr : std::make_shared<ArmyInfo>(*found);
}
