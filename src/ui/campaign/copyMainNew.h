#pragma once

#include "ui/ui.h"

// The campaign: its lands with their stars and chests, and the stages of one of them. Opens with `addUI`.
class UI_copyMainNew : public UI
{
public:
    UI_copyMainNew();
};
