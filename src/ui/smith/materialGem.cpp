/*
 * Opens the goods page and answers each tap with that good's info box.
 */
#include "ui/smith/materialGem.h"

#include "ui/smith/gemMaterialInfo.h"

UI_material_gem::UI_material_gem(Goods kind) : GoodsPage(kind)
{
    openGoods("material_gem.json", 3304);
}

void UI_material_gem::tapped(std::int64_t sid)
{
    showGoodInfo(*this, sid);
}
