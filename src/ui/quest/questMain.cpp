/*
 * Leads to the quests of the empire and to the three sets of daily tasks, and keeps their panels
 * current while the page is open. What they show falls into three parts, each redrawn as a whole:
 * the marks for rewards along with the main quest, the numbers of tasks left, and the times. The
 * first two follow the messages about quests, while the times are renewed at each heartbeat. All
 * three are drawn once in the constructor, since the messages tell only of later changes.
 */
#include "ui/quest/questMain.h"

#include "dataMgr/guide.h"
#include "dataMgr/questManager.h"
#include "dataMgr/vipStatus.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/common/askToJoin.h"
#include "ui/common/countdown.h"
#include "ui/quest/activateVIP.h"
#include "ui/quest/dailyQuest.h"
#include "ui/quest/empireQuest.h"
#include "ui/quest/questRow.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/uiHelper.h"

#include <algorithm>

using vq::lang::getStrByID;

namespace {

// Pairs each set with its panel; taps, marks, numbers and times all loop over this table.
constexpr std::pair<int, const char*> panels[] = {
    {DailyTask::LORD, "Panel_set1"}, {DailyTask::ALLIANCE, "Panel_set2"}, {DailyTask::VIP, "Panel_set3"}};

}  // namespace

UI_questMain::UI_questMain()
{
    openPage("questMain.json", getStrByID(1410));
    onTap(widget("Panel_empire").get("Image_panel"), [this] {
        constexpr int tutorialStep = 4003;
        addUI(make<UI_empireQuest>());
        player.guide->stepEx({tutorialStep});
    });
    for (const auto& [set, panel] : panels) onTap(widget(panel).get("Image_panel"), [this, set] { openTasks(set); });
    showMarks();
    showNumbers();
    showTimes();

    listen<MSG::MISSION_REFRESH>([this] { showMarks(); });
    listen<MSG::MISSION_COMPLETE>([this] { showMarks(); });
    listen<MSG::MISSION_COLLECT>([this] { showMarks(); });
    listen<MSG::MISSION_DAILY_COLLECTED>([this] { showMarks(); });
    listen<MSG::MISSION_DAILY_COMPLETE>([this] { showMarks(); });
    listen<MSG::MISSION_DAILY_START>([this] { showNumbers(); });
    listen<MSG::MISSION_DAILY_QUICKFINISH>([this] { showNumbers(); });
    // This message touches both the rewards to collect and the tasks left, so both parts are drawn
    // again.
    listen<MSG::MISSION_DAILY_REFRESH>([this] {
        showMarks();
        showNumbers();
    });
}

void UI_questMain::heartbeat(double dt)
{
    UI::heartbeat(dt);
    showTimes();
}

void UI_questMain::openTasks(int set)
{
    if (set == DailyTask::ALLIANCE && !inAlliance(*this, {getStrByID(5236), getStrByID(5237), getStrByID(1209), getStrByID(2412)}))
        return;
    // Without active VIP status the page to activate it comes up in place of the tasks.
    if (set == DailyTask::VIP && !player.vipStatus->isActive()) return addModalUI(make<UI_activateVIP>());
    addUI(make<UI_dailyQuest>(set));
}

// --- the panels

void UI_questMain::showMarks()
{
    const QuestManager& quests = *player.questManager;
    Node& empire = widget("Panel_empire");
    empire.get("Image_done").setVisible(!quests.getMainReward().empty() || !quests.getBranchReward().empty());
    const QuestsRow* quest = game.data.quests.bySid(quests.getMainQuestInfo());
    empire.get<Label>("Label_quest").setText(quest ? quest->name : "");
    if (quest) showQuestPicture(empire, *quest);
    else vq::uiHelper::fitImage(empire.get<engine::Image>("Image_quest"), config.dirUI.common + "quest_11.png");
    for (const auto& [set, panel] : panels) widget(panel).get("Image_done").setVisible(quests.rewardNotCollected(set));
}

void UI_questMain::showNumbers()
{
    for (const auto& [set, panel] : panels) {
        // Only tasks that are still IDLE count: of five tasks with two in another state, 3 are
        // left.
        const auto left = std::ranges::count(player.questManager->getDailyTasks(set), DailyTask::IDLE, &DailyTask::flag);
        widget(panel).get<Label>("Label_number").setText(getStrByID(1405) + std::to_string(left));
    }
}

void UI_questMain::showTimes()
{
    for (const auto& [set, panel] : panels) {
        Node& running = widget(panel).get("Panel_running");
        // The result of showCountdown decides whether the panel is seen, so it is hidden at the
        // first heartbeat that yields false.
        running.setVisible(showCountdown(running, QuestManager::countdownOf(set)));
        widget(panel).get<Label>("Label_reset").setText(getStrByID(1406) + ": " + vq::datetime::strTime(player.questManager->timeToReset(set)));
    }
}
