#pragma once

#include "obj/building.h"
#include "ui/smith/menuPage.h"

// The smithy's own page: the ways to everything that is done there.
class UI_smith : public MenuPage
{
public:
    explicit UI_smith(const Building& building);
};
