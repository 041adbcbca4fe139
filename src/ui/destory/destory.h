#pragma once

#include "obj/building.h"
#include "ui/ui.h"

// Tears a building down: at once with an item or its price, or over time.
class UI_destory : public UI
{
public:
    explicit UI_destory(const Building& building);

private:
    void demolishNow();
    void demolishOverTime();
    void refused(const Record& reply);
    Building building;
    std::int64_t owned;             // demolition items, as at opening
    std::int64_t sale = 0;          // diamonds for one
};
