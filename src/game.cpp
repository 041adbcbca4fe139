/*
 * Runs the client from launch to shutdown. launch() stores the services and goes through init()
 * and start(); restart() takes the same two steps again between frames, so init() has to replace
 * whatever an earlier run left. The global game object holds the services, tables and current
 * scene that other code reaches through it.
 */
#include "game.h"

#include "config.h"
#include "engine/layout.h"
#include "engine/log.h"
#include "engine/pictures.h"
#include "gameUpdater.h"
#include "player.h"
#include "scene/scene.h"
#include "scene/sceneLogin.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/common/stateDialogs.h"
#include "ui/guide/guideView.h"
#include "ui/hint/hintFrameMgr.h"
#include "vq/gameDataLoader.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"
#include "vq/uiHelper.h"

#include <chrono>
#include <cmath>

using namespace engine;

Game game;

// Defined here, where SdkHelper is a complete type; the header only declares it, and the
// unique_ptr needs the whole type to delete it.
Game::Game() = default;
Game::~Game() = default;

void Game::launch(Services services_)
{
    services = std::move(services_);
    // The clock is filled in before the dice, whose default seed is its time in milliseconds.
    if (!services.clock) services.clock = [] {
        return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
    };
    dice.seed(services.seed ? services.seed : static_cast<std::uint64_t>(services.clock() * 1000));
    services.app->onBackKey([] {
        // The local reference keeps the scene alive while backKey() runs, even if that replaces
        // curScene.
        if (const Ref<Scene> scene = game.curScene) scene->backKey();
    });
    guarded([this] {
        init();
        start();
    });
}

void Game::init()
{
    debugPrint("game.init");
    visibleSize = services.app->visibleSize();
    origin = services.app->origin();
    isRestart = false;
    // Settles which update folder is in force, so it comes before pictures, texts and tables are
    // loaded.
    GameUpdater::openFolder();
    forgetPictures();
    timer = services.app->schedule(config.interval.gameHeartbeat, [](double) {
        vq::httpCmdSequence.heartbeat();
        player.heartbeat();
    });
    network = services.app->schedule(0, [this](double) { services.http->poll(); });
    loadSettings();
    vq::httpCmdSequence.init();
    hintFrameMgr.init();
    hintFrameMgr1.init();
    vq::uiHelper::init(visibleSize);
    vq::lang::init();
    connectStateDialogs();
    setLayoutTexts([](int id) { return vq::lang::getStrByID(id); });
    data = vq::gameDataLoader::loadData();
    player.create();
    showGuide();
    player.init();
    sdkHelper = makeSdkHelper(services.app->platform());
    sdkHelper->init();
    services.audio->setMusicVolume(player.getMusicVol() / 100.0);
    services.audio->setEffectVolume(player.getEffectVol() / 100.0);
}

void Game::start()
{
    debugPrint("game.start");
    constexpr bool first = true;
    make<Scene_login>(first)->enter();
}

void Game::over()
{
    debugPrint("game.over");
    services.app->quit();
}

void Game::restart()
{
    // Further calls before the frame ends are dropped; the flag is cleared below, just before the
    // new run is loaded.
    if (std::exchange(restarting, true)) return;
    vq::httpCmdSequence.init();   // what comes after the present callback belongs to the old run
    services.app->betweenFrames([this] {
        services.app->unschedule(timer);
        services.app->unschedule(network);
        vq::msgCenter.clear();
        restarting = false;
        // init() overwrites data, so the old tables move into a shared object. The empty callback
        // at the end holds its last reference and frees them when it is dropped.
        const auto former = std::make_shared<GameData>(std::move(data));
        init();
        start();
        // Set after init(), which clears it.
        isRestart = true;
        services.app->betweenFrames([former] {});   // the scene that leaves now still points at its rows
    });
}

void Game::shutDown()
{
    if (services.app) {
        // The timers stop first, so the last step can't bring another heartbeat. The services go
        // at the very end, as the steps before may still use them.
        services.app->unschedule(timer);
        services.app->unschedule(network);
        services.app->runScene(nullptr);
        services.app->step(0);
    }
    vq::httpCmdSequence.init();
    curScene = nullptr;
    sdkHelper.reset();
    player.release();
    vq::msgCenter.clear();
    restarting = false;
    services = {};
}

int Game::random(int least, int most)
{
    // The distribution is undefined when its upper bound lies below the lower one; here random(5,
    // 3) gives 5.
    return std::uniform_int_distribution(least, std::max(least, most))(dice);
}

std::int64_t Game::wallClock() const
{
    return static_cast<std::int64_t>(std::floor(services.clock()));
}

void debugPrint(const std::string& line)
{
    if (config.debug >= 1) logLine(line);
}

void debugError(const std::string& text)
{
    const std::string line(40, '-');
    for (const std::string& each : {line, text, line}) debugPrint(each);
}
