#pragma once

#include "ui/ui.h"

// The way to the team fights: small ones of a few members, and the alliance's great battle.
class UI_unionFightMain : public UI
{
public:
    UI_unionFightMain();
    void heartbeat(double dt) override;

private:
    void refresh();
    void showTimes();
    void openGreat();
};

// Told to those who can't start a great battle while there is none.
class UI_unionBigFightNoFight : public UI
{
public:
    UI_unionBigFightNoFight();
};
