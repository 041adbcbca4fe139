#pragma once

#include "ui/hero/heroPage.h"

// In place of the hero's page while another lord holds him: who, where, and for how long.
class UI_heroBeCaught : public HeroPage
{
public:
    UI_heroBeCaught();
    void heartbeat(double dt) override;

private:
    void showCaptivity();
    void showTime();
};
