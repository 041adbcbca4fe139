#pragma once

#include "engine/scrolling.h"

#include <string>

// Cells side by side in the rows of a list. They come from a layout of their own; `perRow` of them are as wide as
// the panels around the list.
class CellRows
{
public:
    CellRows(engine::ListView& list, const std::string& layout, int perRow = 3);
    engine::Node& add();                            // the next cell: Panel_cell1, 2, ... of its row; a full row begins another
    void endRow() { row = nullptr; }                // the next cell begins another
    void clear();

private:
    engine::ListView& list;
    engine::Ref<engine::Node> pattern;
    std::size_t perRow;
    engine::Node* row = nullptr;                    // the last one; the list may hold other things besides
};
