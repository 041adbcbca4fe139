/*
 * Plays the ways into an alliance and its first pages, with the server's answers scripted by
 * channel and type. A test queues its answers, opens a screen, which logs in first if need be, and
 * taps its way on; it then checks the order of the operations, the widgets and the player's
 * alliance. Answers are queued ahead because the screens ask for their lists as soon as they open.
 * One test runs a second server, to see that questions about another kingdom go there.
 */
#include "clientTest.h"

#include "engine/widgets.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/common/playerInfo.h"
#include "ui/union/findUnion.h"
#include "ui/union/unionCreate.h"
#include "ui/union/unionInfo.h"
#include "ui/union/unionMain.h"
#include "vq/lang.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using vq::lang::getStrByID;

// Alliances as players see them: finding, founding and entering one, and its home page.
class Union : public ClientTest
{
protected:
    template <class Screen, class... Values> void open(Values... values)
    {
        // A test that needs special login data or a furnished city logs in itself beforehand, and
        // this leaves its session alone.
        if (!game.curScene || game.curScene->mapLevel != Scene::CITY) login();
        // Emptied after the login but before the screen is added, so the screen's first requests
        // stay in the record and can be checked.
        server.forget();
        game.curScene->addUI(make<Screen>(values...));
        step(100ms);
        settle();
    }
    void act(const std::string& button)
    {
        tap(button);
        step(100ms);
        settle();
    }
    // In the order they were sent, so tests can check the sequence as well as the number.
    std::vector<std::int64_t> sent() const          // types of the operations
    {
        std::vector<std::int64_t> types;
        for (const Record& operation : server.operations()) types.push_back(vq::num(operation, "type"));
        return types;
    }
    // One row of the alliance lists, read by position: the name is at 3, the leader at 4 and
    // `approves` at 10.
    static Record alliance(std::int64_t id, int approves = 0)
    {
        return {id, 1, 37, "A" + std::to_string(id), "Lea", 3, "Welcome", 0, 900, 12, approves, "", 3, 0};
    }
    // Only the rows now in the list, that is, one page and not all that has been loaded.
    std::vector<std::string> names() const          // of the alliances on the page
    {
        std::vector<std::string> all;
        for (const auto& row : dynamic_cast<ListView&>(*find("ListView_unions")).items()) all.push_back(row->get<Label>("Label_name").text());
        return all;
    }
    // The label puts this caption before the name, so expected names need it too.
    static std::string named(const std::string& name) { return "名称：" + name; }
};

TEST_F(Union, TurnsPagesOfAlliancesAndLoadsThemPieceByPiece)
{
    Record batch = Record::array();
    // Ten alliances at three to a page fill pages 1 to 3 and leave A10 alone on page 4.
    for (int id = 1; id <= 10; ++id) batch.push_back(alliance(id));
    server.replyOnce(16, 25, {{"result", 0}, {"league", batch}});
    // The empty second batch tells the client that no more alliances follow.
    server.replyOnce(16, 25, {{"result", 0}, {"league", Record::array()}});
    open<UI_findUnion>();
    EXPECT_EQ(server.lastOperation(), R"({"channel":16,"type":25,"id":"0"})"_json);
    EXPECT_THAT(names(), ElementsAre(named("A1"), named("A2"), named("A3")));
    act("Button_next");
    act("Button_next");
    EXPECT_THAT(names(), ElementsAre(named("A7"), named("A8"), named("A9")));
    EXPECT_EQ(text("Label_page"), "3");
    act("Button_next");
    // A further batch is asked for by the last id known: first "0", then "10".
    EXPECT_EQ(server.lastOperation(), R"({"channel":16,"type":25,"id":"10"})"_json);
    EXPECT_THAT(names(), ElementsAre(named("A10")));
    EXPECT_EQ(text("Label_page"), "4");
    act("Button_previous");
    EXPECT_THAT(names(), ElementsAre(named("A7"), named("A8"), named("A9")));

    server.replyOnce(16, 24, {{"result", 0}, {"league", batch}});      // all it finds, even when a batch is as long
    tap("Label_search");
    type("A");
    act("Button_search");
    for (int page = 0; page < 3; ++page) act("Button_next");
    EXPECT_THAT(names(), ElementsAre(named("A10")));
    // Paging through the search result asks for nothing more: after type 24 there is no other 25.
    EXPECT_THAT(sent(), ElementsAre(25, 25, 24));
}

TEST_F(Union, WelcomesWhoJoinsHisFirstAlliance)
{
    // This id is 2^53 + 1, the first whole number a double cannot hold; passing through one would
    // turn it into 9007199254740992. It is sent as text and must arrive digit for digit.
    server.replyOnce(16, 25, {{"result", 0}, {"league", {alliance(9007199254740993)}}});
    server.replyOnce(16, 2, {{"result", 0}, {"id", 9007199254740993}});
    open<UI_findUnion>();
    server.forget();
    tap("Button_join");
    // The second tap comes before any answer, and still only one operation of type 2 may go out.
    tap("Button_join");
    step(100ms);
    settle();
    EXPECT_EQ(server.operations()[0], R"({"channel":16,"type":2,"id":"9007199254740993"})"_json);
    // Joining comes first, and the data of the new alliance is asked for after it.
    EXPECT_THAT(sent(), ElementsAre(2, 53, 19, 51, 20));
    look("unionWelcome");
    EXPECT_EQ(text("Label_headline"), getStrByID(1844));
    EXPECT_EQ(text("Label_caption"), getStrByID(5317));
    EXPECT_EQ(text("Label_reward"), getStrByID(5497));
    // Closing the welcome leaves the player on the home page, with the list of alliances gone.
    act("Button_ok");
    EXPECT_TRUE(shows("ListView_tiles"));
    EXPECT_FALSE(shows("ListView_unions"));
}

TEST_F(Union, CountsAnAnswerWithoutAnAllianceAsAnApplication)
{
    // The row says that no approval is needed, so the client expects to enter directly.
    server.replyOnce(16, 25, {{"result", 0}, {"league", {alliance(5)}}});
    server.replyOnce(16, 2, {{"result", 0}});       // it wants applications by now
    open<UI_findUnion>();
    act("Button_join");
    // It is the id in the answer that makes a member; without one the player stays outside, and
    // the button changes its text and goes dead.
    EXPECT_EQ(player.getAlliance()->getUnionID(), 0);
    EXPECT_TRUE(shows("Label_desc"));
    game.curScene->removeAllModalUI();
    step(100ms);
    EXPECT_EQ(text("Button_join"), getStrByID(1269));
    EXPECT_FALSE(dynamic_cast<Button&>(*find("Button_join")).enabled());
}

TEST_F(Union, FoundsAnAlliance)
{
    // With this set, it is not the player's first alliance, and the welcome's headline must stay
    // away at the end.
    login({{"fristLeague", 1}});
    open<UI_findUnion>(UI_findUnion::CREATE);
    look("unionCreate");
    act("Button_create");                           // without a name
    // An empty name is stopped in the client, before any request.
    EXPECT_TRUE(server.operations().empty());
    game.curScene->removeAllModalUI();
    step(100ms);
    tap("Label_name");
    // One letter too many: the final c is cut off, and both the operation and the label hold the
    // shorter name.
    type("钢铁军abc");
    act("Button_icon");
    look("unionIcon");
    act("Image_icon7");
    act("Button_confirm");
    // Refuses only the first attempt. The name must still be there afterwards, so that the second
    // can go out without typing it again.
    server.replyOnce(16, 1, {{"result", 9}});
    act("Button_create");
    step(1s);                                       // the refusal
    EXPECT_EQ(server.lastOperation(), Record({{"channel", 16}, {"type", 1}, {"img", "7"}, {"name", "钢铁军ab"}, {"notice", getStrByID(5121)}}));
    act("ImageView_btn");
    step(1s);
    EXPECT_EQ(text("Label_name"), "钢铁军ab");
    act("Button_create");
    EXPECT_THAT(text("Label_desc"), HasSubstr("钢铁军ab"));
    EXPECT_FALSE(shows("Label_headline"));
    game.curScene->removeAllModalUI();
    step(100ms);
    EXPECT_THAT(text("Label_leader"), HasSubstr(player.getName()));
}

TEST_F(Union, ShowsWhatWaitsOnTheHomePage)
{
    server.city().furnish();
    login();
    step(1s);
    game.curScene->removeAllModalUI();              // the announcements
    open<UI_unionMain>();
    // The places in leagueNum are not the numbers of the tiles: the first goes to tile 0, the
    // third to the applicants and, as the next heart shows, the fourth to tile 5. The 1 in the
    // fifth place lights no badge on tile 5.
    sendHeart({{"leagueNum", {2, 0, 3, 0, 1, 0}}});
    look("unionMain");
    EXPECT_EQ(text("Badge_tile0/Label_count"), "2");
    EXPECT_EQ(text("Badge_applicants/Label_count"), "3");
    EXPECT_FALSE(shows("Badge_tile5"));
    // A count of 0 takes its badge away instead of showing a nought.
    sendHeart({{"leagueNum", {0, 0, 0, 4, 0, 0}}});
    EXPECT_EQ(text("Badge_tile5/Label_count"), "4");
    EXPECT_FALSE(shows("Badge_tile0"));
    EXPECT_FALSE(shows("Badge_applicants"));
}

TEST_F(Union, AsksTheKingdomOfAnotherLordAboutHisAlliance)
{
    GameServer other;
    // These three answers are used in order, for the player, the alliance and its statistics; the
    // types 5, 8 and 9 are checked below.
    other.replyCommandOnce("action/world", {{"result", 0}, {"id", 8}, {"city", {"Brun", "WLF", 5, 9000, 120, 1003, 4, "Wolves", 0, 77, Record::array()}}});
    Record row = alliance(8);
    row[4] = "Thessaly";
    other.replyCommandOnce("action/world", {{"result", 0}, {"league", {row}}, {"member", {{7, 5, "Thessaly", 1, 1, "1", "", 0, 10, 1, 2}}}});
    other.replyCommandOnce("action/world", {{"result", 0}, {"attain", {90061, 0, 0, 0, 0, 3, 1, 0, 0, 0, 0, 0, 0, 0}}});
    const std::string lists = "data/serverInfo/test_ServerList.tab";
    std::string list = readWholeFile(folder.file("res/" + lists)).value();
    // The search for the address starts at the row that begins with 2, so only that kingdom moves
    // to the other server. The file has to be shipped before the screen is opened, since that is
    // what logs in.
    list.replace(list.find(server.url(), list.find("\r\n2\t")), server.url().size(), other.url());
    ship(lists, list);
    open<UI_playerInfo>(42, 2);
    act("Button_union");
    look("unionInfo");
    // The leader's eight letters are cut after six.
    EXPECT_EQ(text("Label_leader"), "Thessa……");
    EXPECT_FALSE(shows("Button_edit"));
    act("Button_statistics");
    look("unionInfoProp");
    std::vector<std::string> types;
    for (const auto& post : other.posts()) types.push_back(post.fields.at("type"));
    EXPECT_THAT(types, ElementsAre("5", "8", "9"));
    std::vector<std::string> shown;
    // Only labels that are direct children of a line are gathered, without regard to their place.
    for (const auto& line : dynamic_cast<ListView&>(*find("ListView_info")).items())
        for (const auto& cell : line->children())
            if (const auto* label = dynamic_cast<const Label*>(cell.get())) shown.push_back(label->text());
    // 90061 seconds are 86400 + 3600 + 60 + 1, one of each unit. The ratio comes from the 3 and
    // the 1 in the sixth and seventh places: 3 / (3 + 1) = 0.75.
    EXPECT_THAT(shown, testing::IsSupersetOf({"1d 01:01:01", "0.75"}));
}

TEST_F(Union, AnswersInvitationsAndWithdrawsApplications)
{
    server.replyOnce(16, 21, {{"result", 0}, {"member", {alliance(5)}}});
    open<UI_findUnion>(UI_findUnion::INVITATIONS);
    server.replyOnce(16, 36, {{"result", 0}});
    server.replyOnce(16, 21, {{"result", 0}, {"member", Record::array()}});
    act("Button_refuse");
    act("Button_ok");
    // The id goes out as a number here, whereas joining from the list sends it as text.
    EXPECT_EQ(server.lastOperation(), R"({"channel":16,"type":36,"id":5})"_json);
    EXPECT_TRUE(names().empty());
    // Removing the last row does not bring up the note about an empty list; that appears once
    // Button_list1 is tapped.
    EXPECT_FALSE(shows("Label_empty"));
    act("Button_list1");
    EXPECT_EQ(text("Label_empty"), getStrByID(73004));
    server.replyOnce(16, 22, {{"result", 0}, {"league", {alliance(710)}}});
    server.replyOnce(16, 18, {{"result", 0}, {"id", 710}});
    act("Button_list2");
    look("unionInvites");
    server.forget();
    act("Button_join");
    // The first operation, not the last, because entering an alliance may bring further requests
    // after it.
    EXPECT_EQ(server.operations()[0], R"({"channel":16,"type":18,"id":710})"_json);
    EXPECT_EQ(player.getAlliance()->getUnionID(), 710);
}
