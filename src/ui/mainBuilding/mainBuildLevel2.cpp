/*
 * Fills one list with the details of a single kind, either the army or one resource. The
 * constructor takes a Kind, derives the title and icon from it and hands the list to addArmy() or
 * addResource(). Both first write caption-and-value rows, then switch the columns for a table by
 * soldier type or by producing building. Kinds and resource numbers follow different orders, so a
 * Kind must pass through resourceOf() before it indexes resource data.
 */
#include "ui/mainBuilding/mainBuildLevel2.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/soldierManager.h"
#include "dataMgr/trapManager.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "playerData/helper.h"
#include "ui/common/tableRows.h"
#include "ui/informationBuilding/buildingGains.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

#include <fmt/format.h>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Slot 0 is a filler, since the resource numbers of the kinds FOOD to MINE run from 1 to 5.
constexpr std::int64_t producers[] = {0, buildingKind::villa, buildingKind::farm, buildingKind::lumberMill,
                                      buildingKind::quarry, buildingKind::ironMine};     // by resource

const std::vector<TableRows::Column> captionAndValue{{2, Align::left}, {1, Align::right}};

void addArmy(TableRows& rows)
{
    const SoldierManager& soldiers = *player.soldierManager;
    const Army& army = soldiers.getTotalArmy();
    rows.setColumns(captionAndValue);
    rows.row({getStrByID(5250), army.getSoldierTotalNumber()});
    rows.row({getStrByID(5251), fmt::to_string(player.helper->getTroopNum())});
    rows.row({getStrByID(5252), player.helper->getNumPerTroop()});
    rows.row({getStrByID(5254), TableCell::taken(army.getCharge())});
    rows.row({getStrByID(5255), player.trapManager->getTrapNum()});
    rows.row({getStrByID(5256), player.trapManager->getTrapUpLimit()});
    rows.row({getStrByID(5257), player.getSupportNum()});
    rows.row({getStrByID(5258), soldiers.getHurtArmy().getSoldierTotalNumber()});

    // The rows below have three cells, so the two-column layout must be dropped first.
    rows.setColumns({});
    rows.title(getStrByID(5259));
    rows.heading({getStrByID(1040), getStrByID(5533), getStrByID(5260)});
    for (int type = 1; type <= 4; ++type) {
        const ArmyRow* soldier = Army::infoOf(type);
        const std::int64_t number = army.getSoldierNumberByType(type);
        // A type without a table row is left out, while one with no soldiers still shows 0. The
        // charge is per soldier: 2 with 300 soldiers gives 600.
        if (soldier) rows.row({soldier->name, number, TableCell::taken(soldier->charge * number)});
    }
}

void addResource(TableRows& rows, int resource)
{
    const Helper& helper = *player.helper;
    // Table sids are one above the resource number, so food, resource 2, is looked up under 3.
    // Without a row the code and the building name stay empty.
    const ResInfoRow* info = game.data.resInfo.bySid(resource + 1);
    const std::int64_t producer = producers[resource];
    const auto added = [](std::int64_t amount) { return fmt::format("+{}", amount); };
    rows.setColumns(captionAndValue);
    rows.row({getStrByID(5267), fmt::format("{}/H", helper.getResOutput(resource))});
    rows.row({getStrByID(5268), player.getResource(info ? info->code : std::string())});
    rows.row({getStrByID(5269), helper.getResCapacity(resource)});
    if (producer == buildingKind::farm)
        rows.row({getStrByID(5270), TableCell::taken(player.soldierManager->getTotalArmy().getCharge())});
    rows.row({getStrByID(5271), added(helper.getVIPAddRes(resource))});
    rows.row({getStrByID(5272), added(helper.getHeroAddRes(resource))});
    rows.row({getStrByID(5273), added(helper.getItemBufAddRes(resource))});
    rows.row({getStrByID(5274), added(helper.getResearchAddRes(resource))});
    rows.row({getStrByID(5275), added(helper.getResOutput(resource, true))});

    const std::string name = info ? info->build : std::string();
    rows.setColumns({});
    rows.title(vq::format(getStrByID(5276), name));
    rows.heading({getStrByID(1409), getStrByID(5277), getStrByID(5242)});
    const BuildingRow* kind = game.data.building.bySid(producer);
    // All buildings in the loop share one kind, so its gains are worked out once; a level with no
    // entry shows 0/H.
    const BuildingGains gains = kind ? gainsOf(*kind) : BuildingGains();
    for (const BuildingRecord* building : player.buildingMgr->getBuildingsBySid(producer)) {
        const BuildingGains::Level* level = gains.at(building->lv);
        rows.row({name, fmt::format("{}/H", level ? level->values.front() : 0), building->lv});
    }
}

}  // namespace

int citySummary::resourceOf(int kind)
{
    // The index is the Kind, so kind must lie within 0 to 6: SILVER, 3, gives 1, and WOOD, 4,
    // gives 3.
    constexpr int resources[] = {0, 0, 2, 1, 3, 4, 5};
    return resources[kind];
}

std::string citySummary::iconOf(int kind)
{
    return kind == ARMY ? "attack_icon.png" : std::string(GameData::resType[static_cast<std::size_t>(resourceOf(kind))]) + "_big.png";
}

UI_mainBuildLevel2::UI_mainBuildLevel2(int kind)
{
    // Title strings follow the order of Kind, from 5261 for ARMY to 5266 for MINE, so reordering
    // the enum would mix up the titles.
    const std::string title = getStrByID(5260 + kind);
    openPage("mainBuildLevel2.json", title);
    widget<Image>("ImageView_icon").setImage(config.dirUI.common + citySummary::iconOf(kind));
    label("Label_name").setText(vq::format(getStrByID(5248), title));
    label("Label_desc").setText(vq::format(getStrByID(5249), title));
    TableRows rows(list("ListView_info"));
    if (kind == citySummary::ARMY) addArmy(rows);
    else addResource(rows, citySummary::resourceOf(kind));
}
