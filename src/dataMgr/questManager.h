#pragma once

#include "dataMgr/dataMgr.h"
#include "vq/httpCmd.h"

#include <array>
#include <map>
#include <string>
#include <vector>

struct QuestsRow;

struct DailyTask {
    enum Flag { DONE = 1, RUNNING, IDLE };      // DONE: its reward waits
    enum Set { LORD = 1, ALLIANCE, VIP };

    std::int64_t id = 0;
    int quality = 1;                            // 1 to 6
    std::int64_t time = 0;                      // seconds that it takes
    int flag = IDLE;
    bool enabled = true;                        // may be started: no other one runs or waits to be collected
    std::int64_t contribute = 0;                // to the alliance
    std::int64_t item = 0;                      // one piece of it; 0: none
    std::vector<std::int64_t> resource;         // amounts in the order of `resInfo`
};

std::string taskQualityName(int quality);       // 1 to 6

// The quests of the empire, the finished ones whose rewards wait, and the three sets of daily tasks. A set's running or
// done task is its first.
class QuestManager : public DataMgr
{
public:
    using Sids = std::vector<std::int64_t>;

    void init() override { *this = {}; }
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override { read(heart); }
    void heartbeat(std::int64_t dt) override;               // expired sets are fetched anew

    // --- quests, as sids of `game.data.quests`
    std::int64_t getDoingMainQuestInfo() const { return main.empty() ? 0 : main.front(); }     // 0: none
    std::int64_t getMainQuestInfo() const;                  // a finished one comes first; 0: there is none
    const std::map<int, Sids>& getBranchQuest() const { return branches; }      // by their type; ascending
    const Sids& getMainReward() const { return mainRewards; }                   // finished, ascending
    const Sids& getBranchReward() const { return branchRewards; }
    bool isRewardCollectable(std::int64_t quest) const;

    // --- daily tasks of set 1 to 3
    const std::vector<DailyTask>& getDailyTasks(int set) const;
    const DailyTask* getDoingDailyInfo(int set) const;      // the running task
    bool rewardNotCollected(int set) const;                 // its first task is done
    std::int64_t timeToReset(int set) const;                // seconds until the set is renewed; 0: now, or it never came
    static bool finishesQuickly(int set);                   // the player's VIP level ends idle tasks at once
    void dailyTaskFinish(int set);                          // its countdown ended

    // --- operations, one at a time: false while another is on its way. A refused one changes nothing.
    bool httpReqCollectEmpireReward(std::int64_t quest, const vq::ShowLoading& showLoading = {});
    bool httpReqStartDailyQuest(int set, std::int64_t task, const vq::ShowLoading& showLoading = {});
    bool httpReqFinishTaskQuickly(int set, std::int64_t task, const vq::ShowLoading& showLoading = {});
    bool httpReqCollectDailyReward(int set, const vq::ShowLoading& showLoading = {});
    bool refreshQuest(int set, std::int64_t gold);          // new tasks for its item, or for diamonds when gold isn't 0
    static std::int64_t refreshItem(int set);
    static int countdownOf(int set);                        // its kind

private:
    bool request(int type, Record fields, const vq::ShowLoading& showLoading, vq::ReplyFn onSuccess);
    void read(const Record& record);
    void readFinished(const Record& list);
    void readBranches(const Record& list);
    void readSets(const Record& record);
    void readDaily(int set, const Record& wire);
    std::vector<DailyTask>& tasksOf(int set) { return sets.at(static_cast<std::size_t>(set)).tasks; }

    void empireRewardCollected(const QuestsRow& quest);
    void dailyTaskStarted(int set, std::int64_t task);
    void dailyTaskQuickFinished(int set, std::int64_t task);
    void dailyRewardCollected(int set);

    struct DailySet {
        std::vector<DailyTask> tasks;
        std::int64_t reset = 0;                 // server time; 0: the set never came
    };
    Sids main;                                  // the first is in progress
    std::map<int, Sids> branches;
    Sids mainRewards, branchRewards;
    std::array<DailySet, 4> sets;               // from 1
    vq::OneRequest asking, fetching;
};

enum class QuestKind { MAIN = 1, BRANCH };
enum class QuestList { MAIN = 1, FINISHED, BRANCH };
template <> struct vq::ParamOf<MSG::MISSION_COLLECT> : vq::Carries<std::int64_t> {};      // quest sid
template <> struct vq::ParamOf<MSG::MISSION_COMPLETE> : vq::Carries<QuestKind> {};
template <> struct vq::ParamOf<MSG::MISSION_REFRESH> : vq::Carries<QuestList> {};
template <> struct vq::ParamOf<MSG::MISSION_DAILY_START> : vq::Carries<int> {};        // task set, as in the next ones
template <> struct vq::ParamOf<MSG::MISSION_DAILY_REFRESH> : vq::Carries<int> {};
template <> struct vq::ParamOf<MSG::MISSION_DAILY_COMPLETE> : vq::Carries<int> {};
template <> struct vq::ParamOf<MSG::MISSION_DAILY_COLLECTED> : vq::Carries<int> {};
template <> struct vq::ParamOf<MSG::MISSION_DAILY_QUICKFINISH> : vq::Carries<int> {};
