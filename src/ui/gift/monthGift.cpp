/*
 * Runs the dialog of the monthly card, whose single button buys, collects or shows a countdown
 * depending on the status. The status is read from the player in refresh, and the heartbeat and
 * the press act on that stored value, so refresh must follow a change of the record.
 */
#include "ui/gift/monthGift.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

#include <fmt/format.h>

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int day = 86400;

const RechargeRow* product()
{
    constexpr int monthlyCard = 201;
    return game.data.recharge.bySid(monthlyCard);
}

// By the clock of this device.
int secondsToMidnight(std::time_t now)
{
    std::tm local{};
    localtime_r(&now, &local);
    // At 22:30:15 this gives 86400 - 81015 = 5385 seconds, which the button shows as 01:29:45. At
    // midnight itself it gives a full day, not zero.
    return day - (3600 * local.tm_hour + 60 * local.tm_min + local.tm_sec);
}

}  // namespace

UI_monthGift::UI_monthGift()
{
    openPage("monthGifts.json", getStrByID(73001));
    const Player::MonthGift gift = player.getMonthGift();
    label("Label_text").setText(getStrByID(73007));
    label("Label_info").setText(getStrByID(73008));
    label("Label_diamondNum").setText("*" + std::to_string(gift.monthcardgold));
    label("Label_giftNum").setText("*1");
    widget<Image>("item2").setImage(config.dirUI.itemPicture(gift.monthcardobjid));
    onTap("Image_btn_exchange", [this] { press(); }, "buy.wav");
    refresh();
}

void UI_monthGift::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (status == TAKEN) showTimeToMidnight();
}

void UI_monthGift::refresh()
{
    // The cast relies on the enum having the record's order: 0 none, 1 taken, 2 ready.
    status = static_cast<Status>(player.getMonthGiftStatus().value_or(NONE));
    auto& button = widget<Button>("Image_btn_exchange");
    button.setEnabled(status != TAKEN);
    label("Label_remainDays").setVisible(status != NONE);
    label("Label_remainDays").setText(getStrByID(74028) + std::to_string((player.getMothGiftEndTime() - player.getServerTime()) / day));
    // The countdown owns the caption while the gift is taken, so the words below must not
    // overwrite it.
    if (status == TAKEN) return showTimeToMidnight();
    const RechargeRow* card = product();
    // Without a card the button names the price, or stays blank if the product has no row; a press
    // then does nothing.
    button.setCaption(status == READY ? getStrByID(3805) : card ? fmt::format("${}", card->money) : "");
}

void UI_monthGift::showTimeToMidnight()
{
    const int left = secondsToMidnight(player.getServerTime());
    widget<Button>("Image_btn_exchange").setCaption(fmt::format("{:02}:{:02}:{:02}", left / 3600, left / 60 % 60, left % 60));
}

void UI_monthGift::press()
{
    if (status == NONE) {
        if (const RechargeRow* card = product()) game.sdkHelper->buyDiamonds(player.getID(), card->productID, player.serverMgr->getMyServerID());
        return;
    }
    operate(&widget("Image_btn_exchange"), 22, 11, {}, [this](const Record&) {
        // The record changes first, because both refresh and the gift list that hears the message
        // read it.
        player.obtainedMonthGift();
        refresh();
        vq::sendMsg<MSG::MONTH_GIFT>();
    });
}
