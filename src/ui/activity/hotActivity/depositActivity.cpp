/*
 * Lists the tiers of whichever manager it is given, so one screen serves both buying and spending.
 * Messages from either activity rebuild the whole list from the manager's tiers, and a tap on a
 * row's button passes the tier's id to claim(). Rows hold no state of their own, so a change shows
 * up only with the next refresh().
 */
#include "ui/activity/hotActivity/depositActivity.h"

#include "dataMgr/consumptionManager.h"
#include "dataMgr/depositManager.h"
#include "ui/common/rewardRows.h"
#include "vq/lang.h"

#include <algorithm>
#include <array>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Diamonds take the first place that the items leave.
void showRewards(Node& row, const OfferTier& tier)
{
    constexpr std::int64_t diamonds = 1;
    std::array<Reward, 4> rewards;
    // The items are pairs of id and count in one flat list, so four numbers make two rewards, and
    // the diamonds then take the third place. An odd number at the end is ignored. When items fill
    // the four places, the diamonds are left out.
    for (std::size_t i = 0; i < std::min(tier.items.size() / 2, rewards.size()); ++i) rewards[i] = rewardOf(tier.items[2 * i], tier.items[2 * i + 1]);
    const auto free = std::ranges::find_if_not(rewards, &Reward::operator bool);
    if (tier.gold != 0 && free != rewards.end()) *free = rewardOf(diamonds, tier.gold);
    for (int place = 0; const Reward& reward : rewards) {
        Node& cell = row.get("Panel_r" + std::to_string(++place));
        cell.setVisible(static_cast<bool>(reward));
        showReward(cell, reward);
        cell.get<Label>("Label_count").setText("*" + std::to_string(reward.count));
    }
}

// A finished tier has a full bar, whatever it counted. One without progress says in a word how it stands.
void showProgress(Node& row, const OfferTier& tier)
{
    constexpr Color red{152, 2, 4}, green{63, 107, 12};
    const bool finished = tier.status == OfferTier::FINISHED, collected = tier.status == OfferTier::COLLECTED;
    // A finished tier with a target of 0 is shown as 1/1, because the bar needs a whole above 0.
    // An unfinished one with 200 of 500 shows 200/500; with 0 of 500 it shows the word instead of
    // the bar.
    const std::int64_t target = finished ? std::max<std::int64_t>(tier.target, 1) : tier.target, reached = finished ? target : tier.process;
    const bool counts = !collected && reached > 0 && target > 0;
    row.get("Image_progressBg").setVisible(counts);
    row.get<ProgressBar>("ProgressBar_time").setShare(counts ? reached : 0, target);
    row.get<Label>("Label_progress").setText(std::to_string(reached) + "/" + std::to_string(target));
    auto& state = row.get<Label>("Label_complet_state");
    state.setVisible(!counts);
    state.setText(getStrByID(collected ? 71002 : 71001));
    state.setTextColor(collected ? green : red);
}

}  // namespace

// The template has to be taken before the first refresh(), which clears the list and clones rows
// from it. Listening starts before the request so that its answer is not missed; until then the
// list shows what the manager already has. The manager is kept by reference and must outlive the
// screen.
UI_depositActivity::UI_depositActivity(TierMgr& mgr_, int title) : mgr(mgr_)
{
    openPage("depositActivity.json", getStrByID(title));
    pattern = list("ListView").takeTemplate("Panel_item");
    listen<MSG::DEPOSIT_ACTIVITY>([this] { refresh(); });
    listen<MSG::CONSUPTION_ACTIVITY>([this] { refresh(); });
    mgr.requestData();
    refresh();
}

void UI_depositActivity::refresh()
{
    ListView& rows = list("ListView");
    rows.clear();
    for (const OfferTier& tier : mgr.getTiers()) rows.append(makeRow(tier));
}

Ref<Node> UI_depositActivity::makeRow(const OfferTier& tier)
{
    const Ref<Node> row = pattern->clone();
    row->get<Label>("Label_item_title").setText(tier.name);
    row->get<Label>("Label_item_info").setText(tier.text);
    showRewards(*row, tier);
    showProgress(*row, tier);
    auto& button = row->get<Button>("Image_btn_receive");
    button.setCaption(getStrByID(tier.status == OfferTier::FINISHED ? 3805 : tier.status == OfferTier::COLLECTED ? 5464 : 71001));
    // Only a finished tier can be claimed, and not while it waits.
    button.setEnabled(tier.status == OfferTier::FINISHED && !tier.waits);
    // Captures the id and not the tier, which is only a reference into the manager's list and may
    // not last until the tap.
    onTap(button, [this, id = tier.id] { mgr.claim(id); }, "buy.wav");
    return row;
}
