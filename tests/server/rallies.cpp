/*
 * Plays the alliance's wars and the help members give each other. The members' rallies come from
 * two fixed lists that repeat in rounds computed from the clock, while the player's own are read
 * from his waiting armies. join() and transport() check an order and then pass it to the march
 * handler that was registered before, and join() books the troops only when that succeeds.
 * Soldiers in a member's attack are kept in its supporters, those sent to a member's city in
 * guests.
 */
#include "server/rallies.h"

#include "obj/buildingKind.h"
#include "server/battle.h"
#include "server/kingdoms.h"
#include "server/words.h"

#include <numeric>
#include <span>

namespace standIn {

namespace {

constexpr std::span goods = std::span(stockFields).subspan(1);      // without diamonds
constexpr int noLongerThere = 7, full = 11, freePlaces = 5;

std::int64_t sum(const Record& order, std::span<const char* const> fields)
{
    std::int64_t total = 0;
    for (const char* field : fields) total += vq::num(order, field);
    return total;
}

std::int64_t soldiersOf(const ArmyInfo& army)
{
    return std::reduce(army.soldier.begin(), army.soldier.end());
}

}  // namespace

Rallies::Rallies(const Surroundings& with)
    : city(with.city), world(with.world), tiles(with.answers.world[1]), armies(with.answers.operations[{5, 8}]),
      attacks({{"Rowena", "Ulf", 400, 1000, 3600, 901}, {"Bran", "Sigrun", 3000, 22000, 1800, 902}}),
      defences({{"Ulf", "Isolde", 0, 0, 2700, 903}, {"Rolf", "Bran", 1500, 2000, 4500, 904}})
{
    auto& answers = with.answers.operations;
    answers[{16, 27}] = [this](const Record&) {
        Record rallies = rows(attacks, &Rally::leader);
        for (const ArmyInfo& army : called()) rallies.push_back(row(army));
        return Record{{"result", 0}, {"league", rallies}, {"leagueNum", world.counters()}};
    };
    answers[{16, 28}] = [this](const Record&) { return Record{{"result", 0}, {"member", rows(defences, &Rally::target)}, {"leagueNum", world.counters()}}; };
    answers[{16, 37}] = [this](const Record& order) { return supporters(vq::num(order, "id")); };
    // Keeps the handler that stood here before, for requests about the player himself. 6/5 and 6/6
    // are wrapped likewise, so whatever registers these three must run before this constructor.
    answers[{16, 38}] = [this, own = answers[{16, 38}]](const Record& order) {
        const std::int64_t lord = vq::num(order, "id");
        if (lord == city.stock("id")) return own(order);
        return Record{{"result", 0}, {"support", guests.contains(lord) ? guests[lord] : Record::array()}};
    };
    answers[{16, 39}] = [this](const Record& order) { return openPlace(order); };
    answers[{6, 5}] = [this, march = answers[{6, 5}]](const Record& order) { return transport(order, march); };
    answers[{6, 6}] = [this, march = answers[{6, 6}]](const Record& order) { return join(order, march); };
    answers[{6, 9}] = [this](const Record& order) {
        const Lord& lord = world.lord(vq::num(order, "id"));
        const bool there = vq::num(order, "sid") == buildingKind::embassy ? embassyOf(lord) > 0 : lord.name != "Cecil";
        return Record{{"result", 0}, {"num", there ? 1 : 0}};
    };
    answers[{6, 11}] = [this](const Record& order) {
        const Lord& lord = world.lord(vq::num(order, "id"));
        std::int64_t there = lord.name == "Bran" ? 1500 : 0;
        for (const Record& guest : guests[lord.id]) there += vq::num(guest, 2);
        return Record{{"result", 0}, {"num", there}, {"count", embassyOf(lord)}};
    };
}

void Rallies::pass()
{
    const auto allies = [this](const char* name) { return isAlly(name); };
    const auto own = std::ssize(called());
    // Bought places last as long as one of the player's rallies is waiting; the next one starts
    // with the usual five.
    if (own == 0) placesBought = 0;
    world.waiting.rallies = std::ranges::count_if(attacks, allies, &Rally::leader) + own;
    world.waiting.defences = std::ranges::count_if(defences, allies, &Rally::target);
}

std::int64_t Rallies::embassyOf(const Lord& lord) const
{
    return lord.name == "Isolde" ? 0 : 2000;
}

bool Rallies::isAlly(const char* name)
{
    const std::int64_t league = city.stock("league");
    // Without the test for 0, a player and a lord who both have no league would count as allies.
    return league != 0 && world.lord(name).league == league;
}

Record Rallies::rows(const std::vector<Rally>& rallies, Side ally)
{
    Record result = Record::array();
    for (const Rally& each : rallies) {
        if (!isAlly(each.*ally)) continue;
        const Lord &leader = world.lord(each.leader), &target = world.lord(each.target), &member = world.lord(each.*ally);
        const Rally* own = rally(each.id);
        // own is null for defences, as rally() searches attacks alone. An attack's supporters
        // already include its starting soldiers: 400 are entered as 300 and 100, so beginning with
        // 400 again would give 800. A defence begins with its own soldiers and adds the guests.
        std::int64_t soldiers = own ? 0 : each.soldiers;
        for (const Record& supporter : own ? own->supporters : guests[member.id]) soldiers += vq::num(supporter, own ? 1 : 2);
        result.push_back({leader.name, world.leagueName(leader), target.name, world.leagueName(target), soldiers, each.most,
                          each.total - city.now() % each.total, each.total, each.id, target.name, member.id, leader.x, leader.y,
                          leader.kingdom, member.x, member.y, member.kingdom});
    }
    return result;
}

Rallies::Rally* Rallies::rally(std::int64_t id)
{
    const auto found = std::ranges::find(attacks, id, &Rally::id);
    if (found == attacks.end()) return nullptr;
    // At 10000 with a total of 3600 this is 1 + 2 = 3. When the number changes, places go back to
    // five and the supporters to the first two, so whoever joined the old round is no longer
    // listed.
    const std::int64_t round = 1 + city.now() / found->total;
    if (found->round != round) {
        constexpr std::int64_t way = 600;
        const std::int64_t first = found->soldiers * 3 / 4;
        found->round = round;
        found->places = freePlaces;
        found->supporters = {{found->leader, first, city.now() - 1}, {found->id == 901 ? "Bran" : "Wynn", found->soldiers - first, city.now() + way}};
    }
    return &*found;
}

std::vector<ArmyInfo> Rallies::called() const
{
    std::vector<ArmyInfo> waiting;
    if (city.stock("league") == 0) return waiting;
    const Record lists = armies({});
    for (const Record& each : vq::at(vq::at(lists, "army"), 0)) {
        const auto army = parseArmyInfo(each);
        if (army && army->waits(city.now())) waiting.push_back(*army);
    }
    return waiting;
}

// Must give the same seventeen values in the same order as rows(), since the reply to 16/27 mixes
// both. The player is leader and member at once, so his position stands twice.
Record Rallies::row(const ArmyInfo& army)
{
    const Lord& me = world.player();
    const auto [x, y] = army.pEnd;
    const std::int64_t id = defenderAt(x, y, world, tiles), soldiers = soldiersOf(army);
    const Lord* const target = id != 0 ? &world.lord(id) : nullptr;
    const Record place = isFortress(x, y) ? Words{"王城", "王城", "Fortress", "요새"}
                         : target ? Record(target->name) : Words{"精英首领", "菁英首領", "Elite boss", "정예 보스"};
    // Without a hall the row of level 1 is used, so level 0 is not looked up.
    const std::int64_t most = halls->atLevel(std::max<std::int64_t>(1, city.highest(buildingKind::hallOfWar)))->capacity;
    return {me.name, world.leagueName(me), target ? target->name : "", target ? world.leagueName(*target) : "", soldiers, most,
            army.tStart - city.now(), army.tStart - army.createArmyTime, army.id, place, me.id, me.x, me.y, me.kingdom, me.x, me.y, me.kingdom};
}

Record Rallies::supporters(std::int64_t id)
{
    for (const ArmyInfo& army : called()) {
        if (army.id != id) continue;
        const Record leader = {army.name, soldiersOf(army), army.createArmyTime};
        return {{"result", 0}, {"support", Record::array({leader})}, {"len", freePlaces + placesBought}};
    }
    const Rally* war = rally(id);
    return war ? Record{{"result", 0}, {"support", war->supporters}, {"len", war->places}} : refuse(noLongerThere);
}

// In the player's own rallies, or in the member's.
Record Rallies::openPlace(const Record& order)
{
    constexpr std::int64_t placeItem = 20701;
    const std::int64_t leader = vq::num(order, "id");
    const bool own = leader == city.stock("id");
    const auto led = std::ranges::find_if(attacks, [&](const Rally& each) { return world.lord(each.leader).id == leader; });
    if (own ? called().empty() : led == attacks.end()) return refuse(noLongerThere);
    const ItemRow& item = *items->bySid(placeItem);
    // With the item in stock the price is 0, otherwise its sale price. A refusal here leaves the
    // places as they were.
    if (const int refusal = city.takeItem(item, city.owned(placeItem) > 0 ? 0 : item.sale)) return refuse(refusal);
    // rally() first brings the member's rally to the current round; a place added to an old one
    // would be lost at the next call.
    ++(own ? placesBought : rally(led->id)->places);
    return accept();
}

Record Rallies::join(const Record& order, const Answers::Answer& march)
{
    const std::int64_t id = vq::num(order, "id"), soldiers = sum(order, soldierFields);
    Rally* war = rally(id);
    const Lord* host = world.at(vq::num(order, "k"), static_cast<int>(vq::num(order, "x")), static_cast<int>(vq::num(order, "y")));
    // Id 0 means help for a member's city, another id a rally that has to exist.
    if (id != 0 && !war) return refuse(noLongerThere);
    if (!host || host->league != city.stock("league") || host->league == 0) return refuse(NOT_ALLOWED);
    if (war) {
        std::int64_t there = soldiers;
        for (const Record& supporter : war->supporters) there += vq::num(supporter, 1);
        // With 400 soldiers in a rally for 1000, 600 more fit and 601 do not. The two supporters
        // of the start take places as well, so five places leave room for three.
        if (there > war->most || std::ssize(war->supporters) >= war->places) return refuse(full);
    } else if (soldiers > embassyOf(*host)) {
        return refuse(full);
    }
    Record sent = order;
    if (war) {
        const Lord& target = world.lord(war->target);
        // The first value is the moment the current round ends: at 10000 with a total of 3600,
        // 2800 have passed, so it is 10800.
        sent["rally"] = {city.now() + war->total - city.now() % war->total, war->soldiers, target.x, target.y};
    }
    const Record reply = march(sent);
    if (vq::num(reply, "result") != 0) return reply;
    const Record& army = vq::at(reply, "army");
    // The two lists differ: a guest has the army's id in front of name and soldiers, so the
    // soldiers are element 1 of a supporter but element 2 of a guest.
    if (war) war->supporters.push_back({city.login["name"], soldiers, vq::num(army, 7)});
    else guests[host->id].push_back({vq::num(army, 0), city.login["name"], soldiers, vq::num(army, 7)});
    return reply;
}

Record Rallies::transport(const Record& order, const Answers::Answer& march)
{
    const MarketRow* market = markets->atLevel(city.highest(buildingKind::market));
    const std::int64_t total = sum(order, goods);
    if (!market || total <= 0 || total > market->donateMax) return refuse(NOT_ALLOWED);
    // A negative amount has to be refused by itself, since 500 and -200 would pass as a total of
    // 300. The goods are checked in full before the first is taken, so this refusal leaves the
    // stock unchanged.
    for (const char* each : goods)
        if (vq::num(order, each) < 0 || vq::num(order, each) > city.stock(each)) return refuse(NO_RESOURCES);
    for (const char* each : goods)
        if (vq::num(order, each) > 0) city.add(each, -vq::num(order, each));
    return march(order);
}

}  // namespace standIn
