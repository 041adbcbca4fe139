/*
 * Chooses the screen that fits the hero's state. A caller tries openLordHero first and, when it
 * returns false, can go on to leadToFallenHero, which tells a slain hero from one who is missing.
 */
#include "ui/hero/toHero.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/hero.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "scene/city/lead.h"
#include "ui/hero/hero.h"
#include "ui/hero/heroBeCaught.h"
#include "ui/hero/noremalHero.h"
#include "vq/hints.h"
#include "vq/tables/cityRows.h"

namespace {

void leadToCemetery(UI& asking)
{
    constexpr int notBuilt = 120002;
    // Without a cemetery only a message appears, and the asking screen stays open.
    if (player.buildingMgr->getBuildingMaxLvBySid(buildingKind::cemetery) == 0) return vq::showMsg(notBuilt);
    asking.closeAll();
    lead::inCity([](cityMap& city) { lead::toBuilding(city, buildingKind::cemetery); });
}

}  // namespace

bool openLordHero(UI& asking)
{
    const int state = player.hero->getBaseInfo().state;
    // FREE alone isn't enough: without a valid hero this falls through to false.
    if (state == Hero::FREE && player.hero->isValid()) asking.addUI(make<UI_hero>());
    else if (state == Hero::CAUGHT) asking.addUI(make<UI_heroBeCaught>());
    else return false;
    return true;
}

void leadToFallenHero(UI& asking)
{
    if (player.hero->getBaseInfo().state == Hero::SLAIN) return leadToCemetery(asking);
    if (const BuildingRow* heroRoom = game.data.building.bySid(buildingKind::heroRoom)) asking.addUI(make<UI_noremalHero>(*heroRoom));
}
