/*
 * Keeps the tree of nodes with their order, transforms, look and timed functions. A node entering
 * or leaving a running tree switches its whole subtree first and then tells the nodes, whose
 * handlers may change the tree again. Setters of place and shape just mark transforms as stale,
 * and worldTransform() works them out when asked. Actions and timers share one timeline per node,
 * made at first use, and the Ticker is told after changes to it.
 */
#include "engine/node.h"

#include "engine/log.h"
#include "engine/ticker.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cxxabi.h>
#include <numbers>

namespace engine {

Affine Affine::inverse() const
{
    const double determinant = a * d - b * c;
    // A transform that can't be undone gives all zeros, which covers() looks for. Otherwise scale
    // 2 with shift 10 turns into scale 0.5 with shift -5, and 30 goes back to 10.
    if (determinant == 0 || !std::isfinite(determinant)) return {0, 0, 0, 0, 0, 0};
    return {d / determinant, -b / determinant, -c / determinant, a / determinant,
            (c * ty - d * tx) / determinant, (b * tx - a * ty) / determinant};
}

void reportMissing(const Node& parent, std::string_view name, const char* kind)
{
    // Nameless nodes say nothing in a log, so the nearest named ancestor is reported; at the root
    // an empty name has to do.
    const Node* named = &parent;
    while (named->name().empty() && named->parent()) named = named->parent();
    // The kind may be a type's mangled name or plain words such as "row template". Words don't
    // demangle and are printed as they are. The buffer comes from malloc, hence free.
    const std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(kind, nullptr, nullptr, nullptr), std::free);
    logLine("no widget \"" + std::string(name) + "\" (" + (readable ? readable.get() : kind) + ") in \"" + named->name() + "\"");
}

Node::Node() = default;

Node::~Node()
{
    // Children can outlive this node through other references, and their plain parent pointer
    // would dangle.
    for (const Ref<Node>& child : childNodes) child->parentNode = nullptr;
}

// --- tree

const std::vector<Ref<Node>>& Node::children() const
{
    return childNodes;
}

void Node::insertSorted(Ref<Node> child)
{
    auto place = std::upper_bound(childNodes.begin(), childNodes.end(), child, [](const auto& one, const auto& other) {
        // Equal z falls back to the order of adding. The arrival number stays when z changes, so a
        // node set to another z and back returns to its old place among its siblings.
        return one->z != other->z ? one->z < other->z : one->arrival < other->arrival;
    });
    childNodes.insert(place, std::move(child));
}

void Node::addChild(Ref<Node> child, int z)
{
    // Refuses this node and its ancestors, as a circle would make every walk up or down the tree
    // endless.
    for (const Node* node = this; node; node = node->parentNode) {
        if (node == child) child = nullptr;
    }
    if (!child) return logLine("a node was to be added to itself, or none at all, in \"" + nodeName + "\"");
    child->removeFromParent();
    if (child->parentNode) return;   // leaving the screen it went elsewhere
    child->parentNode = this;
    child->z = z;
    child->arrival = ++lastArrival;
    child->geometryChanged();
    insertSorted(child);
    // Comes last, when the child is linked and sorted, because entered() may look at the tree or
    // change it.
    if (isRunning) child->setRunning(true);
}

void Node::removeChild(Node* child)
{
    auto place = std::find(childNodes.begin(), childNodes.end(), child);
    if (!child || place == childNodes.end()) return;
    // The reference keeps the child alive while exited() runs; by then it is already out of the
    // list and has no parent.
    const Ref<Node> held = std::move(*place);
    childNodes.erase(place);
    held->parentNode = nullptr;
    held->geometryChanged();
    if (held->isRunning) held->setRunning(false);
}

void Node::removeAllChildren()
{
    // All children are cut off before the first one hears of it, so a handler sees an empty node
    // and may add new children to it.
    const std::vector<Ref<Node>> gone = std::move(childNodes);
    childNodes.clear();
    for (const Ref<Node>& child : gone) {
        child->parentNode = nullptr;
        child->geometryChanged();
    }
    for (const Ref<Node>& child : gone) {
        // A handler may have put one of the others back into a tree meanwhile; that one has a
        // parent again and is left as it is.
        if (child->isRunning && !child->parentNode) child->setRunning(false);
    }
}

void Node::removeFromParent()
{
    if (parentNode) parentNode->removeChild(this);
}

void Node::setZOrder(int z_)
{
    if (z == z_) return;
    z = z_;
    if (!parentNode) return;
    auto& siblings = parentNode->childNodes;
    auto place = std::find(siblings.begin(), siblings.end(), this);
    // Moves the entry among its siblings directly. Removing and adding the node would call
    // exited() and entered() and give it a new arrival number.
    Ref<Node> self = std::move(*place);
    siblings.erase(place);
    parentNode->insertSorted(std::move(self));
}

void Node::collect(Node& node, std::vector<Ref<Node>>& nodes)
{
    // Parents come before their children, and the references keep nodes alive that a handler
    // removes later.
    nodes.push_back(&node);
    for (const Ref<Node>& child : node.childNodes) collect(*child, nodes);
}

// The whole subtree changes at once; only then the nodes hear of it, and may change the tree again.
void Node::setRunning(bool running)
{
    std::vector<Ref<Node>> nodes;
    collect(*this, nodes);
    for (const Ref<Node>& node : nodes) {
        node->isRunning = running;
        Ticker::update(*node);
    }
    // Entering goes from parent to child, leaving from child to parent.
    if (!running) std::reverse(nodes.begin(), nodes.end());
    for (const Ref<Node>& node : nodes) node->announce();
}

void Node::announce()
{
    // A handler earlier in the round may have changed this node again. If a parent's entered()
    // removes a child not yet told, the child is back to not running and hears neither call.
    if (isAnnounced == isRunning) return;
    isAnnounced = isRunning;
    if (isRunning) entered();
    else exited();
}

Node* Node::find(std::string_view name) const
{
    // Searches level by level, so the match nearest to this node wins, even over a deeper one in
    // an earlier branch. The node itself isn't compared.
    std::vector<const Node*> level{this}, next;
    while (!level.empty()) {
        for (const Node* node : level) {
            for (const Ref<Node>& child : node->childNodes) {
                if (child->nodeName == name) return child;
                if (!child->childNodes.empty()) next.push_back(child);
            }
        }
        level.swap(next);
        next.clear();
    }
    return nullptr;
}

Ref<Node> Node::clone() const
{
    // The copy has no parent. Touch handler, observer, timers and actions aren't carried over by
    // copyTo(), while the flag for taking touches is.
    Ref<Node> copy = emptyCopy();
    copyTo(*copy);
    return copy;
}

void Node::copyTo(Node& copy) const
{
    copy.nodeName = nodeName;
    copy.nodeTag = nodeTag;
    copy.z = z;
    copy.place = place;
    copy.extent = extent;
    copy.anchorShare = anchorShare;
    copy.factorX = factorX;
    copy.factorY = factorY;
    copy.degrees = degrees;
    copy.tintColor = tintColor;
    copy.alpha = alpha;
    copy.isVisible = isVisible;
    copy.isAdditive = isAdditive;
    copy.clipsChildren = clipsChildren;
    copy.takesTouch = takesTouch;
    // A constructor may have added children already, as MapView's does with its content; they
    // would be there twice.
    copy.removeAllChildren();
    for (const Ref<Node>& child : childNodes) copy.addChild(child->clone(), child->z);
    copy.geometryChanged();
}

// --- place

void Node::geometryChanged()
{
    ownKnown = false;
    forgetWorld();
}

void Node::forgetWorld()
{
    // Working out a node's world transform works out its parent's first, so below a stale node
    // nothing is known and the walk can stop. New code must keep to that, or children would stay
    // at an old place.
    if (!worldKnown) return;
    worldKnown = false;
    for (const Ref<Node>& child : childNodes) child->forgetWorld();
}

void Node::setPosition(Vec p)
{
    if (place == p) return;
    place = p;
    geometryChanged();
}

void Node::setSize(Size size)
{
    if (extent == size) return;
    extent = size;
    geometryChanged();
}

void Node::setAnchor(double x, double y)
{
    anchorShare = {x, y};
    geometryChanged();
}

void Node::setScale(double x, double y)
{
    factorX = x;
    factorY = y;
    geometryChanged();
}

void Node::setRotation(double clockwiseDegrees)
{
    degrees = clockwiseDegrees;
    geometryChanged();
}

const Affine& Node::worldTransform() const
{
    if (worldKnown) return world;
    if (!ownKnown) {
        double cosine = 1, sine = 0;
        if (degrees != 0) {
            // Degrees count clockwise, but with y upwards sine and cosine turn the other way,
            // hence the minus.
            const double radians = -degrees * std::numbers::pi / 180;
            cosine = std::cos(radians);
            sine = std::sin(radians);
        }
        own = {cosine * factorX, sine * factorX, -sine * factorY, cosine * factorY, 0, 0};
        // The position says where the anchor lands. With size 100 x 50, anchor 0.5, 0.5, scale 2
        // and position 200, 100, the anchor maps to 100, 50, which leaves a shift of 100, 50.
        const Vec anchor = own.apply({anchorShare.x * extent.width, anchorShare.y * extent.height});
        own.tx = place.x - anchor.x;
        own.ty = place.y - anchor.y;
        ownKnown = true;
    }
    world = parentNode ? parentNode->worldTransform() * own : own;
    worldKnown = true;
    return world;
}

bool Node::covers(Vec point) const
{
    const Affine inverse = worldTransform().inverse();
    // The all-zero inverse would send every point to 0, 0 and could make the node seem to cover
    // the whole screen.
    if (inverse.a * inverse.d == inverse.b * inverse.c) return false;   // squeezed to nothing
    return Rect{0, 0, extent.width, extent.height}.contains(inverse.apply(point));
}

// --- look and touch

void Node::setTint(Color color)
{
    tintColor = color;
}

void Node::setOpacity(int opacity)
{
    alpha = std::clamp(opacity, 0, 255);
}

void Node::onTouch(TouchHandler handler_)
{
    handler = std::move(handler_);
    // Setting a handler also turns touches on; an observer leaves that flag alone.
    takesTouch = true;
}

void Node::observeTouches(TouchHandler observer_)
{
    observer = std::move(observer_);
}

// --- time

Timeline& Node::time()
{
    if (!timeline) timeline = std::make_unique<Timeline>();
    return *timeline;
}

int Node::run(Action action)
{
    const std::shared_ptr<Action::Run> run = action.begin();
    // A negative step means the action isn't finished, and true keeps it on the timeline. The
    // shared run holds the progress between frames, and the plain this is enough since the node
    // owns the timeline.
    const int number = time().add([this, run](double seconds) { return run->step(*this, seconds) < 0; }, true);
    Ticker::update(*this);
    return number;
}

void Node::stop(int actionNumber)
{
    // Actions and timers get their numbers from the same timeline, so one way of cancelling serves
    // both.
    cancelTimer(actionNumber);
}

void Node::stopAllActions()
{
    if (!timeline) return;
    timeline->cancelActions();
    Ticker::update(*this);
}

bool Node::acting() const
{
    return timeline && timeline->acting();
}

int Node::after(double seconds, std::function<void()> function)
{
    auto step = [left = seconds, function = std::move(function)](double passed) mutable {
        left -= passed;
        // Subtracting frame times leaves rounding errors: ten steps of 0.1 from 1.0 leave about
        // 1.4e-16. Without the tolerance the function would come a frame late.
        if (left > 1e-9) return true;
        guarded(function);                              // once, also when it fails
        return false;
    };
    const int number = time().add(std::move(step), false);
    Ticker::update(*this);
    return number;
}

int Node::every(double seconds, std::function<void()> function)
{
    const int number = time().add(repeating(seconds, [function = std::move(function)](double) { function(); }), false);
    Ticker::update(*this);
    return number;
}

int Node::everyFrame(std::function<void(double)> function)
{
    const int number = time().add(repeating(0, std::move(function)), false);
    Ticker::update(*this);
    return number;
}

void Node::cancelTimer(int number)
{
    // Nothing was ever started without a timeline, so cancelling doesn't create one.
    if (!timeline) return;
    timeline->cancel(number);
    Ticker::update(*this);
}

}  // namespace engine
