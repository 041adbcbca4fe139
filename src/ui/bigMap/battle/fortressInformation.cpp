#include "ui/bigMap/battle/fortressInformation.h"

#include "game.h"
#include "player.h"
#include "vq/datetime.h"
#include "vq/lang.h"

using globalData::OPEN_STATUS;
using vq::lang::getStrByID;

UI_FortressInformation::UI_FortressInformation(const TileInfo& fortress) : FortressScreen(fortress.position)
{
    openPopup("fortressInfo2.json", getStrByID(5358));
    const ServerListRow* server = kingdom();
    widget("Label_fortress").setVisible(server != nullptr);
    if (server) setLine("Label_fortress", 5537, server->fortressName);
    onTap("Button_ok", [this] { close(); });
    ask();
}

void UI_FortressInformation::show()
{
    setLine("Label_king", 5513, battle->king);
    setLine("Label_kingUnion", 5553, battle->unionName);
    setLine("Label_occupier", 5380, battle->occupier);
    setLine("Label_occupierUnion", 5555, battle->occupierUnion);
    running = false;
    heartbeat(0);
}

void UI_FortressInformation::heartbeat(double)
{
    if (!battle) return;
    const std::int64_t now = player.getServerTime();
    const bool ran = std::exchange(running, battle->stateAt(now) == OPEN_STATUS::OPEN);
    setLine("Label_held", 5401, heldFor());
    setLine("Label_left", 5538, running ? vq::datetime::strTime(static_cast<double>(battle->secondsLeft(now))) : "");
    if (ran && !running) ask();                     // there may be a new king
}

UI_fortressMoreInfo::UI_fortressMoreInfo()
{
    openPopup("fortressMoreInfo.json", getStrByID(5358));
    onTap("Button_ok", [this] { close(); });
}
