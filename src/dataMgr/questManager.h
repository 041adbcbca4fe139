#pragma once

#include "dataMgr/dataMgr.h"

#include <array>
#include <string>
#include <vector>

struct DailyTask {
    enum Flag { DONE = 1, RUNNING, IDLE };      // DONE: its reward waits

    std::int64_t id = 0;
    int quality = 1;                            // 1 to 6
    int flag = IDLE;
    std::int64_t contribute = 0;                // to the alliance
    std::int64_t item = 0;                      // one piece of it; 0: none
    std::vector<std::int64_t> resource;         // amounts in the order of `resInfo`
};

// The quests of the empire, the finished ones whose rewards wait, and the three sets of daily tasks: the lord's own, the
// alliance's, VIP's. A set's running or done task is its first. Screens send the operations and report what was accepted.
class QuestManager : public DataMgr
{
public:
    using Sids = std::vector<std::int64_t>;

    void init() override { *this = {}; }
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override { read(heart); }

    // --- quests, as sids of `game.data.quests`
    std::int64_t getDoingMainQuestInfo() const { return main.empty() ? 0 : main.front(); }     // 0: none
    const Sids& getMainReward() const { return mainRewards; }                                  // finished, ascending
    const Sids& getBranchReward() const { return branchRewards; }
    void empireRewardCollected(std::int64_t quest);         // the server accepted operation 2/1

    // --- daily tasks of set 1 to 3
    const std::vector<DailyTask>& getDailyTasks(int set) const;
    const DailyTask* getDoingDailyInfo(int set) const;     // the running task
    bool rewardNotCollected(int set) const;                 // its first task is done
    void dailyTaskFinish(int set);                          // its countdown ended
    void dailyRewardCollected(int set);                     // the server accepted operation 2/6

private:
    void read(const Record& record);
    void readFinished(const Record& list);
    void readDaily(int set, const Record& wire);

    Sids main;                                  // the first is in progress
    Sids mainRewards, branchRewards;
    std::array<std::vector<DailyTask>, 4> sets; // from 1
};

enum class QuestKind { MAIN = 1, BRANCH };
enum class QuestList { MAIN = 1, FINISHED };
template <> struct vq::ParamOf<MSG::MISSION_COLLECT> : vq::Carries<std::int64_t> {};      // quest sid
template <> struct vq::ParamOf<MSG::MISSION_COMPLETE> : vq::Carries<QuestKind> {};
template <> struct vq::ParamOf<MSG::MISSION_REFRESH> : vq::Carries<QuestList> {};
template <> struct vq::ParamOf<MSG::MISSION_DAILY_REFRESH> : vq::Carries<int> {};      // task set, as in the next two
template <> struct vq::ParamOf<MSG::MISSION_DAILY_COMPLETE> : vq::Carries<int> {};
template <> struct vq::ParamOf<MSG::MISSION_DAILY_COLLECTED> : vq::Carries<int> {};
