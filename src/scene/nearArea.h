#pragma once

#include "engine/geometry.h"

// The part of a map for which its nodes are shown: more than the view, so that most moves of the map change nothing.
class NearArea
{
public:
    bool follow(engine::Rect seen)                           // true: it is another one now
    {
        if (area.contains({seen.x, seen.y}) && area.contains({seen.x + seen.width, seen.y + seen.height})) return false;
        constexpr double more = 0.1;                         // of the view, on each side
        area = {seen.x - more * seen.width, seen.y - more * seen.height, (1 + 2 * more) * seen.width, (1 + 2 * more) * seen.height};
        return true;
    }
    void forget() { area = {}; }                             // there are new nodes
    bool meets(engine::Rect other) const
    {
        return other.x < area.x + area.width && other.x + other.width > area.x && other.y < area.y + area.height
            && other.y + other.height > area.y;
    }

private:
    engine::Rect area;
};
