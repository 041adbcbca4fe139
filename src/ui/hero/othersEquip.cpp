/*
 * Shows one piece of equipment from the copy of its data that the caller passes, with no listeners
 * and no orders.
 */
#include "ui/hero/othersEquip.h"

#include "game.h"
#include "playerData/equipBonuses.h"
#include "ui/common/equipTile.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

UI_othersEquip::UI_othersEquip(const Equip& equip)
{
    openPopup("equipInfo2.json", getStrByID(2908));
    widget("Panel_tile").addChild(makeEquipTile(equip));
    // For an unknown design the texts of the layout stay.
    if (const EquipRow* design = game.data.equip.bySid(equip.sid)) {
        label("Label_name").setText(design->name);
        label("Label_desc").setText(design->desc);
        label("Label_mustLv").setText(vq::format(getStrByID(3503), design->mustLv));
    }
    auto& lines = list("ListView_bonuses");
    const Ref<Node> line = lines.takeTemplate("Panel_bonus");
    // Both groups share one list and one pattern; the bonuses of the gems follow those of the
    // design and always carry a sign.
    addBonuses(lines, *line, designBonuses(equip), [](std::int64_t value) { return vq::common::percentText(value); });
    addBonuses(lines, *line, gemBonuses(equip, GemBonuses::first), [](std::int64_t value) {
        return vq::common::percentText(value, vq::common::Plus::always);
    });
}
