#pragma once

#include "ui/ui.h"

// The monthly card: buy it, then collect diamonds and an item every day.
class UI_monthGift : public UI
{
public:
    UI_monthGift();
    void heartbeat(double dt) override;

private:
    enum Status { NONE, TAKEN, READY };             // as the player's record tells it
    void refresh();
    void showTimeToMidnight();
    void press();

    Status status = NONE;
};

template <> struct vq::ParamOf<MSG::MONTH_GIFT> : vq::Carries<> {};
