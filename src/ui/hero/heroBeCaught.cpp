/*
 * Shows the captive hero on the common hero page: HeroPage supplies portrait and name, a second
 * layout adds captor, place and the ways to help him. Level and experience are redrawn on their
 * messages. The time left is rewritten on each heartbeat while the state is CAUGHT; the first
 * heartbeat that finds another state closes all screens.
 */
#include "ui/hero/heroBeCaught.h"

#include "dataMgr/hero.h"
#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/lordName.h"
#include "scene/kingdomMap.h"
#include "ui/common/countdown.h"
#include "ui/common/lord.h"
#include "ui/mail/writeMail.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using vq::lang::getStrByID;

UI_heroBeCaught::UI_heroBeCaught()
{
    constexpr int shortName = 8;
    openHero(player.hero->getBaseInfo().sid, player.getName());
    showPlayerName(*root, shortName);
    for (const char* free : {"Panel_hero", "Panel_equips", "Panel_toggle", "Panel_own"}) widget(free).setVisible(false);
    setEnabled("Button_lvup", false);
    showCaptivity();
    const auto showLord = [this] {
        showLevel(player.getLv());
        showExp();
    };
    listen<MSG::LV_CHANGED>(showLord);
    listen<MSG::EXP_CHANGED>(showLord);
    // The listeners only answer later changes, so the first values are drawn by hand.
    showLord();
    showTime();
}

void UI_heroBeCaught::showCaptivity()
{
    const Ref<Node> captivity = engine::loadLayout(config.dirUI.root + "heroBeCaught.json");
    vq::uiHelper::uiAdaption(*captivity);
    root->addChild(captivity);
    widget<engine::Image>("Image_captive").setImage(config.dirUI.hero + std::to_string(player.hero->getBaseInfo().sid) + ".png");
    const Hero::CaughtInfo& caught = player.hero->getBaseInfo().caughtInfo;
    // A kingdom missing from the server list gives null; the place then shows its coordinates with
    // an empty name.
    const ServerListRow* kingdom = player.serverMgr->getServerBySid(caught.kingdom);
    label("Label_captor").setText(lordName(caught.captorUnion, caught.captor));
    label("Label_place").setText(vq::format(getStrByID(2521), kingdom ? kingdom->name : std::string(), caught.x, caught.y));
    // The captor is read at the tap, not when the page is built, so a changed caughtInfo is
    // followed.
    onTap("Button_mail", [this] { addUI(make<UI_writeMail>(player.hero->getBaseInfo().caughtInfo.captor)); });
    onTap("Button_help", [] {
        const Hero::CaughtInfo& place = player.hero->getBaseInfo().caughtInfo;
        kingdomMap::visit({place.x, place.y}, place.kingdom);
    });
}

void UI_heroBeCaught::showTime()
{
    // Seconds: four days, 345600. A missing leftTime counts as 0.
    constexpr std::int64_t longest = 4 * 86400;
    showTimeLeft(widget("Panel_captivity"), player.hero->getBaseInfo().caughtInfo.leftTime.value_or(0), longest, getStrByID(2516));
}

void UI_heroBeCaught::heartbeat(double dt)
{
    HeroPage::heartbeat(dt);
    if (player.hero->getBaseInfo().state == Hero::CAUGHT) showTime();
    else closeAll();
}
