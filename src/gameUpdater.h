#pragma once

#include "engine/services.h"

#include <functional>
#include <string>

// Brings the resources up to date before the login: one package leads from the installed version to the newest. Its files
// land in the update folder, which wins over the shipped ones. The folder in force changes as a whole or not at all.
class GameUpdater
{
public:
    enum Error { NO_ERROR = 0, CANNOT_CREATE_FILE = 1, NETWORK = 2, CANNOT_UNPACK = 4 };
    enum Status { IDLE = 0, CHECKING = 1, NOTHING_NEWER = 2, DOWNLOADING = 3, UPDATED = 4 };
    struct Report {
        Error error = NO_ERROR;
        Status status = IDLE;
        double percent = 0;
    };
    using Callback = std::function<void(const Report&)>;

    // At the start of the process: puts the folder in force, clears away what an interrupted update left, and drops the
    // folder when it belongs to another build.
    static void openFolder();

    void init();
    void uninit();                                  // stops a download
    bool checkUpdate();                             // waits for the answer, at most the time-out
    void run(Callback callback);
    std::string getCurVersion();
    std::string getLatestVersion() const { return latest; }

private:
    enum class Answer { newer, nothingNewer, failed };
    Answer ask();
    void download();
    void install(const std::string& package);
    void record(const std::string& version);
    void report(Error error, double percent = 0);

    std::string base;                               // folder of the update host
    std::string latest, cacheVersion;
    Status status = IDLE;
    Callback callback;
    int exchange = 0;                               // of the HTTP client; 0 none
};
extern GameUpdater gameUpdater;
