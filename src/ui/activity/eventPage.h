#pragma once

#include "playerData/eventTargets.h"
#include "ui/activity/eventRows.h"
#include "ui/common/tableRows.h"
#include "ui/ui.h"

#include <array>

// Over the events of a history. Texts are ids.
struct PastTexts {
    int period;                                     // over every event
    int players, alliances;                         // over its rankings; 0: it has none of that kind
    int view;                                       // on every rank
    bool seconds = false;                           // in its times
    bool emptyRankings = true;                      // also have their caption
};

// A page of an event's screen: rows below each other. Texts are ids.
class EventPage : public UI
{
public:
    EventPage(const RankedEventMgr& mgr, bool belowStrip);
    void heartbeat(double dt) override;             // scores and countdowns follow the manager's record

    void notice(int text);                          // there is nothing else to show
    void title(int text);
    void note(std::initializer_list<int> lines);
    void text(const std::string& text);
    void deeds(const std::vector<EventDeed>& deeds, int points);    // `points` puts words around a number
    void add(const Ref<Node>& row);
    void button(int caption, std::function<void()> act);

    // The time left, and the points on their way to the targets.
    using Points = std::int64_t RankedEvent::*;
    void score(int time, int caption, Points points, const IntList& targets, const TargetMarks& marks);
    // What a target brings. It counts as reached from `least` points on.
    void target(EventRows::Card card, Points points, std::int64_t least);

    void gifts(const std::array<int, 3>& gifts, const IntList& targets);   // the same for an alliance, which has to pass them

    void past(const std::vector<PastEvent>& events, const PastTexts& texts);    // more of them as the player scrolls

    const EventRows rows;

private:
    using Row = std::function<Ref<Node>()>;
    template <class Reward>
    void ranking(std::vector<Row>& coming, int caption, int view, const std::vector<PastEvent::Rank>& ranks);
    void live(std::function<void(const RankedEvent&)> part);
    const RankedEventMgr& mgr;
    ListView* content = nullptr;
    std::unique_ptr<TableRows> texts;
    std::vector<std::function<void(const RankedEvent&)>> parts;
};
