#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// Leads the kingdom map to a place that the player types.
class UI_search : public UI
{
public:
    UI_search();

private:
    void go(int x, int y);
    Ref<vq::uiHelper::EditboxCtrl> kingdom, x, y;
};
