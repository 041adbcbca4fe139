#pragma once

#include "ui/ui.h"

// The way to all quests: those of the empire and the three sets of daily tasks.
class UI_questMain : public UI
{
public:
    UI_questMain();
    void heartbeat(double dt) override;

private:
    void openTasks(int set);
    void showMarks();
    void showNumbers();
    void showTimes();
};
