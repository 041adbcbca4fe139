#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

// What the platform gives besides the picture: files, settings, secrets, sound, network, the phone's native code.
namespace engine {

// --- files. `name` is relative ("data/Item.tab"); files of the update folder win over shipped ones.
std::optional<std::string> readFile(const std::string& name);
std::string findFile(const std::string& name);          // full path, empty when there is none
enum class Folders { all, shipped };
std::vector<std::string> findCopies(const std::string& name, Folders folders = Folders::all);   // the one that wins first
void setResourceFolder(const std::string& folders);      // shipped files; App sets it. Of "mine:res" mine wins
void setUpdateFolder(std::string folder);               // empty: shipped files only
bool isSafeName(const std::string& name);               // relative, and stays inside its folder
std::optional<std::string> readWholeFile(const std::string& fullPath);
bool writeFileSafely(const std::string& fullPath, const std::string& bytes);   // whole or not at all, also after a crash

// --- local settings: texts and whole numbers, kept once flush() has returned
class Settings
{
public:
    explicit Settings(std::string file);                // a broken file counts as empty, with one log line
    std::optional<std::string> text(const std::string& key) const;
    std::optional<std::int64_t> number(const std::string& key) const;
    void set(const std::string& key, const std::string& text);
    void set(const std::string& key, std::int64_t number);
    void remove(const std::string& key);
    bool flush();

private:
    std::string file;
    std::map<std::string, std::string> values;
};

// --- secrets: the desktop's secret service. Where there is none a secret is kept for this run only.
class CredentialStore
{
public:
    virtual ~CredentialStore() = default;
    virtual std::optional<std::string> load(const std::string& key) = 0;
    virtual void save(const std::string& key, const std::string& secret) = 0;
};
std::unique_ptr<CredentialStore> openCredentialStore(const std::string& application);
std::unique_ptr<CredentialStore> memoryCredentialStore();   // for this run only

// --- HTTP. Several at once; the answer comes on the main thread, between frames.
struct HttpRequest {
    std::string method = "GET";
    std::string url;
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    double timeoutSeconds = 10;                         // for the whole; 0: as long as it keeps coming
    int patienceSeconds = 10;                           // without a time-out: how long it may only trickle
    std::size_t largestBody = 64u << 20;                // unpacked; a longer one counts as no answer, and is logged
    std::function<void(double percent)> progress;       // of a body whose length the server tells
};
struct HttpReply {
    int status = 0;                                     // 0: no answer
    std::string body;
};
class Http
{
public:
    Http();
    ~Http();
    using Done = std::function<void(const HttpReply&)>;
    int send(HttpRequest request, Done done);           // returns a number for cancel()
    void cancel(int number);                            // `done` is not called any more
    void poll();                                        // to be called each frame
    HttpReply sendAndWait(const HttpRequest& request);  // blocks at most the time-out
    std::size_t open() const;

private:
    struct Exchange;
    struct Parts;
    std::unique_ptr<Parts> parts;
};

// --- sound; a missing file is silent. "sound/button.wav" may also be there as "sound/button.ogg".
std::string findSound(const std::string& file);         // full path, empty when there is none
class Audio
{
public:
    Audio();
    ~Audio();
    void playMusic(const std::string& file, bool loop = true);   // the same music goes on
    void stopMusic();
    void playEffect(const std::string& file);
    void setMusicVolume(double share);                  // 0 to 1
    void setEffectVolume(double share);
    double musicVolume() const;
    double effectVolume() const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

// --- the phone's native code: static methods of a class of the app. Absent on the desktop, scripted in tests.
class NativeBridge
{
public:
    using Callback = std::function<void(const std::string& json)>;
    struct Result {
        bool ok = false;
        std::string value;                              // numbers and booleans as text
    };
    virtual ~NativeBridge() = default;
    virtual Result call(const std::string& className, const std::string& method,
                        const std::vector<std::string>& arguments, const std::string& signature) = 0;
    virtual bool setCallback(const std::string& className, const std::string& method, Callback callback) = 0;
};

}  // namespace engine
