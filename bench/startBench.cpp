/*
 * Times a start in three ways, each with more of the game in view of this process. The first runs
 * the client as a program of its own, the second launches the game here without a renderer, and
 * the third plays a client against a server, taps the login button and waits for the city. They
 * share one game object, which has to be shut down before it is launched again and before the App
 * that it was given goes.
 */
#include "benchGame.h"
#include "engine/app.h"
#include "engine/processorTime.h"
#include "engine/renderer.h"
#include "game.h"
#include "scene/scene.h"
#include "server/gameServer.h"
#include "server/serverAddress.h"
#include "temporaryFolder.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>
#include <string>
#include <thread>

// Start-up: the whole program from its command to a saved picture of its first screen, the game's own share of it, and
// the way from the login button into the city.
using namespace engine;

namespace {

void startUp(benchmark::State& state)
{
    const TemporaryFolder folder;
    const std::string picture = folder.file("first.png");
    // The client is looked for beside this benchmark's own executable, whatever the current folder
    // is.
    const std::string client = std::filesystem::canonical("/proc/self/exe").replace_filename("warClient").string();
    const std::string command = client + " --resources " + RESOURCE_FOLDER + " --data " + folder.file("data") +
                                " --after 0.01 --screenshot " + picture + " 2>/dev/null";
    for (auto _ : state) {
        // Removing the picture proves that this pass has written one, and leaves none that the
        // next pass could take for its own.
        if (std::system(command.c_str()) != 0 || !std::filesystem::remove(picture)) state.SkipWithError("the client does not start");
    }
}
// Real time, because the work happens in a child process and would be missing from this one's
// processor time.
BENCHMARK(startUp)->UseRealTime()->Unit(benchmark::kMillisecond);

void launch(benchmark::State& state)
{
    const TemporaryFolder folder;
    game.shutDown();                    // another benchmark's
    for (auto _ : state) {
        App app({.headless = true, .resourceFolder = RESOURCE_FOLDER});
        game.launch(benchServices(app, folder.file("settings.json")));
        app.step(1 / 30.0);
        // Has to come before the end of the pass, where app is destroyed: the services hold its
        // address.
        game.shutDown();
    }
}
BENCHMARK(launch)->UseRealTime()->Unit(benchmark::kMillisecond);

// A client that paints thirty frames a second, with the stand-in server behind it.
class Client
{
public:
    Client()
        : app({.headless = true, .resourceFolder = folder.file("res") + ":" RESOURCE_FOLDER, .writableFolder = folder.file("")}),
          renderer(app.visibleSize(), 1)
    {
        shipServerAddress(server, RESOURCE_FOLDER, folder.file("res"));
        renderer.open("start", true);
        game.launch(benchServices(app, folder.file("settings.json")));
    }
    ~Client() { game.shutDown(); }

    // Until `condition` holds, one minute at most; the longest frame's processor time.
    template <class Condition> double play(const Condition& condition)
    {
        double longest = 0;
        // 1,800 frames of 33 milliseconds are 59.4 seconds. The loop may also end because they are
        // used up, so callers test their condition again.
        for (int i = 0; i < 1800 && !condition(); ++i) {
            // Taken before the work, so that the sleep fills just the rest of the 33 milliseconds;
            // after a longer frame there is none.
            const auto next = std::chrono::steady_clock::now() + std::chrono::milliseconds(33);
            const double start = processorTime();
            app.step(1 / 30.0);
            renderer.drawTree(app.runningScene());
            renderer.show();
            longest = std::max(longest, processorTime() - start);
            std::this_thread::sleep_until(next);
        }
        return longest;
    }
    // Also null while no scene is running, so it can be asked from the first frame on.
    Node* find(const char* name) const { return app.runningScene() ? app.runningScene()->find(name) : nullptr; }
    void tap(Vec point)
    {
        app.touch(0, TouchPhase::began, point);
        app.touch(0, TouchPhase::ended, point);
    }

private:
    const TemporaryFolder folder;
    GameServer server;
    App app;
    Renderer renderer;
};

// The longest frame is that between the tap and the clear city; the wait for the login form counts
// only in the real time.
void startUpToCity(benchmark::State& state)
{
    double longest = 0;
    game.shutDown();                    // another benchmark's
    for (auto _ : state) {
        Client client;
        client.play([&] { return client.find("Button_login") != nullptr; });
        const Node* button = client.find("Button_login");
        if (!button) return state.SkipWithError("no login form");
        client.tap(button->centre());
        const auto inClearCity = [&] { return client.find("city") && !client.find("clouds"); };
        longest = std::max(longest, client.play(inClearCity));
        if (!inClearCity()) return state.SkipWithError("no city");
    }
    state.counters["longestFrame_ms"] = longest * 1000;
}
BENCHMARK(startUpToCity)->UseRealTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
