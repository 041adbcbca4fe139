/*
 * Checks how commands travel to the server one after another: their numbers, their form, what is
 * repeated after a loss and what ends a login. The fixture logs in or only starts, then puts in a
 * channel that notes disconnects, and resets the sequence so that numbers begin at 1. Each test
 * scripts the server's answers, sends commands and lets them settle before it looks at the posts,
 * the callbacks and the noted codes.
 */
#include "vq/httpCmd.h"

#include "clientTest.h"
#include "config.h"
#include "heard.h"
#include "vq/httpForm.h"

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

class HttpCmdTest : public StateTest
{
protected:
    void begin()
    {
        start();
        channel = &useSilentChannel();
        vq::httpCmdSequence.init();
        server.forget();
    }
    void beginLoggedIn()
    {
        login();
        // The channel is changed and the sequence reset only after the login, so the login's own
        // requests use up no numbers and do not show among the posts.
        channel = &useSilentChannel();
        vq::httpCmdSequence.init();
        server.forget();
    }
    // A post without a RID appears as a dash, so the order of numbered and unnumbered requests
    // stays visible.
    std::vector<std::string> sentRIDs() const
    {
        std::vector<std::string> result;
        for (const auto& post : server.posts()) {
            const auto found = post.fields.find("RID");
            result.push_back(found == post.fields.end() ? "-" : found->second);
        }
        return result;
    }
    vq::ReplyFn count()
    {
        return [this](const Record&) { ++calls; };
    }

    // Owned by game.sdkHelper; this is only a view of it for reading the codes.
    SilentChannel* channel = nullptr;
    HintsHeard said;
    int calls = 0;
};

TEST_F(HttpCmdTest, NumbersItsOperations)
{
    beginLoggedIn();
    for (int i = 1; i <= 12; ++i) {
        // The fifth request is a world command, which carries no number and must not use one up.
        // The numbers are single digits, so 9 is followed by 0 and then 1.
        if (i == 5) vq::httpCmdSequence.send({.cmd = config.server.cmdWorld, .data = {{"type", 1}}});
        else vq::sendOperation(14, 1);
    }
    settle();
    EXPECT_THAT(sentRIDs(), ElementsAre("1", "2", "3", "4", "-", "5", "6", "7", "8", "9", "0", "1"));
}

TEST_F(HttpCmdTest, WritesOperationsAsAForm)
{
    beginLoggedIn();
    player.set_v_q_key("k+1");
    // This id is 2^53 + 1, which a double cannot hold. It only arrives intact if it stays an
    // integer all the way.
    vq::sendOperation(3, 4, {{"id", 9007199254740993}, {"text", "a&b c"}});
    settle();
    ASSERT_EQ(server.posts().size(), 1u);
    EXPECT_THAT(server.posts()[0].body, AllOf(StartsWith("v_q_key=k%2B1&"), HasSubstr("a%26b+c")));
    EXPECT_EQ(vq::parseRecord(server.posts()[0].fields.at("operation")),
              R"([{"channel":3,"type":4,"id":9007199254740993,"text":"a&b c"}])"_json);
}

TEST(HttpForm, WritesEveryKindOfValue)
{
    // Whole doubles lose their point and large ones get no exponent. A null leaves its field out
    // altogether, and an object is written as JSON before it is escaped.
    const std::pair<Record, const char*> cases[] = {
        {"a&b c", "x=a%26b+c"}, {"\u00e9", "x=%C3%A9"},  {true, "x=true"}, {-3, "x=-3"},     {1.5, "x=1.5"},
        {12.0, "x=12"},         {4294967295, "x=4294967295"}, {5e12, "x=5000000000000"}, {nullptr, ""}, {{{"a", 1.0}}, "x=%7B%22a%22%3A1%7D"},
        {9007199254740993, "x=9007199254740993"}};
    for (const auto& [value, body] : cases) EXPECT_EQ(vq::formBody("", {{"x", value}}), body);
}

TEST_F(HttpCmdTest, RepeatsALostRequestBeforeTheNextOne)
{
    beginLoggedIn();
    // Two losses are made up for by repeating the request under its old number. The second
    // operation has to wait, and the callback runs once, for the answer that arrived.
    server.fail(2);
    vq::sendOperation(14, 1, Record::object(), count());
    vq::sendOperation(14, 2);
    settle();
    EXPECT_THAT(sentRIDs(), ElementsAre("1", "1", "1", "2"));
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(channel->disconnects, IsEmpty());
}

TEST_F(HttpCmdTest, ThreeLossesEndTheLogin)
{
    beginLoggedIn();
    // A bad status and an unreadable answer both count as losses. After the third the login ends
    // with code 0, and no fourth post is made even though more failures are lined up.
    server.fail(2, 503);
    server.replyText("<html>");     // status 200, but nothing that one can read
    server.fail(3);
    vq::sendOperation(14, 1, Record::object(), count());
    settle();
    EXPECT_EQ(server.posts().size(), 3u);
    EXPECT_EQ(calls, 0);
    EXPECT_THAT(channel->disconnects, ElementsAre(0));
    EXPECT_FALSE(player.isLogined());
}

// Its server is asked once and not for long; whoever asked hears that there is no answer.
TEST_F(HttpCmdTest, ASilentKingdomAbroadHoldsNothingUp)
{
    beginLoggedIn();
    constexpr int greenvale = 3;
    vq::HttpCmd request = vq::worldCommand(5, greenvale, Record::object(), [this](const Record& result) { calls += result.empty(); });
    EXPECT_GT(request.timeout, 0);
    EXPECT_LE(request.timeout, 5);
    request.hideLoading = [this] { calls += 10; };
    server.fail(1);
    vq::httpCmdSequence.send(std::move(request));
    vq::sendOperation(14, 1, Record::object(), count());
    settle();
    // Hiding the spinner adds 10, the empty result 1 and the answered operation 1. One lost
    // request is neither repeated nor counted against the login.
    EXPECT_EQ(calls, 12);
    EXPECT_THAT(sentRIDs(), ElementsAre("-", "1"));
    EXPECT_THAT(channel->disconnects, IsEmpty());
}

TEST_F(HttpCmdTest, BeforeTheLoginALossAsksWhetherTheNetIsThere)
{
    begin();
    // The order matters, since the file stays away once removed. If the check finds it the code is
    // -5, and if not it is 0. The lost login request itself is not repeated.
    for (const int code : {-5, 0}) {
        if (code == 0) server.removeFile("netcheck.txt");
        server.forget();
        channel->disconnects.clear();
        server.fail(1, 500);
        vq::httpCmdSequence.send({.cmd = config.server.cmdLogin, .callback = count()});
        settle();
        EXPECT_EQ(server.posts().size(), 1u);
        EXPECT_THAT(server.gets(), ElementsAre(HasSubstr("netcheck.txt")));
        EXPECT_THAT(channel->disconnects, ElementsAre(code));
    }
    EXPECT_EQ(calls, 0);
}

TEST_F(HttpCmdTest, TheNetCheckOfAnEarlierLoginCountsNoMore)
{
    begin();
    server.fail(1, 500);
    vq::httpCmdSequence.send({.cmd = config.server.cmdLogin});
    // Half a second takes the failure as far as the net check. Resetting the sequence must then
    // make the outcome of that check count for nothing.
    step(500ms);
    channel->disconnects.clear();
    vq::httpCmdSequence.init();
    settle();
    EXPECT_THAT(channel->disconnects, IsEmpty());
}

TEST_F(HttpCmdTest, ARefusedLoginNeverReachesItsCallback)
{
    begin();
    // The code comes as text and must reach the channel as a number.
    server.replyLogin({{"result", "-17"}});
    vq::httpCmdSequence.send({.cmd = config.server.cmdLogin, .callback = count()});
    settle();
    EXPECT_EQ(calls, 0);
    EXPECT_THAT(channel->disconnects, ElementsAre(-17));
}

TEST_F(HttpCmdTest, AHeartBeforeTheLoginConcernsNobody)
{
    begin();
    // The answer itself is good, so its callback runs, but neither the logout nor the power in the
    // heart may touch a player who is not logged in.
    server.replyText(R"({"rst": {"result": 0}, "heart": {"logout": 1, "power": 9}})");
    vq::httpCmdSequence.send({.cmd = config.server.cmdLogin, .callback = count()});
    settle();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(player.getPower(), 0);
    EXPECT_THAT(channel->disconnects, IsEmpty());
}

TEST_F(HttpCmdTest, TellsWhyAnOperationWasRefused)
{
    server.reply(23, 3, {{"result", 0}});           // the login asks it
    beginLoggedIn();
    server.reply(14, 1, {{"result", "-3"}});
    // The comparison with a number shows that the text "-3" was converted before the callback saw
    // it.
    vq::sendOperation(14, 1, Record::object(), [this](const Record& result) { calls += result["result"] == -3; });
    settle();
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(said.errors, ElementsAre(R"({"result":-3,"channel":14,"type":1})"_json));

    // Result 69 ends the login: the callback still hears it, but the channel gets the code and no
    // further error is shown.
    server.reply(14, 1, {{"result", 69}});
    vq::sendOperation(14, 1, Record::object(), count());
    settle();
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(said.errors.size(), 1u);
    EXPECT_THAT(channel->disconnects, ElementsAre(69));
}

TEST_F(HttpCmdTest, AHeartComesAfterTheCallbackAndOnlyForThisLogin)
{
    beginLoggedIn();
    player.setPower(1);
    server.reply(14, 1, {{"result", 0}});
    server.heart({{"power", 500}});
    // The callback still sees the power of 1, since the heart in the same answer is applied only
    // afterwards.
    vq::sendOperation(14, 1, Record::object(), [this](const Record&) { calls += player.getPower() == 1; });
    settle();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(player.getPower(), 500);

    server.heart({{"power", 900}});
    const Record again = server.city().login();
    // The callback ends one login and begins another before the heart is applied. Asking merely
    // whether someone is logged in would let the 900 through to the new login.
    vq::sendOperation(14, 1, Record::object(), [&](const Record&) {
        game.sdkHelper->logout();
        player.initData(again);     // even when the next login is there already
        player.setPower(1);
    });
    settle();
    EXPECT_EQ(player.getPower(), 1);
}

TEST_F(HttpCmdTest, TheSpinnerGoesBeforeTheCallback)
{
    beginLoggedIn();
    std::string order;
    vq::HttpCmd request = vq::operation(14, 1, Record::object(), [&](const Record&) { order += "callback"; });
    // A request that hides its own spinner must not bring up the common one, and its spinner has
    // to be gone before the callback runs, which may open a screen.
    request.hideLoading = [&] { order += "hide "; };
    vq::httpCmdSequence.send(std::move(request));
    EXPECT_FALSE(vq::httpCmdSequence.haveLoadingUI());
    settle();
    EXPECT_EQ(order, "hide callback");
}

TEST_F(HttpCmdTest, TheDebugLogHidesEverySecret)
{
    beginLoggedIn();
    config.debug = 1;
    player.set_v_q_key("SECRET0");
    // Secrets are placed in an answer, in an operation, one level deeper and in plain form fields,
    // both as text and as a number. The harmless name proves that logging took place at all.
    server.reply(22, 9, {{"result", 0}, {"id", "SECRET1"}, {"v_q_key", "SECRET2"}, {"name", "Plain"}});
    vq::sendOperation(22, 9, {{"pay_token", "SECRET3"}, {"more", {{"vh_refresh", "SECRET4"}}}});
    vq::httpCmdSequence.send({.cmd = config.server.cmdCheckName,
                              .data = {{"pwd", "SECRET5"}, {"sign", "SECRET6"}, {"pfkey", 7}, {"rytoken", "SECRET8"}}});
    settle();
    config.debug = 0;
    EXPECT_THAT(log, Contains(HasSubstr("Plain")));
    EXPECT_THAT(log, Not(Contains(HasSubstr("SECRET"))));
}
