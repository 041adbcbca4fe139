/*
 * Simulates a finger on the running scene, driven by a seeded generator. tap() collects the nodes
 * that would really receive a touch, draws a few, and touches the one tapped least so far, so a
 * walk spreads out instead of circling among the same buttons. It counts by name in known and
 * keeps the order in walk, while drag() leaves no trace in either.
 */
#pragma once

#include "engine/app.h"
#include "engine/touchDispatcher.h"
#include "engine/widgets.h"

#include <map>
#include <random>
#include <string>
#include <vector>

// A finger that taps whatever can be tapped, and rather what it knows least.
class RandomTaps
{
public:
    explicit RandomTaps(int seed) : dice(static_cast<unsigned>(seed)) {}

    // Gives 0 to sides - 1; sides must be above 0. The standard fixes the sequence of mt19937, so
    // a seed gives the same rolls everywhere.
    int roll(int sides) { return static_cast<int>(dice() % static_cast<unsigned>(sides)); }

    void tap(engine::App& app)
    {
        std::vector<Place> places;
        collect(app, *app.runningScene(), places);
        if (places.empty()) return;
        Place chosen = places[static_cast<std::size_t>(roll(static_cast<int>(places.size())))];
        // Three rivals are drawn, and one wins only if it was tapped less often: against a count
        // of 2, a rival with 1 replaces the choice and one with 2 doesn't.
        for (int i = 0; i < 3; ++i) {
            const Place& other = places[static_cast<std::size_t>(roll(static_cast<int>(places.size())))];
            if (known[other.name] < known[chosen.name]) chosen = other;
        }
        ++known[chosen.name];
        walk.push_back(chosen.name);
        // One time in six it taps twice, with no time passing in between.
        for (int taps = roll(6) == 0 ? 2 : 1; taps > 0; --taps) {
            app.touch(0, engine::TouchPhase::began, chosen.point);
            app.touch(0, engine::TouchPhase::ended, chosen.point);
        }
    }

    void drag(engine::App& app)
    {
        const engine::Vec from = anywhere(app), to = anywhere(app);
        app.touch(0, engine::TouchPhase::began, from);
        // A stop halfway gives the drag two moves, not a single jump.
        app.touch(0, engine::TouchPhase::moved, {(from.x + to.x) / 2, (from.y + to.y) / 2});
        app.touch(0, engine::TouchPhase::moved, to);
        app.touch(0, engine::TouchPhase::ended, to);
    }

    std::vector<std::string> walk;                  // what it tapped

private:
    struct Place { std::string name; engine::Vec point; };

    engine::Vec anywhere(const engine::App& app)
    {
        const auto [width, height] = app.visibleSize();
        // Half a unit more aims at the middle of a pixel. Braces evaluate from left to right, so x
        // is always rolled before y.
        return {roll(static_cast<int>(width)) + 0.5, roll(static_cast<int>(height)) + 0.5};
    }

    static void collect(const engine::App& app, const engine::Node& node, std::vector<Place>& places)
    {
        if (!node.visible()) return;
        // The hit test at the centre leaves out nodes covered by something else. Logging out is
        // barred because it would end the walk.
        if (node.name() != "Button_logout" && node.touchEnabled() && (node.touchHandler() || dynamic_cast<const engine::Button*>(&node))
            && engine::TouchDispatcher::hit(app.runningScene(), node.centre()) == &node) {
            // The parent's name tells apart equal names in different panels; equal rows of a list
            // still share one count.
            places.push_back({(node.parent() ? node.parent()->name() : "") + "/" + node.name(), node.centre()});
        }
        for (const engine::Ref<engine::Node>& child : node.children()) collect(app, *child, places);
    }

    std::mt19937 dice;
    std::map<std::string, int> known;               // taps by place
};
