/*
 * Joins a plot's record with its table rows and picture. Both constructors and update() end in
 * set(), which works out everything else from the record, so a changed level needs set() or
 * update() to show.
 */
#include "obj/building.h"

#include "config.h"
#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "player.h"
#include "vq/tables/cityRows.h"

Building::Building(const BlockRow& plot)
{
    build.bsid = plot.sid;
    build.bType = plot.type;
    // Needs bsid and bType, which are its search key.
    update();
}

void Building::update()
{
    const BuildingRecord* present = player.buildingMgr->getBuildingByBsid(build.bType, build.bsid);
    set(present ? *present : BuildingRecord{0, 0, build.bsid, build.bType});
}

void Building::set(const BuildingRecord& record)
{
    build = record;
    block = game.data.block.find([&](const BlockRow& row) { return row.sid == record.bsid && row.type == record.bType; });
    // An empty plot returns early below, so a former building's rows must go first.
    bInfo = nullptr;
    upInfo = nullptr;
    imgPath.clear();
    if (!built()) {
        if (block) imgPath = config.dirUI.building + block->img + ".png";
        return;
    }
    bInfo = game.data.building.bySid(record.sid);
    upInfo = game.data.upgradeStep(record.sid, record.lv);
    // The picture of a level belongs to the step that reached it.
    if (const UpgradeRow* reached = game.data.upgradeStep(record.sid, record.lv - 1)) {
        imgPath = config.dirUI.building + reached->img;
    }
}

const UpgradeRow* Building::nextStep() const
{
    return bInfo && build.lv < bInfo->maxLv ? upInfo : nullptr;
}
