#pragma once

#include "playerData/reward.h"

#include <vector>

struct DailyTask;
struct QuestsRow;

// What quests and daily tasks bring.
std::vector<Reward> rewardsOf(const QuestsRow& quest);
std::vector<Reward> rewardsOf(const DailyTask& task);       // all of it, as it is told when it is collected
std::vector<Reward> listedRewards(const DailyTask& task, int set);      // as the list of tasks explains it
