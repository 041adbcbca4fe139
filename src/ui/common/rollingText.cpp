/*
 * Replaces a strip's content with a rolling label.
 */
#include "ui/common/rollingText.h"

#include "vq/uiHelper.h"

using namespace engine;

void rollText(Node& strip, const std::string& text, Color color, double fontSize)
{
    strip.removeAllChildren();
    auto label = make<Label>(text, fontSize);
    label->setTextColor(color);
    const auto mask = make<Node>();
    // The mask is as large as the strip, so the strip has to have its size before the call.
    mask->setSize(strip.size());
    mask->setPosition(0, strip.size().height / 2);
    vq::uiHelper::bindRollLabel(label, strip, *mask);
}
