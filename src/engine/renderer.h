#pragma once

#include "engine/geometry.h"

#include <memory>

namespace engine {

class Node;
class Picture;
struct Slice;

// Draws the tree. Its public drawing calls are for Node::draw(): they take the node's own points and apply its place,
// tint, opacity and blending.
class Renderer
{
public:
    void fill(Rect area, Color color);
    void picture(const Picture& picture, Rect target, Color color = {});
    void picture(const Picture& picture, Rect target, const Slice& slice, Color color = {});   // nine-patch
    // Only a part of the picture; `part` in shares of it, from its lower left corner.
    void picturePart(const Picture& picture, Rect target, Rect part, Color color = {});
};

}  // namespace engine
