#pragma once

#include "ui/ui.h"

// The alliance that the tutorial makes up: the player joins it, and it greets him with its home page. Nothing of it comes from
// the server, and nothing is sent.
class UI_guideUnionJoin : public UI
{
public:
    UI_guideUnionJoin();
};

class UI_guideUnionMain : public UI
{
public:
    UI_guideUnionMain();

private:
    void openWar();
    void openShop();
};

// An ally of it wants help with a building.
class UI_guideUnionHelp : public UI
{
public:
    UI_guideUnionHelp();
};

// Soldiers for the city on the tutorial's battlefield.
class UI_guideReinforce : public UI
{
public:
    UI_guideReinforce();
};
