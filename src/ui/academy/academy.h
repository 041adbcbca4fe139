#pragma once

#include "obj/building.h"
#include "ui/common/learningTree.h"
#include "ui/ui.h"

#include <optional>

// The academy: its three research trees and its level table.
class UI_academy : public UI
{
public:
    explicit UI_academy(const Building& building);
};

// All researches of one type. Levels may come while it is open.
class UI_researchTree : public UI
{
public:
    enum Type { COMBAT = 1, TRAPS, ECONOMY };
    explicit UI_researchTree(int type);
    void heartbeat(double dt) override;

private:
    void fill();

    const int type;
    std::optional<LearningTree> tree;
    std::vector<std::int64_t> shown;                // the levels that it was drawn with
};
