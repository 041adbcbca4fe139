/*
 * Moves a content node behind a clipping window, by finger, wheel or call. The y axis points up,
 * so the offset runs from extentTop(), where the content's top shows, to 0, where its bottom
 * shows. Finger, wheel and frame timer move it through moveTo, which clamps and reports an arrival
 * at the bottom. While a finger drags, tick turns the distance into a speed; afterwards it lets
 * that speed run out. It also carries scrollTo, and gives up its timer once nothing moves.
 */
#include "engine/notify.h"
#include "engine/scrolling.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr double dragThreshold = 10;      // points a finger may wander and still tap
constexpr double wheelStep = 60;
constexpr double slowest = 30;            // points a second at which a fling rests

}  // namespace

ScrollView::ScrollView() : content(make<Node>())
{
    setClipping(true);
    setTouchEnabled(true);
    addChild(content);
}

void ScrollView::copyTo(Node& copy) const
{
    Node::copyTo(copy);
    auto& other = static_cast<ScrollView&>(copy);
    // The callback, finger, speed and timer are left out, so a copy starts at rest and reports to
    // nobody.
    other.content = counterpart(copy, content);
    other.wanted = wanted;
    other.horizontal = horizontal;
    other.vertical = vertical;
}

void ScrollView::setInnerSize(Size size)
{
    if (wanted == size) return;
    // Measured before the size changes. In a view 400 high, content growing from 1000 to 1400 at y
    // -500 is 100 below its top of -600, so it goes to -900.
    const double belowTop = content->position().y - extentTop();
    wanted = size;
    content->setSize(std::max(size.width, this->size().width), std::max(size.height, this->size().height));
    content->setPosition(clamped({content->position().x, extentTop() + belowTop}));
    atBottom = false;
}

void ScrollView::setSize(Size size)
{
    const double belowTop = content->position().y - extentTop();
    Node::setSize(size);
    // Starting from `wanted` lets content that was stretched to fill a large view shrink again
    // with it.
    content->setSize(std::max(wanted.width, size.width), std::max(wanted.height, size.height));
    content->setPosition(clamped({content->position().x, extentTop() + belowTop}));
}

void ScrollView::setDirections(bool horizontal_, bool vertical_)
{
    horizontal = horizontal_;
    vertical = vertical_;
}

Vec ScrollView::clamped(Vec offset) const
{
    // std::clamp needs its lower bound not above the upper one; the min with 0 sees to that when
    // the content is no larger than the view.
    return {std::clamp(offset.x, std::min(0.0, size().width - content->size().width), 0.0),
            std::clamp(offset.y, std::min(0.0, extentTop()), 0.0)};
}

bool ScrollView::canMove(Vec way) const
{
    const Vec now = offset(), next = clamped(now + way);
    return (horizontal && std::abs(next.x - now.x) > 0.01) || (vertical && std::abs(next.y - now.y) > 0.01);
}

void ScrollView::moveTo(Vec offset)
{
    const Vec next = clamped(offset);
    content->setPosition(next);
    const bool arrived = next.y > -0.5 && !atBottom;
    // Set before the callback, which may call setInnerSize and so make the next arrival count
    // again.
    atBottom = next.y > -0.5;
    if (arrived) notify(bottomReached);
}

void ScrollView::setOffset(Vec offset)
{
    speed = {};
    duration = 0;
    moveTo(offset);
}

void ScrollView::scrollTo(Vec offset, double seconds)
{
    if (seconds <= 0) return setOffset(offset);
    speed = {};
    from = content->position();
    target = offset;
    passed = 0;
    duration = seconds;
    wake();
}

bool ScrollView::followFinger(const Touch& touch)
{
    const Vec point = toLocal(touch.point);
    switch (touch.phase) {
    case TouchPhase::began:
        if (finger >= 0) break;
        finger = touch.finger;
        last = point;
        speed = {};
        duration = 0;
        break;
    case TouchPhase::moved: {
        if (touch.finger != finger) break;
        const Vec way = point - last;
        if (!dragging) {
            const bool across = std::abs(way.x) > std::abs(way.y);
            const double travel = across ? std::abs(way.x) : std::abs(way.y);
            // `last` stays where the finger came down until the drag begins, so slow movement adds
            // up to the threshold.
            if (travel < dragThreshold || !(across ? horizontal : vertical)) break;
            // At its edge a nested view leaves the finger to the one around it.
            for (const Node* node = parent(); node && !canMove(way); node = node->parent()) {
                const auto* outer = dynamic_cast<const ScrollView*>(node);
                if (outer && outer->canMove(way)) return false;
            }
            dragging = true;
            dragged = {};
            wake();
        }
        last = point;
        const Vec next = clamped(offset() + Vec{horizontal ? way.x : 0, vertical ? way.y : 0});
        // Only what the clamping let through counts, so pushing against an edge builds up no
        // fling. It must be taken before moveTo changes offset().
        dragged = dragged + (next - offset());
        moveTo(next);
        break;
    }
    case TouchPhase::ended:
    case TouchPhase::cancelled:
        if (touch.finger != finger) break;
        finger = -1;
        dragging = false;
        break;
    }
    return dragging;
}

bool ScrollView::wheel(double steps, Vec)
{
    const Vec way = vertical ? Vec{0, -steps * wheelStep} : Vec{steps * wheelStep, 0};
    if (!canMove(way)) return false;
    setOffset(offset() + way);
    return true;
}

void ScrollView::exited()
{
    finger = -1;                                        // its end won't be heard
    dragging = false;
}

void ScrollView::wake()
{
    if (!timer) timer = everyFrame([this](double seconds) { tick(seconds); });
}

// Measures the drag, lets the fling run out, and moves towards the target of scrollTo.
void ScrollView::tick(double seconds)
{
    if (seconds <= 0) return;
    if (dragging) {
        // Smoothed over frames: 8 points in 1/60 s are 480 a second, which lifts a speed of 0 to
        // 288. A finger held still lets it fade.
        speed = speed * 0.4 + std::exchange(dragged, {}) * (0.6 / seconds);
    } else if (duration > 0) {
        passed = std::min(passed + seconds, duration);
        const double left = 1 - passed / duration;
        // Fast at first, then slowing: half the time covers 0.75 of the way.
        const double share = 1 - left * left;
        // Cleared before moveTo, whose callback may start another scrollTo.
        if (left <= 0) duration = 0;
        moveTo(from + (target - from) * share);
    } else if (std::hypot(speed.x, speed.y) > slowest && canMove(speed)) {
        const Vec way = speed * seconds;
        speed = speed * std::exp(-3.5 * seconds);
        moveTo(offset() + way);
    } else {
        speed = {};
        cancelTimer(std::exchange(timer, 0));
    }
}

}  // namespace engine
