#pragma once

#include "ui/common/stepScreen.h"

struct ResearchRow;

// Takes one research to its next level.
class UI_research : public StepScreen
{
public:
    UI_research(int researchType, std::int64_t researchId);
    void heartbeat(double dt) override;

private:
    enum State { OPEN, RUNNING, ON_ITS_WAY };       // RUNNING: this research itself
    State state() const;
    void fill();
    void showTimes();
    void start() override;
    void finishNow() override;
    void begun();

    std::int64_t id;
    const ResearchRow* next = nullptr;              // none: it is at its highest level
    State shown = OPEN;
};

// A research as its page and its small pop-up show it: picture, progress, and what it brings now and next.
void showResearch(Node& head, std::int64_t researchId);
