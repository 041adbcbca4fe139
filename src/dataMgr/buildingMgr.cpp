/*
 * Keeps one list of building records for both areas and brings it in line with the server. Login
 * fills the list; each later record goes through removeMissing and raise, which demolish or level
 * up what is already known but add nothing. New buildings come through build. When a city view
 * exists it is told of the change too, but the records change with or without it.
 */
#include "dataMgr/buildingMgr.h"

#include "obj/cityView.h"
#include "vq/msgCenter.h"

#include <algorithm>

namespace {

constexpr std::pair<int, const char*> areas[] = {{1, "build_in"}, {2, "build_out"}};

// [kind, level, plot]
BuildingRecord parse(int area, const Record& row)
{
    return {vq::num(row, 0), static_cast<int>(vq::num(row, 1)), vq::num(row, 2), area};
}

}  // namespace

void BuildingMgr::init()
{
    buildings.clear();
    mayBuild = true;
}

void BuildingMgr::initData(const Record& reply)
{
    for (const auto& [area, field] : areas) {
        for (const Record& row : vq::at(reply, field)) addBuilding(parse(area, row));
    }
}

void BuildingMgr::syncData(const Record& heart)
{
    for (const auto& [area, field] : areas) {
        const Record& rows = vq::at(heart, field);
        // An absent or empty list says nothing about the area; taken as a city without buildings,
        // it would cost one building at each sync.
        if (!rows.is_array() || rows.empty()) continue;
        removeMissing(area, rows);
        raise(area, rows);
    }
}

// One at a time: the server lists a demolition at its end, and buildings that it does not know yet must not all go.
void BuildingMgr::removeMissing(int area, const Record& rows)
{
    const auto missing = std::ranges::find_if(buildings, [&](const BuildingRecord& building) {
        return building.bType == area
               && std::ranges::none_of(rows, [&](const Record& row) { return vq::num(row, 2) == building.bsid; });
    });
    // demolish erases from the vector that missing points into, so it gets the plot as a copy.
    if (missing != buildings.end()) demolish(area, missing->bsid);
}

void BuildingMgr::demolish(int area, std::int64_t plot)
{
    if (!find(area, plot)) return;
    // There may be no city view; the record and the flag change all the same.
    if (cityView) {
        if (const auto shown = cityView->getBuilding(area, plot)) shown->destoryBuilding();
    }
    removeBuilding(area, plot);
    setBuildingFlag(true);
}

void BuildingMgr::raise(int area, const Record& rows)
{
    for (const Record& row : rows) {
        const BuildingRecord raised = parse(area, row);
        BuildingRecord* building = find(area, raised.bsid);
        // Levels only rise here: a record at 5 ignores a row with 4 or 5, and a plot unknown to
        // the list is skipped.
        if (!building || raised.lv <= building->lv) continue;
        building->lv = raised.lv;
        if (cityView) {
            if (const auto shown = cityView->getBuilding(area, raised.bsid)) shown->upgradeBuilding();
        } else {
            // There is no view to call upgradeBuilding on, so the flag is set right here.
            setBuildingFlag(true);
        }
    }
}

BuildingMgr::List BuildingMgr::getBuildings(int area) const
{
    List result;
    for (const BuildingRecord& building : buildings) {
        if (building.bType == area) result.push_back(&building);
    }
    return result;
}

BuildingMgr::List BuildingMgr::getBuildingsBySid(std::int64_t kind) const
{
    List result;
    for (const BuildingRecord& building : buildings) {
        if (building.sid == kind) result.push_back(&building);
    }
    return result;
}

const BuildingRecord* BuildingMgr::getMaxLvBuildingBySid(std::int64_t kind) const
{
    const List list = getBuildingsBySid(kind);
    // Of several buildings at the highest level the first in the list wins.
    const auto highest = std::ranges::max_element(list, {}, &BuildingRecord::lv);
    return highest == list.end() ? nullptr : *highest;
}

int BuildingMgr::getBuildingMaxLvBySid(std::int64_t kind) const
{
    const BuildingRecord* highest = getMaxLvBuildingBySid(kind);
    return highest ? highest->lv : 0;
}

int BuildingMgr::getBuildingNumBySid(std::int64_t kind) const
{
    return static_cast<int>(std::ranges::count(buildings, kind, &BuildingRecord::sid));
}

const BuildingRecord* BuildingMgr::getBuildingByBsid(int area, std::int64_t plot) const
{
    // The cast lets both access paths share find; the record goes out as const again.
    return const_cast<BuildingMgr*>(this)->find(area, plot);
}

engine::Ref<BuildingObj> BuildingMgr::getBuildingObjBySid(std::int64_t kind) const
{
    if (cityView) return cityView->getBuildingBySid(kind);
    const BuildingRecord* highest = getMaxLvBuildingBySid(kind);
    // Without a city view a new object is made from the highest record, and null stands for no
    // such building.
    return highest ? engine::make<BuildingObj>(Building(*highest)) : nullptr;
}

void BuildingMgr::addBuilding(const BuildingRecord& building)
{
    // A plot holds one building. The replacement goes to the end of the list, also when the old
    // one stood first.
    removeBuilding(building.bType, building.bsid);
    buildings.push_back(building);
}

void BuildingMgr::build(const BuildingRecord& building)
{
    addBuilding(building);
    if (!cityView) return;
    if (const auto shown = cityView->getBuilding(building.bType, building.bsid)) shown->buildBuilding(building.sid);
}

void BuildingMgr::removeBuilding(int area, std::int64_t plot)
{
    std::erase_if(buildings, [=](const BuildingRecord& each) { return each.bType == area && each.bsid == plot; });
}

void BuildingMgr::setBuildingFlag(bool flag)
{
    mayBuild = flag;
    vq::sendMsg<MSG::BUILDING_FLAG>(flag);
}

BuildingRecord* BuildingMgr::find(int area, std::int64_t plot)
{
    const auto found = std::ranges::find_if(
        buildings, [=](const BuildingRecord& each) { return each.bType == area && each.bsid == plot; });
    return found == buildings.end() ? nullptr : &*found;
}
