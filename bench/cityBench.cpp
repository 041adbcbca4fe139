// A frame of the full city at its start zoom, and the memory that the city takes.
#include "benchGame.h"
#include "engine/pictures.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "straight.h"
#include "vq/tables/cityRows.h"

#include <benchmark/benchmark.h>

#include <string>

using namespace engine;

namespace {

// A building on every plot, at the level of an old player; his builder, barracks and academy are busy.
Record oldPlayersCity()
{
    const Record special = {{"1", 1018}, {"2", 1001}, {"3", 1019}, {"4", 1020}, {"5", 1021}, {"6", 1022}};
    const int inner[] = {1009, 1007, 1010, 1011, 1013, 1015, 1016, 1006, 1012};
    const int outer[] = {1002, 1003, 1004, 1005, 1014, 1017};
    Record lists[2] = {Record::array(), Record::array()};
    for (const BlockRow& plot : game.data.block) {
        const auto number = static_cast<std::size_t>(plot.sid);
        std::int64_t kind = plot.type == 1 ? inner[number % std::size(inner)] : outer[number % std::size(outer)];
        if (plot.type == 1) kind = vq::num(special, std::to_string(plot.sid), kind);
        lists[plot.type - 1].push_back({kind, kind == 1021 || kind == 1022 ? 1 : 20, plot.sid});
    }
    constexpr int days = 1'000'000;                 // three queues at work
    return {{"result", 0}, {"id", 1}, {"name", "Aldric"}, {"systime", 1'700'000'000}, {"build_in", lists[0]}, {"build_out", lists[1]},
            {"task0", {1001}}, {"finish", {1002}}, {"build_cd", {days, days, 2, 1002, 20, 2, 1}},
            {"branch_cd", {days, days, 1, 50}}, {"ability_cd", {days, days, 11101}}};
}

struct FullCity : BenchGame {
    FullCity() : BenchGame("city", oldPlayersCity)
    {
        city = make<cityMap>();
        city->enter();
        for (int i = 0; i < 60; ++i) frame();
        atStart = megabytes();
        for (const double zoom : {city->zooms.start, city->zooms.most}) {
            for (int x = 0; x < 8; ++x) {
                for (int y = 0; y < 6; ++y) {
                    city->mapScrollView->animateTo({x * 700.0 + 100, y * 700.0 + 50}, zoom, 0);
                    frame();
                }
            }
            (zoom == city->zooms.start ? everywhere : everywhereClose) = megabytes();
        }
        city->mapScrollView->animateTo(city->getPlotOf(1022)->place().centre, city->zooms.start, 0);
    }
    void frame()                            // as the finger drags the map: every place is worked out anew
    {
        if (city) {
            const Vec offset = city->mapScrollView->offset();
            city->mapScrollView->setOffset({offset.x + (++frames % 2 ? 1 : -1), offset.y});
        }
        BenchGame::frame();
    }

    Ref<cityMap> city;
    double atStart = 0, everywhere = 0, everywhereClose = 0;     // megabytes: then, after a look at the whole map, from near
    int frames = 0;
};

void cityFrame(benchmark::State& state)
{
    FullCity& full = *new FullCity;         // lives as long as the process, like the graphics driver
    Comparison comparison(full.renderer);
    for (auto _ : state) state.SetIterationTime(comparison.measure(full.app.runningScene(), [&] { full.frame(); }));
    comparison.report(state);
    state.counters["MB"] = full.atStart;
    state.counters["MB_everywhere"] = full.everywhere;
    state.counters["MB_close"] = full.everywhereClose;
    state.counters["pictures_MB"] = static_cast<double>(pictureMemory()) / 1e6;
}

}  // namespace

BENCHMARK(cityFrame)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);
