/*
 * Answers the questions about the player's alliance from the World and CityRecord that it shares
 * with other features, read anew at each request, while pass() notes a changed number of
 * applicants in city.changes.
 */
#include "server/allies.h"

#include "server/leagueRecords.h"

namespace standIn {

Allies::Allies(const Surroundings& with) : city(with.city), world(with.world)
{
    auto& answers = with.answers.operations;
    const auto base = [this](const Record&) { return Record{{"result", 0}, {"league", {info()}}}; };
    answers[{16, 19}] = base;
    answers[{16, 20}] = [this](const Record&) { return Record{{"result", 0}, {"member", memberRows(world, city.stock("league"))}}; };
    answers[{16, 51}] = [this](const Record&) { return Record{{"result", 0}, {"leagueNum", world.counters()}}; };
    answers[{16, 50}] = [this](const Record&) {
        return Record{{"result", 0}, {"league", {info()}}, {"member", memberRows(world, city.stock("league"))}, {"leagueNum", world.counters()}};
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
    const std::int64_t count = world.playersLeague() ? std::ssize(world.applicants) : 0;
    // The exchange stores the new count and gives back the old one, so a change is told once:
    // going from 0 to 2 applicants tells, a second pass with 2 does not.
    if (std::exchange(world.waiting.applicants, count) != count) city.changes["leagueNum"] = world.counters();
}

Record Allies::info() const
{
    const League* league = world.playersLeague();
    // Without an alliance there is no row to fill, and the caller gets an empty one.
    if (!league) return Record::array();
    Record row = leagueRow(world, *league);
    enum Place : std::size_t { FUNDS = 11 };        // others read the announcement there
    row[FUNDS] = league->funds;
    return row;
}

}  // namespace standIn
