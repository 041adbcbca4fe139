#pragma once

#include "ui/ui.h"

#include <array>

// The player's VIP level, its points on the way to the next one, and the time that it runs.
class UI_vip : public UI
{
public:
    static constexpr int levels = 10;

    UI_vip();
    void heartbeat(double dt) override;

private:
    void showStrip();
    void showIcons();
    void refresh();
    void setProgress();
    double placeOf(int level) const { return places[static_cast<std::size_t>(level - 1)]; }

    std::array<double, levels> places{};            // of the levels on the strip
    std::array<Node*, levels> locks{};
    Ref<Node> shine;                                // on the button that activates
};
