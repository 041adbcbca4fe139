#pragma once

#include "obj/building.h"
#include "ui/ui.h"

// What a building is for, and the way to tear it down.
class UI_informationBuilding : public UI
{
public:
    explicit UI_informationBuilding(const Building& building);
};
