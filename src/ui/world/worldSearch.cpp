/*
 * Asks for a kingdom's name and moves the world map to it. The field starts with the player's own
 * kingdom, or empty if that is unknown.
 */
#include "ui/world/worldSearch.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "scene/worldMap.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using vq::lang::getStrByID;

UI_worldSearch::UI_worldSearch()
{
    openPopup("worldSearch.json", getStrByID(1216));
    kingdom = vq::uiHelper::labelBind2EditBox(label("Label_kingdom"));
    const ServerListRow* home = player.serverMgr->getMyServer();
    kingdom->setString(home ? home->name : std::string());
    onTap("Button_cancel", [this] { close(); });
    onTap("Button_ok", [this] { search(); });
}

void UI_worldSearch::search()
{
    const std::string& name = kingdom->getString();
    // A name that no server bears brings a message and leaves the pop-up open for another try.
    if (!player.serverMgr->getServerByName(name))
        return UI_msgBox::tell(*this, 6034, 1239);
    if (worldMap* map = worldMap::find()) map->gotoPosition(name);
    close();
}
