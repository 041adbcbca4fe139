#include "engine/ticker.h"

#include "engine/log.h"
#include "engine/node.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

Ticker* present = nullptr;
constexpr double tolerance = 1e-9;   // ten steps of 0.1 make one second

}  // namespace

int Timeline::add(Step step, bool isAction)
{
    auto entry = std::make_unique<Entry>();
    entry->number = ++lastNumber;
    entry->isAction = isAction;
    entry->step = std::move(step);
    entries.push_back(std::move(entry));
    return lastNumber;
}

void Timeline::cancel(int number)
{
    for (auto& entry : entries) {
        if (entry->number == number) entry->over = true;
    }
    sweep();
}

void Timeline::cancelActions()
{
    for (auto& entry : entries) {
        if (entry->isAction) entry->over = true;
    }
    sweep();
}

bool Timeline::acting() const
{
    return std::any_of(entries.begin(), entries.end(), [](auto& entry) { return entry->isAction && !entry->over; });
}

void Timeline::step(double seconds, const std::function<bool()>& goesOn)
{
    if (stepping) return;
    stepping = true;
    const std::size_t count = entries.size();   // what is added meanwhile begins with the next frame
    for (std::size_t i = 0; i < count && goesOn(); ++i) {
        Entry& entry = *entries[i];
        if (entry.over) continue;
        current = &entry;
        bool more = !entry.isAction;                // after an error a timer goes on, an action does not
        guarded([&] { more = entry.step(seconds); });
        if (!more) entry.over = true;
        current = nullptr;
    }
    stepping = false;
    sweep();
}

void Timeline::sweep()
{
    if (stepping) return;
    auto firstOver = std::stable_partition(entries.begin(), entries.end(), [](auto& entry) { return !entry->over; });
    // They go only after the list is in order again: what they held may call back into it.
    std::vector<std::unique_ptr<Entry>> gone(std::make_move_iterator(firstOver), std::make_move_iterator(entries.end()));
    entries.erase(firstOver, entries.end());
}

Timeline::Step repeating(double interval, std::function<void(double)> function)
{
    return [interval, passed = 0.0, function = std::move(function)](double seconds) mutable {
        passed += seconds;
        if (passed + tolerance < interval) return true;
        // A frame longer than several intervals counts once, with the time that passed.
        const double due = interval > 0 ? std::floor((passed + tolerance) / interval) * interval : passed;
        passed -= due;
        function(due);
        return true;
    };
}

Ticker::Ticker()
{
    present = this;
}

Ticker::~Ticker()
{
    if (present == this) present = nullptr;
}

void Ticker::update(Node& node)
{
    const bool wanted = node.isRunning && node.timeline && !node.timeline->empty();
    if (!present || wanted == (node.tickerSlot >= 0)) return;
    if (wanted) {
        node.tickerSlot = static_cast<int>(present->nodes.size());
        present->nodes.push_back(&node);
    } else {
        present->nodes[static_cast<std::size_t>(node.tickerSlot)] = nullptr;
        node.tickerSlot = -1;
    }
}

bool Ticker::interrupted(const Node& node)
{
    return !node.isRunning || (node.timeline && node.timeline->interrupted());
}

void Ticker::step(double seconds)
{
    std::erase(nodes, nullptr);
    for (std::size_t i = 0; i < nodes.size(); ++i) nodes[i]->tickerSlot = static_cast<int>(i);

    std::vector<Ref<Node>> now = std::move(held);   // its memory is used again in the next frame
    now.assign(nodes.begin(), nodes.end());
    for (const Ref<Node>& node : now) {
        if (!node->isRunning || !node->timeline) continue;
        node->timeline->step(seconds, [&node] { return node->isRunning; });
        update(*node);
    }
    now.clear();
    held = std::move(now);
}

}  // namespace engine
