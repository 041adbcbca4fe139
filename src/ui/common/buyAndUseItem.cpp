/*
 * Confirms the use of an item and the purchase of what is missing. The constructor fixes the
 * missing number; confirm() checks the gold, then hands the price to the caller's callback or,
 * without one, sends the request itself.
 */
#include "ui/common/buyAndUseItem.h"

#include "game.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/item/itemStep.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

// With 5 needed and 3 owned, 2 are missing, and at a sale price of 10 they cost 20. Owning more
// than enough gives 0, never a negative price.
UI_buyAndUseItem::UI_buyAndUseItem(std::int64_t itemSid, std::int64_t num, Callback callback_, Record param_,
                                   Record httpParam_, std::function<void()> httpCallback_)
    : item(game.data.item.bySid(itemSid)), missing(std::max<std::int64_t>(num - player.getItemNum(itemSid), 0)),
      callback(std::move(callback_)), param(std::move(param_)), httpParam(std::move(httpParam_)),
      httpCallback(std::move(httpCallback_))
{
    openPopup("buyAndUseItem.json", getStrByID(2406));
    // Leaves before the button gets its handler, so confirm() and use() can rely on the item.
    if (!item) {
        close();
        return;
    }
    widget<Image>("ImageView_item").setImage(config.dirUI.itemPicture(itemSid));
    label("Label_own").setText(vq::format(getStrByID(5063), player.getItemNum(itemSid)));
    label("Label_name").setText(item->name);
    label("Label_desc").setText(item->desc);

    widget("Panel_price").setVisible(missing > 0);
    label("Label_price").setText(item->sale * missing);
    auto& button = widget<Button>("Button_use");
    button.setCaption(getStrByID(missing > 0 ? 5064 : 2406));
    onTap(button, [this] { confirm(); });
}

void UI_buyAndUseItem::confirm()
{
    const std::int64_t price = item->sale * missing;
    // A refusal leaves the popup open.
    if (!canPayGold(*this, price)) return;
    if (callback) callback(price, param);
    else use();
    close();
}

void UI_buyAndUseItem::use() const
{
    ItemStep step(*item, missing > 0 ? ItemStep::BUY_AND_USE : ItemStep::USE);
    step.fields.update(httpParam);
    step.hint = false;
    // The callback is copied into the request because confirm() closes the popup without waiting
    // for the reply.
    vq::httpCmdSequence.send(step.request([done = httpCallback](const Record&) {
        if (done) done();
    }));
}
