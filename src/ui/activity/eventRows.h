#pragma once

#include "dataMgr/activity/rankedEventMgr.h"
#include "engine/widgets.h"
#include "playerData/reward.h"
#include "vq/tables/cells.h"

struct GoldRankRow;

Reward eventGift(int gift);                         // an event's gift id
std::vector<Reward> prizesOf(const GoldRankRow& rank);

// The time that an event has left, and its share of the whole, on the row of a list. Without a window the bar is empty.
void showEventTime(engine::Label& time, engine::ProgressBar& bar, std::int64_t left, const EventWindow* window);

std::string kingdomOrNumber(std::int64_t sid);        // a kingdom that the server list lacks: its number

// The rows that the screens of the ranked events are put together from, in points of a layout.
class EventRows
{
public:
    EventRows();
    engine::Ref<engine::Node> make(const char* pattern) const;

    // A caption with prizes below it.
    struct Card {
        std::string caption, aside;                 // on the left and on the right
        std::vector<Reward> prizes;
        int worthCaption = 0;                       // 0: nothing about their worth in diamonds
        std::int64_t worth = 0;
        bool target = false;                        // tells in Image_state whether it is reached
    };
    static Card itemCard(std::string caption, std::int64_t points, const IntList& reward, int worthCaption);   // item, count
    engine::Ref<engine::Node> card(const Card& card) const;
    engine::Ref<engine::Node> caption(const std::string& text) const;
    engine::Ref<engine::Node> notice(int text) const;   // there is nothing else to show

    // --- of a past event
    engine::Ref<engine::Node> period(const std::string& title, const std::string& times) const;
    engine::Ref<engine::Node> rank(const PastEvent::Rank& rank, int view) const;

    struct Side {
        int caption = 0;                            // 0: none
        std::int64_t kingdom = 0;
    };
    engine::Ref<engine::Node> kingdoms(const Side& first, const Side& second, bool ranked) const;

private:
    engine::Ref<engine::Node> patterns;
};
