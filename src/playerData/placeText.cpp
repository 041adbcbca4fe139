/*
 * Words a kingdom and a position in the player's language. placeText gets its kingdom from
 * kingdomName, which gives a fixed text when the server list has no such row.
 */
#include "playerData/placeText.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

std::string kingdomName(std::int64_t sid)
{
    constexpr int gone = 122202;
    const ServerListRow* kingdom = player.serverMgr->getServerBySid(sid);
    return kingdom ? kingdom->name : vq::lang::getStrByID(gone);
}

std::string placeText(const Record& position)
{
    return vq::format(vq::lang::getStrByID(7718), kingdomName(vq::num(position, 0)), vq::num(position, 1), vq::num(position, 2));
}
