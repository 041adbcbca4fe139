#pragma once

#include "engine/services.h"
#include "vq/record.h"

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace vq {

using ReplyFn = std::function<void(const Record& result)>;
using ShowLoading = std::function<std::function<void()>()>;     // starts a spinner; the result hides it

// One request to a game server.
struct HttpCmd {
    std::string cmd;                        // command path, e.g. config.server.cmdOper
    Record data;                            // its fields become the form fields
    ReplyFn callback;                       // gets the result record, whatever its `result`; an empty one when another server is silent
    std::string url;                        // another kingdom's server: asked only once; empty: the player's own
    double timeout = 0;                     // 0: config.server.timeout
    std::function<void()> hideLoading;      // the spinner bound to it, called before anything else of the reply is handled
    bool mayBeRefused = false;              // before the login: a positive result is an answer, not the end of the session
};

// The only way to the game server: first in, first out, one request in flight, driven by the game timer.
class HttpCmdSequence
{
public:
    void init();                            // drops everything, starts a new generation
    void heartbeat();
    void send(HttpCmd request);             // goes out at a later beat; dropped between two logins
    bool haveLoadingUI() const;             // the request in flight has a spinner

private:
    void post();
    void onReply(const engine::HttpReply& reply);
    void exception(std::optional<std::int64_t> code);
    void checkNetwork();                    // before login: is it the net or the game server?

    std::deque<HttpCmd> waiting;
    std::optional<HttpCmd> sending;
    int exchange = 0;                       // of the HTTP client
    int sequenceID = 1;                     // generation: what an earlier one started counts no more
    int RID = 0;                            // of the last operation, 1 to 9, then 0
    int sendTimes = 0;                      // of the request in flight
    bool resendFlag = false;
    bool checkNetworkFlag = false;
};
extern HttpCmdSequence httpCmdSequence;

// The operation {channel, type, fields...}; `callback` gets every result. Screens use UI::operate, which also shows a
// spinner and calls back on success only.
HttpCmd operation(int channel, int type, Record fields = Record::object(), ReplyFn callback = {});
void sendOperation(int channel, int type, Record fields = Record::object(), ReplyFn callback = {});

// For whoever asks one thing at a time. A request that the queue drops blocks nothing, and an answer that comes after the
// owner has gone, or was made anew, is not heard.
class OneRequest
{
public:
    bool underway() const { return !state->pending.expired(); }

    // False while an earlier one is on its way; then nothing goes out. The spinner starts only when something does.
    // The request's own callback hears the answer first, also without the owner.
    bool send(HttpCmd request, ReplyFn onSuccess = {}, const ShowLoading& showLoading = {}, ReplyFn onRefused = {});

private:
    struct State { std::weak_ptr<void> pending; };
    std::shared_ptr<State> state = std::make_shared<State>();
};

// The world request {type, fields...} to the server of a kingdom; 0: of the player's own.
HttpCmd worldCommand(int type, std::int64_t kingdom, Record fields = Record::object(), ReplyFn callback = {});

}  // namespace vq
