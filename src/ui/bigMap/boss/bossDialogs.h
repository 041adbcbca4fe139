#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/ui.h"

struct NewBossRow;

// A boss with its life and rewards. One march can fight it.
class UI_boss : public UI
{
public:
    explicit UI_boss(const TileInfo& tile);

private:
    void showReward(int slot, const std::string& picture, const std::string& name);
};

// An elite boss, which takes the rally of an alliance.
class UI_eliteBoss : public UI
{
public:
    explicit UI_eliteBoss(const TileInfo& tile);

private:
    void showDrops(const NewBossRow& row);
};
