/*
 * Keeps the list of prisoners, the one execution and the wait between attempts to win a hero over,
 * and sends PRISON_MGR when they change. Requests about one hero pass through requestFor and
 * request to the shared `asking`. State changes when a reply succeeds, not when the request
 * leaves; heartbeat then ends whatever has run out.
 */
#include "playerData/prisonMgr.h"

#include "vq/msgCenter.h"

#include <algorithm>

PrisonMgr prisonMgr;

namespace {

// These numbers go to the server as the type of the operation, so they must keep their values.
enum Operation { LIST = 1, FREE, KILL, INDUCE };

Prisoner prisoner(const Record& row)
{
    // The counter outlives both init() and a new list. A hero who is listed again gets a new
    // localID, and one kept from the former list finds nobody.
    static std::int64_t lastID = 0;
    return {
        .localID = ++lastID,
        .name = vq::text(row, std::size_t{0}), .ownerName = vq::text(row, 1), .unionName = vq::text(row, 2),
        .ownerID = vq::num(row, 3), .id = vq::num(row, 4), .sid = vq::num(row, 5), .lv = vq::num(row, 6),
        .leaves = EndTime::in(vq::num(row, 7)),
        .tatoalLoyalty = vq::num(row, 8), .loyalty = vq::num(row, 9),
    };
}

}  // namespace

const Prisoner* PrisonMgr::getHeroByLocalID(std::int64_t localID) const
{
    const auto found = std::ranges::find(heroes, localID, &Prisoner::localID);
    return found == heroes.end() ? nullptr : &*found;
}

void PrisonMgr::remove(std::int64_t localID)
{
    const auto found = std::ranges::find(heroes, localID, &Prisoner::localID);
    if (found == heroes.end()) return;
    // The message carries a pointer, so he is moved out before the erase and lives until this
    // method returns. Listeners must not keep the pointer.
    const Prisoner gone = std::move(*found);
    heroes.erase(found);
    vq::sendMsg<MSG::PRISON_MGR>({.type = GONE, .hero = &gone});
}

void PrisonMgr::heartbeat()
{
    if (execution.ends.over()) {
        // He has to be looked up before `ends` is cleared, because awaits() needs it set. ownerID
        // and id stay behind as those of the last one.
        const auto executed = std::ranges::find_if(heroes, [&](const Prisoner& hero) { return execution.awaits(hero); });
        execution.ends = {};
        if (executed != heroes.end()) remove(executed->localID);
        vq::sendMsg<MSG::PRISON_MGR>({.type = EXECUTION, .cd = &execution});
    }
    if (induceCD.over()) {
        induceCD = {};
        vq::sendMsg<MSG::PRISON_MGR>({.type = COOLDOWN});
    }
    // remove() erases from the list that this loop walks through, so the loop must be left at
    // once.
    for (const Prisoner& hero : heroes)
        if (hero.leaves.over()) return remove(hero.localID);            // one a beat; the others wait for the next
}

// --- requests

bool PrisonMgr::request(int type, Record fields, const ShowLoading& showLoading, OnSuccess onSuccess)
{
    return asking.send(vq::operation(12, type, std::move(fields)), std::move(onSuccess), showLoading);
}

bool PrisonMgr::requestFor(int type, std::int64_t localID, const ShowLoading& showLoading, OnSuccess onSuccess)
{
    const Prisoner* hero = getHeroByLocalID(localID);
    // The field "id" carries the owner and "sid" the hero's own id, not his sid of the hero table.
    // A hero who is not in the list gives false and sends nothing.
    return hero && request(type, {{"id", hero->ownerID}, {"sid", hero->id}}, showLoading, std::move(onSuccess));
}

bool PrisonMgr::getHero(const ShowLoading& showLoading)
{
    return request(LIST, Record::object(), showLoading, [this](const Record& reply) { takeList(reply); });
}

void PrisonMgr::takeList(const Record& reply)
{
    // prisoner() reads places 0 to 9; shorter rows are skipped.
    constexpr std::size_t complete = 10;
    heroes.clear();
    for (const Record& row : vq::at(reply, "impri"))
        if (row.is_array() && row.size() >= complete) heroes.push_back(prisoner(row));
    const Record &times = vq::at(reply, "cd"), &condemned = vq::at(reply, "kill");
    execution.ends = EndTime::in(vq::num(times, std::size_t{0}));
    execution.total_cd = vq::num(times, 1);
    // Without both arrays the ids of the former execution stay.
    if (times.is_array() && condemned.is_array()) {
        execution.ownerID = vq::num(condemned, std::size_t{0});
        execution.id = vq::num(condemned, 1);
    }
    induceCD = EndTime::in(vq::num(reply, "surrender_cd"));
    vq::sendMsg<MSG::PRISON_MGR>({.type = LISTED});
}

bool PrisonMgr::freeHero(std::int64_t localID, const ShowLoading& showLoading)
{
    return requestFor(FREE, localID, showLoading, [this, localID](const Record&) { remove(localID); });
}

bool PrisonMgr::killHero(std::int64_t localID, const ShowLoading& showLoading)
{
    return requestFor(KILL, localID, showLoading, [this, localID](const Record& reply) {
        // He is looked up again, since the list may have changed while the request was on its way.
        const Prisoner* hero = getHeroByLocalID(localID);
        if (!hero) return;
        const std::int64_t seconds = vq::num(reply, "cd");
        // The prisoner stays in the list until heartbeat finds the execution over.
        execution = {.ends = EndTime::in(seconds), .total_cd = seconds, .ownerID = hero->ownerID, .id = hero->id};
        vq::sendMsg<MSG::PRISON_MGR>({.type = EXECUTION, .cd = &execution});
    });
}

bool PrisonMgr::induceHero(std::int64_t localID, const ShowLoading& showLoading)
{
    return requestFor(INDUCE, localID, showLoading, [this, localID](const Record& reply) {
        induceCD = EndTime::in(vq::num(reply, "surrender_cd"));
        // State 0 means that he was won over: he then leaves the list, otherwise his remaining
        // loyalty is updated.
        const bool won = vq::num(reply, "state", 1) == 0;
        const auto hero = std::ranges::find(heroes, localID, &Prisoner::localID);
        if (won) {
            remove(localID);
        } else if (hero != heroes.end()) {
            hero->loyalty = vq::num(reply, "loyalness");
            vq::sendMsg<MSG::PRISON_MGR>({.type = LOYALTY, .hero = &*hero});
        }
        // The wait begins after success and failure alike, so it is told in both cases.
        vq::sendMsg<MSG::PRISON_MGR>({.type = COOLDOWN});
    });
}
