/*
 * Turns the way named in a reminder into an action: a screen above the asking one, a place in the
 * city or a tile of the kingdom map. What `goal` means depends on the way, so it is passed on
 * without being looked at here. The ways into the city hand over a function that searches for the
 * place once the city is there, and the resource tile has to be asked from the server first.
 */
#include "ui/mansion/reminderWay.h"

#include "dataMgr/mansionMgr/mansionMgr.h"
#include "dataMgr/questManager.h"
#include "dataMgr/serverMgr.h"
#include "player.h"
#include "scene/city/lead.h"
#include "scene/cityMap.h"
#include "scene/kingdomMap.h"
#include "ui/campaign/copyMainNew.h"
#include "ui/common/askToJoin.h"
#include "ui/common/countdown.h"
#include "ui/quest/dailyQuest.h"
#include "ui/union/unionHelp.h"
#include "ui/vip/privileges.h"

namespace {

// The city shows the place once it isn't covered any more.
void showInCity(std::function<bool(cityMap&)> show)
{
    // `show` tells whether it has found the place. On false the screens stay open, so the player
    // doesn't end up in the city without a hint where to look.
    lead::inCity([show = std::move(show)](cityMap& city) {
        if (show(city)) city.closeAllUI();
    });
}

void toFortress()
{
    player.mansionMgr->primeMinisterMgr.kingActivityClick();
    kingdomMap::visit(kingdomGrid::fortress, player.serverMgr->getMyServerID());
}

void toResourceTile(UI& asking, Node& button)
{
    asking.operate(&button, 6, 12, {}, [](const Record& reply) {
        const kingdomMap::Position tile{static_cast<int>(vq::num(reply, "x")), static_cast<int>(vq::num(reply, "y"))};
        // The server names no tile by 0, 0, and then nothing happens. One zero alone is still a
        // place, such as 0, 35.
        const bool found = tile.x != 0 || tile.y != 0;
        if (found) kingdomMap::visit(tile, player.serverMgr->getMyPosServerID(), kingdomMap::THROUGH_CLOUDS, true);
    });
}

}  // namespace

void goTo(UI& asking, Node& button, const ReminderState& reminder)
{
    const std::int64_t goal = reminder.goal;
    const int kind = static_cast<int>(goal);
    switch (reminder.way) {
    // The goal is copied, since the reminder belongs to a row of the asking screen and may have
    // changed or gone when the city runs this.
    case ReminderState::BUILDING: return showInCity([goal](cityMap& city) { return lead::toBuilding(city, goal); });
    case ReminderState::FREE_PLOT: return showInCity([goal](cityMap& city) { return lead::toPlotFor(city, goal); });
    case ReminderState::MAIN_QUEST:
        // The quest is looked up when the city is there, not at the tap.
        return showInCity([](cityMap& city) { return lead::pointAtQuest(city, player.questManager->getDoingMainQuestInfo()); });
    case ReminderState::SPEED_UP: return openSpeedUp(asking, kind);
    case ReminderState::TASKS: return asking.addUI(make<UI_dailyQuest>(kind));
    case ReminderState::NEW_TASKS: return offerNewTasks(asking, kind);
    case ReminderState::JOIN_ALLIANCE: return openAllianceBrowser(asking);
    case ReminderState::HELP_ALLIES: return asking.addUI(make<UI_unionHelp>());
    case ReminderState::ACTIVATE_VIP: return openVipCards(asking);
    case ReminderState::CAMPAIGN: return asking.addUI(make<UI_copyMainNew>());
    case ReminderState::RESOURCE_TILE: return toResourceTile(asking, button);
    case ReminderState::FORTRESS: return toFortress();
    }
}
