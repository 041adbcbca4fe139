/*
 * Opens the item screens and dialogs, presses their rows and checks three things against each
 * other: the operations sent, the player's stock and gold, and what the screen then shows. Replies
 * are set before the press that needs them, and settle() lets them arrive before results are
 * compared. Using an item goes out on channel 14 and buying one in the shop on channel 13, so the
 * recorded operation tells which path a press took. One test works against the server's own city
 * rules instead of scripted replies.
 */
#include "clientTest.h"

#include "dataMgr/equipBag.h"
#include "dataMgr/serverMgr.h"
#include "dataMgr/vipStatus.h"
#include "engine/widgets.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/common/buyAndUseItem.h"
#include "ui/item/boxItem.h"
#include "ui/item/commonItem.h"
#include "ui/item/energyItem.h"
#include "ui/item/removeGemItem.h"
#include "ui/item/resourceItem.h"
#include "ui/item/shopItem.h"
#include "ui/item/speedItem.h"
#include "ui/smith/gemMaterialInfo.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using engine::make;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Rows of an item list carry the item's sid as their tag, and the helpers find them by it. A test
// can so name an item without knowing where sorting has put it.
class Items : public ClientTest
{
protected:
    // Ends with forget(), so server.operations() afterwards holds only what was sent after the
    // screen was open. The returned Ref lets a test close the screen or ask whether it is still
    // valid.
    template <class T, class... Args> Ref<T> open(Args&&... args)
    {
        auto screen = make<T>(std::forward<Args>(args)...);
        game.curScene->addUI(screen);
        step(300ms);
        settle();
        server.forget();
        return screen;
    }
    std::vector<int> rows() const                           // the items that are listed, from top to bottom
    {
        std::vector<int> sids;
        for (const auto& row : dynamic_cast<engine::ListView&>(*find("ListView_items")).items()) sids.push_back(row->tag());
        return sids;
    }
    const engine::Node& row(int sid) const
    {
        for (const auto& row : dynamic_cast<engine::ListView&>(*find("ListView_items")).items())
            if (row->tag() == sid) return *row;
        // A missing row throws with its sid, which says more in a failed test than a null pointer
        // would.
        throw std::runtime_error("not listed: " + std::to_string(sid));
    }
    // Searches inside one row only, because the rows share their label names.
    std::string text(int sid, const char* name) const { return row(sid).find<Label>(name)->text(); }
    void press(int sid) { tap(row(sid).find("Button_use")->centre()); }
    std::string hint() const { return ClientTest::text("Label_7_0"); }
    using ClientTest::text;
    // Hands a reply straight to the function that applies it, with no screen, request or change of
    // stock in between.
    static void use(std::int64_t sid, const Record& reply) { itemUsedFunc(*game.data.item.bySid(sid), reply); }
};

}  // namespace

// --- the dialog before an act that costs an item

TEST_F(Items, ADialogUsesTheItemForItsCaller)
{
    login({{"items", {20351, 2}}});
    int renamed = 0;
    for (const int result : {0, 4}) {                       // the second time the server refuses
        open<UI_buyAndUseItem>(20351, 1, UI_buyAndUseItem::Callback(), Record(), Record{{"param", "Aldwin"}}, [&] { ++renamed; });
        look("buyAndUseItem_owned");
        EXPECT_FALSE(shows("Label_price"));
        server.replyOnce(14, 1, {{"result", result}});
        tap("Button_use");
        // Checked before settle(): the dialog closes with the tap and not with the outcome.
        EXPECT_EQ(game.curScene->findUI<UI_buyAndUseItem>(), nullptr);
        settle();
        EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":14,"type":1,"sid":20351,"gold":0,"param":"Aldwin"})"_json));
        // Both figures hold in both rounds. The first takes renamed from 0 to 1 and the stock from
        // 2 to 1; the refusal may neither call the caller back nor cost the second item.
        EXPECT_EQ(renamed, 1);
        EXPECT_EQ(player.getItemNum(20351), 1);
    }
}

TEST_F(Items, ADialogHandsThePriceOfWhatIsMissingToItsCaller)
{
    login({{"items", Record::array()}, {"gold", 499}});     // a talent reset costs 500
    std::vector<Record> answers;
    open<UI_buyAndUseItem>(20201, 1, [&](std::int64_t price, const Record& param) { answers = {price, param}; }, Record("mine"));
    look("buyAndUseItem_missing");
    EXPECT_EQ(text("Label_price"), "500");
    tap("Button_use");
    tap("Button_cancel");                                   // no way to the diamond shop
    EXPECT_THAT(answers, IsEmpty());
    // 500 is exactly enough. The caller gets the price and its own parameter back, nothing is sent
    // and the gold stays at 500, so paying is left to the caller.
    player.addResource("gold", 1);
    tap("Button_use");
    settle();
    EXPECT_THAT(answers, ElementsAre(500, "mine"));
    EXPECT_THAT(server.operations(), IsEmpty());
    EXPECT_EQ(player.getResource("gold"), 500);
}

// --- what the use of an item changes

TEST_F(Items, AReplyChangesOnlyWhatItNames)
{
    login({{"vip", {1, 0, 50, 1}}, {"x", 100}, {"y", 400}});
    constexpr std::int64_t vipCard = 20001, vipPoints = 20051, teleport = 20302, shield = 23001, veil = 23011;
    // The replies differ in shape: for the shield the list holds the time left and the total, 600
    // of 28800; the card's time is a single value, and both it and the points arrive as strings of
    // digits.
    use(shield, {{"cd", {600, 28800}}});
    use(veil, {{"cd", {60, 90}}});
    use(vipCard, {{"cd", "3600"}});
    use(vipPoints, {{"res", {0, "25"}}});
    use(teleport, {{"x", 7}, {"y", 9}, {"k", 1}});
    const auto check = [] {
        EXPECT_EQ(player.cdBox->getCDInfo(CDTYPE::PEACE).cd, 600);
        EXPECT_EQ(player.cdBox->getCDInfo(CDTYPE::PEACE).total_cd, 28800);
        EXPECT_EQ(player.cdBox->getCD(CDTYPE::FORBIDVIEW), 60);
        EXPECT_EQ(player.vipStatus->getCD(), 3600);
        EXPECT_EQ(player.vipStatus->getPoints(), 25);
        EXPECT_EQ(player.serverMgr->getMyPosition().x, 7);
    };
    check();
    // These replies hold nothing but the result. Code that read a missing field as zero would wipe
    // the countdowns, points or position set above, and the second check() would show it.
    for (const std::int64_t sid : {shield, veil, vipCard, vipPoints, teleport}) use(sid, {{"result", 0}});
    check();
}

// --- lists

TEST_F(Items, ACountdownTakesThePriceAndTheServersTime)
{
    login({{"items", Record::array()}, {"gold", 34}});
    player.cdBox->setCD(CDTYPE::RESEARCH, 7200, 7200);
    open<UI_speedItem>(CDTYPE::RESEARCH);
    // The item costs 35 and there are 34 gold, so the press ends in a message and nothing may be
    // sent.
    press(22005);
    step(100ms);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(2827));
    tap("Button_cancel");
    settle();
    EXPECT_THAT(server.operations(), IsEmpty());
    player.addResource("gold", 1);
    // The steps above have let the countdown run, so it is set back to 7200.
    player.cdBox->setCD(CDTYPE::RESEARCH, 7200);
    server.reply(14, 1, {{"result", 0}, {"cd", 5400}});
    // With the answer held back, the second press falls while the first is still under way. Only
    // one operation may result, or the player would pay twice.
    server.hold();
    press(22005);
    press(22005);
    server.release();
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":14,"type":1,"sid":22005,"gold":35,"param":3})"_json));
    EXPECT_EQ(player.getResource("gold"), 0);
    EXPECT_NEAR(static_cast<double>(player.cdBox->getCD(CDTYPE::RESEARCH)), 5400, 2);
    // The reply's 5400 replaces the time left while the total stays 7200, so 1800 of 7200 seconds
    // are done, which is 25 percent.
    EXPECT_NEAR(dynamic_cast<engine::ProgressBar&>(*find("ProgressBar_countdown")).percent(), 25, 0.1);
    look("speedItem");
}

TEST_F(Items, AResourceItemFillsItsTabInPlace)
{
    login({{"items", {21052, 2}}, {"food", 1000}});
    open<UI_resourceItem>(2);
    look("resourceItem");
    EXPECT_THAT(rows(), ElementsAre(21052, 21051, 21053, 21054, 21055));    // owned first, then by amount
    server.reply(14, 1, {{"result", 0}});
    press(21052);
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":14,"type":1,"sid":21052,"gold":0})"_json));
    // 1000 from the login plus 10000 for one item. The reply names no amount, so the client has
    // added it by itself.
    EXPECT_EQ(text("Label_stock2"), "11000");
    EXPECT_EQ(text(21052, "Label_own"), "拥有：1");
    press(21052);
    settle();
    EXPECT_THAT(rows(), ElementsAre(21051, 21052, 21053, 21054, 21055));    // sold, and no longer owned
    tap("ImageView_tab3");
    EXPECT_THAT(rows(), ElementsAre(21101, 21102, 21103, 21104, 21105));
}

TEST_F(Items, ACallerMayRefuseAUseAndReplaceItsEffect)
{
    login({{"items", {20551, 1}}});
    bool allowed = false;
    int enlarged = 0;
    // The first hook is asked at each press and can stop it before anything is sent, the second is
    // called with the reply, and the third adds its fields to the operation, hence "why":1 below.
    // The first captures by reference, so changing allowed later takes effect on the open screen.
    open<UI_commonItem>(20550, "Bag", ItemHooks{[&] { return allowed; }, [&](const Record&) { ++enlarged; }, {{"why", 1}}});
    press(20551);
    settle();
    EXPECT_THAT(server.operations(), IsEmpty());
    allowed = true;
    server.reply(14, 1, {{"result", 0}, {"buff", {{{9000, 107, 2300, 9000, 1}}, Record::array()}}});
    press(20551);
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":14,"type":1,"sid":20551,"gold":0,"why":1})"_json));
    EXPECT_EQ(enlarged, 1);
    EXPECT_EQ(player.getItemNum(20551), 0);
}

TEST_F(Items, TheBagGrowsWhereverTheItemIsUsedAndNeverForNothing)
{
    login({{"equipL", 20}, {"items", {20551, 2}}});
    constexpr int category = 4;
    open<UI_shopItem>(UI_shopItem::MY_ITEMS, category);
    server.reply(14, 1, {{"result", 0}});
    press(20551);
    settle();
    // 20 from the login and 4 for the item; the reply says nothing about the size.
    EXPECT_EQ(player.equipBag->getSize(), 24);
    // The bag already has its 24 places, so a second use would gain nothing. The press ends in a
    // message, the count of operations stays at one and the item is kept.
    press(20551);
    settle();
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(3403));
    EXPECT_EQ(server.operations().size(), 1u);
    EXPECT_EQ(player.getItemNum(20551), 1);
}

TEST_F(Items, WhatOnlyAnotherScreenUsesIsSold)
{
    login({{"items", {20601, 1}}, {"gold", 400}});
    server.reply(13, 1, {{"result", 0}});
    open<UI_commonItem>(20601, "Revive");
    EXPECT_THAT(rows(), ElementsAre(20601));
    // One is owned, yet the press does not use it: it buys another through channel 13, so the
    // stock rises to 2 and the 400 gold are spent.
    press(20601);
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":13,"type":1,"subtype":0,"sid":20601,"price":400})"_json));
    EXPECT_EQ(player.getItemNum(20601), 2);
    EXPECT_EQ(player.getResource("gold"), 0);
}

TEST_F(Items, ListsEndWhereTheirPurposeEnds)
{
    login({{"items", {25103, 1}}});
    open<UI_commonItem>(20100, "Experience");
    EXPECT_THAT(rows(), ElementsAre(20101, 20102, 20103, 20104, 20105, 20106));
    // The screens are opened one over the other without closing; rows() reads the list of the
    // newest.
    open<UI_buildingItem>(22004, "Get items");
    EXPECT_THAT(rows(), ElementsAre(25103, 22004));         // a bundle that begins with it, owned
    look("buildingItem");
    open<UI_commonItemByType>(30, "Shields", "Nobody can attack a city under a shield.", UI_commonItemByType::ALLIANCE_SHOP);
    EXPECT_THAT(rows(), ElementsAre(0, 23001, 23002, 23003));               // below the hint
    look("commonItemByType");
    // The list is still open when the item arrives. Its row moves up among the owned ones at once,
    // but stays below the hint, whose row has tag 0.
    player.addItem(23003, 1);
    EXPECT_THAT(rows(), ElementsAre(0, 23003, 23001, 23002));
    tap("Button_shop");                                     // no member yet
    step(100ms);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(5237));
}

// --- the shop

TEST_F(Items, TheShopSellsAtTheDaysDiscount)
{
    // The small table has to be in place before the login. With only two items in it, the expected
    // rows and prices do not depend on the real data.
    ship("data/Item.tab", "-\r\n#\r\nsid\tname\tdesc\ttype\titemType\tfunStyle\tisUsed\tsale\tsocietySale\tparmeter1\tparmeter2\tparmeter4\r\n"
                          "int\tstring\tstring\tint\tint\tint\tint\tint\tint\tints\tints\tint\r\n"
                          "20001\t111001\t111002\t1\t1\t3\t1\t50\t200\t-1\t-1\t0\r\n"
                          "20002\t111003\t111004\t1\t1\t3\t1\t80\t1600\t-1\t-1\t0\r\n");
    login({{"items", Record::array()}, {"gold", 37}});
    server.forget();
    // An entry is a sid and, if there is one, the day's rate in percent. 9 is not in the table
    // above and gets no row.
    server.reply(13, 9, {{"result", 0}, {"normalshop", {{20001, 75}, {20002}, {9}}}});
    tap("Button_shop");
    settle();
    step(200ms);
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":13,"type":9})"_json));
    EXPECT_THAT(rows(), ElementsAre(20001, 20002));
    // 75 percent of 50 is 37.5, rounded down to 37, which is also exactly the gold at hand.
    EXPECT_EQ(text(20001, "Label_price"), "37");
    EXPECT_EQ(text(20001, "Label_discount"), "75%");
    EXPECT_EQ(text(20001, "Label_full"), "原价 50");
    EXPECT_EQ(text(20002, "Label_price"), "80");
    EXPECT_FALSE(row(20002).find("Panel_discount")->visible());
    look("shopItem");

    server.forget();
    // Result 71 says that the price is out of date. No gold may be taken, a single message
    // appears, and confirming it closes the shop so that its list can be fetched anew.
    server.replyOnce(13, 1, {{"result", 71}});
    press(20001);
    settle();
    EXPECT_EQ(player.getResource("gold"), 37);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(2842));
    tap("Button_ok");
    step(300ms);
    EXPECT_EQ(game.curScene->findUI<UI_shopItem>(), nullptr);

    for (int opened = 0; opened < 2; ++opened) {            // the list is asked for again, once
        tap("Button_shop");
        settle();
    }
    // Since the last forget() there is the refused purchase and one request for the list: the
    // second opening of the shop was served without asking.
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":13,"type":1,"subtype":0,"sid":20001,"price":37})"_json,
                                                 R"({"channel":13,"type":9})"_json));
    server.reply(13, 1, {{"result", 0}});
    press(20001);
    settle();
    EXPECT_EQ(player.getResource("gold"), 0);
    EXPECT_EQ(text(20001, "Label_own"), "拥有：1");
}

TEST_F(Items, OldPricesAreToldWhereverSomethingIsBought)
{
    login({{"items", Record::array()}, {"gold", 5000}});
    open<UI_resourceItem>(2);
    server.replyOnce(14, 1, {{"result", 71}});
    // Nothing is owned, so the first row is bought and used in one operation on channel 14. Result
    // 71 has to be handled there just as in the shop.
    press(rows().front());
    settle();
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(2842));
    tap("Button_ok");
    step(300ms);
    EXPECT_EQ(game.curScene->findUI<UI_resourceItem>(), nullptr);
}

TEST_F(Items, MyItemsGoAsTheyAreUsed)
{
    login({{"items", {24001, 1, 20601, 1, 20101, 1, 20102, 1, 20103, 1, 20104, 1, 21401, 1}}});
    open<UI_shopItem>(UI_shopItem::MY_ITEMS, 4);
    look("myItems");
    // Seven kinds are owned, but only the six rows that fill the height are demanded here. After
    // three are used up, the remaining four are compared exactly.
    EXPECT_THAT(rows(), testing::SizeIs(testing::Ge(6)));                    // the height is filled
    EXPECT_FALSE(row(20601).find("Button_use")->visible());                  // only the cemetery uses it
    player.expendItem(20101, 1);
    player.expendItem(20102, 1);
    player.expendItem(20103, 1);
    step(100ms);
    EXPECT_THAT(rows(), ElementsAre(20104, 20601, 21401, 24001));
    // A flat list of sid and count in turn: two of 111 and three of 10001. The window that opens
    // names the first of them.
    server.reply(14, 1, {{"result", 0}, {"items", {111, 2, 10001, 3}}});
    press(24001);
    settle();
    EXPECT_EQ(std::pair(player.getItemNum(111), player.getItemNum(10001)), std::pair(std::int64_t{2}, std::int64_t{3}));
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
    EXPECT_EQ(text("Label_name"), game.data.gem.bySid(111)->name);
    look("gemMaterialInfo");
    tap("Label_name");
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);
    // The only box has been used up, so its row is gone; this list shows nothing that is not
    // owned.
    EXPECT_THAT(rows(), ElementsAre(20104, 20601, 21401));
}

// What the client reckons is what the server knows.
TEST_F(Items, BoughtAndUsedAgainstTheServersRules)
{
    // No reply is scripted in this test. The server's city keeps its own stock and gold, and the
    // end compares the client's reckoning with them.
    server.city().furnish();
    login({{"gold", 500}});
    game.curScene->closeAllUI();                            // the news
    step(300ms);
    tap("Button_shop");
    settle();
    step(300ms);
    look("shopToday");
    press(20001);
    settle();
    tap("Button_header2");
    // The first press on this sid bought the card in the shop; the same sid under the second
    // header now uses it, which starts the 3600 seconds.
    press(20001);
    settle();
    EXPECT_NEAR(static_cast<double>(player.vipStatus->getCD()), 3600, 5);
    press(25103);                                           // a chest of four things
    settle();
    open<UI_boxItem>(UI_boxItem::GEMS);
    press(24001);
    settle();
    const Record& items = server.city().state()["items"];
    // The stock is a flat list of sid and count, hence the step of two.
    for (std::size_t i = 0; i < items.size(); i += 2) EXPECT_EQ(player.getItemNum(items[i]), items[i + 1]) << items[i];
    EXPECT_EQ(player.getResource("gold"), server.city().state()["gold"]);
}

// --- energy, boxes, gems

TEST_F(Items, APotionFillsTheEnergyBar)
{
    login({{"items", {21401, 1}}, {"jihadL", 80}});
    open<UI_energyItem>();
    look("energyItem");
    EXPECT_EQ(text("Label_energy"), "80/100");
    EXPECT_FALSE(shows("Panel_none"));
    // The reply has no energy in it. The new value of 90 comes with the heartbeat, and the label
    // has to follow while the screen is open.
    server.replyOnce(14, 1, {{"result", 0}});
    server.heart({{"jihadL", 90}});
    press(21401);
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":14,"type":1,"sid":21401,"gold":0})"_json));
    EXPECT_EQ(text("Label_energy"), "90/100");
    // The only potion is gone, so the list gives way to the button that leads to the shop.
    EXPECT_FALSE(shows("ListView_items"));
    EXPECT_TRUE(shows("Button_shop"));
    look("energyItem_none");
}

TEST_F(Items, BoxesTellTheirCallerOnceWhenTheyClose)
{
    login({{"items", {24001, 1, 24052, 1}}});
    int refreshed = 0;
    open<UI_boxItem>(UI_boxItem::GEMS, [&] { ++refreshed; })->close();
    // Closing without having used a box tells the caller nothing.
    EXPECT_EQ(refreshed, 0);
    const auto screen = open<UI_boxItem>(UI_boxItem::GEMS, [&] { ++refreshed; });
    EXPECT_THAT(rows(), ElementsAre(24001, 24002, 24003, 24004));
    // Here the material comes first and so gives the window its name; in the test of the player's
    // own items the gem came first.
    server.reply(14, 1, {{"result", 0}, {"items", {10001, 3, 111, 2}}});
    press(24001);
    settle();
    EXPECT_EQ(player.getItemNum(111), 2);
    EXPECT_EQ(text("Label_name"), game.data.equipMaterial.bySid(10001)->name);
    // The use alone does not call back. The caller hears of it when the screen closes, and then
    // once.
    EXPECT_EQ(refreshed, 0);
    game.curScene->removeAllModalUI();
    EXPECT_THAT(rows(), ElementsAre(24001, 24002, 24003, 24004));        // sold in its place
    screen->close();
    EXPECT_EQ(refreshed, 1);
}

TEST_F(Items, AGemComesOutWithTongsThatAreGoodEnough)
{
    constexpr std::int64_t gem = 113, piece = 7;                        // of level 3
    login({{"items", Record::array()}, {"gold", 100}, {"equip", {{1001, piece, 0, {gem, 0, 111}}}}});
    int told = 0;
    // Looks the piece up anew on each call, so it shows the present state and not the one from
    // before the removal.
    const auto gems = [] { return player.equipBag->getEquipById(piece)->gems; };
    // The place is counted from 1 here and from 0 in the operation: 1 goes out as loc 0, and 3
    // further below as loc 2.
    const auto screen = open<UI_removeGemItem>(*player.equipBag->getEquipById(piece), 1, [&] { ++told; });
    EXPECT_THAT(rows(), ElementsAre(20500, 20501, 20502, 20503));
    look("removeGemItem");
    // These tongs are too weak for a gem of level 3, so a message appears and nothing is sent.
    press(20501);
    step(100ms);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(3515));
    tap("Button_ok");
    settle();
    EXPECT_THAT(server.operations(), IsEmpty());
    server.reply(7, 7, {{"result", 0}});
    // The right tongs cost all 100 gold. The gem returns to the stock, its place becomes 0, the
    // other gem stays where it is, the caller is told and the screen closes.
    press(20502);
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":7,"type":7,"id":7,"loc":0,"sid":20502,"gold":100})"_json));
    EXPECT_EQ(player.getResource("gold"), 0);
    EXPECT_EQ(player.getItemNum(gem), 1);
    EXPECT_THAT(gems(), ElementsAre(0, 0, 111));
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(screen->isValid());

    open<UI_removeGemItem>(*player.equipBag->getEquipById(piece), 3);
    press(20500);                                                       // by hand: the gem breaks
    settle();
    // Without tongs the operation carries sid 0 and no gold, and the gem does not reach the stock.
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":7,"type":7,"id":7,"loc":2,"sid":0})"_json));
    EXPECT_EQ(player.getItemNum(111), 0);
    EXPECT_THAT(gems(), ElementsAre(0, 0, 0));
}
