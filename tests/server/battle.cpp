/*
 * Fights out a battle between two hosts and writes the mail about it. Both hosts become lines of
 * fighters that wear each other down; what is left of them is then sorted into survivors, wounded
 * and dead, and a victorious attacker takes loot. The report reads only the finished battle and
 * the world's tags. Squads keep their order throughout, because losses are matched to the host's
 * squads by index. Garrisons are made from a lord's power and level, and can regrow towards that
 * strength.
 */
#include "server/battle.h"

#include "server/ruleTable.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace standIn {

namespace {

constexpr std::int64_t infantry = 201, archers = 205, cavalry = 209, tiers = 4, spikes = 10001;

// A squad, or the traps as kind 0. They fight in this order.
struct Fighter {
    std::int64_t kind, count, power = 1, load = 0;              // of each soldier
    bool ally = false;
    // Starts full, which works because count is declared before it.
    std::int64_t left = count;
};

std::vector<Fighter> lineUp(const Host& host)
{
    const RuleTable<ArmyRow> kinds{"Army"};
    std::vector<Fighter> line;
    // Traps stand in front, so they are used up before the first squad is touched. Each has the
    // default power of 1.
    if (host.traps > 0) line.push_back({0, host.traps});
    for (const auto& [kind, count, ally] : host.squads) {
        // A kind that the table doesn't know still fights, with power 1 and no load.
        const ArmyRow* row = kinds->bySid(kind);
        line.push_back({kind, count, row ? row->addPoint : 1, row ? row->loaded : 0, ally});
    }
    return line;
}

// Half of those who fall are only wounded, as long as there are beds.
Party outcome(const Host& host, const std::vector<Fighter>& line)
{
    Party party{host, {}};
    std::int64_t beds = host.beds;
    for (const Fighter& each : line) {
        const std::int64_t fallen = each.count - each.left;
        if (each.kind == 0) {
            // Traps are never wounded, and nothing is added to left for them, so left keeps one
            // entry for each squad. The plain assignment to powerLost loses nothing, since traps
            // come first in the line.
            party.trapsLost = party.powerLost = fallen;
            continue;
        }
        // Four tiers share a type: 210 gives 9 / 4 = 2, the cavalry.
        const auto type = static_cast<std::size_t>((each.kind - infantry) / tiers);
        // With 101 fallen and 30 beds left, 30 are wounded and 71 dead; with beds enough it is 50
        // and 51. Allies don't take up the host's beds.
        const std::int64_t wounded = each.ally ? fallen / 2 : std::min(fallen / 2, beds);
        party.left.push_back(each.left);
        for (Toll* const toll : {&party.all, &party.own}) {
            if (each.ally && toll == &party.own) continue;
            toll->survivors[type] += each.left;
            toll->wounded[type] += wounded;
            toll->dead[type] += fallen - wounded;
        }
        if (each.ally) continue;
        // Earlier squads get the beds first.
        beds -= wounded;
        party.powerLost += (fallen - wounded) * each.power;
    }
    return party;
}

Goods robbed(const std::vector<Fighter>& robbers, const Goods& goods)
{
    constexpr Goods shares{4, 9, 7, 2, 1};
    constexpr std::int64_t whole = std::accumulate(shares.begin(), shares.end(), std::int64_t{0});
    std::int64_t load = 0;
    for (const Fighter& each : robbers) load += each.ally ? 0 : each.left * each.load;
    Goods loot{};
    // The shares add up to 23, so a load of 2300 takes at most 400 silver, 900 food, 700 wood, 200
    // rock and 100 mine. Room left by a good that is short isn't filled with another.
    for (std::size_t i = 0; i < loot.size(); ++i) loot[i] = std::min(goods[i], load * shares[i] / whole);
    return loot;
}

std::int64_t sum(const SoldierCounts& counts) { return std::accumulate(counts.begin(), counts.end(), std::int64_t{0}); }
std::int64_t sum(const Toll& toll) { return sum(toll.survivors) + sum(toll.wounded) + sum(toll.dead); }

Record sideRecord(World& world, const Party& party)
{
    const Host& host = party.host;
    const Lord& lord = host.lord;
    // One list holds the dead of each type, then the survivors of each type.
    Record soldiers = party.all.dead;
    for (const std::int64_t survivors : party.all.survivors) soldiers.push_back(survivors);
    const Record traps = party.trapsLost > 0 ? Record{spikes, party.trapsLost} : Record::array();
    return {lord.name, lord.head, world.tag(lord), lord.id, lord.kingdom, host.x, host.y, party.powerLost, soldiers, traps,
            {sum(party.all), sum(party.all.wounded), host.traps}, host.hero,
            sum(party.all) == sum(party.own) ? Record::array() : Record{sum(party.own), sum(party.own.survivors)}};
}

Record squadsOf(const Host& host)
{
    Record pairs = Record::array();
    for (const auto& [kind, count, ally] : host.squads) pairs.insert(pairs.end(), {kind, count});
    return pairs;
}

Record fallenOf(const Party& party)
{
    Record fallen = Record::array();
    // Relies on left having one entry for each squad, in the same order.
    for (std::size_t i = 0; i < party.left.size(); ++i) fallen.push_back(party.host.squads[i].count - party.left[i]);
    return fallen;
}

}  // namespace

Host garrisonOf(const Lord& lord)
{
    // Power 3000 makes 32 troops, split into 16, 10 and 5; the divisions round down, so one is
    // dropped.
    const std::int64_t troops = 12 + lord.power / 150, level = lord.level;
    return {.lord = lord, .squads = {{infantry, troops / 2}, {archers, troops / 3}, {cavalry, troops / 6}}, .traps = 5 * level,
            .goods = {1500 * level, 4000 * level, 3000 * level, 1000 * level, 300 * level}};
}

void recover(Host& garrison, double share)
{
    const Host best = garrisonOf(garrison.lord);
    // With a share of 0.25 and 100 at best, 40 grow to 65, while 90 stop at 100.
    const auto grown = [share](std::int64_t left, std::int64_t most) { return std::min(left + std::lround(share * static_cast<double>(most)), most); };
    std::vector<Squad> squads = best.squads;
    for (Squad& squad : squads) {
        // Starting from the squads at their best brings back one that was wiped out: it counts as
        // 0 here and grows from there.
        const auto left = std::ranges::find(garrison.squads, squad.kind, &Squad::kind);
        squad.count = grown(left == garrison.squads.end() ? 0 : left->count, squad.count);
    }
    std::erase_if(squads, [](const Squad& squad) { return squad.count == 0; });
    garrison.squads = std::move(squads);
    garrison.traps = grown(garrison.traps, best.traps);
    for (std::size_t i = 0; i < best.goods.size(); ++i) garrison.goods[i] = grown(garrison.goods[i], best.goods[i]);
}

// Squad meets squad, and the more powerful one goes on with what it has more.
Battle fight(const Host& attacker, const Host& defender)
{
    std::vector<Fighter> attackers = lineUp(attacker), defenders = lineUp(defender);
    Record bouts = Record::array();
    auto attacks = attackers.begin(), defends = defenders.begin();
    while (attacks != attackers.end() && defends != defenders.end()) {
        // The weaker squad loses exactly all it has, so every bout moves at least one side on and
        // the loop ends. Ten of power 3 against eight of power 5 make a blow of 30: the ten fall,
        // and two of the eight remain. Both powers must be above zero, as they divide the blow.
        const std::int64_t blow = std::min(attacks->left * attacks->power, defends->left * defends->power);
        for (Fighter* each : {&*attacks, &*defends}) each->left -= blow / each->power;
        bouts.push_back({attacks->left, defends->left});
        if (attacks->left == 0) ++attacks;
        if (defends->left == 0) ++defends;
    }
    // If both lines run out in the same bout, nobody is left to attack and the defender has won.
    Battle battle{outcome(attacker, attackers), outcome(defender, defenders), bouts, attacks != attackers.end()};
    if (battle.won) battle.loot = robbed(attackers, defender.goods);
    return battle;
}

Post::Mail report(World& world, const Battle& battle)
{
    const auto& [attacker, defender, bouts, won, loot] = battle;
    const auto& [silver, food, wood, rock, mine] = loot;
    const Lord &first = attacker.host.lord, &second = defender.host.lord;
    // The defender's traps are listed on their own, because his squads don't include them.
    const Record film = {{first.id, first.power, squadsOf(attacker.host)}, {second.id, second.power, defender.host.traps, squadsOf(defender.host)}, bouts,
                         {attacker.powerLost, fallenOf(attacker), attacker.left}, {defender.powerLost, defender.trapsLost, fallenOf(defender), defender.left}};
    return {.type = 4, .title = first.name + " - " + second.name, .content = "",
            .annex = {won ? 0 : 1, silver, food, wood, rock, mine, sideRecord(world, attacker), sideRecord(world, defender)}, .film = film};
}

}  // namespace standIn
