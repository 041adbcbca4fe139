/*
 * Moves the city by tapping through the kingdom map and compares the boxes, the operations sent
 * and the player's state afterwards. Operation 22/10 moves within a kingdom or into a war, 22/9
 * changes the kingdom for good. choose() opens the panel for a tile and then forgets the traffic,
 * so what the server notes later comes from the move itself. The last test leaves out the screens
 * and sends its orders straight to the City that plays the server.
 */
#include "armyRow.h"
#include "kingdomMapTest.h"

#include "dataMgr/activity/kingdomActivityMgr.h"
#include "vq/tables/systemRows.h"

namespace {

class MoveCityTest : public KingdomMapTest
{
protected:
    void choose(int x, int y, const char* slot)
    {
        tapTile(x, y);
        tap(slot);
        step(1s);
        server.forget();
    }
    // Also checks that no operation went out, which holds only if choose() or a forget() came
    // before.
    void expectBox(int title, int body)
    {
        EXPECT_EQ(text("Label_title"), vq::lang::getStrByID(title));
        EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(body));
        EXPECT_TRUE(server.operations().empty());
    }
};

}  // namespace

TEST_F(MoveCityTest, WithinTheKingdomOneDiamondMustBeLeft)
{
    enter({}, {{"gold", 1000}, {"items", Record::array()}});
    choose(99, 401, "Image_slot1");
    look("move panel");
    tap("Panel_move/Button_move");
    expectBox(2826, 2827);
    tap("Button_cancel");

    // The price is 1000, so 1000 diamonds are refused and 1001 leave the one that must remain. The
    // client checks its own figure and the server's city keeps another, hence both are set.
    player.setResource("gold", 1001);
    server.city().state()["gold"] = 1001;
    tap("Panel_move/Button_move");
    settle();
    step(1s);
    EXPECT_EQ(server.operations().at(0), R"({"channel":22,"type":10,"sid":20302,"gold":1000,"k":1,"x":99,"y":401})"_json);
    EXPECT_FALSE(tileRequests().empty());
    EXPECT_FALSE(shows("Panel_move"));
    EXPECT_EQ(player.getResource("gold"), 1);
    EXPECT_EQ(player.serverMgr->getMyPosition(), (ServerMgr::Position{99, 401}));
}

TEST_F(MoveCityTest, AScoutOutsideKeepsTheCityWhereItIs)
{
    const Record none = Record::array();
    // The scout has purpose 7 and stays away for 900 seconds, longer than the test runs. It blocks
    // both kinds of move, each with its own text: 1235 within the kingdom, 1232 into another.
    server.reply(5, 8, {{"result", 0}, {"army", {none, Record::array({armyRow(7, now(), now() + 900, {{"13", 7}})}), none}}});
    enter();
    choose(99, 401, "Image_slot1");
    tap("Panel_move/Button_move");
    expectBox(6034, 1235);
    tap("Button_ok");
    show(200, 300, "Greenvale");
    choose(200, 300, "Image_slot5");
    tap("Button_move");
    expectBox(6034, 1232);
}

TEST_F(MoveCityTest, ANewKingdomKnowsThePlayerByANewKey)
{
    enter({}, {{"items", {20304, 1}}});
    show(200, 300, "Greenvale");
    choose(200, 300, "Image_slot5");
    look("change kingdom");
    // The single refusal is used up by the first attempt; the lasting reply then answers the
    // second one.
    server.replyOnce(22, 9, {{"result", 5}});
    server.reply(22, 9, {{"result", 0}, {"id", "K2"}});
    const Record order = R"({"channel":22,"type":9,"sid":20304,"gold":0,"k":3,"x":200,"y":300})"_json;
    // Two boxes must be agreed to, and nothing may be sent between them.
    const auto agree = [&] {
        tap("Button_move");
        tap("Button_ok");
        EXPECT_TRUE(server.operations().empty());
        tap("Button_ok");
        settle();
        step(1s);
    };
    agree();
    EXPECT_THAT(server.operations(), testing::ElementsAre(order));
    EXPECT_EQ(player.getItemNum(20304), 1);
    look("change refused");

    tap("ImageView_btn");                               // the box that tells the reason
    server.forget();
    agree();
    const std::vector<Record> sent = server.operations();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[1], R"({"channel":22,"type":8,"langID":1})"_json);
    // The body is URL-encoded, so the closing quote after langID appears as %22. The language is
    // the first thing told to the new kingdom, and it must already go to its path with the new
    // key.
    for (const GameServer::Post& post : server.posts())
        if (post.body.find("langID%22") != std::string::npos && post.command == "action/operation") {
            EXPECT_EQ(post.path, "kingdom3/");
            EXPECT_EQ(post.fields.at("v_q_key"), "K2");
        }
    EXPECT_EQ(game.services.settings->number("test_serverID"), 3);
    EXPECT_TRUE(stepUntil([this] { return shows("Button_login"); }));
}

TEST_F(MoveCityTest, AWarTakesTheCityAbroadAndBack)
{
    // One item pays for the way out and one for the way back, which leaves 0 at the end.
    enter({}, {{"items", {20302, 2}}});
    server.reply(22, 10, {{"result", 0}, {"x", 200}, {"y", 300}});
    player.kingdomActivityMgr->takeEvent({{"result", 0}, {"serverID", 3}, {"time", now()}, {"cd", now() + 3600}});
    const auto moveIn = [this](const std::string& kingdom) {
        show(200, 300, kingdom);
        choose(200, 300, "Image_slot1");
        tap("Button_move");
        settle();
        EXPECT_FALSE(shows("Button_move"));
        return vq::num(server.operations().at(0), "k");
    };
    EXPECT_EQ(moveIn("Greenvale"), 3);
    EXPECT_EQ(player.serverMgr->getMyPosServer()->sid, 1);                  // the server's heart moves it
    sendHeart({{"x", 200}, {"y", 300}, {"k", 3}});
    EXPECT_EQ(player.serverMgr->getMyPosServer()->sid, 3);
    EXPECT_EQ(player.serverMgr->getMyServerID(), 1);
    // On the way home the position changes with the reply; no heart is sent here, unlike on the
    // way out.
    EXPECT_EQ(moveIn("Stormhold"), 1);
    EXPECT_EQ(player.serverMgr->getMyPosServer()->sid, 1);
    EXPECT_EQ(player.getItemNum(20302), 0);
}

TEST_F(MoveCityTest, TheStandInCityIsFoundAtItsNewPlace)
{
    City city;
    city.state()["items"] = {20303, 1};
    const Record order = {{"channel", 22}, {"type", 9}, {"sid", 20303}, {"gold", 0}, {"k", 6}, {"x", 200}, {"y", 300}};
    start();                                            // its tables are the client's
    EXPECT_EQ(city.operation(order)["result"], 3);      // Frostgate is closed
    Record open = order;
    open["k"] = 1;
    open["x"] = 100;
    open["y"] = 400;
    EXPECT_EQ(city.operation(open)["result"], 5);       // his own city stands there
    // The same tile is free in kingdom 3, so the order that failed at home succeeds and the next
    // login must carry the key it returned.
    open["k"] = 3;
    const Record key = city.operation(open)["id"];
    EXPECT_EQ(city.login()["v_q_key"], key);
    EXPECT_EQ(city.login()["serverID"], 3);
}
