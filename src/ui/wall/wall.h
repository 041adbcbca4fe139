#pragma once

#include "obj/building.h"
#include "ui/ui.h"

#include <map>

// The traps of the wall by kind, and those that are being built.
class UI_wall : public UI
{
public:
    explicit UI_wall(const Building& building);
    void heartbeat(double dt) override;

private:
    void addTraps();
    void updateTraps();
    void updateWork();

    Building building;
    std::map<std::int64_t, Label*> numbers;         // by kind
    double top;                                     // of the list, while nothing is being built
};
