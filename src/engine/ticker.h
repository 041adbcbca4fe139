#pragma once

#include "engine/object.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

class Node;

// The timers and actions of one node or of the app. Anything may be added, cancelled or removed from within any of them.
class Timeline
{
public:
    using Step = std::function<bool(double seconds)>;      // false: over
    int add(Step step, bool isAction);
    void cancel(int number);
    void cancelActions();
    bool acting() const;
    bool empty() const { return entries.empty(); }
    bool interrupted() const { return current && current->over; }   // the entry that runs now was cancelled meanwhile

    // `goesOn` is asked before each entry: a node that left the screen stops at once.
    void step(double seconds, const std::function<bool()>& goesOn);

private:
    struct Entry {
        int number = 0;
        bool isAction = false;
        bool over = false;
        Step step;
    };
    void sweep();
    std::vector<std::unique_ptr<Entry>> entries;
    Entry* current = nullptr;
    int lastNumber = 0;
    bool stepping = false;
};

// A timer's step: calls after each `interval` (0: each frame); `function` gets the seconds since its last call.
Timeline::Step repeating(double interval, std::function<void(double)> function);

// Steps the running nodes that have timers or actions.
class Ticker
{
public:
    Ticker();
    ~Ticker();
    void step(double seconds);

    static void update(Node& node);                        // after its timeline or its place on the screen changed
    static bool interrupted(const Node& node);             // its present action was stopped, or it left the screen

private:
    std::vector<Node*> nodes;                              // in the order they began; none where one has left
    std::vector<Ref<Node>> held;
};

}  // namespace engine
