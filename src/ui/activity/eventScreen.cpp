/*
 * Switches between the present event and the history, and builds a new EventPage for each view.
 * While the event's tab is open, `shown` holds the State that the rows were built from; every
 * heartbeat compares it with the present one and rebuilds them when they differ. The history
 * empties `shown`, which stops that comparison. Scores and countdowns need no rebuild, since the
 * page renews them itself.
 */
#include "ui/activity/eventScreen.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

// `kind` must stay declared before `strip`, whose number of buttons is read from it. The layout
// needs a Panel_strip for that number, such as Panel_strip3 for three pages.
EventScreen::EventScreen(Kind kind_) : kind(std::move(kind_)), strip("Button_page", static_cast<int>(kind.pages.size()), 1)
{
    openPage("activityInfo.json", getStrByID(kind.title));
    widget<Button>("Button_tab1").setCaption(getStrByID(kind.event));
    widget<Button>("Button_tab2").setCaption(getStrByID(kind.history));
    views.wire(*root, [this] {
        if (views.chosen() == 1) showEvent();
        else askForHistory();
    });
    stripPanel = &widget("Panel_strip" + std::to_string(kind.pages.size()));
    for (std::size_t i = 0; i < kind.pages.size(); ++i)
        stripPanel->get<Button>("Button_page" + std::to_string(i + 1)).setCaption(getStrByID(kind.pages[i].caption));
    label("Label_past").setText(getStrByID(kind.pastEvents));
    strip.wire(*stripPanel, [this] { showEvent(); });
    showEvent();
}

void EventScreen::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (shown && shown != state()) showEvent();
}

// An event that the tables lack gives the same empty State as no event. The alliance is part of it
// so that joining or leaving one rebuilds the rows.
EventScreen::State EventScreen::state() const
{
    const RankedEvent* event = kind.mgr.getActivity();
    if (!event || !kind.known(event->sid)) return {};
    return {event->status == globalData::OPEN_STATUS::OPEN, true, event->sid, event->startTime, player.getAlliance()->getUnionID()};
}

void EventScreen::showEvent()
{
    shown = state();
    const std::int64_t start = shown->runs ? shown->start : 0;
    // The exchange also has to run when `startsOver` is false, to keep `begun` current. A rebuild
    // during the same event finds the same start and leaves the chosen page alone.
    if (std::exchange(begun, start) != start && kind.startsOver) strip.choose(*stripPanel, 1);
    const std::size_t chosen = static_cast<std::size_t>(strip.chosen()) - 1;
    show(shown->runs, [&](EventPage& rows) {
        if (shown->runs) kind.pages[chosen].fill(rows, *kind.mgr.getActivity());
        else kind.idle(rows, shown->known ? kind.mgr.getActivity() : nullptr);
    });
}

void EventScreen::askForHistory()
{
    if (kind.mgr.historyIsFresh()) return showHistory();
    const auto answered = [this](const Record& reply) {
        // The manager takes the reply before the tab is looked at, so it has the history even if
        // the player has gone back to the event.
        if (kind.mgr.takeHistory(reply) && isValid() && views.chosen() == 2) showHistory();
    };
    operate(nullptr, RankedEventMgr::channel, kind.mgr.rules.history, Record::object(), answered, answered);
}

void EventScreen::showHistory()
{
    shown.reset();
    // The strip's place is kept free for Panel_past. show() sets both panels the other way round,
    // so their visibility has to be put right after it.
    show(true, [this](EventPage& rows) { rows.past(kind.mgr.getHistory(), kind.past); });
    stripPanel->setVisible(false);
    widget("Panel_past").setVisible(true);
}

// Replaces the page as a whole, and with it the functions that its rows had registered. `fill`
// runs at once, before the page joins the screen.
void EventScreen::show(bool belowStrip, const std::function<void(EventPage&)>& fill)
{
    stripPanel->setVisible(belowStrip);
    widget("Panel_past").setVisible(false);
    if (page) removeChildUI(page.get());
    page = make<EventPage>(kind.mgr, belowStrip);
    fill(*page);
    addChildUI(page);
}
