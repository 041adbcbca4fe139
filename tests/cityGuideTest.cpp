// The city guides its lord: whose hands are idle, what to build next, which reward waits.
#include "clientTest.h"

#include "dataMgr/buildingMgr.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "ui/common/cdList.h"
#include "ui/popmenu/popmenu.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Login value for task2 that leaves a second reward waiting. Once the finished quest is collected,
// the lower banner turns to this one and asks with type 6 instead of type 1.
const Record doneTask = {9, 0, {{9, 3, 600, 500, 0, 0, 0, {0, 0, 0, 0}}}, 2'000'000'000};

class CityGuide : public ClientTest
{
protected:
    // The cast to a reference throws when the current scene is no cityMap, so a test in the wrong
    // scene stops here instead of reading nonsense.
    cityMap& city() { return dynamic_cast<cityMap&>(*game.curScene); }
    // The label has to be showing as well as carry the text, so a hint that has faded is no match.
    bool hints(int langID) { return shows("Label_7_0") && text("Label_7_0") == getStrByID(langID); }
    void tapIcon(const std::string& panel)
    {
        step(4s);                                   // the last hint has gone
        tap(panel + "/Image_floor");
        step(600ms);
    }
    // Compares the horizontal place alone, and exactly. Without a guide the answer is false, not a
    // crash.
    bool pointsAt(const BuildingView& plot) { return city().guide && city().guide->position().x == plot.place().centre.x; }
    // Takes the vertical screen scale out again, so that tests can expect a fixed 100 for each
    // queue.
    double switchPlace() const { return find("Image_switch")->position().y / vq::uiHelper::RA_scaleY; }
};

}  // namespace

TEST_F(CityGuide, RewardsAreCollectedOneAfterTheOther)
{
    login({{"task0", {1002}}, {"finish", {1001}}, {"task2", doneTask}});
    look("cityInfo");
    EXPECT_EQ(text("Label_12"), game.data.quests.bySid(1002)->text);
    EXPECT_EQ(text("Label_12_0"), game.data.quests.bySid(1001)->text);
    const Record collect = {{"channel", 2}, {"type", 1}, {"sid", 1001}};
    const auto sent = [this] {
        // The RID is dropped because the expected records carry none.
        Record operation = server.lastOperation();
        operation.erase("RID");
        return operation;
    };
    // The single refusal is used up by the first tap and the standing reply answers the second. A
    // refused reward has to stay on offer, so both rounds must send the same sid.
    server.replyOnce(2, 1, {{"result", 9}});
    server.reply(2, 1, {{"result", 0}});
    server.reply(2, 6, {{"result", 0}});
    for (int times = 1; times <= 2; ++times) {      // refused, and then accepted
        server.forget();
        tap("Image_2_0_0");
        settle();
        EXPECT_EQ(sent(), collect) << times;
    }
    EXPECT_EQ(text("Label_12_0"), getStrByID(1423));
    tap("Image_2_0_0");
    settle();
    EXPECT_EQ(sent(), Record({{"channel", 2}, {"type", 6}, {"task", 1}}));
    EXPECT_FALSE(shows("Label_12_0") || shows("Image_2_0_0"));
    EXPECT_TRUE(shows("Label_12"));
}

TEST_F(CityGuide, TheQuestBannerFollowsTheQuestAndLeadsLikeTheBuilder)
{
    login({{"task0", {1001}}});
    // An empty quest list takes the banner away, and the next heart with a quest brings it back
    // with the new text.
    sendHeart({{"task0", Record::array()}});
    EXPECT_FALSE(shows("Image_2"));
    sendHeart({{"task0", {1004}}});
    EXPECT_EQ(text("Label_12"), game.data.quests.bySid(1004)->text);
    tap("Image_2");
    step(600ms);
    EXPECT_TRUE(hints(12401));
    EXPECT_EQ(city().lastTouchObj, city().getPlotOf(1001));
    EXPECT_TRUE(shows("Image_upgrade"));
}

TEST_F(CityGuide, AnIdleBuilderPointsAtTheQuestsPlot)
{
    login({{"task0", {1001}}});
    tapIcon("Panel_builder");
    EXPECT_TRUE(hints(12401));
    EXPECT_TRUE(pointsAt(*city().getBlock(2)));
    // Unlike a tap on the quest banner, the builder's icon points at the plot without opening its
    // menu.
    EXPECT_FALSE(shows("Image_upgrade"));
    look("builder points");
    // Scrolled to a fixed corner so that the tap below lands on open ground. The zoom is read
    // before the tap, as the tap changes it.
    city().mapScrollView->setOffset({0, 0});
    const double near = city().mapScrollView->zoom();
    tap(Vec{320, 330});                             // open ground: the city zooms back
    step(1s);
    EXPECT_LT(city().mapScrollView->zoom(), near);
}

TEST_F(CityGuide, NoIconAsksForHelp)
{
    login({{"league", 700}, {"build_cd", {900, 900, 2, 1007, 5, 1, 12}}});
    server.forget();
    tapIcon("Panel_researcher");
    EXPECT_TRUE(hints(12405));
    EXPECT_EQ(city().lastTouchObj, city().getPlotOf(1007));
    // Closed here so that a menu left by the first tap can't be taken for one opened by the
    // builder's icon.
    city().popmenu->hide(true);
    tapIcon("Panel_builder");
    EXPECT_TRUE(hints(12415));
    EXPECT_FALSE(shows("Image_upgrade"));
    // Type 31 is what the speed button of the countdown list sends to ask for help. The icons may
    // only show the way, so none of the requests since the login may have it.
    for (const Record& each : server.operations()) EXPECT_NE(vq::num(each, "type"), 31);
}

TEST_F(CityGuide, ABusyQueueTurnsToItsTime)
{
    login();
    player.cdBox->initCDInfo(CDTYPE::BUILD, {900, 900, 2, 1002, 5, 2, 1});
    step(2800ms);
    EXPECT_FALSE(shows("Panel_builder/Label_countdown"));
    step(1200ms);
    // Four seconds after the start about 896 of the 900 seconds are left, which reads 14:56. The
    // prefix leaves room for a tick more or less.
    EXPECT_EQ(text("Panel_builder/Label_countdown").substr(0, 3), "14:");
    const auto* subject = dynamic_cast<Image*>(find("Panel_builder/Image_icon2"));
    ASSERT_TRUE(subject);
    // The picture is looked up with level 4, one below the 5 that the countdown names as its goal.
    EXPECT_TRUE(subject->path().ends_with(game.data.upgradeStep(1002, 4)->img)) << subject->path();
    step(600ms);
    look("queue turned");
    // Ended while the panel may be halfway through a turn. With no further step the label must be
    // gone and the width back at full scale, or the icon would stay squeezed.
    player.cdBox->setCD(CDTYPE::BUILD, 0);
    EXPECT_FALSE(shows("Panel_builder/Label_countdown"));
    EXPECT_NEAR(find("Panel_builder")->scaleX(), vq::uiHelper::RA_scale, 0.01);
}

TEST_F(CityGuide, MoreQueuesWaitBehindTheSwitchWhileThereIsWorkForThem)
{
    login({{"branchH", {25, 0, 0, 0}}});
    EXPECT_FALSE(shows("Panel_doctor"));
    const double packed = switchPlace();
    tap("Image_switch");
    // One waiting queue, the doctor's for the 25 wounded, moves the switch by 100. The trap
    // countdown below adds a second queue and makes it 200.
    EXPECT_NEAR(switchPlace(), packed - 100, 0.01);
    EXPECT_GT(find("Panel_doctor")->centre().y, find("Image_switch")->centre().y);
    player.cdBox->initCDInfo(CDTYPE::TRAP, {600, 600, 10001, 5});
    EXPECT_NEAR(switchPlace(), packed - 200, 0.01);
    look("queues pulled down");
    player.cdBox->setCD(CDTYPE::TRAP, 0);
    // With the trap countdown over and nobody wounded, neither hidden queue has work, so the
    // switch goes too.
    sendHeart({{"branchH", {0, 0, 0, 0}}});
    EXPECT_FALSE(shows("Image_switch") || shows("Panel_doctor"));
}

TEST_F(CityGuide, AHospitalIsBuiltOutsideTheWalls)
{
    // Outer plot 1 is already taken by a building, and the wounded give the doctor work. The
    // switch has to be tapped first, since the doctor's panel is hidden behind it.
    login({{"branchH", {25, 0, 0, 0}}, {"build_out", {{1002, 4, 1}}}});
    tap("Image_switch");
    tapIcon("Panel_doctor");
    EXPECT_TRUE(hints(12409));
    EXPECT_TRUE(pointsAt(*city().getBlock(2)));
}

TEST_F(CityGuide, RunningCountdownsAreListedWithTheirNextStep)
{
    login({{"league", 700}});
    const auto strip = make<UI_cdList>();
    city().placeBar(strip);
    EXPECT_FALSE(shows("ListView_cd"));
    player.cdBox->initCDInfo(CDTYPE::BUILD, {900, 900, 2, 1002, 5, 2, 1});
    player.cdBox->initCDInfo(CDTYPE::RESEARCH, {900, 0, 11101});        // without a total
    player.cdBox->initCDInfo(CDTYPE::BRANCH, {900, 900, 1, 50});
    step(100ms);
    look("countdowns");
    auto& rows = dynamic_cast<ListView&>(*find("ListView_cd"));
    EXPECT_EQ(rows.count(), 3u);
    // The research has 900 seconds left of a total of 0, so there is no share to work out. The bar
    // is still expected to show 1 percent.
    EXPECT_EQ(rows.item(1)->get<ProgressBar>("ProgressBar_countdown").percent(), 1);
    EXPECT_EQ(text("Button_fold"), vq::format(getStrByID(3148), 1));
    auto& first = rows.item(0)->get<Button>("Button_speed");
    EXPECT_EQ(first.caption().text(), getStrByID(3142));
    server.reply(16, 31, {{"result", 0}});          // the stand-in city knows nothing of these works
    tap(first.centre());
    settle();
    Record asked = server.lastOperation();
    asked.erase("RID");
    EXPECT_EQ(asked, Record({{"channel", 16}, {"type", 31}, {"cd", 1}}));
    // After the accepted request the same button has another caption, and its next tap opens the
    // item list instead of asking again.
    EXPECT_EQ(first.caption().text(), getStrByID(3143));
    tap(first.centre());
    step(500ms);
    EXPECT_TRUE(shows("ListView_items"));
}
