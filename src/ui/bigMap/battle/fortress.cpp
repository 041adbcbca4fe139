/*
 * Shows the state of a fortress and lets the player scout, rally or attack there, or open the
 * dialogs on its titles and the battle. The constructor asks for the battle record of the kingdom
 * at its place; each answer leads to show(), and heartbeat() then renews times and buttons from
 * that stored record. The popup that announces a battle sends no request of its own and reads the
 * player's own record on each beat.
 */
#include "ui/bigMap/battle/fortress.h"

#include "dataMgr/battle/fortressMgr.h"
#include "game.h"
#include "player.h"
#include "scene/kingdomMap.h"
#include "ui/bigMap/mapActions.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

using namespace engine;
using globalData::OPEN_STATUS;
using vq::lang::getStrByID;

namespace {
constexpr struct {
    const char* button;
    void (*act)(UI& asking, const TileInfo& tile);
} hostileActs[] = {{"Button_scout", mapActions::scout}, {"Button_rally", mapActions::rally}, {"Button_attack", mapActions::attack}};
}

UI_fortress::UI_fortress(const TileInfo& fortress) : FortressScreen(fortress.position)
{
    openPopup("fortress.json", getStrByID(5356));
    if (const ServerListRow* server = kingdom()) widget<Image>("Image_fortress").setImage(config.dirUI.fortress + server->img);
    label("Label_kingdom").setText(getStrByID(5494) + ": " + player.serverMgr->getCountryByPos(place.kx, place.ky));
    for (const auto& [button, act] : hostileActs) {
        // No record has come yet, so these buttons start disabled. heartbeat() enables them once
        // the battle is open and the player is near.
        setEnabled(button, false);
        onTap(button, [this, act = act, fortress] {
            if (player.fortressMgr->getFortressInfo()) act(*this, fortress);    // it tells friend from foe
        });
    }
    onTap("Button_titles", [this, fortress] { mapActions::kingTitles(*this, fortress); });
    onTap("Button_info", [this] { addModalUI(make<UI_fortressInfo>()); });
    listen<MSG::KING_BATTLE>([this](const KingBattleNews& news) {
        if (news.type == FortressMgr::ANSWERED) ask();
    });
    subscribe("UI_fortress");
    ask();
}

// Runs after ask() has stored a record, which is why battle is read without a check. The closing
// heartbeat(0) fills in the status and the held time at once instead of at the next beat.
void UI_fortress::show()
{
    const std::string king = battle->pid == 0 ? getStrByID(5147) : getStrByID(21) + battle->unionName + getStrByID(22) + battle->king;
    label("Label_king").setText(getStrByID(5359) + "：" + king);
    setLine("Label_occupier", 5380, battle->occupierID == 0 ? "" : battle->occupier);
    heartbeat(0);
}

void UI_fortress::heartbeat(double)
{
    if (!battle) return;
    label("Label_status").setText(battleStatus(*battle));
    setLine("Label_held", 5401, heldFor());
    const bool open = battle->stateAt(player.getServerTime()) == OPEN_STATUS::OPEN;
    // Both must hold: this kingdom is the player's home, and his present position is in it too.
    const bool near = isHome() && player.serverMgr->isMyPosServer(place.kx, place.ky);
    for (const auto& each : hostileActs) setEnabled(each.button, open && near);
}

UI_fortressInfo::UI_fortressInfo() : UI_successBox(getStrByID(5358), getStrByID(5360)) {}

UI_fortressPopInfo::UI_fortressPopInfo()
{
    openPopup("fortressPopInfo.json", getStrByID(5443));
    onTap("Button_go", [this] {
        if (const Ref<kingdomMap> map = kingdomMap::find()) map->gotoPosition({kingdomGrid::fortress.x, kingdomGrid::fortress.y});
        close();
    });
    heartbeat(0);
}

void UI_fortressPopInfo::heartbeat(double)
{
    const KingBattle* battle = player.fortressMgr->getFortressInfo();
    // Without a record, or with one marked CLOSE, the label keeps the text that it had.
    if (battle && battle->open != OPEN_STATUS::CLOSE) label("Label_status").setText(battleStatus(*battle));
}
