/*
 * Rebuilds a battle bout by bout from a record that gives the squads and what each bout left of
 * them. readFilm() reads both sides, then carries one BattleBout through its loop: goOn() settles
 * the previous loss and brings in the next squad when needed, fight() works out the new loss, and
 * a copy goes into the film. The order matters, since goOn() relies on the loss that fight() left
 * behind.
 */
#include "playerData/battleFilm.h"

#include "game.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"

#include <algorithm>
#include <numeric>

namespace {

enum Place : std::size_t { ATTACKER, DEFENDER, BOUTS, ATTACKER_END, DEFENDER_END };

// [id, power, (traps,) squads] and at the end [power lost, (traps lost,) soldiers lost, soldiers left]
BattleSide readSide(const Record& start, const Record& end, bool hasTraps)
{
    BattleSide side;
    side.id = vq::num(start, 0);
    side.power = vq::num(start, 1);
    side.powerLoss = vq::num(end, 0);
    std::size_t next = 2, nextEnd = 1;
    if (hasTraps) {
        side.trapNum = vq::num(start, next++);
        side.trapLossNum = vq::num(end, nextEnd++);
    }
    // Sids and numbers alternate; a last sid without its number is dropped.
    const std::vector<std::int64_t> squads = vq::numbers(vq::at(start, next));
    for (std::size_t i = 0; i + 1 < squads.size(); i += 2) {
        side.armyTypes.push_back(squads[i]);
        side.armyNums.push_back(squads[i + 1]);
    }
    side.armyLossNums = vq::numbers(vq::at(end, nextEnd));
    side.armyRemainNums = vq::numbers(vq::at(end, nextEnd + 1));
    return side;
}

bool enter(BattleSquad& squad, const BattleSide& side, int place)
{
    if (place >= std::ssize(side.armyTypes)) return false;
    const auto at = static_cast<std::size_t>(place);
    squad = {place, side.armyTypes[at], side.armyNums[at], side.armyNums[at], 0};
    return true;
}

// Whoever has soldiers left goes on; otherwise the next squad comes, the first one behind the traps.
bool goOn(BattleSquad& squad, const BattleSide& side)
{
    // A squad of 100 that lost 70 goes on with 30; one that lost everybody gives way to the next
    // place. Traps have place -1, so squad 0 follows them.
    squad.count -= squad.loss;
    return squad.count > 0 || enter(squad, side, squad.place + 1);
}

void fight(BattleSquad& squad, std::int64_t left)
{
    // The reported rest is forced into 0 to count: of 100 soldiers, 30 left means a loss of 70,
    // and 120 left means none. The inner max keeps the bounds in order, as std::clamp requires.
    squad.loss = squad.count - std::clamp<std::int64_t>(left, 0, std::max<std::int64_t>(squad.count, 0));
}

}  // namespace

BattleFilm readFilm(const Record& record)
{
    BattleFilm film;
    film.attackerInfo = readSide(vq::at(record, ATTACKER), vq::at(record, ATTACKER_END), false);
    film.defenderInfo = readSide(vq::at(record, DEFENDER), vq::at(record, DEFENDER_END), true);
    const auto& left = film.attackerInfo.armyRemainNums;
    // The winner comes from the closing part of the record, so a film whose bouts break off early
    // still has one.
    film.attackerWon = std::accumulate(left.begin(), left.end(), std::int64_t{0}) > 0;

    const std::int64_t traps = film.defenderInfo.trapNum;
    BattleBout bout;                                // before the first one, everybody is still to come
    // The attacker starts at place -1 with a count of 0, so the first goOn() brings in his squad
    // 0. A defender without traps begins the same way.
    bout.defender = {BattleSquad::traps, 0, traps, traps, 0};
    const Record& bouts = vq::at(record, BOUTS);
    for (std::size_t i = 0; i < bouts.size(); ++i) {
        if (!goOn(bout.attacker, film.attackerInfo) || !goOn(bout.defender, film.defenderInfo)) break;
        fight(bout.attacker, vq::num(vq::at(bouts, i), 0));
        fight(bout.defender, vq::num(vq::at(bouts, i), 1));
        film.bouts.push_back(bout);
    }
    return film;
}

std::string kindOf(const BattleSquad& squad)
{
    constexpr int traps = 1101, unknown = 5250;
    if (squad.place == BattleSquad::traps) return vq::lang::getStrByID(traps);
    const ArmyRow* soldier = game.data.army.bySid(squad.sid);
    return soldier ? soldier->name : vq::lang::getStrByID(unknown);
}
