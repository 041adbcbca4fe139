#pragma once

#include "ui/ui.h"

class BuildingView;
class cityMap;

// The small menu that opens over a tapped plot. It lies on the map and moves with it.
class UI_Popmenu : public UI
{
public:
    explicit UI_Popmenu(cityMap& city);

    void onShow(BuildingView& plot);
    void hide(bool fast = false);               // the city zooms back with it
    // True while it is open. Who scrolls the city to a plot sets it without opening the menu: the next tap on open ground
    // then zooms back.
    bool show = false;

private:
    cityMap* city;
    Ref<Node> content;
};
