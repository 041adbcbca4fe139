#pragma once

#include "ui/ui.h"

// What the castle sums up: the army, and the resources that the city produces.
namespace citySummary {
enum Kind : int { ARMY = 1, FOOD, SILVER, WOOD, ROCK, MINE };
int resourceOf(int kind);                       // as Helper counts them; of the army 0
std::string iconOf(int kind);                   // in the common folder
}

// One of them in full.
class UI_mainBuildLevel2 : public UI
{
public:
    explicit UI_mainBuildLevel2(int kind);
};
