#pragma once

#include "obj/building.h"
#include "ui/ui.h"

// What a building gives at each of its levels; the present one is marked.
class UI_levelTable : public UI
{
public:
    explicit UI_levelTable(const Building& building);
    static bool knows(int showtype);                // other kinds have no table yet
};
