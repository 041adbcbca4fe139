#pragma once

#include "ui/smith/menuPage.h"

// The book of designs: the types of equipment, and below each the uses that it is made for.
class UI_equipDesign : public MenuPage
{
public:
    UI_equipDesign();
};

class UI_equipSubDesign : public MenuPage
{
public:
    explicit UI_equipSubDesign(int type);
};
