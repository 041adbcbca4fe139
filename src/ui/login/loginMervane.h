#pragma once

#include "ui/ui.h"

// Waits until the publisher's channel is ready, then opens its login centre: once by itself, again with every tap.
class UI_loginMervane : public UI
{
public:
    UI_loginMervane();
    void poll();

private:
    int timer = 0;
    bool asked = false;
};
