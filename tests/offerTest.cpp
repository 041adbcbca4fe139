/*
 * Checks timed offers from the server's record to the screen. The Blessings tests read the sums
 * and messages in the player's state without any window, while the OfferTest tests open the list
 * of activities, tap a row and read the widgets. Offers arrive by login, by heart or in a scripted
 * reply, and begin and end by the server's clock, which the tests push forward. openList() has to
 * come before openRow(), and it forgets the traffic of the login so that later operations can be
 * compared exactly.
 */
#include "emptyState.h"
#include "heard.h"

#include "dataMgr/consumptionManager.h"
#include "dataMgr/depositManager.h"
#include "dataMgr/gainManager.h"
#include "dataMgr/hdbossMgr.h"
#include "dataMgr/itemShopMgr.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "obj/buildingKind.h"
#include "playerData/helper.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "scene/kingdom/mapObject.h"
#include "scene/scene.h"
#include "ui/activity/activity.h"
#include "ui/bigMap/boss/bossDialogs.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

#include <ctime>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// The unit of the times is the caller's: most offers use seconds, the festival uses milliseconds.
// Fields in more are merged last and win over the two times.
Record lasting(std::int64_t from, std::int64_t to, const Record& more = Record::object())
{
    Record offer{{"starttime", from}, {"endtime", to}};
    offer.update(more);
    return offer;
}

struct Blessings : EmptyState {
    // Starts 5 seconds in the past, so it already runs when the login or heart delivers it.
    Record blessing(int value, int seconds = 60) const { return lasting(now() - 5, now() + seconds, {{"value", value}}); }
    // Both are read together, because a blessing on all resources must show in each of them.
    static std::pair<std::int64_t, std::int64_t> silverAndFood() { return {player.helper->getAttrAddn(101), player.helper->getAttrAddn(102)}; }
};

class OfferTest : public ClientTest
{
protected:
    Record offer(const Record& more = Record::object()) const { return lasting(now() - 60, now() + 6000, more); }
    void openList(const Record& fields)
    {
        login(fields);
        game.curScene->addUI(make<UI_activity>(2));
        step(500ms);
        server.forget();
    }
    // The index counts the rows as they are shown now, which depends on the offers that run.
    // Settling lets a row fetch its content from the server before the window is read.
    void openRow(std::size_t index)
    {
        tap(rows("ListView_root").item(index)->centre());
        settle();
        step(300ms);
    }
    // The name must belong to a ListView that is on the screen, as the result is dereferenced at
    // once.
    ListView& rows(const char* name) const { return *dynamic_cast<ListView*>(find(name)); }
    std::vector<std::string> all(const char* list, const char* label) const
    {
        std::vector<std::string> texts;
        for (const Ref<Node>& row : rows(list).items()) texts.push_back(row->get<Label>(label).text());
        return texts;
    }
    Node& item(std::size_t index) const { return *rows("ListView_items").item(index); }
};

using Texts = std::vector<std::string>;

}  // namespace

// --- the state

TEST_F(Blessings, AddUpWhileTheyRunAlsoKindsThatAHeartBrings)
{
    login({{"allresbuffactivity", blessing(1000)}, {"foodbuffactivity", blessing(500, 10)}});
    // Silver has the 1000 for everything, food has 500 of its own on top. After 10 seconds the
    // food blessing ends and both stand at 1000.
    EXPECT_THAT(silverAndFood(), testing::Pair(1000, 1500));
    live(10);
    EXPECT_THAT(silverAndFood(), testing::Pair(1000, 1000));
    // The heart does not name the blessing on everything, which must go on: 1000 and 300 for
    // silver, 1000 and 700 for food.
    heart({{"silverbuffactivity", blessing(300)}, {"foodbuffactivity", blessing(700)}});
    EXPECT_THAT(silverAndFood(), testing::Pair(1300, 1700));
}

TEST_F(Blessings, OnlyRealChangesAreTold)
{
    login();
    Heard<MSG::GAIN_ACTIVITY> told;
    const Record news{{"silverbuffactivity", blessing(300, 10)}, {"foodbuffactivity", blessing(700, 10)}};
    // Two new kinds in one heart make one message. The same heart again and a heart about
    // something else make none.
    heart(news);
    heart(news);
    heart({{"power", 9}});
    EXPECT_EQ(told.all.size(), 1u);
    live(9);
    EXPECT_EQ(told.all.size(), 1u);
    live(1);
    EXPECT_EQ(told.all.size(), 2u) << "both ended in this second";
}

// Counted in milliseconds; the seconds are those after the login.
TEST_F(Blessings, TheFestivalRunsFromTheSecondAfterItsStart)
{
    // The start is left out and the end is included. From 2000 to 4000 the offer runs in seconds 3
    // and 4; from 1500 to 3500 it runs in 2 and 3, since 4000 is past the end.
    for (const auto& [start, end, first, last] : {std::tuple(1500, 3500, 2, 3), {2000, 4000, 3, 4}, {-9000, 2999, 0, 2}}) {
        // Each round needs a fresh player, or the offer of the round before would still be there.
        player.init();
        login({{"hdboss", lasting(now() * 1000 + start, now() * 1000 + end)}});
        for (int second = 0; second < 6; ++second, live(1))
            EXPECT_EQ(player.hdbossMgr->getOffer().runs(), second >= first && second <= last) << start << " to " << end << ", second " << second;
    }
}

// --- the list

TEST_F(OfferTest, TheListKeepsItsPlaceAndFollowsTheClock)
{
    // The market day starts in 600 seconds and the festival ended long ago, so neither has a row
    // at first.
    Record fields{{"payactivity", offer()}, {"discountactivity", lasting(now() + 600, now() + 900)}, {"hdboss", lasting(1, 2)}};
    for (const char* blessing : {"allresbuffactivity", "minebuffactivity", "rockbuffactivity", "woodbuffactivity"})
        fields[blessing] = offer({{"name", blessing}, {"text", "More for everybody"}});
    fields["foodbuffactivity"] = lasting(now() - 100, now() + 300, {{"name", "Bread"}});
    openList(fields);
    look("offers");
    const Texts before{getStrByID(5540), "allresbuffactivity", "Bread", "minebuffactivity", "rockbuffactivity", "woodbuffactivity"};
    EXPECT_EQ(all("ListView_root", "Label_title"), before);

    // The list is scrolled so that a rebuild would show: a heart that changes no offer must leave
    // both the offset and the row object as they were.
    rows("ListView_root").setOffset({0, -50});
    const Vec place = rows("ListView_root").offset();
    const Ref<Node> first = rows("ListView_root").item(0);
    sendHeart({{"power", 9000}, {"payactivity", fields["payactivity"]}});
    EXPECT_EQ(rows("ListView_root").offset().y, place.y);
    EXPECT_EQ(rows("ListView_root").item(0), first.get());

    // Bread ends after 300 seconds, which takes the six rows down to five. The market day then
    // starts at 600 and joins at the end.
    ASSERT_TRUE(stepUntil([&] { return player.getServerTime() >= vq::num(fields["foodbuffactivity"], "endtime"); }, 400s));
    EXPECT_EQ(all("ListView_root", "Label_title").size(), 5u);
    ASSERT_TRUE(stepUntil([&] { return player.getServerTime() >= vq::num(fields["discountactivity"], "starttime"); }, 400s));
    EXPECT_EQ(all("ListView_root", "Label_title").back(), getStrByID(5546));
}

TEST_F(OfferTest, TheActivityBuildingSaysWhenNothingRuns)
{
    login();
    auto& city = dynamic_cast<cityMap&>(*game.curScene);
    const Vec middle = city.getPlotOf(buildingKind::activityBuilding)->place().centre;
    // The plot is brought to the middle without an animation, because the tap needs a point on the
    // screen that is no longer moving.
    city.mapScrollView->animateTo(middle, city.mapScrollView->zoom(), 0);
    tap(city.mapScrollView->inner().toWorld(middle));
    step(1s);
    tap("Image_operSpeed");
    step(500ms);
    look("no offers");
    EXPECT_EQ(text("Label_noEvent"), getStrByID(5374));
    // The window stays open, so the heart itself has to replace the note by a row.
    sendHeart({{"payactivity", offer()}});
    EXPECT_FALSE(shows("Label_noEvent"));
}

// --- gifts for diamonds

TEST_F(OfferTest, ATierIsClaimedOnce)
{
    // The items are a flat list of sid and count in turn, and the gold is kept apart from them.
    const auto tier = [](int id, int status, int process, Record items, int gold = 0) {
        return Record{{"id", id}, {"status", status}, {"process", process}, {"processtarget", 100}, {"obj", items}, {"gold", gold},
                      {"name", "Tier " + std::to_string(id)}, {"text", "Buy a hundred diamonds while the fair is in town"}};
    };
    Record event = offer({{"activitys", {tier(1, 2, 100, {22001, 1}), tier(2, 0, 30, {22001, 1, 22003, 2, 22006, 3}, 50),
                                         tier(3, 1, 0, {22001, 1, 22003, 2, 22006, 3, 20002, 4}, 50), tier(4, 0, 0, {22001, 7, 22003})}}});
    server.reply(29, 1, {{"result", 0}, {"payactivity", event}});
    server.reply(29, 2, {{"result", 0}});
    openList({{"payactivity", event}});
    openRow(0);
    look("tiers");
    // Status 1, ready to claim, comes first, then the open tiers and last the claimed ones. Within
    // a status the server's order stays.
    EXPECT_EQ(all("ListView", "Label_item_title"), (Texts{"Tier 3", "Tier 2", "Tier 4", "Tier 1"}));
    const auto row = [this](std::size_t index) -> Node& { return *rows("ListView").item(index); };
    // A row has four places. Tier 3 fills them with four items, so its 50 diamonds do not appear;
    // tier 2 has three items and shows them in the fourth.
    EXPECT_EQ(row(0).get("Panel_r4").get<Label>("Label_count").text(), "*4") << "no place for diamonds";
    EXPECT_EQ(row(1).get("Panel_r4").get<Label>("Label_count").text(), "*50");
    EXPECT_FALSE(row(2).get("Panel_r2").visible()) << "an item without a count";
    EXPECT_EQ(row(1).get<ProgressBar>("ProgressBar_time").percent(), 30);
    EXPECT_EQ(row(1).get<Label>("Label_progress").text(), "30/100");
    EXPECT_FALSE(row(2).get("Image_progressBg").visible());

    server.forget();
    // Index 2 is tier 3. The reply is changed before the tap, since the client fetches the tiers
    // anew after a claim.
    event["activitys"][2]["status"] = 2;
    server.reply(29, 1, {{"result", 0}, {"payactivity", event}});
    const Vec button = row(0).get("Image_btn_receive").centre();
    // Both taps hit the same point, 300 milliseconds apart. One claim may go out, not two.
    for (int i = 0; i < 2; ++i) {
        app->touch(0, TouchPhase::began, button);
        app->touch(0, TouchPhase::ended, button);
        step(300ms);
    }
    settle();
    EXPECT_EQ(server.operations(), (std::vector<Record>{R"({"channel":29,"type":2,"name":"payactivity","id":3})"_json,
                                                        R"({"channel":29,"type":1,"activitys":"payactivity"})"_json}));
    EXPECT_EQ(all("ListView", "Label_item_title"), (Texts{"Tier 2", "Tier 4", "Tier 1", "Tier 3"}));
}

TEST_F(OfferTest, ARefusedClaimCanBeTriedAgain)
{
    const Record event = offer({{"activitys", {{{"id", 3}, {"status", 1}}}}});
    server.reply(29, 1, {{"result", 0}, {"consumeractivity", event}});
    server.reply(29, 2, {{"result", 3}});
    openList({{"consumeractivity", event}});
    openRow(0);
    // With the reply held back the waiting state can be seen. It must end with the refusal, or the
    // tier could not be claimed again.
    server.hold();
    const auto waits = [] { return player.consumptionManager->getTiers().at(0).waits; };
    tap("Image_btn_receive");
    step(300ms);
    EXPECT_TRUE(waits());
    server.release();
    settle();
    EXPECT_FALSE(waits());
    EXPECT_EQ(text("Label_desc"), getStrByID(114011));
}

// --- the market day

TEST_F(OfferTest, TheMarketSellsAtTheDaysPrice)
{
    constexpr int points = 20052;                   // costs 45
    // Half of 45 is 22.5 and is cut to 22. Item 20001 has no share and sells at 100%.
    server.reply(13, 9, {{"result", 0}, {"normalshop", {{points, 50}, {20001}}}});
    // The 77 among the props gets no row, so two remain. With 21 diamonds the player is one short
    // of the price.
    openList({{"discountactivity", offer({{"prop", {points, 77, 20001}}})}, {"gold", 21}, {"items", Record::array()}});
    openRow(0);
    look("market");
    EXPECT_EQ(rows("ListView_items").count(), 2u);
    EXPECT_EQ(item(0).get<Label>("Label_discount").text(), "50%");
    EXPECT_EQ(item(0).get<Label>("Label_price").text(), "22");
    EXPECT_EQ(item(1).get<Label>("Label_discount").text(), "100%");
    server.forget();
    // The button is looked up at each call, because the rows may have been rebuilt since the last
    // one.
    const auto buy = [this] { tap(item(0).get("Button_use").centre()); };
    buy();
    step(300ms);
    EXPECT_EQ(text("Label_title"), getStrByID(2826));
    EXPECT_TRUE(server.operations().empty());
    tap("Button_cancel");
    step(300ms);

    player.setResource("gold", 22);
    // A refusal costs nothing: 22 diamonds and 0 items stay. The client asks for the prices again
    // in case its own are out of date.
    server.replyOnce(13, 1, {{"result", 71}});
    buy();
    settle();
    step(300ms);
    EXPECT_EQ(server.operations(), (std::vector<Record>{R"({"channel":13,"type":1,"subtype":0,"sid":20052,"price":22})"_json,
                                                        R"({"channel":13,"type":9})"_json})) << "the prices come anew";
    EXPECT_EQ(text("Label_title"), getStrByID(2841));
    EXPECT_THAT(std::pair(player.getResource("gold"), player.getItemNum(points)), testing::Pair(22, 0));
    tap("ImageView_close");
    step(300ms);

    server.reply(13, 1, {{"result", 0}});
    server.hold();
    buy();
    step(300ms);
    // The list shrinks to one row while the purchase is on its way. The reply must still be
    // booked: 22 less 22 leaves 0 diamonds and one item.
    player.synData({{"discountactivity", offer({{"prop", {points}}})}});
    server.release();
    settle();
    EXPECT_EQ(rows("ListView_items").count(), 1u);
    EXPECT_THAT(std::pair(player.getResource("gold"), player.getItemNum(points)), testing::Pair(0, 1));
}

// --- blessings and the festival

TEST_F(OfferTest, ABlessingTellsWhatItRaises)
{
    openList({{"resspeedbuffactivity", offer({{"name", "Full baskets"}, {"value", 1234}, {"activitytime", "From Monday to Friday, 18:00 to 22:00"}})}});
    openRow(0);
    look("blessing");
    EXPECT_EQ(text("Label_text_desc"), getStrByID(74007));
    // The value counts hundredths of a percent: 1234 is 12.34%, and 1500 is written as 15% without
    // zeros.
    EXPECT_EQ(text("Label_info_num"), "12.34%");
    sendHeart({{"resspeedbuffactivity", offer({{"value", 1500}})}});
    EXPECT_EQ(text("Label_info_num"), "15%");
}

TEST_F(OfferTest, TheFestivalShowsDatesOfTheDeviceAndPrizes)
{
    // In the POSIX notation UTC+5 lies five hours behind UTC, so midnight of the 14th is 19:00 on
    // the 13th. This shows that the dates follow the device's zone.
    setenv("TZ", "UTC+5", 1);
    tzset();
    constexpr std::int64_t midnight = 1'699'920'000;    // of 14 November 2023, in UTC
    const auto boss = [](const char* name, int sid, int style, Record kill) {
        return Record{{"bossname", name}, {"bossid", {sid, sid + 1}}, {"kill", kill}, {"style", style}};
    };
    openList({{"hdboss", lasting(midnight * 1000, (midnight + 7 * 86400) * 1000, {{"title", "Winter festival"}, {"text", "Bring torches!"},
              {"boss", {boss("Frost Wolf", 30101, 1, {22006, 20002, 24002}), boss("Frost Ogre", 30201, 2, {23001, 21052})}}})}});
    look("festival row");
    openRow(0);
    look("festival");
    const std::string dates = text("Label_time");
    // The zone belongs to the whole process and is put back before the checks; the text was taken
    // while it was in force.
    unsetenv("TZ");
    tzset();
    EXPECT_TRUE(dates.ends_with(":  2023/11/13-2023/11/20")) << dates;
    EXPECT_EQ(all("ListView_64", "Label_name"), (Texts{getStrByID(70403) + "Frost Wolf", getStrByID(70403) + "Frost Ogre"}));
    // The wolf has three prizes, so the third picture shows and the fourth is hidden.
    EXPECT_TRUE(rows("ListView_64").item(0)->get("Image_gift3").visible());
    EXPECT_FALSE(rows("ListView_64").item(0)->get("Image_gift4").visible());

    // Sid 30203 is not among the ogre's ids 30201 and 30202, yet the window must find this boss's
    // prizes.
    const MapObject giant{.type = MapObject::BOSS, .name = "Frost Ogre", .sid = 30203, .life = 80000};
    game.curScene->addModalUI(make<UI_boss>(TileInfo{.tileType = 1, .position = {1, 1, 130, 440}, .objInfo = std::make_shared<MapObject>(giant)}));
    step(300ms);
    look("festival boss");
    EXPECT_EQ(text("Label_reward2"), game.data.item.bySid(23001)->name);
}
