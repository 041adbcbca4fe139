/*
 * Draws one crowded tree again and again and sets its cost beside the same quads sent straight to
 * the driver. The tree is built once from a fixed seed, so each run meets the same picture. Only
 * the moved, drawn and shown frame counts as manual time; the replays for comparison do not.
 */
#include "engine/renderer.h"
#include "engine/services.h"
#include "engine/widgets.h"
#include "straight.h"

#include <benchmark/benchmark.h>

#include <random>

// One frame of a busy screen: 2,000 sprites, 200 labels and 300 nodes inside each other, all of them moving.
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
        // The steps of -1 and 1 cancel out in pairs, so after 300 levels the deepest node lies
        // where the root does.
        for (int i = 0; i < 300; ++i) {
            Ref<Node> inner = make<Node>();
            inner->setPosition(i % 2 ? 1 : -1, 0);
            deepest->addChild(inner);
            deepest = inner;
        }
        // Every tenth sprite, 200 in all, hangs from the deepest node and takes its place through
        // all 300 levels; the other 1,800 hang from the root.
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
        // Changes between 1 and 0, which shifts everything below the root in each frame.
        root->setPosition(++frame % 2, 0);
        renderer.drawTree(root);
    }

    Renderer renderer;
    Ref<Node> root = make<Node>();
    int frame = 0;
};

void frame(benchmark::State& state)
{
    static BusyScreen& screen = *new BusyScreen;   // lives as long as the process, like the graphics driver
    // Pictures and texts are drawn once before the timing starts.
    screen.draw();
    Comparison comparison(screen.renderer);
    for (auto _ : state) {
        state.SetIterationTime(comparison.measure(screen.root, [&] {
            screen.draw();
            screen.renderer.show();
        }));
    }
    comparison.report(state);
}

}  // namespace

BENCHMARK(frame)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);
