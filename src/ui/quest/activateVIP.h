#pragma once

#include "ui/ui.h"

// In place of the VIP tasks while the player's VIP time doesn't run.
class UI_activateVIP : public UI
{
public:
    UI_activateVIP();

private:
    void openInstead(const Ref<UI>& page);
};
