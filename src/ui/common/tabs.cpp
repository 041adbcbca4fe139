#include "ui/common/tabs.h"

#include "config.h"
#include "engine/widgets.h"
#include "vq/uiHelper.h"

using namespace engine;

void Tabs::wire(Node& layout, std::function<void()> changed)
{
    for (int tab = 1; tab <= count; ++tab)
        layout.get(name + std::to_string(tab)).onTouch([this, &layout, changed, tab](const Touch& touch) {
            vq::uiHelper::btnImgTouched(touch);
            if (!touch.ended() || (std::exchange(current, tab) == tab && !repeats)) return;
            show(layout);
            changed();
        });
    show(layout);
}

void Tabs::choose(Node& layout, int tab)
{
    current = tab;
    show(layout);
}

void Tabs::show(Node& layout) const
{
    constexpr Color onText{81, 47, 14}, offText{242, 223, 178};
    for (int tab = 1; tab <= count; ++tab) {
        auto& picture = layout.get<Image>(name + std::to_string(tab));
        picture.setImage(config.dirUI.common + (tab == current ? "tab_on.png" : "tab_off.png"));
        if (auto* button = dynamic_cast<Button*>(&picture)) button->caption().setTextColor(tab == current ? onText : offText);
    }
}
