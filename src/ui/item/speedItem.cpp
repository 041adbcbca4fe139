/*
 * Spends items on one kind of countdown, whose number goes to the base list along with the
 * speed-up effect. After a use, the "cd" value of the reply goes into the player's cdBox.
 */
#include "ui/item/speedItem.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/guide/guideSteps.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

namespace {
constexpr int titles = 3120;                    // and on, by kind of countdown
constexpr int speedUpStep = 5010;               // of the tutorial
constexpr std::int64_t pointedAt = 22006;
}

UI_speedItem::UI_speedItem(int cdType_) : HurryList(ItemEffect::SPEED_UP, cdType_), cdType(cdType_)
{
    openItems(vq::lang::getStrByID(titles + cdType));
    guideSteps(*this, {{{speedUpStep}, [this]() -> Node* {
        const ItemRow* item = game.data.item.bySid(pointedAt);
        Node* row = item ? rowOf(*item) : nullptr;
        return row ? row->find("Button_use") : nullptr;
    }}});
}

bool UI_speedItem::showTime()
{
    return showCountdown(*root, cdType);
}

std::optional<std::int64_t> UI_speedItem::sortKey(const ItemRow& item) const
{
    // An item without parameters sorts as 0, since front() of an empty list is undefined.
    return item.parmeter1.empty() ? 0 : item.parmeter1.front();
}

void UI_speedItem::hurried(const Record& reply)
{
    if (vq::has(reply, "cd")) player.cdBox->setCD(cdType, vq::num(reply, "cd"));
    // While the tutorial runs, the window closes first and the next step is taken after that.
    if (player.guide->isFinished()) return;
    close();
    player.guide->stepEx({speedUpStep});
}
