#pragma once

#include "ui/mainMenu/stocks.h"

// A bar for the world map: the player's stocks, and the ways home, to a kingdom and to the fortresses.
class UI_topMenuWorld : public StocksBar
{
public:
    UI_topMenuWorld();
};
