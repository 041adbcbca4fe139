#include "game.h"
#include "temporaryFolder.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <string>

// Start-up: the whole program from its command to a saved picture of its first screen, and the game's own share of it.
namespace {

void startUp(benchmark::State& state)
{
    const TemporaryFolder folder;
    const std::string picture = folder.file("first.png");
    const std::string command = std::string(CLIENT) + " --resources " + RESOURCE_FOLDER + " --data " + folder.file("data") +
                                " --after 0.01 --screenshot " + picture + " 2>/dev/null";
    for (auto _ : state) {
        if (std::system(command.c_str()) != 0 || !std::filesystem::remove(picture)) state.SkipWithError("the client does not start");
    }
}
BENCHMARK(startUp)->UseRealTime()->Unit(benchmark::kMillisecond);

void launch(benchmark::State& state)
{
    const TemporaryFolder folder;
    for (auto _ : state) {
        engine::App app({.headless = true, .resourceFolder = RESOURCE_FOLDER});
        Game::Services services;
        services.app = &app;
        services.settings = std::make_unique<engine::Settings>(folder.file("settings.json"));
        services.credentials = engine::memoryCredentialStore();
        services.http = std::make_unique<engine::Http>();
        services.audio = std::make_unique<engine::Audio>();
        game.launch(std::move(services));
        app.step(1 / 30.0);
        game.shutDown();
    }
}
BENCHMARK(launch)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
