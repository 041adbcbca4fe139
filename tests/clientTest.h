#pragma once

#include "engine/app.h"
#include "game.h"
#include "scriptedBridge.h"
#include "server/city.h"
#include "server/gameServer.h"
#include "temporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <memory>
#include <string>
#include <vector>

using namespace std::chrono_literals;
using nlohmann::literals::operator""_json;

// The client's state without its screens: managers, tables, request queue, and the stand-in server at the other end.
// Game time moves only by step() and settle(). A request is answered before the next frame, however long that really
// takes, unless server.hold() keeps the answers back.
class StateTest : public testing::Test
{
protected:
    using Seconds = std::chrono::duration<double>;

    StateTest();
    ~StateTest() override;

    // --- before the start
    engine::App::Options options;                   // platform, size
    void speak(std::string language);               // the number of a language; LANGUAGE_ID of the environment wins
    void ship(const std::string& name, const std::string& bytes);   // in place of a shipped file: "data/Item.tab"

    virtual void start();                           // login() does it when it has to
    virtual void login(const Record& fields = Record::object());    // over those of server.city()

    void step(Seconds time);
    void stepOnce(Seconds time);                    // in one frame, as after a pause
    void settle();                                  // until everything that waits for the server has been answered
    void sendHeart(const Record& heart);            // what a reply brings besides
    std::int64_t now() const { return wallClock; }  // server time and wall clock, in whole seconds

    GameServer server;
    ScriptedBridge* bridge = nullptr;               // from the start on; Android and iPhone only
    std::unique_ptr<engine::App> app;
    std::vector<std::string> log;                   // printed when the test fails
    TemporaryFolder folder;

    Game::Services makeServices();                  // settings and updates stay from one start to the next
    void stop();                                    // as the end of the process; start() may follow

private:
    bool unanswered() const;
    void answer();
    std::atomic<std::int64_t> wallClock;
    double clockAtStart;
};

// The whole client, played as a player does. Widgets go by their names; of several the topmost visible one counts. A
// widget of a certain screen or row is "Panel_row2/Button_ok".
class ClientTest : public StateTest
{
protected:
    void start() override;                          // the logo shows
    void login(const Record& fields = Record::object()) override;   // through the form, into the city

    bool stepUntil(const std::function<bool()>& condition, Seconds longest = 60s);
    engine::Node* find(const std::string& path) const;      // none: nullptr
    bool shows(const std::string& path) const { return find(path) != nullptr; }
    void tap(const std::string& path);              // a finger on its middle, whatever lies there
    void tap(engine::Vec point);
    void type(const std::string& text);             // into the field that has the keyboard
    std::string text(const std::string& path) const;        // of a label, a button or a field
    void look(const std::string& name) const;       // saves a picture when the environment names a folder in PICTURES
};
