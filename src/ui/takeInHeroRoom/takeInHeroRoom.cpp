/*
 * Picks the page for a tab of the hero room; the recruiting and auction pages get the building's
 * row, the rolls need nothing.
 */
#include "ui/takeInHeroRoom/takeInHeroRoom.h"

#include "game.h"
#include "ui/hero/noremalHero.h"
#include "ui/takeInHeroRoom/famousHero.h"
#include "ui/takeInHeroRoom/famousHeroList.h"
#include "vq/tables/cityRows.h"

namespace {
// Tabs count from 1; makePage treats a number other than the first two as the rolls.
enum Tab { RECRUITING = 1, AUCTION, ROLLS };
}

UI_takeInHeroRoom::UI_takeInHeroRoom(const BuildingRow& kind_) : TabbedPage(ROLLS, AUCTION, true), kind(kind_)
{
    openTabs("takeInHeroRoom.json", kind.name);
}

Ref<UI> UI_takeInHeroRoom::makePage(int tab)
{
    constexpr bool asTab = true;
    if (tab == RECRUITING) return make<UI_noremalHero>(kind, asTab);
    if (tab == AUCTION) return make<UI_famousHero>(kind);
    return make<UI_famousHeroList>();
}
