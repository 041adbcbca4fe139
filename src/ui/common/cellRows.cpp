#include "ui/common/cellRows.h"

#include "config.h"
#include "engine/layout.h"
#include "vq/uiHelper.h"

using namespace engine;

CellRows::CellRows(ListView& list_, const std::string& layout, int perRow_)
    : list(list_), pattern(loadLayout(config.dirUI.root + layout)), perRow(static_cast<std::size_t>(perRow_))
{
}

Node& CellRows::add()
{
    const double rowWidth = list.size().width * vq::uiHelper::RA_scale / vq::uiHelper::RA_scaleX;
    const double margin = (list.size().width - rowWidth) / 2;
    const double width = rowWidth / static_cast<double>(perRow);
    const double scale = width / pattern->size().width;
    if (!row || row->children().size() == perRow) {
        const auto next = make<Node>();
        next->setSize(list.size().width, pattern->size().height * scale);
        list.append(next);
        row = next;
    }
    const Ref<Node> cell = pattern->clone();
    cell->setName("Panel_cell" + std::to_string(row->children().size() + 1));
    cell->setScale(scale);
    cell->setPosition(margin + width * static_cast<double>(row->children().size()), 0);
    row->addChild(cell);
    return *cell;
}

void CellRows::clear()
{
    list.clear();
    row = nullptr;
}
