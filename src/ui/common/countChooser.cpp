/*
 * Keeps a count, its label and a slider in percent in agreement. The slider and the buttons both
 * end in change(), which stores the count and tells the owner. open() must run before the other
 * calls that use the slider, and it does not call `changed` itself.
 */
#include "ui/common/countChooser.h"

#include "vq/common.h"
#include "vq/uiHelper.h"

using namespace engine;

void CountChooser::open(Node& controls, std::int64_t maximum, std::function<void()> changed_, std::int64_t minimum)
{
    slider = &controls.get<Slider>("Slider_number");
    label = &controls.get<Label>("Label_number");
    changed = std::move(changed_);
    least = number = minimum;
    // A maximum below the minimum leaves one choice, and the slider is then locked.
    most = std::max(maximum, least);
    slider->setPercent(0);
    slider->setTouchEnabled(most > least);
    lastPercent = -1;
    slider->onChanged([this](int percent) { setPercent(percent); });
    for (const auto& [name, by] : {std::pair{"ImageView_minus", -1}, {"ImageView_plus", 1}})
        controls.get(name).onTouch([this, by](const Touch& touch) {
            vq::uiHelper::btnImgTouched(touch);
            if (touch.phase == TouchPhase::began) step(by);
        });
    label->setText(number);
}

void CountChooser::setPercent(int percent)
{
    slider->setPercent(percent);
    // step() notes its percent beforehand, so an echo from the slider changes nothing. Without
    // this, one step in 0 to 1000 would round to 0 percent and put the count back to 0.
    if (std::exchange(lastPercent, percent) == percent) return;
    change(least + static_cast<std::int64_t>(vq::common::round(static_cast<double>(most - least) * percent / 100)));
}

void CountChooser::step(int by)
{
    const std::int64_t next = std::clamp(number + by, least, most);
    // Also guards the division below: with `least` equal to `most` the count cannot move.
    if (next == number) return;
    const double place = 100.0 * static_cast<double>(next - least) / static_cast<double>(most - least);
    lastPercent = static_cast<int>(places == Places::DOWN ? place : vq::common::round(place));
    slider->setPercent(lastPercent);
    change(next);
}

void CountChooser::change(std::int64_t count)
{
    number = count;
    label->setText(number);
    changed();
}
