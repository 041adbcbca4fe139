#pragma once

#include "ui/activity/eventPage.h"
#include "ui/common/tabs.h"

#include <functional>
#include <optional>

// The screen of a ranked event: what runs now, on several pages as long as it does, and what has been. It follows the
// event, which may begin and end meanwhile.
class EventScreen : public UI
{
public:
    void heartbeat(double dt) override;

protected:
    struct Page {
        int caption;
        void (*fill)(EventPage& page, const RankedEvent& event);
    };
    // What the screens differ in. Texts are ids.
    struct Kind {
        RankedEventMgr& mgr;
        int title, event, history;                  // of the screen and its two tabs
        bool (*known)(std::int64_t sid);            // the tables have such an event
        std::vector<Page> pages;                    // three or four
        void (*idle)(EventPage& page, const RankedEvent* event);    // instead of them while none runs; it may be none at all
        int pastEvents;                             // over the history
        PastTexts past;
        bool startsOver = false;                    // every new event begins with the first page
    };
    explicit EventScreen(Kind kind);

private:
    // What decides which rows there are.
    struct State {
        bool runs = false, known = false;           // known: there is an event, be it still to come or over
        std::int64_t sid = 0, start = 0, alliance = 0;
        bool operator==(const State&) const = default;
    };
    State state() const;
    void showEvent();
    void askForHistory();
    void showHistory();
    void show(bool belowStrip, const std::function<void(EventPage&)>& fill);

    const Kind kind;
    Tabs views{"Button_tab", 2, 1};
    Tabs strip;
    Ref<Node> stripPanel;
    Ref<EventPage> page;
    std::optional<State> shown;                     // none: the history
    std::int64_t begun = 0;                         // when the event on the pages did; 0: none runs
};
