#pragma once

#include "obj/building.h"

#include <string>
#include <vector>

// A line of what a building does for the city now.
struct InformationRow {
    std::string icon;                               // in the common folder; none: `caption` is a text of its own
    std::string caption, value;
    bool explainsUpkeep = false;                    // has a help button
};

std::vector<InformationRow> informationRows(const Building& building);
