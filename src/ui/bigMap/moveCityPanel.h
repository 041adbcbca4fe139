#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/ui.h"

// Asks whether the city shall stand on a tile of its kingdom. It lies on the map, where the tile's menu was.
class UI_moveCityPanel : public UI
{
public:
    explicit UI_moveCityPanel(Node& place);
    void show(const TileInfo& tile);
    void hide() { root->setVisible(false); }

private:
    void confirm();
    TileInfo target;
};
