/*
 * Shows a content node through a clipped window and lets fingers, the wheel and timed flights pan
 * and zoom it. The content's position and scale are the view's state, and place() is where they
 * are limited, written and reported. Drags and flights call wake(), which starts one timer per
 * frame. Its tick() advances a flight, measures the speed of a drag or lets the map glide on, and
 * ends the timer when nothing of that is left.
 */
#include "engine/notify.h"
#include "engine/scrolling.h"

#include <algorithm>
#include <cmath>

namespace engine {

MapView::MapView() : content(make<Node>())
{
    setClipping(true);
    setTouchEnabled(true);
    addChild(content);
}

void MapView::copyTo(Node& copy) const
{
    Node::copyTo(copy);
    auto& other = static_cast<MapView&>(copy);
    other.content = counterpart(copy, content);
    other.least = least;
    other.most = most;
    other.isLocked = isLocked;
    other.threshold = threshold;
}

void MapView::setSize(Size size)
{
    Node::setSize(size);
    // The limits depend on the view's size, so the old offset and zoom are placed again. Without a
    // map there is nothing to place.
    if (content->size().width > 0) place(offset(), zoom());
}

// Within the limits, and never so small that the map leaves a gap.
double MapView::allowed(double zoom) const
{
    const Size map = content->size();
    double floor = least;
    if (map.width > 0 && map.height > 0) {
        floor = std::max({floor, size().width / map.width, size().height / map.height});
    }
    // A map of 1000 x 1200 in a view of 640 x 960 can't go below 0.8, the larger of 0.64 and 0.8.
    // A largest zoom under that floor is raised to it, as std::clamp needs ordered bounds.
    return std::clamp(std::isfinite(zoom) ? zoom : floor, floor, std::max(floor, most));
}

void MapView::place(Vec offset, double zoom)
{
    zoom = allowed(zoom);
    const Size map = content->size();
    if (map.width > 0 && map.height > 0) {
        // At zoom 0.8 that map is 800 wide, so x stays within -160 and 0. The inner min keeps the
        // bounds ordered when the map is no wider than the view.
        offset.x = std::clamp(offset.x, std::min(0.0, size().width - map.width * zoom), 0.0);
        offset.y = std::clamp(offset.y, std::min(0.0, size().height - map.height * zoom), 0.0);
    }
    if (offset == content->position() && zoom == content->scaleX()) return;
    content->setScale(zoom);
    content->setPosition(offset);
    notify(changed);
}

void MapView::setZoomLimits(double smallest, double largest)
{
    least = smallest;
    most = largest;
    setZoom(zoom(), centre());
}

void MapView::setZoom(double zoom, Vec fixedWorldPoint)
{
    flight.reset();
    const Vec fixed = toLocal(fixedWorldPoint);
    const Vec onMap = (fixed - offset()) * (1 / this->zoom());
    // Limited before the offset is worked out, or the fixed point would slip when place() cuts the
    // zoom. With offset -100 and zoom 1, local 200 lies on map point 300; zoom 2 then needs offset
    // -400.
    zoom = allowed(zoom);
    place(fixed - onMap * zoom, zoom);
}

void MapView::setOffset(Vec offset)
{
    // A flight or glide would move the map on with the next frame, so both end here. The flight's
    // done function is dropped uncalled.
    flight.reset();
    speed = {};
    place(offset, zoom());
}

Rect MapView::visibleMap() const
{
    const double z = zoom();
    // Undoes offset and zoom: -160 at zoom 0.8 shows the map from x 200 on, and a view 640 wide
    // covers 800 of it.
    return {-offset().x / z, -offset().y / z, size().width / z, size().height / z};
}

bool MapView::moving() const
{
    return dragging || flight || std::hypot(speed.x, speed.y) > 0;
}

void MapView::animateTo(Vec mapPoint, double zoom, double seconds, std::function<void()> done)
{
    const Vec middle{size().width / 2, size().height / 2};
    zoom = allowed(zoom);
    speed = {};
    if (seconds <= 0) {
        flight.reset();
        place(middle - mapPoint * zoom, zoom);
        if (done) done();
        return;
    }
    // A centre near the map's edge can't be reached: aim at the nearest one that can, so that the way is even.
    const Size map = content->size();
    // Half the view in map points at the target zoom. For a view of 640 at 0.8 that is 400, so on
    // a map 1000 wide the centre stays between 400 and 600.
    const Vec half = middle * (1 / zoom);
    if (map.width > 0 && map.height > 0) {
        mapPoint.x = std::clamp(mapPoint.x, std::min(half.x, map.width / 2), std::max(map.width - half.x, map.width / 2));
        mapPoint.y =
            std::clamp(mapPoint.y, std::min(half.y, map.height / 2), std::max(map.height - half.y, map.height / 2));
    }
    // Centres are kept in map points, so the flight holds when the view's size changes on the way.
    // A flight still under way is replaced, and its done function isn't called.
    flight = Flight{(middle - offset()) * (1 / this->zoom()), mapPoint, this->zoom(), zoom, 0, seconds, std::move(done)};
    wake();
}

bool MapView::followFinger(const Touch& touch)
{
    const Vec point = toLocal(touch.point);
    if (touch.phase == TouchPhase::began) {
        if (isLocked) return false;
        fingers[touch.finger] = point;
        speed = {};
        // A single finger isn't claimed yet: it may be a tap until it has moved by the threshold.
        if (fingers.size() < 2) return false;
        dragging = true;                                // two fingers never tap
        dragged = {};
        wake();
        return true;
    }
    const auto found = fingers.find(touch.finger);
    if (found == fingers.end()) return false;
    if (touch.phase != TouchPhase::moved) {
        fingers.erase(found);
        if (fingers.size() == 1) speed = {};
        if (fingers.empty()) dragging = false;
        return dragging;
    }
    if (!dragging) {
        const Vec way = point - found->second;
        // The stored point stays where the finger came down, so small moves add up. With a
        // threshold of 10, three moves of 4 start the drag, and the first pan covers all 12.
        if (std::abs(way.x) < threshold && std::abs(way.y) < threshold) return false;
        dragging = true;
        dragged = {};
        wake();
    }
    // Stored during a flight too, so the map doesn't jump to catch up when the fingers take over
    // again.
    const Vec before = std::exchange(found->second, point);
    if (flight || isLocked) return true;                // the fingers wait until the flight is over
    if (fingers.size() == 1) {
        const Vec start = offset();
        place(start + point - before, zoom());
        // Counts what the map moved, not the finger: pulling against an edge builds up no speed.
        dragged = dragged + (offset() - start);
        return true;
    }
    const auto other = std::find_if(fingers.begin(), fingers.end(), [&](const auto& f) { return f.first != touch.finger; });
    const Vec partner = other->second;
    const Vec oldMiddle = (before + partner) * 0.5, middle = (point + partner) * 0.5;
    const double oldSpan = std::hypot(before.x - partner.x, before.y - partner.y);
    const double span = std::hypot(point.x - partner.x, point.y - partner.y);
    // The map point that was between the fingers goes to their new middle. A span growing from 100
    // to 150 multiplies the zoom by 1.5; spans up to 1 leave it, as the quotient would be wild.
    const Vec onMap = (oldMiddle - offset()) * (1 / zoom());
    const double next = allowed(oldSpan > 1 ? zoom() * span / oldSpan : zoom());
    place(middle - onMap * next, next);
    return true;
}

bool MapView::wheel(double steps, Vec world)
{
    if (!isLocked && !flight) setZoom(zoom() * std::pow(1.12, steps), world);
    return true;
}

void MapView::exited()
{
    fingers.clear();                                    // their ends won't be heard
    dragging = false;
}

void MapView::wake()
{
    if (!timer) timer = everyFrame([this](double seconds) { tick(seconds); });
}

void MapView::tick(double seconds)
{
    // The drag's speed below divides by this time.
    if (seconds <= 0) return;
    if (flight) {
        // The done function may drop the last other reference to this view.
        const Ref<Node> self = this;
        flight->passed = std::min(flight->passed + seconds, flight->seconds);
        const double left = 1 - flight->passed / flight->seconds;
        // Fast at first, then slowing: half the time covers three quarters of the way. The zoom
        // grows by equal factors, so from 1 to 4 it is 2 at half the share.
        const double share = 1 - left * left;
        const double next = flight->fromZoom * std::pow(flight->toZoom / flight->fromZoom, share);
        const Vec middle = flight->fromCentre + (flight->toCentre - flight->fromCentre) * share;
        std::function<void()> done;
        if (left <= 0) {
            // Taken out before the call, so that the function can start the next flight.
            done = std::move(flight->done);
            flight.reset();
        }
        place(Vec{size().width / 2, size().height / 2} - middle * next, next);
        if (done) done();
    } else if (dragging) {
        // Smooths uneven frames: from rest, 10 points in 0.02 seconds give 300 a second. A finger
        // that rests keeps 40 percent of the speed per frame, so a late release hardly glides.
        speed = fingers.size() > 1 ? Vec{} : speed * 0.4 + dragged * (0.6 / seconds);
        dragged = {};
    } else if (std::hypot(speed.x, speed.y) > 30) {
        const Vec start = offset();
        place(start + speed * seconds, zoom());
        // The decay depends on time, not on the frame rate, and leaves about 2 percent after a
        // second. At an edge where nothing moves any more the glide ends.
        speed = offset() == start ? Vec{} : speed * std::exp(-4 * seconds);
    } else {
        speed = {};
        // Zero tells wake() that it has to start a new timer.
        cancelTimer(std::exchange(timer, 0));
    }
}

}  // namespace engine
