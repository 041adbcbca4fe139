/*
 * Carries HTTP requests over libcurl, many side by side or one at a time while the caller waits. A
 * request becomes an Exchange, which sets up its own curl handle and gathers the body. send files
 * it under a number and poll moves all open exchanges on, so nothing travels unless poll is called
 * again and again. Progress and answers are handed out from inside poll, after libcurl has done
 * its share. sendAndWait uses the same Exchange without the shared multi handle.
 */
#include "engine/log.h"
#include "engine/services.h"

#include <curl/curl.h>

#include <algorithm>
#include <cctype>

namespace engine {
namespace {

constexpr long trickle = 1000;  // bytes a second; an exchange without a time-out ends when it stays slower

// libcurl's global setup must come before the first handle. The static in Exchange's constructor
// runs it once, and the cleanup follows at the end of the program.
struct CurlLibrary {
    CurlLibrary() { curl_global_init(CURL_GLOBAL_DEFAULT); }
    ~CurlLibrary() { curl_global_cleanup(); }
};

// Header names ignore case. The letters pass as unsigned char because std::tolower is undefined
// for negative values.
bool sameHeader(const std::string& a, std::string_view b)
{
    return std::ranges::equal(a, b, [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

}  // namespace

// One request on its way, with everything that libcurl points into. It stays where it is made.
struct Http::Exchange {
    Exchange(HttpRequest request_, Done done_) : request(std::move(request_)), done(std::move(done_))
    {
        static const CurlLibrary library;
        handle = curl_easy_init();
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_URL, request.url.c_str());
        set(CURLOPT_NOSIGNAL, 1L);
        // libcurl takes 0 as no limit, so a tiny time-out is raised to 1 ms: 0.0004 s gives 0.4,
        // which the cast would cut to 0.
        if (request.timeoutSeconds > 0) {
            set(CURLOPT_TIMEOUT_MS, std::max(1L, static_cast<long>(request.timeoutSeconds * 1000)));
        } else {
            // Without a time-out a long download may run on as long as it flows. It ends when
            // connecting takes longer than the patience, or when the speed stays below trickle for
            // that many seconds.
            const long patience = request.patienceSeconds;
            set(CURLOPT_CONNECTTIMEOUT, patience);
            set(CURLOPT_LOW_SPEED_LIMIT, trickle);
            set(CURLOPT_LOW_SPEED_TIME, patience);
        }
        set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(request.largestBody));
        setHeaders();
        if (request.method == "GET") {
            set(CURLOPT_FOLLOWLOCATION, 1L);
            set(CURLOPT_MAXREDIRS, 5L);
        } else {
            // What is posted may hold a password: it goes to the address it was meant for and no further.
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
            set(CURLOPT_POSTFIELDS, request.body.c_str());
            // CURLOPT_POSTFIELDS has already made this a POST with a body; only the verb is
            // replaced here.
            if (request.method != "POST") set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
        }
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, request.url.starts_with("https:") ? "https" : "http,https");
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_WRITEFUNCTION, &Exchange::write);
        if (request.progress) {
            set(CURLOPT_NOPROGRESS, 0L);
            set(CURLOPT_XFERINFODATA, this);
            set(CURLOPT_XFERINFOFUNCTION, &Exchange::measure);
        }
    }
    ~Exchange()
    {
        // The handle still refers to the header list, so it goes first.
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }
    Exchange(const Exchange&) = delete;
    Exchange& operator=(const Exchange&) = delete;

    // Call it once, since the body is moved out. A transfer that failed leaves status at 0 and
    // gives an empty reply; an HTTP error such as 404 counts as an answer and keeps its body.
    HttpReply finish(CURLcode code)
    {
        long status = 0;
        // Two ways to be too long: libcurl refuses by the announced length, write by the bytes
        // that really came.
        if (tooLong || code == CURLE_FILESIZE_EXCEEDED)
            logLine(address() + ": refused, longer than " + std::to_string(request.largestBody) + " bytes");
        if (code == CURLE_OK) curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        if (status == 0) return {};
        return {static_cast<int>(status), std::move(body)};
    }

    HttpRequest request;
    Done done;
    int number = 0;
    double percent = 0;
    // Below any percent, so that the first poll reports even 0.
    double reported = -1;
    bool tooLong = false;
    std::string body;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;

private:
    std::string address() const { return request.url.substr(0, request.url.find('?')); }    // what follows may be private

    // curl_easy_setopt is variadic and converts nothing: a number must arrive as exactly long or
    // curl_off_t, hence the 1L and the casts at the callers.
    template <class T>
    void set(CURLoption option, T value)
    {
        curl_easy_setopt(handle, option, value);
    }

    void setHeaders()
    {
        const char* encodings = "gzip, deflate";
        for (const auto& [name, value] : request.headers) {
            if (sameHeader(name, "Accept-Encoding")) {
                encodings = value.c_str();  // libcurl sends it, and unpacks what comes
            } else {
                headers = curl_slist_append(headers, (name + ": " + value).c_str());
            }
        }
        headers = curl_slist_append(headers, "Expect:");  // no extra round trip before a long body
        set(CURLOPT_ACCEPT_ENCODING, encodings);
        set(CURLOPT_HTTPHEADER, headers);
    }

    // Called by libcurl for each piece, after unpacking, so the limit holds for the unpacked size.
    // With a limit of 100 and 90 bytes held, a piece of 20 is refused whole; one of 10 still fits.
    static std::size_t write(char* data, std::size_t size, std::size_t count, void* self)
    {
        auto& exchange = *static_cast<Exchange*>(self);
        const std::size_t bytes = size * count;
        if (exchange.body.size() + bytes > exchange.request.largestBody) {
            exchange.tooLong = true;
            return 0;  // ends the exchange
        }
        exchange.body.append(data, bytes);
        return bytes;
    }

    static int measure(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t)
    {
        // The total is 0 while the length is unknown; percent then keeps its last value.
        if (total > 0)
            static_cast<Exchange*>(self)->percent = 100.0 * static_cast<double>(now) / static_cast<double>(total);
        return 0;
    }
};

// The exchanges sit behind pointers because libcurl keeps their addresses, which must not change
// when the map does.
struct Http::Parts {
    CURLM* multi = curl_multi_init();
    std::map<int, std::unique_ptr<Exchange>> exchanges;
    int lastNumber = 0;
};

Http::Http() : parts(std::make_unique<Parts>()) {}

// Drops what is still open without calling its done. The multi handle goes last, when no easy
// handle is attached to it.
Http::~Http()
{
    while (!parts->exchanges.empty()) cancel(parts->exchanges.begin()->first);
    curl_multi_cleanup(parts->multi);
}

int Http::send(HttpRequest request, Done done)
{
    auto exchange = std::make_unique<Exchange>(std::move(request), std::move(done));
    exchange->number = ++parts->lastNumber;
    curl_multi_add_handle(parts->multi, exchange->handle);
    parts->exchanges[exchange->number] = std::move(exchange);
    return parts->lastNumber;
}

// Neither callback is called afterwards. A number that is unknown or already finished is ignored,
// so a late cancel does no harm.
void Http::cancel(int number)
{
    const auto found = parts->exchanges.find(number);
    if (found == parts->exchanges.end()) return;
    curl_multi_remove_handle(parts->multi, found->second->handle);
    parts->exchanges.erase(found);
}

void Http::poll()
{
    if (parts->exchanges.empty()) return;
    int running = 0;
    curl_multi_perform(parts->multi, &running);

    // The answers are taken out first: whoever hears one may send and cancel.
    std::vector<std::pair<int, CURLcode>> finished;
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(parts->multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        Exchange* exchange = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &exchange);
        // Number and code are copied, because a message doesn't outlive the removal of its handle.
        finished.emplace_back(exchange->number, message->data.result);
    }
    // Numbers instead of iterators: a progress callback may cancel any exchange, so each one is
    // looked up again before its turn.
    std::vector<int> moved;
    for (const auto& [number, exchange] : parts->exchanges)
        if (exchange->request.progress && exchange->percent > exchange->reported) moved.push_back(number);
    for (const int number : moved) {
        const auto found = parts->exchanges.find(number);
        if (found == parts->exchanges.end()) continue;
        found->second->reported = found->second->percent;
        const auto progress = found->second->request.progress;  // outlives a cancel from inside
        guarded([&] { progress(found->second->percent); });
    }
    for (const auto& [number, code] : finished) {
        const auto found = parts->exchanges.find(number);
        if (found == parts->exchanges.end()) continue;
        // The exchange leaves the map before its done runs. A cancel of the same number from
        // inside then finds nothing and can't destroy the function being called.
        const std::unique_ptr<Exchange> exchange = std::move(found->second);
        curl_multi_remove_handle(parts->multi, exchange->handle);
        parts->exchanges.erase(found);
        const HttpReply reply = exchange->finish(code);
        if (exchange->done) guarded([&] { exchange->done(reply); });
    }
}

// Blocks the calling thread until the transfer ends. The progress callback isn't called here, as
// only poll does that.
HttpReply Http::sendAndWait(const HttpRequest& request)
{
    Exchange exchange(request, {});
    return exchange.finish(curl_easy_perform(exchange.handle));
}

std::size_t Http::open() const
{
    return parts->exchanges.size();
}

}  // namespace engine
