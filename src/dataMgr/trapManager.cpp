/*
 * Counts the player's traps by kind and works out how many more can be built. init creates an
 * entry for every kind in the trap table, and all later changes go through find, which adds none.
 * The server's records replace the counts, while finished building and dismissal adjust them in
 * between, each with a message.
 */
#include "dataMgr/trapManager.h"

#include "dataMgr/buildingMgr.h"
#include "engine/log.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "vq/hints.h"
#include "vq/msgCenter.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"

#include <fmt/format.h>

namespace {
using enum TrapNews;

void hint(int sid, std::int64_t trap, std::int64_t number)
{
    if (const TrapRow* row = game.data.trap.bySid(trap)) vq::showMsg(sid, row->name, number);
}
}  // namespace

void TrapManager::init()
{
    traps.clear();
    // The trap table has to be loaded by now, because a kind without an entry here is turned away
    // by find.
    for (const TrapRow& row : game.data.trap) traps[row.sid] = 0;
}

void TrapManager::read(const Record& record)
{
    const Record& rows = vq::at(record, "trap");
    if (!rows.is_array()) return;
    // A list stands for all traps: a kind that it leaves out drops to 0. A record without a list
    // returns above and changes nothing.
    for (auto& [sid, number] : traps) number = 0;
    for (const Record& row : rows) {
        if (std::int64_t* number = find(vq::num(row, 0))) *number = vq::num(row, 1);
    }
    vq::sendMsg<MSG::TRAP_MESSAGE>(REFRESHED);
}

std::int64_t TrapManager::getTrapNum() const
{
    std::int64_t total = 0;
    for (const auto& [sid, number] : traps) total += number;
    return total;
}

std::int64_t TrapManager::getTrapUpLimit() const
{
    const int level = player.buildingMgr->getBuildingMaxLvBySid(buildingKind::wall);
    // Level 0 is no wall, and so the limit is 0.
    const WallRow* row = level > 0 ? game.data.wall.atLevel(level) : nullptr;
    return row ? row->deadfallMax : 0;
}

OrderLimit TrapManager::getCurTrainUpLimit(const TrapRow& trap) const
{
    const CdInfo& building = player.cdBox->getCDInfo(CDTYPE::TRAP);
    const std::int64_t inBuilding = building.cd > 0 ? building.number : 0;
    // Traps being built take up room already. With a limit of 500, 420 traps and 30 in building,
    // 500 - 420 - 30 = 50 more fit before costs are considered.
    return orderLimit(getTrapUpLimit() - getTrapNum() - inBuilding, trap.costs, playerStocks());
}

void TrapManager::trapTrainFinish(const CdInfo& building)
{
    constexpr int built = 1002;
    std::int64_t* number = find(building.sid);
    // An unknown kind ends here, with neither hint nor message.
    if (!number) return;
    *number += building.number;
    hint(built, building.sid, building.number);
    vq::sendMsg<MSG::TRAP_TRAIN_FIN>({CDTYPE::TRAP, &building});
}

void TrapManager::fireTrap(std::int64_t sid, std::int64_t number)
{
    constexpr int dismissed = 1003;
    std::int64_t* left = find(sid);
    if (!left) return;
    *left -= number;
    hint(dismissed, sid, number);
    vq::sendMsg<MSG::TRAP_MESSAGE>(DISMISSED);
}

std::int64_t* TrapManager::find(std::int64_t sid)
{
    const auto found = traps.find(sid);
    // The pointer leads into the map itself, so callers change the count in place. It stays valid
    // until init clears the map.
    if (found != traps.end()) return &found->second;
    engine::logLine(fmt::format("trap of the unknown kind {}", sid));
    return nullptr;
}
