#pragma once

#include "obj/building.h"
#include "ui/ui.h"

// The soldiers in the city by type, and the training that runs.
class UI_barracks : public UI
{
public:
    explicit UI_barracks(const Building& building);
    void heartbeat(double dt) override;

private:
    void updateSoldierNum();
    void updateTrainShow();
    void openTraining(int type);
    void speedUp();
};
