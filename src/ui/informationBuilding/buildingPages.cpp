/*
 * Two building pages that add something of their own to the common rows: a button for more of the
 * resource, and a line of text with the level.
 */
#include "ui/informationBuilding/buildingPages.h"

#include "game.h"
#include "ui/item/resourceItem.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"

UI_productionBuilding::UI_productionBuilding(const Building& shown) : BuildingPage(shown)
{
    addRows();
    offer("ImageView_getRes", 2038, [this] {
        constexpr int silver = 1;
        // Looked up at the tap. Buildings without a row in this table fall back to silver.
        const ResRow* field = game.data.resLevel(building.build.sid, building.build.lv);
        addUI(engine::make<UI_resourceItem>(field ? field->type : silver));
    });
}

UI_storage::UI_storage(const Building& shown) : BuildingPage(shown)
{
    addText(vq::format(vq::lang::getStrByID(2040), building.build.lv));
    addRows();
}
