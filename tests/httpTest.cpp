/*
 * Tries the HTTP client against a real server on this machine, which runs in a thread of its own,
 * and against a socket that never answers. Requests are sent first and the test then polls until
 * none is open, with a time limit so that a stuck request cannot hang it. A status of 0 means that
 * no usable answer was had, whatever the reason.
 */
#include "engine/services.h"

#include <chrono>
#include <httplib.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace engine;
using namespace std::chrono_literals;

namespace {

// A server that takes connections and never says a word.
class SilentServer
{
public:
    // The port is left at 0, so the system picks a free one and getsockname reads it back.
    // Listening is enough for clients to connect, although nobody ever accepts them.
    SilentServer() : listener(::socket(AF_INET, SOCK_STREAM, 0))
    {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        auto* plain = reinterpret_cast<sockaddr*>(&address);
        if (::bind(listener, plain, length) != 0 || ::listen(listener, 4) != 0) std::abort();
        ::getsockname(listener, plain, &length);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
    }
    ~SilentServer() { ::close(listener); }
    // A copy would close the same socket a second time.
    SilentServer(const SilentServer&) = delete;
    SilentServer& operator=(const SilentServer&) = delete;
    std::string url;

private:
    int listener;
};

class HttpTest : public testing::Test
{
protected:
    HttpTest()
    {
        server.Get("/big", [](const auto&, auto& reply) { reply.set_content(std::string(300'000, 'x'), "text/plain"); });
        server.Get("/moved", [](const auto&, auto& reply) { reply.set_redirect("/big"); });
        // Leads from http to a local file, which the client must not follow.
        server.Get("/hostile", [](const auto&, auto& reply) { reply.set_redirect("file:///etc/hostname"); });
        // Status 307 asks for the same post, body included, to be sent to the new address.
        server.Post("/moved", [](const auto&, auto& reply) { reply.set_redirect("/echo", 307); });
        server.Post("/echo", [](const auto& request, auto& reply) {
            reply.set_content(request.get_header_value("Accept-Language") + "|" +
                                  request.get_header_value("Content-Type") + "|" + request.body,
                              "text/plain");
        });
        // Binding comes before the thread starts, so the address is known and no request can
        // arrive before the port is taken.
        url = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        // One byte every 50 ms makes 20 bytes a second, so the 1000 bytes would take 50 seconds
        // although the connection never falls quite silent.
        server.Get("/trickle", [](const auto&, auto& reply) {
            reply.set_content_provider(1000, "text/plain", [](std::size_t, std::size_t, httplib::DataSink& sink) {
                std::this_thread::sleep_for(50ms);
                return sink.write("x", 1);
            });
        });
        server.set_keep_alive_max_count(1);
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~HttpTest() override
    {
        // Stopping has to come first, because the thread sits in the server's loop and join would
        // wait for it without end.
        server.stop();
        thread.join();
    }
    void pollUntilAllIsAnswered()
    {
        const auto end = std::chrono::steady_clock::now() + 10s;
        while (http.open() > 0 && std::chrono::steady_clock::now() < end) {
            http.poll();
            std::this_thread::sleep_for(1ms);
        }
        // A failure here leaves only this helper; the calling test goes on with whatever was
        // answered.
        ASSERT_EQ(http.open(), 0u);
    }

    httplib::Server server;
    std::thread thread;
    std::string url;
    Http http;
};

}  // namespace

TEST_F(HttpTest, ManyAtOnceAndWhatCannotBeHadHasStatusZero)
{
    const SilentServer silent;
    struct Case {
        const char* what;
        HttpRequest request;
        int status;
        std::string body;
    };
    const std::string big(300'000, 'x');
    // The limit of 299,999 is one byte less than the file. The trickle has its timeout at 0, so
    // its patience of one second has to end it. A moved file is fetched from its new place, but a
    // moved post comes back as 307, so its body goes to no second address.
    const std::vector<Case> cases{
        {"a post", {.method = "POST", .url = url + "/echo", .headers = {{"Accept-Language", "zh-CN"}}, .body = "a=1"},
         200, "zh-CN|application/x-www-form-urlencoded|a=1"},
        {"a moved file", {.url = url + "/moved"}, 200, big},
        {"a moved post stays where it was sent", {.method = "POST", .url = url + "/moved", .body = "pwd=1"}, 307, ""},
        {"no such file", {.url = url + "/none"}, 404, ""},
        {"sent on to a local file", {.url = url + "/hostile"}, 0, ""},
        {"a local file", {.url = "file:///etc/hostname"}, 0, ""},
        {"too long", {.url = url + "/big", .largestBody = 299'999}, 0, ""},
        {"hardly moving", {.url = url + "/trickle", .timeoutSeconds = 0, .patienceSeconds = 1}, 0, ""},
        {"no server", {.url = "http://127.0.0.1:1/"}, 0, ""},
        {"a silent server", {.url = silent.url, .timeoutSeconds = 0.2}, 0, ""},
    };
    // Sized before sending, so each callback can write to its own place in whatever order the
    // answers come.
    std::vector<HttpReply> replies(cases.size());
    for (std::size_t i = 0; i < cases.size(); ++i)
        http.send(cases[i].request, [&replies, i](const HttpReply& reply) { replies[i] = reply; });
    pollUntilAllIsAnswered();
    for (std::size_t i = 0; i < cases.size(); ++i) {
        EXPECT_EQ(replies[i].status, cases[i].status) << cases[i].what;
        EXPECT_EQ(replies[i].body, cases[i].body) << cases[i].what;
        // The waiting call must judge each case as the polled one did.
        const HttpReply waited = http.sendAndWait(cases[i].request);
        EXPECT_EQ(waited.status, cases[i].status) << cases[i].what;
    }
}

TEST_F(HttpTest, AnAnswerMayCancelAndSendOthers)
{
    std::vector<int> numbers;
    std::string heard;
    for (const char name : {'a', 'b'})
        numbers.push_back(http.send({.url = url + "/big"}, [&, name](const HttpReply&) {
            heard += name;
            // The list includes the request being answered, so cancelling it from its own callback
            // must do no harm. The other one is silenced, which is why only one letter is heard.
            for (const int number : numbers) http.cancel(number);
            // Sent from within a callback, so the client has to accept new requests while it hands
            // out answers, and the polling must go on until this one is answered too.
            http.send({.url = url + "/none"}, [&](const HttpReply& reply) { heard += std::to_string(reply.status); });
        }));
    std::this_thread::sleep_for(50ms);
    pollUntilAllIsAnswered();
    EXPECT_THAT(heard, testing::AnyOf("a404", "b404"));
}

TEST_F(HttpTest, ProgressRisesToTheWhole)
{
    std::vector<double> percents;
    // The empty callback is allowed: a request may be watched through its progress alone.
    http.send({.url = url + "/big", .progress = [&](double percent) { percents.push_back(percent); }}, {});
    pollUntilAllIsAnswered();
    ASSERT_FALSE(percents.empty());
    // Equal neighbours are fine, but progress must never go back, and it has to end at exactly
    // 100.
    EXPECT_TRUE(std::ranges::is_sorted(percents));
    EXPECT_EQ(percents.back(), 100);
}
