/*
 * Plays through the alliance shop: members buying for their contribution, officers stocking it
 * from the funds, ordinary members reading the catalogue, and the history with its two tabs. Each
 * test sets the server's replies first, joins, opens a screen and taps its way on. Goods are found
 * by their name on the screen, and the checks cover both the order sent and what the screen shows
 * afterwards.
 */
#include "allianceScreens.h"

#include "ui/union/shop/unionShop.h"
#include "ui/union/shop/unionShopHistory.h"
#include "ui/union/shop/unionShopMain.h"
#include "vq/tables/itemRows.h"

namespace {

class AllianceShop : public AllianceScreens
{
protected:
    // The same item can be on offer twice, so the name alone is not enough: a visible Label_count
    // marks the cell of the alliance's stock. Returns nullptr if no cell fits; the list goes on
    // owning the cell.
    engine::Node* cell(std::int64_t item, bool stocked = false) const
    {
        for (const auto& row : rows("ListView_goods").items())
            for (const auto& each : row->children())
                if (auto* name = each->find<engine::Label>("Label_name"); name && name->text() == game.data.item.bySid(item)->name
                                                                          && each->find("Label_count")->visible() == stocked)
                    return each.get();
        return nullptr;
    }
    void choose(engine::Node* goods)
    {
        // The row is scrolled into view first, since the tap goes to a place on the screen and not
        // to the cell itself.
        for (std::size_t i = 0; i < rows("ListView_goods").count(); ++i)
            if (rows("ListView_goods").item(i) == goods->parent()) rows("ListView_goods").showItem(i);
        step(200ms);
        tap(goods->centre());
        settle();
        step(200ms);
    }
};

}  // namespace

TEST_F(AllianceShop, MembersBuyForTheirContribution)
{
    server.reply(13, 2, {{"result", 0}, {"shop", {{22003, 3}, {424242, 9}}}});
    join({{"leagueCost", 850}});
    open<UI_unionShop>();
    const auto priceColour = [this](std::int64_t item) { return cell(item)->get<engine::Label>("Label_price").textColor(); };
    const engine::Color affordable = priceColour(22003);
    EXPECT_NE(priceColour(22006), affordable);
    choose(cell(22003));
    look("unionShop");
    tap("ImageView_plus");
    // Two taps from 1 would make 3, but 850 pays for only two at 300 each, so the number stops at
    // 2.
    tap("ImageView_plus");
    EXPECT_EQ(text("Label_number"), "2") << "there is contribution for two";
    EXPECT_EQ(text("Label_cost"), "600");
    // What is left after the purchase, 850 - 600. It is put in before the tap because the screen
    // is checked right after the order.
    server.heart({{"leagueCost", 250}});
    tap("Button_buy");
    // Subtype 1 is a purchase for contribution; the one from the alliance's stock below carries
    // subtype 2.
    EXPECT_EQ(sent(), R"({"channel":13,"type":1,"sid":22003,"num":2,"subtype":1})"_json);
    EXPECT_FALSE(shows("Button_buy"));
    EXPECT_EQ(text("Label_amount"), "250");
    EXPECT_NE(priceColour(22003), affordable) << "the contribution is spent";
    choose(cell(22003));
    EXPECT_EQ(text("Label_number"), "1");
    EXPECT_EQ(text("Label_cost"), "300");
    // With 250 left, one piece at 300 is too dear: the number stays at 1 and the button is
    // disabled.
    EXPECT_FALSE(enabled("Button_buy"));
    tap("Slider_number");
    EXPECT_TRUE(shows("Button_buy")) << "a slider without a choice closes nothing";

    sendHeart({{"leagueCost", 900}});
    rows("ListView_goods").scrollToTop();
    tap(rows("ListView_goods").item(0)->centre());      // a title: beside the cells
    step(200ms);
    EXPECT_FALSE(shows("Button_buy"));
    engine::Node* stocked = cell(22003, true);
    choose(stocked);
    tap("ImageView_plus");
    tap("ImageView_plus");
    // The third tap changes nothing: three pieces are in stock, and 900 pays for just three.
    tap("ImageView_plus");
    tap("Button_buy");
    EXPECT_EQ(sent(), R"({"channel":13,"type":1,"sid":22003,"num":3,"subtype":2})"_json);
    // The stock is used up, so its cell disappears.
    EXPECT_FALSE(stocked->visible());
}

TEST_F(AllianceShop, OfficersStockItAndOthersOnlyLook)
{
    server.reply(13, 6, {{"result", 0}, {"shop", {23001, 4, Record::array()}}});
    join({}, 4);
    open<UI_unionShopMain>();
    look("unionShopMain");
    tap("ImageView_catalog");
    step(400ms);
    choose(cell(23001));
    look("unionShopCatalog");
    tap("ImageView_plus");
    // Stopped at 2 again, this time by the funds: two pieces take 10000 of 12600 and leave the
    // 2600 checked below, too little for a third at 5000.
    tap("ImageView_plus");
    tap("Button_buy");
    EXPECT_EQ(sent(), R"({"channel":13,"type":5,"sid":23001,"num":2})"_json);
    EXPECT_EQ(text("Label_amount"), "2600");
}

TEST_F(AllianceShop, AnOrdinaryMemberReadsTheCatalogue)
{
    // Joins with the default rank 2, which may read the description but gets no button.
    join();
    open<UI_unionShopMain>();
    tap("ImageView_catalog");
    step(400ms);
    choose(cell(23001));
    EXPECT_TRUE(shows("Label_desc"));
    EXPECT_FALSE(shows("Button_buy"));
}

TEST_F(AllianceShop, TheHistoryIsAskedForOnce)
{
    server.reply(16, 58, {{"result", 0}, {"member", {{"Rowena", 5000, 300}}}});
    server.reply(16, 59, {{"result", 0}, {"notice", {{"Bran", 22003, 1, 100}, {"Wynn", 22003, 3, 300}, {"Bran", 424242, 1, 200}}}});
    join();
    // Not opened through open(), which would forget the very requests that this test counts.
    game.curScene->addUI(engine::make<UI_unionShopHistory>());
    settle();
    look("unionShopHistory");
    for (int taps = 0; taps < 5; ++taps) {
        // Begins and ends with the second tab, so the purchases are on show for the checks below.
        // Two requests in all means that switching back and forth asks for nothing again.
        tap(taps % 2 ? "Button_tab1" : "Button_tab2");
        settle();
        step(200ms);
    }
    look("unionShopPurchases");
    EXPECT_EQ(server.operations().size(), 2u);
    std::vector<std::string> texts;
    for (const auto& row : rows("ListView_info").items())
        for (const auto& child : row->children())
            if (auto* label = dynamic_cast<engine::Label*>(child.get())) texts.push_back(label->text());
    // Three headings and three labels for each of two purchases. The purchase of 424242 gets no
    // row.
    ASSERT_EQ(texts.size(), 9u);
    EXPECT_EQ(texts[3], "Wynn") << "the newest first";
    EXPECT_EQ(texts[4], game.data.item.bySid(22003)->name + "(3)");
}
