/*
 * Plays the building pages of the city against a test server: upgrading, finishing at once,
 * speeding up, putting up and demolishing. A test first changes table rows with rule(), then logs
 * in with the state it needs, opens a plot's menu or page and taps its buttons. The results are
 * read from three places that must agree: the requests the server recorded, the global player
 * data, and the plots and labels on the screen. Requests and replies take time, so settle() or
 * step() stands between a tap and its check.
 */
#include "clientTest.h"
#include "dataMgr/buildingMgr.h"
#include "engine/widgets.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "ui/buildList/buildList.h"
#include "ui/build_upgrade/build_upgrade.h"
#include "ui/build_upgrade/levelGains.h"
#include "ui/destory/destory.h"
#include "ui/item/resourceItem.h"
#include "ui/item/speedItem.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

using testing::ElementsAre;

// Putting up, raising and tearing down buildings, in a city with a farm at level 4 on field 1.
class BuildTest : public ClientTest
{
protected:
    // The values go into the requests as "side" and match the area cell of a build_cd row, so they
    // must not be renumbered.
    enum Area { INNER = 1, OUTER = 2 };
    static constexpr std::int64_t farmKind = 1002, farmPlot = 1;

    // Puts `row` (cells separated by blanks) in place of the row of a data file that begins with the same `keys` cells.
    void rule(const std::string& file, const std::string& row, int keys = 1)
    {
        // Every blank becomes a tab, so a cell cannot contain one.
        std::string cells = row;
        std::ranges::replace(cells, ' ', '\t');
        std::size_t key = 0;
        // Ends just behind the tab after the last key cell. Keeping that tab in the search makes
        // level 4 differ from level 40.
        for (int i = 0; i < keys; ++i) key = cells.find('\t', key) + 1;
        std::string table = engine::readWholeFile(RESOURCE_FOLDER "/data/" + file + ".tab").value();
        // If no row matches, find() gives npos and the + 1 wraps it to 0, which the assertion
        // catches. A match lies behind a line break and so is above 0.
        const std::size_t begin = table.find("\n" + cells.substr(0, key)) + 1;
        ASSERT_GT(begin, 0u) << row;
        // Replaces up to the line end but not the line end itself, so the next row stays separate.
        table.replace(begin, table.find("\r\n", begin) - begin, cells);
        ship("data/" + file + ".tab", table);
    }
    // The farm's step from level 4 takes 1000 s, 5000 wood and whatever the test adds.
    void farmStep(const std::string& items = "-1 -1", const std::string& buildings = "1001 5")
    {
        // The fourth of the six costs is wood. A pair of -1 means that no item is needed. Two key
        // cells are necessary because the kind has one row per level.
        rule("BuildingUpgrade", "1002 4 farm_1.png 1000 0|0|0|5000|0|0 " + items + " " + buildings + " 28 43", 2);
    }

    // The cast to a reference throws if another scene is current, so this and plot() work only
    // while the city is shown.
    static cityMap& city() { return dynamic_cast<cityMap&>(*game.curScene); }
    static engine::Ref<BuildingView> plot(int area, std::int64_t sid) { return city().getPlot(area, sid); }
    // Needs a building on the field: the pointer is not checked, so use plot()->built() where the
    // farm may be gone.
    static int farmLevel() { return player.buildingMgr->getBuildingByBsid(OUTER, farmPlot)->lv; }
    void openFarm() { openMenu(OUTER, farmPlot); }
    void openMenu(int area, std::int64_t sid)
    {
        // Calls the plot's handler directly, so the plot need not be in view. The second lets the
        // menu open.
        plot(area, sid)->onClicked();
        step(1s);
    }
    bool enabled(const std::string& button) const
    {
        // A button that is not there counts as disabled, so EXPECT_FALSE(enabled(...)) alone does
        // not show that it exists.
        const auto* found = dynamic_cast<engine::Button*>(find(button));
        return found && found->enabled();
    }
    // The menu around a plot is not counted: with just that open the result is 0.
    int screens() const { return game.curScene->countUI(UI::Type::normal) + game.curScene->countUI(UI::Type::modal); }
    // Settles first, as the request may still be on its way right after a tap.
    Record lastOperation() { settle(); return server.lastOperation(); }
};

TEST_F(BuildTest, FromTheLoginFormToAHigherFarm)
{
    login();
    // Brings the farm into view, because this test touches the screen where the farm is drawn
    // instead of calling its handler.
    plot(OUTER, farmPlot)->Jmp2Here();
    step(1s);
    tap(city().objLayer->toWorld(plot(OUTER, farmPlot)->place().centre));
    step(1s);
    look("popMenu");
    tap("Image_upgrade");
    step(1s);
    look("build_upgrade");
    EXPECT_EQ(text("Label_time"), "07:50");
    const auto wood = player.getResource("wood");
    tap("ImageView_upgrade");
    settle();
    EXPECT_EQ(screens(), 0);
    EXPECT_EQ(player.getResource("wood"), wood - 1000);
    EXPECT_EQ(farmLevel(), 4);
    EXPECT_NEAR(static_cast<double>(player.cdBox->getCD(CDTYPE::BUILD)), 470, 2);      // as it was promised
    look("farmAtWork");
    step(480s);
    settle();
    // The level is kept in the player data and in the plot on the map; both have to follow.
    EXPECT_EQ(farmLevel(), 5);
    EXPECT_EQ(plot(OUTER, farmPlot)->build.lv, 5);
    look("farmHigher");
}

TEST_F(BuildTest, UpgradesWithBonusesAndWaitsForTheServer)
{
    farmStep();
    constexpr int buildSpeed = 107;    // VIP level 1 adds 200, and 300 s of free time
    // 200 from VIP and 2300 from the buff make 25%: 1000 / 1.25 = 800 s, less 300 free seconds =
    // 500 s, shown as 08:20.
    login({{"wood", 5000}, {"vip", {1, 0, 9000, 1}}, {"buff", {{{9000, buildSpeed, 2300, 9000, 1}}, Record::array()}}});
    // Leaves 3000 of the 5000 wood needed, so the button is disabled. The 4000 added later must
    // enable it while the page stays open: 7000 - 5000 = 2000 remain.
    player.expendResource("wood", 2000);
    openFarm();
    tap("Image_upgrade");
    EXPECT_EQ(text("Label_time"), "08:20");
    EXPECT_FALSE(enabled("ImageView_upgrade"));
    player.addResource("wood", 4000);
    server.replyOnce(1, 4, {{"result", 0}, {"cd", 500}});
    tap("ImageView_upgrade");
    EXPECT_EQ(lastOperation(), R"({"channel":1,"type":4,"index":1,"side":2})"_json);
    EXPECT_EQ(player.getResource("wood"), 2000);
    EXPECT_EQ(screens(), 0);
    EXPECT_EQ(farmLevel(), 4);
    EXPECT_NEAR(static_cast<double>(player.cdBox->getCD(CDTYPE::BUILD)), 500, 2);

    // The time is over, the server silent: the menu waits.
    openFarm();
    EXPECT_EQ(text("Image_upgrade/Label_text"), vq::lang::getStrByID(11903));
    // This reply confirms nothing, as it has no "cd". The client asks when its countdown is over
    // but must not raise the farm by itself, and the button does nothing meanwhile.
    server.reply(1, 8, {{"result", 0}});
    step(503s);
    EXPECT_EQ(server.lastOperation(), R"({"channel":1,"type":8})"_json);
    EXPECT_EQ(text("Image_upgrade/Label_text"), vq::lang::getStrByID(11902));
    tap("Image_upgrade");
    EXPECT_EQ(screens(), 0);

    server.reply(1, 8, {{"result", 0}, {"cd", 0}});
    Record fields = server.city().state()["build_out"];
    // The second cell of a building's row is its level. The heartbeat with this list is what lifts
    // the farm to 5.
    fields[0][1] = 5;
    server.heart({{"build_out", fields}});
    step(3s);
    EXPECT_EQ(farmLevel(), 5);
    tap("Image_upgrade");
    EXPECT_EQ(screens(), 1);
}

// Whatever hastens the builders: VIP, research, talents, equipment.
TEST_F(BuildTest, TheCountdownStartsAtWhatThePageSaid)
{
    const Record builder{1001, "Aldric", 0, 0, {1004, 2}, 501, "1", Record::array(), 0};
    login({{"vip", {1, 0, 9000, 1}}, {"ability", {11001, 31503}}, {"hero", builder}, {"equip", {{4003, 701, 1, {0, 0, 0}}}}, {"equipN", {701}}});
    openFarm();
    tap("Image_upgrade");
    const std::string promised = text("Label_time");
    tap("ImageView_upgrade");
    settle();
    EXPECT_EQ(vq::datetime::strTime(static_cast<double>(player.cdBox->getCDInfo(CDTYPE::BUILD).total_cd)), promised);
    // The first test got 470 s from the plain login. Taking off just the 300 free seconds would
    // leave 170, so less than that needs the speed bonuses as well.
    EXPECT_LT(player.cdBox->getCD(CDTYPE::BUILD), 470 - 300);
}

TEST_F(BuildTest, ASpeedUpItemEndsTheWorkAtOnce)
{
    login({{"items", {22006, 1}}});
    openFarm();
    tap("Image_upgrade");
    tap("ImageView_upgrade");
    settle();
    openFarm();
    // While the farm is being raised, the same menu button opens the speed-up items instead of the
    // upgrade page.
    tap("Image_upgrade");
    look("speedItem");
    server.forget();
    tap(dynamic_cast<engine::ListView&>(*find("ListView_items")).item(0)->find("Button_use")->centre());   // owned: on top
    settle();
    // Exactly one request: the work ends with the item's reply, without another question about the
    // queue.
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":14,"type":1,"sid":22006,"gold":0,"param":1})"_json));
    EXPECT_EQ(farmLevel(), 5);
    EXPECT_EQ(player.getItemNum(22006), 0);
    EXPECT_EQ(screens(), 0);
    openFarm();
    tap("Image_upgrade");
    EXPECT_NE(game.curScene->findUI<UI_buildUpgrade>(), nullptr);
}

TEST_F(BuildTest, TwoFingersOnTwoButtonsPayOnce)
{
    login();
    openFarm();
    tap("Image_upgrade");
    step(1s);
    server.forget();
    const engine::Vec buttons[] = {find("ImageView_upgrade")->centre(), find("ImageView_now")->centre()};
    // Both fingers go down before either is lifted, so both buttons are pressed when the first one
    // fires. The second must then send nothing.
    for (const auto phase : {engine::TouchPhase::began, engine::TouchPhase::ended})
        for (int finger = 0; finger < 2; ++finger) app->touch(finger, phase, buttons[finger]);
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":1,"type":4,"index":1,"side":2})"_json));
}

TEST_F(BuildTest, TheSpinnerTurnsOnTheTappedRow)
{
    login();
    const auto screen = engine::make<UI_resourceItem>(3);
    game.curScene->addUI(screen);
    step(100ms);
    // Holds back the reply, so that the page stays in its loading state while the spinner is
    // measured.
    server.hold();
    const engine::Vec button = dynamic_cast<engine::ListView&>(*find("ListView_items")).item(2)->find("Button_use")->centre();
    tap(button);
    ASSERT_TRUE(screen->loading());
    const engine::Vec spinner = screen->loadingLayer->children().back()->centre();
    EXPECT_NEAR(spinner.x, button.x, 1);
    EXPECT_NEAR(spinner.y, button.y, 1);
}

TEST_F(BuildTest, ThePriceOfFinishingNowFollowsTheStock)
{
    rule("Item", "20501 111055 111056 5 8 0 1 15 1000 -1 -1 0");
    // The plain farm step would not do: the price needs a known time, more wood than there is and
    // an item that is not owned.
    rule("BuildingUpgrade", "1002 4 farm_1.png 500 0|0|0|12000|0|0 20501 2 1001 5 28 43", 2);
    login({{"wood", 0}, {"gold", 100}});
    openFarm();
    tap("Image_upgrade");
    EXPECT_EQ(text("Label_price"), "260");      // 70 for the time, 160 for wood, 2 x 15
    EXPECT_FALSE(enabled("ImageView_upgrade"));
    // The button stays enabled although the login gave 100 gold and the price is 260.
    EXPECT_TRUE(enabled("ImageView_now"));
    look("build_upgrade_missing");
    player.addResource("wood", 12000);
    EXPECT_EQ(text("Label_price"), "100");
    // Leaves 1000 of the 12000 wood. Finishing now takes those 1000 and the price covers the rest,
    // so the stock ends at 0 and not at -11000.
    player.expendResource("wood", 11000);

    server.replyOnce(1, 6, {{"result", 0}});
    tap("ImageView_now");
    EXPECT_EQ(lastOperation(), R"({"channel":1,"type":6,"index":1,"side":2})"_json);
    EXPECT_EQ(player.getResource("wood"), 0);   // never below
    EXPECT_EQ(player.getItemNum(20501), 0);
    EXPECT_FALSE(player.cdBox->running(CDTYPE::BUILD));
}

TEST_F(BuildTest, AMissingBuildingBlocksBothButtonsAndCanBeReached)
{
    // Asks for building 1009 at level 9. Gold can replace wood and items but not a building, hence
    // both buttons are disabled.
    farmStep("-1 -1", "1009 9");
    login();
    openFarm();
    tap("Image_upgrade");
    EXPECT_FALSE(enabled("ImageView_upgrade"));
    EXPECT_FALSE(enabled("ImageView_now"));
    tap("ImageView_buy");
    step(1s);
    EXPECT_EQ(screens(), 1);
    // The barracks stand at level 4, and the title names the level to be reached.
    EXPECT_EQ(text("BitmapLabel_title"), vq::format(vq::lang::getStrByID(2040), 5));    // of the barracks
}

TEST_F(BuildTest, ABusyQueueOffersToSpeedUp)
{
    // The cells are seconds left, seconds in all, type of work, kind, level to reach, area and
    // field. Here another building keeps the builders busy for 900 s more.
    login({{"build_cd", {900, 1000, 2, 1003, 5, 2, 3}}});
    openFarm();
    tap("Image_upgrade");
    ASSERT_TRUE(enabled("ImageView_upgrade"));
    server.forget();
    tap("ImageView_upgrade");
    settle();
    EXPECT_TRUE(server.operations().empty());
    look("askToSpeedUp");
    tap("Button_ok");
    EXPECT_NE(game.curScene->findUI<UI_speedItem>(), nullptr);
}

TEST_F(BuildTest, ThePageFollowsTheBuildingThatRises)
{
    // Gives the step from level 5 its own cost of 7000, so that the text shows whether the page
    // has moved on from level 4.
    rule("BuildingUpgrade", "1002 5 farm_1.png 1000 0|0|0|7000|0|0 -1 -1 1001 5 28 43", 2);
    login({{"build_cd", {60, 60, 2, farmKind, 5, OUTER, farmPlot}}});
    game.curScene->addUI(engine::make<UI_buildUpgrade>(*plot(OUTER, farmPlot)));
    step(1s);
    sendHeart({{"build_out", {{farmKind, 5, farmPlot}}}});
    step(1s);
    look("risen");
    EXPECT_EQ(text("BitmapLabel_title"), vq::format(vq::lang::getStrByID(2040), 6));
    EXPECT_THAT(text("Panel_need/Label_desc"), testing::HasSubstr("7000"));
}

TEST_F(BuildTest, NothingRisesAboveTheHighestLevel)
{
    // 21 is the highest level. The second building is being raised, so its menu button means
    // something else and stays enabled.
    login({{"build_out", {{farmKind, 21, 1}, {1003, 4, 3}}}, {"build_cd", {900, 1000, 2, 1003, 5, 2, 3}}});
    openFarm();
    EXPECT_FALSE(enabled("Image_upgrade"));
    openMenu(OUTER, 3);
    EXPECT_TRUE(enabled("Image_upgrade"));      // its speed-up
    // Opens the page without the menu, whose button is disabled, to check that the page refuses by
    // itself too.
    game.curScene->addUI(engine::make<UI_buildUpgrade>(*plot(OUTER, farmPlot)));
    EXPECT_FALSE(enabled("ImageView_upgrade"));
}

TEST_F(BuildTest, TheListShowsFirstWhatCanBeBuilt)
{
    // Replaces the outer buildings of the plain login: no farm is left and field 9 is free, so the
    // count of farms is 1 after building.
    login({{"build_out", {{1005, 4, 1}, {1005, 4, 2}, {1005, 4, 3}, {1005, 4, 4}, {1005, 4, 5}, {1005, 4, 6}, {1005, 4, 7}}}});
    openMenu(OUTER, 9);
    look("buildList");
    auto& list = dynamic_cast<engine::ListView&>(*find("ListView_building"));
    std::vector<int> kinds;
    for (const auto& row : list.items()) kinds.push_back(row->tag());
    EXPECT_THAT(kinds, ElementsAre(1004, 1003, 1002, 1017, 1014, -1));   // two wait for another building

    // Scrolls first, as a row outside the visible part of the list could not be tapped.
    list.showItem(5);
    tap(list.item(5)->centre());
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(2305));
    tap("Button_ok");
    list.showItem(2);
    tap(list.item(2)->centre());
    step(1s);
    EXPECT_EQ(screens(), 1);
    look("build");
    server.replyOnce(1, 1, {{"result", 0}, {"cd", 60}});
    tap("ImageView_upgrade");
    EXPECT_EQ(lastOperation(), R"({"channel":1,"type":1,"index":9,"sid":1002})"_json);
    // The building stands at level 1 once the server agrees, without waiting for the 60 s to pass.
    EXPECT_EQ(plot(OUTER, 9)->build.lv, 1);
    EXPECT_EQ(player.buildingMgr->getBuildingNumBySid(farmKind), 1);
    EXPECT_EQ(screens(), 0);
}

TEST_F(BuildTest, EveryOuterKindStandsOutside)
{
    constexpr std::int64_t villa = 1017;
    login();
    // With a kind as second argument the page puts up a new building on an empty field; without
    // one it raises the building that stands there.
    game.curScene->addUI(engine::make<UI_buildUpgrade>(*plot(OUTER, 9), villa));
    tap("ImageView_upgrade");
    settle();
    EXPECT_EQ(screens(), 0);
    EXPECT_EQ(plot(OUTER, 9)->build.sid, villa);
}

TEST_F(BuildTest, ARefusalSpendsNothing)
{
    login();
    const auto wood = player.getResource("wood");
    game.curScene->addUI(engine::make<UI_buildUpgrade>(*plot(OUTER, 9), farmKind));
    server.replyOnce(1, 1, {{"result", 7}});
    tap("ImageView_upgrade");
    settle();
    EXPECT_EQ(player.getResource("wood"), wood);
    EXPECT_EQ(screens(), 0);
    EXPECT_FALSE(plot(OUTER, 9)->built());
    // A result code may have no notice, so the pointer is tested first. Only a notice whose show
    // is 3 brings up the server's error box.
    const NoticeRow* notice = game.data.noticeFor(7, 1, 1);
    EXPECT_EQ(game.curScene->showsServerError(), notice && notice->show == 3);
}

TEST_F(BuildTest, ANewBuildingIsKeptWhenTheCityHasGone)
{
    login();
    auto screen = engine::make<UI_buildUpgrade>(*plot(OUTER, 9), farmKind);
    game.curScene->addUI(screen);
    step(100ms);
    look("newBuilding");
    // The reply is held until the kingdom has replaced the city. It then finds no plot to draw on,
    // yet the building has to reach the player data.
    server.hold();
    tap("ImageView_upgrade");
    step(1s);
    engine::make<Scene>(Scene::KINGDOM)->enter();
    step(1s);
    server.release();
    settle();
    ASSERT_NE(player.buildingMgr->getBuildingByBsid(OUTER, 9), nullptr);
    EXPECT_EQ(player.buildingMgr->getBuildingByBsid(OUTER, 9)->sid, farmKind);
}

// Opens the demolition page on the farm with a known time and price. The farm at level 4 takes
// half the time of the step from level 3: 3601 / 2, cut to 1800 s, shown as 30:00. Without the
// item 20751 the page charges its price of 500 gold.
class DemolishTest : public BuildTest
{
protected:
    void open(Record fields = Record::object())
    {
        fields["vip"] = {0, 0, 0, 0};          // no bonus
        rule("BuildingUpgrade", "1002 3 farm_1.png 3601 0|0|0|0|0|0 -1 -1 -1 -1 28 43", 2);
        rule("Item", "20751 111065 111066 5 12 4 1 500 4000 -1 -1 0");
        login(fields);
        game.curScene->addModalUI(engine::make<UI_destory>(*plot(OUTER, farmPlot)));
        step(100ms);
        // Drops the requests of the login, so that an empty record means the page sent nothing.
        server.forget();
    }
};

TEST_F(DemolishTest, CostsAnItemOrItsPrice)
{
    // One gold short of the price, and no item: the page shows a message and asks the server for
    // nothing.
    open({{"items", Record::array()}, {"gold", 499}});
    EXPECT_EQ(text("Label_time"), "30:00");
    look("destory");
    tap("ImageView_btn_use");
    settle();
    EXPECT_TRUE(server.operations().empty());
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(2827));
    game.curScene->closeAllUI();

    player.addItem(20751, 1);
    // Client and server keep separate stocks, so the item is given to both.
    server.city().state()["items"] = {20751, 1};
    game.curScene->addModalUI(engine::make<UI_destory>(*plot(OUTER, farmPlot)));
    tap("ImageView_btn_use");
    // "gold" is 0 because the item pays.
    EXPECT_EQ(lastOperation(), R"({"channel":1,"type":7,"index":1,"side":2,"gold":0})"_json);
    EXPECT_EQ(player.getItemNum(20751), 0);
    EXPECT_FALSE(plot(OUTER, farmPlot)->built());
    EXPECT_EQ(screens(), 0);
}

TEST_F(DemolishTest, TakesTheBuildersTheirTime)
{
    open();
    tap("ImageView_btn_remove");
    EXPECT_EQ(lastOperation(), R"({"channel":1,"type":3,"index":1,"side":2})"_json);
    EXPECT_EQ(player.cdBox->getCDInfo(CDTYPE::BUILD).type, 3);
    openFarm();
    EXPECT_EQ(text("Image_upgrade/Label_text"), vq::lang::getStrByID(11922));
    // One second more than the 1800 the work takes.
    step(1801s);
    settle();
    EXPECT_FALSE(plot(OUTER, farmPlot)->built());
    EXPECT_FALSE(shows("Image_info")) << "the menu goes with its building";
}

// The server's list of an area without any building is empty, and an empty list removes nothing.
TEST_F(DemolishTest, TheLastBuildingOutsideGoesToo)
{
    // 5000 gold covers the 500 for the immediate way; no other building stands outside.
    const Record only = {{"build_out", {{farmKind, 4, farmPlot}}}, {"gold", 5000}};
    for (const char* way : {"ImageView_btn_use", "ImageView_btn_remove"}) {
        open(only);
        tap(way);
        settle();
        // Only the second way needs this time; the first has already finished.
        step(1801s);
        settle();
        ASSERT_FALSE(plot(OUTER, farmPlot)->built()) << way;
        openFarm();
        EXPECT_TRUE(game.curScene->findUI<UI_buildList>()) << way;
        // Ends this session, as open() logs in anew for the second way.
        stop();
    }
}

TEST_F(DemolishTest, WaitsForABusyQueue)
{
    open();
    server.replyOnce(1, 3, {{"result", 5}});
    tap("ImageView_btn_remove");
    settle();
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(30012));
    tap("Button_ok");
    // After a refusal the page stays open, so the player can try again.
    EXPECT_EQ(screens(), 1);
}

TEST_F(BuildTest, TellsWhatTheNextLevelAdds)
{
    // The tables are enough here, so nobody logs in.
    start();
    const auto gains = [](std::int64_t kind) { return levelGains(*game.data.building.bySid(kind), 1); };
    const StorehouseRow &first = game.data.storehouse[0], &second = game.data.storehouse[1];
    // The text has the present value, a plus sign and the difference to the next level: 100
    // followed by 150 would read 100+50.
    const auto limit = fmt::format("{}+{}", first.protectResMax, second.protectResMax - first.protectResMax);
    for (const BuildingRow& kind : game.data.building) {
        if (kind.showtype == 3) { EXPECT_THAT(gains(kind.sid), testing::HasSubstr(limit)); }
        if (kind.showtype == 12) { EXPECT_THAT(gains(kind.sid), testing::ContainsRegex("[0-9]+%-[0-9]+%")); }
    }
    // The highest level has no next one, so the text is empty.
    EXPECT_EQ(levelGains(*game.data.building.bySid(1007), 21), "");
}
