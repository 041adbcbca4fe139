/*
 * Writes what the next level changes, a caption and a value with its difference for each column
 * that gainsOf() gives. A watchtower has a fixed text instead.
 */
#include "ui/build_upgrade/levelGains.h"

#include "game.h"
#include "scene/city/showtype.h"
#include "ui/informationBuilding/buildingGains.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"

#include <fmt/format.h>

using vq::lang::getStrByID;

std::string levelGains(const BuildingRow& kind, int lv)
{
    if (kind.showtype == showtype::watchtower) return getStrByID(21218);
    const BuildingGains gains = gainsOf(kind);
    const BuildingGains::Level *now = gains.at(lv), *next = gains.at(lv + 1);
    // Either level missing from the table gives an empty text.
    if (!now || !next) return {};
    std::string text;
    for (std::size_t i = 0; i < gains.columns.size(); ++i) {
        const auto& [caption, icon, form] = gains.columns[i];
        const bool less = form == BuildingGains::RATE_OFF;
        // For RATE_OFF a falling value is the gain: from 100 to 90 the change is -10, written as a
        // minus sign and the text of 10.
        const std::int64_t change = next->values[i] - now->values[i];
        text += fmt::format("{}{}\n{}{}{}", i ? "\n" : "", getStrByID(caption), BuildingGains::text(now->values[i], form),
                            less ? '-' : '+', BuildingGains::text(less ? -change : change, form));
    }
    return text;
}
