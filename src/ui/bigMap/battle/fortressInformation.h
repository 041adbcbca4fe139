#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/bigMap/battle/fortressScreen.h"

// Who is king, who holds the fortress and for how long, and how long the battle still runs.
class UI_FortressInformation : public FortressScreen
{
public:
    explicit UI_FortressInformation(const TileInfo& fortress);
    void heartbeat(double dt) override;

private:
    void show() override;
    bool running = false;                           // the battle, when last seen
};

// The rules of the battle.
class UI_fortressMoreInfo : public UI
{
public:
    UI_fortressMoreInfo();
};
