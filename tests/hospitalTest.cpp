// Healing the wounded, over time and at once.
#include "clientTest.h"

#include "dataMgr/soldierManager.h"
#include "engine/widgets.h"
#include "obj/building.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/healing.h"
#include "scene/scene.h"
#include "ui/common/buildingScreen.h"
#include "ui/item/resourceItem.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;
using vq::lang::getStrByID;

// Pure calculations without a screen. The six amounts stand in a fixed order in which index 2 is
// food and index 4 is rock.
TEST(Healing, CostsAndLimitsAreCountedInWholeTenths)
{
    const ArmyRow first{.level = 1, .costs = {0, 0, 60, 15, 0, 0}, .cd = 12, .remedyCDRate = 40};
    const ArmyRow second{.level = 2, .costs = {0, 0, 110, 0, 66, 0}, .cd = 48, .remedyCDRate = 40};
    // Each amount is rounded down for one man before it is multiplied: 60 becomes 6 and 15 becomes
    // 1.
    EXPECT_THAT(healingCosts(first, 1), ElementsAre(0, 0, 6, 1, 0, 0));
    // The second tier pays two tenths: 110 gives 22 food and 66 gives 13 rock for a man. Food is
    // then 6 + 2 x 22 + 6 = 56 and rock 2 x 13 = 26. The missing row adds nothing, whatever its
    // count.
    EXPECT_THAT(healingCosts({&first, &second, nullptr, &first}, {1, 2, 9, 1}), ElementsAre(0, 0, 56, 2, 26, 0));
    // The 19.2 seconds are 40 percent of 48.
    EXPECT_EQ(healingTime({&first, &second}, {100, 3}), 57) << "3 x 19.2; the lowest tier takes no time";

    struct {
        std::int64_t food, rock, wounded, healed;
        int scarce;
    } const cases[] = {{18, 0, 9, 3, 2}, {17, 0, 9, 2, 2}, {540, 0, 9, 9, 0}, {-50, 0, 9, 0, 2}, {540, 0, -3, 0, 0}};
    // A man costs 6 food, so 18 heals three and 17 only two, with food named as scarce by its
    // index 2. Where the stocks suffice scarce is 0, and a negative stock or number of wounded
    // heals nobody.
    for (const auto& [food, rock, wounded, healed, scarce] : cases) {
        const OrderLimit limit = healingLimit(first, wounded, {0, 0, food, 1000, rock, 0});
        EXPECT_EQ(limit.number, healed) << food;
        EXPECT_EQ(limit.scarce, scarce) << food;
    }
    // The first type takes 12 of 100 food. The second needs 13 rock a man, so 30 rock heals two
    // and food falls to 44. The third needs 30 food and no rock, so all five are healed.
    const HealingChoice choice = chooseWounded({&first, &second, &first}, {2, 5, 5}, {0, 0, 100, 1000, 30, 0});
    EXPECT_THAT(choice.counts, ElementsAre(2, 2, 5, 0)) << "the first types take their share first";
    EXPECT_EQ(choice.scarce, 4) << "rock";
}

class HospitalTest : public ClientTest
{
protected:
    void enter(const Record& fields)
    {
        login(fields);
        showBuildingScreen(*game.curScene, Building(BuildingRecord{1014, 3, 7, 2}));
        step(200ms);
        // Drops the operations sent so far, so the tests see only those of the hospital.
        server.forget();
    }
    // Of the only type that has wounded, by hand.
    void choose(int number)
    {
        // The number is only ever lowered from where the panel starts, so the wanted one must not
        // be above it.
        tap("Panel_cell1/ImageView_bg");
        step(200ms);
        while (text("Panel_number/Label_number") != std::to_string(number)) tap("ImageView_minus");
        look("soldierHeal");
        tap("ImageView_train");
        step(200ms);
    }
    // The label reads as the cost, a slash and the stock, so tests compare only its beginning.
    std::string cost(int panel) const { return text("Panel_cost" + std::to_string(panel) + "/Label_cost"); }
    std::string left() const { return text("Panel_cell1/Label_number"); }
    static std::int64_t inCity(int type) { return player.soldierManager->getCityArmy().getSoldierNumberByType(type); }
};

TEST_F(HospitalTest, HealsOverTimeAndSomeAtOnceMeanwhile)
{
    // The 100 include the 25 wounded, so 75 are fit at the start. Healing 5 at once makes 80, and
    // the 10 healed over time make 90.
    enter({{"branch", {0, 0, 0, 100}}, {"branchH", {0, 0, 0, 25}}, {"ability", {12101}}});
    choose(10);
    look("hospital");
    EXPECT_THAT(cost(1), StartsWith("132/"));
    EXPECT_THAT(cost(2), StartsWith("396/"));
    EXPECT_THAT(cost(3), StartsWith("88/"));
    EXPECT_THAT(cost(4), StartsWith("220/"));
    EXPECT_EQ(text("Label_time"), "03:12");
    EXPECT_EQ(text("Label_price"), "70");
    tap("Button_heal");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":7,"in":0,"an":0,"ca":0,"app":10})"_json));
    step(300ms);
    EXPECT_EQ(left(), "15");
    EXPECT_TRUE(shows("Panel_running"));

    // A second order must not start while one is running. The heal button asks a question instead
    // of sending, whereas healing at once is still allowed.
    choose(5);
    server.forget();
    tap("Button_heal");
    settle();
    EXPECT_THAT(server.operations(), IsEmpty());
    EXPECT_EQ(text("Label_desc"), getStrByID(5157));
    tap("Button_cancel");
    tap("Button_now");
    tap("Button_ok");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":11,"in":0,"an":0,"ca":0,"app":5})"_json));
    EXPECT_EQ(left(), "10");
    EXPECT_EQ(inCity(4), 80);
    // The order takes 03:12, which is 192 seconds, so 200 carry it past its end.
    step(200s);
    EXPECT_EQ(inCity(4), 90);
    EXPECT_EQ(player.soldierManager->getHurtArmy().getSoldierTotalNumber(), 10);
    EXPECT_TRUE(shows("Panel_idle"));
}

TEST_F(HospitalTest, SelectAllTakesWhatTheStocksPayFor)
{
    enter({{"branchH", {25, 10, 0, 0}}, {"food", 168}});
    tap("Button_all");
    step(200ms);
    EXPECT_EQ(text("Label_desc"), getStrByID(5378));
    tap("Button_ok");
    step(300ms);
    // Confirming the shortage opens the shop on top, which has to be closed before the hospital
    // can be read.
    const Ref<UI> shop = game.curScene->findUI<UI_resourceItem>();
    ASSERT_TRUE(shop);
    shop->close();
    step(200ms);
    look("hospitalAll");
    // Food runs out at 28 of the 35 wounded: all 25 of the first type and 3 of the second, for
    // exactly the 168 in stock.
    EXPECT_EQ(text("Panel_order/Label_number"), "28");
    EXPECT_THAT(cost(4), StartsWith("168/"));
    // With a choice already made, the same button clears it.
    tap("Button_all");
    EXPECT_EQ(text("Panel_order/Label_number"), "0");
}

TEST_F(HospitalTest, ABattleBringsAnotherKindOfWounded)
{
    enter({{"branch", {9, 9, 9, 9}}, {"branchH", {3, 0, 0, 0}}});
    // The second kind had no wounded when the screen opened, so the list must grow a cell for it
    // while it is open.
    sendHeart({{"branchH", {3, 5, 0, 0}}});
    step(200ms);
    EXPECT_EQ(text("Panel_cell2/Label_number"), "5");
}

TEST_F(HospitalTest, FollowsTheWounded)
{
    enter({{"branch", {9, 9, 9, 9}}, {"branchH", {0, 0, 0, 0}}});
    look("hospitalEmpty");
    EXPECT_TRUE(shows("Panel_nobody"));
    sendHeart({{"branchH", {0, 5, 0, 0}}});
    step(200ms);
    EXPECT_EQ(left(), "5");
    tap("Button_all");
    EXPECT_EQ(left(), "0");
    // All 5 were chosen when the heart lowers the wounded to 2. The order has to shrink with them,
    // so it asks for 2.
    sendHeart({{"branchH", {0, 2, 0, 0}}});
    server.forget();
    // An answer with no waiting time means the healed are back at once: 7 fit and 2 healed make 9.
    server.replyOnce(5, 7, {{"result", 0}, {"cd", 0}});
    tap("Button_heal");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":7,"in":0,"an":2,"ca":0,"app":0})"_json));
    EXPECT_EQ(inCity(2), 9);
    EXPECT_TRUE(shows("Panel_nobody"));
}
