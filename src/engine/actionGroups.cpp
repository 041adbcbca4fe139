/*
 * Combines actions into sequences, parallel groups, loops and eased runs, which are themselves
 * actions and can be nested. Each group steps its inner runs and relies on their result: negative
 * means still running, otherwise it is the unused time. That time is passed on, so a chain does
 * not lose a fraction of a frame at each joint. After a step that may have stopped the action, the
 * groups ask Ticker::interrupted before going on.
 */
#include "engine/action.h"
#include "engine/ticker.h"

#include <algorithm>
#include <cmath>
#include <numeric>

// Actions made of actions. A step may stop its own action or take the node off the screen: then nothing follows.
namespace engine::action {
namespace {

class Sequence : public Action::Run
{
public:
    explicit Sequence(const std::vector<Action>& steps)
    {
        // The runs are all made up front, but Timed ones read the node only at their first step,
        // when their turn has come.
        for (const Action& step : steps) runs.push_back(step.begin());
    }
    double length() const override
    {
        return std::accumulate(runs.begin(), runs.end(), 0.0, [](double sum, auto& run) { return sum + run->length(); });
    }
    bool skippable() const override
    {
        return std::ranges::all_of(runs, [](auto& run) { return run->skippable(); });
    }
    double step(Node& node, double seconds) override
    {
        while (next < runs.size()) {
            // With steps of 0.3 and 0.5 seconds, a first call with 0.4 ends the first step and
            // gives the second the remaining 0.1. An empty sequence returns its time untouched.
            seconds = runs[next]->step(node, seconds);
            if (seconds < 0) return -1;
            ++next;
            if (next < runs.size() && Ticker::interrupted(node)) return -1;
        }
        return seconds;
    }

private:
    std::vector<std::unique_ptr<Action::Run>> runs;
    std::size_t next = 0;
};

class Together : public Action::Run
{
public:
    explicit Together(const std::vector<Action>& parts)
    {
        for (const Action& part : parts) runs.push_back({part.begin(), false});
    }
    double length() const override
    {
        double longest = 0;
        for (const Part& part : runs) longest = std::max(longest, part.run->length());
        return longest;
    }
    double step(Node& node, double seconds) override
    {
        double unused = seconds;
        for (Part& part : runs) {
            // A part that has ended must not be stepped again: an instant one would call its
            // function once more.
            if (part.over) continue;
            const double left = part.run->step(node, seconds);
            part.over = left >= 0;
            // The smallest rest counts: parts of 0.3 and 0.5 seconds stepped by 0.6 leave 0.1. One
            // part still running makes the result negative and keeps the group going.
            unused = std::min(unused, left);
            if (Ticker::interrupted(node)) return -1;
        }
        return unused;
    }

private:
    struct Part {
        std::unique_ptr<Action::Run> run;
        bool over;
    };
    std::vector<Part> runs;
};

class Repeat : public Action::Run
{
public:
    Repeat(const Action& inner, int times) : inner(inner), run(inner.begin()), times(times) {}
    double length() const override { return times > 0 ? times * run->length() : 0; }
    double step(Node& node, double seconds) override
    {
        while (times != 0) {
            const double left = run->step(node, seconds);
            if (left < 0) return -1;
            if (times > 0 && --times == 0) return left;
            // Each round gets a new run, which reads its start values afresh, so a relative turn
            // continues from where the last round ended.
            run = inner.begin();
            // What takes no time runs once a frame, else it would never let go.
            if (Ticker::interrupted(node) || left >= seconds) return -1;
            // Only an endless loop may drop whole rounds, since a counted one has to count them.
            // With rounds of 2 seconds and 7 left over, 1 second goes on. The length is checked
            // because fmod by 0 gives no number.
            seconds = times < 0 && run->skippable() && run->length() > 0 ? std::fmod(left, run->length()) : left;
        }
        return seconds;
    }

private:
    Action inner;
    std::unique_ptr<Action::Run> run;
    int times;   // negative: for ever
};

class EaseOut : public Action::Run
{
public:
    EaseOut(const Action& inner, double rate) : run(inner.begin()), rate(rate), duration(run->length()) {}
    double length() const override { return duration; }
    double step(Node& node, double seconds) override
    {
        elapsed += seconds;
        if (elapsed + 1e-9 >= duration) {
            // Gives the inner run the rest of its own time, with a little extra so that rounding
            // cannot keep it short of its end. The unused time comes from `elapsed`, as the inner
            // clock runs at another pace.
            const double left = run->step(node, duration - given + 1e-9);
            return left < 0 ? -1 : std::max(0.0, elapsed - duration);
        }
        // With a duration of 1 and a rate of 2, half the time makes 1 - 0.25 = 0.75 due, so the
        // inner run is already three quarters through.
        const double due = duration * (1 - std::pow(1 - elapsed / duration, rate));
        run->step(node, due - given);
        given = due;
        return -1;
    }

private:
    // Must stay declared before `duration`, whose initializer asks this run for its length.
    std::unique_ptr<Action::Run> run;
    double rate, duration;
    double elapsed = 0, given = 0;   // `given`: the inner action's own time
};

}  // namespace

Action sequence(std::vector<Action> steps)
{
    return Action([steps = std::move(steps)] { return std::make_unique<Sequence>(steps); });
}

Action together(std::vector<Action> parts)
{
    return Action([parts = std::move(parts)] { return std::make_unique<Together>(parts); });
}

Action repeat(Action inner, int times)
{
    // Negative counts are cut to 0 because Repeat takes a negative one as endless.
    return Action([inner = std::move(inner), times] { return std::make_unique<Repeat>(inner, std::max(0, times)); });
}

Action forever(Action inner)
{
    return Action([inner = std::move(inner)] { return std::make_unique<Repeat>(inner, -1); });
}

Action easeOut(Action inner, double rate)
{
    return Action([inner = std::move(inner), rate] { return std::make_unique<EaseOut>(inner, rate); });
}

}  // namespace engine::action
