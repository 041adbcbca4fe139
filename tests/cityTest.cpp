// The living city: what a finger does there, and what plots show of their state.
#include "clientTest.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/mansionUpgradeGift.h"
#include "dataMgr/sceneAnimMgr.h"
#include "engine/touchDispatcher.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/city/eventTip.h"
#include "scene/city/scenery.h"
#include "scene/cityMap.h"
#include "ui/popmenu/popmenu.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/systemRows.h"

using namespace engine;

namespace {

// Numbers of building kinds, as getPlotOf() and the build records take them.
constexpr int farm = 1002, academy = 1007, castle = 1001;

// Helpers that reach the running city through game.curScene. They hold nothing themselves, so
// login() has to have brought up the city before one of them is called.
class CityTest : public ClientTest
{
protected:
    // The cast to a reference throws when the current scene is not a city, so a test stops there
    // instead of working on the wrong scene.
    cityMap& city() { return dynamic_cast<cityMap&>(*game.curScene); }
    MapView& map() { return *city().mapScrollView; }
    BuildingView& plotOf(int kind) { return *city().getPlotOf(kind); }

    Vec onScreen(BuildingView& plot)                // the middle of a plot, brought into view
    {
        // The map has to move first, because toWorld() depends on where it stands. Time 0 makes it
        // a jump, and passing the present zoom keeps the zoom. The returned point goes stale as
        // soon as the map pans or zooms again.
        map().animateTo(plot.place().centre, map().zoom(), 0);
        return map().inner().toWorld(plot.place().centre);
    }
    // Each way is an offset from the starting point, not from the way before it: {{10, 0}, {0, 0}}
    // goes ten to the right and comes back. The finger lifts at the last way, or where it began
    // when there is none. The closing second lets the zoom that a tap sets off come to rest.
    void drag(Vec from, std::vector<Vec> ways)
    {
        app->touch(0, TouchPhase::began, from);
        for (Vec way : ways) app->touch(0, TouchPhase::moved, from + way);
        app->touch(0, TouchPhase::ended, from + (ways.empty() ? Vec{} : ways.back()));
        step(1s);
    }
    // Looks below the plot's own node first and then below its sign node, so a test need not know
    // which of the two carries a picture.
    static Node* sign(BuildingView& plot, const std::string& path)   // a visible picture on a plot
    {
        Node* found = search(plot.node(), path);
        return found ? found : search(plot.signNode(), path);
    }
    // Depth first, and a match on part of the image path is enough. An invisible node hides its
    // whole subtree, so a picture below a hidden parent counts as absent. The parent passed in is
    // not tested itself.
    static Node* search(const Node& parent, const std::string& path)
    {
        for (const Ref<Node>& child : parent.children()) {
            if (!child->visible()) continue;
            const auto* image = dynamic_cast<Image*>(child.get());
            if (image && image->path().find(path) != std::string::npos) return child;
            if (Node* found = search(*child, path)) return found;
        }
        return nullptr;
    }
    // A countdown record for CDTYPE::BUILD. The callers pass the bsid of the plot's building as
    // plot, so the work lands on the building they look at.
    Record construction(int area, int plot, int kind) { return {900, 900, 2, kind, 5, area, plot}; }
};

class EmptyScreen : public UI
{
};

// An event whose state and time stand still. 3661 seconds are 1 hour, 1 minute and 1 second, which
// the sign has to write as 01:01:01.
struct ScriptedEvent : EventMgr {
    explicit ScriptedEvent(globalData::OPEN_STATUS status_) : status(status_) {}
    globalData::OPEN_STATUS getStatus() const override { return status; }
    std::int64_t getTime() const override { return 3661; }
    globalData::OPEN_STATUS status;
};

}  // namespace

TEST(CityGridTest, EveryTileFindsItselfFromItsMiddle)
{
    // The grid's corners and some tiles inside it. A tile is a diamond in a box of 64 by 32, so
    // {32, 16} is its middle, {2, 16} lies just inside the left tip and {32, 31} just inside an
    // upper or lower one. A plain division by the box size would give such points to the wrong
    // tile.
    for (const auto& [x, y] : {std::pair{0, 0}, {127, 127}, {50, 93}, {0, 127}, {61, 43}}) {
        const Vec corner = cityGrid::tileToMap(x, y);
        EXPECT_EQ(cityGrid::mapToTile(corner + Vec{32, 16}), (cityGrid::Tile{x, y}));
        EXPECT_EQ(cityGrid::mapToTile(corner + Vec{2, 16}), (cityGrid::Tile{x, y}));
        EXPECT_EQ(cityGrid::mapToTile(corner + Vec{32, 31}), (cityGrid::Tile{x, y}));
    }
}

TEST(CityGridTest, BroadPicturesReachFurtherLeft)
{
    // Both ends count: 61 to 65 are five tiles, which makes 5 * 64 = 320 wide and 5 * 32 = 160
    // high. The broad picture's corner lies 224 further left at the same height.
    const BlockRow plot{.sid = 1, .type = 1, .left = 61, .right = 65, .top = 43, .bottom = 47};
    const auto narrow = cityGrid::plotPlace(plot, false), broad = cityGrid::plotPlace(plot, true);
    EXPECT_EQ(narrow.size, (Size{320, 160}));
    EXPECT_EQ(narrow.corner - broad.corner, (Vec{224, 0}));
}

TEST(WalkerTest, LooksWhereItGoes)
{
    // Angles are in degrees and turn from E over S, so 90 is S and -135 is WN. 22.5 lies on the
    // border between E and ES and is expected to give W. The farmer's cases yield just ES and WN.
    const struct {
        const char* kind;
        double angle;
        const char* direction;
    } cases[] = {{"archer", 0, "E"},    {"archer", 45, "ES"},   {"archer", 90, "S"},   {"archer", -135, "WN"},
                 {"archer", 180, "W"},  {"archer", 22.5, "W"},  {"farmer", 30, "ES"},  {"farmer", 90, "WN"},
                 {"farmer", -90, "WN"}, {"farmer", 150, "WN"}};
    for (const auto& each : cases) EXPECT_STREQ(scenery::walkDirection(each.kind, each.angle), each.direction) << each.angle;
}

TEST_F(CityTest, ABuildingIsTappedWhereItsPictureTowersOverOpenGround)
{
    login();
    BuildingView& plot = plotOf(castle);
    // Starts 400 above the plot's centre and comes down in steps of 4 until the picture is hit, so
    // the test doesn't depend on the exact height of the drawing.
    Vec tower = onScreen(plot) + Vec{0, 400};
    while (!plot.shows(tower)) tower = tower - Vec{0, 4};       // from the sky down to its highest tower
    // Makes sure that the point found is well above the middle of the plot; otherwise the tap
    // would prove nothing about the part that towers over other ground.
    ASSERT_GT(tower.y, map().inner().toWorld(plot.place().centre).y + 80);
    tap(tower - Vec{0, 4});
    EXPECT_TRUE(city().popmenu->show);
    EXPECT_EQ(city().lastTouchObj.get(), &plot);
    look("castle");
}

TEST_F(CityTest, ATapOpensTheMenuAndComesCloser)
{
    login();
    look("city");
    // The starting zoom lies between the two limits. Opening the menu later brings it to 0.7071,
    // about four thirds of it.
    EXPECT_NEAR(map().zoom(), 0.5304, 1e-4);
    EXPECT_NEAR(city().zooms.least, 0.2946, 1e-4);
    EXPECT_NEAR(city().zooms.most, 0.8839, 1e-4);

    BuildingView& plot = plotOf(farm);
    // Once the finger has been 10 away the touch is a pan, and coming back doesn't turn it into a
    // tap again.
    drag(onScreen(plot), {{10, 0}, {0, 0}});        // back to where it began, and still a pan
    EXPECT_FALSE(city().popmenu->show);
    EXPECT_NEAR(map().zoom(), 0.5304, 1e-4);

    // Still a tap, although {9, 9} is about 12.7 long and so longer than the 10 that made a pan
    // above: the distance counts along each axis, not along the diagonal.
    drag(onScreen(plot), {{9, 9}});
    EXPECT_TRUE(city().popmenu->show);
    EXPECT_EQ(city().lastTouchObj.get(), &plot);
    EXPECT_NEAR(map().zoom(), 0.7071, 1e-4);
    look("city menu");

    tap(onScreen(plot));                            // the second tap closes it
    EXPECT_FALSE(city().popmenu->show);
    // The zoom returns over time, so it is measured after a second and has to be the one from
    // before the menu.
    step(1s);
    EXPECT_NEAR(map().zoom(), 0.5304, 1e-4);
    tap(onScreen(plot));
    EXPECT_TRUE(city().popmenu->show);
}

TEST_F(CityTest, ADoubleTapOpensTheMenuToo)
{
    login();
    const Vec place = onScreen(plotOf(farm));
    // Goes to app->touch() directly, because tap() would wait until the second touch no longer
    // belongs to the first. The place is worked out once: both touches hit the same spot of the
    // screen while the map moves below it. Two separate taps would open the menu and close it
    // again.
    for (int i = 0; i < 2; ++i) {
        app->touch(0, TouchPhase::began, place);
        step(50ms);
        app->touch(0, TouchPhase::ended, place);
        step(100ms);                                // the city moves meanwhile
    }
    EXPECT_TRUE(city().popmenu->show);
    EXPECT_EQ(city().lastTouchObj.get(), &plotOf(farm));
}

// Whatever the header and the menu bar show, also what can't be used now, keeps the finger from the city below.
TEST_F(CityTest, NoPlateLetsATapThroughToTheCity)
{
    login({{"task0", {1002}}, {"finish", {1001}}, {"branchH", {25, 0, 0, 0}}});
    tap("Image_switch");
    step(1s);
    std::string open;
    // A std::function, since the walk calls itself. It gathers each offender instead of stopping
    // at the first, so a failure lists them all with their pictures.
    const std::function<void(const Node&)> look = [&](const Node& node) {
        constexpr std::string_view passing[] = {"Panel_effect", "Image_shade", "ImageView_noticeBar"};    // weather and news
        // Returning here skips the whole subtree too: hidden nodes, the map with everything on it,
        // and the layers that are meant to let a finger through.
        if (!node.visible() || &node == &map() || std::ranges::find(passing, node.name()) != std::end(passing)) return;
        const auto* image = dynamic_cast<const Image*>(&node);
        const Vec place = node.centre();
        // Asks who would get a touch at the middle of the picture. Another widget lying on top is
        // fine; the map as the answer means that the tap falls through.
        if (image && !image->path().empty() && TouchDispatcher::hit(app->runningScene(), place) == &map())
            open += node.name() + " (" + image->path() + ") ";
        for (const Ref<Node>& child : node.children()) look(*child);
    };
    look(*app->runningScene());
    EXPECT_EQ(open, "");
}

TEST_F(CityTest, PanningKeepsOrClosesTheMenuByWhereItStarts)
{
    login();
    BuildingView& plot = plotOf(farm);
    tap(onScreen(plot));
    step(1s);
    // A pan that begins on the plot leaves its menu open, while the one from the wilderness below
    // closes it and takes the zoom back.
    drag(onScreen(plot), {{40, 0}});
    EXPECT_TRUE(city().popmenu->show);
    map().setOffset({0, 0});                        // wilderness in the corner of the map
    drag({20, 300}, {{0, 40}});
    EXPECT_FALSE(city().popmenu->show);
    EXPECT_NEAR(map().zoom(), 0.5304, 1e-4);
}

TEST_F(CityTest, TwoFingersNeverTapAndTheMapKeepsItsEdge)
{
    login();
    const Vec place = onScreen(plotOf(farm));
    app->touch(0, TouchPhase::began, place);
    app->touch(1, TouchPhase::began, place + Vec{100, 0});
    // The fingers go from 100 to 300 apart. Threefold 0.5304 would be about 1.59, far beyond the
    // upper limit of 0.8839, so the zoom has to stop exactly there.
    app->touch(1, TouchPhase::moved, place + Vec{300, 0});
    app->touch(1, TouchPhase::ended, place + Vec{300, 0});
    app->touch(0, TouchPhase::ended, place);
    step(1s);
    EXPECT_FALSE(city().popmenu->show);
    EXPECT_NEAR(map().zoom(), city().zooms.most, 1e-9);

    // Jumping to each plot, also those near the border, must not show anything beyond the map's
    // 5120 by 3584. The hundredth allows for rounding.
    for (const Ref<BuildingView>& plot : city().plots()) {
        plot->Jmp2Here();
        const Rect seen = map().visibleMap();
        ASSERT_GE(seen.x, -0.01);
        ASSERT_GE(seen.y, -0.01);
        ASSERT_LE(seen.x + seen.width, 5120.01);
        ASSERT_LE(seen.y + seen.height, 3584.01);
    }
}

TEST_F(CityTest, BackKeyClosesModalScreensThenNormalOnes)
{
    login();
    city().addUI(make<EmptyScreen>());
    city().addModalUI(make<EmptyScreen>());
    city().addModalUI(make<EmptyScreen>());
    // One press closes both modal screens together and leaves the normal one for the next press.
    app->backKey();
    EXPECT_EQ(city().countUI(UI::Type::modal), 0);
    EXPECT_EQ(city().countUI(UI::Type::normal), 1);
    app->backKey();
    EXPECT_EQ(city().countUI(UI::Type::normal), 0);
    app->backKey();                                 // nothing is left: the game asks whether to quit
    EXPECT_EQ(city().countUI(UI::Type::modal), 1);
}

TEST_F(CityTest, TheAllianceHelpsOnce)
{
    server.reply(16, 31, {{"result", 0}});          // of a work that only the client knows
    login({{"league", 77}});
    BuildingView& plot = plotOf(farm);
    player.cdBox->initCDInfo(CDTYPE::BUILD, construction(2, static_cast<int>(plot.build.bsid), farm));
    ASSERT_EQ(plot.helpType(), 1);
    EXPECT_TRUE(sign(plot, "upgrade1"));
    step(300ms);
    look("city help");
    // Drops what the login sent, so that the count below covers the help request alone.
    server.forget();
    // With the answer held back, the second tap comes while the first request is still open.
    server.hold();
    tap(onScreen(plot));
    tap(onScreen(plot));                            // still on its way: not sent again
    server.release();
    settle();
    ASSERT_EQ(server.operations().size(), 1u);
    EXPECT_EQ(server.lastOperation(), R"({"channel":16,"type":31,"cd":1})"_json);
    EXPECT_EQ(text("Label_7_0"), game.data.hintFrame.bySid(1016)->text);
    EXPECT_EQ(plot.helpType(), 0);
    EXPECT_FALSE(sign(plot, "fight_18"));
    EXPECT_FALSE(city().popmenu->show);
    // With no help left to ask for, a tap on the same plot opens the menu again.
    tap(onScreen(plot));
    EXPECT_TRUE(city().popmenu->show);
}

TEST_F(CityTest, ARefusedHelpRequestCanBeRepeated)
{
    login({{"league", 77}});
    BuildingView& plot = plotOf(academy);
    player.cdBox->initCDInfo(CDTYPE::BUILD, construction(1, static_cast<int>(plot.build.bsid), academy));
    player.cdBox->initCDInfo(CDTYPE::RESEARCH, {900, 900, 101});
    // 3 stands for both works at once: when the research has been helped, 1 remains, the same
    // value that a construction alone gives.
    ASSERT_EQ(plot.helpType(), 3);
    server.forget();
    // The replies are used up in this order: the first request is refused, the second accepted.
    // One tap sends both, and the refusal of the first must not stop the second.
    server.replyOnce(16, 31, {{"result", 1}});
    server.replyOnce(16, 31, {{"result", 0}});
    tap(onScreen(plot));
    settle();
    ASSERT_EQ(server.operations().size(), 2u);
    EXPECT_EQ(server.operations()[0]["cd"], 1);
    EXPECT_EQ(server.operations()[1]["cd"], 3);
    EXPECT_EQ(plot.helpType(), 1);                  // the construction's was refused
    EXPECT_TRUE(sign(plot, "fight_18"));
}

TEST_F(CityTest, AGrownCastleOpensPlots)
{
    // Listens from before the login, so a gift message sent by the login itself would be counted
    // as well and break the expected 1.
    struct Counter : vq::MsgHandler {
        int gifts = 0;
        Counter() { listen<MSG::UPGRADEGIFT_GET>([this] { ++gifts; }); }
    } counter;
    // Each row begins with the kind and its level; between the two records just the castle grows,
    // from 4 to 5.
    const Record before = {{1018, 5, 1}, {1001, 4, 2}}, after = {{1018, 5, 1}, {1001, 5, 2}};
    login({{"build_in", before}});
    // Two locked plots, one opened by level 5 and one that needs more. The second shows that
    // growing opens no more than the level allows.
    BuildingView& needs5 = *city().getPlot(1, 24);
    BuildingView& needs6 = *city().getPlot(1, 25);
    ASSERT_TRUE(needs5.locked());
    sendHeart({{"build_in", after}});
    EXPECT_EQ(plotOf(castle).build.lv, 5);
    EXPECT_TRUE(sign(plotOf(castle), "building/lv5.png"));
    EXPECT_EQ(counter.gifts, 1);
    EXPECT_FALSE(needs5.locked());
    EXPECT_TRUE(sign(needs5, "plot_inner.png"));
    EXPECT_TRUE(needs6.locked());
    EXPECT_TRUE(sign(needs6, "plot_inner_unopened.png"));
}

TEST_F(CityTest, PlotsAreBuiltOnRaisedAndTornDown)
{
    login();
    const Ref<BuildingView> plot = city().getBlock(2);
    ASSERT_TRUE(plot);
    const int number = static_cast<int>(plot->build.bsid);
    // The countdown is set before the building is raised, so the scaffold is there from the start.
    // The fields are in the order of construction().
    player.cdBox->initCDInfo(CDTYPE::BUILD, {60, 60, 1, farm, 1, 2, number});
    plot->buildBuilding(farm);
    EXPECT_TRUE(sign(*plot, "farm_1"));
    EXPECT_TRUE(sign(*plot, "upgrade1"));           // the scaffold
    EXPECT_EQ(player.buildingMgr->getBuildingByBsid(2, number)->lv, 1);
    for (const Ref<BuildingView>& each : city().plots()) EXPECT_FALSE(sign(*each, "upFlag")) << "the builders are busy";

    player.cdBox->setCD(CDTYPE::BUILD, 0);
    EXPECT_FALSE(sign(*plot, "upgrade1"));
    plot->destoryBuilding();
    EXPECT_TRUE(sign(*plot, "plot_outer.png"));
    EXPECT_EQ(player.buildingMgr->getBuildingByBsid(2, number), nullptr);
    // After the teardown getBlock() offers the very same plot object again, not a new one.
    EXPECT_EQ(city().getBlock(2), plot);
}

TEST_F(CityTest, WorkShowsWhileItGoesOn)
{
    login();
    BuildingView& barracks = plotOf(1009);
    player.cdBox->initCDInfo(CDTYPE::BRANCH, {60, 60, 3, 10});
    Node* rider = sign(barracks, "battle/cavalry");
    EXPECT_TRUE(rider);
    player.cdBox->initCDInfo(CDTYPE::TRAP, {60, 60, 1, 10});
    // Compares the node itself, not just the picture: a rider built anew would start his way over
    // with each other countdown.
    EXPECT_EQ(sign(barracks, "battle/cavalry"), rider) << "other countdowns leave him alone";
    player.cdBox->setCD(CDTYPE::BRANCH, 0);
    EXPECT_FALSE(sign(barracks, "battle/cavalry"));
    EXPECT_TRUE(sign(plotOf(1018), "gate_working"));
    EXPECT_TRUE(sign(plotOf(1014), "hospital_hint"));   // wounded soldiers wait
}

TEST_F(CityTest, LifeGoesOnOutOfView)
{
    login();
    map().setOffset({0, 0});
    const Rect seen = map().visibleMap();
    std::vector<std::pair<Node*, Vec>> hidden;
    for (const Ref<Node>& each : city().objLayer->children()) {
        // Takes nodes with a running action more than 500 beyond the right edge, so none can be
        // partly in view. The pointers are plain ones, so these nodes have to outlive the two
        // seconds.
        if (each->position().x > seen.x + seen.width + 500 && each->acting()) hidden.emplace_back(each.get(), each->position());
    }
    step(2s);
    // Three are enough, as an action need not change the position.
    EXPECT_GE(std::ranges::count_if(hidden, [](const auto& each) { return each.first->position() != each.second; }), 3);
}

TEST_F(CityTest, RainIsNeverDoubled)
{
    login();
    const std::size_t dry = city().objLayer->children().size(), drops = game.data.rain.size();
    // Sent twice in a row without a step between, so the number of children may grow by one set of
    // drops, not by two. The 1 further down has to take all of them away again.
    vq::sendMsg<MSG::SCENE_ANIM_CHANGE>(0);
    vq::sendMsg<MSG::SCENE_ANIM_CHANGE>(0);
    EXPECT_EQ(city().objLayer->children().size(), dry + drops);
    step(100ms);
    look("city rain");
    vq::sendMsg<MSG::SCENE_ANIM_CHANGE>(1);
    EXPECT_EQ(city().objLayer->children().size(), dry);
}

TEST_F(CityTest, TheEventSignNamesOneEventAfterTheOther)
{
    login();
    const ScriptedEvent coming(globalData::OPEN_STATUS::NOT_OPEN), open(globalData::OPEN_STATUS::OPEN);
    auto tip = make<EventTip>();
    game.curScene->addCCNode(tip);
    // Seen from this call, the sign is hidden at 0.5 seconds, shown at 2, hidden at 7 and shown at
    // 27 with the other event's text.
    tip->announce({{12905, &coming}, {12906, &open}});
    step(500ms);
    EXPECT_FALSE(tip->visible());
    step(1500ms);
    EXPECT_TRUE(tip->visible());
    const std::string first = tip->label().text();
    EXPECT_NE(first.find("01:01:01"), std::string::npos);
    step(5s);
    EXPECT_FALSE(tip->visible());
    step(20s);
    EXPECT_TRUE(tip->visible());
    EXPECT_NE(tip->label().text(), first);
    // An empty list hides the sign at once, without a step.
    tip->announce({});
    EXPECT_FALSE(tip->visible());
}
