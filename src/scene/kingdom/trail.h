#pragma once

#include "engine/scrolling.h"

#include <memory>

namespace engine {
class Picture;
}

// The footprints of an army between two places, turned along its way. On a map that moves, only those near the view are drawn.
class Trail : public engine::Node
{
public:
    Trail(engine::Vec from, engine::Vec to, bool friendly, const engine::MapView* map = nullptr);
    int steps() const;                          // pairs of prints; none stand at the two ends

protected:
    void draw(engine::Renderer& renderer) override;

private:
    const engine::MapView* map;
    const double length;
    engine::Vec along;
    std::shared_ptr<const engine::Picture> left, right;
};
