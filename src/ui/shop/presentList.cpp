/*
 * Lets the player choose a member and buys the product for him.
 */
#include "ui/shop/presentList.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/lang.h"

UI_PresentList::UI_PresentList(std::string productId_) : productId(std::move(productId_))
{
    constexpr int whole = 99;
    openMembers(vq::lang::getStrByID(12303), 12301, {.button = 12302, .longestName = whole, .myself = Myself::withButton});
}

void UI_PresentList::chosen(std::int64_t member, Node&)
{
    // The member's id stands where the shop passes the player's own, so the purchase counts for
    // him.
    game.sdkHelper->buyDiamonds(member, productId, player.serverMgr->getMyServerID());
}
