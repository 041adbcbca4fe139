#pragma once

#include "ui/ui.h"

// One of the blessings: when it holds, and what it raises by how much.
class UI_gainActivity : public UI
{
public:
    explicit UI_gainActivity(int kind);             // 1 to 10

private:
    void refresh();
    const int kind;
};
