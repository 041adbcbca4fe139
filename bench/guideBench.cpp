// The longest frame on the way to the tutorial's battlefield, and when its film opens and plays.
#include "dataMgr/guide.h"
#include "scene/cityMap.h"
#include "scene/guideBattle.h"
#include "ui/battleAnimation.h"
#include "benchGame.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// The measurements form one story: each goes on from where the one before left the scene, so their
// order matters and there is one iteration. At thirty frames a second, 120 frames watch the entry
// for 4 seconds and 450 the fight for 15.
void guideBattle(benchmark::State& state)
{
    BenchGame& bench = *new BenchGame("guide", [] { return Record{{"result", 0}, {"id", 1}, {"name", "Aldric"}, {"systime", 1'700'000'000}}; });
    make<cityMap>()->enter();
    // Lets the city settle for 4 seconds; the result is dropped.
    bench.longestFrame(120, [] {});
    for (auto _ : state) {
        state.counters["enter_ms"] = bench.longestFrame(120, [] { make<GuideBattle>()->enter(); });
        state.counters["siege_ms"] = bench.longestFrame(60, [] { vq::sendMsg<MSG::GUIDE_STEP>(2004); });
        state.counters["film_ms"] = bench.longestFrame(90, [] { vq::sendMsg<MSG::GUIDE_STEP>(2012); });
        state.counters["fight_ms"] = bench.longestFrame(450, [] { vq::sendMsg<MSG::GUIDE_STEP>(2014); });
    }
}

}  // namespace

BENCHMARK(guideBattle)->Iterations(1)->Unit(benchmark::kMillisecond);
