/*
 * Asks before recalling an army, by the item's purchase box or a plain question, then sends the
 * order. A successful reply goes to marchMgr before answered hears true; a failed one gives false.
 */
#include "ui/march/recall.h"

#include "dataMgr/marchMgr.h"
#include "player.h"
#include "playerData/orderSettled.h"
#include "ui/common/buyAndUseItem.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

void recallArmy(UI& asking, std::int64_t army, bool onItsWay, std::function<void(bool)> answered)
{
    constexpr std::int64_t recallItem = 23251, nothing = 0;
    // Both boxes keep this order, and its reference keeps the asking screen alive.
    const auto order = [asking = Ref<UI>(&asking), army, answered = std::move(answered)](std::int64_t item, std::int64_t price) {
        asking->operate(nullptr, 6, 4, {{"id", army}, {"gold", price}, {"sid", item}}, [item, price, answered](const Record& reply) {
            if (item != nothing) paidWithItem(item, price);
            player.marchMgr->moved(reply);
            answered(true);
        }, [answered](const Record&) { answered(false); });
    };
    if (onItsWay)
        return asking.addModalUI(make<UI_buyAndUseItem>(recallItem, 1, [order](std::int64_t price, const Record&) { order(recallItem, price); }));
    // Without an OK nothing is sent and answered is not called.
    UI_msgBox::ask(asking, 5108, 5109, [order] { order(nothing, 0); });
}
