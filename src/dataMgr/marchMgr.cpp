/*
 * Holds the marches of the server's last full list. Hearts as a rule tell just the numbers, so new
 * numbers, or a leg whose time is over, make requestList fetch the list, and rebuild then replaces
 * everything at once. Pointers from getArmy and getEnemyArmyByIndex therefore hold only until the
 * next rebuild.
 */
#include "dataMgr/marchMgr.h"

#include "config.h"
#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"
#include "vq/tables/cityRows.h"

using globalData::ARMY_TYPE;

namespace {

struct StateLook {
    const char* icon;
    int caption;
};

const StateLook& lookOf(ARMY_TYPE state)
{
    static constexpr StateLook looks[] = {
        {"march_3", 8211},      // MARCH_TO
        {"march_7", 5094},      // CAMP_ING
        {"march_7", 8214},      // SOURCE_ING
        {"kd_5", 8211},         // SCOUT_TO
        {"alliance_27", 8211},  // SOURCE_TO
        {"march_3", 5095},      // REINFORCE_TO
        {"march_8", 8212},      // MARCH_BACK
        {"march_3", 5095},      // LEAGUECITY
        {"march_3", 8215},      // RALLYING
        {"march_3", 8211},      // KING_BATTLE_TO
        {"march_7", 8215},      // KING_BATTLE_OCCUPY
        {"march_3", 8215},      // KING_BATTLE_RALLY
        {"march_7", 8214},      // SOURCE_GOLD
    };
    // The rows must keep the order of the states, which count from 1. State 0 wraps round to a
    // huge number and, like any state past the table, gets the first look.
    const std::size_t position = static_cast<std::size_t>(state) - 1;
    return looks[position < std::size(looks) ? position : 0];
}

}  // namespace

// The login may tell the numbers alone.
void MarchMgr::initData(const Record& reply)
{
    read(reply);
    if (!vq::has(reply, "army")) requestList();
}

void MarchMgr::syncData(const Record& heart)
{
    // A heart that comes after a requested list and before the next tick is taken to belong to
    // that list, and its numbers don't cause another request.
    const bool ownHeart = std::exchange(listed, false);
    // read stands first so that the numbers are stored even when no request follows.
    if (read(heart) && !ownHeart) requestList();
}

// Whoever has reached the end of his way is somewhere else in the next list.
void MarchMgr::heartbeat(std::int64_t dt)
{
    listed = false;
    // With ticks of one second this one just counts and the next one checks, so the legs are
    // looked at every other second.
    if (sinceCheck < 1) {
        sinceCheck += dt;
        return;
    }
    sinceCheck = 0;
    if (someLegEnded()) requestList();
}

bool MarchMgr::someLegEnded() const
{
    const auto ended = [now = player.getServerTime()](const ArmyInfo& army) { return army.tEnd < now; };
    // Any enemy counts, but of the player's own marches just those whose type shows a loading bar.
    // A leg that ends exactly now isn't over yet.
    return std::ranges::any_of(enemies, ended) || std::ranges::any_of(fieldArmy, [&](const auto& entry) {
        return globalData::ARMY_FUNC(entry.second.marchType).loadingBar && ended(entry.second);
    });
}

bool MarchMgr::read(const Record& record)
{
    const bool counted = vq::has(record, "armyNum") || vq::has(record, "viewNum");
    // A number that wasn't sent keeps its old value.
    armyNum = vq::num(record, "armyNum", armyNum);
    viewNum = vq::num(record, "viewNum", viewNum);
    if (vq::has(record, "army")) rebuild(vq::at(record, "army"));
    if (counted) vq::sendMsg<MSG::MARCH_ARMY_NUM_CHANGE>();
    return counted;
}

void MarchMgr::rebuild(const Record& army)
{
    const std::int64_t now = player.getServerTime();
    fieldArmy.clear();
    enemies.clear();
    // The first two groups share one map by id, and it must be full before the enemies are matched
    // with it below.
    for (const std::size_t own : {0, 1}) {
        for (const Record& row : vq::at(army, own))
            if (auto info = parseOneArmy(row, now)) fieldArmy[info->id] = std::move(*info);
    }
    for (const Record& row : vq::at(army, 2)) {
        auto enemy = parseOneArmy(row, now);
        if (!enemy) continue;
        enemies.push_back(std::move(*enemy));
        // The size after the push is the enemy's place counted from 1, as getEnemyArmyByIndex
        // expects: the first enemy is noted as 1. Every march with the same pEnd gets it.
        for (auto& [id, info] : fieldArmy)
            if (info.pEnd == enemies.back().pEnd) info.enemyIndex.push_back(static_cast<int>(enemies.size()));
    }
    // The numbers come from the rows themselves, so one that parseOneArmy gave nothing for is
    // counted too.
    armyNum = static_cast<std::int64_t>(vq::at(army, 0).size());
    viewNum = static_cast<std::int64_t>(vq::at(army, 1).size());
    conflict = !vq::at(army, 2).empty();
    // Sent last, so that listeners find the marches, numbers and conflict of the same list.
    vq::sendMsg<MSG::MARCH_MANAGER>();
    vq::sendMsg<MSG::MARCH_ARMY_NUM_CHANGE>();
}

const ArmyInfo* MarchMgr::getArmy(std::int64_t id) const
{
    const auto found = fieldArmy.find(id);
    return found == fieldArmy.end() ? nullptr : &found->second;
}

const ArmyInfo* MarchMgr::getEnemyArmyByIndex(int place) const
{
    return place >= 1 && place <= std::ssize(enemies) ? &enemies[static_cast<std::size_t>(place - 1)] : nullptr;
}

bool MarchMgr::canMarch() const
{
    const MainRow* row = game.data.main.atLevel(player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding));
    // With a troopMax of 3, two marches leave room for another and three don't. Without a row for
    // the castle's level nobody can march.
    return armyNum < (row ? row->troopMax : 0);
}

void MarchMgr::requestList()
{
    request.send(vq::operation(5, 8), [this](const Record& reply) {
        listed = true;
        if (vq::has(reply, "army")) rebuild(vq::at(reply, "army"));
    });
}

void MarchMgr::cancelRallyWar(std::int64_t army)
{
    // A second call for the same army does nothing while the first is under way.
    if (!cancelling.insert(army).second) return;
    vq::sendOperation(6, 10, {{"id", army}}, [this, army](const Record& reply) {
        // Taken out whatever the result, so that a refused attempt can be repeated.
        cancelling.erase(army);
        if (vq::num(reply, "result", -1) == 0) requestList();
    });
}

void MarchMgr::hurry(std::int64_t id, std::int64_t arrival)
{
    const auto army = fieldArmy.find(id);
    if (army == fieldArmy.end()) return;
    army->second.tEnd = arrival;
    // The whole way is measured again from its start: from 100 to a new arrival at 160 it is 60.
    // Both values hold until the next list replaces them.
    army->second.totalTime = arrival - army->second.tStart;
}

void MarchMgr::moved(const Record& reply)
{
    // The map gets the rows of the reply at once, without waiting for the list that is asked for
    // next.
    if (vq::has(reply, "army")) vq::sendMsg<MSG::MAP_ARMY_ATTACK>({vq::at(reply, "army")});
    requestList();
}

std::string MarchMgr::getMarchIcon(ARMY_TYPE state)
{
    return config.dirUI.common + lookOf(state).icon + ".png";
}

std::string MarchMgr::getMarchListType(ARMY_TYPE state)
{
    return vq::lang::getStrByID(lookOf(state).caption);
}
