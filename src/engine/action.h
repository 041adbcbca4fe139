#pragma once

#include "engine/geometry.h"

#include <functional>
#include <initializer_list>
#include <memory>
#include <vector>

namespace engine {

class Node;

// What a node does over time. An Action is a value that describes it; node->run(action) starts a run of its own, which
// dies with the node. Two relative moves that run at once add up.
class Action
{
public:
    class Run;
    using Start = std::function<std::unique_ptr<Run>()>;

    Action(Start start) : start(std::move(start)) {}
    std::unique_ptr<Run> begin() const;

private:
    Start start;
};

// One run of an action on one node.
class Action::Run
{
public:
    virtual ~Run() = default;
    // Advances by `seconds`; returns the seconds that it did not need once it has ended, a negative number while it runs.
    virtual double step(Node& node, double seconds) = 0;
    // How long it takes from start to end; what never ends or ends at once: 0.
    virtual double length() const { return 0; }
    // Only its last round shows, so a loop may leave out whole rounds, as after a night's sleep of the device.
    virtual bool skippable() const { return false; }
};

namespace action {

Action moveTo(double seconds, Vec target);
Action moveBy(double seconds, Vec way);
Action jumpBy(double seconds, Vec way, double height, int jumps);
Action scaleTo(double seconds, double x, double y);
Action scaleTo(double seconds, double both);
Action rotateTo(double seconds, double degrees);
Action rotateBy(double seconds, double degrees);
Action fadeTo(double seconds, int opacity);
Action fadeIn(double seconds);
Action fadeOut(double seconds);
Action tintTo(double seconds, Color color);
Action blink(double seconds, int times);
Action delay(double seconds);
Action call(std::function<void()> function);
Action show();
Action hide();
Action place(Vec position);
Action removeSelf();
Action easeOut(Action inner, double rate = 2);   // fast first, settling softly

Action sequence(std::vector<Action> steps);
Action together(std::vector<Action> parts);
Action repeat(Action inner, int times);
Action forever(Action inner);

}  // namespace action
}  // namespace engine
