#pragma once

#include "ui/ui.h"

// Base of the bars with the player's diamonds and resources: Label_food and the like hold the amounts, a tap on Image_food
// opens what brings more.
class StocksBar : public UI
{
protected:
    void showStocks();                                      // once the layout is open
};
