/*
 * Fills a small box from a gem's or material's table row, and offers helpers that open it by sid
 * or from the first entry of a list.
 */
#include "ui/smith/gemMaterialInfo.h"

#include "game.h"
#include "ui/smith/goodsCells.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using vq::lang::getStrByID;

UI_gemMaterialInfo::UI_gemMaterialInfo(const Good& good)
{
    openPlain("gemInfo.json");
    const GemRow* gem = gemOf(good.sid);
    // Looked up only if the sid is no gem. With neither row the description stays empty.
    const EquipMaterialRow* material = gem ? nullptr : game.data.equipMaterial.bySid(good.sid);
    showGood(*root, good);
    label("Label_title").setText(getStrByID(gem ? 3518 : 7714));
    label("Label_desc").setText(gem ? gemBonusText(*gem, "   ") : material ? material->desc : std::string());
    onTap(*root, [this] { close(); });
}

void showGoodInfo(UI& asking, std::int64_t sid)
{
    if (const Good good = goodOf(sid)) asking.addModalUI(make<UI_gemMaterialInfo>(good));
}

void showFirstItem(UI& asking, const Record& items)
{
    showGoodInfo(asking, vq::num(items, 0));
}
