#pragma once

#include "ui/ui.h"

// The festival's bosses: when they stand on the map, and what defeating them brings.
class UI_HDBoss : public UI
{
public:
    UI_HDBoss();
};
