#pragma once

#include "ui/ui.h"

// Dead heroes as the server lists them: sid, name, lord, his alliance, level, time of death.
class GravesPage : public UI
{
public:
    GravesPage();
    void showFallen(const Record& heroes);
    void showExecuted(const Record& heroes, bool withAlliance);
};

// Those who were executed by the player or are his own.
class UI_executeHero : public GravesPage
{
public:
    UI_executeHero();
};
