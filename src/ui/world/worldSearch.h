#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// Finds a kingdom on the world map by its name.
class UI_worldSearch : public UI
{
public:
    UI_worldSearch();

private:
    void search();
    Ref<vq::uiHelper::EditboxCtrl> kingdom;
};
