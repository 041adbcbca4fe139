/*
 * Keeps the player's quests, waiting rewards and daily task sets in step with the server. Login
 * replies, hearts and refresh replies all pass through read(), which replaces only the lists that
 * came and then tells the screens by message. The player's operations share one request slot and
 * change local state only in their success handlers, while the heartbeat fetches expired sets
 * through a slot of its own. Sorted reward lists and the current task at the front of its set are
 * what the lookups rely on.
 */
#include "dataMgr/questManager.h"

#include "dataMgr/vipStatus.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/questRewards.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/systemRows.h"

#include <fmt/format.h>

#include <algorithm>

namespace {

constexpr int mainQuest = 1;
constexpr int received = 1009;                  // a hint

// The list must be ascending, since only its last element is looked at.
std::int64_t largest(const QuestManager::Sids& ascending)
{
    return ascending.empty() ? 0 : ascending.back();
}

// A row: id, quality, seconds, silver, hero experience, contribution, item, [food, wood, rock, mine].
DailyTask readTask(const Record& row)
{
    // The goods are a nested list. In resource they stand between silver and hero experience,
    // behind a leading 0 that keeps the places in step with `resInfo`.
    const Record& goods = vq::at(row, 7);
    return {.id = vq::num(row, 0),
            .quality = std::clamp(static_cast<int>(vq::num(row, 1)), 1, 6),
            .time = vq::num(row, 2),
            .contribute = vq::num(row, 5),
            .item = vq::num(row, 6),
            .resource = {0, vq::num(row, 3), vq::num(goods, 0), vq::num(goods, 1), vq::num(goods, 2), vq::num(goods, 3),
                         vq::num(row, 4)}};
}

}  // namespace

std::string taskQualityName(int quality)
{
    // Quality 1 gives string 1425 and quality 6 gives 1420.
    constexpr int worst = 1425;                 // the better ones count down
    return vq::lang::getStrByID(worst + 1 - quality);
}

// --- what the server tells

void QuestManager::read(const Record& record)
{
    // A field that is absent leaves its list as it was. The refresh messages wait until everything
    // in the record is stored, so their handlers don't see a new main quest beside old rewards.
    const bool mainCame = vq::has(record, "task0"), finishedCame = vq::has(record, "finish"), branchesCame = vq::has(record, "task1");
    if (mainCame) main = vq::numbers(vq::at(record, "task0"));
    if (branchesCame) readBranches(vq::at(record, "task1"));
    if (finishedCame) readFinished(vq::at(record, "finish"));
    readSets(record);
    if (mainCame) vq::sendMsg<MSG::MISSION_REFRESH>(QuestList::MAIN);
    if (finishedCame) vq::sendMsg<MSG::MISSION_REFRESH>(QuestList::FINISHED);
    if (branchesCame) vq::sendMsg<MSG::MISSION_REFRESH>(QuestList::BRANCH);
}

void QuestManager::readBranches(const Record& list)
{
    // The whole map is rebuilt, so a type without quests has no entry. Sids that the quest table
    // doesn't know are dropped.
    branches.clear();
    for (const std::int64_t sid : vq::numbers(list))
        if (const QuestsRow* quest = game.data.quests.bySid(sid)) branches[quest->type].push_back(sid);
    for (auto& [type, sids] : branches) std::ranges::sort(sids);
}

void QuestManager::readFinished(const Record& list)
{
    // Taken before the lists are cleared, to tell new completions from repeated ones. Only the
    // largest sid counts: if 12 was known, [10, 12] announces nothing, but [10, 12, 15] does.
    const std::int64_t knownMain = largest(mainRewards), knownBranch = largest(branchRewards);
    mainRewards.clear();
    branchRewards.clear();
    for (const std::int64_t sid : vq::numbers(list)) {
        const QuestsRow* quest = game.data.quests.bySid(sid);
        if (quest) (quest->type == mainQuest ? mainRewards : branchRewards).push_back(sid);
    }
    // isRewardCollectable() searches these lists by halves and largest() reads their end, so both
    // need this order.
    std::ranges::sort(mainRewards);
    std::ranges::sort(branchRewards);
    const bool moreMain = !mainRewards.empty() && largest(mainRewards) != knownMain;
    const bool moreBranch = !branchRewards.empty() && largest(branchRewards) != knownBranch;
    if (moreMain) vq::sendMsg<MSG::MISSION_COMPLETE>(QuestKind::MAIN);
    if (moreBranch) vq::sendMsg<MSG::MISSION_COMPLETE>(QuestKind::BRANCH);
}

void QuestManager::readSets(const Record& record)
{
    constexpr const char* fields[] = {"task2", "task3", "task4"};
    for (int set = 1; set <= 3; ++set) readDaily(set, vq::at(record, fields[set - 1]));
}

// A set comes as [current task, its seconds left, task rows, time of renewal].
void QuestManager::readDaily(int set, const Record& wire)
{
    // A set that didn't come keeps its tasks and its renewal time.
    if (!wire.is_array()) return;
    const std::int64_t current = vq::num(wire, 0), left = vq::num(wire, 1);
    // A current id of 0 means that no task is taken, so it must not match a row.
    const auto isCurrent = [=](const DailyTask& task) { return current != 0 && task.id == current; };
    std::vector<DailyTask>& tasks = tasksOf(set);
    tasks.clear();
    for (const Record& row : vq::at(wire, 2)) {
        DailyTask task = readTask(row);
        // With 90 seconds left the current task is RUNNING, with 0 it is DONE, and with a negative
        // number IDLE.
        if (isCurrent(task)) task.flag = left > 0 ? DailyTask::RUNNING : left == 0 ? DailyTask::DONE : DailyTask::IDLE;
        task.enabled = current == 0;
        tasks.push_back(std::move(task));
    }
    // getDoingDailyInfo() and rewardNotCollected() look only at the first task. The others keep
    // the server's order.
    std::ranges::stable_partition(tasks, isCurrent);
    sets[static_cast<std::size_t>(set)].reset = vq::num(wire, 3);
    // The countdown gets both the seconds left and the full length, so a task met halfway isn't
    // started afresh.
    if (const DailyTask* running = getDoingDailyInfo(set)) player.cdBox->initCDInfo(countdownOf(set), {left, running->time});
    vq::sendMsg<MSG::MISSION_DAILY_REFRESH>(set);
}

void QuestManager::heartbeat(std::int64_t)
{
    constexpr int fetch = 7;
    // While a fetch is on its way the old renewal times still stand, and each heartbeat would ask
    // again.
    if (fetching.underway()) return;
    const bool open[] = {true, player.getAlliance()->getUnionID() != 0, player.vipStatus->isActive()};
    int expired = 0;
    // Each expired set adds one bit: sets 1 and 3 together give 1 + 4 = 5. The alliance set counts
    // only for members and the VIP set only while VIP is active. The loop ends at the first set
    // that never came.
    for (std::size_t set = 1; set < sets.size() && sets[set].reset != 0; ++set)
        if (sets[set].reset <= player.getServerTime() && open[set - 1]) expired |= 1 << (set - 1);
    if (expired != 0) fetching.send(vq::operation(2, fetch, {{"loc", expired}}), [this](const Record& reply) { readSets(reply); });
}

// --- quests

std::int64_t QuestManager::getMainQuestInfo() const
{
    return mainRewards.empty() ? getDoingMainQuestInfo() : mainRewards.front();
}

bool QuestManager::isRewardCollectable(std::int64_t quest) const
{
    // Both lists must be ascending; erasing a collected quest keeps them so.
    return std::ranges::binary_search(mainRewards, quest) || std::ranges::binary_search(branchRewards, quest);
}

// The items are counted here; the new stocks of resources come with a heart.
void QuestManager::empireRewardCollected(const QuestsRow& quest)
{
    for (const std::int64_t each : quest.reward) {
        const RewardsRow* reward = game.data.rewards.bySid(each);
        if (!reward) continue;
        // Items and amounts are paired by position, so the shorter list sets the limit.
        for (std::size_t i = 0; i < std::min(reward->item.size(), reward->num.size()); ++i)
            if (reward->item[i] > 0) player.addItem(reward->item[i], reward->num[i]);
    }
    std::erase(mainRewards, quest.sid);
    std::erase(branchRewards, quest.sid);
    vq::showMsg(received, rewardText(rewardsOf(quest)));
    vq::sendMsg<MSG::MISSION_COLLECT>(quest.sid);
}

// --- daily tasks

const std::vector<DailyTask>& QuestManager::getDailyTasks(int set) const
{
    // Any other number gets slot 0, which stays empty, so callers find no tasks instead of
    // failing.
    return sets[set >= 1 && set <= 3 ? static_cast<std::size_t>(set) : 0].tasks;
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

std::int64_t QuestManager::timeToReset(int set) const
{
    // A renewal time already past, or the 0 of a set that never came, gives 0 rather than a
    // negative number.
    return std::max<std::int64_t>(sets.at(static_cast<std::size_t>(set)).reset - player.getServerTime(), 0);
}

bool QuestManager::finishesQuickly(int set)
{
    constexpr int lordLevel = 7, allianceLevel = 8;
    // VIP tasks are excluded at any level, and the level counts only while VIP is active.
    if (set == DailyTask::VIP || !player.vipStatus->isActive()) return false;
    return player.vipStatus->getLv() >= (set == DailyTask::LORD ? lordLevel : allianceLevel);
}

void QuestManager::dailyTaskFinish(int set)
{
    constexpr int taskDone = 1008;
    vq::showMsg(taskDone);
    if (!getDoingDailyInfo(set)) return debugPrint(fmt::format("daily task set {}: no task was running", set));
    // The task stays first and the others stay disabled until its reward is collected.
    tasksOf(set).front().flag = DailyTask::DONE;
    vq::sendMsg<MSG::MISSION_DAILY_COMPLETE>(set);
}

void QuestManager::dailyTaskStarted(int set, std::int64_t id)
{
    std::vector<DailyTask>& tasks = tasksOf(set);
    const auto started = std::ranges::find(tasks, id, &DailyTask::id);
    if (started == tasks.end()) return;
    // One running task blocks its whole set; dailyRewardCollected() lifts this.
    for (DailyTask& task : tasks) task.enabled = false;
    started->flag = DailyTask::RUNNING;
    // Moves the started task to the front and shifts those before it by one: [A, B, C] with C
    // started becomes [C, A, B]. After that the iterator points at another task, which is why the
    // time is read from the front.
    std::rotate(tasks.begin(), started, started + 1);
    const std::int64_t time = tasks.front().time;
    player.cdBox->initCDInfo(countdownOf(set), {time, time});
    vq::sendMsg<MSG::MISSION_DAILY_START>(set);
}

void QuestManager::dailyTaskQuickFinished(int set, std::int64_t id)
{
    std::vector<DailyTask>& tasks = tasksOf(set);
    const auto finished = std::ranges::find(tasks, id, &DailyTask::id);
    if (finished == tasks.end()) return;
    // The text is made before the erase, which destroys the task and invalidates the iterator.
    const std::string rewards = rewardText(rewardsOf(*finished));
    tasks.erase(finished);
    vq::showMsg(received, rewards);
    vq::sendMsg<MSG::MISSION_DAILY_QUICKFINISH>(set);
}

void QuestManager::dailyRewardCollected(int set)
{
    if (!rewardNotCollected(set)) return debugPrint(fmt::format("daily task set {}: no reward was waiting", set));
    std::vector<DailyTask>& tasks = tasksOf(set);
    const std::string rewards = rewardText(rewardsOf(tasks.front()));
    tasks.erase(tasks.begin());
    // With the done task gone nothing holds the set any longer, so the rest may be started.
    for (DailyTask& task : tasks) task.enabled = true;
    vq::showMsg(received, rewards);
    vq::sendMsg<MSG::MISSION_DAILY_COLLECTED>(set);
}

// --- operations

bool QuestManager::request(int type, Record fields, const vq::ShowLoading& showLoading, vq::ReplyFn onSuccess)
{
    // All operations of the player go through this one slot, and its answer tells the caller
    // whether the request went out.
    return asking.send(vq::operation(2, type, std::move(fields)), std::move(onSuccess), showLoading);
}

bool QuestManager::httpReqCollectEmpireReward(std::int64_t sid, const vq::ShowLoading& showLoading)
{
    const QuestsRow* quest = game.data.quests.bySid(sid);
    // An unknown quest gives false without asking the server. The handler keeps a pointer to the
    // table's row, which must stay in place until the reply.
    return quest && request(1, {{"sid", sid}}, showLoading, [this, quest](const Record&) { empireRewardCollected(*quest); });
}

bool QuestManager::httpReqStartDailyQuest(int set, std::int64_t task, const vq::ShowLoading& showLoading)
{
    // The task to start is the one named in the reply, not the one that was asked for.
    return request(3, {{"task", set}, {"id", task}}, showLoading,
                   [this, set](const Record& reply) { dailyTaskStarted(set, vq::num(reply, "id")); });
}

bool QuestManager::httpReqFinishTaskQuickly(int set, std::int64_t task, const vq::ShowLoading& showLoading)
{
    return request(5, {{"task", set}, {"id", task}}, showLoading,
                   [this, set](const Record& reply) { dailyTaskQuickFinished(set, vq::num(reply, "id")); });
}

bool QuestManager::httpReqCollectDailyReward(int set, const vq::ShowLoading& showLoading)
{
    return request(6, {{"task", set}}, showLoading, [this, set](const Record&) { dailyRewardCollected(set); });
}

int QuestManager::countdownOf(int set)
{
    // Sets 1 to 3 take three countdown kinds in a row, beginning with DAILYTASK itself.
    return CDTYPE::DAILYTASK + set - 1;
}

std::int64_t QuestManager::refreshItem(int set)
{
    return 20250 + set;
}

bool QuestManager::refreshQuest(int set, std::int64_t gold)
{
    return request(4, {{"task", set}, {"gold", gold}}, {}, [this, set, gold](const Record& reply) {
        constexpr int renewed = 1018;
        vq::showMsg(renewed);
        // The price is taken off only after success: the gold given, or else one refresh item of
        // this set. The reply then passes through read() like a heart, bringing the new tasks.
        if (gold > 0) player.expendResource("gold", gold);
        else player.expendItem(refreshItem(set), 1);
        read(reply);
    });
}
