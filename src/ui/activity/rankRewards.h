#pragma once

#include "ui/activity/eventRows.h"
#include "ui/ui.h"

#include <optional>

// What ranks of an event win: cards below a text.
class RankRewards : public UI
{
protected:
    using Cards = std::function<std::optional<EventRows::Card>(int rank)>;      // from 1; none: the ranks end
    RankRewards(int title, const std::string& text, Cards cards, int first, int more);  // more cards each time the list ends
};

// The ranks of the running solo event.
class UI_activityLeaderReward : public RankRewards
{
public:
    explicit UI_activityLeaderReward(std::int64_t firstRank);                   // its row of `eventRank`
};

// Players in the war of the kingdoms.
class UI_soloRankRewards : public RankRewards
{
public:
    UI_soloRankRewards();
};

// The ten best alliances.
class UI_rankingDetail : public RankRewards
{
public:
    explicit UI_rankingDetail(bool war);
};

// What a player, or an alliance, won in a past event.
class UI_activityHistoryReward : public RankRewards
{
public:
    explicit UI_activityHistoryReward(const PastEvent::Rank& player);
};
class UI_histroyReward : public RankRewards
{
public:
    explicit UI_histroyReward(const PastEvent::Rank& alliance);
};
