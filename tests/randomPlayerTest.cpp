// A player who taps whatever can be tapped, while answers are late, get lost or refuse him. A longer walk finds more:
// SEED=17 ACTS=3000 build-tests/clientTests --gtest_filter='*RandomPlayer*'
#include "clientTest.h"

#include "engine/widgets.h"
#include "randomTaps.h"
#include "scene/scene.h"

using namespace engine;

namespace {

// A value that isn't a number counts as 0, as atoi has it.
int setting(const char* name, int otherwise)
{
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

class RandomPlayer : public ClientTest, public testing::WithParamInterface<int>
{
protected:
    // False once the walk has ended up at the login screen, which ends the test's loop without a
    // failure.
    bool plays() const { return game.curScene->mapLevel != Scene::LOGIN; }

    // One move of the player. A drag or the back key is a whole move; otherwise the server may be
    // set to misbehave first, and then two taps follow. Rolls 5 to 19 leave the server alone.
    void act()
    {
        if (TextInput::current() && roll(2)) TextInput::current()->typed("Sir Bartholomew 王者归来 -1");
        switch (roll(20)) {
        case 0: return finger.drag(*app);
        case 1: return app->backKey();
        case 2: server.fail(1, roll(2) ? 500 : 0); break;
        case 3: server.replyText(R"({"rst": {"result": 4}})"); break;
        case 4: server.hold(); break;
        default: break;
        }
        finger.tap(*app);
        step(300ms);
        // The second tap falls while held answers are still out; release() then lets them arrive.
        finger.tap(*app);
        server.release();
    }

    // Nothing keeps waiting, and the back key leads out of every screen.
    void leaveAll()
    {
        step(5s);
        if (!plays()) return;
        const auto open = [] { return game.curScene->countUI(UI::Type::normal) + game.curScene->countUI(UI::Type::modal); };
        for (const Ref<UI>& screen : game.curScene->screens()) {
            const UI& each = *screen;
            EXPECT_FALSE(each.loading()) << typeid(each).name();
        }
        // The limit keeps a screen that ignores the back key from looping forever; the check below
        // reports it.
        for (int presses = 0; presses < 20 && open() > 0; ++presses) {
            app->backKey();
            step(500ms);
        }
        EXPECT_EQ(open(), 0);
    }

    int roll(int sides) { return finger.roll(sides); }

    // SEED overrides the parameter, so with it set the three instances take the same seed.
    RandomTaps finger{setting("SEED", GetParam())};
};

}  // namespace

TEST_P(RandomPlayer, FindsNoFault)
{
    start();
    // Comes before the login, so that the player finds the city furnished.
    server.city().furnish();
    login();
    const int acts = setting("ACTS", 200);
    for (int i = 1; i <= acts && !HasFailure() && plays(); ++i) {
        act();
        step(300ms);
        if (i % 25 == 0) leaveAll();
    }
    // On failure the names of the tapped places are printed, to retrace the walk.
    EXPECT_THAT(log, testing::IsEmpty()) << testing::PrintToString(finger.walk);
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomPlayer, testing::Values(1, 2, 3));
