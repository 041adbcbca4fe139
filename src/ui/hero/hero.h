#pragma once

#include "ui/hero/heroPage.h"

// The lord's own hero: what he wears, and the ways to his talents, his bonuses and more experience.
class UI_hero : public HeroPage
{
public:
    UI_hero();

private:
    void refreshEquips();
    void tapSlot(int slot);
    void offerSmithy(int slot);
    void refreshLevel();
    void refreshTalents();
    bool lastSlotOpen;                              // as the smithy stood when the page opened
    Ref<engine::Image> talentGlow;
};
