#include "server/thrones.h"

#include "server/kingdoms.h"
#include "server/lords.h"

#include <algorithm>

namespace standIn {

namespace {
constexpr std::int64_t firstLord = 30000;           // the players' ids
}

Thrones::Thrones(const Surroundings& with) : city(with.city)
{
    auto& answers = with.answers.operations;
    answers[{24, 1}] = [this](const Record&) { return battleOf(vq::num(city.login, "serverID")); };
    answers[{24, 2}] = [this](const Record& operation) { return grant(operation); };
    with.answers.world[11] = [this](const Record& request) { return battleOf(kingdomOf(request, city)); };
}

Record Thrones::battleOf(std::int64_t kingdom)
{
    constexpr std::int64_t soon = 90, hour = 3600, day = 86400;
    if (start == 0) start = city.now() + soon;
    const Record& me = city.login;
    const Record none = Record::array(), rival = {"Thessaly", "IRON"};
    if (kingdom == vq::num(me, "serverID")) {
        const auto league = vq::num(me, "league");
        const Record king = {league, league != 0 ? "Iron Oaks" : "", vq::num(me, "id"), vq::text(me, "name"), vq::num(me, "x"),
                             vq::num(me, "y"), "1001", "Long live the king!", vq::num(me, "lv")};
        return {{"result", 0}, {"king", {start, start + hour, king, rival, firstLord + 2, granted, start - day, 7}}};
    }
    if (kingdom % 2 == 0) return {{"result", 0}, {"king", {start - day, start - day + hour}}};
    const Record king = {8, "FANG", firstLord + 5, "Ruarc", 140, 380, "1004", "Mine until you take it.", 14};
    return {{"result", 0}, {"king", {start, start + hour, king, none, 0, {{3002, firstLord + 3, "Gunnar"}}, 0, 0}}};
}

Record Thrones::grant(const Record& operation)
{
    enum Refusal { TAKEN = 6, NO_TITLE = 7, NOBODY = 14 };
    constexpr std::int64_t kingsOwn = 3001;
    const std::int64_t title = vq::num(operation, "sid");
    const std::string name = vq::text(operation, "name");
    if (title == kingsOwn || !titles->bySid(title)) return refuse(NO_TITLE);
    if (std::ranges::any_of(granted, [&](const Record& row) { return vq::num(row, 0) == title; })) return refuse(TAKEN);
    const auto lord = std::ranges::find_if(lords, [&](const Lord& each) { return each.name == name; });
    if (lord == std::end(lords)) return refuse(NOBODY);
    const std::int64_t id = firstLord + (lord - std::begin(lords));
    granted.push_back({title, id, name});
    return {{"result", 0}, {"id", id}};
}

}  // namespace standIn
