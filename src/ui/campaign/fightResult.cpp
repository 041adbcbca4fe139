/*
 * Shows the outcome of a campaign fight: stars, facts and rewards. The constructor reads the
 * rewards first, since their number decides how tall the layout is, and then fills the window from
 * the reply, the stage and the attacker's losses. The replay stays open underneath until this
 * window is removed, and onRemove() closes it.
 */
#include "ui/campaign/fightResult.h"

#include "dataMgr/copyManager.h"
#include "player.h"
#include "playerData/battleFilm.h"
#include "ui/campaign/stars.h"
#include "ui/common/rewardRows.h"
#include "ui/common/tableRows.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Consecutive text numbers, so the order matters: LEFT is 124102, ATTACKS 124103 and POWER_LOST
// 124104.
enum Text { BEATEN = 124101, LEFT, ATTACKS, POWER_LOST };

void appear(Node& stars)
{
    constexpr double each = 0.2;
    // Each star waits 0.2 longer than the one before. The first starts at 0.2 and is largest at
    // 0.4, just as the second starts.
    double wait = each;
    for (const Ref<Node>& star : stars.children()) {
        star->setScale(0);
        star->run(action::sequence({action::delay(wait), action::scaleTo(each, 1.2), action::scaleTo(each / 2, 1)}));
        wait += each;
    }
}

std::vector<Reward> rewardsIn(const Record& reply)
{
    std::vector<Reward> rewards;
    // Each field brings one reward at most, so there are never more than the two that the layout
    // can hold.
    for (const char* field : {"items", "prop"})
        if (Reward item = rewardOf(vq::num(reply, field))) rewards.push_back(std::move(item));
    return rewards;
}

// The layout has room for two rewards.
Ref<Node> fittedLayout(std::size_t rewards)
{
    constexpr double rowHeight = 70;
    // The height of the missing rows: 70 with one reward, 140 with none. More than two would make
    // the unsigned difference wrap round.
    const double spare = rowHeight * static_cast<double>(2 - rewards);
    Ref<Node> root = loadLayout(config.dirUI.root + "copyResult.json");
    Node &head = root->get("Panel_head"), &facts = root->get("ListView_facts");
    head.setPosition(head.position() - Vec{0, spare});
    facts.setSize(facts.size().width, facts.size().height - spare);
    root->setSize(root->size().width, root->size().height - spare);
    // Half of the height taken away, so that the shortened window keeps its middle where it was.
    root->setPosition(root->position() + Vec{0, spare / 2});
    return root;
}

}  // namespace

FightResult::FightResult(const Record& reply, const BattleSide& attackerInfo, Ref<UI> replay_, bool won) : replay(replay_)
{
    const std::vector<Reward> rewards = rewardsIn(reply);
    root = fittedLayout(rewards.size());
    addChildUI(make<UI_popFrame>(*root, getStrByID(won ? 7601 : 7602)));
    addCCNode(root);
    const CopyStage* stage = player.copyManager->getCopy(vq::num(reply, "id"));
    label("Label_stage").setText(stage ? stage->info->name : "");
    // A lost fight shows no stars, whatever the reply says.
    showStars(*root, won ? static_cast<int>(vq::num(reply, "jihadS")) : 0);
    if (won) appear(widget("Panel_stars"));

    ListView& facts = list("ListView_facts");
    TableRows rows(facts);
    rows.setColumns({{2.5, Align::left}, {1, Align::right}});
    rows.row({getStrByID(BEATEN), vq::num(reply, "lostPower")});
    // The third fact depends on the outcome: the number of attacks after a victory, the power
    // still left after a defeat. The latter needs the stage and is left out without it.
    if (won) rows.row({getStrByID(ATTACKS), vq::num(reply, "attackTimes")});
    else if (stage) rows.row({getStrByID(LEFT), stage->powerLeft()});
    rows.row({getStrByID(POWER_LOST), TableCell::taken(attackerInfo.powerLoss)});
    for (const Reward& reward : rewards) addReward(facts, reward);
    onTap("Button_ok", [this] { close(); });
}

void FightResult::onRemove()
{
    UI::onRemove();
    // replay is emptied before close() runs, so it can't be closed a second time from here.
    if (replay) std::exchange(replay, nullptr)->close();
}
