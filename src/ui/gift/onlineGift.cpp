/*
 * Shows either the countdown to the next online gift or the gift itself, and collects it. The page
 * is filled on opening and on each ONLINE_GIFT message, while the heartbeat only renews the time.
 */
#include "ui/gift/onlineGift.h"

#include "dataMgr/onlineGift.h"
#include "game.h"
#include "player.h"
#include "vq/datetime.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

UI_onlineGift::UI_onlineGift()
{
    openPlain("onlineGift.json");
    onTap("Image_oper", [this] { press(); }, "sign.wav");
    listen<MSG::ONLINE_GIFT>([this] { show(); });
    show();
}

void UI_onlineGift::heartbeat(double dt)
{
    UI::heartbeat(dt);
    showTime();
}

void UI_onlineGift::show()
{
    struct Words { int title, desc, button; };
    const bool waits = player.onlineGift->getCD() > 0;
    const ItemRow* item = player.onlineGift->ready() ? game.data.item.bySid(player.onlineGift->getItemSid()) : nullptr;
    if (!waits && !item) return;                    // none is left: what it showed stays
    const Words words = waits ? Words{3801, 3802, 1209} : Words{3803, 3804, 3805};
    label("Text_title").setText(getStrByID(words.title));
    label("Label_desc").setText(getStrByID(words.desc));
    label("Label_text").setText(getStrByID(words.button));
    widget("Image_cdBg").setVisible(waits);
    widget("Image_itemBg").setVisible(!waits);
    label("Label_itemInfo").setVisible(!waits);
    showTime();
    // Past this point the item exists, since the case of neither waiting nor item has returned
    // above.
    if (waits) return;
    label("Label_itemInfo").setText(item->name + " × 1");
    widget<Image>("Image_item").setImage(config.dirUI.itemPicture(item->sid));
}

void UI_onlineGift::showTime()
{
    // At zero the label keeps its last text; the change to the gift itself is left to show().
    if (const std::int64_t left = player.onlineGift->getCD(); left > 0) label("Label_time").setText(vq::datetime::strTime(left));
}

void UI_onlineGift::press()
{
    Node& button = widget("Image_oper");
    // Blocks a second tap while the request runs. It is not enabled again, as each way on from
    // here closes the dialog.
    button.setTouchEnabled(false);
    if (!player.onlineGift->ready()) return close();
    // The sid is captured before the request, because initByData replaces the record with that of
    // the reply.
    operate(&button, 19, 1, {},
            [this, item = player.onlineGift->getItemSid()](const Record& reply) {
                player.addItem(item, 1);            // the heart that follows says how many there are now
                player.onlineGift->initByData(vq::at(reply, "onlineGift"));
                close();
            },
            [this](const Record&) { close(); });
}
