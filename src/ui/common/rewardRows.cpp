/*
 * Fills a place with a reward's picture, frame, name and count; `addReward` does the same with a
 * fresh row for a list.
 */
#include "ui/common/rewardRows.h"

#include "config.h"
#include "engine/layout.h"
#include "engine/widgets.h"
#include "ui/common/equipTile.h"
#include "vq/uiHelper.h"

using namespace engine;

void showReward(Node& place, const Reward& reward)
{
    auto& picture = place.get<Image>("Image_reward");
    // Set both ways, so that a place used again doesn't keep the former picture. The frame below
    // follows the same rule.
    picture.setVisible(!reward.picture.empty());
    if (!reward.picture.empty()) vq::uiHelper::fitImage(picture, reward.picture);
    // Frame, name and count are searched for with `find`, as a place may lack them; the picture is
    // required.
    if (auto* frame = place.find<Image>("Image_frame")) {
        frame->setVisible(reward.quality > 0);
        if (reward.quality > 0) frame->setImage(qualityFrame(reward.quality));
    }
    if (auto* name = place.find<Label>("Label_name")) name->setText(reward.name);
    if (auto* count = place.find<Label>("Label_count")) count->setText(reward.count);
}

void addReward(ListView& list, const Reward& reward)
{
    const Ref<Node> row = loadLayout(config.dirUI.root + "rewardRow.json");
    showReward(*row, reward);
    list.append(row);
}
