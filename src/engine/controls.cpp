/*
 * Holds the behaviour of buttons, check marks, sliders and vertical stacks. Touches change the
 * state, which shows through tints, images or positions; check marks and sliders then tell their
 * listener through notify(). Button, Slider and Stack work out their layout again in draw(), so a
 * change of size or text needs no call of its own. The copyTo() methods carry the state over to a
 * copy and, where there are parts, point it at its own.
 */
#include "engine/notify.h"
#include "engine/renderer.h"
#include "engine/widgets.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr Color pressedTint{192, 168, 168, 255};
constexpr Color disabledTint{130, 130, 130, 255};

}  // namespace

// --- Button

Button::Button() : label(make<Label>("", 24))
{
    setTouchEnabled(true);
    label->setName("caption");
    label->setAnchor(0.5, 0.5);
    label->setAlign(Align::centre);
    addChild(label);
}

void Button::copyTo(Node& copy) const
{
    Image::copyTo(copy);
    auto& other = static_cast<Button&>(copy);
    if (Label* caption = counterpart(copy, label)) other.label = caption;
    other.isEnabled = isEnabled;
    other.normal = normal;
    other.offImage = offImage;
    other.onImage = onImage;
    other.offText = offText;
    other.onText = onText;
    // The press itself isn't copied, so the copy gets the tint from before it.
    if (pressed) other.setTint(normal);
}

void Button::setCaption(std::string text)
{
    label->setText(std::move(text));
}

Label& Button::caption()
{
    return *label;
}

void Button::setEnabled(bool enabled)
{
    if (enabled == isEnabled) return;
    isEnabled = enabled;
    // During a press tint() is the pressed look, and touched() has already put the real one into
    // normal. When enabling, tint() may be the disabled look, so it isn't read then either.
    if (!enabled && !pressed) normal = tint();
    pressed = false;
    if (offImage.empty()) return setTint(enabled ? normal : disabledTint);
    setTint(normal);
    if (!enabled) {
        // The look is taken at the moment of switching off, so that switching on brings back
        // whatever image and colour the button had by then.
        onImage = path();
        onText = label->textColor();
    }
    setImage(enabled ? onImage : offImage);
    // The old colour is copied before the loop, because the caption is one of the children and
    // changes on the way. Labels in another colour keep theirs.
    const Color before = label->textColor(), now = enabled ? onText : offText;
    for (const Ref<Node>& child : children())           // a price or a time beside the caption goes along with it
        if (auto* text = dynamic_cast<Label*>(child.get()); text && text->textColor() == before) text->setTextColor(now);
}

void Button::setOffLook(std::string image, Color text)
{
    offImage = std::move(image);
    offText = text;
}

double Button::fitCaption()
{
    constexpr double rim = 12, edge = 20;               // beside it; above and below it together
    label->setPosition(size().width / 2, size().height / 2);
    // A button of 100 by 40 leaves its caption 76 by 20. One no wider than both rims sets no area,
    // as nothing would be left.
    if (size().width > 2 * rim) label->setArea({size().width - 2 * rim, std::max(1.0, size().height - edge)});
    return label->fittedSize();
}

void Button::draw(Renderer& renderer)
{
    fitCaption();
    Image::draw(renderer);
}

void Button::touched(const Touch& touch)
{
    if (!isEnabled) return;
    // The tint is read only while the button isn't pressed, or the pressed tint would become the
    // normal one. Sliding off the button ends the press, and sliding back on begins it again.
    if (!pressed) normal = tint();
    pressed = touch.phase == TouchPhase::began || (touch.phase == TouchPhase::moved && touch.inside());
    setTint(pressed ? pressedTint : normal);
    Image::touched(touch);
}

// --- CheckMark

CheckMark::CheckMark()
{
    setTouchEnabled(true);
}

void CheckMark::copyTo(Node& copy) const
{
    Image::copyTo(copy);
    auto& other = static_cast<CheckMark&>(copy);
    other.images = images;
    other.isChecked = isChecked;
}

void CheckMark::setImages(std::string off, std::string on)
{
    images = {std::move(off), std::move(on)};
    setImage(images[isChecked]);
}

void CheckMark::setChecked(bool checked)
{
    isChecked = checked;
    // A state without an image of its own keeps the picture shown before.
    if (!images[checked].empty()) setImage(images[checked]);
}

void CheckMark::touched(const Touch& touch)
{
    if (touch.ended()) {
        // The mark has flipped before the listener hears of it. A call of setChecked() from
        // elsewhere tells nobody.
        setChecked(!isChecked);
        notify(changed, isChecked);
    }
    Image::touched(touch);
}

// --- Slider

Slider::Slider() : bar(make<Image>()), knob(make<Image>()), fill(make<ProgressBar>())
{
    setTouchEnabled(true);
    setAnchor(0.5, 0.5);
    for (Node* part : {static_cast<Node*>(bar), static_cast<Node*>(fill), static_cast<Node*>(knob)}) {
        part->setAnchor(0.5, 0.5);
        addChild(part);
    }
    fill->setPercent(0);
}

void Slider::copyTo(Node& copy) const
{
    Node::copyTo(copy);
    auto& other = static_cast<Slider&>(copy);
    other.bar = counterpart(copy, bar);
    other.fill = counterpart(copy, fill);
    other.knob = counterpart(copy, knob);
    other.value = value;
}

void Slider::setImages(std::string barImage, std::string fillImage, std::string knobImage)
{
    bar->setImage(std::move(barImage));
    fill->setImage(std::move(fillImage));
    knob->setImage(std::move(knobImage));
    // Only a slider without a width takes its size from the pictures; one set before stays.
    if (size().width == 0) {
        setSize(bar->pictureSize().width, std::max(bar->pictureSize().height, knob->pictureSize().height));
    }
    arrange();
}

void Slider::setSlices(Slice barSlice, Slice fillSlice)
{
    bar->setSlice(barSlice);
    fill->setSlice(fillSlice);
}

void Slider::setPercent(int percent)
{
    value = std::clamp(percent, 0, 100);
    fill->setPercent(value);
    arrange();
}

// The bar keeps its own height in the middle of the slider; the fill keeps the rim that the bar's picture leaves.
void Slider::arrange()
{
    const double width = size().width, middle = size().height / 2;
    const double barHeight = bar->pictureSize().height, fillHeight = fill->pictureSize().height;
    // A bar 20 high and a fill 12 high leave a rim of 4, so in a slider 200 wide the fill is 192
    // wide. At 25 percent the knob stands at 50.
    const double rim = std::max(0.0, (barHeight - fillHeight) / 2);
    bar->setSize(width, barHeight);
    bar->setPosition(width / 2, middle);
    fill->setSize(std::max(0.0, width - 2 * rim), fillHeight);
    fill->setPosition(width / 2, middle);
    knob->setPosition(width * value / 100, middle);
}

void Slider::draw(Renderer&)
{
    arrange();
}

bool Slider::covers(Vec world) const
{
    // At either end half of the knob sticks out of the slider, and a touch there must count too.
    return Node::covers(world) || knob->covers(world);
}

void Slider::change(int percent)
{
    // Moves within the same percent tell nobody. setPercent() alone never notifies, so code can
    // set the value without hearing its own change.
    if (percent == value) return;
    setPercent(percent);
    notify(changed, value);
}

void Slider::follow(const Touch& touch)
{
    if (size().width <= 0) return;
    change(static_cast<int>(std::lround(std::clamp(toLocal(touch.point).x / size().width, 0.0, 1.0) * 100)));
}

// Drawn sideways the slider keeps the finger to itself, also beyond its ends; drawn up or down the list may have it.
bool Slider::followFinger(const Touch& touch)
{
    constexpr double threshold = 6;
    if (touch.phase == TouchPhase::moved) {
        const Vec way = touch.point - touch.start;
        // A way of 8 across and 5 up starts a drag, 8 across and 10 up doesn't. Once begun, the
        // drag goes on whatever the direction, until a touch that isn't a move.
        if (std::abs(way.x) >= threshold && std::abs(way.x) >= std::abs(way.y)) dragging = true;
        if (dragging) follow(touch);
        return dragging;
    }
    dragging = false;
    return false;
}

void Slider::touched(const Touch& touch)
{
    if (touch.phase == TouchPhase::began) {
        // The knob jumps to the finger at once, so the old value is needed to undo that.
        before = value;
        follow(touch);
    } else if (touch.phase == TouchPhase::cancelled && !dragging) {
        change(before);                                 // it was the start of a scroll
    }
    Node::touched(touch);
}

// --- Stack

void Stack::copyTo(Node& copy) const
{
    Node::copyTo(copy);
    static_cast<Stack&>(copy).margin = margin;
}

// Places the visible children from top to bottom, with y growing upwards. Inner stacks go first,
// because their height counts in the sum.
void Stack::arrange()
{
    double height = 0;
    for (const Ref<Node>& child : children()) {
        if (auto* inner = dynamic_cast<Stack*>(child.get())) inner->arrange();
        if (child->visible()) height += child->size().height * std::abs(child->scaleY()) + margin;
    }
    // The loop added one margin too many; without visible children that would give a height below
    // 0.
    height = std::max(0.0, height - margin);
    if (const double grown = height - size().height; grown != 0) {
        // Keeps the top edge in place: with an anchor of 0.5, a scale of 1 and 40 more height, the
        // position drops by 20 and the growth shows only below.
        setPosition(position().x, position().y - grown * (1 - anchor().y) * scaleY());
        setSize(size().width, height);
    }
    double top = height;
    for (const Ref<Node>& child : children()) {
        if (!child->visible()) continue;
        const double own = child->size().height * std::abs(child->scaleY());
        // With top at 100, a child 30 high and anchored at 0.5 gets y = 85; a margin of 10 puts
        // the next top at 60.
        child->setPosition(child->position().x, top - own + child->anchor().y * own);
        top -= own + margin;
    }
}

void Stack::draw(Renderer&)
{
    arrange();
}

}  // namespace engine
