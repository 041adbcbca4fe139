#pragma once

#include "engine/object.h"
#include "obj/building.h"

#include <functional>

// A building as others see it. On the city's ground it is drawn and moves the view; away from the city only a tap on it
// does something.
class BuildingObj : public engine::Object, public Building
{
public:
    explicit BuildingObj(const Building& building) : Building(building) {}

    virtual void onClicked();                       // opens the building's own screen
    virtual void Scroll2Here(double /*seconds*/) {}
    virtual void addGuide() {}                      // the tutorial points at it
    virtual void setHelpInfo() {}                   // looks again whether the alliance can help
    virtual void buildBuilding(std::int64_t /*kind*/) {}    // it stands there from now on
    virtual void upgradeBuilding() {}               // its record has a new level: show it
    virtual void destoryBuilding() {}               // its record is going: show the empty plot
};

// The city scene, as the player's state sees it while it is shown.
class CityView
{
public:
    virtual ~CityView() = default;
    virtual engine::Ref<BuildingObj> getBuilding(int area, std::int64_t plot) = 0;
    virtual engine::Ref<BuildingObj> getBuildingBySid(std::int64_t kind) = 0;   // the highest of its kind
};
extern CityView* cityView;                          // none: another scene is shown
extern std::function<void(const Building&)> openBuildingScreen;
