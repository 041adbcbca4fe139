/*
 * Fills the smithy's menu with four ways, in the order in which they are added, and a button for
 * the building's level table.
 */
#include "ui/smith/smith.h"

#include "game.h"
#include "ui/informationBuilding/levelTable.h"
#include "ui/smith/combine.h"
#include "ui/smith/equipBag.h"
#include "ui/smith/equipForge.h"
#include "ui/smith/materialGem.h"
#include "vq/tables/cityRows.h"

UI_smith::UI_smith(const Building& building)
{
    openMenu(building.bInfo->name);
    addWay(config.dirUI.common + "icon_hammer.png", 3301, [this] { addUI(make<UI_equipForge>()); });
    addWay(config.dirUI.common + "combine.png", 3302, [this] { addUI(make<UI_combine>()); });
    addWay(config.dirUI.equip + "3001.png", 3303, [this] { addUI(make<UI_equipBag>()); });
    addWay(config.dirUI.gem + "3.png", 3304, [this] { addUI(make<UI_material_gem>()); });
    // The building is copied, because the tap may come after the caller's reference has ended.
    addMoreInfo([this, building] { addModalUI(make<UI_levelTable>(building)); });
}
