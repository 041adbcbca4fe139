/*
 * Fills the city's strip of offers from the player's data and keeps it current in two ways: the
 * heartbeat redraws the gift countdown, and messages about the alliance, the quests and the guide
 * run the update for their part. The offers themselves are not stored here. The reward banner and
 * a tap on it both ask waitingReward() anew, so they follow the same order of precedence. While
 * the guide is unfinished the strip stays hidden, except at the steps that onGuideStep() lets
 * through.
 */
#include "ui/cityInfo/cityInfo.h"

#include "dataMgr/guide.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/questManager.h"
#include "obj/alliance/alliance.h"
#include "obj/alliance/unionDataUse.h"
#include "playerData/gifts.h"
#include "scene/city/lead.h"
#include "ui/gift/giftPerson.h"
#include "ui/guide/guideSteps.h"
#include "ui/guide/guideUnion.h"
#include "ui/guide/joinUnion.h"
#include "ui/shop/goldShop.h"
#include "ui/union/unionHelp.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/uiEffect.h"
#include "game.h"
#include "player.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// The widgets of the two banners.
constexpr const char* questBanner[] = {"Image_2", "Label_12", "Image_11"};
constexpr const char* rewardBanner[] = {"Image_2_1", "Label_12_0", "Image_11_0", "Image_2_0_0"};

constexpr int aboutHelp = 6004, tutorialEnds = 8008;

// A quest without a row leaves the text that stood there.
void showQuest(Label& label, std::int64_t sid)
{
    if (const QuestsRow* quest = game.data.quests.bySid(sid)) label.setText(quest->text);
}

}  // namespace

UI_cityInfo::UI_cityInfo()
{
    openPlain("cityInfo.json");
    onTap("Image_icon", [this] { addUI(make<UI_giftPerson>()); });
    for (const char* part : {"Image_freeGold_bg", "Image_descBg"}) onTap(part, [this] { addModalUI(make<UI_guideAddAlliance>()); });
    onTap("Image_unionHelp", [this] {
        // During the guide the tap opens the guide's own help screen and then reports the step;
        // afterwards it opens the ordinary one.
        if (player.guide->isFinished()) return addUI(make<UI_unionHelp>());
        addUI(make<UI_guideUnionHelp>());
        player.guide->stepEx({aboutHelp});
    });
    onTap("Image_promotionPos", [this] { addUI(make<UI_goldShop>()); });
    for (const char* part : {"Image_2", "Image_11"}) onTap(part, [] { lead::inCity(lead::toBuilder); });
    onTap("Image_2_0_0", [this] { collect(); }, "buy.wav");
    vq::uiEffect::loopIn(widget("Panel_shopEffect"), true, {"cityMap", "shop", 16, 1.0 / 12});
    vq::uiEffect::loopIn(widget("Panel_collectEffect"), true, {"common", "btn_upgrade", 12, 1.0 / 15});

    showGiftBox();
    // The box knows of the alliance's gifts only while somebody uses them.
    auto& allianceGifts = untilRemoved(std::make_shared<UnionDataUse>());
    // The lambda refers to the object that untilRemoved() holds, not to a local, so the copy in
    // the join listener below still works after the constructor has returned.
    const auto useGifts = [&allianceGifts] { allianceGifts.prepare(dirtyType::UNIONGIFT, [] {}); };
    useGifts();
    freeGoldPop();
    updateHelpIcon();
    updateMainQuest();
    updateBranchQuest();
    layer->setVisible(player.guide->isFinished());

    listen<MSG::UNION_DATA_PREPARED>([this](int kind) {
        if (kind == dirtyType::VARIABLENUM) updateHelpIcon();
    });
    listen<MSG::UNION_NOTIFY>([this] { updateHelpIcon(); });
    // The notice is hidden directly instead of through freeGoldPop(), so this doesn't depend on
    // getFristLeague() having changed by now. The gifts are prepared again because the player had
    // no alliance before.
    listen<MSG::UNION_JOIN_SUCCESS>([this, useGifts] {
        widget("Image_freeGold_bg").setVisible(false);
        useGifts();
    });
    listen<MSG::GUIDE_OVER>([this] { freeGoldPop(); });
    guideSteps(*this, {{{aboutHelp}, "Image_unionHelp"}}, [this](int step) { onGuideStep(step); });

    const auto questsChanged = [this] {
        updateMainQuest();
        updateBranchQuest();
    };
    listen<MSG::MISSION_REFRESH>(questsChanged);
    listen<MSG::MISSION_COLLECT>(questsChanged);
    listen<MSG::MISSION_DAILY_REFRESH>(questsChanged);
    listen<MSG::MISSION_DAILY_COMPLETE>(questsChanged);
    listen<MSG::MISSION_DAILY_COLLECTED>(questsChanged);
    listen<MSG::MISSION_COMPLETE>([this, questsChanged] {
        branchQuestFinish();
        questsChanged();
    });
}

void UI_cityInfo::heartbeat(double)
{
    showGiftBox();
}

// --- gifts and alliance

void UI_cityInfo::showGiftBox()
{
    constexpr int ready = 3806;
    // A countdown of 0 shows the ready text in place of a time.
    const std::int64_t left = player.onlineGift->getCD();
    widget("Image_cdBg").get<Label>("Label_text").setText(left == 0 ? getStrByID(ready)
                                                                    : vq::datetime::strTime(left));
    vq::uiEffect::loopIn(widget("Panel_giftEffect"), giftWaiting(), {"cityMap", "gift", 16, 1.0 / 7});
}

// Who never joined an alliance is told what the first one brings.
void UI_cityInfo::freeGoldPop()
{
    // Both conditions can change while the screen is open, which is why GUIDE_OVER leads here
    // again.
    const bool invited = player.guide->isFinished() && player.getFristLeague() == 0;
    widget("Image_freeGold_bg").setVisible(invited);
    vq::uiEffect::loopIn(widget("Panel_freeGoldEffect"), invited, {"cityMap", "freeGold", 14, 0.1});
}

void UI_cityInfo::updateHelpIcon()
{
    const bool wanted = player.getAlliance()->getUnionHomePageInfo().help > 0;
    setEnabled("Image_unionHelp", wanted);
    vq::uiEffect::loopIn(widget("Panel_helpEffect"), wanted, {"cityMap", "unionHelp", 11, 1.0 / 8});
}

// --- quests

void UI_cityInfo::updateMainQuest()
{
    // Quest 0 means there is no main quest: the banner's widgets vanish, and the label keeps its
    // old text unseen.
    const std::int64_t quest = player.questManager->getDoingMainQuestInfo();
    for (const char* part : questBanner) widget(part).setVisible(quest != 0);
    if (quest != 0) showQuest(label("Label_12"), quest);
}

// Picks one offer: a main quest's reward goes first, then a branch quest's, then the daily sets 1
// to 3. With no main reward, two branch rewards and daily set 2 open, the result is BRANCH with
// the first branch quest, and the others have their turn once it is collected. A daily offer
// carries quest 0, and so does the empty one, so callers have to look at the type to tell these
// two apart.
UI_cityInfo::Offer UI_cityInfo::waitingReward()
{
    const QuestManager& quests = *player.questManager;
    if (!quests.getMainReward().empty()) return {MAIN, quests.getMainReward().front()};
    if (!quests.getBranchReward().empty()) return {BRANCH, quests.getBranchReward().front()};
    for (const Reward set : {DAILY_1, DAILY_2, DAILY_3})
        if (quests.rewardNotCollected(set)) return {set, 0};
    return {};
}

void UI_cityInfo::updateBranchQuest()
{
    const Offer offer = waitingReward();
    for (const char* part : rewardBanner) widget(part).setVisible(offer.type != NONE);
    // A daily set has no quest row to take a text from, so the quality of its first task names it.
    // The set must hold a task for front() to be valid.
    if (offer.quest != 0) showQuest(label("Label_12_0"), offer.quest);
    else if (offer.type != NONE)
        label("Label_12_0").setText(taskQualityName(player.questManager->getDailyTasks(offer.type).front().quality));
}

void UI_cityInfo::collect()
{
    constexpr int tutorialStep = 3001;
    const Offer offer = waitingReward();
    // Handed over as a function: the spinner appears when the quest manager calls it, not before.
    const auto spinner = [this] { return showLoading(&widget("Image_2_0_0")); };
    if (offer.type == NONE) return;
    // The type doubles as the number of the task set, since DAILY_1 to DAILY_3 have the values 1
    // to 3. Reordering Reward would ask for the wrong set.
    if (offer.quest == 0) player.questManager->httpReqCollectDailyReward(offer.type, spinner);
    else if (player.questManager->httpReqCollectEmpireReward(offer.quest, spinner)) player.guide->stepEx({tutorialStep});
}

void UI_cityInfo::branchQuestFinish()
{
    Node& content = widget("Panel_cont");
    const Ref<Image> banner = vq::sequenceAniHelper::createFinishQuestAni();
    // Centred across the panel, at the height of the reward banner.
    banner->setPosition(content.size().width / 2, widget("Image_2_1").position().y);
    content.addChild(banner);
}

// The tutorial shows the whole strip at its end, and the help icon alone when it is about that.
void UI_cityInfo::onGuideStep(int step)
{
    layer->setVisible(step == aboutHelp || step == tutorialEnds);
    widget("Image_online_bg").setVisible(step != aboutHelp);
    // The help step may have hidden both banners, so they are worked out again from the quests.
    if (step == tutorialEnds) {
        updateMainQuest();
        updateBranchQuest();
    } else if (step == aboutHelp) {
        for (const char* part : questBanner) widget(part).setVisible(false);
        for (const char* part : rewardBanner) widget(part).setVisible(false);
        // Runs whatever the number of help requests is, unlike in updateHelpIcon().
        vq::uiEffect::loopIn(widget("Panel_helpEffect"), true, {"cityMap", "unionHelp", 11, 1.0 / 8});
    }
}

UI_freeDiamond::UI_freeDiamond()
{
    constexpr double turn = 1.2;
    openPlain("rotateDiamond.json");
    Node& diamond = widget("Image_2");
    // The turn is an illusion: the width shrinks to 0 and grows back while the height stays, 1.2
    // seconds each way and 2.4 for a round. The full width is read here, before the first action
    // changes it.
    diamond.run(action::forever(action::sequence({action::scaleTo(turn, 0, diamond.scaleY()),
                                                  action::scaleTo(turn, diamond.scaleX(), diamond.scaleY())})));
    onTap(diamond, [this] { addModalUI(make<UI_unionJoinDiamond>()); });
}
