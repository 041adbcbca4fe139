#pragma once

#include "ui/activity/eventScreen.h"

// The war of the kingdoms, in which players and alliances collect points for their own.
class UI_kingdomActivity : public EventScreen
{
public:
    UI_kingdomActivity();
};

// All rules of the war.
class UI_explain2 : public UI
{
public:
    UI_explain2();
};
