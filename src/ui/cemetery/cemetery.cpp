/*
 * Puts two pages under the building's name: tab 1 revives the lord's own hero, the other lists the
 * executed.
 */
#include "ui/cemetery/cemetery.h"

#include "game.h"
#include "ui/cemetery/gravesPage.h"
#include "ui/cemetery/sacrificeHero.h"
#include "vq/tables/cityRows.h"

UI_cemetery::UI_cemetery(const BuildingRow& kind_) : TabbedPage(2), kind(kind_)
{
    openTabs("cemetery.json", kind.name);
}

Ref<UI> UI_cemetery::makePage(int tab)
{
    if (tab == 1) return make<UI_sacrificeHero>(kind);
    return make<UI_executeHero>();
}
