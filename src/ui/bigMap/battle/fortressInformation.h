#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/bigMap/battle/fortressScreen.h"

// Who is king, who holds the fortress and for how long, and how long the battle still runs: a line for each.
class FortressLines : public FortressScreen
{
public:
    void heartbeat(double dt) override;

protected:
    using FortressScreen::FortressScreen;
    void askAll();                                  // the layout is open; unknown lines have a dash until the answer
    void show() override;

private:
    bool running = false;                           // the battle, when last seen
};

class UI_FortressInformation : public FortressLines
{
public:
    explicit UI_FortressInformation(const TileInfo& fortress);

private:
    void show() override;
};

// The rules of the battle.
class UI_fortressMoreInfo : public UI
{
public:
    UI_fortressMoreInfo();
};
