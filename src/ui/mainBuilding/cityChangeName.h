#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// A new name for the player and his city, against an item.
class UI_cityChangeName : public UI
{
public:
    UI_cityChangeName();

private:
    void confirm();
    Ref<vq::uiHelper::EditboxCtrl> input;
};
