#pragma once

#include "obj/building.h"
#include "ui/ui.h"

class BuildingView;
class cityMap;

// The small menu that opens over a tapped plot. It lies on the map and moves with it.
class UI_Popmenu : public UI
{
public:
    explicit UI_Popmenu(cityMap& city);
    ~UI_Popmenu() override;

    void onShow(BuildingView& plot);
    void hide(bool fast = false);               // the city zooms back with it
    void standBy();                             // nothing is open, but the next tap on open ground zooms back
    void buildingGone(const BuildingView& from);  // its menu has nothing left to lead to
    void heartbeat(double dt) override;
    void onRemove() override;
    bool show = false;                          // it is open or stands by

private:
    enum BUILD_STATUS { NORMAL, BUILDING, BUILDING_OTHER, WAITING };    // WAITING: the server has not confirmed the end
    struct Entry {
        int caption = 0;
        const char* icon = "";
    };
    struct Family {
        Entry oper, operSpeed;
        int speeds = 0;                         // operSpeed shows only while this countdown runs; 0: always
        bool standard = true;                   // with information and upgrade
    };
    static const Family* familyOf(int showtype);                        // none: kinds without a menu

    BUILD_STATUS buildStatus() const;
    void showUpgrade();
    void showEntry(int index, const Entry& entry);
    void placeButtons();
    void tapped(int index);
    void tappedUpgrade();
    void openInstead(Ref<UI> screen);           // the menu goes
    engine::Button& button(int index) const { return *buttons[static_cast<std::size_t>(index)]; }

    cityMap* city;
    Ref<Node> content;
    std::vector<engine::Button*> buttons;       // in `content`
    Ref<BuildingView> plot;                     // shown last
    const Family* family = nullptr;
    BUILD_STATUS status = NORMAL;
    Ref<Node> waitAnim;
};

// Buildings without a purpose of their own: a page with the name.
class UI_buildingDef : public UI
{
public:
    explicit UI_buildingDef(const Building& building);
};
