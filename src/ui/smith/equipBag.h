#pragma once

#include "ui/common/cellRows.h"
#include "ui/ui.h"

#include <optional>

// All equipment that the player owns, and the places that his bag may still get.
class UI_equipBag : public UI
{
public:
    UI_equipBag();

private:
    void refresh();
    void extend();

    std::vector<std::int64_t> places;               // piece by place; the others stay where they are when one is broken up
    std::optional<CellRows> cells;
};
