#include "server/offers.h"

#include "server/kingdoms.h"

namespace standIn {

namespace {

enum Status { UNFINISHED, FINISHED, COLLECTED };
constexpr int done = 6, over = 7;                   // refusals
constexpr std::int64_t minute = 60, day = 86400;
constexpr const char* spending = "consumeractivity";
constexpr std::int64_t frostWolf = 30101;

Record tier(int id, const char* name, std::int64_t target, std::int64_t reached, Record items, int gold = 0)
{
    const std::string text = "For " + std::to_string(target) + " diamonds";
    return {{"id", id}, {"name", name}, {"text", text}, {"obj", std::move(items)}, {"gold", gold}, {"process", std::min(reached, target)},
            {"processtarget", target}, {"status", reached >= target ? FINISHED : UNFINISHED}};
}

}  // namespace

Offers::Offers(const Surroundings& with) : city(with.city)
{
    auto& operations = with.answers.operations;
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
    map = [this, tiles = map](const Record& request) {
        Record reply = tiles(request);
        addBoss(request, reply);
        return reply;
    };
}

void Offers::furnish()
{
    const std::int64_t now = city.now();
    const auto lasting = [now](std::int64_t before, std::int64_t after, Record more) {
        more.update({{"starttime", now - before}, {"endtime", now + after}});
        return more;
    };
    Record bought = {tier(1, "A first handful", 100, 650, {22001, 5}), tier(2, "Half a chest", 500, 650, {22006, 2, 20002, 1, 21052, 3}, 50),
                     tier(3, "A whole chest", 1000, 650, {22006, 5, 20002, 2, 24002, 1, 23001, 1}), tier(4, "The king's treasure", 5000, 0, {22006, 9}, 500)};
    bought[0]["status"] = COLLECTED;
    running = {
        {"payactivity", lasting(day, 2 * day, {{"activitys", bought}})},
        {spending, lasting(day, 3 * day, {{"activitys", {tier(1, "Generous", 50, 0, {22001, 3}), tier(2, "Open-handed", 500, 0, {20101, 5, 21052, 2}, 20),
                                                         tier(3, "Friend of the merchants", 5000, 0, {24002, 2, 20002, 1}, 200)}}})},
        {"discountactivity", lasting(day / 2, day / 2, {{"prop", {20052, 21001, 24002}}})},
        {"allresbuffactivity", lasting(day, 6 * day, {{"activitytime", "This week, day and night"}, {"name", "Summer harvest"},
                                                      {"text", "Every field and mine yields more."}, {"value", 1000}})},
        {"foodbuffactivity", lasting(56 * minute, 4 * minute, {{"activitytime", "For one hour"}, {"name", "Baker's hour"},
                                                               {"text", "The ovens are hot, and the farms keep up."}, {"value", 500}})},
        {"hdboss", {{"starttime", (now - day) * 1000}, {"endtime", (now + 5 * day) * 1000}, {"title", "Winter festival"},
                    {"text", "Beasts of ice walk the land. Bring torches!"},
                    {"boss", {{{"bossname", "Frost Wolf"}, {"bossid", {frostWolf, 30102, 30103}}, {"kill", {24002, 22006, 20002}}, {"style", 1}},
                              {{"bossname", "Frost Ogre"}, {"bossid", {30201, 30202}}, {"kill", {23001, 21052}}, {"style", 2}}}}}},
    };
    counted = city.stock("gold");
    spent = 0;
}

void Offers::pass()
{
    const std::int64_t gold = city.stock("gold"), less = std::exchange(counted, gold) - gold;
    if (running.empty() || less <= 0) return;
    spent += less;
    for (Record& tier : running[spending]["activitys"]) {
        const std::int64_t target = vq::num(tier, "processtarget");
        tier["process"] = std::min(spent, target);
        if (spent >= target && tier["status"] == UNFINISHED) tier["status"] = FINISHED;
    }
    city.changes[spending] = running[spending];
}

Record Offers::claim(const Record& operation)
{
    const auto offer = running.find(vq::text(operation, "name"));
    if (offer == running.end() || vq::num(*offer, "endtime") <= city.now()) return refuse(over);
    for (Record& tier : (*offer)["activitys"]) {
        if (tier["id"] != vq::num(operation, "id")) continue;
        if (tier["status"] != FINISHED) return refuse(tier["status"] == COLLECTED ? done : NOT_ALLOWED);
        tier["status"] = COLLECTED;
        for (std::size_t i = 0; i + 1 < tier["obj"].size(); i += 2) city.changeItem(vq::num(tier["obj"], i), vq::num(tier["obj"], i + 1));
        if (tier["gold"] != 0) city.add("gold", vq::num(tier, "gold"));
        return accept();
    }
    return refuse(over);
}

void Offers::addBoss(const Record& request, Record& tiles) const
{
    const std::int64_t x = city.stock("x") - 1, y = city.stock("y") - 1, range = vq::num(request, "range");
    const bool inSight = std::abs(vq::num(request, "x") / 2 - x / 2) <= range && std::abs(vq::num(request, "y") - y) <= range;
    if (running.empty() || !inSight || kingdomOf(request, city) != city.stock("k")) return;
    tiles["boss"].push_back({frostWolf, bosses->bySid(frostWolf)->maxLife, x, y, "Frost Wolf"});
}

}  // namespace standIn
