/*
 * Acts on two words of the heartbeat. "logout" is handed to the SDK helper and ends the handling,
 * so a "speak" beside it is ignored. "speak" sets or lifts the chat ban and shows the player a
 * notice.
 */
#include "dataMgr/stateMgr.h"

#include "game.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/dialogs.h"
#include "vq/lang.h"

void StateMgr::syncData(const Record& heart)
{
    if (vq::has(heart, "logout")) {
        constexpr std::int64_t removedByGameMaster = 1, channelTimedOut = 2, maintenance = 3;
        const std::int64_t reason = vq::num(heart, "logout");
        // Reasons 1 and 2 pass unchanged; any other value is reported as 3.
        game.sdkHelper->onDisconnect(reason == removedByGameMaster || reason == channelTimedOut ? reason : maintenance);
        return;
    }
    // The default -1 makes a heartbeat without "speak" return before the notice.
    const std::int64_t speak = vq::num(heart, "speak", -1);     // 0: he may again, 1: he may not
    if (speak != 0 && speak != 1) return;
    muted = speak == 1;
    showMuteWarning();
}

void StateMgr::showMuteWarning() const
{
    using vq::lang::getStrByID;
    if (vq::dialogReceivers.muteWarning) {
        vq::dialogReceivers.muteWarning(getStrByID(10601), getStrByID(muted ? 10604 : 10605), getStrByID(10603));
    }
}
