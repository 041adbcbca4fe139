/*
 * Shows one quest with its rewards, a button that collects them and, for a main quest, one that
 * leads the way there. The collect button follows the quest manager: it is set once on opening and
 * again at each MISSION_REFRESH. The page closes when the reward of this very quest has been
 * collected.
 */
#include "ui/quest/questDetail.h"

#include "dataMgr/questManager.h"
#include "game.h"
#include "player.h"
#include "playerData/questRewards.h"
#include "scene/city/lead.h"
#include "ui/common/rewardRows.h"
#include "ui/quest/questRow.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using vq::lang::getStrByID;

UI_questDetail::UI_questDetail(std::int64_t quest) : sid(quest)
{
    openPage("questDetail.json", getStrByID(1411));
    const QuestsRow* row = game.data.quests.bySid(sid);
    if (!row) {
        close();
        return;
    }
    showQuest(*root, *row);
    for (const Reward& reward : rewardsOf(*row)) {
        addReward(list("ListView_rewards"), reward);
        // addReward has put its row at the end; the count is written there with a plus, 500 as
        // +500.
        list("ListView_rewards").items().back()->get<Label>("Label_count").setText("+" + std::to_string(reward.count));
    }

    Node& collect = widget("Button_collect");
    onTap(collect, [this, &collect] {
        player.questManager->httpReqCollectEmpireReward(sid, [this, &collect] { return showLoading(&collect); });
    }, "buy.wav");
    const auto showButton = [this] { setEnabled("Button_collect", player.questManager->isRewardCollectable(sid)); };
    showButton();
    listen<MSG::MISSION_REFRESH>(showButton);
    listen<MSG::MISSION_COLLECT>([this](std::int64_t collected) {
        if (collected == sid) close();
    });

    constexpr int mainQuest = 1;
    Node& goTo = widget("Button_goTo");
    onTap(goTo, [this] {
        closeAll();
        lead::showQuest(sid);
    });
    if (row->type == mainQuest) return;
    // Without the way there, the collect button moves halfway between the two: from x 100 and 300
    // to 200.
    goTo.setVisible(false);
    collect.setPosition((collect.position() + goTo.position()) * 0.5);
}
