#pragma once

#include "engine/node.h"
#include "engine/processorTime.h"
#include "engine/renderer.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <vector>

// Our frames beside what they would cost without our tree: the same quads sent straight to the graphics driver. Once in
// our own few calls, and once in as many as the tree's order takes: that measure stays when our calls get fewer. In
// turns, so that whatever else the machine does meets all alike, and each begins with an idle driver.
class Comparison
{
public:
    explicit Comparison(engine::Renderer& renderer) : renderer(renderer) {}

    // `frame` draws the scene and shows it.
    template <class Frame> double measure(engine::Node* scene, Frame frame)
    {
        const double spent = timed(frame);
        ours += spent;
        slowest = std::max(slowest, spent);
        straight.measure(*this, scene, true);
        inTreeOrder.measure(*this, scene, false);
        return spent;
    }
    void report(benchmark::State& state) const
    {
        const double frames = static_cast<double>(state.iterations());
        state.counters["quads"] = straight.quads / frames;
        state.counters["calls"] = straight.calls / frames;
        state.counters["ours_us"] = ours / frames * 1e6;
        state.counters["straight_us"] = straight.time / frames * 1e6;
        state.counters["ratio"] = ours / straight.time;
        state.counters["calls_treeOrder"] = inTreeOrder.calls / frames;
        state.counters["ratio_treeOrder"] = ours / inTreeOrder.time;
        state.counters["slowest_ms"] = slowest * 1e3;
    }

private:
    static constexpr int triangles[] = {0, 1, 2, 0, 2, 3};     // of a quad's corners
    struct Yardstick {
        void measure(Comparison& comparison, engine::Node* scene, bool joined)
        {
            engine::Renderer& renderer = comparison.renderer;
            std::vector<engine::Batch> batches;
            renderer.recordBatches(&batches);
            renderer.joinBatches(joined);
            renderer.drawTree(scene);
            renderer.joinBatches(true);
            renderer.recordBatches(nullptr);
            for (const engine::Batch& batch : batches) {
                quads += static_cast<double>(batch.corners.size()) / 4;
                comparison.order.resize(std::max(comparison.order.size(), batch.corners.size() / 4 * 6));
            }
            for (std::size_t i = 0; i < comparison.order.size(); ++i) comparison.order[i] = static_cast<int>(i / 6 * 4) + triangles[i % 6];
            calls += static_cast<double>(batches.size());
            time += comparison.timed([&] { comparison.send(batches); });
        }
        double time = 0, quads = 0, calls = 0;
    };

    template <class Work> double timed(Work work)
    {
        rest();
        const double start = engine::processorTime();
        work();
        return engine::processorTime() - start;
    }
    void rest()                             // a driver that paints in software may lag behind, and pile up what waits
    {
        renderer.show();
        const SDL_Rect corner{0, 0, 1, 1};
        std::uint32_t pixel = 0;
        SDL_RenderReadPixels(renderer.driver(), &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
    }
    void send(const std::vector<engine::Batch>& batches)
    {
        SDL_Renderer* driver = renderer.driver();
        SDL_RenderSetClipRect(driver, nullptr);
        SDL_RenderClear(driver);
        for (const engine::Batch& batch : batches) {                // clipped and blended alike: else it is another picture
            const auto& [texture, additive, seen] = batch.kind;
            const SDL_Rect clip{static_cast<int>(seen.left), static_cast<int>(seen.top),
                                static_cast<int>(seen.right - seen.left), static_cast<int>(seen.bottom - seen.top)};
            SDL_RenderSetClipRect(driver, &clip);
            SDL_SetTextureBlendMode(texture, additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
            SDL_RenderGeometry(driver, texture, reinterpret_cast<const SDL_Vertex*>(batch.corners.data()),
                               static_cast<int>(batch.corners.size()), order.data(), static_cast<int>(batch.corners.size() / 4 * 6));
        }
        SDL_RenderPresent(driver);
    }

    engine::Renderer& renderer;
    std::vector<int> order;
    double ours = 0, slowest = 0;
    Yardstick straight, inTreeOrder;
};
