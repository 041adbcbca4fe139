/*
 * Keeps secrets by key, in memory or in the desktop's secret service through libsecret.
 * openCredentialStore() tries to reach the service and falls back to memory if it can't.
 * SecretServiceStore has a memory store in front, so a secret once loaded or saved needs no second
 * question. The libsecret calls block the caller, and a Deadline around each of them cancels it
 * from a thread of its own.
 */
#include "engine/log.h"
#include "engine/services.h"

#include <libsecret/secret.h>

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

using namespace std::chrono_literals;

namespace engine {
namespace {

class MemoryStore : public CredentialStore
{
public:
    std::optional<std::string> load(const std::string& key) override
    {
        const auto found = secrets.find(key);
        return found == secrets.end() ? std::nullopt : std::optional(found->second);
    }
    void save(const std::string& key, const std::string& secret) override { secrets[key] = secret; }

private:
    std::map<std::string, std::string> secrets;
};

// Ends a call to the secret service that takes too long: a frozen service must not freeze the game.
class Deadline
{
public:
    explicit Deadline(std::chrono::seconds time)
        : cancellable(g_cancellable_new()), watch([this, time](std::stop_token stop) {
              std::unique_lock lock(mutex);
              // The wait ends early only by a stop, and then answers true. The second check
              // catches a stop that arrives just after the time ran out.
              if (!changed.wait_for(lock, stop, time, [&] { return stop.stop_requested(); }))
                  if (!stop.stop_requested()) g_cancellable_cancel(cancellable);
          })
    {
    }
    ~Deadline()
    {
        // The thread uses the cancellable, so it must have ended before that is released. Asking
        // it to stop first spares the caller the rest of the waiting time.
        watch.request_stop();
        watch.join();
        g_object_unref(cancellable);
    }
    operator GCancellable*() const { return cancellable; }

private:
    GCancellable* cancellable;
    std::mutex mutex;
    std::condition_variable_any changed;
    // Declared last, so that the mutex and the condition exist before the thread starts using
    // them.
    std::jthread watch;
};

constexpr auto timeToAnswer = 3s;
constexpr auto timeToUnlock = 30s;  // the desktop may ask the player for the key ring's password

const SecretSchema* schema()
{
    // Built once, since libsecret gets a pointer to it. The zeroed attributes after the second
    // mark the end of the list.
    static const SecretSchema result = [] {
        SecretSchema schema{};
        schema.name = "game.credentials";
        schema.flags = SECRET_SCHEMA_NONE;
        schema.attributes[0] = {"application", SECRET_SCHEMA_ATTRIBUTE_STRING};
        schema.attributes[1] = {"key", SECRET_SCHEMA_ATTRIBUTE_STRING};
        return schema;
    }();
    return &result;
}

// Takes over the error: it is logged and freed here, and the caller must not touch it again.
bool failed(GError* error)
{
    if (!error) return false;
    logLine(std::string("secret service: ") + error->message);
    g_error_free(error);
    return true;
}

// What the service refuses is still known until the end of the run.
class SecretServiceStore : public CredentialStore
{
public:
    explicit SecretServiceStore(std::string application_) : application(std::move(application_)) {}

    std::optional<std::string> load(const std::string& key) override
    {
        // Only secrets that were found are remembered; a missing one is asked for again at each
        // call.
        if (auto secret = thisRun.load(key)) return secret;
        const Deadline deadline(timeToUnlock);
        GError* error = nullptr;
        gchar* found = secret_password_lookup_sync(schema(), deadline, &error, "application", application.c_str(),
                                                   "key", key.c_str(), nullptr);
        if (failed(error) || !found) return std::nullopt;
        std::string secret = found;
        secret_password_free(found);
        thisRun.save(key, secret);
        return secret;
    }

    void save(const std::string& key, const std::string& secret) override
    {
        // An unknown key gives nullopt, which equals no secret, not even an empty one, so the
        // first save always goes through to the service.
        if (thisRun.load(key) == secret) return;
        thisRun.save(key, secret);
        const Deadline deadline(timeToUnlock);
        GError* error = nullptr;
        secret_password_store_sync(schema(), SECRET_COLLECTION_DEFAULT, (application + ": " + key).c_str(),
                                   secret.c_str(), deadline, &error, "application", application.c_str(), "key",
                                   key.c_str(), nullptr);
        failed(error);
    }

private:
    std::string application;
    MemoryStore thisRun;
};

}  // namespace

std::unique_ptr<CredentialStore> memoryCredentialStore()
{
    return std::make_unique<MemoryStore>();
}

std::unique_ptr<CredentialStore> openCredentialStore(const std::string& application)
{
    const Deadline deadline(timeToAnswer);
    GError* error = nullptr;
    SecretService* service = secret_service_get_sync(SECRET_SERVICE_OPEN_SESSION, deadline, &error);
    if (!service) {
        if (error) g_error_free(error);
        logLine("no secret service: passwords are kept for this run only");
        return memoryCredentialStore();
    }
    // The service object only proved that a session can be opened; the store's calls get at the
    // service by themselves.
    g_object_unref(service);
    return std::make_unique<SecretServiceStore>(application);
}

}  // namespace engine
