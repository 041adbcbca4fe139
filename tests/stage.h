/*
 * Runs an engine scene headless, so that tests can place widgets on it, send them touches and move
 * time by hand. The constructor hands the root node to the app and takes one step, so a test
 * starts with a scene that already runs.
 */
#pragma once

#include "engine/app.h"
#include "engine/touchDispatcher.h"
#include "engine/widgets.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

// A running scene without a display, for tests of the engine: put widgets on it, touch them, step time.
class Stage : public testing::Test
{
protected:
    using Phase = engine::TouchPhase;

    Stage()
    {
        app.runScene(root);
        step();
    }
    void step(double seconds = 1.0 / 30) { app.step(seconds); }
    template <class T> engine::Ref<T> add(engine::Ref<T> node, engine::Rect place, engine::Node* parent = nullptr)
    {
        // With the anchor at 0, 0 the rectangle's x and y give the node's corner, not its middle.
        node->setAnchor(0, 0);
        node->setPosition(place.x, place.y);
        node->setSize(place.width, place.height);
        (parent ? parent : root.get())->addChild(node);
        return node;
    }
    void finger(Phase phase, engine::Vec point, int number = 0) { app.touch(number, phase, point); }
    void tap(engine::Vec point)             // never the second of a double tap
    {
        using Dispatcher = engine::TouchDispatcher;
        // If the last tap would claim this touch as its second half, time first moves on by the
        // span of a double tap.
        if (Dispatcher::present().belongsToLastTap(Dispatcher::hit(root, point), point, app.now())) step(Dispatcher::doubleTapSeconds);
        finger(Phase::began, point);
        finger(Phase::ended, point);
    }
    void drag(engine::Vec from, engine::Vec to)
    {
        finger(Phase::began, from);
        finger(Phase::moved, to);
        finger(Phase::ended, to);
    }
    // Writes down what a node hears: "began ended".
    void record(engine::Node& node, std::string& heard)
    {
        // The handler keeps a reference, so the string must live as long as the node can be
        // touched.
        node.onTouch([&heard](const engine::Touch& touch) { heard += nameOf(touch.phase); });
    }
    static std::string nameOf(Phase phase)
    {
        // Indexed by the phase's number, so the order here must follow engine::TouchPhase. The
        // trailing space separates the words that record() strings together.
        static const char* const names[] = {"began ", "moved ", "ended ", "cancelled "};
        return names[static_cast<int>(phase)];
    }

    // Built before root and destroyed after it, so nodes exist only while there is an app.
    engine::App app{{.headless = true, .resourceFolder = RESOURCE_FOLDER}};
    engine::Ref<engine::Node> root = engine::make<engine::Node>();
};
