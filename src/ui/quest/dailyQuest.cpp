/*
 * Shows one set of daily tasks with buttons to start, finish or collect them, and the time until
 * the set is reset. Requests go to the quest manager, and its messages, filtered by set, bring the
 * rows up to date. Most messages rebuild the whole list, which folds every row; a completed task
 * replaces just the first row. Heartbeat refreshes the times and, through showProgress, the room
 * left for the list.
 */
#include "ui/quest/dailyQuest.h"

#include "dataMgr/questManager.h"
#include "player.h"
#include "playerData/questRewards.h"
#include "ui/common/buyAndUseItem.h"
#include "ui/common/countdown.h"
#include "ui/quest/dailyInfo.h"
#include "ui/quest/dailySet.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

// The purchase handler keeps the set and not the asking page, so it doesn't depend on that page
// staying open.
void offerNewTasks(UI& asking, int set)
{
    asking.addModalUI(make<UI_buyAndUseItem>(QuestManager::refreshItem(set), 1, [set](std::int64_t price, const Record&) {
        player.questManager->refreshQuest(set, price);
    }));
}

UI_dailyQuest::UI_dailyQuest(int set_)
    : set(set_), countdown(QuestManager::countdownOf(set_)), patterns(loadLayout(config.dirUI.root + "questRows.json"))
{
    openPage("dailyQuest.json", getStrByID(lookOf(set).title));
    // Read before showTasks, which may already shrink the list to make room for the progress
    // panel.
    fullHeight = list("ListView_tasks").size().height;
    onTap("ImageView_speedUp", [this] { openSpeedUp(*this, countdown); });
    onTap("Button_info", [this] { addModalUI(make<UI_dailyInfo>(set)); });
    onTap("Button_change", [this] { offerNewTasks(*this, set); });
    showTasks();

    const auto rebuild = [this](int changed) {
        if (changed == set) showTasks();
    };
    listen<MSG::MISSION_DAILY_START>(rebuild);
    listen<MSG::MISSION_DAILY_COLLECTED>(rebuild);
    listen<MSG::MISSION_DAILY_QUICKFINISH>(rebuild);
    listen<MSG::MISSION_DAILY_REFRESH>(rebuild);
    listen<MSG::MISSION_DAILY_COMPLETE>([this](int done) {
        // Null for another set or an empty list. Only the first row is replaced, and it stays
        // folded or unfolded as it was.
        Node* const first = done == set ? list("ListView_tasks").item(0) : nullptr;
        if (first) replaceRow(*first, first->get("Panel_rewards").visible());
        showTimes();
    });
}

void UI_dailyQuest::heartbeat(double dt)
{
    UI::heartbeat(dt);
    showTimes();
}

void UI_dailyQuest::showTasks()
{
    const std::vector<DailyTask>& tasks = player.questManager->getDailyTasks(set);
    ListView& rows = list("ListView_tasks");
    rows.clear();
    for (const DailyTask& task : tasks) rows.append(makeRow(task, false));
    rows.setVisible(!tasks.empty());
    widget("Panel_empty").setVisible(tasks.empty());
    showTimes();
}

void UI_dailyQuest::showTimes()
{
    const std::string left = vq::datetime::strTime(player.questManager->timeToReset(set));
    label("Label_reset").setText(getStrByID(1414) + left);
    label("Label_empty").setText(getStrByID(1427) + left);
    showProgress(showCountdown(widget("Panel_progress"), countdown));
}

// The list makes room for it.
void UI_dailyQuest::showProgress(bool shown)
{
    Node& progress = widget("Panel_progress");
    // Called at each heartbeat, so without this return the list would jump back to the top all the
    // time.
    if (progress.visible() == shown) return;
    progress.setVisible(shown);
    ListView& rows = list("ListView_tasks");
    // The list ends one margin below the panel: with the panel at 700, the list at 100 and a
    // margin of 10, its height is 590.
    rows.setSize(rows.size().width, shown ? progress.position().y - rows.position().y - rows.margin() : fullHeight);
    rows.scrollToTop();
}

// --- rows

void UI_dailyQuest::replaceRow(Node& row, bool unfolded)
{
    // Looks the task up again by the row's tag, so the new row shows its present state. If the
    // task is gone, the old row stays.
    for (const DailyTask& task : player.questManager->getDailyTasks(set))
        if (task.id == row.tag()) return list("ListView_tasks").replace(&row, makeRow(task, unfolded));
}

Ref<Node> UI_dailyQuest::makeRow(const DailyTask& task, bool unfolded)
{
    Ref<Node> row = patterns->get("Stack_task").clone();
    row->setTag(static_cast<int>(task.id));
    row->get<Image>("Image_quality").setImage(qualityIcon(task.quality));
    row->get<Label>("Label_quality").setText(taskQualityName(task.quality));
    // Whether a row is unfolded is fixed when it is made; a tap builds its counterpart in the same
    // place.
    onTap(row->get("Image_row"), [this, shown = row.get(), unfolded] { replaceRow(*shown, !unfolded); });
    showButton(*row, task);
    if (unfolded) showRewards(*row, task);
    return row;
}

void UI_dailyQuest::showButton(Node& row, const DailyTask& task)
{
    // An idle task either starts or, where the set allows it, finishes at once. One that is
    // neither idle nor running has its reward to collect.
    const bool idle = task.flag == DailyTask::IDLE, atOnce = idle && QuestManager::finishesQuickly(set);
    auto& button = row.get<Button>("Button_act");
    row.get("Image_running").setVisible(task.flag == DailyTask::RUNNING);
    row.get("Panel_time").setVisible(idle);
    // A task that can be finished at once shows a time of zero instead of its duration.
    row.get<Label>("Label_time").setText(vq::datetime::strTime(atOnce ? 0 : task.time));
    if (!idle) {                                    // no time below it
        Node& quality = row.get("Label_quality");
        quality.setPosition(quality.position().x, button.position().y);
    }
    button.setVisible(task.flag != DailyTask::RUNNING);
    button.setCaption(getStrByID(!idle ? 1426 : atOnce ? 5500 : 1415));
    // `enabled` counts only for a task that has to be started; collecting and finishing at once
    // are always possible.
    button.setEnabled(!idle || atOnce || task.enabled);
    // Copies the id and the flags, because `task` is a reference and the tap comes later.
    onTap(button, [this, &button, idle, atOnce, id = task.id] {
        QuestManager& quests = *player.questManager;
        const auto spinner = [this, &button] { return showLoading(&button); };
        if (!idle) quests.httpReqCollectDailyReward(set, spinner);
        else if (atOnce) quests.httpReqFinishTaskQuickly(set, id, spinner);
        else quests.httpReqStartDailyQuest(set, id, spinner);
    }, idle ? "button.wav" : "buy.wav");
}

// Two beside each other; the panel is as high as they need.
void UI_dailyQuest::showRewards(Node& row, const DailyTask& task)
{
    constexpr double caption = 40, line = 42, edge = 8, left = 30, column = 275;
    const std::vector<Reward> rewards = listedRewards(task, set);
    // Rounds up to whole lines: three rewards need two, so the height is 40 + 2 * 42 + 8 = 132.
    const double height = caption + line * static_cast<double>((rewards.size() + 1) / 2) + edge;
    Node& panel = row.get("Panel_rewards");
    panel.setVisible(true);
    panel.setSize(panel.size().width, height);
    Node& back = panel.get("Image_back");
    back.setSize(back.size().width, height);
    back.setPosition(back.position().x, height / 2);
    Node& title = panel.get("Label_rewards");
    title.setPosition(title.position().x, height - caption / 2);

    // The Ref keeps the pattern alive once it has left the panel, where it would otherwise show as
    // an entry itself.
    const Ref<Node> pattern = &panel.get("Panel_reward");
    pattern->removeFromParent();
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        const Reward& reward = rewards[i];
        const Ref<Node> entry = pattern->clone();
        // Even indexes go left, odd ones right, and lines run down from the caption. At a height
        // of 132, the second reward lies at 305, 50 and the third at 30, 8.
        entry->setPosition(left + column * static_cast<double>(i % 2), height - caption - line * static_cast<double>(i / 2 + 1));
        vq::uiHelper::fitImage(entry->get<Image>("Image_reward"), reward.picture);
        // A reward with a quality is shown by name alone, without its count.
        entry->get<Label>("Label_name").setText(reward.quality > 0 ? reward.name : reward.name + ": " + std::to_string(reward.count));
        panel.addChild(entry);
    }
}
