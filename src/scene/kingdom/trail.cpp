/*
 * Draws pairs of footprints at even distances along a line. The constructor puts the node at the
 * start of the way and turns it, so that drawing needs just distances along the node's own x axis.
 * With a map view given, drawing narrows the row to the pairs that the view may reach.
 */
#include "scene/kingdom/trail.h"

#include "config.h"
#include "engine/pictures.h"
#include "engine/renderer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using namespace engine;

Trail::Trail(Vec from, Vec to, bool friendly, const MapView* map_) : map(map_), length(std::hypot(to.x - from.x, to.y - from.y))
{
    const std::string set = friendly ? "2.png" : "1.png";
    left = findPicture(config.dirUI.common + "foot_left" + set);
    right = findPicture(config.dirUI.common + "foot_right" + set);
    const double angle = std::atan2(to.y - from.y, to.x - from.x);
    along = {std::cos(angle), std::sin(angle)};
    setPosition(from);
    setRotation(-angle * 180 / std::numbers::pi);
}

int Trail::steps() const
{
    constexpr double step = 50;
    // A way of 220 gives 4 - 1 = 3 pairs, which draw() sets 220 / 4 = 55 apart. Below 100 there
    // are none.
    return std::max(static_cast<int>(length / step) - 1, 0);
}

void Trail::draw(Renderer& renderer)
{
    constexpr double print = 32, aside = 8;
    const int count = steps();
    if (count == 0) return;
    const double stride = length / (count + 1);
    int first = 1, last = count;
    if (map) {                                  // the part of the way that the view may show
        const Rect seen = map->visibleMap();
        const Vec middle = Vec{seen.x + seen.width / 2, seen.y + seen.height / 2} - position();
        const double reach = std::hypot(seen.width, seen.height) / 2 + print;
        // The view counts as a circle around its middle: "at" is how far that middle lies along
        // the way, "off" how far aside. The chord that the way cuts from the circle bounds the
        // pairs.
        const double at = middle.x * along.x + middle.y * along.y, off = middle.y * along.x - middle.x * along.y;
        if (std::abs(off) > reach) return;
        const double half = std::sqrt(reach * reach - off * off);
        first = std::max(first, static_cast<int>(std::floor((at - half) / stride)));
        last = std::min(last, static_cast<int>(std::ceil((at + half) / stride)));
    }
    for (int i = first; i <= last; ++i) {
        renderer.picture(*left, {(i - 0.2) * stride - print / 2, aside - print / 2, print, print});
        renderer.picture(*right, {(i + 0.2) * stride - print / 2, -aside - print / 2, print, print});
    }
}
