/*
 * Works out the lines that tell what a building does at its present level. Values come from
 * gainsOf() and are then adapted to the player: output is raised by bonuses, and protected amounts
 * are limited by the stock. Some kinds get extra lines from the player's army. The result is plain
 * data, which the building page turns into rows.
 */
#include "ui/informationBuilding/informationRows.h"

#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "playerData/additions.h"
#include "playerData/helper.h"
#include "scene/city/showtype.h"
#include "ui/informationBuilding/buildingGains.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"

#include <fmt/format.h>

using vq::lang::getStrByID;

namespace {

std::string upkeep()
{
    return std::to_string(player.soldierManager->getTotalArmy().getCharge());
}

// Fields and villas: what this one brings, then the stock and all of its kind together.
std::vector<InformationRow> production(const Building& building, const BuildingGains::Level& now)
{
    // The output bonus of a resource has the attribute number 100 + resource, so resource 3 reads
    // attribute 103.
    constexpr int silver = 1, output = 100;
    const ResRow* field = game.data.resLevel(building.build.sid, building.build.lv);
    const bool villa = building.bInfo->showtype == showtype::villa;
    // Villas bring silver. A missing table row falls back to it as well, so `field` is not read
    // when null.
    const int resource = villa || !field ? silver : field->type;
    const std::string code(GameData::resType.at(static_cast<std::size_t>(resource)));
    std::vector<InformationRow> rows;
    // values[0] is the output, the first column that gainsOf() gives for fields and villas. The
    // line shows it with the player's bonus applied.
    rows.push_back({code + "_big.png", getStrByID(2034),
                    std::to_string(raised(now.values[0], player.helper->getAttrAddn(output + resource)))});
    if (building.build.sid == buildingKind::farm) rows.push_back({"guidance_energy8.png", getStrByID(2035), upkeep(), true});
    rows.push_back({villa ? "march_cost.png" : "res_storage.png", getStrByID(2036),
                    fmt::format("{}/{}", player.getResource(code), player.helper->getResCapacity(resource))});
    rows.push_back({code + "_income.png", getStrByID(2037), std::to_string(player.helper->getResOutput(resource))});
    return rows;
}

}  // namespace

std::vector<InformationRow> informationRows(const Building& building)
{
    const int showtype = building.bInfo->showtype;
    // Answered before the table is read, because gainsOf() has no numbers for this kind and the
    // next check would return an empty list.
    if (showtype == showtype::watchtower) return {{{}, getStrByID(20501), {}}};
    const BuildingGains gains = gainsOf(*building.bInfo);
    const BuildingGains::Level* now = gains.at(building.build.lv);
    if (!now) return {};

    std::vector<InformationRow> rows;
    std::size_t first = 0;
    if (showtype == showtype::resourceField || showtype == showtype::villa) {
        // production() has already covered the first two columns, so the loop starts at the third.
        // Fields have no third one, but a villa still gets its training speed.
        constexpr std::size_t ofProduction = 2;     // output and capacity
        rows = production(building, *now);
        first = ofProduction;
    }
    for (std::size_t i = first; i < gains.columns.size(); ++i) {
        const auto& [caption, icon, form] = gains.columns[i];
        std::int64_t value = now->values[i];
        if (showtype == showtype::storehouse) {     // no more than there is
            // Must keep the order of the storehouse columns in gainsOf(), as both are read with
            // the same index. With 5000 protected and 3200 food in stock, the line shows 3200.
            constexpr const char* resources[] = {"food", "wood", "mine", "rock"};
            value = std::min(value, player.getResource(resources[i]));
        }
        rows.push_back({icon, getStrByID(caption), BuildingGains::text(value, form)});
        // The explanation has the id after the caption: 3202 follows 3201, and 3204 follows 3203.
        // Without an icon it is shown as plain text.
        if (showtype == showtype::courtyard) rows.push_back({{}, getStrByID(caption + 1), {}});
    }
    if (showtype == showtype::barracks) {
        rows.push_back({"guidance_energy7.png", getStrByID(1048),
                        std::to_string(player.soldierManager->getTotalArmy().getSoldierTotalNumber())});
        rows.push_back({"guidance_energy8.png", getStrByID(1049), upkeep()});
    }
    return rows;
}
