// A player who taps whatever can be tapped, while answers are late, get lost or refuse him. A longer walk finds more:
// SEED=17 ACTS=3000 build-tests/clientTests --gtest_filter='*RandomPlayer*'
#include "clientTest.h"

#include "engine/touchDispatcher.h"
#include "engine/widgets.h"
#include "scene/scene.h"

#include <map>
#include <random>

using namespace engine;

namespace {

int setting(const char* name, int otherwise)
{
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

class RandomPlayer : public ClientTest, public testing::WithParamInterface<int>
{
protected:
    struct Place { std::string name; Vec point; };

    int roll(int sides) { return static_cast<int>(dice() % static_cast<unsigned>(sides)); }
    Vec anywhere() { return {roll(static_cast<int>(game.visibleSize.width)) + 0.5, roll(static_cast<int>(game.visibleSize.height)) + 0.5}; }

    void collect(const Node& node, std::vector<Place>& places) const
    {
        if (!node.visible()) return;
        if (node.name() != "Button_logout" && node.touchEnabled() && (node.touchHandler() || dynamic_cast<const Button*>(&node))
            && TouchDispatcher::hit(app->runningScene(), node.centre()) == &node) {
            places.push_back({(node.parent() ? node.parent()->name() : "") + "/" + node.name(), node.centre()});
        }
        for (const Ref<Node>& child : node.children()) collect(*child, places);
    }

    // Of a few places the one that he knows least.
    void tapSomething()
    {
        std::vector<Place> places;
        collect(*app->runningScene(), places);
        if (places.empty()) return;
        Place chosen = places[static_cast<std::size_t>(roll(static_cast<int>(places.size())))];
        for (int i = 0; i < 3; ++i) {
            const Place& other = places[static_cast<std::size_t>(roll(static_cast<int>(places.size())))];
            if (known[other.name] < known[chosen.name]) chosen = other;
        }
        ++known[chosen.name];
        walk.push_back(chosen.name);
        for (int taps = roll(6) == 0 ? 2 : 1; taps > 0; --taps) {
            app->touch(0, TouchPhase::began, chosen.point);
            app->touch(0, TouchPhase::ended, chosen.point);
        }
    }

    void drag()
    {
        const Vec from = anywhere(), to = anywhere();
        app->touch(0, TouchPhase::began, from);
        app->touch(0, TouchPhase::moved, {(from.x + to.x) / 2, (from.y + to.y) / 2});
        app->touch(0, TouchPhase::moved, to);
        app->touch(0, TouchPhase::ended, to);
    }

    bool plays() const { return game.curScene->mapLevel != Scene::LOGIN; }

    void act()
    {
        if (TextInput::current() && roll(2)) TextInput::current()->typed("Sir Bartholomew 王者归来 -1");
        switch (roll(20)) {
        case 0: return drag();
        case 1: return app->backKey();
        case 2: server.fail(1, roll(2) ? 500 : 0); break;
        case 3: server.replyText(R"({"rst": {"result": 4}})"); break;
        case 4: server.hold(); break;
        default: break;
        }
        tapSomething();
        step(300ms);
        tapSomething();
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
        for (int presses = 0; presses < 20 && open() > 0; ++presses) {
            app->backKey();
            step(500ms);
        }
        EXPECT_EQ(open(), 0);
    }

    std::mt19937 dice{static_cast<unsigned>(setting("SEED", GetParam()))};
    std::map<std::string, int> known;               // taps by place
    std::vector<std::string> walk;
};

}  // namespace

TEST_P(RandomPlayer, FindsNoFault)
{
    start();
    server.city().furnish();
    login();
    const int acts = setting("ACTS", 200);
    for (int i = 1; i <= acts && !HasFailure() && plays(); ++i) {
        act();
        step(300ms);
        if (i % 25 == 0) leaveAll();
    }
    EXPECT_THAT(log, testing::IsEmpty()) << testing::PrintToString(walk);
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomPlayer, testing::Values(1, 2, 3));
