#include "clientTest.h"

#include "dataMgr/hero.h"
#include "engine/widgets.h"
#include "player.h"
#include "playerData/prisonMgr.h"
#include "scene/scene.h"
#include "ui/common/playerInfo.h"
#include "ui/prison/prison.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

// Other lords' heroes in the player's prison, and his own in another's or in the cemetery.
class CaptivesTest : public ClientTest
{
protected:
    static Record heroIn(int state, Record caught = Record::array(), int reliveTime = 0)
    {
        return {1003, "Sigrid", state, 0, Record::array(), 501, "1", std::move(caught), reliveTime};
    }
    void openPrison(Record fields = Record::object())
    {
        fields["build_in"] = {{1018, 5, 1}, {1001, 5, 2}, {1016, 5, 19}};
        login(fields);
        settle();
        game.curScene->addUI(make<UI_prison>(Building(BuildingRecord{.sid = 1016, .lv = 5, .bsid = 19, .bType = 1})));
        settle();
        step(400ms);
    }
    const Button& button(const std::string& path) const { return dynamic_cast<const Button&>(*find(path)); }
    Node& row(std::size_t number) const { return *dynamic_cast<ListView&>(*find("ListView_heroes")).item(number); }
    Record last() const { return server.lastOperation(); }
};

TEST_F(CaptivesTest, OneHeroIsExecutedAtATime)
{
    openPrison();
    look("prison");
    tap(row(0).get("Button_execute").centre());
    EXPECT_EQ(text("Label_desc"), vq::format(getStrByID(4018), "3d 05:00:00"));
    tap("Button_ok");
    settle();
    EXPECT_EQ(last(), R"({"channel":12,"type":3,"id":30011,"sid":611})"_json);
    step(400ms);
    look("execution");
    EXPECT_TRUE(row(0).get("Panel_execution").visible());
    EXPECT_FALSE(row(0).get<Button>("Button_release").enabled());
    EXPECT_TRUE(row(1).get<Button>("Button_release").enabled());
    EXPECT_FALSE(row(1).get<Button>("Button_execute").enabled());

    prisonMgr.heartbeat(277200);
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
    server.hold();
    ASSERT_TRUE(prisonMgr.getHero());
    EXPECT_FALSE(prisonMgr.getHero()) << "one at a time";
    player.init();
    vq::httpCmdSequence.init();
    server.release();
    EXPECT_TRUE(prisonMgr.getHeros().empty());
    EXPECT_TRUE(prisonMgr.getHero());
}

TEST_F(CaptivesTest, IncompleteCaptivesAreSkipped)
{
    server.reply(12, 1, {{"result", 0}, {"impri", {{"Half", "a row"}, {"Ann", "Bo", "", 1, 2, 1005, 3, 0, 0, 0}}}, {"cd", {9, 10}}, {"kill", {7, 7}}});
    openPrison();
    ASSERT_EQ(prisonMgr.getHeros().size(), 1u);
    tap("Button_tab2");
    step(300ms);
    EXPECT_EQ(text("Label_chance"), vq::format(getStrByID(4011), 0));
    prisonMgr.heartbeat(20);
    EXPECT_EQ(prisonMgr.getHeros().size(), 1u) << "the condemned one is not in the list";
}

// --- the lord's own hero

TEST_F(CaptivesTest, AFallenHeroIsRevived)
{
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
    sendHeart({{"hero", captive}});
    step(200ms);
    look("caught");
    EXPECT_EQ(text("Panel_captivity/Label_countdown"), vq::format(getStrByID(2516), "1d 00:00:00"));
    EXPECT_NEAR(dynamic_cast<ProgressBar&>(*find("Panel_captivity/ProgressBar_countdown")).percent(), 75, 0.01);
    sendHeart({{"hero", heroIn(Hero::FREE)}});
    step(400ms);
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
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
