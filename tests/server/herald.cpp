#include "server/herald.h"

namespace standIn {

namespace {

Record playerOf(World& world, const Record& request)
{
    const Lord& lord = world.lord(vq::num(request, "id"));
    Record counts = Record::array();
    for (std::int64_t i = 1; i <= 27; ++i) counts.push_back(lord.id * i % 83 + 1);
    return {{"result", 0}, {"id", lord.league},
            {"city", {lord.name, world.tag(lord), lord.rank, lord.power, lord.kills, lord.head, lord.vip, world.leagueName(lord), lord.title,
                      lord.id * 13 % 4000, counts}}};
}

Record heroOf(World& world, const Record& request)
{
    constexpr const char* names[] = {"Astrid", "Gorm", "Yrsa"};
    const std::int64_t id = std::max<std::int64_t>(vq::num(request, "id"), 0);
    const Record none = Record::array();
    return {{"result", 0}, {"lv", world.lord(id).level + 9}, {"hero", {1003 + id % 10, names[id % 3]}},
            {"equipN", {{2001, 1, 1, {0, 0, 0}}, {1001, 2, 2, {111, 122, 0}}, {3002, 3, 4, {133, 0, 0}}, {4001, 4, 0, {0, 0, 0}},
                        none, none, {4004, 5, 3, {161, 0, 0}}}}};
}

}  // namespace

Herald::Herald(const Surroundings& with) : city(with.city)
{
    constexpr int kinds = 8;
    for (int kind = 1; kind <= kinds; ++kind) pushStates.push_back({kind, kind % 3});
    with.answers.operations[{22, 12}] = [this](const Record& operation) { return redeem(operation); };
    with.answers.operations[{22, 1}] = [this](const Record& operation) { return saveReminders(operation); };
    with.answers.operations[{28, 1}] = [this](const Record&) { return Record{{"result", 0}, {"mobileSend", pushStates}}; };
    with.answers.operations[{28, 2}] = [this](const Record& operation) { return savePush(operation); };
    with.answers.operations[{30, 1}] = [this](const Record&) { return Record{{"result", 0}, {"anounce", announcements}}; };
    with.answers.world[5] = [&world = with.world](const Record& request) { return playerOf(world, request); };
    with.answers.world[6] = [&world = with.world](const Record& request) { return heroOf(world, request); };
}

void Herald::addTo(Record& login) const
{
    if (!login.contains("functionswitch")) login["functionswitch"] = {{"codeoption", 1}, {"monthgifts", 0}};
}

void Herald::furnish()
{
    constexpr int attack = 41, thousand = 1000, left = 5400, total = 7200;
    city.login["buff"] = {{{left, attack, thousand, total, 1}}, Record::array()};
    announcements = {
        {{"title", "Welcome, lord!"}, {"littletitle", "Your city awaits you"}, {"titlecolor", {255, 217, 112}},
         {"context", "Raise your castle, train your soldiers and find allies: together you are safe. The gift code WELCOME "
                     "brings a little help for the first days."}},
        {{"title", "The harvest moon"}, {"littletitle", "All this week"}, {"titlecolor", {155, 211, 247}},
         {"context", "Fields and mines are at their best."}},
    };
}

// One code, for one time.
Record Herald::redeem(const Record& operation)
{
    enum Refusal { UNKNOWN_CODE = 1, USED_UP = 79 };
    if (vq::text(operation, "exchangecode") != "WELCOME") return refuse(UNKNOWN_CODE);
    if (std::exchange(codeUsed, true)) return refuse(USED_UP);
    constexpr int speedUp = 22001;
    city.add("gold", 100);
    city.add("food", 5000);
    city.changeItem(speedUp, 2);
    return {{"result", 0}, {"gold", 100}, {"food", 5000}, {"objid", {speedUp}}, {"objnum", {2}}};
}

Record Herald::saveReminders(const Record& operation)
{
    constexpr std::int64_t allOff = 0x3fff;
    const std::int64_t off = vq::num(operation, "param", -1);
    if (off < 0 || off > allOff) return refuse(NOT_ALLOWED);
    city.login["userSys"] = off;
    return accept();
}

Record Herald::savePush(const Record& operation)
{
    for (const Record& change : vq::at(operation, "mobileSend"))
        for (Record& state : pushStates)
            if (vq::num(state, std::size_t{0}) == vq::num(change, std::size_t{0})) state = change;
    return accept();
}

}  // namespace standIn
