/*
 * Asks the gift managers in turn and stops at the first that is ready; the alliance's gifts come
 * last, each checked against the server time.
 */
#include "playerData/gifts.h"

#include "dataMgr/mansionUpgradeGift.h"
#include "dataMgr/noviceGiftMgr.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/signinMgr.h"
#include "obj/alliance/alliance.h"
#include "player.h"

#include <algorithm>

bool giftWaiting()
{
    return player.noviceGiftMgr->ready() || player.signinMgr->ready() || player.onlineGift->ready() || player.mansionUpgradeGift->ready() ||
           std::ranges::any_of(player.getAlliance()->getUnionGift(), [](const UnionGift& gift) { return gift.claimable(player.getServerTime()); });
}
