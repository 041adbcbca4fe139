/*
 * Describes the alliance trial to EventScreen, with its manager, texts, pages and a test for
 * usable events. The pages work from the allienceEvent row of the event they get: the alliance's
 * score and deeds, the gifts for three marks, and the gift of the best rank. The members' page has
 * just a title.
 */
#include "ui/activity/unionActivity.h"

#include "dataMgr/activity/unionActivityMgr.h"
#include "game.h"
#include "player.h"
#include "ui/activity/rankRewards.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

// Dereferences the lookup without a check, which holds for events that isKnown has accepted.
const AllienceEventRow& rowOf(const RankedEvent& event)
{
    return *game.data.allienceEvent.bySid(event.sid);
}

void showTargets(EventPage& page, const RankedEvent& event)
{
    constexpr int deedTexts = 5620;
    const AllienceEventRow& row = rowOf(event);
    page.score(5608, 5609, &RankedEvent::unionScore, row.points, groupMarks);
    std::vector<EventDeed> deeds;
    // The deed's type selects its text, counted from 5620: type 4 takes text 5624.
    addDeeds(deeds, row.type1, deedTexts + row.type1, row.param1, row.point1);
    addDeeds(deeds, row.type2, deedTexts + row.type2, row.param2, row.point2);
    page.title(5610);
    page.deeds(deeds, 5615);
    page.note({5611, 5612, 5613});
}

void showRewards(EventPage& page, const RankedEvent& event)
{
    const AllienceEventRow& row = rowOf(event);
    page.title(5616);
    page.note({5617});
    // Gifts and marks go together by position, the first reward with the first entry of points.
    page.gifts({row.reward1, row.reward2, row.reward3}, row.points);
}

void showRanks(EventPage& page, const RankedEvent& event)
{
    page.title(5644);
    // The row's leaderReward is the sid of the best rank; if the table lacks it, the page goes
    // without the card.
    if (const GiftRankRow* best = game.data.unionActRank.bySid(rowOf(event).leaderReward))
        page.add(page.rows.card({.caption = vq::format(getStrByID(5649), 1), .aside = getStrByID(5646), .prizes = {eventGift(best->award)}}));
    // False selects unionActRank, the table that the card above reads, too.
    page.button(5647, [&page] { page.addModalUI(make<UI_rankingDetail>(false)); });
}

// Nobody asks the server for their points yet.
void showMembers(EventPage& page, const RankedEvent&)
{
    page.title(5650);
}

bool isKnown(std::int64_t sid)
{
    const AllienceEventRow* row = game.data.allienceEvent.bySid(sid);
    // Exactly three marks are required, one for each gift that showRewards hands over.
    return row && row->points.size() == 3;
}

}  // namespace

UI_unionActivity::UI_unionActivity()
    : EventScreen({.mgr = *player.unionActivityMgr, .title = 5659, .event = 5601, .history = 5602, .known = isKnown,
                   .pages = {{5603, showTargets}, {5604, showRewards}, {5605, showRanks}, {5606, showMembers}},
                   .idle = [](EventPage& page, const RankedEvent*) { page.notice(11172); },
                   .pastEvents = 5656, .past = {.period = 5651, .alliances = 5652, .view = 5654, .emptyRankings = false}})
{
}
