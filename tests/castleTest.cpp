// The castle's pages, the embassy and the hall of war.
#include "clientTest.h"

#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "obj/building.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/embassy/embassy.h"
#include "ui/hallOfWar/hallOfWar.h"
#include "ui/mainBuilding/mainBuildLevel2.h"
#include "ui/mainBuilding/mainBuilding.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"

using testing::ElementsAre;
using testing::IsEmpty;
using vq::lang::getStrByID;

// Pages are added to the current scene and read through their lists of rows. A test that opens
// more than one leaves the earlier ones beneath.
class CastleTest : public ClientTest
{
protected:
    // The building is made up from kind and level, so the page shows that level whatever the login
    // said about the city.
    template <class Screen> void open(std::int64_t sid, int level)
    {
        game.curScene->addUI(engine::make<Screen>(Building(BuildingRecord{sid, level, 1, 1})));
        step(200ms);
    }
    const engine::ListView& rows() const { return dynamic_cast<engine::ListView&>(*find("ListView_info")); }
    void tapRow(std::size_t i) { tap(rows().item(i)->centre()); }
    // The name must belong to a button that is on the screen; an absent node cannot be asked.
    bool enabled(const std::string& button) const { return dynamic_cast<engine::Button&>(*find(button)).enabled(); }
    // The texts of a row, from left to right.
    std::vector<std::string> cells(std::size_t row) const
    {
        std::vector<std::string> result;
        for (const auto& child : rows().item(row)->children())
            if (const auto* cell = dynamic_cast<const engine::Label*>(child.get())) result.push_back(cell->text());
        return result;
    }
    // Opens the page for one resource and counts the rows up to the first Panel_title, which must
    // exist, as nothing else ends the loop. The page stays open, so cells() reads its rows
    // afterwards.
    std::size_t informationRows(int kind)           // before the table of buildings
    {
        game.curScene->addUI(engine::make<UI_mainBuildLevel2>(kind));
        step(100ms);
        std::size_t count = 0;
        while (rows().item(count)->name() != "Panel_title") ++count;
        return count;
    }
};

TEST_F(CastleTest, AResourcePageTellsWhereTheOutputComesFrom)
{
    constexpr int foodOutput = 102;
    login({{"build_out", {{1002, 4, 1}, {1002, 4, 2}}}, {"vip", {0, 0, 0, 0}},
           {"buff", {{{9000, foodOutput, 2000, 9000, 1}}, Record::array()}}});
    // Rows 0 to 8 are information, 9 is the title of the table and 10 its headings, so the first
    // farm stands in row 11.
    EXPECT_EQ(informationRows(citySummary::FOOD), 9u);
    // Two farms of 770 make 1540. The buff of 2000 is 20%, which is 308, and together they give
    // 1848.
    EXPECT_EQ(cells(0).back(), "1848/H");
    EXPECT_EQ(cells(6).back(), "+308");             // from items
    EXPECT_EQ(cells(8).back(), "+308");             // together
    EXPECT_THAT(cells(11), ElementsAre(testing::_, "770/H", "4"));
    EXPECT_EQ(informationRows(citySummary::SILVER), 8u);
}

TEST_F(CastleTest, TheTabsLeadThroughTheCastle)
{
    login({{"build_out", {{1002, 5, 1}, {1002, 9, 2}}}});
    open<UI_mainBuilding>(1001, 5);
    tap("ImageView_tab3");
    step(200ms);
    std::vector<std::string> farms;
    // Other buildings share the list, so rows are picked by the farm's name. The higher level
    // comes first although the login named it last.
    for (std::size_t i = 0; i < rows().count(); ++i)
        if (cells(i).front() == game.data.building.bySid(1002)->name) farms.push_back(cells(i).back());
    EXPECT_THAT(farms, ElementsAre("9", "5"));
    tap("ImageView_tab1");
    step(200ms);
    EXPECT_TRUE(shows("Panel_city"));
    // A tab changes the page in place instead of opening another on top.
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 1);
}

TEST_F(CastleTest, BonusesAreSharesButMarchesAreCounted)
{
    constexpr int marches = 130, foodOutput = 102;
    login({{"vip", {0, 0, 0, 0}}, {"buff", {{{9000, foodOutput, 2500, 9000, 1}, {9000, marches, 10000, 9000, 1}}, Record::array()}}});
    open<UI_mainBuilding>(1001, 5);
    tap("ImageView_tab2");
    step(200ms);
    std::map<std::string, std::string> bonuses;
    // The bonuses are kept by their description, so the test does not depend on the order of rows.
    // Each row needs at least one label, because front() and back() are called unchecked.
    for (std::size_t i = 0; i < rows().count(); ++i) bonuses[cells(i).front()] = cells(i).back();
    // Both values are in ten-thousandths: 2500 is shown as 25%, but 10000 for marches as the count
    // 1 and not as 100%.
    EXPECT_EQ(bonuses[game.data.attr.bySid(foodOutput)->desc], "25%");
    EXPECT_EQ(bonuses[game.data.attr.bySid(marches)->desc], "1");
}

TEST_F(CastleTest, ANewNameCostsACharterOrItsPrice)
{
    constexpr std::int64_t charter = 20351;
    login({{"gold", 1000}});
    open<UI_mainBuilding>(1001, 5);
    tap("ImageView_rename");
    // Confirmed without a change: the name is still the old one, which brings a notice.
    tap("ImageView_confirm");
    EXPECT_EQ(text("Label_desc"), getStrByID(5313));
    tap("ImageView_btn");
    server.forget();

    tap("Label_input");
    // Nine characters, of which the input keeps eight.
    type("一二三四五六七八九");
    tap("ImageView_confirm");
    // A refusal must leave name and gold as they were, and the text stays in the input for another
    // attempt.
    server.replyOnce(14, 1, {{"result", 3}});
    tap("Button_use");
    settle();
    EXPECT_EQ(player.getName(), "Aldric");
    EXPECT_EQ(player.getResource("gold"), 1000);
    tap("ImageView_btn");                           // the server's reason
    EXPECT_EQ(text("Label_input"), "一二三四五六七八");

    server.replyOnce(14, 1, {{"result", 0}});
    tap("ImageView_confirm");
    tap("Button_use");
    settle();
    EXPECT_EQ(server.lastOperation(),
              (Record{{"channel", 14}, {"type", 1}, {"sid", charter}, {"gold", 300}, {"param", "一二三四五六七八"}}));
    // The lord has no charter, so its price of 300 is taken from the 1000 when the server agrees.
    EXPECT_EQ(player.getResource("gold"), 700);
    EXPECT_EQ(text("Panel_city/Label_name"), "一二三四五六七八");
}

TEST_F(CastleTest, TheEmbassySendsHomeOnlyWhoIsHere)
{
    // The places of the rows in the list, where the total comes before the lords.
    enum Row { TOTAL, BRAN, CEDRIC };
    login();
    // Bran arrived 100 seconds ago, Cedric needs another 60. Both count towards the total, 4000 +
    // 3000 = 7000, even above the 6400 that there is room for.
    server.reply(16, 38, {{"result", 0}, {"support", {{7, "Bran", 4000, now() - 100}, {8, "Cedric", 3000, now() + 60}}}});
    open<UI_embassy>(1010, 2);
    settle();
    EXPECT_EQ(text("Label_total"), "7000/6400");
    EXPECT_FALSE(enabled("ImageView_sendBack"));
    look("embassy");
    server.forget();
    tapRow(CEDRIC);
    tap("ImageView_sendBack");
    // Cedric is still on his way: the player gets a notice, and no request goes out.
    EXPECT_EQ(text("Label_desc"), getStrByID(5197));
    tap("ImageView_btn");
    EXPECT_THAT(server.operations(), IsEmpty());

    server.replyOnce(16, 52, {{"result", 0}});
    tapRow(BRAN);
    tap("ImageView_sendBack");
    tap("Button_ok");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":16,"type":52,"id":7})"_json));
    EXPECT_EQ(text("Label_total"), "3000/6400");
    // The chosen row went with Bran, so there is nobody selected to send home.
    EXPECT_FALSE(enabled("ImageView_sendBack"));
}

TEST_F(CastleTest, TheHallOfWarFollowsTheTabThatShows)
{
    login({{"league", 77}});
    const Record rally{"Brandolf Longarm", "Lionheart Legion", "Morgan Wolfstone", "Wolves of Winter", 300, 1200, 300, 1200, 5, "", 10002, 0, 0, 0, 0, 0, 0};
    server.reply(16, 27, {{"result", 0}, {"league", Record::array({rally})}});
    server.reply(16, 28, {{"result", 0}, {"member", Record::array()}});
    game.curScene->addUI(engine::make<UI_hallOfWar>("Hall of war"));
    settle();
    ASSERT_EQ(rows().count(), 1u);
    look("hallOfWar");
    // 300 seconds are left of 1200. The bar shows the part that has passed, 900 / 1200 = 75%, with
    // some tolerance because the clock runs on.
    EXPECT_EQ(text("Label_countdown"), "05:00");
    EXPECT_NEAR(dynamic_cast<engine::ProgressBar&>(*find("ProgressBar_countdown")).percent(), 75, 0.5);

    const auto asked = [this](int type) {
        return std::ranges::count_if(server.operations(), [&](const Record& each) { return each["channel"] == 16 && each["type"] == type; });
    };
    tap("ImageView_tab2");
    settle();
    EXPECT_EQ(rows().count(), 0u);
    EXPECT_EQ(text("Label_hint"), getStrByID(5377));
    server.forget();
    step(31s);
    settle();
    // One request about every ten seconds for the tab that shows, give or take one at the edges,
    // and none for the hidden one.
    EXPECT_NEAR(static_cast<double>(asked(28)), 3, 1);
    EXPECT_EQ(asked(27), 0);
    // Once the page is closed, neither list may be asked for any more.
    tap("ImageView_back");
    server.forget();
    step(31s);
    EXPECT_EQ(asked(27) + asked(28), 0);
}
