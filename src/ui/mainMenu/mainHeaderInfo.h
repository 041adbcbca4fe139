#pragma once

#include "ui/mainMenu/stocks.h"

#include <optional>

// The strip at the top of the map scenes: the lord with his hero, level, VIP, power and name, and the six resources.
class UI_mainHeaderInfo : public StocksBar
{
public:
    UI_mainHeaderInfo();
    void heartbeat(double dt) override;

private:
    void showLevel();
    void showVip();
    void showHero();
    void showHeroState();
    void showSkillGlow();
    void tapHero();
    void onGuideStep(int step);

    std::optional<int> heroCurState;                // as last drawn
    Ref<Node> skillGlow;
};
