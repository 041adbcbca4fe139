/*
 * Explains one set of daily tasks with its picture and rules, then lists the task qualities from 6
 * down to 1. The two lookups at the top also serve the page of daily tasks.
 */
#include "ui/quest/dailyInfo.h"

#include "dataMgr/questManager.h"
#include "ui/common/cellRows.h"
#include "ui/quest/dailySet.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

// Sets count from 1, so only 1 to 3 are valid; the table is static, which keeps the returned
// reference good.
const DailySetLook& lookOf(int set)
{
    static constexpr DailySetLook sets[] = {{1401, {1417, 1418, 1419}, "quest_27.png"},
                                            {1402, {1436, 1437, 1438}, "quest_28.png"},
                                            {1403, {1439, 1440, 1441}, "quest_30.png"}};
    return sets[set - 1];
}

std::string qualityIcon(int quality)
{
    // Indexed from quality 1 to 6, and not in numeric order: quality 1 gives quest_12.png, quality
    // 2 quest_11.png.
    static constexpr int pictures[] = {12, 11, 13, 14, 15, 16};
    return config.dirUI.common + "quest_" + std::to_string(pictures[quality - 1]) + ".png";
}

UI_dailyInfo::UI_dailyInfo(int set)
{
    const DailySetLook& look = lookOf(set);
    openPopup("dailyInfo.json", getStrByID(look.title));
    widget<Image>("Image_set").setImage(config.dirUI.common + look.picture);
    for (std::size_t i = 0; i < look.rules.size(); ++i) label("Label_rule" + std::to_string(i + 1)).setText(getStrByID(look.rules[i]));
    CellRows rows(list("ListView_qualities"), "craftingQuality.json", 2);
    for (int quality = 6; quality >= 1; --quality) {
        Node& cell = rows.add();
        cell.get<Image>("Image_frame").setImage(qualityIcon(quality));
        cell.get<Label>("Label_quality").setText(taskQualityName(quality));
    }
}
