/*
 * Registers the alliance operations a client can send and carries them out on World. Most go
 * through add(), which wraps a short action in one gate: the player must have a league and a rank
 * that holds the named right. The action returns a refusal code or 0, and on 0 the wrapper marks
 * the league and its members as changed. Three lookups, 23, 29 and 30, go in without that gate.
 * Applicants are kept in World and invitations in this class, where pass() later turns them into
 * memberships.
 */
#include "server/officers.h"

#include "server/leagueRecords.h"

#include <ranges>

namespace standIn {

Officers::Officers(const Surroundings& with) : city(with.city), world(with.world), answers(with.answers)
{
    const auto lordOf = [](const Record& operation) { return vq::num(operation, "id"); };
    // Serves the set of applicants and the map of invitations alike, since both erase by key and
    // return how many went. The container is held by reference and has to outlive the handler.
    const auto drop = [lordOf](auto& from) {
        return [&from, lordOf](League&, const Record& operation) { return from.erase(lordOf(operation)) > 0 ? 0 : NOBODY_THERE; };
    };
    add(3, "apply", [this, lordOf](League& league, const Record& operation) { return admit(league, lordOf(operation)); });
    add(33, "apply", drop(world.applicants));
    add(17, "invite", [this, lordOf](League&, const Record& operation) { return invite(lordOf(operation)); });
    add(34, "invite", drop(invited));
    add(4, "exit", [this](League&, const Record&) {
        world.setMember(world.player().id, 0, 0);
        return 0;
    });
    add(5, "dissovle", [this](League& league, const Record&) {
        world.disband(league.id);
        return 0;
    });
    add(6, "kick", [this](League&, const Record& operation) { return expel(operation); });
    add(8, "transfer", [this](League&, const Record& operation) { return handOver(operation); });
    add(9, "promote", [this](League&, const Record& operation) { return setRank(operation); });
    add(7, "changeName", [this](League& league, const Record& operation) { return rename(league, operation); });
    add(11, "changeInvite", [](League& league, const Record& operation) {
        league.approves = vq::num(operation, "param") == 0;
        return 0;
    });
    add(12, "changeDesc", [](League& league, const Record& operation) {
        league.notice = vq::text(operation, "msg");
        return 0;
    });
    add(13, "changeAnnounce", [](League& league, const Record& operation) {
        league.announcement = vq::text(operation, "msg");
        return 0;
    });
    add(14, "changeIcon", [this](League& league, const Record& operation) { return changeIcon(league, operation); });
    add(61, "language", [](League& league, const Record& operation) {
        league.language = static_cast<int>(vq::num(operation, "langID"));
        return 0;
    });
    auto& operations = answers.operations;
    operations[{16, 23}] = [this](const Record& operation) { return findPlayer(operation); };
    operations[{16, 29}] = [this](const Record&) { return players({std::views::keys(invited).begin(), std::views::keys(invited).end()}); };
    operations[{16, 30}] = [this](const Record&) { return players(world.applicants); };
}

// The handler keeps right as a view, so the text must live as long as the handler does; the
// literals above do.
void Officers::add(int type, std::string_view right, Act act)
{
    answers.operations[{16, type}] = [this, right, act = std::move(act)](const Record& operation) {
        League* league = world.playersLeague();
        if (!league) return refuse(NO_MEMBER);
        const AllienceRankRow* rank = ranks->bySid(world.player().rank);
        if (!rank || !rank->may(right)) return refuse(RANK_TOO_LOW);
        // Copied before the action runs, because the league may no longer exist after a disband.
        const std::int64_t id = league->id;
        if (const int refusal = act(*league, operation)) return refuse(refusal);
        if (city.stock("league") == id) {
            city.changes["league"] = 1;
            city.changes["member"] = 1;
        }
        return accept();
    };
}

// The invitation is dated now, so pass() lets Aldous join 90 seconds from here at the earliest.
void Officers::furnishMember()
{
    for (const char* name : {"Petra", "Corin", "Sigrun"}) world.applicants.insert(world.lord(name).id);
    invited.emplace(world.lord("Aldous").id, city.now());
}

// Who is invited thinks it over and joins.
void Officers::pass()
{
    constexpr std::int64_t thinks = 90;
    const std::int64_t league = city.stock("league");
    // The condition also does the joining. An invitation from 1000 stays at 1089 and is settled at
    // 1090, even if the lord has found another league meanwhile. While the player has no league it
    // keeps waiting.
    std::erase_if(invited, [&](const auto& invitation) {
        const auto& [lord, since] = invitation;
        if (league == 0 || since + thinks > city.now()) return false;
        if (world.lord(lord).league == 0) {
            world.setMember(lord, league, 1);
            city.changes["league"] = 1;
            city.changes["member"] = 1;
        }
        return true;
    });
}

int Officers::rename(League& league, const Record& operation)
{
    constexpr std::int64_t charter = 20354;
    const std::string name = vq::text(operation, "name");
    // Checked before the charter is taken, so a name in use costs nothing. The league's own name
    // passes.
    for (const auto& [id, other] : world.allLeagues())
        if (other.name == name && id != league.id) return NAME_TAKEN;
    if (const int refusal = city.takeItem(*items->bySid(charter), vq::num(operation, "gold"))) return refusal;
    league.name = name;
    league.tag = World::tagFor(name);
    return 0;
}

int Officers::changeIcon(League& league, const Record& operation)
{
    constexpr std::int64_t price = 100;
    if (!city.payGold(price)) return NO_DIAMONDS;
    league.icon = vq::num(operation, "msg");
    return 0;
}

// --- members. Only lower ranks can be touched.

int Officers::expel(const Record& operation)
{
    const Lord& member = world.lord(vq::num(operation, "id"));
    if (member.league != city.stock("league")) return NOBODY_THERE;
    // Equal ranks are refused too, which also keeps the player from kicking himself.
    if (member.rank >= world.player().rank) return RANK_TOO_LOW;
    world.setMember(member.id, 0, 0);
    return 0;
}

int Officers::setRank(const Record& operation)
{
    const Lord& member = world.lord(vq::num(operation, "id"));
    const auto rank = static_cast<int>(vq::num(operation, "lv"));
    if (member.league != city.stock("league")) return NOBODY_THERE;
    // Both the old and the new rank must lie below the player's own. At rank 4 he can move a
    // member from 2 to 3, but not from 3 to 4, nor from 4 down to 1.
    if (std::max(member.rank, rank) >= world.player().rank || rank < 1) return RANK_TOO_LOW;
    world.setMember(member.id, member.league, rank);
    return 0;
}

int Officers::handOver(const Record& operation)
{
    constexpr int leader = 5;
    const Lord &member = world.lord(vq::num(operation, "id")), &me = world.player();
    // Naming himself has to fail: the second setMember would put the new leader straight back to
    // rank 1.
    if (member.league != me.league || member.id == me.id) return NOBODY_THERE;
    world.setMember(member.id, member.league, leader);
    world.setMember(me.id, me.league, 1);
    return 0;
}

// --- recruits

int Officers::admit(League& league, std::int64_t lord)
{
    // Erasing doubles as the check that the lord has applied, so a second request for him finds
    // nobody.
    if (world.applicants.erase(lord) == 0) return NOBODY_THERE;
    world.setMember(lord, league.id, 1);
    return 0;
}

int Officers::invite(std::int64_t lord)
{
    if (lord <= 0) return NOBODY_THERE;
    // For a lord invited already, emplace changes nothing, so his waiting time does not start
    // again.
    if (world.lord(lord).league != 0 || !invited.emplace(lord, city.now()).second) return DONE_ALREADY;
    return 0;
}

Record Officers::players(const std::set<std::int64_t>& ids)
{
    Record rows = Record::array();
    for (const std::int64_t id : ids) rows.push_back(playerRow(world.lord(id)));
    return {{"result", 0}, {"member", rows}};
}

Record Officers::findPlayer(const Record& operation)
{
    const Lord* lord = world.find(vq::text(operation, "name"));
    if (!lord) return refuse(NOBODY_THERE);
    Record reply{{"result", 0}, {"id", lord->id}, {"name", lord->name}, {"img", std::to_string(lord->head)}, {"msg", lord->sign},
                 {"power", lord->power}, {"num", lord->kills}};
    if (lord->league != 0) reply["league"] = lord->league;
    return reply;
}

}  // namespace standIn
