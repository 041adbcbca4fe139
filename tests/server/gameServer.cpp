/*
 * Runs an HTTP server on a thread of its own and answers posts from scripted replies, then from
 * the City, and gets from a map of files. onPost() works in a fixed order: record, wait, fail, raw
 * text, repetition and last replyTo(), which wraps the answer and adds news. Handler threads and
 * the test's calls share Parts under one mutex, held while a post is answered. What was heard is
 * handed out as copies.
 */
#include "server/gameServer.h"

#include "server/city.h"

#include <httplib.h>

#include <condition_variable>
#include <cstdio>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>

namespace {

using Operation = std::pair<int, int>;  // channel and type
constexpr const char* asksMap = "action/world";

template <class Key>
struct Script {
    std::map<Key, Record> always;
    std::map<Key, std::deque<Record>> once;

    // Replies for once go first and are used up; the lasting one is copied and stays. With A and B
    // for once and C lasting, the calls give A, B, C, C. A used-up queue remains in the map, hence
    // the test for empty.
    std::optional<Record> next(const Key& key)
    {
        if (auto found = once.find(key); found != once.end() && !found->second.empty()) {
            Record result = std::move(found->second.front());
            found->second.pop_front();
            return result;
        }
        const auto found = always.find(key);
        return found == always.end() ? std::nullopt : std::optional(found->second);
    }
};

GameServer::Post readPost(const httplib::Request& request)
{
    // For "/k3/action/operation" the command starts at 4, which gives "action/operation" and the
    // path "k3/". Without "action/" in it, the command is empty and the path is all that follows
    // the first slash.
    const std::size_t command = std::min(request.path.find("action/"), request.path.size());
    GameServer::Post post{request.path.substr(command), request.path.substr(1, command - 1), {}, request.body};
    for (const auto& [name, value] : request.params) post.fields[name] = value;
    return post;
}

void breakOff(httplib::Response& response)
{
    // One byte is promised and the provider fails at once, so the client sees a broken transfer
    // instead of a status.
    response.set_content_provider(1, "text/plain", [](std::size_t, std::size_t, httplib::DataSink&) { return false; });
}

}  // namespace

struct GameServer::Parts {
    mutable std::mutex mutex;  // guards all but `http` and `thread`
    City city;
    Script<Operation> operations;
    Script<std::string> commands;
    std::map<std::string, std::string> files{{"netcheck.txt", "ok"}, {"update/1.0/version.txt", "1.0.0"}};
    std::optional<std::string> rawText;
    Record heart;
    bool holding = false;
    std::size_t held = 0;      // posts that wait for release()
    std::condition_variable released;
    int failures = 0;
    int failureStatus = 0;
    std::vector<Post> posts;
    std::vector<std::string> gets;
    std::vector<std::string> faults;

    httplib::Server http;
    int port = 0;
    std::thread thread;

    static Record operationsOf(const Post& post)
    {
        // A missing field or anything but a list counts as no operations, so callers can loop
        // without a test.
        const auto field = post.fields.find("operation");
        const Record list = field == post.fields.end() ? Record() : vq::parseRecord(field->second);
        return list.is_array() ? list : Record::array();
    }

    Record answer(const Post& post)
    {
        if (auto scripted = commands.next(post.command)) return *scripted;
        if (post.command != "action/operation") {
            Record fields = post.fields;
            fields["path"] = post.path;
            return city.command(post.command, fields);
        }
        Record result{{"result", 0}};
        // All operations are carried out in order, but only the last result is returned; an empty
        // list gives a plain result 0. A scripted one doesn't reach the city, whose state stays as
        // it is.
        for (const Record& operation : operationsOf(post)) {
            const Operation key(vq::num(operation, "channel"), vq::num(operation, "type"));
            auto scripted = operations.next(key);
            result = scripted ? *scripted : city.operation(operation);
        }
        return result;
    }

    // A fault of this server costs the player one answer, not his game.
    Record replyTo(const Post& post)
    {
        const bool map = post.command == asksMap;   // no state rides on these: some are asked beside the queue
        try {
            const Record result = answer(post);
            // Map answers go out bare, without "rst" or news.
            if (map) return result;
            Record reply{{"rst", result}};
            if (vq::num(result, "result") == 0) {   // the client reads no news beside a refusal: they wait
                Record changes = city.takeHeart();
                // The test's news overrides the city's under the same key and is cleared here, so
                // it goes out once.
                if (!heart.is_null()) changes.update(std::exchange(heart, nullptr));
                if (!changes.empty()) reply["heart"] = changes;
            }
            return reply;
        } catch (const std::exception& fault) {
            faults.push_back(post.command + " " + operationsOf(post).dump() + ": " + fault.what());
            std::fprintf(stderr, "the server failed at %s\n", faults.back().c_str());
            const Record refusal = standIn::refuse(standIn::NOT_ALLOWED);
            return map ? refusal : Record{{"rst", refusal}};
        }
    }

    // An operation that comes again under its number was answered, but the answer got lost: nothing happens twice.
    std::string answeredPost, givenAnswer;

    void onPost(const GameServer& server, const httplib::Request& request, httplib::Response& response)
    {
        std::unique_lock lock(mutex);
        const Post post = readPost(request);
        // Recorded before any waiting or failing, so posts() also shows those that got no answer.
        posts.push_back(post);
        const Record asked = operationsOf(post);
        // The first operation decides for the whole post.
        const bool regular = !asked.empty() && server.isRegular(asked.front());
        if (holding && !regular) {
            ++held;
            // The wait gives up the mutex, so other posts, held() and release() can go on.
            released.wait(lock, [&] { return !holding; });
            --held;
        }
        if (failures > 0) {
            // A failing post ends here: no script is used up and the city is not asked.
            --failures;
            if (failureStatus == 0) return breakOff(response);
            response.status = failureStatus;
            return;
        }
        if (rawText) {
            response.set_content(*std::exchange(rawText, std::nullopt), "text/plain");
            return;
        }
        const bool numbered = post.fields.contains("RID");
        // Only a body equal to the last remembered one counts as a repetition; without a RID,
        // equal posts are separate requests.
        if (numbered && post.body == answeredPost) return response.set_content(givenAnswer, "application/json");
        const std::string reply = replyTo(post).dump();
        // A map post may come between an operation and its repetition, so it must not push out the
        // remembered answer.
        if (post.command != asksMap) {
            answeredPost = numbered ? post.body : std::string();
            givenAnswer = reply;
        }
        response.set_content(reply, "application/json");
    }

    void onGet(const httplib::Request& request, httplib::Response& response)
    {
        const std::lock_guard lock(mutex);
        const std::string path = request.path.substr(1);
        gets.push_back(path);
        const auto found = files.find(path);
        // A served file named "translate" goes before the service.
        if (found == files.end() && path == "translate") {
            response.set_content(city.command(path, std::map<std::string, std::string>(request.params.begin(), request.params.end())).dump(), "application/json");
        } else if (found == files.end()) {
            response.status = 404;
        } else {
            response.set_content(found->second, "application/octet-stream");
        }
    }
};

GameServer::GameServer(int port) : parts(std::make_unique<Parts>())
{
    httplib::Server& http = parts->http;
    http.Post("/.*", [this](const auto& request, auto& response) { parts->onPost(*this, request, response); });
    http.Get("/.*", [this](const auto& request, auto& response) { parts->onGet(request, response); });
    // A held post keeps its thread, so a single one would block the regular questions too.
    http.new_task_queue = [] { return new httplib::ThreadPool(8); };
    http.set_keep_alive_max_count(1);  // an idle connection would hold up the end
    http.set_tcp_nodelay(true);
    if (port == 0) {
        parts->port = http.bind_to_any_port("127.0.0.1");
    } else if (http.bind_to_port("127.0.0.1", port)) {
        parts->port = port;
    }
    // The port couldn't be bound: no thread starts and port() gives 0.
    if (parts->port <= 0) return;
    // The constructor returns only when the server runs, so a request or a stop() right after it
    // finds it listening.
    parts->thread = std::thread([this] { parts->http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
}

GameServer::~GameServer()
{
    // Held posts must be let go first, or their handlers would never end and join() would wait for
    // them.
    release();
    parts->http.stop();
    if (parts->thread.joinable()) parts->thread.join();
}

int GameServer::port() const
{
    return std::max(parts->port, 0);
}

std::string GameServer::url() const
{
    return "http://127.0.0.1:" + std::to_string(port()) + "/";
}

City& GameServer::city()
{
    return parts->city;
}

void GameServer::reply(int channel, int type, Record result)
{
    const std::lock_guard lock(parts->mutex);
    parts->operations.always[{channel, type}] = std::move(result);
}

void GameServer::replyOnce(int channel, int type, Record result)
{
    const std::lock_guard lock(parts->mutex);
    parts->operations.once[{channel, type}].push_back(std::move(result));
}

void GameServer::replyLogin(Record result)
{
    replyCommand("action/login", std::move(result));
}

void GameServer::replyCommand(const std::string& command, Record result)
{
    const std::lock_guard lock(parts->mutex);
    parts->commands.always[command] = std::move(result);
}

void GameServer::replyCommandOnce(const std::string& command, Record result)
{
    const std::lock_guard lock(parts->mutex);
    parts->commands.once[command].push_back(std::move(result));
}

void GameServer::replyText(const std::string& body)
{
    const std::lock_guard lock(parts->mutex);
    // A second text before the next post replaces the first.
    parts->rawText = body;
}

void GameServer::heart(Record heart)
{
    const std::lock_guard lock(parts->mutex);
    parts->heart = std::move(heart);
}

void GameServer::fail(int times, int status)
{
    const std::lock_guard lock(parts->mutex);
    parts->failures = times;
    parts->failureStatus = status;
}

void GameServer::hold()
{
    const std::lock_guard lock(parts->mutex);
    parts->holding = true;
}

void GameServer::release()
{
    const std::lock_guard lock(parts->mutex);
    parts->holding = false;
    parts->released.notify_all();
}

std::size_t GameServer::held() const
{
    const std::lock_guard lock(parts->mutex);
    // After release() the count falls only as the handlers wake up, so it is given only while
    // holding.
    return parts->holding ? parts->held : 0;
}

void GameServer::serveFile(const std::string& path, std::string bytes)
{
    const std::lock_guard lock(parts->mutex);
    parts->files[path] = std::move(bytes);
}

void GameServer::removeFile(const std::string& path)
{
    const std::lock_guard lock(parts->mutex);
    parts->files.erase(path);
}

std::vector<GameServer::Post> GameServer::posts() const
{
    const std::lock_guard lock(parts->mutex);
    return parts->posts;
}

bool GameServer::isRegular(const Record& operation) const
{
    return regular.contains({static_cast<int>(vq::num(operation, "channel")), static_cast<int>(vq::num(operation, "type"))});
}

std::vector<Record> GameServer::operations() const
{
    std::vector<Record> result;
    // posts() takes the mutex itself and returns a copy; locking here as well would deadlock.
    for (const Post& post : posts())
        for (const Record& operation : Parts::operationsOf(post))
            if (vq::num(operation, "channel") != 0 && !isRegular(operation)) result.push_back(operation);
    return result;
}

Record GameServer::lastOperation() const
{
    const std::vector<Record> all = operations();
    return all.empty() ? Record() : all.back();
}

std::vector<std::string> GameServer::gets() const
{
    const std::lock_guard lock(parts->mutex);
    return parts->gets;
}

std::vector<std::string> GameServer::takeFaults()
{
    const std::lock_guard lock(parts->mutex);
    return std::exchange(parts->faults, {});
}

void GameServer::forget()
{
    const std::lock_guard lock(parts->mutex);
    // Scripted replies, faults and the remembered answer stay, so a repetition is still recognised
    // afterwards.
    parts->posts.clear();
    parts->gets.clear();
}
