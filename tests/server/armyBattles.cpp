/*
 * Decides what happens when an army reaches a boss, a garrison or the fortress, or when the rival
 * reaches the player's city. Against people, both sides are made into Hosts, fight() settles the
 * outcome, and the losses go back to the march, the city and the other side. Bosses only lose
 * life. Wounds and garrisons are kept by place, so a later army finds what an earlier one left.
 * Fights are dated by the end of the march, because advance() may run later than that.
 */
#include "server/armies.h"

#include "obj/armyInfo.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "server/barracks.h"
#include "server/hospital.h"
#include "server/kingdoms.h"
#include "server/samplePost.h"
#include "server/works.h"

#include <numeric>

// The armies' fights, and who holds what.
namespace standIn {

void Armies::attack(March& march)
{
    constexpr std::int64_t blow = 12;               // of a soldier
    const auto [x, y] = march.to;
    const Record boss = bossAt(march.to);
    if (boss.is_null()) {
        // Where nobody lives nothing happens, and goOn() sends the army home.
        if (Host* const host = garrisonAt(march.to, march.end)) storm(march, *host);
        return;
    }
    const std::int64_t sid = vq::num(boss, 0), taken = blow * std::reduce(march.soldiers.begin(), march.soldiers.end());
    const BossRow* const kind = bossKinds->bySid(sid);
    const NewBossRow* const elite = eliteKinds->bySid(sid);
    const std::int64_t full = kind ? kind->maxLife : elite ? elite->maxLife : festivalKinds->bySid(sid)->maxLife;
    std::int64_t& wound = wounds[{x, y}];
    // The map gives the life without earlier wounds. With 5000 there, a wound of 1200 and 100
    // soldiers, the report says 3800 before and 2600 after, and the wound grows to 2400.
    const std::int64_t before = std::max<std::int64_t>(vq::num(boss, 1) - wound, 0);
    // The food travels as loot and is paid into the stock when the army is home.
    if (kind) march.loot[1] += bossFood(full);
    post.deliver(Post::REPORTS, bossFight({sid, full, before, std::max<std::int64_t>(before - taken, 0), city.stock("k"), x, y}));
    wound += taken;
    ++city.battlesWon;
}

Host Armies::playersHost(const SoldierCounts& soldiers) const
{
    Host host{.lord = world.player(), .beds = freeBeds(city, *hospitals)};
    // Types without soldiers get no squad, so a squad's index is not its type. soldierOf() counts
    // the types from 1.
    for (std::size_t type = 0; type < soldiers.size(); ++type)
        if (soldiers[type] > 0) host.squads.push_back({soldierOf(city, *kinds, static_cast<std::int64_t>(type) + 1)->sid, soldiers[type]});
    return host;
}

void Armies::mourn(const Party& party)
{
    Record all = city.login["branch"], wounded = city.login["branchH"];
    for (std::size_t type = 0; type < all.size(); ++type) {
        // The dead leave branch, but the wounded stay in it and are counted in branchH as well:
        // 100 with 10 dead and 20 wounded become 90, of whom 70 can fight.
        all[type] = vq::num(all, type) - party.own.dead[type];
        wounded[type] = vq::num(wounded, type) + party.own.wounded[type];
    }
    city.set("branch", all);
    city.set("branchH", wounded);
    city.add("power", -party.powerLost);
}

void Armies::defend(March& march)
{
    Host attacker{.lord = world.lord(rivalsName)};
    for (std::size_t type = 0; type < march.soldiers.size(); ++type)
        if (march.soldiers[type] > 0) attacker.squads.push_back({(*kinds)[4 * type].sid, march.soldiers[type]});
    SoldierCounts atHome{};
    for (std::size_t type = 0; type < atHome.size(); ++type)
        atHome[type] = vq::num(city.login["branch"], type) - vq::num(city.login["branchA"], type) - vq::num(city.login["branchH"], type);
    Host defender = playersHost(atHome);
    // The guests' squads follow the player's own, so guest i is found again at left[ownSquads +
    // i].
    const std::size_t ownSquads = defender.squads.size();
    std::vector<Record*> guests;
    for (Record& guest : world.guests) {
        // Guests who arrive after the attack don't take part, and their rows stay as they are.
        if (vq::num(guest, 3) > march.end) continue;
        guests.push_back(&guest);
        defender.squads.push_back({(*kinds)[0].sid, vq::num(guest, 2), true});
    }
    Record traps = city.login["trap"];              // [kind, count]
    for (const Record& each : traps) defender.traps += vq::num(each, 1);
    for (std::size_t i = 0; i < defender.goods.size(); ++i) defender.goods[i] = city.stock(stockFields[i + 1]);

    const Battle battle = fight(attacker, defender);
    post.deliver(Post::REPORTS, report(world, battle));
    mourn(battle.defender);
    march.soldiers = battle.attacker.own.survivors;
    // This goes through pointers into world.guests, so it must come before the erasing below,
    // which moves the rows.
    for (std::size_t i = 0; i < guests.size(); ++i) (*guests[i])[2] = battle.defender.left[ownSquads + i];
    std::erase_if(world.guests.get_ref<Record::array_t&>(), [](const Record& guest) { return vq::num(guest, 2) == 0; });
    std::int64_t broken = battle.defender.trapsLost;
    for (Record& each : traps) {
        // The broken traps are taken from the kinds in turn: of 5 and 10 with 8 broken, 0 and 7
        // remain.
        const std::int64_t count = vq::num(each, 1), less = std::min(count, broken);
        each[1] = count - less;
        broken -= less;
    }
    city.set("trap", traps);
    for (std::size_t i = 0; i < battle.loot.size(); ++i) city.add(stockFields[i + 1], -battle.loot[i]);
}

bool Armies::storm(March& march, Host& defender)
{
    Host attacker = playersHost(march.soldiers);
    // The allies of a rally fight along as one squad marked as guests. mourn() takes only the
    // player's own losses off the city.
    if (march.rally.soldiers > 0) attacker.squads.push_back({(*kinds)[0].sid, march.rally.soldiers, true});
    const Battle battle = fight(attacker, defender);
    post.deliver(Post::REPORTS, report(world, battle));
    mourn(battle.attacker);
    march.soldiers = battle.attacker.own.survivors;
    march.loot = battle.loot;
    newsToTell = true;
    city.battlesWon += battle.won;

    // The counts must be written before empty squads are erased, because left goes by the old
    // order. The defender is the kept garrison itself, so its losses last until it recovers.
    for (std::size_t i = 0; i < defender.squads.size(); ++i) defender.squads[i].count = battle.defender.left[i];
    std::erase_if(defender.squads, [](const Squad& squad) { return squad.count == 0; });
    defender.traps -= battle.defender.trapsLost;
    for (std::size_t i = 0; i < battle.loot.size(); ++i) defender.goods[i] -= battle.loot[i];
    return battle.won;
}

// Whoever beats the garrison holds the fortress for as long as his army stays.
bool Armies::besiege(March& march)
{
    Host* const garrison = garrisonAt(march.to, march.end);
    // Outside the contested time there is no fight and the army turns back. Without a garrison it
    // wins at once.
    const bool won = world.fortress.contested(march.end) && (!garrison || storm(march, *garrison));
    if (march.soldiers == SoldierCounts{}) return false;
    if (!won) {
        turnBack(march, march.end);
        return true;
    }
    // If the player already holds the fortress, a further army leaves the time since when he does
    // untouched.
    if (world.fortress.holder != city.stock("id")) giveFortress(city.stock("id"), march.end);
    march.purpose = ArmyInfo::KING_HOLD;
    march.state = ArmyInfo::CAMPED;
    march.from = march.to;
    newsToTell = true;
    return true;
}

void Armies::giveFortress(std::int64_t holder, std::int64_t time)
{
    constexpr int askAtOnce = 2;
    world.fortress.holder = holder;
    world.fortress.since = holder != 0 ? time : 0;
    city.changes["king"] = askAtOnce;
}

Host* Armies::garrisonAt(Place place, std::int64_t time)
{
    const std::int64_t id = defenderAt(place.x, place.y, world, tiles);
    if (id == 0 || id == city.stock("id")) return nullptr;
    constexpr std::int64_t hour = 3600, recovery = 8;           // hours
    // A garrison is stored at the first meeting, and later calls find that one with its losses.
    Garrison& garrison = garrisons.try_emplace({place.x, place.y}, Garrison{garrisonOf(world.lord(id)), time}).first->second;
    garrison.host.x = place.x;
    garrison.host.y = place.y;
    // Only whole hours count, and the rest is kept for the next call: after 9000 seconds it
    // recovers 2 / 8, and time moves on by 7200.
    const std::int64_t hours = (time - garrison.time) / hour;
    if (hours > 0) {
        recover(garrison.host, static_cast<double>(hours) / recovery);
        garrison.time += hours * hour;
    }
    return &garrison.host;
}

void Armies::reportScouts(const March& march)
{
    const Host* host = garrisonAt(march.to, march.end);
    post.deliver(Post::REPORTS, host ? scouted(world, *host, city.highest(buildingKind::watchtower)) : foundNothing());
}

void Armies::woundBosses(Record& bosses) const
{
    Record alive = Record::array();
    for (Record& boss : bosses) {                   // [sid, life, x, y, name]
        const auto wound = wounds.find({static_cast<int>(vq::num(boss, 2)), static_cast<int>(vq::num(boss, 3))});
        // Only the copy in this reply is lowered; the wounds stay apart. A boss with no life left
        // is dropped from the map.
        if (wound != wounds.end()) boss[1] = vq::num(boss, 1) - wound->second;
        if (vq::num(boss, 1) > 0) alive.push_back(boss);
    }
    bosses = std::move(alive);
}

}  // namespace standIn
