#include "ui/item/speedItem.h"

#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "vq/lang.h"

namespace {
constexpr int titles = 3120;                    // and on, by kind of countdown
constexpr int speedUps = 3, ofCountdowns = 2;
}

UI_speedItem::UI_speedItem(int cdType_) : cdType(cdType_)
{
    openItems("speedItem.json", vq::lang::getStrByID(titles + cdType));
    if (!showCountdown(*root, cdType)) close();
}

void UI_speedItem::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (!showCountdown(*root, cdType)) close();
}

bool UI_speedItem::offers(const ItemRow& item) const
{
    return item.type == speedUps && item.funStyle == ofCountdowns && itemCanShow(item.sid);
}

std::int64_t UI_speedItem::sortKey(const ItemRow& item) const
{
    return item.parmeter1.empty() ? 0 : item.parmeter1.front();
}

void UI_speedItem::used(const ItemRow&, const Record& reply)
{
    if (vq::has(reply, "cd")) player.cdBox->setCD(cdType, vq::num(reply, "cd"));
}
