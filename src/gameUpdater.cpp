/*
 * Keeps the game's resources up to date in a folder of their own. openFolder() repairs and checks
 * that folder at each start; run() then asks the server for its version, downloads the package and
 * installs it, telling the callback about each stage. The address, the version found and the
 * running exchange are shared between these steps, so init() comes before a check and uninit()
 * ends it. Folders change places by renaming, so that a break in the middle leaves a complete one
 * to return to.
 */
#include "gameUpdater.h"

#include "config.h"
#include "engine/archive.h"
#include "engine/log.h"
#include "game.h"
#include "thirdSdk/sdkHelper.h"

#include <filesystem>
#include <fstream>
#include <system_error>

namespace fs = std::filesystem;

GameUpdater gameUpdater;

namespace {

constexpr const char* installedFile = "installed.txt";  // in the update folder: version code and resource version

struct Folders {
    fs::path inForce, staging, previous;
};

Folders folders()
{
    const fs::path writable = game.services.app->options().writableFolder;
    return {writable / "res1.2__", writable / "res1.2__.staging", writable / "res1.2__.previous"};
}

// Code 0 with no version stands for a folder without a readable installed file.
struct Installed {
    int versionCode = 0;
    std::string version;
};

// One to four numbers of up to six digits, with dots between them.
bool isVersion(const std::string& text)
{
    // digits counts within the present number and starts anew after a dot, so "1..2" and "1.2."
    // are refused while "1.20.3" passes.
    int numbers = 1, digits = 0;
    for (char c : text) {
        if (c >= '0' && c <= '9' && digits < 6) {
            ++digits;
        } else if (c == '.' && digits > 0 && numbers < 4) {
            ++numbers;
            digits = 0;
        } else {
            return false;
        }
    }
    return digits > 0;
}

Installed readInstalled()
{
    std::ifstream file(folders().inForce / installedFile);
    Installed installed;
    file >> installed.versionCode >> installed.version;
    return isVersion(installed.version) ? installed : Installed();
}

std::string trimmed(const std::string& text)
{
    const auto first = text.find_first_not_of(" \t\r\n");
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

std::string recordKey()
{
    // The build's code is part of the key, so a record made by one build isn't read by another:
    // code 12 uses "curVersion12".
    return "curVersion" + std::to_string(config.versionCode);
}

}  // namespace

void GameUpdater::openFolder()
{
    const Folders folder = folders();
    std::error_code ignored;
    // A stop between the two renames in install() leaves only the previous folder. It is put back
    // before the leftovers are deleted, or the last complete copy would go with them.
    if (!fs::exists(folder.inForce) && fs::exists(folder.previous)) fs::rename(folder.previous, folder.inForce, ignored);
    fs::remove_all(folder.staging, ignored);
    fs::remove_all(folder.previous, ignored);
    const bool holds = readInstalled().versionCode == config.versionCode;
    if (!holds) {                                   // lost, damaged or of another build: all is fetched again
        fs::remove_all(folder.inForce, ignored);
        game.services.settings->remove(recordKey());
    }
    engine::setUpdateFolder(holds ? folder.inForce.string() : "");
    gameUpdater = {};                               // a restart knows nothing of the run before
}

void GameUpdater::init()
{
    // Later calls change nothing until uninit() clears the address. Without a host it stays empty,
    // and ask() then fails without touching the network.
    if (!base.empty()) return;
    const bool qz = game.sdkHelper->getPlatformCode() == "QZ";
    const std::string& host = qz ? config.updateHostQZ : config.updateHost;
    if (!host.empty()) base = host + (qz ? "/QZ/update/" : "/update/") + config.baseVersion;
    callback = {};
}

void GameUpdater::uninit()
{
    // The handlers of a download hold this object, so a running one is cancelled before its
    // address and receiver go. 0 means that none is running.
    if (exchange) game.services.http->cancel(std::exchange(exchange, 0));
    base.clear();
    callback = {};
}

GameUpdater::Answer GameUpdater::ask()
{
    latest.clear();
    if (base.empty()) return Answer::failed;
    const std::string file = config.debug > 0 ? "/versionT.txt" : "/version.txt";
    // Blocks until the reply or the timeout.
    const engine::HttpReply reply = game.services.http->sendAndWait(
        {.url = base + file, .timeoutSeconds = config.server.timeout, .largestBody = 1024});
    const std::string version = trimmed(reply.body);
    if (reply.status != 200 || !isVersion(version)) return Answer::failed;
    latest = version;
    // Versions are compared for equality, not order: with 1.4.0 installed, 1.3.9 on the server
    // also counts as newer. With nothing installed, any valid version does.
    return latest == readInstalled().version ? Answer::nothingNewer : Answer::newer;
}

bool GameUpdater::checkUpdate()
{
    callback = {};
    const Answer answer = ask();
    if (answer == Answer::nothingNewer) record(latest);
    // ask() looks at the installed file alone. getCurVersion() also knows the record and the
    // configured version, so a build at 1.2.0 without an update folder isn't told to fetch 1.2.0.
    return answer == Answer::newer && latest != getCurVersion();
}

void GameUpdater::run(Callback callback_)
{
    callback = std::move(callback_);
    status = CHECKING;
    // Reported before ask() holds up the thread. When that fails the status is still CHECKING, so
    // the receiver gets NETWORK together with it.
    report(NO_ERROR);
    switch (ask()) {
    case Answer::newer:
        status = DOWNLOADING;
        return download();
    case Answer::nothingNewer:
        record(latest);
        status = NOTHING_NEWER;
        return report(NO_ERROR);
    case Answer::failed: return report(NETWORK);
    }
}

void GameUpdater::download()
{
    exchange = game.services.http->send(
        {.url = base + "/packages/" + getCurVersion() + "/" + latest + ".zip", .timeoutSeconds = 0,
         .largestBody = engine::ArchiveLimits{}.bytes,
         .progress = [this](double percent) { report(NO_ERROR, percent); }},
        [this](const engine::HttpReply& reply) {
            // Cleared first, as the receiver may call uninit(), which would otherwise cancel an
            // exchange that is already over.
            exchange = 0;
            if (reply.status != 200) return report(NETWORK);
            install(reply.body);
        });
}

// The package goes over a copy of the folder in force; the two change places once it is complete.
void GameUpdater::install(const std::string& package)
{
    const Folders folder = folders();
    std::error_code error;
    fs::remove_all(folder.staging, error);
    if (fs::exists(folder.inForce)) fs::copy(folder.inForce, folder.staging, fs::copy_options::recursive, error);
    else fs::create_directories(folder.staging, error);
    const auto giveUp = [&](Error reason) {
        std::error_code ignored;
        fs::remove_all(folder.staging, ignored);
        report(reason);
    };
    if (error) return giveUp(CANNOT_CREATE_FILE);
    if (const std::string fault = engine::unpackArchive(package, folder.staging.string()); !fault.empty()) {
        engine::logLine("update package " + latest + ": " + fault);
        return giveUp(CANNOT_UNPACK);
    }
    // Written after unpacking, so it replaces the file that came with the copy. "12 1.3.0" is what
    // readInstalled() takes apart again, and openFolder() drops the folder if the code isn't the
    // build's own.
    const std::string installed = std::to_string(config.versionCode) + " " + latest;
    if (!engine::writeFileSafely((folder.staging / installedFile).string(), installed)) return giveUp(CANNOT_CREATE_FILE);

    // The former folder steps aside before the new one takes its name, since a rename can't
    // replace a folder that has contents. An old "previous" is removed for the same reason.
    fs::remove_all(folder.previous, error);
    if (fs::exists(folder.inForce)) fs::rename(folder.inForce, folder.previous, error);
    if (!error) fs::rename(folder.staging, folder.inForce, error);
    if (error) {
        std::error_code ignored;
        // If the first rename failed, the folder in force is still there and stays; if the second
        // did, the former one returns.
        if (!fs::exists(folder.inForce)) fs::rename(folder.previous, folder.inForce, ignored);
        return giveUp(CANNOT_CREATE_FILE);
    }
    // What can't be deleted here no longer matters to the result; openFolder() tries again at the
    // next start, and also names the new folder to the engine.
    fs::remove_all(folder.previous, error);
    status = UPDATED;
    record(latest);
    report(NO_ERROR);
}

void GameUpdater::record(const std::string& version)
{
    cacheVersion = version;
    game.services.settings->set(recordKey(), version);
    game.services.settings->flush();
}

void GameUpdater::report(Error error, double percent)
{
    // Calls a copy, because the receiver may call uninit() or run(), which replace the callback
    // while it is still running.
    if (const Callback receiver = callback) receiver({error, status, percent});
}

std::string GameUpdater::getCurVersion()
{
    // The installed file counts before the saved record, then the version remembered in memory,
    // then the configured one. The last isn't remembered, so a later record or install takes its
    // place.
    std::string version = readInstalled().version;
    if (version.empty()) version = game.services.settings->text(recordKey()).value_or("");
    if (version.empty()) return cacheVersion.empty() ? config.version : cacheVersion;
    return cacheVersion = version;
}
