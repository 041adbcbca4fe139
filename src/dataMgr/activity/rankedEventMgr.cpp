/*
 * Keeps one current event and the list of past ones, steered by the Rules of its kind. A record
 * from the login or from an answer goes through store(), which fixes the status once; from then on
 * heartbeat() moves it from NOT_OPEN to OPEN to CLOSE by the server's clock. While closed, the
 * heartbeat polls for a successor if the rules want it. Status changes and new records are
 * announced through rules.tell().
 */
#include "dataMgr/activity/rankedEventMgr.h"

#include "player.h"
#include "vq/httpCmd.h"

#include <algorithm>

using globalData::OPEN_STATUS;

namespace {

// Unlike EventWindow::stateAt(), this still counts the second of endTime as OPEN. With
// announcedFor 259200, a start 300000 seconds away gives CLOSE, one 200000 away NOT_OPEN.
OPEN_STATUS stateOf(const RankedEvent& event, std::int64_t announcedFor, std::int64_t now)
{
    if (event.endTime < now) return OPEN_STATUS::CLOSE;
    if (event.startTime <= now) return OPEN_STATUS::OPEN;
    return announcedFor > 0 && event.startTime - now > announcedFor ? OPEN_STATUS::CLOSE : OPEN_STATUS::NOT_OPEN;
}

// Of a player: name, alliance, kingdom, reward; an alliance's row lacks the second.
std::vector<PastEvent::Rank> readRanks(const Record& row, std::size_t place, bool players)
{
    const std::size_t shift = players ? 1 : 0;
    std::vector<PastEvent::Rank> ranks;
    const Record& rows = place > 0 ? vq::at(row, place) : Record();
    for (std::size_t i = 0; rows.is_array() && i < rows.size(); ++i) {
        const Record& each = rows[i];
        if (!each.is_array() || each.size() < 3 + shift) continue;
        // The rank is the place in the server's list, so a skipped malformed row leaves a gap
        // instead of moving the later ones up.
        ranks.push_back({i + 1, vq::text(each, 0), players ? vq::text(each, 1) : "", vq::num(each, 1 + shift), vq::num(each, 2 + shift)});
    }
    return ranks;
}

}  // namespace

void RankedEventMgr::init()
{
    event.reset();
    past.clear();
    historyFresh = false;
    sincePoll = 0;
}

void RankedEventMgr::initData(const Record& reply)
{
    if (!*rules.field) request();
    else if (vq::has(reply, rules.field)) store(vq::at(reply, rules.field));
}

void RankedEventMgr::heartbeat(std::int64_t dt)
{
    const std::int64_t now = player.getServerTime();
    switch (getStatus()) {
    case OPEN_STATUS::NOT_OPEN:
        if (event->startTime + rules.opensAfter <= now) change(OPEN_STATUS::OPEN);
        break;
    case OPEN_STATUS::OPEN:
        if (event->endTime + rules.closesAfter > now) break;
        historyFresh = false;
        // The first poll after the end then comes a full pollEvery later.
        sincePoll = 0;
        if (rules.asksAtEnd) request();
        change(OPEN_STATUS::CLOSE);
        break;
    case OPEN_STATUS::CLOSE:
        // This repeats with every beat, so a history fetched meanwhile counts as fresh only until
        // the next one.
        if (event && rules.historyAges) historyFresh = false;
        if (event ? !rules.pollsAfterOne : !rules.pollsWithoutOne) break;
        if ((sincePoll += dt) < rules.pollEvery) break;
        sincePoll = 0;
        request();
        break;
    }
}

void RankedEventMgr::request()
{
    vq::sendOperation(channel, rules.fetch, Record::object(), [this](const Record& reply) { takeEvent(reply); });
}

// A missing result counts as a failure. Any failure leaves the known event untouched, except
// result 1 where the rules allow that there is none.
bool RankedEventMgr::takeEvent(const Record& reply)
{
    constexpr int none = 1;
    const std::int64_t result = vq::num(reply, "result", -1);
    if (result == 0) {
        store(reply);
    } else if (result == none && rules.mayBeNone) {
        event.reset();
        rules.tell();
    } else {
        return false;
    }
    return true;
}

void RankedEventMgr::store(const Record& row)
{
    event.emplace();
    event->startTime = vq::num(row, "time");
    event->endTime = vq::num(row, "cd");
    event->status = stateOf(*event, rules.announcedFor, player.getServerTime());
    event->sid = vq::num(row, "sid");
    event->perScore = vq::num(row, "perScore");
    event->unionScore = vq::num(row, "leaScore");
    event->serverID = vq::num(row, "serverID");
    event->refreshTime = vq::num(row, "cd1");
    rules.tell();
}

void RankedEventMgr::change(OPEN_STATUS status)
{
    // Needs an event: the heartbeat calls this only from NOT_OPEN and OPEN, which a manager
    // without one never reports.
    event->status = status;
    rules.tell();
}

std::int64_t RankedEventMgr::getTime() const
{
    return event ? event->secondsLeft(event->status, player.getServerTime()) : 0;
}

bool RankedEventMgr::takeHistory(const Record& reply)
{
    if (vq::num(reply, "result", -1) != 0) {
        // Result 0 has been ruled out here, so this can only clear the event, never store one.
        takeEvent(reply);                           // there may be none any more
        return false;
    }
    past.clear();
    for (const Record& row : vq::at(reply, "RANK")) {
        PastEvent& each = past.emplace_back();
        each.startTime = vq::num(row, 0);
        each.endTime = vq::num(row, 1);
        // A place of 0 in the rules yields an empty ranking.
        each.players = readRanks(row, rules.playersAt, true);
        each.alliances = readRanks(row, rules.alliancesAt, false);
        if (!rules.wars) continue;
        each.serverID1 = vq::num(row, 2);
        each.serverID2 = vq::num(row, 3);
        const std::int64_t score1 = vq::num(row, 4), score2 = vq::num(row, 5);
        // Points of 300 to 200 give 1, 200 to 300 give 2, a draw 0.
        each.winner = score1 == score2 ? 0 : score1 > score2 ? 1 : 2;
    }
    std::ranges::stable_sort(past, std::greater(), &PastEvent::startTime);
    historyFresh = true;
    return true;
}
