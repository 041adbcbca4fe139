/*
 * Fills a list with rows of equal cells, all cloned from one layout. add() puts each cell into the
 * last row and begins another when that row is full or was ended.
 */
#include "ui/common/cellRows.h"

#include "config.h"
#include "engine/layout.h"

using namespace engine;

CellRows::CellRows(ListView& list_, const std::string& layout, int perRow_)
    : list(list_), pattern(loadLayout(config.dirUI.root + layout)), perRow(static_cast<std::size_t>(perRow_))
{
}

Node& CellRows::add()
{
    const Size size = pattern->size();
    const double width = size.width * static_cast<double>(perRow);
    if (!row || row->children().size() == perRow) {
        const auto next = make<Node>();
        next->setSize(width, size.height);
        list.append(next);
        row = next;
    }
    const Ref<Node> cell = pattern->clone();
    // Names start again in each row: with three per row the fourth cell is Panel_cell1 of the
    // second.
    cell->setName("Panel_cell" + std::to_string(row->children().size() + 1));
    cell->setPosition(size.width * static_cast<double>(row->children().size()), 0);
    row->addChild(cell);
    return *cell;
}

void CellRows::clear()
{
    list.clear();
    // `row` does not own its node, so it must not outlast the rows just cleared.
    row = nullptr;
}
