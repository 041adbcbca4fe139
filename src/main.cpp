/*
 * Starts the desktop client from its command line and hands control to the global game. main reads
 * the options, builds the App, gathers settings, credentials, network and sound into Services and
 * moves them into game.launch. The App then either runs by itself or is stepped by hand for a
 * screenshot. It is built before the launch and outlives game.shutDown, because Services holds a
 * bare pointer to it.
 */
#include "engine/app.h"
#include "engine/log.h"
#include "engine/services.h"
#include "game.h"

#include <charconv>
#include <cstdlib>
#include <ctime>
#include <iostream>
#include <optional>
#include <string>

namespace {

constexpr const char* usage = "warClient [--size 720x1280] [--data FOLDER] [--resources FOLDER[:FOLDER]]\n"
                              "          [--screenshot FILE.png [--after SECONDS]]   draws without a display and ends\n";

struct CommandLine {
    engine::App::Options app;
    std::string screenshot;
    double after = 3;                     // seconds of play before the screenshot
};

// Settings and updates live where the desktop keeps them for its programs.
std::string userFolder()
{
    // A relative or empty XDG_DATA_HOME is passed over, so that variable cannot tie the folder to
    // the directory the program was started in.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data == '/') return std::string(data) + "/warClient";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/warClient";
}

std::optional<engine::Size> readSize(const std::string& text)
{
    int width = 0, height = 0;
    const char* end = text.data() + text.size();
    const auto first = std::from_chars(text.data(), end, width);
    // from_chars leaves the number at 0 when it finds no digits or too large a value, so "x1280"
    // passes here and fails on the minimum width below.
    if (first.ptr == end || *first.ptr != 'x') return std::nullopt;
    const auto second = std::from_chars(first.ptr + 1, end, height);
    // The whole text must be used up: "720x1280" gives 720 by 1280, while "720x1280p" is refused.
    if (second.ptr != end || width < 320 || height < 480 || width > 4000 || height > 4000) return std::nullopt;
    return engine::Size{static_cast<double>(width), static_cast<double>(height)};
}

std::optional<CommandLine> readCommandLine(int count, char** words)
{
    CommandLine line;
    line.app.title = "City and Kingdom";
    line.app.writableFolder = userFolder();
    for (int i = 1; i < count; i += 2) {
        const std::string option = words[i];
        if (i + 1 == count) return std::nullopt;
        const std::string value = words[i + 1];
        if (option == "--size") {
            const auto size = readSize(value);
            if (!size) return std::nullopt;
            line.app.size = *size;
        } else if (option == "--data") {
            line.app.writableFolder = value;
        } else if (option == "--resources") {
            line.app.resourceFolder = value;
        } else if (option == "--screenshot") {
            line.screenshot = value;
            line.app.headless = true;
        } else if (option == "--after") {
            line.after = std::atof(value.c_str());
        } else {
            return std::nullopt;
        }
    }
    // Added after the loop so that the default folder and one from --data both get it; file names
    // are appended directly, as in "/tmp/a/settings.json".
    line.app.writableFolder += '/';
    return line;
}

int minutesEast()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    // tm_gmtoff counts seconds east of UTC, daylight saving included: 19800 gives 330.
    return static_cast<int>(local.tm_gmtoff / 60);
}

}  // namespace

int main(int count, char** words)
{
    const auto line = readCommandLine(count, words);
    if (!line) {
        std::cerr << usage;
        return 2;
    }
    engine::setErrorHandler(debugError);
    engine::App app(line->app);
    if (!line->app.headless && !app.hasWindow()) return 1;   // the app has said why

    Game::Services services;
    services.app = &app;
    services.settings = std::make_unique<engine::Settings>(line->app.writableFolder + "settings.json");
    services.credentials = line->app.headless ? engine::memoryCredentialStore() : engine::openCredentialStore("warClient");
    services.http = std::make_unique<engine::Http>();
    services.audio = std::make_unique<engine::Audio>();
    services.minutesEast = minutesEast();
    game.launch(std::move(services));

    bool ok = true;
    if (line->screenshot.empty()) {
        app.run();
    } else {
        // Fixed steps make the played time independent of the drawing speed; the default of 3
        // seconds takes about 90 of them.
        for (double time = 0; time < line->after; time += 1 / 30.0) app.step(1 / 30.0);
        ok = app.saveScreenshot(line->screenshot);
    }
    game.shutDown();
    return ok ? 0 : 1;
}
