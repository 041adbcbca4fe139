#pragma once

#include "ui/ui.h"

// What waits for the player in his city: gifts, allies who need help, the main quest, rewards to collect, the shop.
class UI_cityInfo : public UI
{
public:
    UI_cityInfo();
    void heartbeat(double dt) override;

private:
    enum Reward { NONE, DAILY_1, DAILY_2, DAILY_3, BRANCH, MAIN };
    struct Offer {
        Reward type = NONE;                         // a daily one: the number of its task set
        std::int64_t quest = 0;
    };
    static Offer waitingReward();

    void showGiftBox();
    void freeGoldPop();
    void updateHelpIcon();
    void updateMainQuest();
    void updateBranchQuest();
    void collect();
    void branchQuestFinish();
    void onGuideStep(int step);
};

// A turning diamond that leads to an alliance.
class UI_freeDiamond : public UI
{
public:
    UI_freeDiamond();
};
