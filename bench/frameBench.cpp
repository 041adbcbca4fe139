#include "engine/renderer.h"
#include "engine/services.h"
#include "engine/widgets.h"
#include "straight.h"

#include <benchmark/benchmark.h>

#include <random>

// One frame of a busy screen: 2,000 sprites, 200 labels and 300 nodes inside each other, all of them moving. Beside it
// the same quads sent straight to the graphics driver, in as few calls: what the picture costs without our tree.
using namespace engine;

namespace {

struct BusyScreen {
    BusyScreen() : renderer({640, 960}, 1)
    {
        setResourceFolder(RESOURCE_FOLDER);
        renderer.open("frame", true);
        std::minstd_rand dice(1);
        const auto somewhere = [&dice] { return Vec{20.0 + dice() % 600, 20.0 + dice() % 920}; };
        const char* pictures[] = {"ui/common/close.svg", "ui/common/check_on.svg", "ui/common/badge.svg",
                                  "ui/common/slider_knob.svg"};
        Node* deepest = root;
        for (int i = 0; i < 300; ++i) {
            Ref<Node> inner = make<Node>();
            inner->setPosition(i % 2 ? 1 : -1, 0);
            deepest->addChild(inner);
            deepest = inner;
        }
        for (int i = 0; i < 2000; ++i) {
            Ref<Image> sprite = make<Image>(pictures[i % 4]);
            sprite->setPosition(somewhere());
            sprite->setScale(0.5);
            if (i % 2) sprite->setRotation(i);
            (i % 10 ? root.get() : deepest)->addChild(sprite);
        }
        for (int i = 0; i < 200; ++i) {
            Ref<Label> label = make<Label>("Level " + std::to_string(i), 18);
            label->setPosition(somewhere());
            root->addChild(label);
        }
    }
    void draw()
    {
        root->setPosition(++frame % 2, 0);
        renderer.drawTree(root);
    }

    Renderer renderer;
    Ref<Node> root = make<Node>();
    int frame = 0;
};

void frame(benchmark::State& state)
{
    BusyScreen& screen = *new BusyScreen;   // lives as long as the process, like the graphics driver
    screen.draw();
    std::vector<Renderer::Batch> batches;
    screen.renderer.recordBatches(&batches);
    screen.draw();
    screen.renderer.recordBatches(nullptr);
    SDL_Renderer* driver = screen.renderer.driver();

    // In turns, so that whatever else the machine does meets both alike.
    double ours = 0, straight = 0;
    for (auto _ : state) {
        const double start = processorTime();
        screen.draw();
        screen.renderer.show();
        const double middle = processorTime();
        drawStraight(driver, batches);
        ours += middle - start;
        straight += processorTime() - middle;
        state.SetIterationTime(middle - start);
    }
    std::size_t corners = 0;
    for (const Renderer::Batch& batch : batches) corners += batch.corners.size();
    const double frames = static_cast<double>(state.iterations());
    state.counters["quads"] = static_cast<double>(corners) / 4;
    state.counters["calls"] = static_cast<double>(batches.size());
    state.counters["ours_us"] = ours / frames * 1e6;
    state.counters["straight_us"] = straight / frames * 1e6;
    state.counters["ratio"] = ours / straight;
}

}  // namespace

BENCHMARK(frame)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);
