#pragma once

#include "ui/ui.h"

// How a set of daily tasks works, and the qualities of tasks.
class UI_dailyInfo : public UI
{
public:
    explicit UI_dailyInfo(int set);
};
