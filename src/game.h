#pragma once

#include "engine/geometry.h"
#include "engine/object.h"
#include "engine/services.h"
#include "vq/gameData.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <random>
#include <string>

namespace engine {
class App;
}
class Scene;
class SdkHelper;

// The spine of the client: what exists once, start-up, the game timer, restart.
class Game
{
public:
    // What the process brings: the real thing in main.cpp, a stepped clock and scripted neighbours in tests.
    struct Services {
        engine::App* app = nullptr;
        std::unique_ptr<engine::Settings> settings;
        std::unique_ptr<engine::CredentialStore> credentials;
        std::unique_ptr<engine::Http> http;
        std::unique_ptr<engine::Audio> audio;
        std::unique_ptr<engine::NativeBridge> bridge;      // none on the desktop
        std::function<double()> clock;                     // local wall clock in seconds since 1970
        int minutesEast = 0;                               // the time zone in which dates are shown
        std::uint64_t seed = 0;                            // of the dice; 0: by the clock
    };

    Game();
    ~Game();
    void launch(Services services);       // init and start
    void init();
    void start();                         // enters the login scene
    void over();                          // the player quits
    void restart();                       // takes effect between frames: everything is loaded anew, the settings stay
    void shutDown();                      // releases everything, for the end of the process or of a test

    int random(int least, int most);      // both included
    std::int64_t wallClock() const;       // whole seconds

    engine::Size visibleSize;
    engine::Vec origin;
    bool isRestart = false;
    std::string className = "com/mervane/vek/AppActivity";   // of the app's static methods
    engine::Ref<Scene> curScene;
    GameData data;
    std::unique_ptr<SdkHelper> sdkHelper;
    Services services;

private:
    std::mt19937_64 dice;
    int timer = 0;                        // the game's beat
    int network = 0;                      // hands on what the network brought, each frame
    bool restarting = false;
};
extern Game game;

// Both print at debug level 1 and above only.
void debugPrint(const std::string& line);
void debugError(const std::string& text);                   // of an error that a callback did not handle
