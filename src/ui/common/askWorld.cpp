#include "ui/common/askWorld.h"

void askWorld(UI& screen, int type, std::int64_t kingdom, Record fields, vq::ReplyFn onSuccess, std::function<void()> onRefused, Node* tapped)
{
    vq::HttpCmd request = vq::worldCommand(type, kingdom, std::move(fields),
                                           [alive = Ref<UI>(&screen), onSuccess = std::move(onSuccess),
                                            onRefused = std::move(onRefused)](const Record& reply) {
                                               if (vq::num(reply, "result", -1) == 0) onSuccess(reply);
                                               else if (onRefused && vq::has(reply, "result")) onRefused();
                                           });
    request.hideLoading = screen.showLoading(tapped);
    vq::httpCmdSequence.send(std::move(request));
}
