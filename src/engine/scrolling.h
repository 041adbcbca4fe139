#pragma once

#include "engine/node.h"

#include <map>
#include <optional>

// Containers whose content moves under the finger. A drag is never a tap: the touched child hears "cancelled".
namespace engine {

// A window onto an inner container. offset() is the inner container's position; both axes can be switched on.
class ScrollView : public Node
{
public:
    ScrollView();
    Node& inner() const { return *content; }
    void setInnerSize(Size size);                       // never smaller than the view; keeps the top in place
    void setSize(Size size) override;
    using Node::setSize;
    void setDirections(bool horizontal, bool vertical);
    Vec offset() const { return content->position(); }
    void setOffset(Vec offset);                         // clamped to the edges, stops a fling
    void scrollTo(Vec offset, double seconds);
    void scrollToTop() { setOffset({0, extentTop()}); }
    void onBottomReached(std::function<void()> function) { bottomReached = std::move(function); }   // once an arrival
    void exited() override;

protected:
    Ref<Node> emptyCopy() const override { return make<ScrollView>(); }
    void copyTo(Node& copy) const override;
    bool followFinger(const Touch&) override;
    bool wheel(double steps, Vec world) override;
    double extentTop() const { return size().height - content->size().height; }

private:
    friend class ListView;
    Vec clamped(Vec offset) const;
    bool canMove(Vec way) const;                        // one step that way would show more
    void moveTo(Vec offset);                            // clamped, and reported
    void tick(double seconds);
    void wake();

    Ref<Node> content;
    Size wanted;                                        // of the inner container, when larger than the view
    bool horizontal = false, vertical = true;
    std::function<void()> bottomReached;
    bool atBottom = false;                              // the arrival was reported
    int finger = -1;                                    // the one that is followed; none: -1
    bool dragging = false;
    Vec last;                                           // its last place, in this view's points
    Vec speed, dragged;                                 // of the fling; how far the finger drew it since the last frame
    Vec from, target;                                   // of scrollTo
    double passed = 0, duration = 0;
    int timer = 0;
};

// Rows below each other, of different and changing height. Each is scaled as a whole until it is as wide as the list, so
// whatever was put together in points of a layout keeps together on every screen.
class ListView : public ScrollView
{
public:
    void append(Ref<Node> item);
    void insert(std::size_t index, Ref<Node> item);     // past the end: append
    void remove(Node* item);
    void replace(Node* old, Ref<Node> item);
    void clear();                                       // keeps the offset for a rebuild in the same frame
    std::size_t count() const { return rows.size(); }
    Node* item(std::size_t index) const;                // none: nullptr
    int indexOf(const Node* item) const;                // none: -1
    const std::vector<Ref<Node>>& items() const { return rows; }
    void setMargin(double points);
    double margin() const { return gap; }
    void showItem(std::size_t index, double seconds = 0);
    void arrange();                                     // at once; otherwise before the next frame is drawn

    // The layout's first row, taken out and kept as the template of all rows.
    Ref<Node> takeTemplate(std::string_view name);

protected:
    Ref<Node> emptyCopy() const override { return make<ListView>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;

private:
    void fit(Node& row) const;
    std::vector<double> heights() const;
    std::vector<Ref<Node>> rows;
    double gap = 0;
};

// Pages side by side; one shows at a time.
class PageView : public Node
{
public:
    PageView();
    void addPage(Ref<Node> page);
    int pageCount() const;
    int page() const { return current; }
    void showPage(int index, double seconds = 0.25);    // clamped
    const std::vector<Ref<Node>>& pages() const { return pageNodes; }
    void onTurned(std::function<void(int)> function) { turned = std::move(function); }   // after every change of page()
    void exited() override;
    void setSize(Size size) override;
    using Node::setSize;

protected:
    Ref<Node> emptyCopy() const override { return make<PageView>(); }
    void copyTo(Node& copy) const override;
    bool followFinger(const Touch&) override;

private:
    void arrange();
    Ref<Node> strip;
    std::vector<Ref<Node>> pageNodes;
    int current = 0;
    int finger = -1;
    bool dragging = false;
    double grabbed = 0;                                 // the strip's place when the finger came down
    std::function<void(int)> turned;
};

// A map under the fingers: pan, pinch about the fingers' centre, wheel on the desktop. The content never leaves a gap
// at its edge. A second finger takes the touch from whatever the first one held: from then on it is no tap.
class MapView : public Node
{
public:
    MapView();
    Node& inner() const { return *content; }            // its size is the map's
    void setZoomLimits(double smallest, double largest);
    double zoom() const { return content->scaleX(); }
    void setZoom(double zoom, Vec fixedWorldPoint);
    void setOffset(Vec offset);                         // the inner node's position; clamped
    Vec offset() const { return content->position(); }
    void animateTo(Vec mapPoint, double zoom, double seconds, std::function<void()> done = {});   // brings it to the centre
    Vec mapPointAt(Vec world) const { return content->toLocal(world); }
    Rect visibleMap() const;
    void onChanged(std::function<void()> function) { changed = std::move(function); }             // after every move and zoom
    bool moving() const;                                // a finger drags it, or it glides
    void setLocked(bool locked) { isLocked = locked; }  // fingers do not move it
    void setDragThreshold(double points) { threshold = points; }   // a finger that strays less is a tap
    void exited() override;
    void setSize(Size size) override;
    using Node::setSize;

protected:
    Ref<Node> emptyCopy() const override { return make<MapView>(); }
    void copyTo(Node& copy) const override;
    bool followFinger(const Touch&) override;
    bool wheel(double steps, Vec world) override;

private:
    double allowed(double zoom) const;
    void place(Vec offset, double zoom);                // clamped, and reported
    void tick(double seconds);
    void wake();

    struct Flight {                                     // of animateTo
        Vec fromCentre, toCentre;                       // map points
        double fromZoom = 1, toZoom = 1, passed = 0, seconds = 0;
        std::function<void()> done;
    };

    Ref<Node> content;
    double least = 0.1, most = 4;
    double threshold = 10;
    bool isLocked = false;
    std::function<void()> changed;
    std::map<int, Vec> fingers;                         // in this view's points
    bool dragging = false;
    Vec speed, dragged;                                 // as in ScrollView
    std::optional<Flight> flight;
    int timer = 0;
};

}  // namespace engine
