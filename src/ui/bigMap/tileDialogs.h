#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/ui.h"

#include <vector>

// A tile of the kingdom map as a dialog: a card of whoever holds it, and what the tile's menu offers as buttons.
class TileDialog : public UI
{
protected:
    struct Action {
        int caption;
        void (*act)(UI& asking, const TileInfo& tile);
        bool enabled = true;
    };
    TileDialog(const TileInfo& tile, const std::string& title, const std::vector<Action>& actions);
};

struct UI_enemyCamp : TileDialog { explicit UI_enemyCamp(const TileInfo& tile); };
struct UI_myArmyCamp : TileDialog { explicit UI_myArmyCamp(const TileInfo& tile); };
struct UI_unionCamp : TileDialog { explicit UI_unionCamp(const TileInfo& tile); };
struct UI_enemyCity : TileDialog { explicit UI_enemyCity(const TileInfo& tile); };
struct UI_myCity : TileDialog { explicit UI_myCity(const TileInfo& tile); };
struct UI_unionCity : TileDialog { explicit UI_unionCity(const TileInfo& tile); };
struct UI_emptyGround : TileDialog { explicit UI_emptyGround(const TileInfo& tile); };
