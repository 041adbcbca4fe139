#pragma once

#include "ui/hint/hintFrameMgr.h"
#include "ui/ui.h"

// A floating hint: stays two seconds, fades in a third, and rises when a newer one appears.
class UI_hintFrame : public UI, public HintFrame
{
public:
    UI_hintFrame();
    bool setInfo(const Record& entry) override;             // [sid of hintFrame, values of its text...]
    void pop(std::function<void()> onDone) override;
    void moveUp() override;

private:
    engine::Vec startPosition;
    engine::Size textSize, wideTextSize;                    // beside a picture, without one
};
