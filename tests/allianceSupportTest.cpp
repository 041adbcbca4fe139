/*
 * Tests the help and gift screens of the alliance together with the figures they change. A tap
 * sends an order, and once it is answered the row, the counters and the funds must all have moved
 * on. Replies are set before the tap that needs them, since the screens act on the answer.
 */
#include "allianceScreens.h"

#include "ui/union/getUnionGift.h"
#include "ui/union/unionHelp.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

// --- help

TEST_F(AllianceScreens, AHelpEndsThatRequestWhereverItStandsByNow)
{
    // The third field is the kind of request, which goes back to the server as cd. The stranger's
    // id belongs to no member, so he gets no row and three are left.
    const Record bran{20002, "Bran", 1, 3, 10, 0, 1006, 4}, cedric{20003, "Cedric", 14, 0, 10, 0, 0, 0}, own{10001, "Aldric", 3, 1, 10, 0, 11001, 2},
        stranger{999, "Gone", 1, 1, 10, 0, 1006, 4};
    server.reply(16, 40, {{"result", 0}, {"help", {bran, cedric, own, stranger}}});
    join({{"leagueCost", 850}, {"dayLeagueCost", 9950}});
    open<UI_unionHelp>();
    look("unionHelp");
    ASSERT_EQ(rows("ListView_requests").count(), 3u);
    // The player's own request leads although the server lists it third, and it has no help
    // button.
    const auto* ownRow = rows("ListView_requests").item(0);
    EXPECT_FALSE(ownRow->find("Button_help")->visible());
    // The answer is held back while the server's list changes: Bran is first in the old one and
    // last in the new. The request must be found by id and kind, since a row number would point to
    // somebody else.
    server.hold();
    tap(rows("ListView_requests").item(1)->find("Button_help")->centre());
    server.reply(16, 40, {{"result", 0}, {"help", {cedric, own, bran}}});
    server.release();
    EXPECT_EQ(sent(), R"({"channel":16,"type":32,"id":"20002","cd":1})"_json);
    EXPECT_EQ(rows("ListView_requests").count(), 2u);
    EXPECT_EQ(textIn(rows("ListView_requests").item(1), "Label_name"), "Cedric");
    // The help is worth 100. The day's share would reach 10050 and stops at the limit of 10000,
    // while the funds get the full amount, 12600 + 100.
    EXPECT_EQ(text("Panel_today/Label_share"), "10000/10000");
    EXPECT_EQ(player.getAlliance()->getFunds(), 12700);
    EXPECT_EQ(player.getAlliance()->getUnionHomePageInfo().help, 3);

    server.reply(16, 41, {{"result", 0}, {"count", 100}, {"help", {own}}});
    tap("Button_all");
    EXPECT_EQ(sent(), R"({"channel":16,"type":41})"_json);
    EXPECT_EQ(rows("ListView_requests").count(), 1u);
    EXPECT_FALSE(enabled("Button_all"));
}

// --- gifts

TEST_F(AllianceScreens, GiftsAreOpenedAndClearedAway)
{
    // Set before join(), whose reply carries it.
    giftExp = 590;
    const std::int64_t day = 86400;
    // The last field is 1 for a gift that can be opened and 0 for one already collected; the
    // fourth gift expired five seconds ago.
    server.reply(16, 53, {{"result", 0}, {"leagueGift", {{1, 1001, now() + day, "Rowena", 1}, {2, 1002, now() + day, "Bran", 1}, {3, 1003, now() + day, "Bran", 0}, {4, 1004, now() - 5, "Wynn", 1}}}});
    join();
    open<UI_getUnionGift>();
    look("getUnionGift");
    EXPECT_EQ(text("Label_exp"), "590/600");
    auto& gifts = rows("ListView_gifts");
    // Four gifts and a last row of another sort, which stays at the end.
    ASSERT_EQ(gifts.count(), 5u);
    EXPECT_EQ(textIn(gifts.item(0), "Label_name"), game.data.unionGift.bySid(1001)->name);

    server.reply(16, 54, {{"result", 0}, {"type", 3}, {"sid", 22003}, {"num", 2}});
    tap(gifts.item(0)->find("Button_open")->centre());
    settle();
    step(200ms);
    EXPECT_THAT(hint(), testing::HasSubstr(game.data.item.bySid(22003)->name + " × 2"));
    // The gift adds 20: 590 + 20 = 610 passes the 600 of this level, so 10 count towards the next,
    // which takes 1200.
    EXPECT_EQ(text("Label_exp"), "10/1200");
    EXPECT_EQ(textIn(gifts.item(3), "Label_name"), game.data.unionGift.bySid(1001)->name) << "collected, above the last row";
    EXPECT_EQ(textIn(gifts.item(3), "Label_countdown"), getStrByID(5464));

    tap("Button_clearAll");
    EXPECT_EQ(sent(), R"({"channel":16,"type":60,"id":0})"_json);
    // The two collected gifts and the expired one are gone; gift 2 and the last row remain.
    EXPECT_EQ(gifts.count(), 2u);
    EXPECT_EQ(textIn(gifts.item(0), "Label_name"), game.data.unionGift.bySid(1002)->name);
}
