/*
 * Checks how the server manager lays out the kingdoms, settles on a home and follows a city that
 * moves. Tests call begin() first: it ships a small list and map, starts the client and lets the
 * manager choose a home. They then drive the manager directly or through player records and
 * replies. The home is also read back from the stored setting, so what is in memory and what is
 * saved are checked against each other.
 */
#include "dataMgr/serverMgr.h"

#include "clientTest.h"
#include "heard.h"
#include "vq/tables/systemRows.h"

using testing::ElementsAre;

// Kingdoms 1 and 3 are open; 2 is closed and 4 is gone for good.
class ServerMgrTest : public StateTest, protected vq::MsgHandler
{
protected:
    void begin()
    {
        const std::string open = server.url();
        // Two filler lines precede the column names and types. By the statuses, 0 is open, 1
        // closed and -1 gone.
        ship("data/serverInfo/test_ServerList.tab",
             "x\r\nx\r\nsid\tname\turl\tstatus\tcountry\r\nint\tstring\tstring\tint\tint\r\n"
             "1\tAsh\t" + open + "\t0\t1\r\n2\tElm\t" + open + "\t1\t1\r\n3\tOak\t" + open + "\t0\t1\r\n4\tYew\t" + open + "\t-1\t1\r\n");
        // Kingdom 4 has no row, hence its position (0, 0), and cell (1, 2) stays empty. The
        // largest x and y, 2 and 3, give the world its size.
        ship("data/serverInfo/test_ServerMap.tab", "x\r\nx\r\nsid\tx\ty\r\nint\tint\tint\r\n1\t1\t1\r\n2\t2\t1\r\n3\t1\t3\r\n");
        start();
        useSilentChannel();
        kingdoms().initBySDKplatform();
    }
    static ServerMgr& kingdoms() { return *player.serverMgr; }
    static std::int64_t saved() { return game.services.settings->number("test_serverID").value_or(0); }
};

TEST_F(ServerMgrTest, PlacesTheKingdomsOnTheGrid)
{
    begin();
    EXPECT_EQ(kingdoms().getWorldSize().width, 2);
    EXPECT_EQ(kingdoms().getWorldSize().height, 3);
    EXPECT_EQ(kingdoms().getServerByPos(1, 3)->name, "Oak");
    EXPECT_EQ(kingdoms().getServerByPos(1, 2), nullptr);
    EXPECT_EQ(kingdoms().getServerByName("Elm")->sid, 2);
    EXPECT_EQ(kingdoms().getWorldPos(3), std::pair(1, 3));
    EXPECT_EQ(kingdoms().getWorldPos(4), std::pair(0, 0));
}

TEST_F(ServerMgrTest, ChoosesAnOpenHomeOnceAndKeepsIt)
{
    begin();
    const std::int64_t home = kingdoms().getMyServerID();
    EXPECT_TRUE(home == 1 || home == 3);
    EXPECT_EQ(saved(), home);
    // A closed kingdom is accepted as home, an unknown one leaves the home as it was, and
    // initialising again must not choose anew.
    kingdoms().setMyServerID(2);
    kingdoms().setMyServerID(99);       // no such kingdom
    kingdoms().initBySDKplatform();
    EXPECT_EQ(kingdoms().getMyServerID(), 2);
    EXPECT_EQ(kingdoms().getMyServerAddress(), server.url());
}

TEST_F(ServerMgrTest, ALoginKeepsItsHomeWhenTheReplyNamesNoKnownOne)
{
    begin();
    kingdoms().setMyServerID(3);
    for (const Record& reply : {Record{{"serverID", 99}, {"k", 98}}, Record::object()}) {
        player.serverMgr->initData(reply);
        EXPECT_EQ(kingdoms().getMyServer()->sid, 3);
        EXPECT_EQ(kingdoms().getMyPosServer()->sid, 3);
    }
}

TEST_F(ServerMgrTest, ACityMayStandInAnotherKingdom)
{
    begin();
    player.initData({{"systime", now()}, {"serverID", 1}, {"k", 1}, {"x", 10}, {"y", 20}});
    std::vector<std::string> moves;
    listen<MSG::CITY_POS_CHANGED>([&](const CityPosNews& to) {
        moves.push_back(fmt::format("{} {} {} {}", to.server->name, to.x, to.y, to.show));
    });
    // Without y this must send no news: the first entry expected in moves is already the next
    // record's.
    player.synData({{"x", 11}});                                                    // not a place
    player.synData({{"x", 11}, {"y", 21}, {"k", 3}, {"comeback", 1}});              // for a war
    EXPECT_EQ(kingdoms().getMyServerID(), 1);
    // Unlike the visit before, which left the home at 1, serverID changes the home and the saved
    // setting. No k is given, and the news still names Oak.
    player.synData({{"x", 12}, {"y", 22}, {"serverID", 3}});                        // for good
    EXPECT_EQ(saved(), 3);
    kingdoms().moveCity(13, 23);
    EXPECT_THAT(moves, ElementsAre("Oak 11 21 true", "Oak 12 22 false", "Oak 13 23 false"));
    EXPECT_EQ(kingdoms().formatMyPosition(true), "K:Oak X:13 Y:23");
    EXPECT_TRUE(kingdoms().isMyServer(1, 3));
}
