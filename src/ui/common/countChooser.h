#pragma once

#include "engine/widgets.h"

#include <cstdint>
#include <functional>

// Chooses a number from a minimum to a maximum: Slider_number in percent, ImageView_minus and ImageView_plus by one, at the touch.
// Label_number shows it. A screen keeps it as a member.
class CountChooser
{
public:
    CountChooser() = default;
    CountChooser(const CountChooser&) = delete;
    CountChooser& operator=(const CountChooser&) = delete;

    void placeDown() { places = Places::DOWN; }     // the buttons leave the slider at 33, 66, 100 in place of 67
    void open(engine::Node& controls, std::int64_t maximum, std::function<void()> changed, std::int64_t minimum = 0);
    void setPercent(int percent);                   // as if a finger moved the slider there
    std::int64_t count() const { return number; }
    int percent() const { return slider->percent(); }
    void lock() { slider->setTouchEnabled(false); }

private:
    void step(int by);
    void change(std::int64_t count);

    enum class Places { NEAREST, DOWN } places = Places::NEAREST;
    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::Label> label;
    std::function<void()> changed;
    std::int64_t least = 0, most = 0, number = 0;
    int lastPercent = -1;
};
