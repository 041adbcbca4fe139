#pragma once

#include "ui/barrack/orderPopup.h"

struct TrapRow;

// Builds traps of one kind. Where its research is missing, the pop-up leads there instead.
class UI_trapTrain : public OrderPopup
{
public:
    explicit UI_trapTrain(std::int64_t sid);

protected:
    std::int64_t seconds(std::int64_t count) const override;
    void begun() override;
    void done(std::int64_t number) override;

private:
    void offerResearch();
    void showShortage(const OrderLimit& limit);
    static const Kind kind;
    const TrapRow* trap;
};

bool isTrapUnlocked(const TrapRow& trap);
