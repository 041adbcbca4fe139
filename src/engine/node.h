#pragma once

#include "engine/action.h"
#include "engine/geometry.h"
#include "engine/object.h"
#include "engine/touch.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace engine {

class Renderer;
class Node;
class Timeline;

// Reports a widget that a layout lacks and gives a stand-in, so a faulty layout never breaks its screen.
void reportMissing(const Node& parent, std::string_view name, const char* kind);

// An element of the scene: a place, a look and children. Also the plain container of layouts.
// Containers have their anchor at the lower left corner; what shows something itself (images, labels, buttons, bars)
// has it in its middle.
class Node : public Object
{
public:
    Node();
    ~Node() override;

    // --- tree. Removing detaches at once; the node lives on until its last Ref goes.
    void addChild(Ref<Node> child, int z = 0);
    void removeChild(Node* child);
    void removeAllChildren();
    void removeFromParent();
    Node* parent() const { return parentNode; }
    const std::vector<Ref<Node>>& children() const;   // in draw order: by z, ties in the order added
    void setZOrder(int z);
    int zOrder() const { return z; }
    bool running() const { return isRunning; }          // part of the tree that is on the screen

    const std::string& name() const { return nodeName; }
    void setName(std::string name) { nodeName = std::move(name); }
    int tag() const { return nodeTag; }
    void setTag(int tag) { nodeTag = tag; }
    Node* find(std::string_view name) const;            // first below this node, by depth; none: nullptr
    template <class T = Node> T* find(std::string_view name) const { return dynamic_cast<T*>(find(name)); }
    template <class T = Node> T& get(std::string_view name)   // never fails: a missing widget is reported and stood in for
    {
        if (T* found = dynamic_cast<T*>(find(name))) return *found;
        reportMissing(*this, name, typeid(T).name());
        Ref<T> standIn = make<T>();
        standIns.push_back(standIn);
        return *standIn;
    }

    // A deep copy of the subtree (look, names, tags, children), without handlers, timers and actions.
    Ref<Node> clone() const;
    template <class T> Ref<T> cloneAs() const { return Ref<T>(dynamic_cast<T*>(clone().get())); }

    // --- place. The position is the anchor's place in the parent; the anchor is a share of the size.
    Vec position() const { return place; }
    void setPosition(Vec p);
    void setPosition(double x, double y) { setPosition(Vec{x, y}); }
    Size size() const { return extent; }
    virtual void setSize(Size size);
    void setSize(double width, double height) { setSize(Size{width, height}); }
    Vec anchor() const { return anchorShare; }
    void setAnchor(double x, double y);
    double scaleX() const { return factorX; }
    double scaleY() const { return factorY; }
    void setScale(double both) { setScale(both, both); }
    void setScale(double x, double y);                  // negative mirrors
    double rotation() const { return degrees; }
    void setRotation(double clockwiseDegrees);
    const Affine& worldTransform() const;               // from this node's points to world points
    Vec toWorld(Vec local) const { return worldTransform().apply(local); }
    Vec toLocal(Vec world) const { return worldTransform().inverse().apply(world); }
    Vec centre() const { return toWorld({extent.width / 2, extent.height / 2}); }   // in world points
    virtual bool covers(Vec world) const;               // the point lies in the node's box

    // --- look. Tint and opacity apply to the whole subtree.
    bool visible() const { return isVisible; }
    void setVisible(bool visible) { isVisible = visible; }
    Color tint() const { return tintColor; }
    void setTint(Color color);
    int opacity() const { return alpha; }
    void setOpacity(int opacity);                       // 0 to 255, clamped
    void setAdditive(bool additive) { isAdditive = additive; }   // light: source one, destination one
    bool additive() const { return isAdditive; }
    void setClipping(bool clips) { clipsChildren = clips; }      // children are cut at this node's box
    bool clipping() const { return clipsChildren; }

    // --- touch
    void onTouch(TouchHandler handler);                 // replaces the handler and switches touch on
    const TouchHandler& touchHandler() const { return handler; }
    void setTouchEnabled(bool enabled) { takesTouch = enabled; }   // off, one with a handler still covers what lies below
    bool touchEnabled() const { return takesTouch; }
    void observeTouches(TouchHandler observer);         // hears every finger and swallows none, while on the screen

    // --- time: everything runs only while the node is on the screen, on the clock that App steps
    int run(Action action);                             // returns a number for stop()
    void stop(int actionNumber);
    void stopAllActions();
    bool acting() const;
    int after(double seconds, std::function<void()> function);
    int every(double seconds, std::function<void()> function);
    int everyFrame(std::function<void(double)> function);
    void cancelTimer(int number);

    // --- called when the node comes onto the running scene or leaves it
    virtual void entered() {}
    virtual void exited() {}

protected:
    virtual Ref<Node> emptyCopy() const { return make<Node>(); }   // each widget class: a new one of its own class
    // Each widget class: base call, then its own fields. The base also replaces the copy's children by copies of ours,
    // so a widget finds its own parts in them by counterpart().
    virtual void copyTo(Node& copy) const;
    template <class T> T* counterpart(const Node& copy, const Ref<T>& part) const
    {
        for (std::size_t i = 0; i < childNodes.size() && i < copy.childNodes.size(); ++i) {
            if (childNodes[i].get() == part.get()) return dynamic_cast<T*>(copy.childNodes[i].get());
        }
        return nullptr;
    }
    virtual void draw(Renderer&) {}                     // own picture, below the children
    virtual void touched(const Touch& touch);           // the finger this node holds; calls the handler
    // Hears every finger that came down inside this node, before the child that holds it. A scrolling container answers
    // true once it wants the finger for itself: the child hears "cancelled", and all its other fingers come along.
    virtual bool followFinger(const Touch&) { return false; }
    virtual bool wheel(double /*steps*/, Vec /*world*/) { return false; }   // true: used, the parents don't get it
    void geometryChanged();

private:
    friend class Renderer;
    friend class TouchDispatcher;
    friend class App;
    friend class Ticker;
    void insertSorted(Ref<Node> child);
    void setRunning(bool running);
    static void collect(Node& node, std::vector<Ref<Node>>& nodes);
    void announce();
    Timeline& time();

    void forgetWorld();

    // What every frame reads of every node stands together: a busy screen has more nodes than the processor's caches hold.
    bool isVisible = true, isAdditive = false, clipsChildren = false, takesTouch = false;
    Color tintColor;
    int alpha = 255;
    bool isRunning = false;
    bool isAnnounced = false;                           // entered() was called, exited() not yet
    mutable bool ownKnown = false;
    mutable bool worldKnown = false;                    // when it isn't, it isn't known of any node below either
    std::vector<Ref<Node>> childNodes;
    Node* parentNode = nullptr;
    Size extent;
    mutable Affine world;                               // to world points

    mutable Affine own;                                 // to the parent's points
    Vec place;
    Vec anchorShare;
    double factorX = 1, factorY = 1, degrees = 0;
    std::unique_ptr<Timeline> timeline;
    int tickerSlot = -1;
    int z = 0;
    unsigned arrival = 0, lastArrival = 0;              // the order added, among the siblings
    int nodeTag = 0;
    std::string nodeName;
    std::vector<Ref<Node>> standIns;
    TouchHandler handler;
    TouchHandler observer;
};

}  // namespace engine
