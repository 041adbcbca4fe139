/*
 * Wires a row of tab widgets and shows which one is chosen. A finished touch stores its tab in
 * current, repaints the tabs and then calls the screen's callback, which therefore already reads
 * the new tab from chosen().
 */
#include "ui/common/tabs.h"

#include "config.h"
#include "engine/widgets.h"
#include "ui/common/evenLetters.h"
#include "vq/uiHelper.h"

#include <utility>
#include <vector>

using namespace engine;

void Tabs::wire(Node& layout, std::function<void()> changed)
{
    for (int tab = 1; tab <= count; ++tab)
        layout.get(name + std::to_string(tab)).onTouch([this, &layout, changed, tab](const Touch& touch) {
            vq::uiHelper::btnImgTouched(touch);
            // ended() is asked first, so a touch still under way leaves current alone; exchange
            // stores the tab and gives the former one to compare.
            if (!touch.ended() || (std::exchange(current, tab) == tab && !repeats)) return;
            show(layout);
            changed();
        });
    shareLetters(layout);
    show(layout);
}

void Tabs::shareLetters(Node& layout) const
{
    std::vector<Button*> buttons;
    for (int tab = 1; tab <= count; ++tab)
        if (auto* button = dynamic_cast<Button*>(&layout.get(name + std::to_string(tab)))) buttons.push_back(button);
    evenLetters(buttons);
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
