#include "ui/common/countChooser.h"

#include "vq/common.h"
#include "vq/uiHelper.h"

using namespace engine;

void CountChooser::open(Node& controls, std::int64_t maximum, std::function<void()> changed_)
{
    slider = &controls.get<Slider>("Slider_number");
    label = &controls.get<Label>("Label_number");
    changed = std::move(changed_);
    most = std::max<std::int64_t>(maximum, 0);
    if (most == 0) lock();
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
    if (std::exchange(lastPercent, percent) == percent) return;
    change(static_cast<std::int64_t>(vq::common::round(static_cast<double>(most) * percent / 100)));
}

void CountChooser::step(int by)
{
    const std::int64_t next = std::clamp<std::int64_t>(number + by, 0, most);
    if (next == number) return;
    const double place = 100.0 * static_cast<double>(next) / static_cast<double>(most);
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
