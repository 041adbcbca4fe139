/*
 * Lies over the world map and offers to enter the kingdom last passed to show().
 */
#include "ui/world/worldTouchPop.h"

#include "scene/kingdomMap.h"
#include "scene/worldMap.h"
#include "ui/world/worldSearch.h"

UI_worldTouchPop::UI_worldTouchPop()
{
    openPlain("worldTouchPop.json");
    // Stays hidden until show() has set chosen.
    hide();
    onTap("Image_back", [] { make<kingdomMap>()->enter(); });
    onTap("Image_search", [this] { addModalUI(make<UI_worldSearch>()); });
    onTap("Button_enter", [this] {
        // chosen is read at the tap, so a later show() replaces the earlier kingdom.
        if (worldMap* map = worldMap::find()) map->enterKingdom(chosen);
    });
}

void UI_worldTouchPop::show(std::int64_t kingdom)
{
    chosen = kingdom;
    widget("Button_enter").setVisible(true);
}

void UI_worldTouchPop::hide()
{
    widget("Button_enter").setVisible(false);
}
