/*
 * Describes the war of the kingdoms to EventScreen by its manager, text numbers, page functions
 * and a test for usable table rows. Each page function is handed an event and fills an EventPage;
 * those that need scores or rewards look up the event's kingEvent row. They use that row
 * unchecked, so an event has to pass isKnown first. A separate pop-up lists the full rules from a
 * fixed table of text numbers.
 */
#include "ui/activity/kingdomActivity.h"

#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/serverMgr.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "scene/kingdomMap.h"
#include "ui/activity/rankRewards.h"
#include "ui/common/askToJoin.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

// The event's sid must have a row, since the result of the lookup is dereferenced at once.
const KingEventRow& rowOf(const RankedEvent& event)
{
    return *game.data.kingEvent.bySid(event.sid);
}

void showRules(EventPage& page, const RankedEvent& event)
{
    constexpr int deedTexts = 11152;
    const KingEventRow& row = rowOf(event);
    page.title(11108);
    page.add(page.rows.kingdoms({0, player.serverMgr->getMyServerID()}, {0, event.serverID}, false));
    // The server's number is copied into the callback, because the tap comes after this function
    // has returned.
    page.button(11109, [enemy = event.serverID] { kingdomMap::visit(kingdomGrid::fortress, enemy); });
    page.title(11104);
    page.note({11110, 11111});
    page.button(11112, [&page] { page.addModalUI(make<UI_explain2>()); });
    std::vector<EventDeed> deeds;
    // The target number also selects the deed's text: target 3 takes text 11155.
    addDeeds(deeds, row.target1, deedTexts + row.target1, row.type1, row.score1);
    addDeeds(deeds, row.target2, deedTexts + row.target2, row.type2, row.score2);
    addDeeds(deeds, row.target3, deedTexts + row.target3, row.type3, row.score3);
    page.title(11113);
    page.note({11114});
    page.deeds(deeds, deedTexts);
}

void showMyTargets(EventPage& page, const RankedEvent& event)
{
    const KingEventRow& row = rowOf(event);
    page.score(11132, 11131, &RankedEvent::perScore, row.soloTarget, groupMarks);
    page.title(11134);
    std::size_t number = 0;
    for (const IntList* reward : {&row.soloReward1, &row.soloReward2, &row.soloReward3}) {
        // The index is used before it is raised, so the first round reads soloTarget[0] and then
        // captions the card with 1.
        const std::int64_t points = row.soloTarget[number++];
        // The card gets the points themselves and page.target gets one more: 500 on the card goes
        // with 501.
        page.target(EventRows::itemCard(vq::format(getStrByID(11135), number), points, *reward, 11145), &RankedEvent::perScore, points + 1);
    }
    page.title(11138);
    page.note({11139});
    // Without a row for the best rank the card is left out, but the button below stays.
    if (const GoldRankRow* best = game.data.k_eventRank_e.bySid(row.soloRank))
        page.add(page.rows.card({.caption = getStrByID(11140), .prizes = prizesOf(*best)}));
    page.button(11142, [&page] { page.addModalUI(make<UI_soloRankRewards>()); });
}

void showAllianceTargets(EventPage& page, const RankedEvent& event)
{
    // Union ID 0 means that the player has no alliance. The page then ends after a notice and a
    // button to the alliance browser, and no scores are read.
    if (player.getAlliance()->getUnionID() == 0) {
        page.notice(11181);
        return page.button(11182, [&page] { openAllianceBrowser(page); });
    }
    const KingEventRow& row = rowOf(event);
    page.score(11132, 11143, &RankedEvent::unionScore, row.unionTarget, groupMarks);
    page.title(11144);
    page.gifts({row.unionReward1, row.unionReward2, row.unionReward3}, row.unionTarget);
    page.title(11138);
    page.note({11146});
    if (const GiftRankRow* best = game.data.k_eventRank_a.bySid(row.unionRank))
        page.add(page.rows.card({.caption = getStrByID(11140), .prizes = {eventGift(best->award)}}));
    page.button(11142, [&page] { page.addModalUI(make<UI_rankingDetail>(true)); });
}

void showKingdomTargets(EventPage& page, const RankedEvent&)
{
    page.title(11147);
    page.note({11148});
    page.title(11149);
    page.note({11150});
}

bool isKnown(std::int64_t sid)
{
    // Three entries are required in both lists: showMyTargets reads soloTarget[0] to [2], and the
    // alliance page pairs three gifts with unionTarget. A sid without a row is refused before its
    // lists are touched.
    const KingEventRow* row = game.data.kingEvent.bySid(sid);
    return row && row->soloTarget.size() == 3 && row->unionTarget.size() == 3;
}

}  // namespace

// The idle page may get a null event: it shows the rules when there is an event to tell of and a
// notice when there is none.
UI_kingdomActivity::UI_kingdomActivity()
    : EventScreen({.mgr = *player.kingdomActivityMgr, .title = 11101, .event = 11102, .history = 11103, .known = isKnown,
                   .pages = {{11104, showRules}, {11105, showMyTargets}, {11106, showAllianceTargets}, {11107, showKingdomTargets}},
                   .idle = [](EventPage& page, const RankedEvent* event) { event ? showRules(page, *event) : page.notice(11172); },
                   .pastEvents = 11151, .past = {.period = 11101, .players = 11180, .alliances = 11178, .view = 11179}, .startsOver = true})
{
}

UI_explain2::UI_explain2()
{
    addChildUI(make<UI_popFrame2>(getStrByID(11104)));
    openPlain("activityReward.json");
    label("Label_text").setText(getStrByID(11115));
    TableRows rows(list("ListView_rewards"));
    // Each section is a title followed by its lines, so 11116 heads five of them. Being static,
    // the table is built once, at the first opening.
    static const struct { int title; std::vector<int> lines; } sections[] = {
        {11116, {11117, 11184, 11185, 11186, 11187}}, {11118, {11119}}, {11120, {11121}}, {11122, {11123}},
        {11124, {11125, 11126, 11127, 11128}}, {11129, {11130}}};
    for (const auto& section : sections) {
        rows.title(getStrByID(section.title));
        for (const int line : section.lines) rows.row({getStrByID(line)});
    }
}
