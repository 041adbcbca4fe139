/*
 * Turns a way of handling one item into a server request, and books cost and gain once the server
 * agrees. The constructor sets price, operation and fields, which a page may alter before it calls
 * request().
 */
#include "ui/item/itemStep.h"

#include "game.h"
#include "player.h"
#include "vq/hints.h"
#include "vq/tables/itemRows.h"

ItemStep::ItemStep(const ItemRow& item_, Way way_) : item(&item_), way(way_)
{
    if (way == BUY_AND_USE || way == BUY) price = item->sale;
    channel = way == BUY ? 13 : 14;
    type = 1;
    if (way == BUY) fields = {{"subtype", 0}, {"sid", item->sid}, {"price", price}};
    else fields = {{"sid", item->sid}, {"gold", price}};
}

ItemStep::Way ItemStep::useOrBuy(const ItemRow& item)
{
    return player.getItemNum(item.sid) > 0 ? USE : BUY_AND_USE;
}

vq::HttpCmd ItemStep::request(vq::ReplyFn done) const
{
    // The step is copied, since a temporary one would be gone before the reply comes.
    return vq::operation(channel, type, fields, [step = *this, done](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        // Booked before `done` runs, so the callback finds gold and bag up to date.
        step.settle();
        if (done) done(reply);
    });
}

void ItemStep::settle() const
{
    if (price > 0) player.expendResource("gold", price);
    // BUY_AND_USE spends gold only; its piece never passes through the bag.
    if (way == USE) player.expendItem(item->sid, 1);
    if (way == BUY) player.addItem(item->sid, 1);
    constexpr int hints = 3000;                     // and on, one for each way
    if (hint) vq::showMsg(hints + way, item->name, 1);
}
