/*
 * Holds what the fortress screens have in common: fetching the battle record for a place, keeping
 * it in battle, and turning its names and times into text. A derived screen calls ask() and draws
 * in show(), which runs on every answer. A subscription made with subscribe() ends in onRemove().
 */
#include "ui/bigMap/battle/fortressScreen.h"

#include "game.h"
#include "player.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using globalData::OPEN_STATUS;
using vq::lang::getStrByID;

void FortressScreen::ask()
{
    const ServerListRow* server = kingdom();
    // alive holds a reference to the screen for as long as the request keeps this handler, so the
    // answer can still use it if the screen was closed meanwhile.
    vq::HttpCmd request = kingBattleRequest(server ? server->sid : 0, [this, alive = Ref<UI>(this)](const KingBattle& answer) {
        battle = answer;
        show();
    });
    request.hideLoading = showLoading();
    vq::httpCmdSequence.send(std::move(request));
}

const ServerListRow* FortressScreen::kingdom() const
{
    return player.serverMgr->getServerByPos(place.kx, place.ky);
}

bool FortressScreen::isHome() const
{
    return player.serverMgr->isMyServer(place.kx, place.ky);
}

void FortressScreen::subscribe(const std::string& screen)
{
    subscriber = screen;
    player.fortressMgr->subscribeData(screen);
}

void FortressScreen::onRemove()
{
    player.fortressMgr->unSubscribeData(subscriber);
    UI::onRemove();
}

void FortressScreen::setLine(std::string_view name, int text, const std::string& value)
{
    constexpr int none = 5147;
    label(name).setText(vq::format(getStrByID(text), value.empty() ? getStrByID(none) : value));
}

std::string FortressScreen::heldFor() const
{
    if (!battle || battle->occupierTime == 0) return {};
    // A start time ahead of the server clock counts as 0: a fortress taken at 1000 has been held
    // for 90 seconds at 1090, and for 0 at 995.
    return vq::datetime::strTime(std::max<std::int64_t>(player.getServerTime() - battle->occupierTime, 0));
}

std::string battleStatus(const KingBattle& battle)
{
    const std::int64_t now = player.getServerTime();
    const OPEN_STATUS state = battle.stateAt(now);
    // Any state other than OPEN and NOT_OPEN gets the last text.
    const int text = state == OPEN_STATUS::OPEN ? 5383 : state == OPEN_STATUS::NOT_OPEN ? 5357 : 5384;
    return vq::format(getStrByID(text), vq::datetime::strTime(battle.secondsLeft(now)));
}
