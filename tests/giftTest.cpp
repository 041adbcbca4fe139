/*
 * Drives the gift list, the windows behind it and the VIP pages through a logged-in client. A
 * login record or a heartbeat sets the player's state, scripted replies answer the claims, and the
 * tests then compare the widgets with the requests that were sent. Most claims go the same way: a
 * row or a cell is pressed, the reply settles, and the list puts what can still be taken above
 * what cannot. One-time replies have to be registered before the press that uses them up.
 */
#include "clientTest.h"

#include "dataMgr/noviceGiftMgr.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/signinMgr.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "player.h"
#include "playerData/gifts.h"
#include "scene/scene.h"
#include "thirdSdk/mervaneSdk.h"
#include "ui/gift/giftPerson.h"
#include "ui/gift/monthGift.h"
#include "ui/gift/onlineGift.h"
#include "ui/gift/signin.h"
#include "ui/vip/privileges.h"
#include "ui/vip/vip.h"
#include "ui/vip/vipDetails.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using engine::make;
using testing::AnyOf;
using testing::ElementsAre;
using testing::IsEmpty;
using vq::lang::getStrByID;

namespace {

const Record castleAt5 = {{1001, 5, 2}, {1018, 5, 1}};

class Gifts : public ClientTest
{
protected:
    // Gives the window time to open and its requests time to be answered, then forgets them, so
    // that operations() afterwards holds what the test itself causes.
    template <class T, class... Args> Ref<T> open(Args&&... args)
    {
        auto screen = make<T>(std::forward<Args>(args)...);
        game.curScene->addUI(screen);
        step(400ms);
        settle();
        server.forget();
        return screen;
    }
    void openList() { open<UI_giftPerson>(); }
    std::vector<std::string> titles() const         // of the list's rows, from the top
    {
        std::vector<std::string> texts;
        for (const auto& row : dynamic_cast<engine::ListView&>(*find("ListView_giftList")).items()) texts.push_back(row->get<Label>("Label_title").text());
        return texts;
    }
    // Finds a row by the text id of its title in the list as it stands now; call it again after a
    // claim, since rows change places. A missing title throws instead of returning null.
    engine::Node& row(int title) const
    {
        for (const auto& row : dynamic_cast<engine::ListView&>(*find("ListView_giftList")).items())
            if (row->get<Label>("Label_title").text() == getStrByID(title)) return *row;
        throw std::runtime_error("not listed: " + std::to_string(title));
    }
    static std::string textOf(const engine::Node& node, const char* name) { return node.find<Label>(name)->text(); }
    static std::string picture(const engine::Node& node, const char* name) { return node.find<engine::Image>(name)->path(); }
    static bool enabled(const engine::Node& node, const char* button) { return node.find<engine::Button>(button)->enabled(); }
    void press(const engine::Node& button)
    {
        tap(button.centre());
        settle();
    }
    using ClientTest::text;
};

// Text ids of the row titles, to be passed to row() or getStrByID().
constexpr int signIn = 11001, card = 73001, novice = 11301, online = 8124, upgrade = 8127;

}  // namespace

TEST_F(Gifts, StandInGroupsWithWhatCanBeTakenOnTop)
{
    Record fields{{"league", 55}, {"build_in", castleAt5}, {"giftC", 5}, {"new7d", {3, 1, 15}}, {"onlineGift", {22004, 600}},
                  {"sign", {2, 30, 1, {1}, 0, 0}}, {"functionswitch", {{"monthgifts", 1}}}};
    // Each entry starts with its own id, then the gift's sid and its end. The third, which differs
    // by its closing 0, is not listed.
    server.reply(16, 53, {{"result", 0}, {"leagueGift", {{2, 1002, now() + 900, "Rowena", 1}, {1, 1001, now() + 30, "Bran", 1}, {3, 1001, now() + 900, "Wynn", 0}}}});
    login(fields);
    EXPECT_TRUE(giftWaiting());
    tap("Image_online_bg/Image_icon");
    step(400ms);
    settle();
    const std::string first = game.data.unionGift.bySid(1002)->name, second = game.data.unionGift.bySid(1001)->name;
    EXPECT_THAT(titles(), ElementsAre(first, second, getStrByID(signIn), getStrByID(card), getStrByID(online), getStrByID(novice), getStrByID(upgrade)));
    look("gifts");
    // Bran's gift ends 30 seconds after the login, so seven rows become six.
    step(31s);
    EXPECT_EQ(titles().size(), 6u) << "a gift whose time is over goes";

    server.forget();
    server.reply(16, 54, {{"result", 0}, {"type", 2}, {"num", 50}});
    // The path leads to the first such button, that of the top row. The request names the entry's
    // id 2, not the gift's sid 1002.
    press(*find("ListView_giftList/Image_getBtn"));
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel":16,"type":54,"id":2})"_json));
    // One alliance gift has run out and the other is taken, so the sign-in moves up to first
    // place.
    EXPECT_EQ(titles().front(), getStrByID(signIn));
}

TEST_F(Gifts, OneForStayingTurnsReadyUnasked)
{
    login({{"onlineGift", {20002, 20}}, {"items", Record::array()}});
    openList();
    EXPECT_FALSE(enabled(row(online), "Image_getBtn"));
    game.curScene->addModalUI(make<UI_onlineGift>());
    step(400ms);
    look("onlineGift_waits");
    EXPECT_FALSE(shows("Image_itemBg"));
    // The gift was due 20 seconds after login; both the open window and the row behind it must
    // notice without a request or a heartbeat.
    step(20s);
    look("onlineGift_ready");
    EXPECT_TRUE(shows("Image_itemBg"));
    EXPECT_TRUE(enabled(row(online), "Image_getBtn"));

    // A refusal closes the window and credits nothing, yet the gift can be claimed again
    // afterwards.
    server.replyOnce(19, 1, {{"result", 3}});
    tap("Image_oper");
    settle();
    step(400ms);
    tap("ImageView_btn");                                   // the server's refusal
    step(400ms);
    EXPECT_FALSE(shows("Image_oper"));
    EXPECT_EQ(player.getItemNum(20002), 0);

    // The successful reply already brings the next gift, due in 600 seconds.
    server.replyOnce(19, 1, {{"result", 0}, {"onlineGift", {22004, 600}}});
    press(row(online).get("Image_getBtn"));
    step(400ms);
    // The row's button merely opens the window. Forgetting here shows that the claim is sent by
    // the tap on Image_oper.
    server.forget();
    tap("Image_oper");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":19,"type":1})"_json));
    // The item itself comes with the heartbeat.
    sendHeart({{"items", {20002, 1}}});
    EXPECT_EQ(player.getItemNum(20002), 1);
    // The new countdown may have lost a second by now.
    EXPECT_THAT(textOf(row(online), "Label_time"), AnyOf("10:00", "09:59"));
}

TEST_F(Gifts, TheCalendarShowsTheMonthAndTakesTodaysSignIn)
{
    // Today is day 12 of 30, four days are signed, namely 8 to 11, and days 10 to 16 have gifts of
    // their own.
    login({{"sign", {12, 30, 4, {8, 9, 10, 11}, 10, 16}}});
    openList();
    open<UI_signin>();
    look("signin");
    const auto& rows = dynamic_cast<engine::ListView&>(*find("ListView_root")).items();
    // The first row of the list holds no days, and each later one holds seven: day 12 is row 1 +
    // 11 / 7 = 2, child 11 % 7 = 4.
    const auto cell = [&rows](int day) -> engine::Node& { return *rows.at(static_cast<std::size_t>(1 + (day - 1) / 7))->children().at(static_cast<std::size_t>((day - 1) % 7)); };
    const auto box = [this](int n) { return picture(*find("Panel_streak")->find("Panel_box")->parent()->children().at(static_cast<std::size_t>(n - 1)), "Image_box"); };
    EXPECT_THAT(picture(cell(12), "Image_reward"), testing::HasSubstr("21053"));
    // Day 17 lies just past the special range and shows the ordinary gift.
    EXPECT_THAT(picture(cell(17), "Image_reward"), testing::HasSubstr("20102"));
    // Day 7 passed unsigned and is crossed out, while day 8 was signed.
    EXPECT_THAT(picture(cell(7), "Image_state"), testing::HasSubstr("icon_close"));
    EXPECT_THAT(picture(cell(8), "Image_state"), testing::Not(testing::HasSubstr("icon_close")));
    EXPECT_THAT(box(3), testing::HasSubstr("open"));
    // Four sign-ins leave the fourth box shut; the fifth, made below, opens it.
    EXPECT_THAT(box(4), testing::Not(testing::HasSubstr("open")));
    const auto& bar = dynamic_cast<engine::ProgressBar&>(*find("ProgressBar_day"));
    EXPECT_DOUBLE_EQ(bar.percent(), 60);

    server.replyOnce(22, 7, {{"result", 0}, {"sid", 21053}, {"id", 0}});
    press(cell(12));
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":22,"type":7})"_json));
    EXPECT_EQ(player.signinMgr->getData().signinDay, 5);
    EXPECT_THAT(box(4), testing::HasSubstr("open"));
    EXPECT_THAT(box(5), testing::Not(testing::HasSubstr("open")));
    // The bar does not move with the sign-in.
    EXPECT_DOUBLE_EQ(bar.percent(), 60);
    look("signin_done");
    tap("Image_close2");
    step(400ms);
    // With today signed there is nothing left to take, so the entry sinks to the bottom.
    EXPECT_EQ(titles().back(), getStrByID(signIn));
}

TEST_F(Gifts, OfTheMonthComeFromTheRightTable)
{
    login();
    // Each case is a special range, the day asked for and the gift expected. Day 1 gives 24001
    // inside the range 1 to 3 but 22004 when the range is 0 to 0, which holds no day. The third
    // day of 28 to 30 differs from that of 1 to 3, so the length of a range does not settle the
    // gift. Day 32 gives 0, meaning none.
    struct { int first, last, day; std::int64_t gift; } cases[] = {
        {1, 3, 1, 24001}, {1, 3, 3, 24003}, {0, 0, 1, 22004}, {28, 30, 30, 21053}, {10, 31, 20, 20001}, {0, 0, 32, 0}};
    for (const auto& each : cases) {
        // Sets the calendar directly, without a request or a window.
        player.signinMgr->syncData({{"sign", {12, 31, 0, Record::array(), each.first, each.last}}});
        EXPECT_EQ(player.signinMgr->giftOf(each.day), each.gift) << each.day;
    }
}

TEST_F(Gifts, OfTheCastleAreTakenLevelByLevel)
{
    // Level 3 is the last one taken and the castle stands at 5, which leaves exactly two claims.
    login({{"giftC", 3}, {"build_in", castleAt5}});
    openList();
    const auto contents = [this]() -> const std::vector<Ref<engine::Node>>& { return row(upgrade).children().back()->children(); };
    EXPECT_EQ(contents().size(), 4u);
    EXPECT_EQ(textOf(*contents().front(), "Label_num"), "×2");
    for (int i = 0; i < 2; ++i) {
        server.replyOnce(22, 2, {{"result", 0}});
        // The row is looked up anew in each round because it shows the next level after a claim.
        press(row(upgrade).get("Image_getBtn"));
    }
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":22,"type":2})"_json, R"({"channel":22,"type":2})"_json));
    // The row goes on to a gift that the castle has not reached yet: its contents are described,
    // but the button is off and the row sinks to the bottom.
    EXPECT_EQ(textOf(row(upgrade), "Label_desc"), game.data.item.bySid(25006)->desc);
    EXPECT_FALSE(enabled(row(upgrade), "Image_getBtn"));
    EXPECT_EQ(titles().back(), getStrByID(upgrade));
}

TEST_F(Gifts, OfTheFirstDaysAreTakenOrMissed)
{
    // Days count from zero here, so 9 makes day 10 today. 255 has its eight lowest bits set, one
    // for each day taken: day 8 is taken, day 9 was missed and day 11 is still to come.
    login({{"new7d", {9, 0, 255}}});
    openList();
    look("gifts_novice");
    EXPECT_EQ(titles().back(), getStrByID(signIn)) << "there is nothing to sign";
    // The last child of the row holds the days on show, which begin with day 8.
    const auto day = [this](int n) -> engine::Node& { return *row(novice).children().back()->children().at(static_cast<std::size_t>(n - 8)); };
    EXPECT_EQ(textOf(day(8), "Label_btnText"), getStrByID(11304));
    EXPECT_EQ(textOf(day(9), "Label_btnText"), getStrByID(11307));
    EXPECT_TRUE(enabled(day(10), "Image_btn"));
    EXPECT_FALSE(enabled(day(11), "Image_btn"));
    server.replyOnce(19, 2, {{"result", 0}});
    press(day(10).get("Image_btn"));
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":19,"type":2})"_json));
    EXPECT_EQ(textOf(day(10), "Label_btnText"), getStrByID(11304));
    EXPECT_EQ(text("Label_7_0"), game.data.item.bySid(24051)->name + " × 1");
    EXPECT_FALSE(player.noviceGiftMgr->ready());
}

TEST_F(Gifts, TheMonthlyCardIsUsedOnceADay)
{
    login({{"monthcardtime", now() + 12 * 86400 + 100}, {"monthcardobjid", 22006}});
    open<UI_monthGift>();
    look("monthGift");
    server.replyOnce(22, 11, {{"result", 0}});
    tap("Image_btn_exchange");
    settle();
    step(300ms);
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":22,"type":11})"_json));
    EXPECT_EQ(player.getMonthGiftStatus(), 1);
    std::tm local{};
    const std::time_t present = player.getServerTime();
    localtime_r(&present, &local);
    int hours = 0, minutes = 0, seconds = 0;
    ASSERT_EQ(std::sscanf(text("Image_btn_exchange").c_str(), "%d:%d:%d", &hours, &minutes, &seconds), 3);
    // After use the button counts down to local midnight, so the time left plus the time of day
    // makes a full day: at 15:00:00 it reads 9:00:00.
    EXPECT_EQ((hours + local.tm_hour) * 3600 + (minutes + local.tm_min) * 60 + seconds + local.tm_sec, 86400);
    server.forget();
    tap("Image_btn_exchange");
    settle();
    // While the countdown runs, a tap sends nothing.
    EXPECT_THAT(server.operations(), IsEmpty());
}

TEST_F(Gifts, AMonthlyCardIsSoldByTheChannel)
{
    // The card ran out five seconds ago, so the window offers a new one.
    login({{"monthcardtime", now() - 5}});
    auto phone = std::make_unique<ScriptedBridge>();
    // The reference is taken before the move and stays good, because the bridge object itself does
    // not move, only its owner changes.
    const ScriptedBridge& heard = *phone;
    game.services.bridge = std::move(phone);
    game.sdkHelper = std::make_unique<MervaneSdk>();
    open<UI_monthGift>();
    EXPECT_EQ(text("Image_btn_exchange"), "$4.99");
    tap("Image_btn_exchange");
    ASSERT_EQ(heard.count("webPurchase"), 1);
    // The purchase goes to the phone's bridge with the player's own id first.
    EXPECT_THAT(heard.calls.back().arguments, ElementsAre("10001", "monthly_card", "1"));
}

TEST_F(Gifts, AVipLevelGrowsWithItsPoints)
{
    // Level 3 with 1050 points and no active time left, which is why Label_time reads 00:00.
    login({{"vip", {3, 1050, 0, 45}}});
    tap("Image_vip");
    step(400ms);
    look("vip");
    const auto& marker = *find("Image_p");
    // Levels count from one, the children from zero.
    const auto place = [this](int level) { return find("Panel_headCont")->find("Panel_place")->parent()->children().at(static_cast<std::size_t>(level - 1))->centre().x; };
    // 1050 points lie midway between levels 3 and 4; the 1500 sent below put the marker on 4.
    EXPECT_NEAR(marker.centre().x, (place(3) + place(4)) / 2, 0.5);
    EXPECT_EQ(text("Label_point_r"), "400");
    EXPECT_EQ(text("Label_time"), "00:00");
    const auto locks = [this] {
        int closed = 0;
        // visible() adds one for each lock on show.
        for (const auto& icon : find("Panel_vipView")->find("Panel_icon")->parent()->children()) closed += icon->find("Image_lock")->visible();
        return closed;
    };
    EXPECT_EQ(locks(), 7);
    sendHeart({{"vip", {4, 1500, 60, 45}}});
    EXPECT_EQ(locks(), 6);
    EXPECT_NEAR(marker.centre().x, place(4), 0.5);
    look("vip_active");
}

TEST_F(Gifts, PrivilegesHaveAPageForEachLevel)
{
    login({{"vip", {3, 1050, 0, 45}}});
    const auto privileges = [](int level) { return vipPrivileges(*game.data.vip.atLevel(level)); };
    EXPECT_EQ(privileges(5).size(), 14u);
    // At level 5 the first privilege carries a number, 13; at level 9 a text without one takes the
    // lead.
    EXPECT_EQ(privileges(5).front(), vq::format(getStrByID(3721), 13));
    EXPECT_EQ(privileges(9).size(), 19u);
    EXPECT_EQ(privileges(9).front(), getStrByID(3739));

    // Pages get their picture when they are near the one on show: level 4 fills itself and both
    // neighbours, level 1 has a neighbour on one side only.
    const auto filledPages = [this] {
        int filled = 0;
        for (const auto& page : dynamic_cast<engine::PageView&>(*find("PagetView_vip")).pages()) filled += !picture(*page, "Image_vip").empty();
        return filled;
    };
    open<UI_vipDetails>(4);
    look("vipDetails");
    EXPECT_EQ(filledPages(), 3);
    // Index 3 is the page of level 4.
    const auto& page = *dynamic_cast<engine::PageView&>(*find("PagetView_vip")).pages().at(3);
    EXPECT_TRUE(page.find("Panel_getPoints")->visible());
    // Level 4 is reached but no time is running, so the page stops asking for points and offers
    // activation.
    sendHeart({{"vip", {4, 1500, 0, 45}}});
    EXPECT_FALSE(page.find("Panel_getPoints")->visible());
    EXPECT_TRUE(page.find("Panel_activate")->visible());
    open<UI_vipDetails>(1);
    EXPECT_EQ(filledPages(), 2);
}
