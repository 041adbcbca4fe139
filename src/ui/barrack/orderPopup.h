#pragma once

#include "ui/barrack/trainPopup.h"

// Base of the pop-ups that have soldiers or traps made, over time or at once.
class OrderPopup : public TrainPopup
{
protected:
    struct Kind {
        int cdType;
        const char* field;                          // of the operations; it names what is made
        int start, now;                             // operations of channel 5
        int startCaption, nowCaption;               // texts, as the next three
        int busyTitle, busyText, payText;
        ClosedWindow window;                        // the CLOSE_WINDOW that closes this one, too
    };
    OrderPopup(const Kind& kind, std::int64_t which, const UnitTexts& texts, const Costs& costsOfOne);

    Costs costs(std::int64_t count) const override { return costsOf(one, count); }
    void start() override;
    void finishNow() override;
    virtual void begun() = 0;                       // the server accepted it, and time runs
    virtual void done(std::int64_t number) = 0;     // made at once

private:
    const Kind& kind;
    std::int64_t which;
    Costs one;
};
