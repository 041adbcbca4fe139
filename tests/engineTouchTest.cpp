/*
 * Checks which widget a finger belongs to from touch to release, and what its handler hears. Nodes
 * are laid over each other, fingers are simulated, and the phases each node hears are gathered as
 * text such as "began ended ", so that one comparison shows both order and number. Between them
 * the tests cover hit testing, double taps, several fingers, observers, handlers that tear down
 * the scene, and buttons that are switched off.
 */
#include "stage.h"

using namespace engine;

namespace {

class TouchTest : public Stage
{
};

TEST_F(TouchTest, TheTopmostWidgetThatCanTakesTheFinger)
{
    // Each change is made to a window or to the widget inside it, just before a tap at 100, 100.
    // The window has no handler, so what the upper widget does not take falls through to the node
    // below.
    struct Case {
        const char* what;
        void (*change)(Node& window, Node& upper);
        bool upperTakes;
    };
    const Case cases[] = {
        {"plain", [](Node&, Node&) {}, true},
        {"invisible", [](Node&, Node& upper) { upper.setVisible(false); }, false},
        {"inside something invisible", [](Node& window, Node&) { window.setVisible(false); }, false},
        {"sized 0 x 0", [](Node&, Node& upper) { upper.setSize(0, 0); }, false},
        {"squeezed to nothing", [](Node&, Node& upper) { upper.setScale(0); }, false},
        {"cut away", [](Node& window, Node&) { window.setSize(40, 40), window.setClipping(true); }, false},
        {"outside its parent, which does not cut", [](Node& window, Node&) { window.setSize(40, 40); }, true},
        {"below by z order", [](Node& window, Node&) { window.setZOrder(-1); }, false},
    };
    for (const Case& c : cases) {
        // Every case builds its nodes anew, as the changes would otherwise add up.
        root->removeAllChildren();
        std::string below, above;
        record(*add(make<Node>(), {0, 0, 200, 200}), below);
        auto window = add(make<Node>(), {0, 0, 200, 200});
        auto upper = add(make<Node>(), {50, 50, 100, 100}, window);
        record(*upper, above);
        c.change(*window, *upper);
        tap({100, 100});
        EXPECT_EQ(above, c.upperTakes ? "began ended " : "") << c.what;
        EXPECT_EQ(below, c.upperTakes ? "" : "began ended ") << c.what;
    }
}

TEST_F(TouchTest, WhatIsSwitchedOffStaysInTheWay)
{
    std::string below, above;
    record(*add(make<Node>(), {0, 0, 200, 200}), below);
    auto button = add(make<Node>(), {50, 50, 100, 100});
    record(*button, above);
    // Switched off is not the same as invisible: the button still takes the finger, and neither it
    // nor the node below hears anything.
    button->setTouchEnabled(false);
    tap({100, 100});
    EXPECT_EQ(above + below, "");
    button->setTouchEnabled(true);
    tap({100, 100});
    EXPECT_EQ(above, "began ended ");
}

TEST_F(TouchTest, TheSecondTapOfADoubleTapIsMarked)
{
    std::string taps;
    add(make<Node>(), {0, 0, 200, 200})->onTouch([&](const Touch& touch) {
        if (touch.ended()) taps += touch.again ? "again " : "tap ";
    });
    // Pause before the tap, and its x. The second follows soon and 5 points away, so it is marked.
    // The third is as quick but 95 points off, and the fourth hits the same place too late; both
    // count as first taps.
    for (const auto& [pause, x] : {std::pair(0.0, 50.0), {0.2, 55}, {0.2, 150}, {0.4, 150}}) {
        step(pause);
        tap({x, 100});
    }
    EXPECT_EQ(taps, "tap again tap tap ");
}

TEST_F(TouchTest, TheFingerStaysWithItsWidgetAndEndsOnlyInside)
{
    std::string first, second;
    record(*add(make<Node>(), {0, 0, 100, 100}), first);
    record(*add(make<Node>(), {100, 0, 100, 100}), second);
    // Let go over the neighbour, the touch is cancelled for the first node, and the neighbour
    // hears nothing. Below, the finger leaves as well but comes back before it is lifted, which
    // ends as a normal tap.
    drag({50, 50}, {150, 50});
    EXPECT_EQ(first, "began moved cancelled ");
    first.clear();
    finger(Phase::began, {50, 50});
    finger(Phase::moved, {150, 50});
    finger(Phase::ended, {60, 50});
    EXPECT_EQ(first, "began moved ended ");
    EXPECT_EQ(second, "");
}

// The first tap opens a dialog right under the finger. The second tap of an impatient user was
// meant for the opener, so the dialog must not act on it.
TEST_F(TouchTest, WhatATapBroughtUpNeverHearsTheSecondOfADoubleTap)
{
    std::string first, second;
    auto opener = add(make<Node>(), {0, 0, 100, 100});
    auto dialog = add(make<Node>(), {0, 0, 100, 100});
    dialog->setVisible(false);
    record(*dialog, second);
    opener->onTouch([&](const Touch& touch) {
        first += nameOf(touch.phase);
        if (touch.ended()) dialog->setVisible(true);
    });
    const auto tapNow = [this](Vec point) { finger(Phase::began, point), finger(Phase::ended, point); };
    tapNow({50, 50});
    // The four taps take 0.6 s together, longer than the pause that is enough further down. Each
    // ignored tap therefore starts the wait anew.
    for (int i = 0; i < 4; ++i) {                       // impatient: no pause long enough
        step(0.15);
        tapNow({55, 50});
        EXPECT_EQ(second, "");
    }
    // The wait holds only near the earlier tap; here the dialog hears its tap at once.
    tapNow({90, 90});                                   // elsewhere
    EXPECT_EQ(second, "began ended ");
    dialog->setVisible(false);
    step(0.4);
    tapNow({50, 50});
    // A little over 0.3 s without a tap is enough for the dialog to listen at the same place.
    step(0.31);
    tapNow({50, 50});
    EXPECT_EQ(second, "began ended began ended ");
    second.clear();
    // The tap before this one already went to the dialog, so there is nothing to protect it from,
    // and no pause is needed.
    tapNow({50, 50});                                   // one and the same button, as fast as one likes
    EXPECT_EQ(second, "began ended ");
    EXPECT_EQ(first, "began ended began ended ");
}

TEST_F(TouchTest, ASecondFingerOnAHeldButtonIsNoSecondTap)
{
    std::string heard;
    record(*add(make<Node>(), {0, 0, 100, 100}), heard);
    finger(Phase::began, {40, 50}, 1);
    finger(Phase::began, {60, 50}, 2);
    finger(Phase::ended, {60, 50}, 2);
    finger(Phase::ended, {40, 50}, 1);
    // The second finger is dropped entirely, and its release does not end the touch of the first.
    EXPECT_EQ(heard, "began ended ");
}

TEST_F(TouchTest, AFingerEndsAsCancelledWhereSomethingCoversItsWidget)
{
    for (const bool covered : {true, false}) {
        std::string heard;
        auto button = add(make<Node>(), {0, 0, 100, 100});
        record(*button, heard);
        finger(Phase::began, {50, 50});
        auto dialog = add(make<Node>(), {0, 0, 200, 200}, covered ? root.get() : button.get());   // or a part of its own
        // A bare node takes no touches until this is set. Over the whole scene it covers the
        // button and cancels the touch; as the button's own child it leaves the touch alone.
        dialog->setTouchEnabled(true);
        finger(Phase::ended, {50, 50});
        EXPECT_EQ(heard, covered ? "began cancelled " : "began ended ");
        root->removeAllChildren();
    }
}

TEST_F(TouchTest, ObserversHearEveryFingerAndSwallowNone)
{
    std::string heard, seen;
    record(*add(make<Node>(), {0, 0, 100, 100}), heard);
    auto observer = make<Node>();
    // An observer needs no size and no hit: it also hears the second finger, which touches
    // nothing, and the button still gets its own touch.
    observer->observeTouches([&](const Touch& touch) { seen += std::to_string(touch.finger) + nameOf(touch.phase); });
    root->addChild(observer);
    finger(Phase::began, {50, 50}, 1);
    finger(Phase::began, {500, 500}, 2);
    finger(Phase::ended, {500, 500}, 2);
    finger(Phase::ended, {50, 50}, 1);
    EXPECT_EQ(heard, "began ended ");
    EXPECT_EQ(seen, "1began 2began 2ended 1ended ");
}

// Screens close themselves, all others or the whole scene in their own handlers, at any moment of a touch.
TEST_F(TouchTest, HandlersMayRemoveAnything)
{
    for (const Phase moment : {Phase::began, Phase::moved, Phase::ended}) {
        for (const bool wholeScene : {false, true}) {
            // A round may have replaced the scene, so the next one starts with its own.
            root = make<Node>();
            app.runScene(root);
            step();
            int calls = 0;
            auto screen = add(make<Node>(), {0, 0, 100, 100});
            Node* button = add(make<Node>(), {0, 0, 100, 100}, screen);
            // Drops the last outside reference, so removal from the tree would destroy screen,
            // button and handler while the handler runs.
            screen = nullptr;
            // The captured string lives inside the handler. Reading it after the removal shows
            // whether the handler still exists, and the touch must still hold its node, which is
            // no longer running.
            button->onTouch([&, alive = std::string("still here")](const Touch& touch) {
                if (touch.phase != moment) return;
                root->removeAllChildren();
                if (wholeScene) app.runScene(root = make<Node>());
                calls += alive == "still here" && !touch.node->running();
            });
            // Ends at 60, 60, still inside the button, so the last phase is ended and not
            // cancelled.
            drag({50, 50}, {60, 60});
            step();
            EXPECT_EQ(calls, 1) << nameOf(moment);
            // Nothing is left under the finger now; a further tap must not reach what was removed.
            tap({50, 50});
        }
    }
}

TEST_F(TouchTest, AHandlerIsAValueThatCodeCanCall)
{
    auto button = add(make<Button>(), {10, 20, 100, 50});
    int taps = 0;
    button->onTouch([&](const Touch& touch) { taps += touch.ended() && touch.inside(); });
    // Calls the handler directly with a made-up release, without any finger on the screen.
    button->touchHandler()(released(button));
    EXPECT_EQ(taps, 1);
    button->setImage("on.png");
    // What to show while disabled. It takes effect with setEnabled(false) and not yet here.
    button->setOffLook("off.png", {});
    button->setEnabled(false);
    EXPECT_EQ(button->path(), "off.png");
    std::string below;
    tap({20, 30});
    EXPECT_EQ(taps, 1) << "a disabled button takes its touches without acting";
}

TEST_F(TouchTest, EveryTextOnAGreyButtonIsGrey)
{
    constexpr Color green{56, 76, 6}, red{152, 2, 4}, grey{76, 76, 76};
    auto button = add(make<Button>(), {10, 20, 100, 50});
    auto price = make<Label>("5", 20), warning = make<Label>("!", 20);
    button->addChild(price);
    button->addChild(warning);
    button->caption().setTextColor(green);
    price->setTextColor(green);
    warning->setTextColor(red);
    button->setOffLook("off.png", grey);
    // Switches off first and then on again, so the old colour has to be remembered. Only texts in
    // the caption's green turn grey and back; the red warning keeps its colour throughout.
    for (const bool enabled : {false, true}) {
        button->setEnabled(enabled);
        EXPECT_EQ(button->caption().textColor(), enabled ? green : grey);
        EXPECT_EQ(price->textColor(), enabled ? green : grey);
        EXPECT_EQ(warning->textColor(), red);
    }
}

}  // namespace
