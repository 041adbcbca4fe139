#include "ui/campaign/fightResult.h"

#include "dataMgr/copyManager.h"
#include "player.h"
#include "playerData/battleFilm.h"
#include "ui/campaign/stars.h"
#include "ui/common/rewardRows.h"
#include "ui/common/tableRows.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"

#include <numeric>

using namespace engine;
using vq::lang::getStrByID;

namespace {

enum Text { BEATEN = 124101, LEFT, ATTACKS, POWER_LOST, SOLDIERS_LOST };

void appear(Node& stars)
{
    constexpr double each = 0.2;
    double wait = each;
    for (const Ref<Node>& star : stars.children()) {
        star->setScale(0);
        star->run(action::sequence({action::delay(wait), action::scaleTo(each, 1.2), action::scaleTo(each / 2, 1)}));
        wait += each;
    }
}

}  // namespace

FightResult::FightResult(const Record& reply, const BattleSide& attackerInfo, Ref<UI> replay_, bool won) : replay(replay_)
{
    openPopup("copyResult.json", getStrByID(won ? 7601 : 7602));
    const CopyStage* stage = player.copyManager->getCopy(vq::num(reply, "id"));
    label("Label_stage").setText(stage ? stage->info->name : "");
    showStars(*root, won ? static_cast<int>(vq::num(reply, "jihadS")) : 0);
    if (won) appear(widget("Panel_stars"));

    ListView& facts = list("ListView_facts");
    TableRows rows(facts);
    rows.setColumns({{2.5, Align::left}, {1, Align::right}});
    rows.row({getStrByID(BEATEN), vq::num(reply, "lostPower")});
    if (won) rows.row({getStrByID(ATTACKS), vq::num(reply, "attackTimes")});
    else if (stage) rows.row({getStrByID(LEFT), stage->powerLeft()});
    const auto& fallen = attackerInfo.armyLossNums;
    rows.row({getStrByID(SOLDIERS_LOST), TableCell::taken(std::accumulate(fallen.begin(), fallen.end(), std::int64_t{0}))});
    rows.row({getStrByID(POWER_LOST), TableCell::taken(attackerInfo.powerLoss)});
    for (const char* field : {"items", "prop"})
        if (const Reward item = rewardOf(vq::num(reply, field))) addReward(facts, item);
    onTap("Button_ok", [this] { close(); });
}

void FightResult::onRemove()
{
    UI::onRemove();
    if (replay) std::exchange(replay, nullptr)->close();
}
