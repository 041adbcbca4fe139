#pragma once

#include "ui/common/cellRows.h"
#include "ui/ui.h"

#include <optional>

// What can go to one place of the hero's equipment: to look at, to put on, to take off.
class UI_dressEquip : public UI
{
public:
    explicit UI_dressEquip(int slot);

private:
    void refresh();                                 // the bag has changed
    void showSelected();
    void tapPutOn();
    void wear(std::int64_t id);                     // 0: takes off what is worn there

    int slot;
    std::vector<std::int64_t> pieces;               // in the order of the tiles
    std::int64_t selected = 0;
    vq::OneRequest order;
    Ref<Node> bonusPattern;
    std::optional<CellRows> tiles;
};
