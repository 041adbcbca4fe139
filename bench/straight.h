#pragma once

#include "engine/node.h"
#include "engine/processorTime.h"
#include "engine/renderer.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <vector>

// Our frames beside what they would cost without our tree: the same quads sent straight to the graphics driver, in as
// few calls. In turns, so that whatever else the machine does meets both alike, and each begins with an idle driver.
class Comparison
{
public:
    explicit Comparison(engine::Renderer& renderer) : renderer(renderer) {}

    // `frame` draws the scene and shows it.
    template <class Frame> double measure(engine::Node* scene, Frame frame)
    {
        rest();
        const double start = engine::processorTime();
        frame();
        const double spent = engine::processorTime() - start;
        batches.clear();
        renderer.recordBatches(&batches);
        renderer.drawTree(scene);
        renderer.recordBatches(nullptr);
        rest();
        const double sent = engine::processorTime();
        sendStraight();
        straight += engine::processorTime() - sent;
        for (const engine::Renderer::Batch& batch : batches) quads += static_cast<double>(batch.corners.size()) / 4;
        calls += static_cast<double>(batches.size());
        ours += spent;
        slowest = std::max(slowest, spent);
        return spent;
    }
    void report(benchmark::State& state) const
    {
        const double frames = static_cast<double>(state.iterations());
        state.counters["quads"] = quads / frames;
        state.counters["calls"] = calls / frames;
        state.counters["ours_us"] = ours / frames * 1e6;
        state.counters["straight_us"] = straight / frames * 1e6;
        state.counters["ratio"] = ours / straight;
        state.counters["slowest_ms"] = slowest * 1e3;
    }

private:
    void rest()                             // a driver that paints in software may lag behind, and pile up what waits
    {
        renderer.show();
        const SDL_Rect corner{0, 0, 1, 1};
        std::uint32_t pixel = 0;
        SDL_RenderReadPixels(renderer.driver(), &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
    }
    void sendStraight()
    {
        SDL_Renderer* driver = renderer.driver();
        SDL_RenderSetClipRect(driver, nullptr);
        SDL_RenderClear(driver);
        for (const engine::Renderer::Batch& batch : batches) {      // clipped and blended alike: else it is another picture
            const SDL_Rect clip{batch.clip[0], batch.clip[1], batch.clip[2], batch.clip[3]};
            SDL_RenderSetClipRect(driver, &clip);
            SDL_SetTextureBlendMode(batch.texture, batch.additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
            SDL_RenderGeometry(driver, batch.texture, reinterpret_cast<const SDL_Vertex*>(batch.corners.data()),
                               static_cast<int>(batch.corners.size()), batch.order.data(), static_cast<int>(batch.order.size()));
        }
        SDL_RenderPresent(driver);
    }

    engine::Renderer& renderer;
    std::vector<engine::Renderer::Batch> batches;
    double ours = 0, straight = 0, slowest = 0, quads = 0, calls = 0;
};
