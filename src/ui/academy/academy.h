#pragma once

#include "obj/building.h"
#include "ui/ui.h"

// The academy: its three research trees and its level table.
class UI_academy : public UI
{
public:
    explicit UI_academy(const Building& building);
};

// All researches of one type. The page of a research closes the tree when it has started something, so the tree is drawn
// once.
class UI_researchTree : public UI
{
public:
    enum Type { COMBAT = 1, TRAPS, ECONOMY };
    explicit UI_researchTree(int type);
};
