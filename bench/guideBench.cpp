// The longest frame on the way to the tutorial's battlefield, and when its film opens and plays.
#include "dataMgr/guide.h"
#include "engine/processorTime.h"
#include "scene/cityMap.h"
#include "scene/guideBattle.h"
#include "ui/battleAnimation.h"
#include "benchGame.h"

#include <benchmark/benchmark.h>

#include <algorithm>

using namespace engine;

namespace {

// Milliseconds of the longest frame while `begin` takes effect.
double longestFrame(BenchGame& bench, int frames, const std::function<void()>& begin)
{
    double longest = 0;
    for (int i = 0; i < frames; ++i) {
        const double start = processorTime();
        if (i == 0) begin();
        bench.frame();
        longest = std::max(longest, 1000 * (processorTime() - start));
    }
    return longest;
}

void guideBattle(benchmark::State& state)
{
    BenchGame& bench = *new BenchGame("guide", [] { return Record{{"result", 0}, {"id", 1}, {"name", "Aldric"}, {"systime", 1'700'000'000}}; });
    make<cityMap>()->enter();
    longestFrame(bench, 120, [] {});
    for (auto _ : state) {
        state.counters["enter_ms"] = longestFrame(bench, 120, [] { make<GuideBattle>()->enter(); });
        state.counters["siege_ms"] = longestFrame(bench, 60, [] { vq::sendMsg<MSG::GUIDE_STEP>(2004); });
        state.counters["film_ms"] = longestFrame(bench, 90, [] { vq::sendMsg<MSG::GUIDE_STEP>(2012); });
        state.counters["fight_ms"] = longestFrame(bench, 450, [] { vq::sendMsg<MSG::GUIDE_STEP>(2014); });
    }
}

}  // namespace

BENCHMARK(guideBattle)->Iterations(1)->Unit(benchmark::kMillisecond);
