#pragma once

#include "dataMgr/activity/eventMgr.h"

#include <optional>
#include <string>
#include <vector>

// An event in which players, alliances or kingdoms collect points. Whatever its kind does not have is 0.
struct RankedEvent : EventWindow {
    globalData::OPEN_STATUS status = globalData::OPEN_STATUS::CLOSE;
    std::int64_t sid = 0;                           // its row in the table of its kind
    std::int64_t perScore = 0, unionScore = 0;      // points of the player, of his alliance
    std::int64_t serverID = 0;                      // the kingdom that the player's own fights
    std::int64_t refreshTime = 0;                   // when elite bosses come next
};

// One that is over, with its rankings.
struct PastEvent : EventWindow {
    struct Rank {
        std::size_t rank = 0;                       // from 1
        std::string name, unionName;                // an alliance has the first only
        std::int64_t kingdom = 0;
        std::int64_t reward = 0;                    // of a player: a row of `eventRank`; of an alliance: one of `unionGift`
    };
    std::int64_t serverID1 = 0, serverID2 = 0;      // of a war
    int winner = 0;                                 // 1 or 2; 0: neither
    std::vector<Rank> players, alliances;           // the best first
};

// What the managers of the ranked events have in common: one event, which the clock opens and closes, and those before it.
class RankedEventMgr : public EventMgr
{
public:
    // How the kinds differ.
    struct Rules {
        int fetch = 0, history = 0;                 // operations
        const char* field = "";                     // of the login's record; empty: it is asked for instead
        void (*tell)() = nullptr;                   // sends the message that goes out with every change
        int opensAfter = 0, closesAfter = 1;        // seconds after its start, its end
        std::int64_t announcedFor = 0;              // seconds before its start; sooner it counts as closed; 0: always
        std::int64_t pollEvery = 0;                 // seconds, while ...
        bool pollsWithoutOne = false;               // ... none is known
        bool pollsAfterOne = false;                 // ... the last one is over
        bool asksAtEnd = false;                     // for the next one, at once
        bool historyAges = false;                   // as long as the last one is over, not just at its end
        bool mayBeNone = false;                     // result 1 says so
        bool wars = false;                          // a row of the history names two kingdoms and their points
        std::size_t playersAt = 0, alliancesAt = 0; // places of the rankings in a row of the history; 0: none
    };
    static constexpr int channel = 23;

    explicit RankedEventMgr(const Rules& rules_) : rules(rules_) {}
    void init() override;
    void initData(const Record& reply) override;
    void heartbeat(std::int64_t dt) override;

    const RankedEvent* getActivity() const { return event ? &*event : nullptr; }
    globalData::OPEN_STATUS getStatus() const override { return event ? event->status : globalData::OPEN_STATUS::CLOSE; }
    std::int64_t getTime() const override;
    const EventWindow* getWindow() const override { return getActivity(); }
    const std::vector<PastEvent>& getHistory() const { return past; }       // the latest first
    bool historyIsFresh() const { return historyFresh; }

    // The answers to the two operations. True: it told what was asked for, be it that there is no event.
    bool takeEvent(const Record& reply);
    bool takeHistory(const Record& reply);
    const Rules rules;

protected:
    void request();
    std::optional<RankedEvent> event;

private:
    void store(const Record& row);
    void change(globalData::OPEN_STATUS status);
    std::vector<PastEvent> past;
    bool historyFresh = false;
    std::int64_t sincePoll = 0;
};
