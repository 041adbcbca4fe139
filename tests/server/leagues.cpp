/*
 * Leads a player into an alliance and tells him about the existing ones. Founding, joining an open
 * league and accepting an invitation all end in enter, which makes him a member, pays the gift for
 * the first time and tidies up what was pending. A league that approves its members only gets an
 * entry in applications, and rowsOf marks such leagues in the lists it builds.
 */
#include "server/leagues.h"

#include "server/leagueRecords.h"
#include "server/samplePost.h"

namespace standIn {
namespace {

// Invents fourteen figures from the id, so a league shows the same ones each time: id 7 starts
// with 55433, then 10, 17 and so on.
Record deeds(const Record& request)
{
    const std::int64_t id = vq::num(request, "id");
    Record counts = {id * 7919 % 900000};
    for (std::int64_t i = 1; i < 14; ++i) counts.push_back(id * i % 97 + 3);
    return {{"result", 0}, {"attain", counts}};
}

}  // namespace

Leagues::Leagues(const Surroundings& with) : city(with.city), world(with.world), post(with.post)
{
    auto& answers = with.answers.operations;
    // The handler keeps a reference to the set, so it must be given a member of this object, not a
    // local set.
    const auto drop = [](std::set<std::int64_t>& from) {
        return [&from](const Record& operation) { return from.erase(vq::num(operation, "id")) > 0 ? accept() : refuse(NOBODY_THERE); };
    };
    answers[{16, 1}] = [this](const Record& operation) { return found(operation); };
    answers[{16, 2}] = [this](const Record& operation) { return join(vq::num(operation, "id")); };
    answers[{16, 18}] = [this](const Record& operation) {
        const std::int64_t id = vq::num(operation, "id");
        // An invitation leads straight to membership, even if the league approves its applicants.
        return invitations.contains(id) ? enter(id, 1) : refuse(NOBODY_THERE);
    };
    answers[{16, 21}] = [this](const Record&) { return Record{{"result", 0}, {"member", rowsOf(applications)}}; };
    answers[{16, 22}] = [this](const Record&) { return Record{{"result", 0}, {"league", rowsOf(invitations)}}; };
    answers[{16, 24}] = [this](const Record& operation) { return search(vq::text(operation, "name")); };
    answers[{16, 25}] = [this](const Record& operation) { return batch(vq::num(operation, "id")); };
    answers[{16, 35}] = drop(invitations);
    answers[{16, 36}] = drop(applications);
    with.answers.world[8] = [this](const Record& request) { return about(vq::num(request, "id")); };
    with.answers.world[9] = [this](const Record& request) {
        // As many zeros as deeds has figures, so both answers have the same shape.
        return vq::num(request, "id") == founded ? Record{{"result", 0}, {"attain", std::vector<int>(14)}} : deeds(request);
    };
}

Record Leagues::rowsOf(const std::set<std::int64_t>& ids)
{
    Record rows = Record::array();
    // A set runs in ascending order, so rows are sorted by id; ids without a league are skipped.
    for (const std::int64_t id : ids)
        if (const League* league = world.league(id)) rows.push_back(leagueRow(world, *league, applications.contains(id)));
    return rows;
}

Record Leagues::batch(std::int64_t after)
{
    constexpr std::size_t most = 10;
    std::set<std::int64_t> ids;
    // Takes the first ten ids above the given one, so asking again with the last id received
    // continues the list. This relies on allLeagues running in ascending order.
    for (const auto& [id, league] : world.allLeagues())
        if (id > after && ids.size() < most) ids.insert(id);
    return {{"result", 0}, {"league", rowsOf(ids)}};
}

Record Leagues::search(const std::string& name)
{
    std::set<std::int64_t> ids;
    for (const auto& [id, league] : world.allLeagues())
        if (league.name.find(name) != std::string::npos) ids.insert(id);
    return {{"result", 0}, {"league", rowsOf(ids)}};
}

Record Leagues::found(const Record& operation)
{
    constexpr int leader = 5;
    const std::string name = vq::text(operation, "name");
    if (world.playersLeague()) return refuse(DONE_ALREADY);
    for (const auto& [id, league] : world.allLeagues())
        if (league.name == name) return refuse(NAME_TAKEN);
    // The player must still be without a league after this call, or enter would refuse the
    // founder.
    League& league = world.found(name);
    founded = league.id;
    league.icon = vq::num(operation, "img");
    league.notice = vq::text(operation, "notice");
    return enter(league.id, leader);
}

Record Leagues::join(std::int64_t id)
{
    const League* league = world.league(id);
    if (world.playersLeague()) return refuse(DONE_ALREADY);
    if (!league) return refuse(NOBODY_THERE);
    // Open leagues take him at once with rank 1; the others only note the application, and a
    // repeated one changes nothing.
    if (!league->approves) return enter(id, 1);
    applications.insert(id);
    return accept();
}

Record Leagues::enter(std::int64_t league, int rank)
{
    if (world.playersLeague()) return refuse(DONE_ALREADY);
    world.setMember(world.player().id, league, rank);
    // The mark is set in the same step that reads it, so leaving and entering again earns no
    // second gift.
    if (std::exchange(city.login["fristLeague"], 1) == 0) {
        constexpr std::int64_t diamonds = 200;
        city.add("gold", diamonds);
        post.deliver(Post::LETTERS, firstAlliance(diamonds));
    }
    // A member has no applications left, but invitations from other leagues stay.
    applications.clear();
    invitations.erase(league);
    return {{"result", 0}, {"id", league}};
}

Record Leagues::about(std::int64_t id)
{
    const League* league = world.league(id);
    if (!league) return refuse(NOBODY_THERE);
    return {{"result", 0}, {"league", {leagueRow(world, *league)}}, {"member", memberRows(world, id)}};
}

}  // namespace standIn
