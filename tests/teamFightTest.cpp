// Team fights of the alliance: small ones of a few members, and the great battle of all.
#include "clientTest.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/union/fight/fightMain.h"

namespace {

class TeamFight : public ClientTest
{
protected:
    void open(int rank)
    {
        const auto member = [](int id, int itsRank, const char* name, int power) -> Record {
            return {id, itsRank, name, 3, 4, "", "", 0, power, 0, 1};
        };
        const Record members = {member(10001, rank, "Aldric", 5400), member(20001, 3, "Rowena", 12600), member(20002, 3, "Bran", 9000)};
        server.reply(16, 50, {{"result", 0}, {"league", Record::array()}, {"member", members}, {"leagueNum", {0, 0, 0, 0, 0, 0}}});
        server.reply(16, 20, {{"result", 0}, {"member", members}});
        tell(Record::array(), Record::array());
        login({{"league", 700}});
        game.curScene->addUI(make<UI_unionFightMain>());
        settle();
    }

    // What the alliance's fights are from now on.
    void tell(const Record& small, const Record& great)
    {
        server.reply(16, 42, {{"result", 0}, {"skirmish", small}});
        server.reply(16, 48, {{"result", 0}, {"battle", great}});
        server.reply(16, 49, {{"result", 0}, {"skirmish", small}, {"battle", great}});
    }

    Record sent(int type) const
    {
        for (const Record& each : server.operations())
            if (vq::num(each, "channel") == 16 && vq::num(each, "type") == type) return each;
        return {};
    }
};

}  // namespace

TEST_F(TeamFight, ASmallOneGathersAndRuns)
{
    open(5);
    look("fightMain");
    tap("Image_small");
    settle();
    tap("Button_tab1");
    settle();
    look("fightKinds");
    EXPECT_EQ(text("Label_name"), "Bandit camp");
    EXPECT_THAT(text("Panel_kind/Label_reward"), testing::ContainsRegex(" 500  .* 4K  .* 4K$"));
    tap("Image_grade3");
    EXPECT_NE(text("Label_reward").find("1000"), std::string::npos) << text("Label_reward");

    tell({{1, 0, {10001}}}, Record::array());
    tap("Button_start");
    tap("Button_start");
    settle();
    EXPECT_EQ(vq::num(sent(43), "sid"), 1);
    look("smallFight");
    EXPECT_NEAR(find("Bar_power") ? dynamic_cast<engine::ProgressBar*>(find("Bar_power"))->percent() : 0, 18, 0.1);
    EXPECT_TRUE(shows("Button_leave"));
    EXPECT_FALSE(shows("Button_join"));

    tell({{1, now() + 911, {10001, 20001, 99}}}, Record::array());      // 99 has left the alliance since
    step(11s);
    settle();
    look("smallFightRuns");
    EXPECT_TRUE(shows("Label_countdown"));
    EXPECT_FALSE(shows("Button_leave") || shows("Label_gathering"));
    tell(Record::array(), Record::array());
    step(12s);
    settle();
    EXPECT_FALSE(shows("Bar_power"));                                   // it is over: the page has closed
}

TEST_F(TeamFight, TheGreatBattleIsForOfficersToBegin)
{
    open(5);
    tap("Image_great");
    settle();
    look("greatKinds");
    tell(Record::array(), {1, now() + 3600, {10001}});
    tap(dynamic_cast<engine::ListView*>(find("ListView_fights"))->item(0)->get("Button_start").centre());
    settle();
    look("greatFight");
    EXPECT_EQ(vq::num(sent(46), "sid"), 1);
    EXPECT_THAT(text("Label_countdown"), testing::AnyOf("01:00:00", "59:59"));
    EXPECT_FALSE(shows("Button_leave"));
    stop();
    open(3);
    tap("Image_great");
    look("noGreatFight");
    EXPECT_TRUE(shows("Panel_notice"));
}
