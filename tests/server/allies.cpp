#include "server/allies.h"

namespace standIn {

namespace {

constexpr std::int64_t allianceID = 700;

struct Ally {
    std::int64_t id;
    int rank;
    const char* name;
    int x, y;
    std::int64_t head, kills, power;
    const char* sign;
};
constexpr Ally allies[] = {
    {20001, 5, "Rowena", 96, 408, 1002, 41200, 385000, "Hold the line."},
    {20002, 4, "Bran", 104, 392, 1003, 18400, 212000, "Ask me for wood."},
    {20003, 4, "Cedric", 112, 404, 1004, 9800, 164000, ""},
    {20004, 3, "Isolde", 90, 396, 1005, 5100, 98000, "Sleeping till noon"},
    {20005, 2, "Garrick", 120, 388, 1001, 740, 45600, ""},
    {20006, 1, "Wynn", 84, 412, 1002, 0, 8100, "New here!"},
};

}  // namespace

Allies::Allies(const Surroundings& with) : city(with.city)
{
    auto& answers = with.answers.operations;
    const auto info = [this](const Record&) { return Record{{"result", 0}, {"league", {base}}}; };
    answers[{16, 19}] = info;
    answers[{16, 20}] = [this](const Record&) { return Record{{"result", 0}, {"member", memberRows()}}; };
    answers[{16, 48}] = [this](const Record&) { return Record{{"result", 0}, {"leagueNum", counters()}}; };
    answers[{16, 50}] = [this](const Record&) {
        return Record{{"result", 0}, {"league", {base}}, {"member", memberRows()}, {"leagueNum", counters()}};
    };
}

void Allies::furnish()
{
    const Ally& leader = allies[0];
    base = {allianceID, leader.id, std::size(allies) + 1, "Iron Oaks", leader.name, 3,
            "Help first, ask later. Rallies every evening.", 4200, 918000, 75240, 0, 12600, 3};
    city.login["league"] = allianceID;
    city.login["fristLeague"] = 1;
}

Record Allies::counters() const
{
    return {0, 0, 0, 0, 0, 0};
}

Record Allies::memberRows() const
{
    Record rows = Record::array();
    if (base.empty()) return rows;
    for (const Ally& ally : allies)
        rows.push_back({ally.id, ally.rank, ally.name, ally.x, ally.y, std::to_string(ally.head), ally.sign, ally.kills, ally.power, 1, 1});
    const Record& me = city.login;
    rows.push_back({me["id"], 2, me["name"], me["x"], me["y"], "1001", "", 310, me["power"], 1, me["k"]});
    return rows;
}

}  // namespace standIn
