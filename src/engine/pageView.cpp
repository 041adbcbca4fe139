/*
 * Shows pages side by side and lets a finger drag from one to the next. The pages are children of
 * one strip, page i lying i widths to the right, and turning moves the strip to minus current
 * times the width. addPage and setSize lay all of it out anew through arrange, while followFinger
 * drags the strip and leaves the landing to showPage.
 */
#include "engine/notify.h"
#include "engine/scrolling.h"

#include <algorithm>
#include <cmath>

namespace engine {

PageView::PageView() : strip(make<Node>())
{
    setClipping(true);
    setTouchEnabled(true);
    addChild(strip);
}

void PageView::copyTo(Node& copy) const
{
    Node::copyTo(copy);
    auto& other = static_cast<PageView&>(copy);
    // Node::copyTo has already copied the strip with its pages, so the copy must point at those
    // and not at ours.
    other.strip = counterpart(copy, strip);
    other.pageNodes = other.strip->children();
    other.current = current;
}

void PageView::setSize(Size size)
{
    Node::setSize(size);
    arrange();
}

void PageView::arrange()
{
    for (std::size_t i = 0; i < pageNodes.size(); ++i) {
        Node& page = *pageNodes[i];
        page.setPosition(static_cast<double>(i) * size().width + page.anchor().x * page.size().width,
                         page.anchor().y * page.size().height);
    }
    strip->stopAllActions();
    strip->setPosition(-current * size().width, 0);
}

void PageView::addPage(Ref<Node> page)
{
    if (!page) return;
    strip->addChild(page);
    pageNodes.push_back(std::move(page));
    arrange();
}

int PageView::pageCount() const
{
    return static_cast<int>(pageNodes.size());
}

void PageView::showPage(int index, double seconds)
{
    index = std::clamp(index, 0, std::max(0, pageCount() - 1));
    const Vec place{-index * size().width, 0};
    strip->stopAllActions();
    if (seconds > 0 && running()) strip->run(action::easeOut(action::moveTo(seconds, place)));
    else strip->setPosition(place);
    // The handler hears only of a real change, and after current is set.
    if (std::exchange(current, index) != index) notify(turned, index);
}

void PageView::exited()
{
    finger = -1;                                        // its end won't be heard
    dragging = false;
}

bool PageView::followFinger(const Touch& touch)
{
    constexpr double threshold = 10;
    const double way = toLocal(touch.point).x - toLocal(touch.start).x;
    const double rise = toLocal(touch.point).y - toLocal(touch.start).y;
    if (touch.phase == TouchPhase::began) {
        if (finger < 0) finger = touch.finger;
    } else if (touch.finger != finger) {
        // A second finger doesn't move the strip, but during a drag it is claimed as well.
        return dragging;
    } else if (touch.phase == TouchPhase::moved) {
        if (!dragging) {
            if (std::abs(way) < threshold || std::abs(way) < std::abs(rise)) return false;
            dragging = true;
            strip->stopAllActions();
            grabbed = strip->position().x;
        }
        const double leftmost = -std::max(0, pageCount() - 1) * size().width;
        strip->setPosition(std::clamp(grabbed + way, leftmost, 0.0), 0);
    } else {
        finger = -1;
        if (std::exchange(dragging, false)) {
            // Less than a fifth of the width slides back: at 500 wide, -80 stays and -120 goes to
            // the next page. showPage clamps at both ends.
            const int turn = std::abs(way) < size().width / 5 ? 0 : way < 0 ? 1 : -1;
            showPage(current + turn);
        }
    }
    return dragging;
}

}  // namespace engine
