/*
 * Sends one message through the global vq::msgCenter and reads the order of delivery from the
 * letters in heard. Handlers are added, removed, nested or made to throw while a delivery is
 * running, since these are the moments when the list of receivers changes under the loop.
 */
#include "player.h"
#include "vq/msgCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>

using testing::ElementsAre;

// Handlers note their letter, then do what a test gave them to do.
class MsgCenterTest : public testing::Test
{
protected:
    struct Handler : vq::MsgHandler {
        std::function<void()> then;
    };
    std::unique_ptr<Handler> handler(char letter, std::function<void()> then = {})
    {
        auto result = std::make_unique<Handler>();
        result->then = std::move(then);
        result->listen<MSG::EXP_CHANGED>([this, letter, me = result.get()] {
            heard.push_back(letter);
            // A copy is called, because the action may replace or destroy what the handler holds.
            if (const auto then = me->then) then();
        });
        return result;
    }
    std::vector<char> heard;
};

TEST_F(MsgCenterTest, HandlersMayComeAndGoDuringADelivery)
{
    std::unique_ptr<Handler> b, added;
    const auto a = handler('A');
    b = handler('B');
    const auto c = handler('C');
    a->then = [&] {
        a->unregistMsg(MSG::EXP_CHANGED);
        b.reset();
        added = handler('D');
    };
    vq::sendMsg<MSG::EXP_CHANGED>(1);
    // B is gone before its turn, while D, registered during the delivery, is still served by it.
    EXPECT_THAT(heard, ElementsAre('A', 'C', 'D'));
    heard.clear();
    vq::sendMsg<MSG::EXP_CHANGED>(1);
    EXPECT_THAT(heard, ElementsAre('C', 'D'));
}

TEST_F(MsgCenterTest, AnInnerDeliveryEndsFirstAndSharesTheChanges)
{
    std::unique_ptr<Handler> b;
    int depth = 0;
    const auto a = handler('A', [&] {
        if (depth++ == 0) vq::sendMsg<MSG::EXP_CHANGED>(2);
        else b.reset();
    });
    b = handler('B');
    const auto c = handler('C');
    vq::sendMsg<MSG::EXP_CHANGED>(1);
    // The outer A starts the inner delivery, whose A removes B; the inner C comes next, and then
    // the outer delivery goes on to C, also without B.
    EXPECT_THAT(heard, ElementsAre('A', 'A', 'C', 'C'));
}

TEST_F(MsgCenterTest, AnErrorEndsADeliveryOnly)
{
    auto a = handler('A', [] { throw std::runtime_error("a broken screen"); });
    const auto b = handler('B');
    EXPECT_THROW(vq::sendMsg<MSG::EXP_CHANGED>(1), std::runtime_error);
    a.reset();
    vq::sendMsg<MSG::EXP_CHANGED>(1);
    // The throw kept B from the first message; with A gone the second one reaches it.
    EXPECT_THAT(heard, ElementsAre('A', 'B'));
}

TEST_F(MsgCenterTest, ARestartDuringADeliverySilencesEverybody)
{
    const auto a = handler('A', [] { vq::msgCenter.clear(); });
    const auto b = handler('B');
    vq::sendMsg<MSG::EXP_CHANGED>(1);
    vq::sendMsg<MSG::EXP_CHANGED>(1);
    EXPECT_THAT(heard, ElementsAre('A'));
}

TEST_F(MsgCenterTest, AHandlerIsRegisteredOnceForAMessage)
{
    const auto a = handler('A');
    EXPECT_FALSE(vq::msgCenter.addMsgMgr(MSG::EXP_CHANGED, a.get()));
    // Listening again replaces the callback: exp 7 gives the character 7 and no A.
    a->listen<MSG::EXP_CHANGED>([this](std::int64_t exp) { heard.push_back(static_cast<char>('0' + exp)); });
    vq::sendMsg<MSG::EXP_CHANGED>(7);
    EXPECT_THAT(heard, ElementsAre('7'));
}
