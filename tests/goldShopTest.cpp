/*
 * Covers the gold shop: the offers with their first-purchase bonus, gifts to alliance members, and
 * the mall, whose entries end at set times. Mall requests go over channel 27, where type 1 fetches
 * the entries, 2 asks for permission to buy and 3 follows once it is given. Purchases of offers
 * leave through the phone's bridge, which a scripted one replaces. The mall has to be scripted
 * before login, because logging in already fetches it.
 */
#include "clientTest.h"

#include "dataMgr/goldShopMgr.h"
#include "dataMgr/payStatus.h"
#include "engine/widgets.h"
#include "player.h"
#include "scene/scene.h"
#include "thirdSdk/mervaneSdk.h"
#include "ui/shop/goldItemDetail.h"
#include "ui/shop/goldShop.h"
#include "ui/shop/presentList.h"
#include "vq/lang.h"

#include <ctime>

using engine::make;
using testing::ElementsAre;
using testing::IsEmpty;

class GoldShop : public ClientTest
{
protected:
    // Unlike a test that only looks at widgets, one that counts requests has to call forget()
    // itself after this.
    template <class T, class... Args> Ref<T> open(Args&&... args)
    {
        auto screen = make<T>(std::forward<Args>(args)...);
        game.curScene->addUI(screen);
        settle();
        return screen;
    }
    // A standing reply: each later fetch brings the same mall until sell() is called again. The
    // second part holds the daily entries, the fourth the packs.
    void sell(Record mall) { server.reply(27, 1, {{"result", 0}, {"mall", std::move(mall)}}); }
    // Counts the mall requests since the last forget().
    int fetches() const
    {
        return static_cast<int>(std::ranges::count(server.operations(), R"({"channel":27,"type":1})"_json));
    }
    static Record pack(std::int64_t sid, std::int64_t endTime)
    {
        return {sid, "bg", "icon", "War chest", "For the bold", 0, 99, 500, endTime, 1, {22006, 9}, {5, 1}};
    }
};

TEST_F(GoldShop, ShowsPricesAndTheFirstPurchaseBonusOnce)
{
    // Two entries share a product, and the bonus shown has to be the 500 of tagid 3, not the 9 of
    // tagid 1.
    server.reply(31, 1, {{"result", 0}, {"payitem", {{{"productid", "diamonds_500"}, {"tagid", 3}, {"goldfirst", 500}},
                                                     {{"productid", "diamonds_500"}, {"tagid", 1}, {"goldfirst", 9}}}}});
    login({{"paystate", 5}});
    // The state has a bit for each tagid: 5 is binary 101 and lacks bit 3, so the bonus is still
    // offered; 12 is 1100 and has it, so the line stays empty.
    for (const auto& [paystate, bonus] : {std::pair(5, "首次购买额外获得500"), std::pair(12, "")}) {
        sendHeart({{"paystate", paystate}});
        open<UI_goldShop>();
        const auto& offers = dynamic_cast<ListView&>(*find("ListView_offers"));
        EXPECT_EQ(offers.count(), 5u);                          // not the monthly card
        EXPECT_EQ(offers.item(0)->find<Label>("Label_price")->text(), "$ 4.99");
        EXPECT_EQ(offers.item(0)->find<Label>("Label_first")->text(), bonus);
        look("diamondShop");
    }
    // Starting the player afresh also drops the pay status of the last login.
    player.init();
    EXPECT_FALSE(player.payStatus->getStatus());
}

TEST_F(GoldShop, AGiftNeedsAnAlliance)
{
    login();
    open<UI_goldShop>();
    tap("Button_gift");
    // Without an alliance the tap brings a notice and no list of members.
    step(200ms);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(8179));
    EXPECT_EQ(game.curScene->findUI<UI_PresentList>(), nullptr);
}

TEST_F(GoldShop, EachMemberGetsTheGiftOfHisOwnRow)
{
    const auto member = [](int id, int rank) { return Record{id, rank, "M" + std::to_string(id), 3, 4, "", "", 0, 10, 0, 1}; };
    server.reply(16, 50, {{"result", 0}, {"league", {{55, 7, 2, "Foxes", "M77", 3, "hello", 90, 900, 8, 1, 0, 4}}},
                          {"member", {member(77, 5), member(78, 1), member(10001, 1)}}, {"leagueNum", {1, 2, 0, 4, 1, 0}}});
    login({{"league", 55}});
    auto phone = std::make_unique<ScriptedBridge>();
    const ScriptedBridge& heard = *phone;
    game.services.bridge = std::move(phone);
    game.sdkHelper = std::make_unique<MervaneSdk>();
    open<UI_goldShop>();
    tap(dynamic_cast<ListView&>(*find("ListView_offers")).item(0)->find("Button_gift")->centre());
    settle();
    step(200ms);
    look("presentList");
    auto& rows = dynamic_cast<ListView&>(*find("ListView_members"));
    ASSERT_EQ(rows.count(), 8u);                                // five ranks and three members
    // The highest rank comes first: row 0 is its heading and row 1 its only member.
    EXPECT_EQ(rows.item(1)->find<Label>("Label_name")->text(), "M77");
    // The list stays usable after a choice, so the second tap makes a second purchase.
    for (int taps = 0; taps < 2; ++taps) tap(rows.item(1)->find("Button_choose")->centre());
    EXPECT_EQ(heard.count("webPurchase"), 2);
    // The receiver's id 77 goes first here, not the buyer's own 10001.
    EXPECT_THAT(heard.calls.back().arguments, ElementsAre("77", "diamonds_500", "1"));
}

// --- the mall

TEST_F(GoldShop, APackIsPaidAfterTheServerPermitsIt)
{
    sell({{101}, {{102, 1}}, {103}, {pack(9001, now() + 9000)}});
    login();
    ASSERT_EQ(player.goldShopMgr->getItemInfo(9001).name, "War chest");
    const auto detail = make<UI_goldItemDetail>(9001);
    game.curScene->addModalUI(detail);
    step(200ms);
    look("diamondItemDetail");
    EXPECT_EQ(dynamic_cast<ListView&>(*find("ListView_content")).count(), 3u);
    // Leaves out the requests of the login, so that what follows comes from the purchase.
    server.forget();
    tap("Button_buy");
    step(200ms);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(5523));
    look("mallQuestion");
    // Nothing may be sent before the player has confirmed.
    EXPECT_THAT(server.operations(), IsEmpty());
    tap("Button_ok");
    settle();
    // Permission first, then the purchase, then a fresh mall; the window for the pack is gone by
    // then.
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":27,"type":2,"sid":9001})"_json,
                                                 R"({"channel":27,"type":3,"sid":9001})"_json, R"({"channel":27,"type":1})"_json));
    EXPECT_FALSE(detail->isValid());
    // A second purchase right after the first is ignored without a question; four seconds later it
    // is asked again.
    player.goldShopMgr->buyItem(9001);                          // too soon
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);
    step(4s);
    player.goldShopMgr->buyItem(9001);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
}

TEST_F(GoldShop, ARefusedPurchaseBringsTheNewMall)
{
    sell({{}, {}, {}, {pack(9001, now() + 9000)}});
    login();
    // With permission refused, type 3 must never be sent, but the mall is fetched again because
    // the client's copy may be out of date.
    server.reply(27, 2, {{"result", 4}});
    server.forget();
    player.goldShopMgr->buyItem(9001);
    step(100ms);
    tap("Button_ok");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":27,"type":2,"sid":9001})"_json, R"({"channel":27,"type":1})"_json));
}

TEST_F(GoldShop, AnEndedEntryAsksForTheMallWithPatience)
{
    // Both packs end at the same moment, and that must lead to one request, not two.
    sell({{}, {}, {}, {pack(9001, now() + 60), pack(9002, now() + 60)}});
    login();
    EXPECT_EQ(fetches(), 1);
    server.forget();
    ASSERT_TRUE(stepUntil([this] { return fetches() == 1; }, 90s));
    // The reply still lists the ended packs. Asking again at once would flood the server, so the
    // next request comes after more than 9 and within 12 seconds.
    step(9s);
    EXPECT_EQ(fetches(), 1);                                    // the server still sends them
    // A failed fetch is repeated at the same slow pace.
    server.reply(27, 1, {{"result", 3}});
    step(3s);
    EXPECT_EQ(fetches(), 2);
    step(12s);
    EXPECT_EQ(fetches(), 3);
    // An empty mall has nothing left to end: one more fetch receives it, and then the requests
    // stop.
    sell(Record::array());
    step(30s);
    EXPECT_EQ(fetches(), 4);
}

TEST_F(GoldShop, ADailyEntryEndsWithThePlayersDay)
{
    sell({{101}, {{102, 7}}, {103}, {}});
    login();
    const auto& daily = player.goldShopMgr->getShopItem()[GoldShopMgr::DAILY];
    ASSERT_EQ(daily.size(), 1u);
    const std::time_t end = daily[0].endTime, today = now();
    // Copied at once, because localtime() returns a shared buffer that the call for today
    // overwrites.
    const std::tm date = *std::localtime(&end);
    // The end is one second past local midnight, so the day has surely changed by then.
    EXPECT_THAT((std::array{date.tm_hour, date.tm_min, date.tm_sec}), ElementsAre(0, 0, 1));
    EXPECT_NE(date.tm_mday, std::localtime(&today)->tm_mday);
    // 90001 is 25 hours and a second, the longest wait when the clocks are set back that day.
    EXPECT_LE(end - today, 90001);
}

TEST_F(GoldShop, AServerTimeBeyondTheCalendarIsSurvived)
{
    sell({{101}, {{102, 7}}, {103}, {}});
    // 2^60 seconds lie in a year too large for the calendar conversion, and the daily entry needs
    // that conversion to find its midnight.
    login({{"systime", std::int64_t{1} << 60}});
    open<UI_goldShop>();
    EXPECT_TRUE(player.isLogined());
}
