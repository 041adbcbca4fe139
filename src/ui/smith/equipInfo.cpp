/*
 * Shows a design's texts and its tile beside a panel of qualities. The panel reports each tapped
 * quality to showTile, which replaces the tile.
 */
#include "ui/smith/equipInfo.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "ui/common/equipTile.h"
#include "ui/smith/qualityPanel.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

UI_equipInfo::UI_equipInfo(const EquipRow& design, int quality)
{
    openPopup("equipInfo.json", getStrByID(2908));
    label("Label_name").setText(design.name);
    label("Label_desc").setText(design.desc);
    label("Label_mustLv").setText(vq::format(getStrByID(3503), design.mustLv));
    showTile(design.sid, quality);
    // The handler copies the sid, so it does not depend on the `design` reference after
    // construction. The panel doesn't report its first quality, hence the showTile above.
    widget("Panel_qualities").addChild(
        makeQualityPanel(design, quality, [this, sid = design.sid](int chosen) { showTile(sid, chosen); }));
}

void UI_equipInfo::showTile(std::int64_t design, int quality)
{
    widget("Panel_tile").removeAllChildren();
    widget("Panel_tile").addChild(makeEquipTile({.sid = design, .lv = quality}));
}
