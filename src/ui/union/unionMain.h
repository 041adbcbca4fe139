#pragma once

#include "ui/union/unionHome.h"

// The home page of the player's alliance.
class UI_unionMain : public UnionHome
{
public:
    UI_unionMain();

private:
    void openTile(Tile tile) override;
    void showAlliance();
    void showCounts() override;
};
