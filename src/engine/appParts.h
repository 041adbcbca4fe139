#pragma once

#include "engine/app.h"
#include "engine/renderer.h"
#include "engine/ticker.h"
#include "engine/touchDispatcher.h"

#include <cstdint>
#include <vector>

namespace engine {

struct App::Parts {
    explicit Parts(const Options& options) : renderer(options.size, options.pixelsPerPoint) {}
    Renderer renderer;
    Ticker ticker;
    Timeline timers;
    TouchDispatcher touches;
    Ref<Node> scene, nextScene;
    bool changesScene = false;
    std::vector<std::function<void()>> queue;
    std::function<void()> backKey;
    std::vector<std::int64_t> fingers;        // on the glass; the place in the list, from 1, is the finger's number
    bool mouseDown = false;
    double now = 0;
    bool stepping = false, quitting = false;
};

}  // namespace engine
