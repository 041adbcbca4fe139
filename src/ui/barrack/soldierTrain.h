#pragma once

#include "ui/barrack/trainPopup.h"

struct ArmyRow;

// Trains soldiers of one type, over time or at once.
class UI_soldierTrain : public TrainPopup
{
public:
    explicit UI_soldierTrain(int type);

protected:
    Costs costs(std::int64_t count) const override;
    std::int64_t seconds(std::int64_t count) const override;
    void refresh() override;
    void start() override;
    void finishNow() override;

private:
    void train();
    void bindGuideUI(int step);
    int type;
    const ArmyRow* soldier;
};
