#pragma once

#include "ui/ui.h"

// What the player's rank lets him change about his alliance. The table of entries stands in manageAlliance.cpp.
class UI_manageAlliance : public UI
{
public:
    UI_manageAlliance();

private:
    void showEntries();
};
