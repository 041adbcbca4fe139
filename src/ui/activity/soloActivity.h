#pragma once

#include "ui/activity/eventScreen.h"

// The lord's trial: the event in which every player collects points for himself.
class UI_soloActivity : public EventScreen
{
public:
    UI_soloActivity();
};
