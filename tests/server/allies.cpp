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

// Rallies begin anew when their time is over: there is always one to look at.
struct Rally {
    const char *leader, *leaderAlliance, *target, *targetAlliance;
    std::int64_t soldiers, most, total, id, member;
};
constexpr Rally attacks[] = {{"Rowena", "Iron Oaks", "Morgan", "Black Banner", 12400, 60000, 3600, 901, 20001},
                             {"Bran", "Iron Oaks", "Sigrun", "Sea Wolves", 3000, 22000, 1800, 902, 20002}};
constexpr Rally defences[] = {{"Morgan", "Black Banner", "Isolde", "Iron Oaks", 8800, 40000, 2700, 903, 20004}};

template <std::size_t count> Record rows(const Rally (&rallies)[count], std::int64_t now)
{
    Record result = Record::array();
    for (const Rally& each : rallies)
        result.push_back({each.leader, each.leaderAlliance, each.target, each.targetAlliance, each.soldiers, each.most,
                          each.total - now % each.total, each.total, each.id, "", each.member, 130, 380, 1, 96, 408, 1});
    return result;
}

}  // namespace

Allies::Allies(const Surroundings& with) : city(with.city)
{
    auto& answers = with.answers.operations;
    const auto info = [this](const Record&) { return Record{{"result", 0}, {"league", {base}}}; };
    answers[{16, 19}] = info;
    answers[{16, 20}] = [this](const Record&) { return Record{{"result", 0}, {"member", memberRows()}}; };
    answers[{16, 27}] = [this](const Record&) { return rallies("league", rows(attacks, city.now())); };
    answers[{16, 28}] = [this](const Record&) { return rallies("member", rows(defences, city.now())); };
    answers[{16, 51}] = [this](const Record&) { return Record{{"result", 0}, {"leagueNum", counters()}}; };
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

Record Allies::rallies(const char* field, const Record& list) const
{
    return {{"result", 0}, {field, base.empty() ? Record::array() : list}, {"leagueNum", counters()}};
}

Record Allies::counters() const
{
    const bool member = !base.empty();
    return {member ? std::size(defences) : 0, member ? std::size(attacks) : 0, 0, 0, 0, 0};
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
