#pragma once

#include "obj/building.h"
#include "ui/common/stepScreen.h"

// Puts up a building on an empty plot, or raises one by a level.
class UI_buildUpgrade : public StepScreen
{
public:
    explicit UI_buildUpgrade(const Building& building, std::int64_t newKind = 0);   // 0: raises what stands there
    void heartbeat(double dt) override;

private:
    void fill();
    void showBuilding();
    void fillList();
    void start() override;
    void finishNow() override;
    void accepted(const Record& reply, bool instantly);

    Building building;
    bool isNew;
    const BuildingRow* kind;
    const UpgradeRow* step;                     // none: it stands at its highest level
};
