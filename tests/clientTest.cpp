#include "clientTest.h"

#include "engine/log.h"
#include "engine/touchDispatcher.h"
#include "engine/widgets.h"
#include "player.h"
#include "dataMgr/serverMgr.h"
#include "scene/scene.h"
#include "server/serverAddress.h"
#include "vq/httpCmd.h"

#include <filesystem>
#include <fstream>
#include <thread>

namespace fs = std::filesystem;
using namespace engine;

namespace {

constexpr std::int64_t firstSecond = 1'700'000'000;   // an evening in November 2023
constexpr double frame = 0.1;                         // coarser than in play, and enough for every timer

}  // namespace

StateTest::StateTest() : wallClock(firstSecond), clockAtStart(firstSecond)
{
    options.headless = true;
    // The test's own folder comes first, so a file from ship() wins over the shipped one of the
    // same name.
    options.resourceFolder = folder.file("res") + ":" RESOURCE_FOLDER;
    options.writableFolder = folder.file("writable") + "/";
    fs::create_directory(options.writableFolder);
    // SHAPE is written as width, x and height, such as 1136x640.
    if (const char* shape = std::getenv("SHAPE")) std::sscanf(shape, "%lfx%lf", &options.size.width, &options.size.height);
    // Lets LANGUAGE_ID take effect even in a test that chooses no language; without it nothing is
    // written.
    speak({});
    setLogSink([this](std::string_view line) { log.emplace_back(line); });
    setErrorHandler([](const std::string& text) { ADD_FAILURE() << "not handled: " << text; });
    server.city().setClock([this] { return wallClock.load(); });
    shipServerAddress(server, RESOURCE_FOLDER, folder.file("res"));
}

// The client goes first, as it still uses the server and the log. The sink captures this and has
// to be taken out before the object is gone. The server's faults are checked before HasFailure(),
// so that they bring out the log too.
StateTest::~StateTest()
{
    stop();
    EXPECT_THAT(server.takeFaults(), testing::IsEmpty());
    setLogSink({});
    setErrorHandler({});
    setUpdateFolder({});
    setResourceFolder(RESOURCE_FOLDER);
    if (HasFailure())
        for (const std::string& line : log) std::cerr << "log: " << line << "\n";
}

void StateTest::speak(std::string language)
{
    if (const char* wanted = std::getenv("LANGUAGE_ID")) language = wanted;
    if (!language.empty()) std::ofstream(options.writableFolder + "settings.json") << Record::object({{"languageType", language}});
}

void StateTest::ship(const std::string& name, const std::string& bytes)
{
    writeFileSafely(folder.file("res/" + name), bytes);
}

// Takes the wall clock over as the new starting point, so a restart goes on from the time reached:
// after 30 seconds the second run begins at 1'700'000'030.
Game::Services StateTest::makeServices()
{
    clockAtStart = static_cast<double>(wallClock.load());
    app = std::make_unique<App>(options);
    Game::Services services;
    services.app = app.get();
    services.settings = std::make_unique<Settings>(options.writableFolder + "settings.json");
    services.credentials = memoryCredentialStore();
    services.http = std::make_unique<Http>();
    services.audio = std::make_unique<Audio>();
    if (options.platform == Platform::android || options.platform == Platform::iPhone) {
        auto scripted = std::make_unique<ScriptedBridge>();
        // Game owns the bridge; this plain pointer lasts until stop() clears it.
        bridge = scripted.get();
        services.bridge = std::move(scripted);
    }
    services.clock = [this] { return clockAtStart + app->now(); };
    services.seed = 1;
    return services;
}

void StateTest::start()
{
    game.services = makeServices();
    game.init();
}

// The game ends before the app, because its services hold a plain pointer to it. A second call
// does nothing, so a test may stop the client and leave the rest to the destructor.
void StateTest::stop()
{
    if (!app) return;
    game.shutDown();
    bridge = nullptr;
    app.reset();
}

void StateTest::login(const Record& fields)
{
    if (!app) start();
    server.city().state().update(fields);
    player.serverMgr->initBySDKplatform();
    const Record reply = server.city().login();
    player.set_v_q_key(vq::text(reply, "v_q_key"));
    player.initData(reply);
    // Beats the queue by hand instead of stepping the app, so game time stands still.
    for (int i = 0; i < 8; ++i) {                   // what the login asks takes no time
        vq::httpCmdSequence.heartbeat();
        answer();
    }
    settle();
}

void StateTest::step(Seconds time)
{
    // 0.25 seconds become frames of 0.1, 0.1 and 0.05. The limit of 1e-6 keeps the rounding left
    // by the subtractions from adding one more tiny frame.
    for (double left = time.count(); left > 1e-6; left -= frame) stepOnce(Seconds(std::min(left, frame)));
}

void StateTest::stepOnce(Seconds time)
{
    app->step(time.count());
    wallClock = static_cast<std::int64_t>(clockAtStart + app->now());
    answer();
}

bool StateTest::unanswered() const
{
    // Requests the server holds back don't count; otherwise answer() would wait for them until its
    // time limit.
    return game.services.http && game.services.http->open() > server.held();
}

// Waits in real time for the server; game time stands still.
void StateTest::answer()
{
    const auto end = std::chrono::steady_clock::now() + 20s;
    while (unanswered()) {
        game.services.http->poll();
        // Real time limits the wait, since game time doesn't move here.
        if (std::chrono::steady_clock::now() > end) return ADD_FAILURE() << "the server does not answer";
        std::this_thread::sleep_for(100us);
    }
}

// Ends after a round that began with nothing open and in which the server heard nothing new. Even
// an idle client therefore moves on by 250 ms, and 200 rounds allow 50 seconds of game time.
void StateTest::settle()
{
    const auto heard = [this] { return server.posts().size() + server.gets().size(); };
    for (int rounds = 0; rounds < 200; ++rounds) {
        const bool wasBusy = unanswered();          // its answer may come too late for this round's beat
        const std::size_t before = heard();
        step(250ms);                                // longer than a beat of the request queue
        if (!wasBusy && heard() == before) return;
    }
    ADD_FAILURE() << "the client never stops asking";
}

void StateTest::sendHeart(const Record& heart)
{
    // Earlier requests have to be through first, or one of their replies could carry the heart
    // away before the operation below asks for it.
    settle();
    server.heart(heart);
    vq::sendOperation(0, 0);
    settle();
}

// --- the whole client

void ClientTest::start()
{
    game.launch(makeServices());
    step(100ms);
}

// The fields have to be in the city's state before the button is tapped. A failed ASSERT leaves
// just this function; the test that called it goes on.
void ClientTest::login(const Record& fields)
{
    if (!app) start();
    server.city().state().update(fields);
    ASSERT_TRUE(stepUntil([this] { return shows("Button_login"); })) << "no login form";
    tap("Button_login");
    ASSERT_TRUE(stepUntil([] { return game.curScene && game.curScene->mapLevel == 3; })) << "no city";
    step(3s);   // the clouds part, and the login has asked all it wants
    settle();
}

bool ClientTest::stepUntil(const std::function<bool()>& condition, Seconds longest)
{
    // The condition is tested before each step, so one that already holds costs no game time.
    for (Seconds passed{0}; passed < longest; passed += Seconds(frame)) {
        if (condition()) return true;
        step(Seconds(frame));
    }
    return condition();
}

namespace {

Node* findTopmost(const Node& parent, std::string_view name)
{
    const auto children = parent.children();   // a copy of the references, last drawn last
    // Backwards, because what is drawn last lies on top. Descendants are tried before the child
    // itself, and a hidden child rules out all below it.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->visible()) continue;
        if (Node* found = findTopmost(**child, name)) return found;
        if ((*child)->name() == name) return *child;
    }
    return nullptr;
}

}  // namespace

Node* ClientTest::find(const std::string& path) const
{
    Node* node = app->runningScene();
    // Each part is sought below the node found for the part before, with no way back: if the
    // topmost Panel_row2 has no Button_ok, the result is nullptr even when a lower panel has one.
    for (std::size_t start = 0; node && start <= path.size();) {
        const std::size_t end = std::min(path.find('/', start), path.size());
        node = findTopmost(*node, std::string_view(path).substr(start, end - start));
        start = end + 1;
    }
    return node;
}

void ClientTest::tap(const std::string& path)
{
    const Node* node = find(path);
    ASSERT_NE(node, nullptr) << "no visible " << path;
    tap(node->centre());
}

// By a player who looks first: he waits where the tap would count as the second of a double tap.
void ClientTest::tap(Vec point)
{
    if (TouchDispatcher::present().belongsToLastTap(TouchDispatcher::hit(app->runningScene(), point), point, app->now()))
        step(Seconds(TouchDispatcher::doubleTapSeconds));
    app->touch(0, TouchPhase::began, point);
    app->touch(0, TouchPhase::ended, point);
    // Both touches arrive without a frame between them; this one lets their effects happen.
    step(Seconds(frame));
}

void ClientTest::type(const std::string& text)
{
    ASSERT_NE(TextInput::current(), nullptr) << "no field has the keyboard";
    TextInput::current()->typed(text);
    step(Seconds(frame));
}

std::string ClientTest::text(const std::string& path) const
{
    Node* node = find(path);
    if (auto* label = dynamic_cast<Label*>(node)) return label->text();
    if (auto* button = dynamic_cast<Button*>(node)) return button->caption().text();
    if (auto* field = dynamic_cast<TextInput*>(node)) return field->text();
    // Also reached when nothing was found, since a cast of nullptr gives nullptr. The empty result
    // can't pass unnoticed, because the test has failed by then.
    ADD_FAILURE() << "no visible text " << path;
    return {};
}

void ClientTest::look(const std::string& name) const
{
    if (const char* pictures = std::getenv("PICTURES")) app->saveScreenshot(std::string(pictures) + "/" + name + ".png");
}
