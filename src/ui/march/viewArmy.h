#pragma once

#include "obj/armyInfo.h"
#include "ui/ui.h"

// Who marches in an army.
class UI_viewArmy : public UI
{
public:
    explicit UI_viewArmy(const ArmyInfo& army);
};
