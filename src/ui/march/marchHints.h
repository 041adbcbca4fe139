#pragma once

#include "ui/ui.h"

// The hero would stay at home: the player decides. Closing it means no march.
class UI_marchNoHeroWarning : public UI
{
public:
    explicit UI_marchNoHeroWarning(std::function<void(bool withHero)> callBack);
};

// How diamonds are gathered, until the player has read it once and for all.
class UI_goldMarchHint : public UI
{
public:
    UI_goldMarchHint();
};
