#pragma once

#include "engine/geometry.h"

#include <functional>

namespace engine {

class Node;

enum class TouchPhase { began, moved, ended, cancelled };

// One finger (or the mouse) on one node. `ended` comes only when the finger is lifted on the node and
// nothing covers it there, else `cancelled`.
struct Touch {
    Node* node = nullptr;
    TouchPhase phase = TouchPhase::began;
    Vec point;         // in world points
    Vec start;         // where the finger came down
    int finger = 0;
    bool again = false;   // the second tap of a double tap

    bool ended() const { return phase == TouchPhase::ended; }
    bool inside() const;  // the point lies inside the node
};

// A handler is a plain value: code (the tutorial, a test) may call it with released(node) as a finger would.
using TouchHandler = std::function<void(const Touch&)>;
Touch released(Node* node);

}  // namespace engine
