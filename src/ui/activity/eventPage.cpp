/*
 * Puts an event's page together by appending rows to a single list, in the order in which the
 * methods are called. Rows come either as patterns from EventRows or as text through TableRows,
 * and both write to that list. Rows that depend on the score or the clock register a function
 * through live(), which each heartbeat runs again with the manager's present event. A history is
 * different: past() only queues functions that make rows, and the list asks for them as it needs
 * them.
 */
#include "ui/activity/eventPage.h"

#include "ui/activity/rankRewards.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

// The layout holds two lists for two heights. The one that is not wanted is removed, and the text
// rows must be tied to the list that stays.
EventPage::EventPage(const RankedEventMgr& mgr_, bool belowStrip) : mgr(mgr_)
{
    openPlain("eventPage.json");
    content = &list(belowStrip ? "ListView_belowStrip" : "ListView_rows");
    list(belowStrip ? "ListView_rows" : "ListView_belowStrip").removeFromParent();
    texts = std::make_unique<TableRows>(*content);
}

void EventPage::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (const RankedEvent* event = mgr.getActivity())
        for (const auto& part : parts) part(*event);
}

// Runs the part at once, so that the row is right before the next heartbeat, and then keeps it for
// the later ones. Without an event the row stays as it was made until there is one.
void EventPage::live(std::function<void(const RankedEvent&)> part)
{
    if (const RankedEvent* event = mgr.getActivity()) part(*event);
    parts.push_back(std::move(part));
}

void EventPage::notice(int text)
{
    add(rows.notice(text));
}

void EventPage::title(int text)
{
    texts->title(getStrByID(text));
}

// The ids become one row with a line break between them, so two ids give "first\nsecond" and not
// two rows.
void EventPage::note(std::initializer_list<int> lines)
{
    std::string text;
    for (const int line : lines) text += (text.empty() ? "" : "\n") + getStrByID(line);
    // The local string hides the method of the same name, hence the explicit this.
    this->text(text);
}

void EventPage::text(const std::string& text)
{
    // Drops the columns that deeds() may have set before; they would otherwise apply to this row
    // too.
    texts->setColumns({});
    texts->row({text});
}

void EventPage::deeds(const std::vector<EventDeed>& deeds, int points)
{
    texts->setColumns({{3, Align::left}, {1, Align::right}});
    for (const EventDeed& deed : deeds) texts->row({deed.text, vq::format(getStrByID(points), deed.points)});
}

void EventPage::add(const Ref<Node>& row)
{
    content->append(row);
}

void EventPage::button(int caption, std::function<void()> act)
{
    const Ref<Node> row = rows.make("Panel_button");
    auto& button = row->get<Button>("Button_act");
    button.setCaption(getStrByID(caption));
    onTap(button, std::move(act));
    add(row);
}

// The targets go to Label_target1, Label_target2 and so on, so the layout needs a label for each
// of them. `points` names a field of the record, which lets one method serve different scores. The
// function outlives this call and therefore holds copies of the targets and marks.
void EventPage::score(int time, int caption, Points points, const IntList& targets, const TargetMarks& marks)
{
    const Ref<Node> row = rows.make("Panel_score");
    row->get<Label>("Label_timeCaption").setText(getStrByID(time));
    row->get<Label>("Label_pointsCaption").setText(getStrByID(caption));
    for (std::size_t i = 0; i < targets.size(); ++i) row->get<Label>("Label_target" + std::to_string(i + 1)).setText(targets[i]);
    add(row);
    live([this, row, points, targets, marks](const RankedEvent& event) {
        row->get<Label>("Label_time").setText(vq::datetime::strTime(mgr.getTime()));
        row->get<Label>("Label_points").setText(event.*points);
        row->get<ProgressBar>("ProgressBar_score").setPercent(targetPercent(event.*points, targets, marks));
    });
}

void EventPage::target(EventRows::Card card, Points points, std::int64_t least)
{
    card.target = true;
    const Ref<Node> row = rows.card(card);
    add(row);
    // `state` is a plain pointer into the row, so it is good only as long as the list holds that
    // row. Whoever makes rows removable has to drop their parts as well.
    live([state = &row->get<Image>("Image_state"), points, least](const RankedEvent& event) {
        state->setImage(config.dirUI.common + (event.*points >= least ? "right.png" : "icon_close.png"));
    });
}

// Passing means one point more than the target: for a target of 1000 the mark changes at 1001.
// `targets` needs at least as many entries as there are gifts, because it is read by the same
// index.
void EventPage::gifts(const std::array<int, 3>& gifts, const IntList& targets)
{
    for (std::size_t i = 0; i < gifts.size(); ++i)
        target({.caption = vq::format(getStrByID(11135), i + 1), .aside = vq::format(getStrByID(5614), targets[i]), .prizes = {eventGift(gifts[i])}},
               &RankedEvent::unionScore, targets[i] + 1);
}

// Each queued function copies what it needs, since it runs after this call has returned and the
// caller's events may have changed by then. An event gives its period first, then the kingdoms,
// the alliances and the players.
void EventPage::past(const std::vector<PastEvent>& events, const PastTexts& texts)
{
    std::vector<Row> coming;
    const auto time = [&](std::int64_t moment) {
        const std::string date = vq::datetime::strDate(moment);
        // Cuts from the last colon on, so that a time ending in 12:30:45 ends in 12:30.
        return texts.seconds ? date : date.substr(0, date.rfind(':'));
    };
    for (const PastEvent& event : events) {
        const std::string times = time(event.startTime) + " - " + time(event.endTime);
        coming.emplace_back([this, times, period = texts.period] { return rows.period(getStrByID(period), times); });
        // Without a first kingdom there is no battle of kingdoms to tell of. Otherwise winner 0 is
        // a draw and keeps the order of the record, while 1 puts the first kingdom on top and any
        // other value the second.
        if (event.serverID1 != 0) {
            coming.emplace_back([this, draw = event.winner == 0] { return rows.caption(getStrByID(draw ? 11173 : 11174)); });
            coming.emplace_back([this, event] {
                if (event.winner == 0) return rows.kingdoms({11177, event.serverID1}, {11177, event.serverID2}, false);
                const bool first = event.winner == 1;
                return rows.kingdoms({11175, first ? event.serverID1 : event.serverID2},
                                     {11176, first ? event.serverID2 : event.serverID1}, true);
            });
        }
        const auto shows = [&](int caption, const auto& ranks) { return caption != 0 && (texts.emptyRankings || !ranks.empty()); };
        if (shows(texts.alliances, event.alliances)) ranking<UI_histroyReward>(coming, texts.alliances, texts.view, event.alliances);
        if (shows(texts.players, event.players)) ranking<UI_activityHistoryReward>(coming, texts.players, texts.view, event.players);
    }
    // Numbers count from 1, so number 1 makes coming[0]. Past the end the answer is null instead
    // of a row. The queue moves into the function, which outlives the local one.
    const auto next = [coming = std::move(coming)](int number) {
        const auto place = static_cast<std::size_t>(number - 1);
        return place < coming.size() ? coming[place]() : nullptr;
    };
    constexpr int first = 12, more = 5;
    vq::uiHelper::listViewLoadHelper(*content, next, 0, more)->initShow(first);
}

// Reward is the window that a tap on a rank opens, and it is made from a copy of that rank. The
// definition can stay here because the method is private and past() alone calls it.
template <class Reward>
void EventPage::ranking(std::vector<Row>& coming, int caption, int view, const std::vector<PastEvent::Rank>& ranks)
{
    coming.emplace_back([this, caption] { return rows.caption(getStrByID(caption)); });
    for (const PastEvent::Rank& rank : ranks)
        coming.emplace_back([this, rank, view] {
            const Ref<Node> row = rows.rank(rank, view);
            onTap(row->get("Image_row"), [this, rank] { addModalUI(make<Reward>(rank)); });
            return row;
        });
}
