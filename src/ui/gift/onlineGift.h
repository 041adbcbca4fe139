#pragma once

#include "ui/ui.h"

// The next gift for staying online: the time until then, or the gift itself.
class UI_onlineGift : public UI
{
public:
    UI_onlineGift();
    void heartbeat(double dt) override;

private:
    void show();
    void showTime();
    void press();
};
