/*
 * Fills a line each for the king, the occupier, the time held and the time left in a fortress
 * battle. askAll() puts in dashes and sends the request, each answer refills the lines through
 * show(), and heartbeat() keeps the times running and asks again when the battle ends.
 */
#include "ui/bigMap/battle/fortressInformation.h"

#include "game.h"
#include "player.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

using globalData::OPEN_STATUS;
using vq::lang::getStrByID;

void FortressLines::askAll()
{
    const ServerListRow* server = kingdom();
    widget("Label_fortress").setVisible(server != nullptr);
    if (server) setLine("Label_fortress", 5537, server->fortressName);
    for (const auto& [name, text] : {std::pair("Label_king", 5513), {"Label_occupier", 5380}, {"Label_held", 5401}, {"Label_left", 5538}})
        setLine(name, text, "–");
    ask();
}

void FortressLines::show()
{
    const std::string alliance = battle->unionName.empty() ? "" : " " + vq::format(getStrByID(11133), battle->unionName);
    setLine("Label_king", 5513, battle->king.empty() ? "" : battle->king + alliance);
    setLine("Label_occupier", 5380, battle->occupier);
    // Forgets the earlier state, so the heartbeat below can't take this answer for the end of a
    // battle and send one more request.
    running = false;
    heartbeat(0);
}

void FortressLines::heartbeat(double)
{
    if (!battle) return;
    const std::int64_t now = player.getServerTime();
    // exchange() stores the new state and returns the old one, so ran && !running holds for a
    // single beat at the end of the battle, and one request goes out.
    const bool ran = std::exchange(running, battle->stateAt(now) == OPEN_STATUS::OPEN);
    setLine("Label_held", 5401, heldFor());
    setLine("Label_left", 5538, running ? vq::datetime::strTime(battle->secondsLeft(now)) : "");
    if (ran && !running) ask();                     // there may be a new king
}

UI_FortressInformation::UI_FortressInformation(const TileInfo& fortress) : FortressLines(fortress.position)
{
    openPopup("fortressInfo2.json", getStrByID(5358));
    onTap("Button_ok", [this] { close(); });
    for (const auto& [name, text] : {std::pair("Label_kingUnion", 5553), {"Label_occupierUnion", 5555}}) setLine(name, text, "–");
    askAll();
}

void UI_FortressInformation::show()
{
    // The base version writes king and alliance into one line. It has to run first, or it would
    // overwrite the shorter line set next.
    FortressLines::show();
    setLine("Label_king", 5513, battle->king);      // his alliance has a line of its own
    setLine("Label_kingUnion", 5553, battle->unionName);
    setLine("Label_occupierUnion", 5555, battle->occupierUnion);
}

UI_fortressMoreInfo::UI_fortressMoreInfo()
{
    openPopup("fortressMoreInfo.json", getStrByID(5358));
    onTap("Button_ok", [this] { close(); });
}
