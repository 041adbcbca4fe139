#pragma once

#include "engine/widgets.h"
#include "obj/cityView.h"
#include "scene/city/cityGrid.h"
#include "vq/msgCenter.h"

#include <set>

class cityMap;
class EventTip;

// A plot on the city's ground with whatever stands there, and the signs of its state: level, upgrade flag, help icon,
// workers, work. Everything it shows is drawn on its picture; a new picture starts without signs and gets them again.
class BuildingView : public BuildingObj, public vq::MsgHandler
{
public:
    BuildingView(cityMap& city, const BlockRow& plot);

    const cityGrid::PlotPlace& place() const { return plotPlace; }
    bool locked() const { return unopenedFlag; }                // the main building is too small for this plot
    engine::Node& node() const { return *ccLayer; }             // the plot's place on the map
    engine::Node& signNode() const { return *signs; }
    ~BuildingView() override;
    void onRemove();                                            // the city is left

    // --- touch
    bool shows(engine::Vec world) const;                        // the building's picture is there, not only its ground
    void onFocus();
    void onLostFocus();
    void onClicked() override;                                  // asks for help, else opens the menu
    void openMenu();
    void Scroll2Here(double seconds) override;
    void Jmp2Here();
    void addGuide() override;
    void removeGuide();

    // --- changes
    void buildBuilding(std::int64_t kind) override;
    void upgradeBuilding() override;
    void destoryBuilding() override;
    void checkOpened(int mainLv);

    // --- signs (buildingSigns.cpp)
    void checkUpIcon();
    void setHelpInfo() override;
    void requestHelp();
    void showWorkingAnim();
    void showActivityInfo();
    void heartbeat(double dt);
    int helpType() const { return helpable; }                   // 0 none, 1 construction, 2 research, 3 both

private:
    bool isShowtype(int showtype) const;
    void listenToCity();
    void redraw();                                              // a new picture with all its signs
    void drawWall();
    void changed();                                             // after a construction or an upgrade

    void setAnimationRole();
    void setLvInfo();
    void setWorkers();
    void starEffect();
    engine::Vec onPicture(double x, double y) const;            // a place relative to the middle of the plot's ground
    engine::Vec signPlace() const;

    cityMap* city;                                              // none: the city was left
    cityGrid::PlotPlace plotPlace;
    bool unopenedFlag = false;
    int helpable = 0;
    std::set<int> helpAsked;                                    // countdowns whose request is on its way
    engine::Ref<engine::Node> ccLayer;                          // the plot's place on the map
    engine::Ref<engine::Node> ccNode;                           // its picture
    engine::Ref<engine::Node> signs;                            // level, flag, icons: above all that stands in the city
    engine::Ref<engine::Node> uplvIcon, helpIcon, workers, working;
    std::string workingName;                                    // what `working` shows
    engine::Ref<EventTip> eventTip;
};
