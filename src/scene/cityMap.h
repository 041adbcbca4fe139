#pragma once

#include "obj/cityView.h"
#include "scene/city/cityGrid.h"
#include "scene/city/scenery.h"
#include "scene/scene.h"

#include <unordered_map>

class BuildingView;
class UI_Popmenu;

// The player's city: a map of plots to pan and zoom, under the header and the main menu bar. A new scene each visit.
class cityMap : public Scene, public CityView
{
public:
    explicit cityMap(bool loginFlag = false);       // true: right after the login
    ~cityMap() override;

    // --- plots
    Ref<BuildingObj> getBuilding(int area, std::int64_t plot) override;
    Ref<BuildingObj> getBuildingBySid(std::int64_t kind) override;
    Ref<BuildingView> getPlot(int area, std::int64_t plot) const;
    Ref<BuildingView> getPlotOf(std::int64_t kind) const;          // the highest of its kind; none: nothing
    Ref<BuildingView> getBlock(int area) const;                     // the first plot that is free and open
    const std::vector<Ref<BuildingView>>& plots() const { return objs; }
    void checkAllBuildingsUpIcon();
    void setAllBuildingHelpInfo();
    void checkOpened(int mainLv);

    // --- view
    void onRestoreCamera(bool fast);                // back to the start zoom when closer
    const cityGrid::Zooms zooms;
    Ref<engine::MapView> mapScrollView;
    Ref<Node> objLayer;                             // plots, walkers, scenery
    Ref<Node> signLayer;                            // what the plots tell of their state

    Ref<UI_Popmenu> popmenu;
    Ref<BuildingView> lastTouchObj;                 // whose menu is open
    Ref<Node> guide;                                // the tutorial's arrow over a plot

protected:
    void onEnter() override;
    void preExit() override;
    void heartbeat(double dt) override;
    bool back() override { return closeTop(); }

private:
    void buildMap();
    void buildBars();
    void buildPlots();
    void addBuilding(const BlockRow& plot);
    void cover(int left, int right, int top, int bottom, BuildingView* view);
    void listenToCity();
    void researchChanged();
    void setRain(bool rains);

    void touched(const engine::Touch& touch);
    void pressed(engine::Vec point);
    BuildingView* plotAt(engine::Vec world) const;  // none: open ground
    void tapped(bool again);
    void panEnded();

    bool loginFlag;
    Ref<Node> popmenuLayer, effectLayer, infoLayer, uiLayer, modalUILayer;
    std::vector<Ref<BuildingView>> objs;
    std::unordered_map<int, BuildingView*> objMap;  // by tile
    double objTickCount = 0;
    std::vector<Ref<Node>> raindrops;
    scenery::Objects standing;

    Ref<BuildingView> touchedObj;                   // under the finger
    int openGroundFinger = -1;                      // came down outside the plots, then moved the map
};
