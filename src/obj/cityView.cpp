#include "obj/cityView.h"

#include "config.h"
#include "game.h"

CityView* cityView = nullptr;
std::function<void(const BuildingRecord&)> openBuildingScreen;

BuildingObj::BuildingObj(const BuildingRecord& record)
    : build(record), bInfo(game.data.building.bySid(record.sid)), upInfo(game.data.upgradeStep(record.sid, record.lv))
{
    // The picture of a level belongs to the step that reached it.
    if (const UpgradeRow* reached = game.data.upgradeStep(record.sid, record.lv - 1)) {
        imgPath = config.dirUI.building + reached->img;
    }
}

void BuildingObj::onClicked()
{
    if (openBuildingScreen) openBuildingScreen(build);
}
