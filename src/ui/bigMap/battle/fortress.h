#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/bigMap/battle/fortressScreen.h"
#include "ui/common/dialogs.h"

// The state of a fortress with all that the player can do there: what the menu of its tile offers, as a dialog.
class UI_fortress : public FortressScreen
{
public:
    explicit UI_fortress(const TileInfo& fortress);
    void heartbeat(double dt) override;

private:
    void show() override;
};

class UI_fortressInfo : public UI_successBox
{
public:
    UI_fortressInfo();
};

// Announces the battle and leads to the fortress.
class UI_fortressPopInfo : public UI
{
public:
    UI_fortressPopInfo();
    void heartbeat(double dt) override;
};
