/*
 * Replaces each quad longer than 200 pixels on a side by a grid of smaller ones and copies the
 * others unchanged. For an upright quad it first works out which share of each side lies in the
 * seen rectangle and lays the grid over that share; a turned one is cut over its full area. The
 * result then takes the place of the caller's list, so the number of corners may change.
 */
#include "engine/quadCuts.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float largest = 200;                              // pixels along a side

struct Share {
    float from = 0, to = 1;
};

// The part of a side from a to b that lies between low and high.
Share within(float a, float b, float low, float high)
{
    // A side may run backwards, as y does on screen, hence the smaller and larger of both. Side 0
    // to 1000 seen from 250 to 750 gives 0.25 to 0.75.
    const float first = (low - a) / (b - a), last = (high - a) / (b - a);
    return {std::clamp(std::min(first, last), 0.0f, 1.0f), std::clamp(std::max(first, last), 0.0f, 1.0f)};
}

int piecesOf(float length, Share share)
{
    // 1000 pixels with a share of 0.25 to 0.75 are 500, so 3 pieces. An empty share still gives
    // one piece, without area.
    return static_cast<int>(std::clamp(std::ceil(length * (share.to - share.from) / largest), 1.0f, 64.0f));
}

float between(Share share, int piece, int pieces)
{
    return share.from + (share.to - share.from) * static_cast<float>(piece) / static_cast<float>(pieces);
}

}  // namespace

void cutLargeQuads(std::vector<Corner>& corners, const SDL_Rect& seen)
{
    std::vector<Corner> result;
    for (std::size_t i = 0; i + 3 < corners.size(); i += 4) {
        const Corner* quad = &corners[i];                   // from the lower left one around
        const Corner &start = quad[0], &right = quad[1], &up = quad[3];
        const float width = std::hypot(right.x - start.x, right.y - start.y), height = std::hypot(up.x - start.x, up.y - start.y);
        if (width <= largest && height <= largest) {
            result.insert(result.end(), quad, quad + 4);
            continue;
        }
        Share along, upward;
        // Only here do x and y each depend on one side alone, and within() divides by the side's
        // length.
        if (right.y == start.y && up.x == start.x && width > 0 && height > 0) {
            along = within(start.x, right.x, static_cast<float>(seen.x), static_cast<float>(seen.x + seen.w));
            upward = within(start.y, up.y, static_cast<float>(seen.y), static_cast<float>(seen.y + seen.h));
        }
        // The upper right corner isn't read and the colour is the first corner's: a quad has to be
        // a parallelogram of one colour.
        const auto at = [&](float s, float t) {
            Corner corner = start;
            corner.x += s * (right.x - start.x) + t * (up.x - start.x);
            corner.y += s * (right.y - start.y) + t * (up.y - start.y);
            corner.u += s * (right.u - start.u) + t * (up.u - start.u);
            corner.v += s * (right.v - start.v) + t * (up.v - start.v);
            return corner;
        };
        const int columns = piecesOf(width, along), rows = piecesOf(height, upward);
        for (int column = 0; column < columns; ++column) {
            for (int row = 0; row < rows; ++row) {
                const float s = between(along, column, columns), nextS = between(along, column + 1, columns);
                const float t = between(upward, row, rows), nextT = between(upward, row + 1, rows);
                for (const Corner& corner : {at(s, t), at(nextS, t), at(nextS, nextT), at(s, nextT)}) result.push_back(corner);
            }
        }
    }
    corners = std::move(result);
}

}  // namespace engine
