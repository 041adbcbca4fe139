/*
 * Follows heroes who are held, dead or for sale: captives in the player's prison, his own hero
 * caught or slain, the auction of famous heroes, and the prison and cemetery of another lord. A
 * test logs in with prepared fields, opens a page, taps its way through and compares the last
 * request with the expected one. Changes come back as replies or as heartbeats, so settle() stands
 * between a tap and what it brings. Waiting times pass by stepping the clock, without real delay.
 */
#include "clientTest.h"

#include "dataMgr/hero.h"
#include "engine/widgets.h"
#include "obj/building.h"
#include "player.h"
#include "playerData/prisonMgr.h"
#include "scene/kingdomMap.h"
#include "ui/common/buildingScreen.h"
#include "ui/common/playerInfo.h"
#include "ui/takeInHeroRoom/takeInHeroRoom.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

// Other lords' heroes in the player's prison, and his own in another's or in the cemetery.
class CaptivesTest : public ClientTest
{
protected:
    // Builds the hero row of a login or a heartbeat. The state decides which extra part matters:
    // the captor's data for a caught hero, the seconds until revival for a slain one.
    static Record heroIn(int state, Record caught = Record::array(), int reliveTime = 0)
    {
        return {1003, "Sigrid", state, 0, Record::array(), 501, "1", std::move(caught), reliveTime};
    }
    // Takes its own copy of the fields and adds the buildings to it, replacing any build_in that
    // the caller gave. Kind 1016 on place 19 is the prison, and the Building passed to the screen
    // must name the same kind, level and place.
    void openPrison(Record fields = Record::object())
    {
        fields["build_in"] = {{1018, 5, 1}, {1001, 5, 2}, {1016, 5, 19}};
        login(fields);
        settle();
        showBuildingScreen(*game.curScene, Building(BuildingRecord{.sid = 1016, .lv = 5, .bsid = 19, .bType = 1}));
        settle();
        step(400ms);
    }
    const Button& button(const std::string& path) const { return dynamic_cast<const Button&>(*find(path)); }
    // Counted from 0 and looked up anew at each call, because the list changes when a captive
    // leaves or a reply comes in.
    Node& row(std::size_t number) const { return *dynamic_cast<ListView&>(*find("ListView_heroes")).item(number); }
    Record last() const { return server.lastOperation(); }
    void sleepFor(int seconds)                      // the device, in one frame
    {
        // One huge frame, as after a device wakes up. The ordinary second after it lets everything
        // that fell due be handled.
        app->step(seconds);
        step(1s);
    }
};

TEST_F(CaptivesTest, OneHeroIsExecutedAtATime)
{
    openPrison();
    look("prison");
    tap("Button_more");
    step(300ms);
    look("prisonLevels");
    tap("Image_close");
    tap(row(0).get("Button_execute").centre());
    // 3 days and 5 hours are 259200 + 18000 = 277200 seconds, the very time that is slept through
    // below.
    EXPECT_EQ(text("Label_desc"), vq::format(getStrByID(4018), "3d 05:00:00"));
    tap("Button_ok");
    settle();
    EXPECT_EQ(last(), R"({"channel":12,"type":3,"id":30011,"sid":611})"_json);
    step(400ms);
    look("execution");
    EXPECT_TRUE(row(0).get("Panel_execution").visible());
    // The condemned hero can no longer be released. The other may still go free, but his execution
    // has to wait for the first.
    EXPECT_FALSE(row(0).get<Button>("Button_release").enabled());
    EXPECT_TRUE(row(1).get<Button>("Button_release").enabled());
    EXPECT_FALSE(row(1).get<Button>("Button_execute").enabled());

    sleepFor(277200);
    // The executed hero has left the list, so row 0 is now the second captive, as the request for
    // 30012 confirms.
    ASSERT_EQ(prisonMgr.getHeros().size(), 1u);
    EXPECT_TRUE(row(0).get<Button>("Button_execute").enabled());
    tap(row(0).get("Button_release").centre());
    settle();
    EXPECT_EQ(last(), R"({"channel":12,"type":2,"id":30012,"sid":612})"_json);
    EXPECT_TRUE(shows("Label_empty"));
}

TEST_F(CaptivesTest, AFamousHeroIsWonOverStepByStep)
{
    openPrison({{"items", {20851, 2}}});
    tap("Button_tab2");
    step(300ms);
    // Nobody has been chosen yet; a tap on a head enables the button.
    EXPECT_FALSE(button("Button_induce").enabled());
    ASSERT_EQ(dynamic_cast<ListView&>(*find("ListView_heroes")).count(), 2u) << "a word about it and one famous hero";
    EXPECT_EQ(text("Label_chance"), vq::format(getStrByID(4011), 30));
    tap("Image_head");
    look("persuade");
    tap("Button_induce");
    tap("Button_ok");
    settle();
    EXPECT_EQ(last(), R"({"channel":12,"type":4,"id":30012,"sid":612})"_json);
    step(400ms);
    look("persuaded");
    EXPECT_EQ(text("Label_chance"), vq::format(getStrByID(4011), 40));
    EXPECT_TRUE(shows("Panel_cooldown"));

    // Emptied so that the check below can show that a second attempt during the cooldown ends in a
    // notice and sends nothing.
    server.forget();
    tap("Image_head");
    tap("Button_induce");
    EXPECT_EQ(text("Label_desc"), getStrByID(4016));
    EXPECT_TRUE(server.operations().empty());
}

TEST_F(CaptivesTest, ALostConnectionLeavesNothingBehind)
{
    openPrison();
    ASSERT_EQ(prisonMgr.getHeros().size(), 2u);
    // Holding the replies keeps the first request on its way, so that the second call is refused.
    server.hold();
    ASSERT_TRUE(prisonMgr.getHero());
    EXPECT_FALSE(prisonMgr.getHero()) << "one at a time";
    // Player and command queue both start afresh while the answer is still held. When it comes, it
    // must not fill the new player's prison, nor may the old request block a new one.
    player.init();
    vq::httpCmdSequence.init();
    server.release();
    EXPECT_TRUE(prisonMgr.getHeros().empty());
    EXPECT_TRUE(prisonMgr.getHero());
}

TEST_F(CaptivesTest, IncompleteCaptivesAreSkipped)
{
    // The first row is too short for a captive and is skipped, the second is complete. The cd and
    // kill entries name numbers that do not belong to him.
    server.reply(12, 1, {{"result", 0}, {"impri", {{"Half", "a row"}, {"Ann", "Bo", "", 1, 2, 1005, 3, 0, 0, 0}}}, {"cd", {9, 10}}, {"kill", {7, 7}}});
    openPrison();
    ASSERT_EQ(prisonMgr.getHeros().size(), 1u);
    tap("Button_tab2");
    step(300ms);
    EXPECT_EQ(text("Label_chance"), vq::format(getStrByID(4011), 0));
    // Longer than the times in the cd and kill entries, so both have run out.
    sleepFor(20);
    EXPECT_EQ(prisonMgr.getHeros().size(), 1u) << "the condemned one is not in the list";
}

// --- the lord's own hero

TEST_F(CaptivesTest, AFallenHeroIsRevived)
{
    // Slain, with two hours to wait, and one item that revives him at once. Using it takes the
    // count to 0.
    login({{"hero", heroIn(Hero::SLAIN, Record::array(), 7200)}, {"items", {20601, 1}}});
    tap("Image_head");
    tap("Button_ok");
    step(1s);
    look("cemetery");
    EXPECT_TRUE(shows("Panel_hero"));
    tap("Button_revive");
    tap("Button_ok");
    settle();
    EXPECT_EQ(last(), R"({"channel":25,"type":2})"_json);
    EXPECT_EQ(player.getItemNum(20601), 0);
    EXPECT_FALSE(shows("Panel_hero"));
    tap("Button_tab2");
    settle();
    step(300ms);
    look("executed");
    EXPECT_NE(text("Label_text").find(getStrByID(7935)), std::string::npos);
}

TEST_F(CaptivesTest, ACapturedHeroComesHome)
{
    const Record captive = heroIn(Hero::CAUGHT, {0, "Morgan", "FANG", 86400, 1, 130, 380});
    login({{"hero", captive}});
    tap("Image_head");
    // The heartbeat arrives while the page of the hero is open, which has to show the captivity in
    // its place.
    sendHeart({{"hero", captive}});
    step(200ms);
    look("caught");
    // The expected text is made from the time the player holds now, because the countdown has
    // moved on since the heartbeat.
    EXPECT_EQ(text("Panel_captivity/Label_countdown"), vq::format(getStrByID(2516), vq::datetime::strTime(static_cast<double>(*player.hero->getBaseInfo().caughtInfo.leftTime))));
    EXPECT_NEAR(dynamic_cast<ProgressBar&>(*find("Panel_captivity/ProgressBar_countdown")).percent(), 75, 0.01);
    sendHeart({{"hero", heroIn(Hero::FREE)}});
    step(400ms);
    // With the hero free again the page has nothing to show and closes by itself.
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);

    sendHeart({{"hero", captive}});
    step(400ms);
    tap("Image_head");
    tap("Button_help");
    // The change of scene takes several frames. The map must open at 130, 380, the last two
    // numbers of the captive's row.
    ASSERT_TRUE(stepUntil([] { return kingdomMap::find() != nullptr; }));
    const auto place = kingdomMap::find()->getCurPosition();
    EXPECT_EQ(std::pair(place.x, place.y), std::pair(130, 380));
}

// --- famous heroes

TEST_F(CaptivesTest, AFamousHeroIsBidForAndTaken)
{
    const Record offers{{1003, 7200}, {1005, 90000}, {77, 10}};
    server.reply(15, 4, {{"result", 0}, {"hero", offers}});
    server.reply(15, 5, {{"result", 0}});
    server.reply(15, 6, {{"result", 0}});
    login({{"gold", 5000}});
    game.curScene->addUI(make<UI_takeInHeroRoom>(*game.data.building.bySid(1020)));
    settle();
    step(400ms);
    look("auction");
    // Opens the bid for the first hero and types an amount. The tap on another label leaves the
    // input, so that the amount is taken over before a button is pressed.
    const auto enter = [this](const std::string& amount) {
        tap(row(0).get("Button_bid").centre());
        step(300ms);
        tap("Label_amount");
        type(amount);
        tap("Label_limit");
        step(300ms);
    };
    enter("");
    EXPECT_FALSE(button("Button_confirm").enabled());
    tap("Button_cancel");
    enter("200");
    look("bid");
    tap("Button_confirm");
    EXPECT_EQ(text("Label_desc"), getStrByID(6047));
    tap("Button_ok");
    tap("Button_cancel");

    // The list is asked for again after a bid, so the new reply, which names 1003 and its price of
    // 300, must be in place before the bid is sent.
    server.reply(15, 4, {{"result", 0}, {"hero", offers}, {"price", 300}, {"sid", 1003}});
    enter("300");
    tap("Button_confirm");
    tap("Button_ok");
    tap("Button_ok");
    settle();
    // The newest request that is not one for the list. Each bid is followed by such a type 4
    // request, which would otherwise hide it.
    const auto sent = [this] {
        const auto operations = server.operations();
        const auto found = std::find_if(operations.rbegin(), operations.rend(), [](const Record& each) { return each.at("type") != 4; });
        return found == operations.rend() ? Record() : *found;
    };
    EXPECT_EQ(sent(), R"({"channel":15,"type":5,"sid":1003,"price":300})"_json);
    tap("Button_ok");
    settle();
    step(400ms);
    look("standing bid");
    // While a bid stands on one hero, the others cannot be bid for.
    EXPECT_FALSE(row(1).get<Button>("Button_bid").enabled());

    // The two sides of a limit: 2699 goes out as an ordinary bid of type 5, while 2700 is sent as
    // type 6 and asks for one more confirmation.
    for (const int raise : {2699, 2700}) {
        enter(std::to_string(raise));
        tap("Button_confirm");
        tap("Button_ok");
        if (raise == 2700) tap("Button_ok");
        settle();
        EXPECT_EQ(sent(), (Record{{"channel", 15}, {"type", raise == 2700 ? 6 : 5}, {"sid", 1003}, {"price", raise}}));
        tap("Button_ok");
        settle();
    }
    tap(row(0).get("Button_details").centre());
    step(400ms);
    look("famous hero");
    EXPECT_TRUE(shows("Image_skill"));
}

TEST_F(CaptivesTest, TheRollTellsWhereFamousHeroesAre)
{
    server.reply(15, 8, {{"result", 0}, {"num", {2, 3, 3, 3}}});
    // One hero is due in 5 seconds and the other already serves a lord. Both replies are set
    // before the page asks for them.
    server.reply(15, 7, {{"result", 0}, {"heroS", {{1003, 5}}}, {"hero", {{1007, 9, "Mara", "IRON", 1}}}});
    login();
    game.curScene->addUI(make<UI_takeInHeroRoom>(*game.data.building.bySid(1020)));
    settle();
    tap("Button_tab1");
    step(300ms);
    look("recruiting tab");
    tap("Button_tab3");
    settle();
    look("lands");
    server.forget();
    tap("Panel_land3");
    settle();
    look("roll");
    EXPECT_EQ(last(), R"({"channel":15,"type":7,"loc":112403,"index":0})"_json);
    EXPECT_EQ(row(0).children().size(), 3u) << "one to come, one in service, one unseen";
    server.forget();
    // Half a second more than the 5 seconds in the reply, enough for one new request but not for a
    // second.
    step(5500ms);
    EXPECT_EQ(server.operations().size(), 1u) << "asked again when his auction begins";
}

// --- others

TEST_F(CaptivesTest, AProfileLeadsToPrisonAndCemetery)
{
    login();
    game.curScene->addUI(make<UI_playerInfo>(42));
    settle();
    server.forget();
    tap("Button_cemetery");
    settle();
    look("othersCemetery");
    // Going back and forth asks for nothing new: the cemetery page was requested on opening and
    // the second tab on its first tap, which makes two requests in spite of three more taps.
    for (const char* tab : {"Button_tab2", "Button_tab1", "Button_tab2"}) {
        tap(tab);
        settle();
    }
    look("othersExecuted");
    std::vector<std::string> asked;
    for (const GameServer::Post& post : server.posts())
        if (post.command == "action/world") asked.push_back(post.fields.at("type") + " " + post.fields.at("id") + " " + post.fields.at("subtype"));
    EXPECT_EQ(asked, (std::vector<std::string>{"7 42 1", "7 42 0"}));
    tap("ImageView_back");
    tap("Button_prison");
    settle();
    look("othersPrison");
    EXPECT_EQ(text("ListView_heroes/Label_hero"), "Hedwig");
}
