/*
 * Builds the basic actions: movements, changes of scale, rotation, opacity and tint, waiting, and
 * things done at once. An Action stores only a recipe, and begin() makes a fresh run from it, so
 * one Action can serve several nodes. Timed runs turn the seconds they are given into a share from
 * 0 to 1 and let their subclass apply it to the node. Time left over at the end goes back to the
 * caller, which can hand it to a following action.
 */
#include "engine/action.h"

#include "engine/node.h"

#include <algorithm>
#include <cmath>

namespace engine {

std::unique_ptr<Action::Run> Action::begin() const
{
    return start();
}

namespace action {
namespace {

// Something that goes from its start (share 0) to its end (share 1) in a given time.
class Timed : public Action::Run
{
public:
    explicit Timed(double seconds) : duration(std::max(0.0, seconds)) {}
    double length() const override { return duration; }
    double step(Node& node, double seconds) final
    {
        // The start values are read at the first step, not when the run is made: a run may wait in
        // a sequence while earlier steps still change the node.
        if (!started) begin(node);
        started = true;
        elapsed += seconds;
        // The tolerance lets a sum of frame times that falls short by a rounding error count as
        // the end. A duration of 0 is over at once, so the division below never sees it.
        const bool over = elapsed + 1e-9 >= duration;
        update(node, over ? 1 : elapsed / duration);
        // With a duration of 0.5, 0.4 elapsed and a step of 0.2, update gets exactly 1 and 0.1
        // seconds are returned as unused.
        return over ? std::max(0.0, elapsed - duration) : -1;
    }

protected:
    virtual void begin(Node&) {}
    virtual void update(Node& node, double share) = 0;

private:
    double duration;
    double elapsed = 0;
    bool started = false;
};

// Moves add up: each one shifts the node by its own progress, on top of whatever else has moved it since.
class Move : public Timed
{
public:
    Move(double seconds, Vec way, double height = 0, int jumps = 0)
        : Timed(seconds), way(way), height(height), jumps(jumps) {}

protected:
    void begin(Node& node) override { from = last = node.position(); }
    void update(Node& node, double share) override
    {
        // Whatever moved the node since the last step shifts the starting point too. With a way of
        // 100 from 0, half the time gives 50; if another move then pushes the node to 60, the
        // start becomes 10 and the end 110.
        from = from + (node.position() - last);
        Vec next = from + way * share;
        if (jumps > 0 && share < 1) {
            // Each jump is a parabola that is 0 at both ends and reaches the full height in its
            // middle: with 2 jumps, a share of 0.25 is the top of the first. The hop is part of
            // `last`, so the next step does not take it for a foreign movement.
            const double inJump = std::fmod(share * jumps, 1.0);
            next.y += height * 4 * inJump * (1 - inJump);
        }
        node.setPosition(next);
        last = next;
    }

    Vec way, from, last;

private:
    double height;
    int jumps;
};

// A Move whose way is worked out at the first step, from wherever the node is then.
class MoveTo : public Move
{
public:
    MoveTo(double seconds, Vec target) : Move(seconds, {}), target(target) {}

protected:
    void begin(Node& node) override
    {
        Move::begin(node);
        way = target - from;
    }
    void update(Node& node, double share) override
    {
        // Must be compared before Move::update, which overwrites `last`. If something else has
        // just moved the node, its shift is kept and the node is not forced onto the target.
        const bool alone = node.position() == last;
        Move::update(node, share);
        if (share == 1 && alone) node.setPosition(target);   // without a rounding error
    }

private:
    Vec target;
};

// One or more numbers of a node on their way to a target. `Access` has get(node) and set(node, value).
template <class Value, class Access>
class Change : public Timed
{
public:
    Change(double seconds, Value target, bool relative = false) : Timed(seconds), target(target), relative(relative) {}

protected:
    void begin(Node& node) override
    {
        from = Access::get(node);
        // From here on the target is absolute: turning by 90 from a rotation of 30 aims at 120.
        // Only this run's copy changes, so the next run of the same Action starts from the
        // relative value again.
        if (relative) target = from + target;
    }
    void update(Node& node, double share) override
    {
        // The end sets the target itself, free of rounding. Unlike Move, this ignores changes made
        // by others meanwhile, so of two runs on the same value the later one in a frame wins.
        Access::set(node, share == 1 ? target : from + (target - from) * share);
    }

private:
    Value target, from{};
    bool relative;
};

struct ScaleOf {
    static Vec get(const Node& node) { return {node.scaleX(), node.scaleY()}; }
    static void set(Node& node, Vec scale) { node.setScale(scale.x, scale.y); }
};

struct RotationOf {
    static double get(const Node& node) { return node.rotation(); }
    static void set(Node& node, double degrees) { node.setRotation(degrees); }
};

struct OpacityOf {
    static double get(const Node& node) { return node.opacity(); }
    // The node takes whole numbers. Rounding does not add up over the frames, because each value
    // is computed from the stored start and not from the node.
    static void set(Node& node, double opacity) { node.setOpacity(static_cast<int>(std::lround(opacity))); }
};

class Tint : public Timed
{
public:
    Tint(double seconds, Color target) : Timed(seconds), target(target) {}

protected:
    void begin(Node& node) override { from = node.tint(); }
    void update(Node& node, double share) override
    {
        // For a share from 0 to 1 the result lies between the two channel values, so it fits the
        // byte.
        auto mix = [share](int a, int b) { return static_cast<std::uint8_t>(std::lround(a + (b - a) * share)); };
        node.setTint({mix(from.r, target.r), mix(from.g, target.g), mix(from.b, target.b), mix(from.a, target.a)});
    }

private:
    Color target, from;
};

class Blink : public Timed
{
public:
    Blink(double seconds, int times) : Timed(seconds), times(times) {}

protected:
    void begin(Node& node) override { wasVisible = node.visible(); }
    void update(Node& node, double share) override
    {
        // Each blink is hidden in its first half and visible in its second: with 2 blinks a share
        // of 0.1 hides the node and 0.3 shows it. The end restores the visibility found at the
        // start, so a hidden node stays hidden.
        node.setVisible(share == 1 ? wasVisible : std::fmod(share * times, 1.0) >= 0.5);
    }

private:
    int times;
    bool wasVisible = true;
};

// Leaves no trace on the node, which is why a loop may skip whole rounds of it.
class Delay : public Timed
{
    using Timed::Timed;
    void update(Node&, double) override {}
    bool skippable() const override { return true; }
};

// Done in no time.
class Instant : public Action::Run
{
public:
    explicit Instant(std::function<void(Node&)> function) : function(std::move(function)) {}
    double step(Node& node, double seconds) override
    {
        function(node);
        // Handing back the full time marks the end and lets a following action start within the
        // same frame.
        return seconds;
    }

private:
    std::function<void(Node&)> function;
};

template <class Kind, class... Args>
Action makeAction(Args... args)
{
    // The arguments are captured by value and copied into every run, so nothing may depend on the
    // caller's variables and runs share no state of their own.
    return Action([=] { return std::make_unique<Kind>(args...); });
}

Action instant(std::function<void(Node&)> function)
{
    return makeAction<Instant>(std::move(function));
}

}  // namespace

Action moveTo(double seconds, Vec target) { return makeAction<MoveTo>(seconds, target); }
Action moveBy(double seconds, Vec way) { return makeAction<Move>(seconds, way); }
Action jumpBy(double seconds, Vec way, double height, int jumps) { return makeAction<Move>(seconds, way, height, jumps); }
Action scaleTo(double seconds, double x, double y) { return makeAction<Change<Vec, ScaleOf>>(seconds, Vec{x, y}); }
Action scaleTo(double seconds, double both) { return scaleTo(seconds, both, both); }
Action rotateTo(double seconds, double degrees) { return makeAction<Change<double, RotationOf>>(seconds, degrees); }
Action rotateBy(double seconds, double degrees) { return makeAction<Change<double, RotationOf>>(seconds, degrees, true); }
Action fadeTo(double seconds, int opacity) { return makeAction<Change<double, OpacityOf>>(seconds, double(opacity)); }
Action fadeIn(double seconds) { return fadeTo(seconds, 255); }
Action fadeOut(double seconds) { return fadeTo(seconds, 0); }
Action tintTo(double seconds, Color color) { return makeAction<Tint>(seconds, color); }
Action blink(double seconds, int times) { return makeAction<Blink>(seconds, times); }
Action delay(double seconds) { return makeAction<Delay>(seconds); }
Action call(std::function<void()> function) { return instant([function = std::move(function)](Node&) { function(); }); }
Action show() { return instant([](Node& node) { node.setVisible(true); }); }
Action hide() { return instant([](Node& node) { node.setVisible(false); }); }
Action place(Vec position) { return instant([position](Node& node) { node.setPosition(position); }); }
Action removeSelf() { return instant([](Node& node) { node.removeFromParent(); }); }

}  // namespace action
}  // namespace engine
