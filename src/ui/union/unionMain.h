#pragma once

#include "ui/ui.h"

// The home page of the player's alliance. What a tile opens stands in the table of unionMain.cpp.
class UI_unionMain : public UI
{
public:
    UI_unionMain();

private:
    void addTiles();
    void showAlliance();
    void showCounts();
    void showCount(std::string_view badge, std::int64_t count);
    void openApplicants();
};
