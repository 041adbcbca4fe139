#pragma once

#include "ui/ui.h"

struct DailyTask;

void offerNewTasks(UI& asking, int set);        // for an item or diamonds

// One set of daily tasks: one runs at a time, and its reward is collected before the next one starts.
class UI_dailyQuest : public UI
{
public:
    explicit UI_dailyQuest(int set);
    void heartbeat(double dt) override;

private:
    void showTasks();                           // all folded
    void showTimes();
    void showProgress(bool shown);
    void replaceRow(Node& row, bool unfolded);
    Ref<Node> makeRow(const DailyTask& task, bool unfolded);
    void showButton(Node& row, const DailyTask& task);
    void showRewards(Node& row, const DailyTask& task);

    int set, countdown;
    Ref<Node> patterns;
    double fullHeight = 0;                      // of the list, while nothing runs
};
