/*
 * Turns the events of fingers and wheel into calls on nodes. When a finger comes down, touch()
 * stores the chain of nodes from the one hit up to the root. Observers are told first, then the
 * containers in the chain may follow the finger and take it; if none does, the node hit can become
 * its holder and gets the touch until the end. Handlers may change the scene or bring new touches,
 * so nodes are held by reference and fingers are looked up again after calls.
 */
#include "engine/touchDispatcher.h"

#include "engine/notify.h"
#include "engine/widgets.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

const TouchDispatcher* living = nullptr;

bool shown(const Node* node)
{
    for (; node; node = node->parent()) {
        if (!node->visible()) return false;
    }
    return true;
}

bool within(const Node* node, const Node* outer)
{
    while (node && node != outer) node = node->parent();
    return node != nullptr;
}

template <class Visit>
void eachShown(Node& node, const Visit& visit)
{
    // A hidden node hides its whole branch. The visit must not change the tree, since the children
    // are being walked.
    if (!node.visible()) return;
    visit(node);
    for (const Ref<Node>& child : node.children()) eachShown(*child, visit);
}

}  // namespace

bool Touch::inside() const
{
    return node && node->covers(point);
}

Touch released(Node* node)
{
    Touch touch;
    touch.node = node;
    touch.phase = TouchPhase::ended;
    if (node) touch.point = touch.start = node->centre();
    return touch;
}

void Node::touched(const Touch& touch)
{
    notify(handler, touch);
}

Node* TouchDispatcher::hit(Node* node, Vec point)
{
    if (!node || !node->visible()) return nullptr;
    const bool covered = node->covers(point);
    // Without clipping, children that reach beyond their parent can still be hit there.
    if (node->clipping() && !covered) return nullptr;
    const std::vector<Ref<Node>>& children = node->children();
    // Backward, so that of overlapping children the later one wins.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (Node* found = hit(child->get(), point)) return found;
    }
    // A handler alone is enough to be hit: such a node shields what lies under it, but while its
    // touch is off it does not become a holder.
    return covered && (node->touchEnabled() || node->handler) ? node : nullptr;
}

TouchDispatcher::TouchDispatcher()
{
    living = this;
}

TouchDispatcher::~TouchDispatcher()
{
    if (living == this) living = nullptr;
}

const TouchDispatcher& TouchDispatcher::present()
{
    return *living;
}

bool TouchDispatcher::nearLastTap(Vec point, double now) const
{
    constexpr double samePlace = 30;
    // The small margin lets rounding not turn a tap at exactly the limit into a double tap;
    // forgetTap() draws the line at the same time.
    return lastTap.target && now - lastTap.time < doubleTapSeconds - 1e-9
        && std::hypot(point.x - lastTap.point.x, point.y - lastTap.point.y) < samePlace;
}

bool TouchDispatcher::belongsToLastTap(const Node* target, Vec point, double now) const
{
    // Quick and close by, but on another node, as when the first tap has brought something new
    // under the finger.
    return target != lastTap.target.get() && nearLastTap(point, now);
}

void TouchDispatcher::forgetTap(double now)
{
    if (now - lastTap.time >= doubleTapSeconds) lastTap.target = nullptr;
}

void TouchDispatcher::touch(Node* scene, int number, TouchPhase phase, Vec point, double now)
{
    Touch touch{nullptr, phase, point, point, number};
    if (phase == TouchPhase::began) {
        // Before the search below, since closing the field calls a handler that may change the
        // scene.
        TextInput::leave(point);
        if (fingers.contains(number)) this->touch(scene, number, TouchPhase::cancelled, point, now);   // its end got lost
        Finger finger;
        finger.start = point;
        for (Node* node = hit(scene, point); node; node = node->parent()) finger.chain.emplace_back(node);
        fingers[number] = std::move(finger);
    } else if (auto found = fingers.find(number); found != fingers.end()) {
        touch.start = found->second.start;
    } else {
        return;
    }
    tellObservers(scene, touch);
    const bool over = phase == TouchPhase::ended || phase == TouchPhase::cancelled;
    const bool taken = offer(number, touch);
    const auto found = fingers.find(number);
    if (found == fingers.end()) return;
    if (phase == TouchPhase::began && !taken && !found->second.chain.empty()) {
        Ref<Node> target = found->second.chain.front();
        found->second.again = nearLastTap(point, now);
        // Whether some finger already holds this node.
        const bool busy = std::any_of(fingers.begin(), fingers.end(),
                                      [&](const auto& other) { return other.second.holder.get() == target.get(); });
        // A second finger on a held node is no second tap. The second of a double tap goes nowhere, nor does a third.
        if (belongsToLastTap(target.get(), point, now)) lastTap.time = now;
        else if (!busy && target->touchEnabled()) found->second.holder = target;
    }
    Ref<Node> holder = found->second.holder;
    touch.again = found->second.again;
    // Before the handler is called: a touch it brings under the same number then starts afresh.
    if (over) fingers.erase(found);
    if (!holder || !holder->running()) return;
    touch.node = holder.get();
    if (phase != TouchPhase::began && (!holder->touchEnabled() || !shown(holder.get()))) {
        touch.phase = TouchPhase::cancelled;        // hidden or switched off under the finger
        // The holder is told once and gets nothing more from this finger.
        if (!over) fingers[number].holder = nullptr;
    } else if (phase == TouchPhase::ended && !(touch.inside() && within(hit(scene, point), holder))) {
        touch.phase = TouchPhase::cancelled;        // lifted elsewhere, or something covers it by now
    }
    // Noted before the handler runs, so that touches from within it are already compared with this
    // tap.
    if (touch.ended()) lastTap = {holder, point, now};
    holder->touched(touch);
}

// Lets the containers around the finger follow it, the innermost first; true when one of them has it.
bool TouchDispatcher::offer(int number, const Touch& touch)
{
    const Finger finger = fingers.at(number);       // a copy: handlers may bring further touches
    const bool mayTake = touch.phase == TouchPhase::began || touch.phase == TouchPhase::moved;
    for (const Ref<Node>& node : finger.chain) {
        // Once a container has the finger, the others in the chain no longer follow it.
        if (finger.taker && node.get() != finger.taker.get()) continue;
        if (!node->running()) continue;
        Touch own = touch;
        own.node = node.get();
        // At the end of a touch a container may still react, but it can no longer take the finger.
        if (node->followFinger(own) && mayTake && !finger.taker) {
            take(node.get(), number, touch);
            return true;
        }
    }
    return finger.taker.get() != nullptr;
}

void TouchDispatcher::take(Node* taker, int number, const Touch& touch)
{
    // The fingers are all changed before anybody is told, because handlers may bring touches that
    // alter the map during the walk.
    std::vector<std::pair<Ref<Node>, Touch>> followers, holders;
    for (auto& [other, finger] : fingers) {
        const bool within = std::any_of(finger.chain.begin(), finger.chain.end(),
                                        [&](const Ref<Node>& node) { return node.get() == taker; });
        // Other fingers inside the taker go to it too, unless a container has them already.
        if (!within || finger.taker) continue;
        finger.taker = taker;
        // For the other fingers no present point is stored, so they are cancelled where they came
        // down.
        Touch lost{nullptr, TouchPhase::cancelled, other == number ? touch.point : finger.start, finger.start, other};
        if (finger.holder) holders.emplace_back(std::exchange(finger.holder, nullptr), lost);
        for (const Ref<Node>& node : finger.chain) {
            if (node.get() != taker) followers.emplace_back(node, lost);
        }
    }
    for (auto& [node, lost] : followers) {
        lost.node = node.get();
        if (node->running()) node->followFinger(lost);
    }
    for (auto& [node, lost] : holders) {
        lost.node = node.get();
        if (node->running()) node->touched(lost);
    }
}

void TouchDispatcher::tellObservers(Node* scene, const Touch& touch)
{
    if (!scene) return;
    // Gathered first and called afterwards: an observer may add or remove nodes.
    std::vector<Ref<Node>> observers;
    eachShown(*scene, [&](Node& node) {
        if (node.observer) observers.emplace_back(&node);
    });
    for (const Ref<Node>& node : observers) {
        if (!node->running()) continue;
        Touch own = touch;
        own.node = node.get();
        notify(node->observer, own);
    }
}

void TouchDispatcher::wheel(Node* scene, double steps, Vec point)
{
    std::vector<Ref<Node>> chain;
    for (Node* node = hit(scene, point); node; node = node->parent()) chain.emplace_back(node);
    for (const Ref<Node>& node : chain) {
        // From the innermost node outward until one uses the steps; a list at its end can thus
        // leave them to the one around it by returning false.
        if (node->running() && node->wheel(steps, point)) return;
    }
}

}  // namespace engine
