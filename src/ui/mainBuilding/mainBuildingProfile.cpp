/*
 * Fills one list with either the player's bonuses or the city's buildings, and leads back to the
 * summary page on the first tab. Both the constructor and each tab change go through refresh(),
 * which reads the chosen tab, empties the list and builds it anew.
 */
#include "ui/mainBuilding/mainBuildingProfile.h"

#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/additions.h"
#include "playerData/helper.h"
#include "ui/common/tableRows.h"
#include "ui/mainBuilding/mainBuilding.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

enum Tab { OVERVIEW = 1, BONUSES, BUILDINGS };

void addBonuses(TableRows& rows)
{
    for (const BufShowRow& group : game.data.bufShow) {
        rows.title(group.name);
        for (const std::int64_t id : group.attrs) {
            const AttrRow* attribute = game.data.attr.bySid(id);
            // A negative bonus is shown as 0.
            const std::int64_t bonus = std::max<std::int64_t>(player.helper->getAttrAddn(id), 0);
            rows.row({attribute ? attribute->desc : std::string(), bonusText(id, bonus, vq::common::Plus::never)});
        }
    }
}

void addBuildings(TableRows& rows)
{
    for (const auto& [area, title] : {std::pair{1, 2301}, {2, 2302}}) {
        rows.title(getStrByID(title));
        rows.heading({getStrByID(5241), getStrByID(5242)});
        for (const BuildingRow& kind : game.data.building) {
            if (kind.type != area) continue;
            BuildingMgr::List buildings = player.buildingMgr->getBuildingsBySid(kind.sid);
            // Highest level first: levels 3, 7 and 5 come out as 7, 5 and 3, and equal levels keep
            // their order.
            std::ranges::stable_sort(buildings, std::greater(), &BuildingRecord::lv);
            for (const BuildingRecord* building : buildings) rows.row({kind.name, building->lv});
        }
    }
}

}  // namespace

UI_mainBuildingProfile::UI_mainBuildingProfile(const Building& building_, int tab)
    : building(building_), tabs("ImageView_tab", 3, tab)
{
    openPage("mainBuilding.json", building.bInfo->name);
    tabs.wire(*root, [this] { refresh(); });
    refresh();
}

void UI_mainBuildingProfile::refresh()
{
    if (tabs.chosen() == OVERVIEW) {
        // The reference keeps this page alive while its successor is added and it closes itself;
        // the return below keeps the rest from filling a closed page.
        const Ref<UI> alive(this);
        addUI(make<UI_mainBuilding>(building));
        return close();
    }
    ListView& shown = list("ListView_info");
    shown.clear();
    shown.setMargin(4);
    TableRows rows(shown);
    rows.setColumns({{3, Align::left}, {1, Align::right}});
    if (tabs.chosen() == BONUSES) addBonuses(rows);
    else addBuildings(rows);
    shown.scrollToTop();
}
