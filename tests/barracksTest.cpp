// Training, inspecting and dismissing soldiers.
#include "clientTest.h"

#include "dataMgr/soldierManager.h"
#include "engine/widgets.h"
#include "obj/building.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/barrack/barracks.h"
#include "ui/barrack/soldierTrain.h"
#include "ui/item/speedItem.h"
#include "vq/lang.h"
#include "vq/text.h"

using testing::ElementsAre;
using testing::IsEmpty;
using vq::lang::getStrByID;

// Logs in with a city, puts the barracks on the scene and works its pop-ups by widget name. A test
// calls enter() first and openInfantry() next; food is changed while the training pop-up is
// closed, so that the next opening starts from the new limit.
class BarracksTest : public ClientTest
{
protected:
    // A castle of level 5 and one barracks; `stock` limits the infantry, which costs 60 food.
    void enter(Record fields)
    {
        // emplace() keeps a value that the test has given, so these are only defaults.
        fields.emplace("vip", Record{0, 0, 0, 0});
        fields.emplace("build_in", Record{{1001, 5, 2}, {1009, 11, 11}});
        fields.emplace("branchH", Record{0, 0, 0, 0});
        login(fields);
        game.curScene->addUI(engine::make<UI_barracks>(Building(BuildingRecord{1009, 11, 11, 1})));
        step(200ms);
        server.forget();
    }
    void openInfantry()
    {
        tap("Panel_soldier1/ImageView_soldier");
        step(200ms);
    }
    // A widget of another type under this name throws std::bad_cast, which fails the test.
    int percent() const { return dynamic_cast<engine::Slider&>(*find("Slider_number")).percent(); }
    void slideTo(double share)
    {
        engine::Node& slider = *find("Slider_number");
        // toWorld() turns the slider's own coordinates into those of the tap.
        tap(slider.toWorld({slider.size().width * share, slider.size().height / 2}));
    }
    bool enabled(const std::string& button) const { return dynamic_cast<engine::Button&>(*find(button)).enabled(); }
    // Counts only the army in the city: of 1000 soldiers with 300 in `branchA` and 200 in
    // `branchH`, 500 remain.
    std::int64_t infantry() const { return player.soldierManager->getCityArmy().getSoldierNumberByType(1); }
};

TEST_F(BarracksTest, TrainsWhatFoodAllows)
{
    // Villas bring 50 % more training speed.
    enter({{"build_out", {{1017, 21, 1}, {1017, 21, 2}, {1017, 8, 3}}}, {"branch", {3000, 0, 0, 0}}, {"food", 15600},
           {"gold", 5000}});
    openInfantry();
    look("soldierTrain");
    // 15600 food / 60 = 260 soldiers. 34:40 is 2080 s, or 8 s for each, which is 12 s divided by
    // the 1.5 of the villas.
    EXPECT_EQ(text("Panel_number/Label_number"), "260");
    EXPECT_EQ(text("Label_time"), "34:40");
    EXPECT_EQ(text("Label_price"), "130");
    server.replyOnce(5, 1, {{"result", 0}, {"cd", 2080}});
    tap("ImageView_train");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":1,"branch":1,"num":260})"_json));
    EXPECT_THAT(text("Label_work"), testing::EndsWith("x260"));
    step(519500ms);                                // settling took the rest
    // 520 of 2080 s have passed: a quarter of the bar, with 1560 s left.
    EXPECT_EQ(text("Label_countdown"), "26:00");
    EXPECT_NEAR(dynamic_cast<engine::ProgressBar&>(*find("ProgressBar_countdown")).percent(), 25, 0.1);
    look("barracks");

    // Another order waits, unless diamonds pay for it.
    player.setResource("food", 6000);
    // 6000 food pay for 100 soldiers. While the first order runs, the ordinary button only asks
    // and sends nothing.
    openInfantry();
    server.forget();
    tap("ImageView_train");
    settle();
    EXPECT_THAT(server.operations(), IsEmpty());
    EXPECT_EQ(text("Label_desc"), getStrByID(5112));
    tap("Button_cancel");
    server.replyOnce(5, 9, {{"result", 0}});
    tap("ImageView_now");
    tap("Button_ok");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":9,"branch":1,"num":100})"_json));
    // Soldiers paid for this way come at once, 3000 + 100, and the countdown of the first order
    // runs on untouched.
    EXPECT_EQ(infantry(), 3100);
    EXPECT_NEAR(static_cast<double>(player.cdBox->getCD(CDTYPE::BRANCH)), 1560, 3);

    // Ten seconds past the rest of the countdown, the first order has joined: 3100 + 260.
    step(1570s);
    EXPECT_EQ(infantry(), 3360);
    EXPECT_TRUE(shows("Panel_idle"));
}

TEST_F(BarracksTest, AnOrderWithoutTimeIsDoneAtOnce)
{
    enter({{"branch", {0, 0, 0, 0}}, {"food", 600}});
    openInfantry();
    // 600 food make 10 soldiers; with a `cd` of 0 they must arrive without any countdown to wait
    // for.
    server.replyOnce(5, 1, {{"result", 0}, {"cd", 0}});
    tap("ImageView_train");
    settle();
    EXPECT_EQ(infantry(), 10);
}

TEST_F(BarracksTest, TheCountFollowsSliderAndButtons)
{
    enter({{"branch", {0, 0, 0, 0}}, {"food", 37 * 60}});
    openInfantry();
    slideTo(0.5);
    ASSERT_EQ(percent(), 50);
    // Half of 37 is 18.5, shown as 19, while the slider stays where it was tapped. The button does
    // move it: 20 / 37 is 54 %.
    EXPECT_EQ(text("Panel_number/Label_number"), "19");
    tap("ImageView_plus");
    EXPECT_EQ(text("Panel_number/Label_number"), "20");
    EXPECT_EQ(percent(), 54);
    tap("Image_close");

    player.setResource("food", 3 * 60);
    openInfantry();
    // The count starts at the most, 3, and the fourth tap must not take it below 0.
    for (int i = 0; i < 4; ++i) tap("ImageView_minus");
    EXPECT_FALSE(enabled("ImageView_train"));
    std::vector<int> places;
    for (int i = 0; i < 4; ++i) {
        tap("ImageView_plus");
        places.push_back(percent());
    }
    // One, two and three thirds; the fourth tap meets the limit and changes nothing.
    EXPECT_THAT(places, ElementsAre(33, 67, 100, 100));
    tap("Image_close");

    // 59 food don't pay for a single soldier. With a most of 0, neither button nor slider may
    // raise the count.
    player.setResource("food", 59);
    openInfantry();
    tap("ImageView_plus");
    slideTo(0.9);
    EXPECT_EQ(text("Panel_number/Label_number"), "0");
    EXPECT_FALSE(enabled("ImageView_now"));
}

TEST_F(BarracksTest, OnlySoldiersInTheCityCanBeDismissed)
{
    enter({{"branch", {1000, 0, 0, 0}}, {"branchA", {300, 0, 0, 0}}, {"branchH", {200, 0, 0, 0}}});
    openInfantry();
    tap("ImageView_property");
    step(200ms);
    look("soldierInfo");
    EXPECT_EQ(text("Panel_unit/Label_number"), vq::format(getStrByID(1017), 1000));
    // 99 % of the 500 in the city is 495; six more would make 501, so the last tap must stop at
    // the limit.
    slideTo(0.99);
    for (int i = 0; i < 6; ++i) tap("Panel_dismiss/ImageView_plus");
    EXPECT_EQ(text("Panel_dismiss/Label_number"), "500");
    // 1 % of 500 is 5, and one less gives the 4 of the order.
    slideTo(0.01);
    tap("Panel_dismiss/ImageView_minus");
    // Result 3 refuses the order, so the count below stays at 500 instead of falling to 496.
    server.replyOnce(5, 5, {{"result", 3}});
    tap("ImageView_dismiss");
    tap("Button_ok");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":5,"branch":1,"num":4})"_json));
    EXPECT_EQ(infantry(), 500);
    EXPECT_EQ(game.curScene->findUI<UI_soldierTrain>(), nullptr) << "both pop-ups close";
}
