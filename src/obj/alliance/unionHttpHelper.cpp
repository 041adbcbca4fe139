/*
 * Sends changes of alliance settings as operations on the alliance channel. Each request gets its
 * reply handler and hideLoading before it goes into the shared command sequence.
 */
#include "obj/alliance/unionHttpHelper.h"

#include "obj/alliance/alliance.h"
#include "vq/dialogs.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"

void UnionHttpHelper::changeUnionIcon(std::int64_t picture, std::function<void()> hideLoading)
{
    vq::HttpCmd request = vq::operation(allianceChannel, 14, {{"msg", std::to_string(picture)}}, [](const Record& reply) {
        // A reply without a result reads as -1 and so counts as failed. Success is broadcast,
        // while failure opens a box if a receiver is set.
        if (vq::num(reply, "result", -1) == 0) vq::sendMsg<MSG::UNION_NOTIFY>({.type = UnionNews::ICON_CHANGED});
        else if (vq::dialogReceivers.successBox)
            vq::dialogReceivers.successBox(vq::lang::getStrByID(2826), vq::lang::getStrByID(2844));
    });
    request.hideLoading = std::move(hideLoading);
    vq::httpCmdSequence.send(std::move(request));
}

void UnionHttpHelper::changeUnionAnnounce(const std::string& text, std::function<void()> onDone,
                                          std::function<void()> hideLoading)
{
    vq::HttpCmd request = vq::operation(allianceChannel, 13, {{"msg", text}}, [onDone = std::move(onDone)](const Record& reply) {
        // On failure the caller isn't told through onDone; an empty onDone is skipped, since
        // calling it would throw.
        if (vq::num(reply, "result", -1) == 0 && onDone) onDone();
    });
    request.hideLoading = std::move(hideLoading);
    vq::httpCmdSequence.send(std::move(request));
}
