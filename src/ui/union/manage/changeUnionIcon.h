#pragma once

#include "ui/ui.h"

// Changes the alliance's emblem, for diamonds.
class UI_changeUnionIcon : public UI
{
public:
    UI_changeUnionIcon();

private:
    void setUnionIcon(std::int64_t icon);
    std::int64_t chosen;
    Ref<Node> preview;                              // until another emblem is chosen
};
