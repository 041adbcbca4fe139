/*
 * Collects what a quest or a daily task brings into one list of rewards. A quest names reward
 * rows, which are looked up in the game's tables, while a task holds its item, contribution and
 * resources itself. Resources go through addResources in both cases and follow the items.
 */
#include "playerData/questRewards.h"

#include "config.h"
#include "dataMgr/questManager.h"
#include "game.h"
#include "playerData/goods.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/systemRows.h"

#include <algorithm>

namespace {

void addResources(std::vector<Reward>& rewards, const std::vector<std::int64_t>& amounts)
{
    // Amounts belong to resInfo by position; those beyond its end and zeros are left out.
    for (std::size_t i = 0; i < amounts.size() && i < game.data.resInfo.size(); ++i)
        if (amounts[i] != 0) rewards.push_back(rewardOf(game.data.resInfo[i].sid, amounts[i]));
}

// The player's share counts for the alliance, too.
void addContribution(std::vector<Reward>& rewards, std::int64_t amount)
{
    constexpr int contribution = 5110, funds = 5120;
    rewards.push_back({vq::lang::getStrByID(contribution), config.dirUI.common + "alliance_48.png", amount});
    rewards.push_back({vq::lang::getStrByID(funds), config.dirUI.common + "alliance_49.png", amount});
}

}  // namespace

std::vector<Reward> rewardsOf(const QuestsRow& quest)
{
    std::vector<Reward> rewards;
    for (const std::int64_t sid : quest.reward) {
        const RewardsRow* row = game.data.rewards.bySid(sid);
        // A sid without a row is passed over, and the other rewards still count.
        if (!row) continue;
        // item and num run side by side, so the shorter one ends the loop; places without a
        // positive item are empty.
        for (std::size_t i = 0; i < std::min(row->item.size(), row->num.size()); ++i)
            if (row->item[i] > 0) rewards.push_back(rewardOf(row->item[i], row->num[i]));
        addResources(rewards, row->resource);
    }
    // Whatever tests as false goes out, whether it came from the items or the resources.
    std::erase_if(rewards, [](const Reward& reward) { return !reward; });
    return rewards;
}

std::vector<Reward> rewardsOf(const DailyTask& task)
{
    std::vector<Reward> rewards;
    if (task.item != 0) rewards.push_back(rewardOf(task.item));
    if (task.contribute != 0) addContribution(rewards, task.contribute);
    addResources(rewards, task.resource);
    return rewards;
}

std::vector<Reward> listedRewards(const DailyTask& task, int set)
{
    std::vector<Reward> rewards;
    // Here the item must be known to goodOf; a number other than 0 is not enough.
    if (goodOf(task.item)) rewards.push_back(rewardOf(task.item));
    // The set decides, not the amount, so an alliance task lists its contribution even when it is
    // 0.
    if (set == DailyTask::ALLIANCE) addContribution(rewards, task.contribute);
    addResources(rewards, task.resource);
    return rewards;
}
