#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// Founds an alliance: its name, emblem and description.
class UI_unionCreate : public UI
{
public:
    UI_unionCreate();

private:
    void setUnionIcon(int icon);
    void create();

    int image = 1;
    Ref<vq::uiHelper::EditboxCtrl> name, notice;
};
