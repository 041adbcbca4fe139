/*
 * Declares the training pop-up for one type of soldiers, which supplies the times, texts and
 * results that OrderPopup leaves open.
 */
#pragma once

#include "ui/barrack/orderPopup.h"

struct ArmyRow;

// Trains soldiers of one type.
class UI_soldierTrain : public OrderPopup
{
public:
    explicit UI_soldierTrain(int type);

protected:
    std::int64_t seconds(std::int64_t count) const override;
    void refresh() override;
    void begun() override;
    void done(std::int64_t number) override;

private:
    static const Kind kind;
    int type;
    // Null if the table lacks the type.
    const ArmyRow* soldier;
};
