#pragma once

#include "obj/building.h"
#include "ui/common/tabs.h"
#include "ui/ui.h"

// The city on one page: its name and place, the army, and each resource. Further tabs lead to its profile.
class UI_mainBuilding : public UI
{
public:
    explicit UI_mainBuilding(const Building& building);

private:
    void addCity();
    void addSummary(const Node& pattern, int kind);
    void showName();
    Building building;
    Tabs tabs;
};
