#pragma once

#include "ui/common/tabs.h"
#include "ui/ui.h"

// The hall of war of the tutorial's alliance, with the one rally that the player joins.
class UI_guideAllianceWar : public UI
{
public:
    UI_guideAllianceWar();

private:
    Tabs tabs{"ImageView_tab", 2, 1};
};

class UI_guideRallyWarDetail : public UI
{
public:
    UI_guideRallyWarDetail();
};
