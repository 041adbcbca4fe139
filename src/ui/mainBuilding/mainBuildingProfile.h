#pragma once

#include "obj/building.h"
#include "ui/common/tabs.h"
#include "ui/ui.h"

// The castle's further tabs: 2 every bonus of the player, 3 all buildings of the city. Tab 1 leads back.
class UI_mainBuildingProfile : public UI
{
public:
    UI_mainBuildingProfile(const Building& building, int tab);

private:
    void refresh();
    Building building;
    Tabs tabs;
};
