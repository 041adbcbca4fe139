/*
 * Lists what the ranks of an event win, as cards below a text. The RankRewards constructor does
 * the common work: it frames the page, sets the text and feeds the list from a function that turns
 * a number, from 1 up, into a card. The pop-ups differ in the texts, the table behind that
 * function and how many cards come at a time.
 */
#include "ui/activity/rankRewards.h"

#include "game.h"
#include "playerData/lordName.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using vq::lang::getStrByID;

namespace {

using Card = std::optional<EventRows::Card>;

// A null row gives no card, so callers can pass the result of a lookup straight in.
Card playerCard(const GoldRankRow* row, std::size_t rank)
{
    if (!row) return {};
    return EventRows::Card{.caption = vq::format(getStrByID(5342), rank), .prizes = prizesOf(*row)};
}

Card allianceCard(std::size_t rank, const Reward& gift)
{
    return EventRows::Card{.caption = vq::format(getStrByID(5649), rank), .prizes = {gift}};
}

}  // namespace

RankRewards::RankRewards(int title, const std::string& text, Cards cards, int first, int more)
{
    addChildUI(make<UI_popFrame2>(getStrByID(title)));
    openPlain("activityReward.json");
    label("Label_text").setText(text);
    ListView& rewards = list("ListView_rewards");
    // The card function is moved into the lambda, because the list asks for further rows after
    // this constructor has returned.
    const auto row = [rows = EventRows(), cards = std::move(cards)](int rank) -> Ref<Node> {
        const Card card = cards(rank);
        return card ? rows.card(*card) : nullptr;
    };
    // The helper is told what `first` has beyond one batch: 4 and 2 give 2, 6 and 6 give 0.
    vq::uiHelper::listViewLoadHelper(rewards, row, 0, more)->initShow(first - more);
}

// Rank 1 is the row `firstRank` itself, hence the minus 1: rank 3 reads firstRank + 2.
UI_activityLeaderReward::UI_activityLeaderReward(std::int64_t firstRank)
    : RankRewards(5346, getStrByID(5347), [firstRank](int rank) { return playerCard(game.data.eventRank.bySid(firstRank + rank - 1), rank); }, 4, 2)
{
}

UI_soloRankRewards::UI_soloRankRewards()
    : RankRewards(5655, getStrByID(5347), [](int rank) { return playerCard(game.data.k_eventRank_e.bySid(1000 + rank), rank); }, 6, 6)
{
}

// One lambda serves both tables through a reference to the chosen one; rank 10 reads row 1010
// there.
UI_rankingDetail::UI_rankingDetail(bool war)
    : RankRewards(5655, getStrByID(5648), [&table = war ? game.data.k_eventRank_a : game.data.unionActRank](int rank) {
          const GiftRankRow* row = table.bySid(1000 + rank);
          return row ? allianceCard(rank, eventGift(row->award)) : Card();
      }, 10, 10)
{
}

UI_activityHistoryReward::UI_activityHistoryReward(const PastEvent::Rank& player)
    : RankRewards(5346, getStrByID(5349) + "\n" + lordName(player.unionName, player.name) + "\n" + getStrByID(5352),
                  [player](int number) {
                      // Just number 1 yields a card, which ends the list after it. The caption
                      // shows the rank that was reached, not this number.
                      return number == 1 ? playerCard(game.data.eventRank.bySid(player.reward), player.rank) : Card();
                  }, 1, 1)
{
}

UI_histroyReward::UI_histroyReward(const PastEvent::Rank& alliance)
    : RankRewards(5655, getStrByID(5657) + "\n" + alliance.name + "\n" + getStrByID(5658), [alliance](int number) {
          // The gift comes from the past event's own reward value, without a rank table.
          return number == 1 ? allianceCard(alliance.rank, unionGiftReward(alliance.reward)) : Card();
      }, 1, 1)
{
}
