#pragma once

#include "ui/ui.h"

// Congratulates on a new level: what it grants, and the way to the talents.
class UI_heroLevelup : public UI
{
public:
    UI_heroLevelup();
};
