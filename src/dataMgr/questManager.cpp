#include "dataMgr/questManager.h"

#include "game.h"
#include "player.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"

#include <fmt/format.h>

#include <algorithm>

namespace {

constexpr int mainQuest = 1;

// What a reward brings, as the player reads it: "Axe x1,Wood x200".
class RewardText
{
public:
    void add(const std::string& name, std::int64_t count)
    {
        if (!name.empty() && count != 0) text += fmt::format("{}{} x{}", text.empty() ? "" : separator, name, count);
    }
    void addItem(std::int64_t sid, std::int64_t count)
    {
        if (sid > 0) add(game.data.getItemByID(sid).name(), count);
    }
    void addResources(const std::vector<std::int64_t>& amounts)
    {
        for (std::size_t i = 0; i < amounts.size() && i < game.data.resInfo.size(); ++i)
            add(game.data.resInfo[i].name, amounts[i]);
    }
    void show() const
    {
        constexpr int received = 1009;
        vq::showMsg(received, text);
    }

private:
    static constexpr const char* separator = ", \u200B";       // the one place for a line to end
    std::string text;
};

std::int64_t largest(const QuestManager::Sids& ascending)
{
    return ascending.empty() ? 0 : ascending.back();
}

// A row: id, quality, seconds, silver, hero experience, contribution, item, [food, wood, rock, mine].
DailyTask readTask(const Record& row)
{
    const Record& goods = vq::at(row, 7);
    return {.id = vq::num(row, 0),
            .quality = static_cast<int>(vq::num(row, 1)),
            .contribute = vq::num(row, 5),
            .item = vq::num(row, 6),
            .resource = {0, vq::num(row, 3), vq::num(goods, 0), vq::num(goods, 1), vq::num(goods, 2), vq::num(goods, 3),
                         vq::num(row, 4)}};
}

}  // namespace

void QuestManager::read(const Record& record)
{
    constexpr const char* setFields[] = {"task2", "task3", "task4"};
    const bool mainCame = vq::has(record, "task0"), finishedCame = vq::has(record, "finish");
    if (mainCame) main = vq::numbers(vq::at(record, "task0"));
    if (finishedCame) readFinished(vq::at(record, "finish"));
    for (int set = 1; set <= 3; ++set) readDaily(set, vq::at(record, setFields[set - 1]));
    if (mainCame) vq::sendMsg<MSG::MISSION_REFRESH>(QuestList::MAIN);
    if (finishedCame) vq::sendMsg<MSG::MISSION_REFRESH>(QuestList::FINISHED);
}

void QuestManager::readFinished(const Record& list)
{
    const std::int64_t knownMain = largest(mainRewards), knownBranch = largest(branchRewards);
    mainRewards.clear();
    branchRewards.clear();
    for (const std::int64_t sid : vq::numbers(list)) {
        const QuestsRow* quest = game.data.quests.bySid(sid);
        if (quest) (quest->type == mainQuest ? mainRewards : branchRewards).push_back(sid);
    }
    std::ranges::sort(mainRewards);
    std::ranges::sort(branchRewards);
    const bool moreMain = !mainRewards.empty() && largest(mainRewards) != knownMain;
    const bool moreBranch = !branchRewards.empty() && largest(branchRewards) != knownBranch;
    if (moreMain) vq::sendMsg<MSG::MISSION_COMPLETE>(QuestKind::MAIN);
    if (moreBranch) vq::sendMsg<MSG::MISSION_COMPLETE>(QuestKind::BRANCH);
}

// A set comes as [current task, its seconds left, task rows, time of renewal].
void QuestManager::readDaily(int set, const Record& wire)
{
    if (!wire.is_array()) return;
    const std::int64_t current = vq::num(wire, 0), left = vq::num(wire, 1);
    std::vector<DailyTask>& tasks = sets[static_cast<std::size_t>(set)];
    tasks.clear();
    for (const Record& row : vq::at(wire, 2)) {
        DailyTask task = readTask(row);
        if (current != 0 && task.id == current) {
            task.flag = left > 0 ? DailyTask::RUNNING : left == 0 ? DailyTask::DONE : DailyTask::IDLE;
        }
        tasks.push_back(task);
    }
    std::ranges::stable_partition(tasks, [=](const DailyTask& task) { return current != 0 && task.id == current; });
    vq::sendMsg<MSG::MISSION_DAILY_REFRESH>(set);
}

// The items are counted here; the new stocks of resources come with a heart.
void QuestManager::empireRewardCollected(std::int64_t sid)
{
    RewardText text;
    const QuestsRow* quest = game.data.quests.bySid(sid);
    for (const std::int64_t each : quest ? quest->reward : IntList()) {
        const RewardsRow* reward = game.data.rewards.bySid(each);
        if (!reward) continue;
        for (std::size_t i = 0; i < std::min(reward->item.size(), reward->num.size()); ++i) {
            if (reward->item[i] <= 0) continue;
            player.addItem(reward->item[i], reward->num[i]);
            text.addItem(reward->item[i], reward->num[i]);
        }
        text.addResources(reward->resource);
    }
    std::erase(mainRewards, sid);
    std::erase(branchRewards, sid);
    text.show();
    vq::sendMsg<MSG::MISSION_COLLECT>(sid);
}

// --- daily tasks

const std::vector<DailyTask>& QuestManager::getDailyTasks(int set) const
{
    return sets[set >= 1 && set <= 3 ? static_cast<std::size_t>(set) : 0];
}

const DailyTask* QuestManager::getDoingDailyInfo(int set) const
{
    const std::vector<DailyTask>& tasks = getDailyTasks(set);
    return !tasks.empty() && tasks.front().flag == DailyTask::RUNNING ? &tasks.front() : nullptr;
}

bool QuestManager::rewardNotCollected(int set) const
{
    const std::vector<DailyTask>& tasks = getDailyTasks(set);
    return !tasks.empty() && tasks.front().flag == DailyTask::DONE;
}

void QuestManager::dailyTaskFinish(int set)
{
    constexpr int taskDone = 1008;
    vq::showMsg(taskDone);
    if (!getDoingDailyInfo(set)) return debugPrint(fmt::format("daily task set {}: no task was running", set));
    sets[static_cast<std::size_t>(set)].front().flag = DailyTask::DONE;
    vq::sendMsg<MSG::MISSION_DAILY_COMPLETE>(set);
}

void QuestManager::dailyRewardCollected(int set)
{
    constexpr int contribution = 5110, funds = 5120;
    if (!rewardNotCollected(set)) return debugPrint(fmt::format("daily task set {}: no reward was waiting", set));
    std::vector<DailyTask>& tasks = sets[static_cast<std::size_t>(set)];
    const DailyTask done = tasks.front();
    tasks.erase(tasks.begin());
    RewardText text;
    text.addItem(done.item, 1);
    text.add(vq::lang::getStrByID(contribution), done.contribute);
    text.add(vq::lang::getStrByID(funds), done.contribute);
    text.addResources(done.resource);
    text.show();
    vq::sendMsg<MSG::MISSION_DAILY_COLLECTED>(set);
}
