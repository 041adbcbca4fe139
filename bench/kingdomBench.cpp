// The kingdom map under a finger: a steady pan over ten screens with something on every fourth tile; and 300 armies on
// their way from corner to corner. There is no server here: the answers are handed over.
#include "benchGame.h"
#include "dataMgr/serverMgr.h"
#include "engine/pictures.h"
#include "scene/kingdomMap.h"
#include "straight.h"

#include <benchmark/benchmark.h>

using namespace engine;
using kingdomGrid::pTile2Map;

namespace {

// The kind follows from the place, not from chance, so each run gets the same 3,500 entries.
// Column 20 of row 300 has x = 40 and dice = 4040, which leaves 2 when divided by 3: a boss entry
// with 1001. Odd rows are shifted by one in x.
Record everyFourthTile()
{
    Record reply = {{"city", Record::array()}, {"pool", Record::array()}, {"boss", Record::array()}};
    for (int row = 300; row < 500; ++row) {
        for (int column = 20; column < 90; ++column) {
            const int x = 2 * column + row % 2, dice = 7 * column + 13 * row;
            if ((column + row) % 4 != 0) continue;
            if (dice % 3 == 0) reply["city"].push_back({dice, "Osric", x, row, 0, 7, "IRON", 1, 1, "1", dice % 4 == 0, 1, 0, 1 + dice % 21, 0, 0, 1 + dice % 10, 1, 0});
            else if (dice % 3 == 1) reply["pool"].push_back({1 + dice % 6, 900, x, row});
            else reply["boss"].push_back({1001 + dice % 5, 9000, x, row, ""});
        }
    }
    return reply;
}

// The whole way takes 30 * count seconds. With 300 armies that is 9,000: the first sets out now, i
// = 150 has 4,500 seconds behind it and as many ahead, and i = 299 arrives in 30.
Record armies(int count, std::int64_t now)
{
    Record rows = Record::array();
    for (int i = 0; i < count; ++i)                 // each has come as far as its number tells
        rows.push_back({i + 1, 2, 1, 1, 511, 1023, now - 30 * i, now + 30 * (count - i), 0, 0, "", 0, 0, 1, 5, 5, 5, 5, "", 1, 1, "1", "Osric", 0, 0, 0, 1});
    return rows;
}

// Moving the map is timed together with the frame that it causes. MB is read at the end and covers
// whatever the shared game has taken so far, in either benchmark.
void measure(benchmark::State& state, BenchGame& shown, const std::function<void()>& move)
{
    Comparison comparison(shown.renderer);
    for (auto _ : state) {
        state.SetIterationTime(comparison.measure(shown.app.runningScene(), [&] {
            move();
            shown.frame();
        }));
    }
    comparison.report(state);
    state.counters["MB"] = shown.megabytes();
    state.counters["pictures_MB"] = static_cast<double>(pictureMemory()) / 1e6;
}

struct KingdomGame : BenchGame {
    KingdomGame() : BenchGame("kingdom", [] {
        return Record{{"result", 0}, {"id", 1}, {"name", "Aldric"}, {"systime", 1'700'000'000}, {"serverID", 1}, {"x", 100}, {"y", 400}};
    })
    {
        map = make<kingdomMap>();
        map->enter();
        for (int i = 0; i < 60; ++i) frame();
    }
    Ref<kingdomMap> map;
};

// Built at the first call and shared by both benchmarks. Making another BenchGame between them
// would shut down the game that this one runs on.
KingdomGame& kingdomGame()
{
    static KingdomGame& game = *new KingdomGame;    // lives as long as the process, like the graphics driver
    return game;
}

void kingdomPan(benchmark::State& state)
{
    KingdomGame& shown = kingdomGame();
    shown.map->onResponseMapInfo({1, 1, 100, 400}, everyFourthTile());
    MapView& view = *shown.map->mapScrollView;
    const Vec start = pTile2Map({30, 320}, player.serverMgr->getWorldSize()), end = pTile2Map({52, 460}, player.serverMgr->getWorldSize());
    double firstSight = 0;
    // Stops at every fifth of the way and keeps the longest time, so that first paintings are
    // reported apart from the steady pan.
    for (const double share : {0.0, 0.2, 0.4, 0.6, 0.8, 1.0}) {      // every picture has been painted once
        const double begin = processorTime();
        view.animateTo(start + (end - start) * share, view.zoom(), 0);
        shown.frame();
        firstSight = std::max(firstSight, processorTime() - begin);
    }
    // The step of 1/600 belongs to the 600 iterations of the registration: together they end the
    // pan exactly at its goal. Change both or neither.
    double share = 0;
    measure(state, shown, [&] { view.animateTo(start + (end - start) * (share += 1.0 / 600), view.zoom(), 0); });
    state.counters["firstSight_ms"] = firstSight * 1e3;
}

void kingdomMarches(benchmark::State& state)
{
    KingdomGame& shown = kingdomGame();
    const Record reply = {{"army", armies(300, player.getServerTime())}};
    // The same reply is handed over twice: first the armies are new to the map, then it has
    // already met them.
    double start = processorTime();
    shown.map->onResponseMapInfo({1, 1, 100, 400}, reply);
    const double first = processorTime() - start;
    start = processorTime();
    shown.map->onResponseMapInfo({1, 1, 100, 400}, reply);
    MapView& view = *shown.map->mapScrollView;
    const double again = processorTime() - start;
    // Column 127 of the odd row 511 has x = 2 * 127 + 1 = 255, about halfway between 1, 1 and 511,
    // 1023.
    const Vec middle = pTile2Map({127, 511}, player.serverMgr->getWorldSize());
    int frames = 0;
    shown.frame();
    // Moves on by 2 a frame up to 398 and leaps back to the middle at every 200th frame.
    measure(state, shown, [&] { view.animateTo(middle + Vec{2.0 * (++frames % 200), 0}, view.zoom(), 0); });
    state.counters["reply_ms"] = first * 1e3;
    state.counters["sameReply_ms"] = again * 1e3;
}

}  // namespace

BENCHMARK(kingdomPan)->UseManualTime()->Iterations(600)->Unit(benchmark::kMicrosecond);
BENCHMARK(kingdomMarches)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);
