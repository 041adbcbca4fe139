/*
 * Hands out places on a square from rows that each list their free gaps. take() cuts from the left
 * of a gap and splits an empty row to the height asked for; giveBack() merges gaps and then empty
 * rows, so large places can form again.
 */
#include "engine/shelves.h"

#include <algorithm>
#include <utility>

namespace engine {

std::optional<Shelves::Place> Shelves::take(int width, int height)
{
    auto best = rows.end();
    const auto gapFor = [width](Row& row) {
        return std::ranges::find_if(row.gaps, [width](const Gap& gap) { return gap.right - gap.left >= width; });
    };
    for (auto row = rows.begin(); row != rows.end(); ++row) {
        // A begun row may waste only a little: a height of 20 goes into begun rows up to 29 high.
        const bool fits = row->height >= height && (isEmpty(*row) || row->height <= height + height / 4 + 4);
        if (!fits || gapFor(*row) == row->gaps.end()) continue;
        const auto order = [this](const Row& one) { return std::pair(isEmpty(one), one.height); };     // begun ones first
        if (best == rows.end() || order(*row) < order(*best)) best = row;
    }
    if (best == rows.end()) return std::nullopt;
    if (isEmpty(*best) && best->height > height) {          // what is left below stays free for other heights
        const Row below{best->top + height, best->height - height, best->gaps};
        best->height = height;
        // Inserting may move the rows in memory, so `best` is found again from the iterator
        // returned.
        best = rows.insert(best + 1, below) - 1;
    }
    const auto gap = gapFor(*best);
    const Place place{gap->left, best->top};
    gap->left += width;
    if (gap->left == gap->right) best->gaps.erase(gap);
    return place;
}

void Shelves::giveBack(Place place, int width)
{
    // The place must come from take(), with the same width; its row is found by its top alone.
    const auto row = std::ranges::find(rows, place.y, &Row::top);
    auto next = std::ranges::find_if(row->gaps, [place](const Gap& gap) { return gap.left > place.x; });
    next = row->gaps.insert(next, {place.x, place.x + width});
    if (next + 1 != row->gaps.end() && next[1].left == next->right) {
        next->right = next[1].right;
        row->gaps.erase(next + 1);
    }
    if (next != row->gaps.begin() && next[-1].right == next->left) {
        next[-1].right = next->right;
        row->gaps.erase(next);
    }
    const auto join = [this](auto upper) {                  // with the row below it, when both are empty
        if (upper + 1 == rows.end() || !isEmpty(*upper) || !isEmpty(upper[1])) return;
        upper->height += upper[1].height;
        rows.erase(upper + 1);
    };
    // The lower neighbour goes first: joining with the upper one erases `row` itself.
    join(row);
    if (row != rows.begin()) join(row - 1);
}

}  // namespace engine
