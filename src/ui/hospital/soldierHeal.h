#pragma once

#include "ui/barrack/trainPopup.h"

struct ArmyRow;

// Chooses how many wounded soldiers of one type the hospital shall heal.
class UI_soldierHeal : public TrainPopup
{
public:
    UI_soldierHeal(int type, Costs stocks);         // what the other types leave

protected:
    Costs costs(std::int64_t count) const override;
    std::int64_t seconds(std::int64_t count) const override;
    Costs stocks() const override { return left; }
    void refresh() override;
    void start() override;

private:
    int type;
    const ArmyRow* soldier;
    Costs left;
};
