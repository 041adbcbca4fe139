#pragma once

#include "ui/hero/heroPage.h"

// Another player's hero, from what the server tells of him.
class UI_othersHero : public HeroPage
{
public:
    UI_othersHero(const Record& hero, const Record& equipN, std::int64_t level);

private:
    void showEquips(const Record& equipN);
};
