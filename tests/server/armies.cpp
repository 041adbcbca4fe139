/*
 * Keeps the armies outside the city as a list of marches, each on a leg with a start and an end.
 * Orders check and fill a March, and setOut() times and stores it. From then on advance() hands
 * every march whose leg is over to goOn(), which fights, gathers, unloads or turns it back, until
 * it is home and leaves the list. The map requests call advance() first, so that they show the
 * present. tell() then derives from the list what the city record says of absent soldiers and the
 * hero, and send() checks new orders against that.
 */
#include "server/armies.h"

#include "obj/armyInfo.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "playerData/itemUsedFunc.h"
#include "playerData/marchRules.h"
#include "server/barracks.h"
#include "server/hospital.h"
#include "server/samplePost.h"
#include "server/works.h"

#include <cmath>
#include <numeric>

namespace standIn {

namespace {

using enum ArmyInfo::Purpose;
using enum ArmyInfo::State;
constexpr int limitReached = 11, recallItem = 23251;

// A coordinate off the map is pulled to its edge: 2000 becomes 1023, -5 becomes 0.
int tile(const Record& order, const char* axis)
{
    constexpr std::int64_t last = 1023;             // of the map's longer side
    return static_cast<int>(std::clamp<std::int64_t>(vq::num(order, axis), 0, last));
}

bool isScout(int purpose) { return purpose == SCOUT || purpose == SCOUT_BACK; }

// The order names the wait by its index: param 2 gives 1800 seconds. A missing param counts as -1
// and, like other indices out of range, gives no wait.
std::int64_t waitOf(const Record& order)
{
    constexpr std::int64_t waits[] = {300, 900, 1800, 3600, 28800};
    const std::int64_t index = vq::num(order, "param", -1);
    return index >= 0 && index < std::ssize(waits) ? waits[index] : 0;
}

}  // namespace

// The initialiser of tiles copies the map's answer before the body puts another in its place. The
// new one calls the copy, so the map's answer must be registered before this runs.
Armies::Armies(const Surroundings& with) : city(with.city), world(with.world), post(with.post), works(with.works), tiles(with.answers.world[1])
{
    auto& answers = with.answers.operations;
    answers[{6, 2}] = [this](const Record& order) { return send(order, OCCUPY); };
    answers[{6, 3}] = [this](const Record& order) {
        const bool field = !fieldAt({tile(order, "x"), tile(order, "y")}).is_null();
        return send(order, field ? GATHER_TO : ATTACK);
    };
    answers[{6, 5}] = [this](const Record& order) { return sendGoods(order); };
    answers[{6, 6}] = [this](const Record& order) { return send(order, REINFORCE); };
    answers[{6, 7}] = [this](const Record& order) { return send(order, RALLY, waitOf(order)); };
    answers[{6, 13}] = [this](const Record& order) { return send(order, KING_BATTLE, waitOf(order)); };
    answers[{6, 8}] = [this](const Record& order) { return scout(order); };
    answers[{6, 4}] = [this](const Record& order) { return callBack(order); };
    answers[{6, 10}] = [this](const Record& order) { return cancelRally(order); };
    // The former answer is captured before it is replaced, so that hurry() can still use it, also
    // for items that have nothing to do with marches.
    answers[{14, 1}] = [this, useItem = answers[{14, 1}]](const Record& order) { return hurry(order, useItem); };
    answers[{5, 8}] = [this](const Record&) { return Record{{"result", 0}, {"army", lists()}}; };
    with.answers.world[2] = [this](const Record& request) { return arrived(request); };
    with.answers.world[3] = [this](const Record& request) { return at(request); };
    with.answers.world[1] = [this](const Record& request) {
        advance();
        Record reply = tiles(request);
        reply["army"] = rowsOf([](const March&) { return true; });
        woundBosses(reply["boss"]);
        return reply;
    };
}

void Armies::furnish()
{
    constexpr std::int64_t peace = 150;
    // The rival sets out 150 seconds from now and needs 300 for the way, so he arrives after 450.
    raid = city.now() + peace;
    for (const auto& [item, count] : {std::pair(22302, 2), {22304, 1}, {recallItem, 1}}) city.changeItem(item, count);
}

Record Armies::send(const Record& order, int purpose, std::int64_t wait)
{
    const Record &all = city.login["branch"], &outside = city.login["branchA"], &wounded = city.login["branchH"];
    March march = marchFor(order, purpose);
    march.hero = vq::num(order, "hero") != 0;
    std::int64_t total = 0;
    for (std::size_t i = 0; i < march.soldiers.size(); ++i) {
        const std::int64_t count = vq::num(order, soldierFields[i]);
        // Only soldiers who are at home and well may go: of 100 with 30 away and 10 wounded, at
        // most 60.
        if (count < 0 || count > vq::num(all, i) - vq::num(outside, i) - vq::num(wounded, i)) return refuse(NO_RESOURCES);
        march.soldiers[i] = count;
        march.load += count * (*kinds)[4 * i].loaded;
        total += count;
    }
    // hero[3] is the army that the hero is with, kept up to date by tell(), so he can't leave
    // twice.
    if (total == 0 || (march.hero && vq::num(city.login["hero"], 3) != 0)) return refuse(NOT_ALLOWED);
    march.start += wait;
    // The goods are fixed at departure: a load of 1000 at a pickupRate of 4 makes 250, but never
    // more than the field holds. A rate of 0 counts as 1, as it divides.
    if (const Record field = fieldAt(march.to); purpose == GATHER_TO) {
        march.field = vq::num(field, 0);
        march.goods = std::min(march.load / std::max<std::int64_t>(fields->bySid(march.field)->pickupRate, 1), vq::num(field, 1));
    }
    // The rally row is [start, soldiers, x, y]. By a start other than 0, goOn() tells this
    // reinforcement from one that stays with the ally.
    if (const Record& rally = vq::at(order, "rally"); purpose == REINFORCE && !rally.is_null())
        march.rally = {vq::num(rally, 0), vq::num(rally, 1), {static_cast<int>(vq::num(rally, 2)), static_cast<int>(vq::num(rally, 3))}};
    // Peace ends with the order, not with the arrival. A march on a boss leaves it alone.
    if ((purpose == ATTACK || purpose == RALLY || purpose == KING_BATTLE) && bossAt(march.to).is_null()) works.breakOff(CDTYPE::PEACE);
    return setOut(march);
}

Armies::March Armies::marchFor(const Record& order, int purpose)
{
    return {.id = ++lastID, .purpose = purpose, .from = home(), .to = {tile(order, "x"), tile(order, "y")}, .start = city.now(), .created = city.now()};
}

Record Armies::setOut(March& march)
{
    // The way depends on the soldiers and the purpose, so both must be filled in before. A rally's
    // start already includes its wait.
    march.end = march.start + away(march);
    marches.push_back(march);
    tell();
    return {{"result", 0}, {"army", row(march)}};
}

Record Armies::scout(const Record& order)
{
    constexpr std::int64_t price = 1000, most = 3;
    if (city.stock("silver") < price) return refuse(NO_RESOURCES);
    // Scouts on their way home count too, and the silver is taken only after this check.
    if (std::ranges::count_if(marches, [](const March& march) { return isScout(march.purpose); }) >= most) return refuse(limitReached);
    city.add("silver", -price);
    March march = marchFor(order, SCOUT);
    return setOut(march);
}

Record Armies::sendGoods(const Record& order)
{
    // This march has no soldiers. By that away() gives it the pace of carts, and goOn() knows that
    // it brings goods.
    March march = marchFor(order, REINFORCE);
    for (std::size_t i = 0; i < march.loot.size(); ++i) march.loot[i] = vq::num(order, stockFields[i + 1]);
    setOut(march);
    return accept();
}

// The pointer leads into marches and is good only until one is added or removed. The rival's
// marches are never found, so the player's orders can't touch them.
Armies::March* Armies::own(std::int64_t id)
{
    const auto march = std::ranges::find(marches, id, &March::id);
    return march != marches.end() && !march->rival ? &*march : nullptr;
}

Record Armies::callBack(const Record& order)
{
    March* march = own(vq::num(order, "id"));
    if (!march || march->purpose == BACK || march->purpose == SCOUT_BACK) return refuse(NOT_ALLOWED);
    // An army that stands somewhere comes home for nothing. One on the move needs the recall item,
    // which is taken last, when nothing else can refuse the order.
    const bool stands = march->state != MOVING;
    if (!stands && vq::num(order, "sid") != recallItem) return refuse(NOT_ALLOWED);
    if (const int refusal = stands ? 0 : city.takeItem(*items->bySid(recallItem), vq::num(order, "gold"))) return refuse(refusal);
    const double whole = std::max<double>(static_cast<double>(march->end - march->start), 1);
    const double share = std::clamp(static_cast<double>(city.now() - march->start) / whole, 0.0, 1.0);
    // Goods grow evenly while it gathers: after 15 of 60 seconds, 400 become 100. An army turned
    // round on its way has gathered nothing.
    if (march->purpose == GATHER) march->goods = static_cast<std::int64_t>(static_cast<double>(march->goods) * share);
    else if (!stands) march->goods = 0;
    // For a standing army the share may be that of its gathering time, which says nothing about
    // its place, so it starts from the tile with a whole way behind it.
    turnBack(*march, city.now(), stands ? 1 : share);
    return {{"result", 0}, {"army", row(*march)}};
}

Record Armies::cancelRally(const Record& order)
{
    const March* march = own(vq::num(order, "id"));
    // From its start on the army is under way, and calling it off is no longer possible.
    if (!march || march->start <= city.now()) return refuse(NOT_ALLOWED);
    marches.erase(marches.begin() + (march - marches.data()));
    tell();
    return accept();
}

// The item takes a share off what is left of the way.
Record Armies::hurry(const Record& order, const Answers::Answer& useItem)
{
    const ItemRow* item = items->bySid(vq::num(order, "sid"));
    if (!item || item->funStyle != static_cast<int>(ItemEffect::MARCH_SPEED_UP)) return useItem(order);
    March* march = own(vq::num(order, "param"));
    // The march is checked before useItem(), so that a refusal here uses up no item. A rally that
    // still waits has no way to shorten yet.
    if (!march || march->state != MOVING || march->start > city.now()) return refuse(NOT_ALLOWED);
    Record reply = useItem(order);
    if (vq::num(reply, "result") != 0) return reply;
    // With 200 seconds left and a parmeter2 of 50, the end comes 100 seconds closer. The time
    // already gone doesn't count.
    march->end -= (march->end - city.now()) * item->parmeter2.front() / 100;
    reply["time"] = march->end;
    return reply;
}

// --- what time brings

void Armies::sendRival()
{
    constexpr std::int64_t way = 300;
    const Place to = home();
    // His times come from raid and not from the present, so even a late call puts him where he
    // would be by now.
    marches.push_back({.id = ++lastID, .purpose = ATTACK, .from = {to.x + 24, to.y - 36}, .to = to, .start = raid, .end = raid + way,
                       .created = raid, .soldiers = {320, 150, 80, 0}, .hero = true, .rival = true});
    raid = 0;
    tell();
}

void Armies::advance()
{
    if (raid != 0 && raid <= city.now()) sendRival();
    const std::size_t before = marches.size();
    // One call may cover several legs: if an army reaches its field at 100, gathers until 160 and
    // is home at 210, a call at 300 takes it through all three. A camp without a rally has no end
    // and is skipped. Nothing that goOn() calls may add or remove marches, because erase_if is
    // walking through them.
    std::erase_if(marches, [this](March& march) {
        while ((march.state != CAMPED || march.rally.start != 0) && march.end <= city.now())
            if (!goOn(march)) return true;
        return false;
    });
    if (std::exchange(newsToTell, false) || marches.size() != before) tell();
}

bool Armies::goOn(March& march)
{
    constexpr std::int64_t gathering = 60;
    if (march.rival) {
        if (march.purpose == ATTACK && march.to == home() && !works.running(CDTYPE::PEACE)) defend(march);
        if (march.soldiers == SoldierCounts{}) return false;
        std::swap(march.from, march.to);
        // The way back takes as long as the way there: 150 to 450 becomes 450 to 750.
        march.start = std::exchange(march.end, 2 * march.end - march.start);
        // True after the attack, when he still has to go home; false once he is there.
        return std::exchange(march.purpose, BACK) == ATTACK;
    }
    switch (march.purpose) {
    case REINFORCE:
        if (march.soldiers == SoldierCounts{}) {    // it brings goods
            march.loot = {};
            turnBack(march, march.end);
            return true;
        }
        if (march.rally.start != 0) {
            goOnRallying(march);
            return true;
        }
        // With soldiers and without a rally, it stays on the tile like an army that occupies it.
        [[fallthrough]];
    case OCCUPY:
        march.state = CAMPED;
        march.from = march.to;
        return true;
    case GATHER_TO:
        march.purpose = GATHER;
        march.state = GATHERING;
        march.from = march.to;
        // Gathering is a leg of 60 seconds on the spot. When it is over, the default case sends
        // the army home.
        march.start = march.end;
        march.end += gathering;
        return true;
    case BACK:
        // Gathered goods reach the stock only here, so the city gains nothing from them while the
        // army is still out.
        if (const ResourcesRow* field = march.field ? fields->bySid(march.field) : nullptr) {
            city.add(stockFields[field->growth], march.goods);
            post.deliver(Post::REPORTS, gathered(field->growth, march.goods, city.stock("k"), march.from.x, march.from.y));
        }
        for (std::size_t i = 0; i < march.loot.size(); ++i)
            if (march.loot[i] > 0) city.add(stockFields[i + 1], march.loot[i]);
        // The soldiers need no return to branch, which counts them while they are away. Once the
        // march is gone, tell() leaves them out of branchA.
        return false;
    case SCOUT_BACK: return false;
    case SCOUT:
        // The report needs march.to, which turnBack() overwrites with the player's home.
        reportScouts(march);
        turnBack(march, march.end);
        return true;
    case KING_BATTLE: return besiege(march);
    case ATTACK:
    case RALLY:
        attack(march);
        if (march.soldiers == SoldierCounts{}) return false;
        turnBack(march, march.end);
        return true;
    default: turnBack(march, march.end); return true;
    }
}

// It waits with the ally until everybody sets out. Who comes too late goes home.
void Armies::goOnRallying(March& march)
{
    // The wait is over, and the army sets out from the ally's tile. Clearing rally.start makes it
    // an ordinary RALLY for goOn(), while rally.soldiers stay for storm() to add.
    if (march.state == CAMPED) {
        march.purpose = RALLY;
        march.state = MOVING;
        march.to = march.rally.target;
        march.start = std::exchange(march.rally.start, 0);
        march.end = march.start + away(march);
        works.breakOff(CDTYPE::PEACE);
        newsToTell = true;
    } else if (march.end > march.rally.start) {
        march.rally = {};
        turnBack(march, march.end);
    } else {
        march.state = CAMPED;
        march.from = march.to;
        // Arriving at 500 for a start at 900, it camps from 500 to 900. As rally.start is still
        // set, advance() doesn't skip this camp.
        march.start = std::exchange(march.end, march.rally.start);
    }
}

void Armies::turnBack(March& march, std::int64_t at, double share)
{
    // The old places and the way are taken first, because the lines below overwrite what they are
    // derived from.
    const Place start = march.from, end = march.to;
    const std::int64_t way = away(march);
    if (march.purpose == GATHER) city.gathered[{end.x, end.y}] += march.goods;
    // This march still counts as KING_HOLD here, so 1 means that the last holder leaves and the
    // fortress falls to nobody.
    if (march.purpose == KING_HOLD && std::ranges::count(marches, KING_HOLD, &March::purpose) == 1) giveFortress(0, at);
    march.purpose = isScout(march.purpose) ? SCOUT_BACK : BACK;
    march.state = MOVING;
    // Turned round after 0.25 of a way from x 100 to x 140, it starts back at 110.
    march.from = {start.x + static_cast<int>(std::lround((end.x - start.x) * share)), start.y + static_cast<int>(std::lround((end.y - start.y) * share))};
    march.to = home();
    march.start = at;
    // After 0.25 of a way of 200 seconds, 50 lead back. After a whole way, the distance is
    // measured anew from the tile to home.
    march.end = at + (share < 1 ? std::llround(static_cast<double>(way) * share) : away(march));
}

std::int64_t Armies::away(const March& march) const
{
    constexpr std::int64_t scoutPace = 1;
    const bool carts = march.soldiers == SoldierCounts{};       // as slow as the slowest soldiers
    // Types that are not along keep a pace of 0. Without soldiers all four types count, except for
    // scouts, who have one pace of their own.
    std::array<std::int64_t, 4> paces{};
    for (std::size_t i = 0; i < paces.size(); ++i)
        if (march.soldiers[i] > 0 || carts) paces[i] = (*kinds)[4 * i].moveSpeed;
    if (isScout(march.purpose)) paces = {scoutPace};
    return marchSeconds(paces, march.to.x - march.from.x, march.to.y - march.from.y);
}

Armies::Place Armies::home() const
{
    return {static_cast<int>(vq::num(city.login, "x")), static_cast<int>(vq::num(city.login, "y"))};
}

// --- what it tells

void Armies::tell()
{
    // The sums are made anew from the list at each call, so losses and returns need no bookkeeping
    // of their own.
    Record outside = {0, 0, 0, 0};
    std::int64_t heroArmy = 0, scouts = 0;
    std::int64_t own = 0;
    for (const March& march : marches) {
        if (march.rival) continue;
        ++own;
        for (std::size_t i = 0; i < march.soldiers.size(); ++i) outside[i] = vq::num(outside, i) + march.soldiers[i];
        if (march.hero) heroArmy = march.id;
        scouts += isScout(march.purpose);
    }
    Record hero = city.login["hero"];
    // The hero is set only when his army has changed; 0 means that he is with none.
    if (hero.size() > 3 && vq::num(hero, 3) != heroArmy) {
        hero[3] = heroArmy;
        city.set("hero", hero);
    }
    city.set("branchA", outside);
    city.set("armyNum", own - scouts);
    city.set("viewNum", scouts);
}

Record Armies::arrived(const Record& request)
{
    advance();
    const auto asked = vq::numbers(vq::parseRecord(vq::text(request, "id")));
    return {{"result", 0}, {"army", rowsOf([&](const March& march) { return std::ranges::count(asked, march.id) > 0; })}};
}

Record Armies::at(const Record& request)
{
    advance();
    const Place place{static_cast<int>(vq::num(request, "x")), static_cast<int>(vq::num(request, "y"))};
    return {{"result", 0}, {"army", rowsOf([&](const March& march) { return march.to == place; })}};
}

template <class Condition> Record Armies::rowsOf(Condition condition) const
{
    Record rows = Record::array();
    for (const March& march : marches)
        if (condition(march)) rows.push_back(row(march));
    return rows;
}

Record Armies::lists() const
{
    // The three lists are the player's armies, his scouts and the attackers. A rival on his way
    // home is in none of them.
    return {rowsOf([](const March& march) { return !march.rival && !isScout(march.purpose); }),
            rowsOf([](const March& march) { return isScout(march.purpose); }), rowsOf([](const March& march) { return march.rival && march.purpose == ATTACK; })};
}

Record Armies::row(const March& march) const
{
    // A row has no names, only positions, so both forms must fill the same 27 places in the same
    // order.
    const Record& me = city.login;
    const auto& [in, an, ca, app] = march.soldiers;
    if (march.rival) {
        const Lord& rival = world.lord(rivalsName);
        return {march.id, rival.id, march.from.x, march.from.y, march.to.x, march.to.y, march.start, march.end, 0, march.state, "", 0,
                rival.league, march.purpose, in, an, ca, app, world.tag(rival), rival.power, rival.kills, std::to_string(rival.head),
                rival.name, 4, march.created, 0, 1};
    }
    return {march.id, me["id"], march.from.x, march.from.y, march.to.x, march.to.y, march.start, march.end, march.load, march.state,
            "", march.field, me["league"], march.purpose, in, an, ca, app, "", me["power"], 310, "1001", me["name"], 0, march.created,
            march.goods, march.hero ? 1 : 0};
}

Record Armies::fieldAt(Place place) const
{
    // Range 0 asks for this one tile. The copied answer is used, which doesn't call advance() and
    // knows nothing of wounds.
    const Record reply = tiles({{"x", place.x}, {"y", place.y}, {"range", 0}});
    return vq::at(vq::at(reply, "pool"), 0);
}

Record Armies::bossAt(Place place) const
{
    const Record reply = tiles({{"x", place.x}, {"y", place.y}, {"range", 0}});
    return vq::at(vq::at(reply, "boss"), 0);
}

}  // namespace standIn
