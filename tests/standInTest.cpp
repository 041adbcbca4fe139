#include "clientTest.h"
#include "vq/httpCmd.h"
#include "vq/httpForm.h"

// The rules of the stand-in server that hand play and other tests rely on.
struct StandIn : StateTest {
    Record post(const Record& operation, int number)
    {
        Record reply;
        game.services.http->send({.method = "POST", .url = server.url() + "action/operation",
                                  .body = vq::formBody("key", {{"operation", {operation}}, {"RID", number}})},
                                 [&](const engine::HttpReply& answer) { reply = vq::parseRecord(answer.body); });
        settle();
        return reply["rst"];
    }
};

TEST_F(StandIn, ChargesARepeatedOperationOnce)
{
    login({{"gold", 100}});
    const Record purchase{{"channel", 13}, {"type", 1}, {"sid", 22001}, {"price", 30}};
    post(purchase, 1);
    post(purchase, 1);      // the answer got lost on its way
    EXPECT_EQ(server.city().state()["gold"], 70);
    post(purchase, 2);
    EXPECT_EQ(server.city().state()["gold"], 40);
}

TEST_F(StandIn, BuildsOnlyWhatTheRulesAllow)
{
    login();
    const auto raise = [&](int plot) { return post({{"channel", 1}, {"type", 6}, {"side", 1}, {"index", plot}}, plot)["result"]; };
    const auto build = [&](int kind, int plot) {
        return post({{"channel", 1}, {"type", 1}, {"sid", kind}, {"index", plot}}, plot)["result"];
    };
    EXPECT_EQ(build(1002, 1), 3) << "a farm stands there";
    EXPECT_EQ(build(1002, 999), 3) << "no such plot";
    EXPECT_EQ(raise(3), 3) << "the watchtower waits for a higher castle";
    EXPECT_EQ(post({{"channel", 1}, {"type", 6}, {"side", 2}, {"index", 4}}, 5)["result"], 0) << "a sawmill";
    EXPECT_GT(server.city().state()["power"], 5400);
}
