#pragma once

#include "ui/ui.h"

struct CopyGroup;
struct CopyStage;

// The campaign: its lands with their stars, and the chests and stages of one of them. Opens with `addUI`.
class UI_copyMainNew : public UI
{
public:
    UI_copyMainNew();

private:
    void show();
    void showGroups();
    void showChests(const CopyGroup& group);
    void showStages(const CopyGroup& group);

    Ref<Node> groupTile, chestPlace, stageRow, closedRow;   // patterns
    Ref<Node> groups, chests;
    std::int64_t chosen = 0;                        // the land; 0: the newest one
};
