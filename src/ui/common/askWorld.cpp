/*
 * Builds a request to a kingdom, ties it to the asking screen and queues it; the reply then ends
 * in success, refusal or a hint.
 */
#include "ui/common/askWorld.h"

#include "vq/hints.h"
#include "vq/lang.h"

void askWorld(UI& screen, int type, std::int64_t kingdom, Record fields, vq::ReplyFn onSuccess, std::function<void()> onRefused, Node* tapped)
{
    constexpr int timedOut = 10416;
    constexpr double patience = 6;      // seconds: longer than for what nobody waits for
    vq::HttpCmd request = vq::worldCommand(type, kingdom, std::move(fields),
                                           [alive = Ref<UI>(&screen), onSuccess = std::move(onSuccess),
                                            onRefused = std::move(onRefused)](const Record& reply) {
                                               // A reply without a result counts as -1. An empty
                                               // one therefore brings the hint, provided the screen
                                               // is still valid, but not onRefused, which needs a
                                               // result that the server really sent.
                                               if (vq::num(reply, "result", -1) == 0) return onSuccess(reply);
                                               if (reply.empty() && alive->isValid()) vq::showText(vq::lang::getStrByID(timedOut));
                                               if (onRefused && vq::has(reply, "result")) onRefused();
                                           });
    if (!request.url.empty()) request.timeout = patience;
    request.hideLoading = screen.showLoading(tapped);
    vq::httpCmdSequence.send(std::move(request));
}
