#include "dataMgr/stateMgr.h"

#include "game.h"
#include "thirdSdk/sdkHelper.h"

void StateMgr::syncData(const Record& heart)
{
    if (!vq::has(heart, "logout")) return;
    constexpr std::int64_t removedByGameMaster = 1, channelTimedOut = 2, maintenance = 3;
    const std::int64_t reason = vq::num(heart, "logout");
    game.sdkHelper->onDisconnect(reason == removedByGameMaster || reason == channelTimedOut ? reason : maintenance);
}
