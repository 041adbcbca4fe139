// Four full squads on each side of a battle's replay: the longest frame as it opens, and what its frames cost.
#include "benchGame.h"
#include "scene/cityMap.h"
#include "straight.h"
#include "ui/battle/battle.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

void battleFrame(benchmark::State& state)
{
    BenchGame& bench = *new BenchGame("battle", [] { return Record{{"result", 0}, {"id", 1}, {"name", "Aldric"}, {"systime", 1'700'000'000}}; });
    auto city = make<cityMap>();
    city->enter();
    for (int i = 0; i < 120; ++i) bench.frame();
    const Record squads = {201, 100, 205, 100, 209, 100, 213, 100};
    const Record bouts = {{50, 50}, {0, 0}, {50, 0}, {0, 100}, {50, 0}, {0, 50}};
    state.counters["open_ms"] = bench.longestFrame(30, [&] {
        city->addUI(make<UI_battle>(101, Record{{"film", {{1, 0, squads}, {2, 0, 0, squads}, bouts}}}));
    });
    Comparison comparison(bench.renderer);
    for (auto _ : state) state.SetIterationTime(comparison.measure(bench.app.runningScene(), true, [&] { bench.frame(); }));
    comparison.report(state);
}

}  // namespace

BENCHMARK(battleFrame)->UseManualTime()->Iterations(600)->Unit(benchmark::kMicrosecond);
