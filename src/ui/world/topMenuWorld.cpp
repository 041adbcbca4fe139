/*
 * Binds the buttons of the bar over the world map: gold leads to the shop, home moves the map to
 * the player's own server, and the others open the search or a message.
 */
#include "ui/world/topMenuWorld.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "scene/worldMap.h"
#include "ui/common/dialogs.h"
#include "ui/shop/goldShop.h"
#include "ui/world/worldSearch.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using vq::lang::getStrByID;

UI_topMenuWorld::UI_topMenuWorld()
{
    openPlain("topMenuWorld.json");
    showStocks();
    onTap("Image_gold", [this] {
        closeAll();
        addUI(make<UI_goldShop>());
    });
    onTap("Button_home", [] {
        const ServerListRow* home = player.serverMgr->getMyServer();
        // Servers are found on the map by name. Without a map or a known home server the tap does
        // nothing.
        if (worldMap* map = worldMap::find(); map && home) map->gotoPosition(home->name);
    });
    onTap("Button_search", [this] { addModalUI(make<UI_worldSearch>()); });
    onTap("Button_fortress", [this] { addModalUI(make<UI_successBox>(getStrByID(5300), getStrByID(5301))); });
}
