#pragma once

#include "ui/ui.h"

struct UiBufManagerRow;

// The boosts that items can give the city: how long the longest of each kind still runs, and the way to its items.
class UI_bufManagerUI : public UI
{
public:
    UI_bufManagerUI();
    void heartbeat(double dt) override;

private:
    Ref<Node> makeRow(int index);                   // from 1
    struct Shown {
        const UiBufManagerRow* kind;
        Ref<Node> row;
    };
    static void updateInfo(const Shown& shown);
    Ref<Node> pattern;
    std::vector<Shown> rows;
};
