/*
 * Turns the player's records into GiftState snapshots, one function for each kind of gift. Nothing
 * is stored here: each call reads the records afresh, so a caller that repeats it gets running
 * times and changed groups. The group decides where, and whether, the gift is listed.
 */
#include "ui/gift/giftState.h"

#include "config.h"
#include "dataMgr/functionSwitchMgr.h"
#include "dataMgr/mansionUpgradeGift.h"
#include "dataMgr/noviceGiftMgr.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/signinMgr.h"
#include "game.h"
#include "obj/alliance/unionRecords.h"
#include "player.h"
#include "playerData/reward.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

#include <algorithm>

using vq::lang::getStrByID;

namespace {

constexpr int timeText = 8125, collect = 8123;

std::string common(const char* picture) { return config.dirUI.common + picture; }
// A time that has already run out is shown as zero, not as a negative one.
std::string timeLeft(std::int64_t seconds) { return vq::datetime::strTime(std::max<std::int64_t>(seconds, 0)); }

}  // namespace

GiftState signGift()
{
    // The button stays enabled after the sign-in and only changes its words, because it opens the
    // calendar and does not collect by itself.
    const SigninMgr& days = *player.signinMgr;
    return {.group = days.isSign() ? GiftState::LATER : GiftState::NOW, .picture = common("signIn_box.png"), .title = getStrByID(11001),
            .caption = getStrByID(11002), .state = vq::format(getStrByID(11003), days.getData().signinDay),
            .button = getStrByID(days.isSign() ? 11005 : 11004)};
}

GiftState monthGift()
{
    struct Words { int state, button; };
    constexpr Words words[] = {{73003, 1316}, {5464, 1316}, {5548, 3805}};     // no card, taken today, ready
    // The status is an index into the three pairs of words, so it must lie between 0 and 2; a
    // missing one counts as no card. Status 1 gives text 5464 in red over button 1316.
    const int status = player.getMonthGiftStatus().value_or(0);
    return {.group = player.functionSwitchMgr->getInfo().monthGifts == 1 ? GiftState::NOW : GiftState::NEVER, .picture = common("gold7.png"),
            .title = getStrByID(73001), .caption = getStrByID(73002), .state = getStrByID(words[status].state), .good = status == 2,
            .button = getStrByID(words[status].button)};
}

GiftState noviceGift()
{
    const NoviceGiftMgr& gifts = *player.noviceGiftMgr;
    // Before the first day there is nothing to list. No button text is set, which hides the row's
    // own button; the cells of the days carry theirs.
    const auto group = gifts.getDay() < 1 ? GiftState::NEVER : gifts.ready() ? GiftState::NOW : GiftState::LATER;
    return {.group = group, .picture = common("menu_gift.png"), .title = getStrByID(11301), .desc = getStrByID(11302)};
}

GiftState onlineGift()
{
    const OnlineGift& gift = *player.onlineGift;
    const bool waits = gift.getCD() > 0;
    // Without an item the row has only a description: no caption, no time and no button.
    if (gift.getItemSid() == 0)
        return {.group = waits ? GiftState::SOON : GiftState::NOW, .picture = common("castle_box.png"), .title = getStrByID(8124),
                .desc = getStrByID(8126)};
    return {.group = waits ? GiftState::SOON : GiftState::NOW, .picture = common("castle_box.png"), .title = getStrByID(8124),
            .caption = getStrByID(timeText), .state = waits ? timeLeft(gift.getCD()) : getStrByID(8128), .good = !waits,
            .button = getStrByID(collect), .enabled = !waits};
}

GiftState upgradeGift()
{
    const MansionUpgradeGift& gifts = *player.mansionUpgradeGift;
    // Beyond the last level there is no gift to look up. Each missing link, be it level or item,
    // leads to the same NEVER state below.
    const MainRow* castle = gifts.over() ? nullptr : game.data.main.atLevel(gifts.getLevel() + 1);
    const ItemRow* gift = castle ? game.data.item.bySid(castle->giftSid) : nullptr;
    if (!gift) return {.group = GiftState::NEVER};
    return {.group = gifts.ready() ? GiftState::NOW : GiftState::LATER, .picture = config.dirUI.itemPicture(gift->sid), .title = getStrByID(8127),
            .desc = gift->desc, .button = getStrByID(collect), .enabled = gifts.ready()};
}

GiftState unionGift(const UnionGift& gift)
{
    const Reward kind = unionGiftReward(gift.sid);
    // Once the gift can no longer be claimed this becomes NEVER, which the heartbeat of the list
    // takes as the order to remove the row.
    return {.group = gift.claimable(player.getServerTime()) ? GiftState::NOW : GiftState::NEVER,
            .picture = kind.picture, .title = kind.name,
            .caption = getStrByID(8129) + gift.name, .state = getStrByID(timeText) + ": " + timeLeft(gift.endTime - player.getServerTime()), .good = false,
            .button = getStrByID(collect)};
}
