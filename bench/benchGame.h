#pragma once

#include "dataMgr/serverMgr.h"
#include "engine/app.h"
#include "engine/processorTime.h"
#include "engine/renderer.h"
#include "engine/widgets.h"
#include "game.h"
#include "player.h"
#include "vq/httpCmd.h"

#include <SDL.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <functional>
#include <string>

// What a launched client needs, without a phone.
inline Game::Services benchServices(engine::App& app, const std::string& settings)
{
    Game::Services services;
    services.app = &app;
    services.settings = std::make_unique<engine::Settings>(settings);
    services.credentials = engine::memoryCredentialStore();
    services.http = std::make_unique<engine::Http>();
    services.audio = std::make_unique<engine::Audio>();
    return services;
}

// A client that is logged in, without a server, and draws as on a screen.
struct BenchGame {
    BenchGame(const std::string& name, const std::function<Record()>& login) : app(options(name)), renderer(app.visibleSize(), 1)
    {
        Game::Services services = benchServices(app, app.options().writableFolder + "settings.json");
        services.clock = [this] { return 1.7e9 + app.now(); };
        services.seed = 1;
        game.services = std::move(services);
        game.init();
        player.serverMgr->initBySDKplatform();
        player.initData(login());               // it may read the tables
        renderer.open(name, true);
        warmUp();
        before = resident();
    }
    void frame()
    {
        vq::httpCmdSequence.init();         // nobody could answer
        const engine::Ref<engine::Node> scene = app.runningScene();
        if (scene) scene->setVisible(false);            // a step without a window would walk the tree once more
        app.step(1.0 / 30);                 // timers, actions, walkers
        if (scene) scene->setVisible(true);
        renderer.drawTree(app.runningScene());
        renderer.show();
    }
    double longestFrame(int frames, const std::function<void()>& begin)     // milliseconds, while `begin` takes effect
    {
        double longest = 0;
        for (int i = 0; i < frames; ++i) {
            const double start = engine::processorTime();
            if (i == 0) begin();
            frame();
            longest = std::max(longest, 1000 * (engine::processorTime() - start));
        }
        return longest;
    }
    double megabytes() const { return resident() - before; }       // that the scene has taken

    static double resident()                // megabytes of the process
    {
        std::ifstream file("/proc/self/statm");
        double all = 0, pages = 0;
        file >> all >> pages;
        return pages * 4096 / 1e6;
    }

    engine::App app;
    engine::Renderer renderer;

private:
    static engine::App::Options options(const std::string& name)
    {
        game.shutDown();                    // another benchmark's: its nodes know no app but their own
        engine::App::Options options;
        options.headless = true;
        options.resourceFolder = RESOURCE_FOLDER;
        options.writableFolder = (std::filesystem::temp_directory_path() / (name + "Bench")).string() + "/";
        std::filesystem::create_directories(options.writableFolder);
        return options;
    }
    void warmUp()                           // the graphics driver takes its own memory for a busy frame
    {
        auto busy = engine::make<engine::Node>();
        for (int i = 0; i < 200; ++i) {
            auto image = engine::make<engine::Image>("ui/common/close.svg");
            image->setScale(i % 10);
            image->setPosition(3 * i, 4 * i);
            image->setAdditive(i % 2);
            busy->addChild(image);
        }
        for (int i = 0; i < 60; ++i) {
            renderer.drawTree(busy);
            renderer.show();
        }
    }
    double before = 0;
};
