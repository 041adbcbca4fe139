#pragma once

#include "dataMgr/serverMgr.h"
#include "ui/ui.h"

// The kingdom map's own bar: where the view is, the way home, the doors to bookmarks and world map.
class UI_KingdomMapInfo : public UI
{
public:
    UI_KingdomMapInfo();
    void heartbeat(double dt) override;

    void setPosInfo(const std::string& text) { label("Label_position").setText(text); }
    void showWayHome(bool shown) { widget("Panel_view").setVisible(shown); }
    void setDisInfo(ServerMgr::Position city, const ServerMgr::WorldPosition& centre);
};

// Where the arrow that points home stands on its panel, and how the arrow and the text on it are turned, clockwise.
struct HomeArrow {
    engine::Vec place;
    double rotation = 0, textRotation = 0;
};
HomeArrow arrowWithin(int dx, int dy, engine::Size panel);      // to a city so far to the right and down
HomeArrow arrowToKingdom(int right, int down, engine::Size panel);   // to a city so many kingdoms away
