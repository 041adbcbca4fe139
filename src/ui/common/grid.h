#pragma once

#include "engine/node.h"

#include <algorithm>

// `count` copies of a cell, side by side in rows from the top; the last row stands in the middle. `fill` gets each with its
// number from 1, which is also its tag.
template <class Fill> engine::Ref<engine::Node> makeGrid(const engine::Node& pattern, int count, int perRow, Fill&& fill)
{
    const engine::Size cell = pattern.size();
    const int rows = (count + perRow - 1) / perRow;
    auto grid = engine::make<engine::Node>();
    grid->setSize(cell.width * perRow, cell.height * rows);
    for (int i = 0; i < count; ++i) {
        const int row = i / perRow, inRow = std::min(count - row * perRow, perRow);
        const engine::Ref<engine::Node> each = pattern.clone();
        each->setTag(i + 1);
        each->setPosition(cell.width * (i % perRow + (perRow - inRow) / 2.0), cell.height * (rows - 1 - row));
        grid->addChild(each);
        fill(*each, i + 1);
    }
    return grid;
}
