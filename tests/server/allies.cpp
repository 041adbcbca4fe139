#include "server/allies.h"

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
    answers[{16, 20}] = [this](const Record&) { return Record{{"result", 0}, {"member", memberRows()}}; };
    answers[{16, 27}] = [this](const Record&) { return rallies("league", rows(world, attacks, city.now())); };
    answers[{16, 28}] = [this](const Record&) { return rallies("member", rows(world, defences, city.now())); };
    answers[{16, 51}] = [this](const Record&) { return Record{{"result", 0}, {"leagueNum", counters()}}; };
    answers[{16, 50}] = [this](const Record&) {
        return Record{{"result", 0}, {"league", {info()}}, {"member", memberRows()}, {"leagueNum", counters()}};
    };
}

void Allies::furnish()
{
    constexpr int officer = 4;
    world.setMember(world.player().id, world.lord("Rowena").league, officer);
    city.login["fristLeague"] = 1;
}

Record Allies::rallies(const char* field, const Record& list) const
{
    return {{"result", 0}, {field, !world.playersLeague() ? Record::array() : list}, {"leagueNum", counters()}};
}

Record Allies::counters() const
{
    const bool member = world.playersLeague();
    return {member ? std::size(defences) : 0, member ? std::size(attacks) : 0, 0, 0, 0, 0};
}

Record Allies::info() const
{
    const League* league = world.playersLeague();
    if (!league) return Record::array();
    const auto members = world.members(league->id);
    std::int64_t power = 0, kills = 0;
    for (const Lord* member : members) power += member->power, kills += member->kills;
    return {league->id, members.front()->id, members.size(), league->name, members.front()->name, league->icon, league->announcement,
            league->giftExp, power, kills, league->approves ? 1 : 0, league->funds, league->language};
}

Record Allies::memberRows() const
{
    Record rows = Record::array();
    for (const Lord* member : world.members(city.stock("league")))
        rows.push_back({member->id, member->rank, member->name, member->x, member->y, std::to_string(member->head), member->sign,
                        member->kills, member->power, member->name == "Wynn" ? 0 : 1, member->kingdom});
    return rows;
}

}  // namespace standIn
