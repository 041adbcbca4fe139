#pragma once

#include "ui/ui.h"

// Whether the alliance is open to all or wants applications. The choice is sent when the page goes.
class UI_changeJoinState : public UI
{
public:
    UI_changeJoinState();
    void onRemove() override;

private:
    void choose(int state);
    const int before;                               // 1: joining needs approval
    int joinState;
    std::int64_t alliance;
};
