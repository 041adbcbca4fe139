#pragma once

#include "ui/bigMap/battle/fortressInformation.h"

// The king battle among the events: its rules, who holds the fortress, and the way there.
class UI_fortressActive : public FortressLines
{
public:
    UI_fortressActive();
    void heartbeat(double dt) override;
};
