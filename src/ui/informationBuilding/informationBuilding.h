#pragma once

#include "obj/building.h"
#include "ui/ui.h"

// Base of the pages about one building: its picture, what it is for, and what it does now.
class BuildingPage : public UI
{
protected:
    explicit BuildingPage(const Building& building);
    void addText(const std::string& text);
    void addRows();
    void offer(const char* button, int caption, std::function<void()> action);  // beside the one for the table of levels

    Building building;

private:
    Ref<Node> valueRow, textRow;
};

// Opened from the menu over a building; also the way to tear it down.
class UI_informationBuilding : public BuildingPage
{
public:
    explicit UI_informationBuilding(const Building& building);
};

// Explains why the army eats.
class UI_foodUseDlg : public UI
{
public:
    UI_foodUseDlg();
};
