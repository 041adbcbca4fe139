/*
 * Describes the solo trial to EventScreen: which manager and texts it uses, how its three pages
 * are filled and which events have a usable row. The pages show the score with the deeds that earn
 * points, the rewards for three marks, and the prize of the best rank. Each of them reads the
 * personalEvent row of the event it is given, which isKnown must have accepted before.
 */
#include "ui/activity/soloActivity.h"

#include "dataMgr/activity/soloActivityMgr.h"
#include "game.h"
#include "player.h"
#include "ui/activity/rankRewards.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

const PersonalEventRow& rowOf(const RankedEvent& event)
{
    return *game.data.personalEvent.bySid(event.sid);
}

int textOf(int kind)
{
    constexpr int kills = 9;
    // Kind 9 has a text of its own, while other kinds count on from 5329: kind 2 takes text 5331.
    return kind == kills ? 5529 : 5329 + kind;
}

void showTargets(EventPage& page, const RankedEvent& event)
{
    const PersonalEventRow& row = rowOf(event);
    page.score(5325, 5326, &RankedEvent::perScore, row.points, soloMarks);
    std::vector<EventDeed> deeds;
    addDeeds(deeds, row.type1, textOf(row.type1), row.param1, row.point1);
    addDeeds(deeds, row.type2, textOf(row.type2), row.param2, row.point2);
    page.title(5327);
    page.deeds(deeds, 5615);
    page.note({5328, 5329, 5402});
}

void showRewards(EventPage& page, const RankedEvent& event)
{
    const PersonalEventRow& row = rowOf(event);
    page.title(5336);
    std::size_t number = 0;
    for (const IntList* reward : {&row.reward1, &row.reward2, &row.reward3}) {
        // The number is raised after the read, so points[0] belongs to the card captioned 1.
        const std::int64_t points = row.points[number++];
        page.target(EventRows::itemCard(getStrByID(5335) + std::to_string(number), points, *reward, 5339), &RankedEvent::perScore, points);
    }
}

void showRanks(EventPage& page, const RankedEvent& event)
{
    // The event's row names the table row of rank 1. The number is copied into the button's
    // callback, which passes it on as the start of the whole list.
    const std::int64_t first = rowOf(event).leaderReward;
    page.title(5341);
    if (const GoldRankRow* best = game.data.eventRank.bySid(first))
        page.add(page.rows.card({.caption = vq::format(getStrByID(5342), 1), .aside = getStrByID(5343), .prizes = prizesOf(*best)}));
    page.button(5344, [&page, first] { page.addModalUI(make<UI_activityLeaderReward>(first)); });
}

bool isKnown(std::int64_t sid)
{
    const PersonalEventRow* row = game.data.personalEvent.bySid(sid);
    // showRewards reads points[0] to [2], so a row with fewer marks must not get through.
    return row && row->points.size() == 3;
}

}  // namespace

// Between events the page holds a notice alone, whatever event is passed in.
UI_soloActivity::UI_soloActivity()
    : EventScreen({.mgr = *player.soloActivityMgr, .title = 5496, .event = 5318, .history = 5323, .known = isKnown,
                   .pages = {{5324, showTargets}, {5335, showRewards}, {5340, showRanks}},
                   .idle = [](EventPage& page, const RankedEvent*) { page.notice(5374); },
                   .pastEvents = 5348, .past = {.period = 5318, .players = 5349, .view = 5350, .seconds = true}})
{
}
