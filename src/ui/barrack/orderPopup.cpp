/*
 * Carries out orders for soldiers or traps through server operations, over time or at once for
 * diamonds. Kind supplies the operations and texts, and the derived class learns of success
 * through begun() or done().
 */
#include "ui/barrack/orderPopup.h"

#include "obj/cdBox.h"
#include "player.h"
#include "ui/common/countdown.h"

namespace {
constexpr int channel = 5;
}

// Kind is kept as a reference and has to outlive the pop-up.
OrderPopup::OrderPopup(const Kind& kind_, std::int64_t which_, const UnitTexts& texts, const Costs& costsOfOne)
    : TrainPopup(texts, kind_.startCaption, kind_.nowCaption), kind(kind_), which(which_), one(costsOfOne)
{
    listen<MSG::CLOSE_WINDOW>([this](ClosedWindow window) {
        if (window == kind.window) close();
    });
}

void OrderPopup::start()
{
    // While an order of this kind runs, the player is asked to speed it up and nothing is sent.
    if (player.cdBox->running(kind.cdType)) return askToSpeedUp(*this, kind.cdType, kind.busyTitle, kind.busyText, true);
    // The number is fixed here, so that the reply is booked with what was sent.
    const std::int64_t number = chooser.count();
    operate(&widget("ImageView_train"), channel, kind.start, {{kind.field, which}, {"num", number}},
            [this, number](const Record& reply) {
                // Traps are identified by sid, soldiers by type.
                const CdInfo order = kind.cdType == CDTYPE::TRAP ? CdInfo{.sid = which, .number = number}
                                                                 : CdInfo{.type = static_cast<int>(which), .number = number};
                // The timer starts before begun(), whose listeners read it.
                player.cdBox->start(kind.cdType, vq::num(reply, "cd"), order);
                begun();
                close();
            },
            [this](const Record&) { close(); });
}

void OrderPopup::finishNow()
{
    askToPay(*this, price(), kind.nowCaption, kind.payText, [this, alive = Ref<UI>(this)] {
        const std::int64_t number = chooser.count();
        operate(nullptr, channel, kind.now, {{kind.field, which}, {"num", number}},
                [this, number](const Record&) {
                    done(number);
                    close();
                },
                [this](const Record&) { close(); });
    });
}
