/*
 * Checks the tree of nodes and its clock: transforms, draw order, cloning, actions, timers and
 * what happens when callbacks remove nodes or throw. A headless app runs a root node, tests hang
 * nodes below it, and time passes only when a test calls step() or steps(), so each result can be
 * worked out beforehand. One fixture serves two suite names, one for the tree and one for time.
 */
#include "engine/app.h"
#include "engine/log.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

struct Scene : testing::Test {
    Scene()
    {
        app.runScene(root);
        app.step(0);
    }
    // Advances in equal frames. The small margin is there for rounding: ten times 0.1 adds up to
    // slightly less than 1, and without it steps(1) would run an eleventh frame.
    void steps(double seconds, double each = 0.1)
    {
        for (double passed = 0; passed + 1e-6 < seconds; passed += each) app.step(each);
    }
    // Without a parent the node goes below the root, so root must not be null then.
    Ref<Node> add(Node* parent = nullptr, int z = 0)
    {
        Ref<Node> node = make<Node>();
        (parent ? parent : root.get())->addChild(node, z);
        return node;
    }
    App app{{.headless = true}};
    Ref<Node> root = make<Node>();
};

void expectNear(Vec is, Vec wanted, double tolerance = 1e-9)
{
    EXPECT_NEAR(is.x, wanted.x, tolerance);
    EXPECT_NEAR(is.y, wanted.y, tolerance);
}

using NodeTree = Scene;
using NodeTime = Scene;

}  // namespace

TEST_F(NodeTree, TransformsThroughRotationAndUnevenScale)
{
    root->setPosition(100, 50);
    root->setScale(2, 1);
    Ref<Node> child = add();
    child->setSize(10, 20);
    child->setAnchor(0.5, 0.5);
    child->setPosition(30, 0);
    child->setRotation(90);   // clockwise: its right points down
    // The root doubles x only: 100 + 2 * 30 = 160.
    expectNear(child->centre(), {160, 50});
    expectNear(child->toWorld({10, 10}), {160, 45});
    // The top middle lies 10 above the centre. Turned clockwise that points right, and the root's
    // scale makes it 20. So the child covers 20 points to each side of its centre but only 5 up
    // and down.
    expectNear(child->toWorld({5, 20}), {180, 50});
    expectNear(child->toLocal(child->toWorld({3, 4})), {3, 4});
    EXPECT_TRUE(child->covers({175, 50}));
    EXPECT_FALSE(child->covers({160, 56}));

    // -3000000 + 2 * 1500000.25 leaves 0.5; the fraction must survive the cancelling of such large
    // numbers.
    root->setPosition(-3e6, 0);   // a far corner of the kingdom map
    child->setPosition(1.5e6 + 0.25, 0);
    expectNear(child->centre(), {0.5, 0});

    // A scale of 0 has no inverse, so no point can be traced back into the node, not even its
    // centre.
    child->setScale(0);
    EXPECT_FALSE(child->covers(child->centre()));
}

TEST_F(NodeTree, KeepsDrawOrderByZThenByArrival)
{
    Ref<Node> a = add(), b = add(), below = add(nullptr, -1), c = add();
    EXPECT_THAT(root->children(), testing::ElementsAre(below, a, b, c));
    a->setZOrder(5);
    EXPECT_THAT(root->children(), testing::ElementsAre(below, b, c, a));
    // Back at 0 it stands before b again: equal z goes by when a node was added, not by when its z
    // last changed.
    a->setZOrder(0);
    EXPECT_THAT(root->children(), testing::ElementsAre(below, a, b, c));
}

TEST_F(NodeTree, ClonesTheLookWithoutHandlersAndTimers)
{
    Ref<Node> row = add(), name = add(row, 3);
    row->setPosition(5, 6);
    name->setName("Label_name");
    name->setTag(7);
    // Beyond the range, and held at 255.
    name->setOpacity(300);
    int calls = 0;
    name->every(0.1, [&] { ++calls; });
    name->onTouch([&](const Touch&) { ++calls; });

    Ref<Node> copy = row->clone();
    // The original leaves the screen, so any call counted from here on would come from the copy.
    row->removeFromParent();
    root->addChild(copy);
    steps(1);
    Node* part = copy->find("Label_name");
    ASSERT_TRUE(part);
    EXPECT_EQ(part->tag(), 7);
    EXPECT_EQ(part->zOrder(), 3);
    EXPECT_EQ(part->opacity(), 255);
    EXPECT_EQ(copy->position(), (Vec{5, 6}));
    EXPECT_FALSE(part->touchHandler());
    EXPECT_EQ(calls, 0);
}

// Screens close themselves, others and the whole scene from anywhere.
TEST_F(NodeTree, SurvivesRemovalDuringAnyCallback)
{
    // Counts entries less exits: 1 while on the screen, 0 otherwise. A node entered or left twice
    // would show as another number.
    struct Screen : Node {
        std::function<void()> onEnter, onExit;
        int entries = 0;
        void entered() override { ++entries; if (onEnter) onEnter(); }
        void exited() override { --entries; if (onExit) onExit(); }
    };
    Ref<Screen> first = make<Screen>(), second = make<Screen>(), guest = make<Screen>();
    first->addChild(second);
    // Runs while the root is still bringing first and its children onto the screen. The child
    // thrown out must not be left entered, and the new one must be entered exactly once.
    first->onEnter = [&] { first->removeAllChildren(); first->addChild(guest); };
    root->addChild(first);
    EXPECT_EQ(second->entries, 0);
    EXPECT_EQ(guest->entries, 1);
    // Empties the root while first is already being removed from it, so the removal meets itself
    // halfway.
    guest->onExit = [&] { root->removeAllChildren(); };
    first->removeFromParent();
    EXPECT_EQ(guest->entries, 0);

    int later = 0;
    Node* closing = add().get();
    Node* neighbour = add().get();
    closing->after(0.1, [&, closing] {
        neighbour->removeFromParent();
        closing->removeFromParent();   // the last reference: the frame holds on to it
        closing->setName("still here");
        closing->after(0, [&] { ++later; });
    });
    // The first frame of 0.1 already fires the timer above. This action and the neighbour's
    // callback are due in that same frame, so they stay silent only if the timer comes first and
    // the frame then skips those who have left.
    closing->run(action::call([&] { ++later; }));
    neighbour->everyFrame([&](double) { ++later; });
    steps(0.3);
    EXPECT_EQ(later, 0) << "who has left the screen does nothing more";

    Node* acting = add().get();
    // The first step stops the sequence it is part of, and the second must not follow.
    acting->run(action::sequence({action::call([&, acting] { acting->stopAllActions(); }),
                                  action::call([&] { ++later; })}));
    acting->everyFrame([&](double) { app.runScene(make<Node>()); });
    // Now the app alone holds the old scene, which is replaced from inside one of its own
    // callbacks.
    root = nullptr;
    steps(0.3);
    EXPECT_EQ(later, 0);
}

TEST_F(NodeTime, AddsUpMovesThatRunAtOnce)
{
    Ref<Node> node = add();
    node->setPosition(10, 10);
    node->run(action::moveBy(1, {100, 0}));
    // At its end a jump has no height left and adds just its 50 upwards: halfway through the move
    // the node is at 10 + 50, 10 + 50. Had each action set the position outright, one would have
    // undone the other.
    node->run(action::jumpBy(0.5, {0, 50}, 30, 2));
    steps(0.5);
    expectNear(node->position(), {60, 60});
    steps(0.6);
    expectNear(node->position(), {110, 60});
    EXPECT_FALSE(node->acting());
}

TEST_F(NodeTime, RunsActionsInTheirOrderAndTime)
{
    Ref<Node> node = add();
    std::vector<std::string> log;
    auto note = [&](std::string what) { return action::call([&log, what] { log.push_back(what); }); };
    using namespace action;
    node->run(sequence({delay(0.25), note("a"), together({fadeTo(0.5, 100), scaleTo(0.25, 2, -1)}), note("b"),
                        repeat(sequence({delay(0.1), note("c")}), 2), easeOut(moveTo(1, {8, 0})), note("d")}));
    // A loop of something that takes no time runs once a frame, not endlessly within one.
    node->run(forever(note("x")));
    app.step(0.5);
    EXPECT_EQ(node->scaleY(), -1);
    EXPECT_EQ(log, (std::vector<std::string>{"a", "x"}));
    log.clear();
    // Time left over passes on to the next action. The fade ends at 0.75 s, the two short delays
    // at 0.85 and 0.95, and the move gets the last 0.05 s of this frame.
    app.step(0.5);
    EXPECT_EQ(node->opacity(), 100);
    EXPECT_EQ(log, (std::vector<std::string>{"b", "c", "c", "x"}));
    app.step(0.45);
    // Halfway through its second; an even move would be at 4.
    EXPECT_GT(node->position().x, 5) << "an ease-out is past its half early";
    app.step(0.6);
    EXPECT_EQ(node->position(), (Vec{8, 0}));
    EXPECT_EQ(log.back(), "x");
    EXPECT_THAT(log, testing::Contains("d"));
}

TEST_F(NodeTime, CountsOnlyWhileOnTheScreen)
{
    Ref<Node> node = add();
    int ticks = 0, once = 0;
    node->every(0.2, [&] { ++ticks; });
    node->after(1, [&] { ++once; });
    steps(0.6);
    EXPECT_EQ(ticks, 3);
    node->removeFromParent();
    steps(1);
    EXPECT_EQ(ticks, 3);
    root->addChild(node);
    // Timers stand still off the screen and keep what they had: 0.6 s before and 0.4 s now
    // complete the second that the single timer waits for.
    steps(0.4);
    EXPECT_EQ(ticks, 5);
    EXPECT_EQ(once, 1);
    steps(2);
    EXPECT_EQ(once, 1);
}

TEST_F(NodeTime, AnErrorEndsACallbackAndNotTheGame)
{
    std::vector<std::string> errors;
    setErrorHandler([&](const std::string& text) { errors.push_back(text); });
    int beats = 0, others = 0;
    // Throws each time and must still be called again in the next frame.
    root->every(0.1, [&] {
        ++beats;
        throw std::runtime_error("100% broken");
    });
    root->after(0.2, [] { throw std::runtime_error("once"); });
    app.schedule(0.1, [&](double) { ++others; });
    app.betweenFrames([] { throw std::runtime_error("between"); });
    root->setSize(10, 10);
    root->onTouch([](const Touch&) { throw std::runtime_error("touch"); });
    steps(0.3);
    app.touch(0, TouchPhase::began, {5, 5});
    // The handler refers to a local vector, so it is taken back before that goes.
    setErrorHandler({});
    EXPECT_EQ(beats, 3);
    EXPECT_EQ(others, 3);
    // Shows the order within a frame: work between frames comes before the timers. The repeating
    // timer reports in all three frames, the single one in the second. The percent sign arrives
    // unchanged.
    EXPECT_THAT(errors, testing::ElementsAre("between", "100% broken", "100% broken", "once", "100% broken", "touch"));
}
