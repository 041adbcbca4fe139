/*
 * Builds the panel that compares a design's qualities, and writes forging odds onto nodes of the
 * same names. A finished tap marks the quality, rebuilds the bonus lines below and then informs
 * the caller.
 */
#include "ui/smith/qualityPanel.h"

#include "config.h"
#include "dataMgr/equipBag.h"
#include "engine/layout.h"
#include "game.h"
#include "playerData/equipBonuses.h"
#include "ui/common/equipTile.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

constexpr int qualities = 6;

Node& qualityNode(Node& place, int quality)
{
    return place.get("Panel_quality" + std::to_string(quality));
}

}  // namespace

Ref<Node> makeQualityPanel(const EquipRow& design, int quality, std::function<void(int)> chosen)
{
    Ref<Node> panel = loadLayout(config.dirUI.root + "qualityPanel.json");
    const Ref<Node> pattern = &panel->get("Panel_bonus");
    // Out of the tree, the pattern is neither shown nor removed with the lines; the Ref in `show`
    // keeps it for later clones.
    pattern->removeFromParent();
    const auto lines = Ref<Node>(&panel->get("Stack_bonuses"));
    // Panel and lines are captured as plain pointers because the panel's own nodes store this
    // function. A Ref there would make the panel hold itself and never be freed.
    const auto show = [sid = design.sid, pattern, lines = lines.get(), panel = panel.get()](int shown) {
        for (int each = 1; each <= qualities; ++each) qualityNode(*panel, each).get("Image_chosen").setVisible(each == shown);
        lines->removeAllChildren();
        for (const Ref<Node>& line : bonusLines(*pattern, designBonuses({.sid = sid, .lv = shown}))) lines->addChild(line);
    };
    for (int each = 1; each <= qualities; ++each)
        qualityNode(*panel, each).onTouch([show, chosen, each](const Touch& touch) {
            vq::uiHelper::btnImgTouched(touch);
            if (!touch.ended()) return;
            show(each);
            if (chosen) chosen(each);
        });
    // Sets the first state without calling `chosen`, so the caller must show its own part for this
    // quality.
    show(quality);
    return panel;
}

void showOdds(Node& place, const MakeOdds* odds)
{
    // Quality 3 reads percent[2]; a value of 33.4 there is shown as 33%.
    for (int quality = 1; quality <= qualities; ++quality)
        qualityNode(place, quality).get<Label>("Label_odds").setText(
            odds ? vq::format("%0.0f%%", odds->percent[static_cast<std::size_t>(quality - 1)]) : std::string());
}
