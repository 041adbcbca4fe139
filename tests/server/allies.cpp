#include "server/allies.h"

#include "server/leagueRecords.h"

namespace standIn {

namespace {

// Rallies begin anew when their time is over: there is always one to look at.
struct Rally {
    const char *leader, *target, *member;
    std::int64_t soldiers, most, total, id;
};
constexpr Rally attacks[] = {{"Rowena", "Morgan", "Rowena", 12400, 60000, 3600, 901}, {"Bran", "Sigrun", "Bran", 3000, 22000, 1800, 902}};
constexpr Rally defences[] = {{"Morgan", "Isolde", "Isolde", 8800, 40000, 2700, 903}};

template <std::size_t count> Record rows(World& world, const Rally (&rallies)[count], std::int64_t now)
{
    Record result = Record::array();
    for (const Rally& each : rallies) {
        const Lord &leader = world.lord(each.leader), &target = world.lord(each.target);
        result.push_back({leader.name, world.leagueName(leader), target.name, world.leagueName(target), each.soldiers, each.most,
                          each.total - now % each.total, each.total, each.id, "", world.lord(each.member).id, target.x, target.y,
                          target.kingdom, leader.x, leader.y, leader.kingdom});
    }
    return result;
}

}  // namespace

Allies::Allies(const Surroundings& with) : city(with.city), world(with.world)
{
    auto& answers = with.answers.operations;
    const auto base = [this](const Record&) { return Record{{"result", 0}, {"league", {info()}}}; };
    answers[{16, 19}] = base;
    answers[{16, 20}] = [this](const Record&) { return Record{{"result", 0}, {"member", memberRows(world, city.stock("league"))}}; };
    answers[{16, 27}] = [this](const Record&) { return rallies("league", rows(world, attacks, city.now())); };
    answers[{16, 28}] = [this](const Record&) { return rallies("member", rows(world, defences, city.now())); };
    answers[{16, 51}] = [this](const Record&) { return Record{{"result", 0}, {"leagueNum", counters()}}; };
    answers[{16, 50}] = [this](const Record&) {
        return Record{{"result", 0}, {"league", {info()}}, {"member", memberRows(world, city.stock("league"))}, {"leagueNum", counters()}};
    };
}

void Allies::furnishMember()
{
    constexpr int officer = 4;
    world.setMember(world.player().id, world.lord("Rowena").league, officer);
    city.login["fristLeague"] = 1;
}

void Allies::pass()
{
    if (std::exchange(applicants, world.applicants.size()) != world.applicants.size()) city.changes["leagueNum"] = counters();
}

Record Allies::rallies(const char* field, const Record& list) const
{
    return {{"result", 0}, {field, !world.playersLeague() ? Record::array() : list}, {"leagueNum", counters()}};
}

Record Allies::counters() const
{
    const bool member = world.playersLeague();
    return {member ? std::size(defences) : 0, member ? std::size(attacks) : 0, member ? world.applicants.size() : 0, 0, 0, 0};
}

Record Allies::info() const
{
    const League* league = world.playersLeague();
    if (!league) return Record::array();
    Record row = leagueRow(world, *league);
    enum Place : std::size_t { FUNDS = 11 };        // others read the announcement there
    row[FUNDS] = league->funds;
    return row;
}

}  // namespace standIn
