/*
 * Opens two tabs under the building's name, so bInfo must be set, and asks the prison manager for
 * the captives that both pages list.
 */
#include "ui/prison/prison.h"

#include "game.h"
#include "playerData/prisonMgr.h"
#include "ui/prison/induceHero.h"
#include "ui/prison/killHero.h"
#include "vq/tables/cityRows.h"

UI_prison::UI_prison(const Building& building_) : TabbedPage(2), building(building_)
{
    openTabs("prison.json", building.bInfo->name);
    prisonMgr.getHero([this] { return showLoading(); });
}

Ref<UI> UI_prison::makePage(int tab)
{
    if (tab == 1) return make<UI_killHero>(building);
    return make<UI_induceHero>();
}
