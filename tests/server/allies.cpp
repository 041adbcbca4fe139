#include "server/allies.h"

namespace standIn {

Allies::Allies(const Surroundings& with) : city(with.city), world(with.world)
{
    auto& answers = with.answers.operations;
    const auto base = [this](const Record&) { return Record{{"result", 0}, {"league", {info()}}}; };
    answers[{16, 19}] = base;
    answers[{16, 20}] = [this](const Record&) { return Record{{"result", 0}, {"member", memberRows()}}; };
    answers[{16, 51}] = [this](const Record&) { return Record{{"result", 0}, {"leagueNum", world.counters()}}; };
    answers[{16, 50}] = [this](const Record&) {
        return Record{{"result", 0}, {"league", {info()}}, {"member", memberRows()}, {"leagueNum", world.counters()}};
    };
}

void Allies::furnish()
{
    constexpr int officer = 4;
    world.setMember(world.player().id, world.lord("Rowena").league, officer);
    city.login["fristLeague"] = 1;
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
