// Team fights of the alliance: small ones of a few members, and the great battle of all.
#include "clientTest.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/union/fight/fightMain.h"
#include "vq/lang.h"

namespace {

class TeamFight : public ClientTest
{
protected:
    // The replies are set first, because login and the screen ask for them. The player is member
    // 10001 with the given rank, and there are no fights until a test calls tell() again.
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
        // Types 42 and 48 answer for one kind of fight each, 49 for both. All three have to agree,
        // or two pages would show different fights.
        server.reply(16, 42, {{"result", 0}, {"skirmish", small}});
        server.reply(16, 48, {{"result", 0}, {"battle", great}});
        server.reply(16, 49, {{"result", 0}, {"skirmish", small}, {"battle", great}});
    }

    Record sent(int type) const
    {
        // Gives the first match in the alliance's channel, not the latest, and an empty record if
        // nothing of that type was sent.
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

    // Told before the tap, so the new fight is there when the client asks. A row holds the kind,
    // the time at which it ends or 0 while it gathers, and the members with the leader first.
    tell({{1, 0, {10001}}}, Record::array());
    tap("Button_start");
    tap("Button_start");
    settle();
    EXPECT_EQ(vq::num(sent(43), "sid"), 1);
    look("smallFight");
    // Aldric's 5400 alone fill 18 percent, so the full bar stands for 30000. A missing bar gives 0
    // and fails the check instead of crashing.
    EXPECT_NEAR(find("Bar_power") ? dynamic_cast<engine::ProgressBar*>(find("Bar_power"))->percent() : 0, 18, 0.1);
    EXPECT_TRUE(shows("Button_leave"));
    EXPECT_FALSE(shows("Button_join"));

    tell({{1, now() + 911, {10001, 20001, 99}}}, Record::array());      // 99 has left the alliance since
    // Within these seconds the page asks for the fights again and so learns what tell() has
    // changed.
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
    // The name of the button can occur in more than one row, so the tap goes to the centre of the
    // one in the first row.
    tap(dynamic_cast<engine::ListView*>(find("ListView_fights"))->item(0)->get("Button_start").centre());
    settle();
    look("greatFight");
    EXPECT_EQ(vq::num(sent(46), "sid"), 1);
    // A second may pass between the reply and the drawing of the label.
    EXPECT_THAT(text("Label_countdown"), testing::AnyOf("01:00:00", "59:59"));
    EXPECT_FALSE(shows("Button_leave"));
    // Ends this client, so that open() can log in afresh with a lower rank and without any fights.
    stop();
    open(3);
    tap("Image_great");
    look("noGreatFight");
    EXPECT_TRUE(shows("Panel_notice"));
}

TEST_F(TeamFight, MembersJoinAndLeave)
{
    const auto times = [this](int type) {
        return std::ranges::count_if(server.operations(), [type](const Record& each) { return vq::num(each, "type") == type; });
    };
    const auto answer = [this](int question) {
        EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(question));
        tap("Button_ok");
        settle();
    };
    for (const int type : {44, 45, 47}) server.reply(16, type, {{"result", 0}});
    open(3);
    tell({{1, 0, {20001}}}, {1, now() + 3600, {20001}});
    tap("Image_small");
    settle();
    tap("Image_row");
    settle();
    ASSERT_TRUE(shows("Button_join"));
    EXPECT_FALSE(shows("Button_leave"));
    // The place is kept because the button may be gone after the first tap. Both taps come before
    // the answer and must send one request only.
    const engine::Vec free = find("Button_join")->centre();
    tap(free);
    tap(free);
    settle();
    look("smallFightJoined");
    EXPECT_EQ(times(44), 1);
    EXPECT_EQ(vq::text(sent(44), "id"), "20001");
    EXPECT_EQ(text("Button_leave"), vq::lang::getStrByID(1883));
    EXPECT_FALSE(shows("Button_join"));             // the free place is for others
    tap("Button_leave");
    answer(5053);
    EXPECT_EQ(vq::text(sent(45), "id"), "20001");
    EXPECT_TRUE(shows("Button_join"));

    tell({{1, 0, {20001, 20002}}}, {1, now() + 3600, {20001}});
    step(11s);
    settle();
    // The third member completes the fight. The prepared reply still gives 0 as its time, so the
    // client starts the 15 minutes by itself, and from then on nobody can leave.
    tap("Button_join");                             // the last place
    settle();
    EXPECT_THAT(text("Label_countdown"), testing::AnyOf("15:00", "14:59"));
    EXPECT_FALSE(shows("Button_leave"));

    tell({{1, 0, {10001}}}, {1, now() + 3600, {20001}});
    tap("ImageView_back");
    step(11s);
    settle();
    tap("Image_row");
    settle();
    // The leader's button has a text of its own and leads to another question, 5052 instead of
    // 5053, as his leaving ends the fight.
    EXPECT_EQ(text("Button_leave"), vq::lang::getStrByID(1025));
    tap("Button_leave");
    answer(5052);
    EXPECT_FALSE(shows("ListView_places"));         // his fight is off

    tap("ImageView_back");
    step(11s);
    settle();
    tap("Image_great");
    settle();
    const std::string alone = text("Label_members");
    tap(dynamic_cast<engine::ListView*>(find("ListView_places"))->item(1)->get("Button_join").centre());
    settle();
    // Joining the great battle sends the player's own id, whereas joining a small fight sent its
    // leader's.
    EXPECT_EQ(vq::text(sent(47), "id"), "10001");
    EXPECT_NE(text("Label_members"), alone);
    EXPECT_FALSE(shows("Button_join") || shows("Button_leave"));
}
