/*
 * Fills a popup with a frame and a name for each quality, two cells to a row.
 */
#include "ui/smith/craftingInfo.h"

#include "ui/common/cellRows.h"
#include "ui/common/equipTile.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

UI_craftingInfo::UI_craftingInfo()
{
    openPopup("craftingInfo.json", getStrByID(6901));
    label("Label_desc").setText(getStrByID(6902));
    CellRows rows(list("ListView_qualities"), "craftingQuality.json", 2);
    for (int quality = 1; quality <= 6; ++quality) {
        Node& cell = rows.add();
        cell.get<engine::Image>("Image_frame").setImage(qualityFrame(quality));
        // The names follow the description, which is text 6902: quality 1 has 6903, quality 6 has
        // 6908.
        cell.get<Label>("Label_quality").setText(getStrByID(6902 + quality));
    }
}
