/*
 * Builds table rows from a layout's patterns and appends them to a list. title, heading and row
 * all go through add, which splits the width by the column shares, sets a label and perhaps an
 * icon for each cell, and makes the item as high as its tallest text needs. setColumns has to come
 * before the rows it is meant for.
 */
#include "ui/common/tableRows.h"

#include "config.h"
#include "engine/layout.h"

using namespace engine;

namespace {
constexpr double gap = 12;                          // at both sides of a cell
constexpr double border = 9;                        // above and below its text
constexpr double iconSize = 30, iconRoom = 38;
constexpr Color lossColour{152, 2, 4};
}

TableCell TableCell::taken(std::int64_t amount)
{
    TableCell cell(-amount);
    cell.loss = amount > 0;
    return cell;
}

TableRows::TableRows(ListView& list_) : list(list_), patterns(loadLayout(config.dirUI.root + "tableRows.json")) {}

void TableRows::title(const std::string& text)
{
    rows = 0;
    add("Panel_title", {text}, {});
}

void TableRows::heading(const Cells& cells)
{
    add("Panel_heading", cells, columns);
}

void TableRows::row(const Cells& cells, bool isCurrent)
{
    // The count before appending is the new row's place. 0 stands for none yet, so later current
    // rows do not replace the first.
    if (isCurrent && current == 0) current = list.count();
    add(isCurrent ? "Panel_selected" : rows % 2 == 0 ? "Panel_item1" : "Panel_item2", cells, columns);
    ++rows;
}

void TableRows::showCurrent()
{
    constexpr std::size_t above = 6;
    if (current > above) list.showItem(current - above);
}

void TableRows::add(const char* pattern, const Cells& cells, const std::vector<Column>& shape)
{
    const Ref<Node> item = patterns->get(pattern).clone();
    const Ref<Node> model = &item->get("Label_cell");
    item->removeChild(model);
    // Cells beyond the given columns get a share of 1, centred. Shares of 2, 1 and 1 split a width
    // of 400 into 200, 100 and 100.
    const auto columnOf = [&](std::size_t i) { return i < shape.size() ? shape[i] : Column(); };
    double shares = 0;
    for (std::size_t i = 0; i < cells.size(); ++i) shares += columnOf(i).share;

    const double width = item->size().width;
    double height = item->size().height;
    double left = 0;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const TableCell& cell = cells[i];
        const double right = left + width * columnOf(i).share / shares;
        const double textLeft = left + gap + (cell.icon.empty() ? 0 : iconRoom);
        const auto text = model->cloneAs<Label>();
        text->setArea({right - gap - textLeft, 0});
        text->setAlign(columnOf(i).align);
        text->setText(cell.text);
        if (cell.loss) text->setTextColor(lossColour);
        text->setPosition((textLeft + right - gap) / 2, 0);
        item->addChild(text);
        if (!cell.icon.empty()) {
            auto icon = make<Image>(config.dirUI.common + cell.icon);
            icon->setSize(iconSize, iconSize);
            const double written = text->textSize().width, room = right - gap - textLeft - written;
            const Align align = columnOf(i).align;
            // The icon keeps beside the written text: with 100 of spare room it moves 0, 50 or 100
            // to the right for left, centred or right text.
            icon->setPosition(textLeft - iconRoom + iconSize / 2 + (align == Align::left ? 0 : align == Align::right ? room : room / 2), 0);
            item->addChild(icon);
        }
        height = std::max(height, text->textSize().height + 2 * border);
        left = right;
    }
    // Only now is the final height known, so the children are centred in it here.
    for (const Ref<Node>& child : item->children()) child->setPosition(child->position().x, height / 2);
    item->get("ImageView_bg").setSize(width, height);
    item->setSize(width, height);
    list.append(item);
}
