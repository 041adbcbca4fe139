#pragma once

#include "ui/ui.h"

// What always lies over the world map: the way back, the search, and a button into a chosen kingdom.
class UI_worldTouchPop : public UI
{
public:
    UI_worldTouchPop();
    void show(std::int64_t kingdom);                        // offers to enter it
    void hide();

private:
    std::int64_t chosen = 0;
};
