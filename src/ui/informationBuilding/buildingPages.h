#pragma once

#include "ui/informationBuilding/informationBuilding.h"

// Pages of single kinds of buildings, for whoever leads there past the menu.

class UI_productionBuilding : public BuildingPage   // fields and villas
{
public:
    explicit UI_productionBuilding(const Building& building);
};

class UI_storage : public BuildingPage
{
public:
    explicit UI_storage(const Building& building);
};

class UI_gymnos : public BuildingPage               // the hero room
{
public:
    explicit UI_gymnos(const Building& building) : BuildingPage(building) { addRows(); }
};

class UI_altar : public BuildingPage
{
public:
    explicit UI_altar(const Building& building) : BuildingPage(building) { addRows(); }
};

class UI_watchtower : public BuildingPage
{
public:
    explicit UI_watchtower(const Building& building) : BuildingPage(building) {}
};

class UI_dungeonBuilding : public BuildingPage      // nobody is held there
{
public:
    explicit UI_dungeonBuilding(const Building& building) : BuildingPage(building) {}
};
