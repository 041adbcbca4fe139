/*
 * Checks the player's own market without the server, then asks the server about the ally and, by
 * its answer, shows either a confirmation box or the notice that no market is there. The transport
 * opens from the box's button, and the caller's callback runs after it. `player` and
 * `vq::dialogReceivers` are shared; a receiver that isn't set makes its step do nothing.
 */
#include "playerData/resourceHelpMgr.h"

#include "dataMgr/buildingMgr.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "vq/dialogs.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"

namespace {

using buildingKind::market;

void showNoMarket(int text)
{
    if (vq::dialogReceivers.noBuildingNotice)
        vq::dialogReceivers.noBuildingNotice(vq::lang::getStrByID(5209), vq::lang::getStrByID(text), market, 1);
}

void confirm(std::int64_t playerId, const std::function<void()>& onOpened)
{
    if (!vq::dialogReceivers.msgBox) return;
    // The button is pressed after this function has returned, so the box gets its own copies of
    // the id and the callback.
    vq::dialogReceivers.msgBox(vq::lang::getStrByID(5201), vq::lang::getStrByID(5202), vq::lang::getStrByID(1209),
                               vq::lang::getStrByID(2412), [playerId, onOpened] {
        if (vq::dialogReceivers.sourceHelp) vq::dialogReceivers.sourceHelp(playerId);
        if (onOpened) onOpened();
    });
}

}  // namespace

void resourceHelpMgr::sendCmd(std::int64_t playerId, std::function<void()> onOpened,
                              const vq::ShowLoading& showLoading)
{
    // A highest level of 0 means that no market stands. This comes before the request, so no
    // spinner starts and the server isn't asked.
    if (player.buildingMgr->getBuildingMaxLvBySid(market) == 0) return showNoMarket(1256);
    vq::HttpCmd request = vq::operation(6, 9, {{"id", playerId}, {"sid", market}},
                                        [playerId, onOpened = std::move(onOpened)](const Record& reply) {
        // A reply without `result` counts as -1 and ends here, with neither box nor notice.
        if (vq::num(reply, "result", -1) != 0) return;
        if (vq::num(reply, "num") > 0) confirm(playerId, onOpened);
        else showNoMarket(1253);
    });
    if (showLoading) request.hideLoading = showLoading();
    vq::httpCmdSequence.send(std::move(request));
}
