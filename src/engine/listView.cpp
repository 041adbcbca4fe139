/*
 * Lays rows out from top to bottom inside a scroll view and scales them to the list's width. The
 * rows vector holds their order, while the inner node holds them as children and may have others
 * that are no rows, such as templates. Changes to the rows update both; positions come from
 * arrange(), which runs before drawing and before scrolling to a row.
 */
#include "engine/scrolling.h"
#include "engine/widgets.h"

#include <algorithm>
#include <cmath>

namespace engine {

void ListView::copyTo(Node& copy) const
{
    ScrollView::copyTo(copy);
    auto& other = static_cast<ListView&>(copy);
    const auto& mine = inner().children();
    const auto& theirs = other.inner().children();
    other.rows.clear();
    for (const Ref<Node>& row : rows) {
        // Rows are matched by their place among the inner children, which relies on the copy
        // having them in the same order. Children that are no rows stay out of the copy's rows.
        const auto place = std::find(mine.begin(), mine.end(), row);
        if (place != mine.end()) other.rows.push_back(theirs[place - mine.begin()]);
    }
    other.gap = gap;
}

void ListView::append(Ref<Node> item)
{
    insert(rows.size(), std::move(item));
}

void ListView::insert(std::size_t index, Ref<Node> item)
{
    if (!item) return;
    // A row already in the list is moved, and the index counts without it: with A B C, insert(2,
    // A) gives B C A. An index past the end appends.
    remove(item);
    fit(*item);
    inner().addChild(item);
    rows.insert(rows.begin() + std::min(index, rows.size()), std::move(item));
}

void ListView::remove(Node* item)
{
    const int index = indexOf(item);
    if (index < 0) return;
    // Keeps the row alive until the inner node has let go of it, even if the list held the last
    // reference.
    const Ref<Node> held = rows[index];
    rows.erase(rows.begin() + index);
    inner().removeChild(held);
}

void ListView::replace(Node* old, Ref<Node> item)
{
    const int index = indexOf(old);
    if (index < 0 || !item || old == item) return;
    remove(old);
    insert(index, std::move(item));
}

void ListView::clear()
{
    // The list is empty before the first row leaves, so code that runs on leaving doesn't meet
    // half-removed rows.
    const std::vector<Ref<Node>> gone = std::move(rows);
    rows.clear();
    for (const Ref<Node>& row : gone) inner().removeChild(row);
    atBottom = false;                                   // the end of the new rows is another one
}

Node* ListView::item(std::size_t index) const
{
    return index < rows.size() ? rows[index].get() : nullptr;
}

int ListView::indexOf(const Node* item) const
{
    const auto place = std::find(rows.begin(), rows.end(), item);
    return item && place != rows.end() ? static_cast<int>(place - rows.begin()) : -1;
}

void ListView::setMargin(double points)
{
    gap = points;
}

void ListView::fit(Node& row) const
{
    const double width = row.size().width, scale = size().width / width;
    // A row 300 wide in a list of 600 gets scale 2. A row without width is left alone, as the
    // division has no use then, and an unchanged scale isn't set again, which spares the
    // transforms on every frame.
    if (width > 0 && scale > 0 && (row.scaleX() != scale || row.scaleY() != scale)) row.setScale(scale);
}

std::vector<double> ListView::heights() const
{
    std::vector<double> result;
    result.reserve(rows.size());
    for (const Ref<Node>& row : rows) {
        // -1 marks a hidden row, since a visible one may well have height 0.
        result.push_back(row->visible() ? row->size().height * std::abs(row->scaleY()) : -1);
    }
    return result;
}

void ListView::arrange()
{
    for (const Ref<Node>& row : rows) {
        // Stacks come first, because fit() and heights() read the row's size.
        if (auto* stack = dynamic_cast<Stack*>(row.get())) stack->arrange();
        fit(*row);
    }
    const std::vector<double> arranged = heights();
    double total = 0;
    for (double height : arranged) {
        if (height >= 0) total += height + gap;         // a hidden row takes no room
    }
    setInnerSize({size().width, std::max(0.0, total - gap)});
    // With y upwards the first row starts at the inner node's top. Rows of 100 and 60 with a gap
    // of 10 need 170: in an inner node of that height the first spans 70 to 170, the second 0 to
    // 60.
    double top = inner().size().height;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        if (arranged[i] < 0) continue;
        Node& row = *rows[i];
        const double width = row.size().width * std::abs(row.scaleX());
        const Vec anchor = row.anchor();
        row.setPosition((size().width - width) / 2 + anchor.x * width, top - arranged[i] + anchor.y * arranged[i]);
        top -= arranged[i] + gap;
    }
}

void ListView::draw(Renderer& renderer)
{
    arrange();
    ScrollView::draw(renderer);
}

void ListView::showItem(std::size_t index, double seconds)
{
    arrange();
    if (index >= rows.size()) return;
    const Node& row = *rows[index];
    // The row's upper edge, whatever its anchor. In a list 100 high an edge at 60 asks for an
    // offset of 40, which brings it to the list's top.
    const double top = row.position().y + (1 - row.anchor().y) * row.size().height * std::abs(row.scaleY());
    scrollTo({0, size().height - top}, seconds);
}

Ref<Node> ListView::takeTemplate(std::string_view name)
{
    Ref<Node> row = inner().find(name);
    if (!row) {
        reportMissing(*this, name, "row template");
        // Callers get an empty node instead of null, so a layout without the template doesn't stop
        // them.
        return make<Node>();
    }
    if (indexOf(row) >= 0) remove(row);
    else row->removeFromParent();
    return row;
}

}  // namespace engine
