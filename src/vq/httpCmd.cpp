/*
 * Sends the game's requests one at a time and hands out the replies. send() only queues; a
 * heartbeat() moves at most one request into `sending` and posts it, and the next waits until
 * onReply() has cleared it. A failed request may stay in `sending` for a later heartbeat to post
 * again. init() raises sequenceID, by which late replies from before it are recognised and
 * dropped. The functions at the end build requests, and OneRequest refuses a second one while its
 * first is underway.
 */
#include "vq/httpCmd.h"

#include "config.h"
#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/hints.h"
#include "vq/httpForm.h"

#include <fmt/format.h>

#include <limits>
#include <utility>

namespace vq {

HttpCmdSequence httpCmdSequence;

namespace {

// In a reply an outcome of 0 means success, but for exception() 0 is a network failure, so onReply
// never passes a reply's 0 there.
constexpr std::int64_t networkFailure = 0, maintenance = -5, loginTimedOut = 69;
constexpr int mostSends = 3;
constexpr std::size_t largestReply = 8u << 20;

const Record& operationOf(const HttpCmd& request)
{
    return at(at(request.data, "operation"), 0);
}

void logPost(const std::string& url, const Record& fields)
{
    if (config.debug < 1) return;
    debugPrint(fmt::format("post {} {}", url, formBody(player.v_q_key().empty() ? "" : "***", withoutSecrets(fields))));
}

void logReply(const HttpCmd& request, int status, const Record& reply)
{
    if (config.debug < 1) return;
    if (!reply.is_object()) return debugPrint(fmt::format("reply {}, unreadable", status));
    Record shown = withoutSecrets(reply);
    // The move to another kingdom answers with the new login key.
    const Record& operation = operationOf(request);
    if (num(operation, "channel") == 22 && num(operation, "type") == 9) {
        // As in onReply, the result stands under `rst` or is the reply itself, so the key is
        // masked in either place.
        Record& result = shown.contains("rst") ? shown["rst"] : shown;
        if (result.is_object()) result["id"] = "***";
    }
    // By default dump() throws on invalid UTF-8; replacing the bad bytes keeps logging from
    // interrupting the handling of the reply.
    debugPrint(fmt::format("reply {} {}", status, shown.dump(-1, ' ', false, Record::error_handler_t::replace)));
}

// The outcome as a number, also in the record itself; none when there is none.
std::optional<std::int64_t> takeOutcome(Record& result)
{
    // Keeps a missing number apart from 0, which means success.
    constexpr std::int64_t none = std::numeric_limits<std::int64_t>::min();
    if (!result.is_object()) return {};
    const std::int64_t outcome = num(result, "result", none);
    if (outcome == none) {
        result.erase("result");
        return {};
    }
    result["result"] = outcome;
    return outcome;
}

}  // namespace

void HttpCmdSequence::init()
{
    // Comes first, so that a reply to an older post finds its number outdated even if cancel() is
    // too late.
    ++sequenceID;
    if (exchange) game.services.http->cancel(exchange);
    exchange = 0;
    RID = 0;
    sendTimes = 0;
    resendFlag = false;
    checkNetworkFlag = false;
    // Last: what the dropped callbacks held may go with them and ask for something new.
    const auto dropped = std::exchange(waiting, {});
    const auto droppedInFlight = std::exchange(sending, {});
}

void HttpCmdSequence::heartbeat()
{
    if (std::exchange(checkNetworkFlag, false)) return checkNetwork();
    if (sending) {
        if (resendFlag) post();
        return;
    }
    if (waiting.empty()) return;
    sending = std::move(waiting.front());
    waiting.pop_front();
    sendTimes = 0;
    if (has(sending->data, "operation")) {
        // Runs 1 to 9, then 0. It is set once, when the request leaves the queue, so a repeated
        // post carries the same RID.
        RID = (RID + 1) % 10;
        sending->data["RID"] = RID;
    }
    post();
}

void HttpCmdSequence::send(HttpCmd request)
{
    // Screens that go down with a lost connection may still ask for something: it belongs to no login.
    const bool logsIn = request.cmd == config.server.cmdLogin || request.cmd == config.server.cmdCreate;
    if (!logsIn && player.v_q_key().empty()) return;
    waiting.push_back(std::move(request));
}

bool HttpCmdSequence::haveLoadingUI() const
{
    return sending && sending->hideLoading;
}

void HttpCmdSequence::post()
{
    ++sendTimes;
    resendFlag = false;
    const std::string address = sending->url.empty() ? player.serverMgr->getMyServerAddress() : sending->url;
    logPost(address + sending->cmd, sending->data);
    engine::HttpRequest request{
        .method = "POST",
        .url = address + sending->cmd,
        .headers = {{"Accept-Language", "zh-CN"}, {"Accept-Encoding", "gzip, deflate"}},
        .body = formBody(player.v_q_key(), sending->data),
        .timeoutSeconds = sending->timeout > 0 ? sending->timeout : config.server.timeout,
        .largestBody = largestReply,
    };
    exchange = game.services.http->send(std::move(request), [this, mine = sequenceID](const engine::HttpReply& reply) {
        if (mine == sequenceID) onReply(reply);
    });
}

void HttpCmdSequence::onReply(const engine::HttpReply& answer)
{
    exchange = 0;
    Record reply = answer.status == 200 ? parseRecord(answer.body) : Record();
    logReply(*sending, answer.status, reply);
    const bool abroad = !sending->url.empty();
    if (!reply.is_object() && abroad) reply = Record::object();     // its server is down: the game at home goes on
    if (!reply.is_object()) {
        // With mostSends at 3, failures of the first and second post ask for another and the third
        // gives up. Before login the first failure is final.
        if (player.isLogined() && sendTimes < mostSends) {
            resendFlag = true;
            return;
        }
        sending.reset();
        return exception(networkFailure);
    }

    // Moved out first, since the callback may call init(), which clears `sending` and would
    // destroy the request while its callback runs.
    HttpCmd request = std::move(*sending);
    sending.reset();
    if (request.hideLoading) request.hideLoading();
    // Taken before the result, because a reply without `rst` is moved whole in the next line.
    const Record heart = has(reply, "heart") ? std::move(reply["heart"]) : Record();
    Record result = has(reply, "rst") ? std::move(reply["rst"]) : std::move(reply);
    const auto outcome = takeOutcome(result);
    // An empty optional compares less than any value, so a reply without an outcome is no refusal.
    const bool refusal = request.mayBeRefused && outcome > 0 && outcome != loginTimedOut;
    if (!player.isLogined() && outcome != 0 && !refusal) return exception(outcome);

    const int mine = sequenceID;
    if (request.callback) request.callback(result);
    if (mine != sequenceID) return;     // the callback ended this login: nothing of the reply concerns the next one
    if (outcome == 0) {
        if (!heart.is_null() && player.isLogined()) player.synData(heart);
    } else if (outcome == loginTimedOut) {
        exception(outcome);
    } else if (outcome) {
        const Record& operation = operationOf(request);
        if (operation.is_object()) showHttpErrorMsg(*outcome, num(operation, "channel"), num(operation, "type"));
    }
}

void HttpCmdSequence::exception(std::optional<std::int64_t> code)
{
    // A network failure before login waits for the next heartbeat, where checkNetwork() finds out
    // more; other codes, and an empty one, go straight to onDisconnect().
    if (!player.isLogined() && code == networkFailure) checkNetworkFlag = true;
    else game.sdkHelper->onDisconnect(code);
}

void HttpCmdSequence::checkNetwork()
{
    // Status 200 shows that the network works, so the failure is reported as maintenance. The
    // exchange is not kept, so init() cannot cancel it, and the test of sequenceID has to discard
    // a late answer.
    engine::HttpRequest request{.url = config.updateHost + "/netcheck.txt", .timeoutSeconds = config.server.timeout};
    game.services.http->send(std::move(request), [this, mine = sequenceID](const engine::HttpReply& reply) {
        if (mine != sequenceID || player.isLogined()) return;
        game.sdkHelper->onDisconnect(reply.status == 200 ? maintenance : networkFailure);
    });
}

HttpCmd operation(int channel, int type, Record fields, ReplyFn callback)
{
    fields["channel"] = channel;
    fields["type"] = type;
    // operationOf() reads channel and type back from this one-element list for the error message,
    // and its presence makes heartbeat() add the RID.
    return {.cmd = config.server.cmdOper, .data = {{"operation", Record::array({std::move(fields)})}},
            .callback = std::move(callback)};
}

void sendOperation(int channel, int type, Record fields, ReplyFn callback)
{
    httpCmdSequence.send(operation(channel, type, std::move(fields), std::move(callback)));
}

bool OneRequest::send(HttpCmd request, ReplyFn onSuccess, const ShowLoading& showLoading, ReplyFn onRefused)
{
    if (underway()) return false;
    const auto mine = std::make_shared<int>();
    state->pending = mine;
    // Holds the state weakly: once the owner is gone, the request's own callback still runs, but
    // neither onSuccess nor onRefused does.
    request.callback = [mine, own = std::move(request.callback), owner = std::weak_ptr(state), onSuccess = std::move(onSuccess),
                        onRefused = std::move(onRefused)](const Record& reply) {
        // Locked for the whole call, since own() may destroy the owner.
        const auto asked = owner.lock();
        if (asked) asked->pending.reset();          // who hears the answer may ask again
        if (own) own(reply);
        if (!asked) return;
        // -1 stands in for a missing result, so the empty object made for a kingdom that does not
        // answer goes to onRefused.
        const ReplyFn& hear = vq::num(reply, "result", -1) == 0 ? onSuccess : onRefused;
        if (hear) hear(reply);
    };
    if (showLoading) request.hideLoading = showLoading();
    httpCmdSequence.send(std::move(request));
    return true;
}

HttpCmd worldCommand(int type, std::int64_t kingdom, Record fields, ReplyFn callback)
{
    constexpr double patienceAbroad = 3;            // seconds: the requests at home wait behind this one
    fields["type"] = type;
    const ServerListRow* const server = kingdom != 0 ? player.serverMgr->getServerBySid(kingdom) : nullptr;
    // An unknown kingdom, or one at the player's own address, counts as home: the url stays empty,
    // and the usual timeout and repeats apply. Abroad there are three seconds and a single post.
    const bool abroad = server && server->url != player.serverMgr->getMyServerAddress();
    return {.cmd = config.server.cmdWorld, .data = std::move(fields), .callback = std::move(callback),
            .url = abroad ? server->url : std::string(), .timeout = abroad ? patienceAbroad : 0};
}

}  // namespace vq
