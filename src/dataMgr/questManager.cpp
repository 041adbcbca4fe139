#include "dataMgr/questManager.h"

#include "game.h"
#include "vq/hints.h"
#include "vq/msgCenter.h"

#include <fmt/format.h>

#include <algorithm>

// A set comes as [current task, its seconds left, task rows [id, quality, ...], time of renewal].
void QuestManager::read(const Record& record)
{
    constexpr const char* fields[] = {"task2", "task3", "task4"};
    for (std::size_t set = 0; set < sets.size(); ++set) {
        const Record& wire = vq::at(record, fields[set]);
        if (!wire.is_array()) continue;
        const std::int64_t current = vq::num(wire, 0), left = vq::num(wire, 1);
        std::vector<DailyTask>& tasks = sets[set];
        tasks.clear();
        for (const Record& row : vq::at(wire, 2)) {
            DailyTask task{vq::num(row, 0), static_cast<int>(vq::num(row, 1))};
            if (current != 0 && task.id == current) {
                task.flag = left > 0 ? DailyTask::RUNNING : left == 0 ? DailyTask::DONE : DailyTask::IDLE;
            }
            tasks.push_back(task);
        }
        std::ranges::stable_partition(tasks, [=](const DailyTask& task) { return current != 0 && task.id == current; });
    }
}

const DailyTask* QuestManager::getDoingDailyInfo(int set) const
{
    if (set < 1 || set > 3) return nullptr;
    const std::vector<DailyTask>& tasks = sets[static_cast<std::size_t>(set - 1)];
    return !tasks.empty() && tasks.front().flag == DailyTask::RUNNING ? &tasks.front() : nullptr;
}

void QuestManager::dailyTaskFinish(int set)
{
    constexpr int taskDone = 1008;
    vq::showMsg(taskDone);
    if (!getDoingDailyInfo(set)) return debugPrint(fmt::format("daily task set {}: no task was running", set));
    sets[static_cast<std::size_t>(set - 1)].front().flag = DailyTask::DONE;
    vq::sendMsg<MSG::MISSION_DAILY_COMPLETE>(set);
}
