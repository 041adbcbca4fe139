#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/ui.h"

#include <vector>

// Base of the dialogs about a tile of the kingdom map. What the tile's menu offers they have as buttons.
class TileDialog : public UI
{
public:
    const TileInfo tileInfo;

protected:
    struct Action {
        int caption;
        void (*act)(UI& asking, const TileInfo& tile);
        bool enabled = true;
    };
    TileDialog(const TileInfo& tile, const std::string& layout, const std::string& title, const std::vector<Action>& actions);
};
