#pragma once

#include "engine/scrolling.h"
#include "playerData/reward.h"

// What a player won. A place of a screen's own has Image_reward and, as it likes, Image_frame, Label_name and Label_count;
// "rewardCell.json" is one for `CellRows`.
void showReward(engine::Node& place, const Reward& reward);

void addReward(engine::ListView& list, const Reward& reward);   // a row with picture, name and count
