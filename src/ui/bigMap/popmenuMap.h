#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/bigMap/mapMenu.h"
#include "ui/bigMap/moveCityPanel.h"

// The menu of a tapped tile on the kingdom map. It lies on the map and moves with it.
class UI_PopmenuMap : public MapMenu
{
public:
    explicit UI_PopmenuMap(Node& mapLayer);
    void onShow(const TileInfo& tile, engine::Vec point, const std::string& kingdom);   // open: only closes
    void moveCityHere() { movePanel->show(tileInfo); }  // within the kingdom where the city stands

private:
    void showField();
    TileInfo tileInfo;
    std::string serverName;
    const Ref<UI_moveCityPanel> movePanel;
};

// The same for the city on the tutorial's battlefield: only reinforcing is possible there.
class UI_guidePopmenuMap : public MapMenu
{
public:
    explicit UI_guidePopmenuMap(Node& mapLayer);
    void onShow(engine::Vec point);
};
