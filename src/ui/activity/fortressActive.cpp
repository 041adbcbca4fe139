/*
 * Adds a countdown and a way to the fortress to the lines that FortressLines keeps. The
 * constructor asks for the data and runs one heartbeat at once, so that the countdown's panel is
 * right from the start; later heartbeats update the base's lines too.
 */
#include "ui/activity/fortressActive.h"

#include "player.h"
#include "scene/kingdomMap.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

UI_fortressActive::UI_fortressActive() : FortressLines({1, 1, kingdomGrid::fortress.x, kingdomGrid::fortress.y})
{
    static constexpr kingdomMap::Position beside{256, 512};
    openPage("fortressAct.json", getStrByID(12903));
    // The visit goes to this spot in the player's own kingdom.
    onTap("Image_ok", [] { kingdomMap::visit(beside, player.serverMgr->getMyPosServerID()); });
    askAll();
    heartbeat(0);
}

// The countdown is that of the player's own kingdom.
void UI_fortressActive::heartbeat(double dt)
{
    UI::heartbeat(dt);
    FortressLines::heartbeat(dt);
    const KingBattle* battle = player.fortressMgr->getFortressInfo();
    const bool coming = battle && battle->open != globalData::OPEN_STATUS::CLOSE;
    widget("Panel_countDown").setVisible(coming);
    if (coming) label("Label_countDown").setText(battleStatus(*battle));
}
