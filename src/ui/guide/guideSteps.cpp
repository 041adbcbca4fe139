/*
 * Turns a screen's table into a listener for GUIDE_STEP: `every` runs first, then each row with
 * that step changes the screen and binds its control to the pointer.
 */
#include "ui/guide/guideSteps.h"

#include "dataMgr/guide.h"
#include "player.h"

#include <algorithm>

namespace {

// Looks the widget up as long as the screen is open.
std::function<Node*()> finder(UI& screen, const GuideWidget& widget)
{
    if (!widget.find) return {};
    // The lookup runs anew at each call, so a row rebuilt in the meantime is still found.
    return [open = Ref<UI>(&screen), find = widget.find] { return open->isValid() ? find(*open) : nullptr; };
}

}  // namespace

void guideSteps(UI& screen, std::vector<GuideStep> table, std::function<void(int step)> every)
{
    screen.vq::MsgHandler::listen<MSG::GUIDE_STEP>([&screen, table = std::move(table), every = std::move(every)](int step) {
        const Ref<UI> alive(&screen);
        if (every) every(step);
        for (const GuideStep& row : table) {
            if (std::ranges::find(row.steps, step) == row.steps.end()) continue;
            if (row.begins) row.begins();
            if (row.control.find) player.guide->bind2Node(step, {finder(screen, row.control), finder(screen, row.lit), row.act, row.screenEnds});
        }
    });
}
