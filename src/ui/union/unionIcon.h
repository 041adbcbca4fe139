#pragma once

#include "ui/ui.h"

namespace vq {
template <> struct ParamOf<MSG::UNION_CHOOSE_ICON> : Carries<int> {};
}

// The emblems to choose from. Whoever wants to know the choice listens to UNION_CHOOSE_ICON.
class UI_unionIcon : public UI
{
public:
    UI_unionIcon();

private:
    void choose(int icon);
    int chosen = 0;
    Ref<Node> light;                                // around the chosen one
};
