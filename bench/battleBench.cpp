// Four full squads on each side of a battle's replay: the longest frame when it plays for the first time,
// and what a frame costs.
#include "benchGame.h"
#include "scene/scene.h"
#include "straight.h"
#include "ui/battle/battle.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

void battleFrame(benchmark::State& state)
{
    BenchGame& bench = *new BenchGame("battle", [] { return Record{{"result", 0}, {"id", 1}, {"name", "Aldric"}, {"systime", 1'700'000'000}}; });
    auto scene = make<Scene>(Scene::CITY);          // nothing but the battle
    scene->enter();
    bench.frame();
    const Record squads = {201, 100, 205, 100, 209, 100, 213, 100}, bouts = {{100, 0}, {0, 100}, {100, 0}, {0, 100}, {100, 0}, {0, 100}};
    Ref<UI_battle> battle;
    const auto open = [&] {
        battle = make<UI_battle>(101, Record{{"film", {{1, 0, squads}, {2, 0, 0, squads}, bouts}}});
        scene->addUI(battle);
    };
    state.counters["longest_ms"] = bench.longestFrame(600, open);       // whatever comes into view is painted first
    battle->close();
    open();
    Comparison comparison(bench.renderer);
    for (auto _ : state) {
        bench.app.step(1.0 / 30);
        state.SetIterationTime(comparison.measure(bench.app.runningScene(), [&] {
            bench.renderer.drawTree(bench.app.runningScene());
            bench.renderer.show();
        }));
    }
    comparison.report(state);
}

}  // namespace

BENCHMARK(battleFrame)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);
