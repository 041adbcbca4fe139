#pragma once

#include "ui/ui.h"

// What the activity building offers: page 1 lists the ranked events, page 2 the offers of these days.
class UI_activity : public UI
{
public:
    explicit UI_activity(int page);
};
