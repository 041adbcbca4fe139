// What the textures and the process hold after an hour in which a player opens whatever can be opened, on a phone that is
// 1080 pixels wide; and the first look at a busy page after its pictures were let go.
#include "benchGame.h"
#include "engine/textures.h"
#include "randomTaps.h"
#include "scene/scene.h"
#include "server/city.h"
#include "server/gameServer.h"
#include "server/serverAddress.h"
#include "temporaryFolder.h"
#include "ui/ui.h"

#include <benchmark/benchmark.h>

#include <atomic>
#include <thread>

using namespace engine;

namespace {

constexpr int secondsAnAct = 4;

// Client and server in one process, both on a clock that follows app.now(). Members are made in
// the order of their declaration and go in reverse: folder comes first because the paths of app
// lie in it, and seconds outlives the server whose clock reads it.
class BusyPlayer
{
public:
    // The server address is written into res, which stands before the shipped resources in the
    // list of folders, and has to be there before the launch. The scale 1080 / 640 is 1.6875, so a
    // height of 1138 comes to about 1,920 pixels.
    BusyPlayer()
        : app({.size = {640, 1138}, .headless = true, .resourceFolder = folder.file("res") + ":" RESOURCE_FOLDER, .writableFolder = folder.file("")}),
          renderer(app.visibleSize(), 1080 / 640.0)
    {
        server.city().setClock([this] { return seconds.load(); });
        server.city().furnish();
        shipServerAddress(server, RESOURCE_FOLDER, folder.file("res"));
        renderer.open("memory", true);
        Game::Services services = benchServices(app, folder.file("settings.json"));
        services.clock = [this] { return static_cast<double>(firstSecond) + app.now(); };
        services.seed = 1;
        game.launch(std::move(services));
        play(1);
    }
    ~BusyPlayer() { game.shutDown(); }

    // Only what lies behind clouds needs every frame.
    void play(double time)
    {
        constexpr double frame = 0.1;
        // Half a frame of slack takes up the rounding of repeated subtraction: play(1) makes ten
        // steps and play(0.5) five.
        for (double left = time; left > frame / 2; left -= frame) {
            app.step(frame);
            seconds = firstSecond + static_cast<std::int64_t>(app.now());
            // The played time stands still until no request is open, so it cannot run ahead of the
            // server's answers.
            while (game.services.http->open() > 0) {
                game.services.http->poll();
                std::this_thread::sleep_for(std::chrono::microseconds(50));
            }
            // Without clouds just the last step is painted, when left is about 0.1.
            if (left < 1.5 * frame || app.runningScene()->find("clouds")) draw();
            else for (int i = 0; i < 3; ++i) Textures::present()->beginFrame();     // thirty a second, though few are painted
        }
    }
    // The time is taken before the pixel is read back, so the wait for the driver is not part of
    // the result. Frames with clouds also count towards slowestChange, and every frame towards the
    // peak of the textures.
    double draw()                                   // milliseconds
    {
        const double start = processorTime();
        renderer.drawTree(app.runningScene());
        renderer.show();
        const double spent = processorTime() - start;
        const SDL_Rect corner{0, 0, 1, 1};          // a driver that paints in software would pile up what waits
        std::uint32_t pixel = 0;
        SDL_RenderReadPixels(renderer.driver(), &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
        if (app.runningScene()->find("clouds")) slowestChange = std::max(slowestChange, 1000 * spent);
        most = std::max(most, textures());
        return 1000 * spent;
    }
    // One deed of the player, then time for it to take effect. The dice are rolled only away from
    // the login: 0 drags, 1 presses the back key, anything else taps.
    void act()
    {
        const bool atLogin = game.curScene->mapLevel == Scene::LOGIN;
        if (atLogin && game.curScene->countUI(UI::Type::modal) > 0) {
            finger.tap(app);                        // away with what lies over the form
        } else if (atLogin) {
            tap("Button_login");
        } else if (const int dice = finger.roll(20); dice == 0) {
            finger.drag(app);
        } else if (dice == 1) {
            app.backKey();
        } else {
            finger.tap(app);
        }
        play(secondsAnAct);
    }
    void closeAll()
    {
        if (game.curScene->mapLevel == Scene::LOGIN) return;
        // At most twenty presses, or 10 seconds of play, so a window that does not close cannot
        // hold up the run.
        for (int i = 0; i < 20 && game.curScene->countUI(UI::Type::normal) + game.curScene->countUI(UI::Type::modal) > 0; ++i) {
            app.backKey();
            play(0.5);
        }
    }
    bool inCity() const { return game.curScene->mapLevel == Scene::CITY && !app.runningScene()->find("clouds"); }
    double openShop()                               // milliseconds of its first frame
    {
        tap("Button_shop");
        // Steps for up to 5 seconds without painting, so that draw() is the first to paint the
        // shop. play() would paint at its last step and spoil the measurement.
        for (int i = 0; i < 50 && game.curScene->countUI(UI::Type::normal) == 0; ++i) app.step(0.1);
        const double spent = draw();
        play(1);
        closeAll();
        return spent;
    }
    static double textures() { return static_cast<double>(Textures::present()->memory()) / 1e6; }

    double most = 0, slowestChange = 0;

private:
    // A name that is not on the screen is passed over without an error; the caller just goes on.
    void tap(const char* name)
    {
        const Node* button = app.runningScene()->find(name);
        if (!button) return;
        app.touch(0, TouchPhase::began, button->centre());
        app.touch(0, TouchPhase::ended, button->centre());
    }
    static constexpr std::int64_t firstSecond = 1'700'000'000;
    const TemporaryFolder folder;
    std::atomic<std::int64_t> seconds = firstSecond;
    GameServer server;
    App app;
    Renderer renderer;
    RandomTaps finger{1};
};

void anHour(benchmark::State& state)
{
    game.shutDown();                                // another benchmark's
    BusyPlayer player;
    for (auto _ : state) {
        // Fifteen acts of 4 seconds make a minute, and closing the windows comes on top. Each
        // tenth minute leaves its own pair of counters, from 10min_ to 60min_.
        for (int minute = 1; minute <= 60; ++minute) {
            for (int second = 0; second < 60; second += secondsAnAct) player.act();
            player.closeAll();
            if (minute % 10 != 0) continue;
            const std::string at = std::to_string(minute) + "min_";
            state.counters[at + "textures_MB"] = player.textures();
            state.counters[at + "process_MB"] = BenchGame::resident();
        }
    }
    state.counters["most_textures_MB"] = player.most;
    state.counters["slowestChange_ms"] = player.slowestChange;
}

// The shop's first frame while its pictures are there, and after they were let go.
void firstLook(benchmark::State& state)
{
    game.shutDown();
    BusyPlayer player;
    while (!player.inCity()) player.act();
    player.play(5);
    player.closeAll();
    for (auto _ : state) {
        for (int i = 0; i < 3; ++i) player.openShop();          // the first tap may meet a greeting
        state.counters["known_ms"] = player.openShop();
        // Two frames without the shop follow, so that pictures which it alone needs can go before
        // it opens again.
        Textures::present()->setAllowance(0);
        player.draw();
        player.draw();
        state.counters["letGo_ms"] = player.openShop();
    }
}
// The allowance is still 0 after the pass, so a second one would no longer measure known pictures
// in known_ms.
BENCHMARK(firstLook)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(anHour)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
