/*
 * Checks the guarantees that other tests rest on: game time follows the steps, scripted replies
 * come back by channel and type, held answers wait, heartbeats change the player, and a login
 * works both directly and through the form.
 */
#include "clientTest.h"
#include "player.h"
#include "vq/httpCmd.h"

// The fixtures' own promises: what every other test builds on.
TEST_F(StateTest, GameTimeMovesByStepsAndRequestsAreAnsweredBetween)
{
    login({{"lv", 7}});
    EXPECT_TRUE(player.isLogined());
    EXPECT_EQ(player.getLv(), 7);
    const std::int64_t start = player.getServerTime();
    step(30s);
    EXPECT_NEAR(player.getServerTime() - start, 30, 1);

    std::vector<std::int64_t> heard;
    server.reply(5, 7, {{"result", 0}, {"cd", 30}});
    // A one-time reply goes ahead of the standing one although it is registered later: the first
    // request hears 10, the second 30.
    server.replyOnce(5, 7, {{"result", 0}, {"cd", 10}});
    for (int i = 0; i < 2; ++i)
        vq::sendOperation(5, 7, {{"in", 10}}, [&](const Record& reply) { heard.push_back(vq::num(reply, "cd")); });
    settle();
    EXPECT_EQ(heard, (std::vector<std::int64_t>{10, 30}));
    EXPECT_EQ(server.lastOperation(), R"({"channel": 5, "type": 7, "in": 10})"_json);

    server.hold();
    vq::sendOperation(5, 7, {}, [&](const Record&) { heard.push_back(0); });
    step(1s);
    // A second passes while the answer is held, so the count must stay at two.
    EXPECT_EQ(heard.size(), 2u);
    server.release();
    settle();
    EXPECT_EQ(heard.size(), 3u);

    sendHeart({{"lv", 9}});
    EXPECT_EQ(player.getLv(), 9);
}

TEST_F(StateTest, TheProcessMayEndWithoutAFarewell)
{
    testing::FLAGS_gtest_death_test_style = "threadsafe";     // a fork lacks the threads that the driver of earlier tests waits for
    login();
    EXPECT_EXIT(std::exit(0), testing::ExitedWithCode(0), "");
}

TEST_F(ClientTest, APlayerLogsInThroughTheForm)
{
    login({{"name", "Ирина"}});
    EXPECT_EQ(player.getName(), "Ирина");
    EXPECT_EQ(server.posts().front().command, "action/login");
    look("city");
}
