/*
 * Keeps the running events with their reward tiers, and puts an event boss on the map beside the
 * player's city. furnish sets everything up relative to the current time; pass then watches the
 * player's gold and counts what he spends towards the spending tiers, and claim hands out the
 * reward of a finished tier once. The answers to 29/3 and to the map request are wrapped: the
 * earlier handler replies first, and events or boss are added to its reply.
 */
#include "server/offers.h"

#include "server/kingdoms.h"

namespace standIn {

namespace {

// A tier only moves forward through these: pass finishes it, claim collects it.
enum Status { UNFINISHED, FINISHED, COLLECTED };
constexpr int done = 6, over = 7;                   // refusals
constexpr std::int64_t minute = 60, day = 86400;
constexpr const char* spending = "consumeractivity";
constexpr std::int64_t frostWolf = 30101;

Record tier(int id, const Words& name, std::int64_t target, std::int64_t reached, Record items, int gold = 0)
{
    constexpr Words text{"满%s钻石", "滿%s鑽石", "For %s diamonds", "다이아몬드 %s개"};
    // Progress stops at the target: 650 of 100 shows 100 and is finished, 650 of 1000 shows 650
    // and is not.
    return {{"id", id}, {"name", name}, {"text", text.with(std::to_string(target))}, {"obj", std::move(items)}, {"gold", gold},
            {"process", std::min(reached, target)}, {"processtarget", target}, {"status", reached >= target ? FINISHED : UNFINISHED}};
}

}  // namespace

Offers::Offers(const Surroundings& with) : city(with.city)
{
    auto& operations = with.answers.operations;
    // The handler registered so far is copied into the new one, so it has to be there before this
    // object is built. Events with a name already in its reply replace that entry.
    operations[{29, 3}] = [this, events = operations[{29, 3}]](const Record& operation) {
        Record reply = events(operation);
        reply.update(running);
        return reply;
    };
    operations[{29, 1}] = [this](const Record& operation) {
        const std::string name = vq::text(operation, "activitys");
        return running.contains(name) ? Record{{"result", 0}, {name, running[name]}} : refuse(over);
    };
    operations[{29, 2}] = [this](const Record& operation) { return claim(operation); };
    auto& map = with.answers.world[1];
    // Wraps the map in the same way, so Kingdoms has to be constructed earlier.
    map = [this, tiles = map](const Record& request) {
        Record reply = tiles(request);
        addBoss(request, reply);
        return reply;
    };
}

void Offers::furnish()
{
    const std::int64_t now = city.now();
    // Gives an event its start and end around the present, in seconds, so it is running whenever
    // the data is furnished.
    const auto lasting = [now](std::int64_t before, std::int64_t after, Record more) {
        more.update({{"starttime", now - before}, {"endtime", now + after}});
        return more;
    };
    Record bought = {tier(1, {"小试身手", "小試身手", "A first handful", "첫 한 줌"}, 100, 650, {22001, 5}),
                     tier(2, {"半箱珍宝", "半箱珍寶", "Half a chest", "상자 반 개"}, 500, 650, {22006, 2, 20002, 1, 21052, 3}, 50),
                     tier(3, {"满箱珍宝", "滿箱珍寶", "A whole chest", "상자 하나"}, 1000, 650, {22006, 5, 20002, 2, 24002, 1, 23001, 1}),
                     tier(4, {"国王的宝藏", "國王的寶藏", "The king's treasure", "왕의 보물"}, 5000, 0, {22006, 9}, 500)};
    const Record spendings = {tier(1, {"慷慨解囊", "慷慨解囊", "Generous", "너그러운 영주"}, 50, 0, {22001, 3}),
                              tier(2, {"出手大方", "出手大方", "Open-handed", "통 큰 영주"}, 500, 0, {20101, 5, 21052, 2}, 20),
                              tier(3, {"商人之友", "商人之友", "Friend of the merchants", "상인의 친구"}, 5000, 0, {24002, 2, 20002, 1}, 200)};
    // tier never sets this state itself. The list now shows all three: the first collected, the
    // second finished with 650 of 500, the third unfinished.
    bought[0]["status"] = COLLECTED;
    // The keys are the names by which 29/1 and claim find an event. The times of hdboss are in
    // milliseconds, unlike those from lasting, and foodbuffactivity ends four minutes after
    // furnishing.
    running = {
        {"payactivity", lasting(day, 2 * day, {{"activitys", bought}})},
        {spending, lasting(day, 3 * day, {{"activitys", spendings}})},
        {"discountactivity", lasting(day / 2, day / 2, {{"prop", {20052, 21001, 24002}}})},
        {"allresbuffactivity", lasting(day, 6 * day, {
            {"activitytime", Words{"本周全天", "本週全天", "This week, day and night", "이번 주 내내"}},
            {"name", Words{"夏日丰收", "夏日豐收", "Summer harvest", "여름 수확"}},
            {"text", Words{"所有田地和矿山增产。", "所有田地和礦山增產。", "Every field and mine yields more.", "모든 밭과 광산의 생산량이 늘어납니다."}},
            {"value", 1000}})},
        {"foodbuffactivity", lasting(56 * minute, 4 * minute, {
            {"activitytime", Words{"限时一小时", "限時一小時", "For one hour", "한 시간 동안"}},
            {"name", Words{"面包师时刻", "麵包師時刻", "Baker's hour", "제빵사의 시간"}},
            {"text", Words{"炉火正旺，农场也加紧供粮。", "爐火正旺，農場也加緊供糧。", "The ovens are hot, and the farms keep up.", "화덕이 달아올라 농장도 바쁩니다."}},
            {"value", 500}})},
        {"hdboss", {
            {"starttime", (now - day) * 1000}, {"endtime", (now + 5 * day) * 1000},
            {"title", Words{"冬日庆典", "冬日慶典", "Winter festival", "겨울 축제"}},
            {"text", Words{"冰霜巨兽横行各地，请带上火把！", "冰霜巨獸橫行各地，請帶上火把！", "Beasts of ice walk the land. Bring torches!",
                           "얼음 괴수가 나타났습니다. 횃불을 챙기세요!"}},
            {"boss", {{{"bossname", frostWolfName}, {"bossid", {frostWolf, 30102, 30103}}, {"kill", {24002, 22006, 20002}}, {"style", 1}},
                      {{"bossname", Words{"冰霜巨魔", "冰霜巨魔", "Frost Ogre", "서리 오우거"}}, {"bossid", {30201, 30202}}, {"kill", {23001, 21052}},
                       {"style", 2}}}}}},
    };
    // Starts from the gold he has now, so that only later spending counts.
    counted = city.stock("gold");
    spent = 0;
    // Moving both x and y by one stays on a valid square, and populate puts nothing there by dice,
    // as it is right beside the city.
    den = {city.stock("k"), city.stock("x") - 1, city.stock("y") - 1};
}

void Offers::pass()
{
    // counted is renewed even when the function returns early. From 1000 to 700 gold counts 300; a
    // rise to 900 counts nothing but becomes the new base. A gain and an expense between two calls
    // offset each other.
    const std::int64_t gold = city.stock("gold"), less = std::exchange(counted, gold) - gold;
    if (running.empty() || less <= 0) return;
    spent += less;
    for (Record& tier : running[spending]["activitys"]) {
        const std::int64_t target = vq::num(tier, "processtarget");
        tier["process"] = std::min(spent, target);
        // A collected tier keeps its state, however much more is spent.
        if (spent >= target && tier["status"] == UNFINISHED) tier["status"] = FINISHED;
    }
    // Puts the whole event among the changes, not just the tiers that moved.
    city.changes[spending] = running[spending];
}

Record Offers::claim(const Record& operation)
{
    const auto offer = running.find(vq::text(operation, "name"));
    // An event past its end is refused just like an unknown one, even if a finished tier is still
    // waiting.
    if (offer == running.end() || vq::num(*offer, "endtime") <= city.now()) return refuse(over);
    for (Record& tier : (*offer)["activitys"]) {
        if (tier["id"] != vq::num(operation, "id")) continue;
        if (tier["status"] != FINISHED) return refuse(tier["status"] == COLLECTED ? done : NOT_ALLOWED);
        tier["status"] = COLLECTED;
        // obj is a flat list of items and counts: 22006, 2, 20002, 1 gives two pieces of the first
        // and one of the second.
        for (std::size_t i = 0; i + 1 < tier["obj"].size(); i += 2) city.changeItem(vq::num(tier["obj"], i), vq::num(tier["obj"], i + 1));
        if (tier["gold"] != 0) city.add("gold", vq::num(tier, "gold"));
        return accept();
    }
    return refuse(over);
}

void Offers::addBoss(const Record& request, Record& tiles) const
{
    const auto [k, x, y] = den;
    const std::int64_t range = vq::num(request, "range");
    // Compares columns, as the map does, by halving x: 101 and 98 are columns 50 and 49, one
    // apart.
    const bool inSight = std::abs(vq::num(request, "x") / 2 - x / 2) <= range && std::abs(vq::num(request, "y") - y) <= range;
    if (running.empty() || !inSight || kingdomOf(request, city) != k) return;
    // The same five columns as the bosses from populate, but with full life and a name.
    tiles["boss"].push_back({frostWolf, bosses->bySid(frostWolf)->maxLife, x, y, frostWolfName});
}

}  // namespace standIn
