/*
 * Finds a batch for a quad that doesn't fit the latest one, to save calls to the driver. The
 * search walks back and passes a batch of another kind only if the quad overlaps nothing in it.
 */
#include "engine/batches.h"

#include <algorithm>

namespace engine {
namespace {

PixelBox around(const Corner* quad)
{
    const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
    const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
    return {left, top, right, bottom};
}

}  // namespace

bool Batch::touches(const PixelBox& box)
{
    // Boxes are worked out only when asked for, and only for the quads added since the last
    // question.
    for (std::size_t next = 4 * boxes.size(); next < corners.size(); next += 4) {
        const PixelBox added = around(&corners[next]);
        if (boxes.empty()) whole = added;
        whole = {std::min(whole.left, added.left), std::min(whole.top, added.top), std::max(whole.right, added.right),
                 std::max(whole.bottom, added.bottom)};
        boxes.push_back(added);
    }
    const auto meets = [&box](const PixelBox& other) {
        return box.left < other.right && other.left < box.right && box.top < other.bottom && other.top < box.bottom;
    };
    return meets(whole) && std::ranges::any_of(boxes, meets);
}

Batch& Batches::batchFor(const QuadKind& kind, const Corner* quad)
{
    constexpr std::size_t farthest = 24;                     // looking back costs time, too
    const PixelBox box = around(quad);
    // Looks at 24 batches at most: with a count of 100, i runs from 100 down to 77.
    for (std::size_t i = count; joins && i > 0 && i + farthest > count; --i) {
        Batch& earlier = list[i - 1];
        if (earlier.kind == kind) return earlier;
        if (earlier.touches(box)) break;
    }
    if (count == list.size()) list.emplace_back();
    Batch& added = list[count++];
    added.kind = kind;
    // A reused batch still holds its old quads.
    added.corners.clear();
    added.boxes.clear();
    return added;
}

}  // namespace engine
