#pragma once

#include "dataMgr/dataMgr.h"

#include <array>
#include <vector>

struct DailyTask {
    enum Flag { DONE = 1, RUNNING, IDLE };      // DONE: its reward waits

    std::int64_t id = 0;
    int quality = 1;                            // 1 to 6
    int flag = IDLE;
};

// The three sets of daily tasks: the lord's own, the alliance's, VIP's. A set's running or done task is its first.
class QuestManager : public DataMgr
{
public:
    void init() override { sets = {}; }
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override { read(heart); }

    std::int64_t getDoingMainQuestInfo() const { return 0; }   // sid of the current main quest; there are none yet
    const DailyTask* getDoingDailyInfo(int set) const;     // the running task of set 1 to 3
    void dailyTaskFinish(int set);                          // its countdown ended

private:
    void read(const Record& record);
    std::array<std::vector<DailyTask>, 3> sets;
};
