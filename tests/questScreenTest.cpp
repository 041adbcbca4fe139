// The player looks through his quests, goes where they lead, and works through his daily tasks.
#include "clientTest.h"
#include "heard.h"

#include "dataMgr/questManager.h"
#include "engine/widgets.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "ui/popmenu/popmenu.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using testing::ElementsAre;
using vq::lang::getStrByID;

namespace {

// A row begins with the task's id, its quality and its duration in seconds. Task 2 lasts 600,
// which the progress bar below is measured against.
const Record tasks = {{1, 5, 1800, 800, 20, 40, 111, {500, 500, 0, 0}},
                      {2, 3, 600, 300, 10, 25, 10003, {0, 400, 0, 0}},
                      {3, 1, 60, 2400, 60, 10, 0, {0, 0, 900, 300}}};

// Helpers that walk from the quest button in the city to a panel, a list row and its button. Most
// of them tap real widgets, so they work only while the screen they belong to is open, and the
// steps after a tap give windows time to open or close.
class QuestScreens : public ClientTest
{
protected:
    // Forgets what login and opening the hub sent, so that operations() later holds just what the
    // test itself caused.
    void openHub(Record fields = Record::object())
    {
        login(fields);
        tap("Button_quest");
        step(500ms);
        server.forget();
    }
    void open(const std::string& panel)
    {
        tap(panel + "/Image_panel");
        step(500ms);
    }
    // A set of daily tasks: the id of the current task or 0 for none, the seconds it has left, the
    // rows, and the time the set expires. Two hours ahead keeps it valid through the longest test,
    // which lets 301 s pass.
    Record set(std::int64_t current, std::int64_t left) const { return {current, left, tasks, now() + 7200}; }
    // Gives null when the list isn't on screen, and the tests also read null as "no such row".
    engine::Node* row(std::size_t place) const
    {
        auto* list = dynamic_cast<engine::ListView*>(find("ListView_tasks"));
        return list ? list->item(place) : nullptr;
    }
    // The row must exist: the result of row() is used unchecked.
    engine::Button& button(std::size_t place) const { return row(place)->get<engine::Button>("Button_act"); }
    // Taps by position, because the button has the same name in every row and a name alone
    // wouldn't tell which is meant.
    void act(std::size_t place)
    {
        tap(button(place).centre());
        settle();
        step(300ms);
    }
    // The main quest is looked for in the second row, item(1).
    std::string mainQuest() const
    {
        return dynamic_cast<engine::ListView&>(*find("ListView_quests")).item(1)->get<engine::Label>("Label_name").text();
    }
    void openMainQuest()
    {
        tap(dynamic_cast<engine::ListView&>(*find("ListView_quests")).item(1)->get("Image_row").centre());
        step(500ms);
    }
    // Logs in with this one quest open and follows its "go to" button; the last second gives the
    // city time to put up its arrow.
    void goTo(std::int64_t quest)
    {
        openHub({{"task0", {quest}}});
        open("Panel_empire");
        openMainQuest();
        tap("Button_goTo");
        step(1s);
    }
    cityMap& city() { return dynamic_cast<cityMap&>(*game.curScene); }
    // Compares x alone, so the arrow may hover at any height over the plot. Without a guide the
    // answer is false.
    bool pointsAt(const BuildingView& plot) { return city().guide && city().guide->position().x == plot.place().centre.x; }
};

}  // namespace

TEST_F(QuestScreens, AFinishedQuestIsReadCollectedOnceAndGivesWayToTheNext)
{
    // 1009 is sent before 1007, yet 1007 is expected at the top of the list, and 1009 after 1007
    // has been collected.
    openHub({{"task0", {1012}}, {"finish", {1009, 1007}}, {"task1", {2002, 3001, 4002, 5002, 6001, 7002, 8001}}});
    look("questHub");
    EXPECT_TRUE(shows("Panel_empire/Image_done"));
    EXPECT_FALSE(shows("Panel_set1/Image_done"));
    open("Panel_empire");
    look("questList");
    EXPECT_EQ(mainQuest(), game.data.quests.bySid(1007)->name);
    openMainQuest();
    look("questDetail");
    std::vector<std::string> counts;
    for (const auto& row : dynamic_cast<engine::ListView&>(*find("ListView_rewards")).items())
        counts.push_back(row->get<engine::Label>("Label_count").text());
    EXPECT_THAT(counts, ElementsAre("+1", "+290", "+100", "+170", "+190", "+116"));
    const std::int64_t owned = player.getItemNum(22001);
    // The second tap comes before the answer to the first has been waited for; a single operation
    // may go out and a single item arrive.
    tap("Button_collect");
    tap("Button_collect");
    settle();
    step(500ms);
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":2,"type":1,"sid":1007})"_json));
    EXPECT_EQ(player.getItemNum(22001), owned + 1);
    EXPECT_FALSE(shows("Button_collect"));
    EXPECT_EQ(mainQuest(), game.data.quests.bySid(1009)->name);
}

TEST_F(QuestScreens, AnOpenQuestCanBeCollectedAsSoonAsItIsFinished)
{
    openHub({{"task0", {1007}}, {"finish", Record::array()}});
    open("Panel_empire");
    openMainQuest();
    const auto collectable = [this] { return dynamic_cast<engine::Button&>(*find("Button_collect")).enabled(); };
    EXPECT_FALSE(collectable());
    // The first heartbeat finishes a different quest, the second adds 1007, whose page is open.
    // The button has to change without the page being opened again.
    sendHeart({{"finish", {1009}}});
    sendHeart({{"finish", {1009, 1007}}});
    EXPECT_TRUE(collectable());
}

TEST_F(QuestScreens, AnArrowStandsWhereABuildingIsWanted)
{
    goTo(1009);
    EXPECT_FALSE(shows("Panel_empire") || shows("ListView_quests") || shows("Button_goTo"));
    // No building is there to point at yet, so the arrow is checked against a plot and not against
    // a building's id, as the next test does.
    EXPECT_TRUE(pointsAt(*city().getPlot(2, 9)));
}

TEST_F(QuestScreens, AnArrowStandsOverABuildingWithoutItsMenu)
{
    goTo(1007);
    look("questWall");
    EXPECT_TRUE(pointsAt(*city().getPlotOf(1018)));
    EXPECT_FALSE(shows("Image_upgrade"));
}

TEST_F(QuestScreens, ARunningTaskIsDoneAndCollected)
{
    openHub();
    sendHeart({{"task2", set(2, 300)}});
    EXPECT_EQ(text("Panel_set1/Label_number"), getStrByID(1405) + "2");
    // The clock may have ticked once since the heartbeat.
    EXPECT_THAT(text("Panel_set1/Label_countdown"), testing::AnyOf("05:00", "04:59"));
    open("Panel_set1");
    look("dailyRunning");
    // Task 2 is second in the data but stands first because it is running.
    EXPECT_EQ(row(0)->tag(), 2);
    // 300 of 600 seconds are left, so the bar is at half; a second more or less moves it by under
    // 0.2.
    EXPECT_NEAR(find("Panel_progress")->get<engine::ProgressBar>("ProgressBar_countdown").percent(), 50, 1);
    // While one task runs, the others can't be started.
    EXPECT_FALSE(button(1).enabled() || button(2).enabled());
    // One second more than the task has left.
    step(301s);
    EXPECT_FALSE(shows("Panel_progress"));
    EXPECT_EQ(button(0).caption().text(), getStrByID(1426));
    server.forget();
    server.reply(2, 6, {{"result", 0}});
    act(0);
    // The operation names the set, not the task: the server knows which one is done.
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":2,"type":6,"task":1})"_json));
    // Two of three rows remain, and with nothing running both can be started again.
    ASSERT_FALSE(row(2));
    EXPECT_TRUE(button(0).enabled() && button(1).enabled());
}

TEST_F(QuestScreens, AStartedTaskIsSpedUp)
{
    // The set has no current task, and the player owns one 22006 to speed up with.
    openHub({{"task2", set(0, 0)}, {"items", {22006, 1}}});
    open("Panel_set1");
    act(0);
    EXPECT_TRUE(shows("Panel_progress"));
    tap("ImageView_speedUp");
    step(500ms);
    server.forget();
    tap(dynamic_cast<engine::ListView&>(*find("ListView_items")).item(0)->find("Button_use")->centre());
    settle();
    step(500ms);
    // Paid with the item, hence gold 0.
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":14,"type":1,"sid":22006,"gold":0,"param":11})"_json));
    EXPECT_FALSE(shows("Panel_progress"));
    EXPECT_EQ(button(0).caption().text(), getStrByID(1426)) << "it can be collected";
}

TEST_F(QuestScreens, NewTasksCostAnItemOrDiamonds)
{
    openHub({{"task2", set(0, 0)}, {"gold", 5000}});
    open("Panel_set1");
    // Forgetting first means that operations() shows this one attempt, without those before it.
    const auto change = [this] {
        server.forget();
        tap("Button_change");
        step(500ms);
        tap("Button_use");
        settle();
        step(500ms);
    };
    // Refuses the first attempt alone; the later ones get the fake city's usual answer.
    server.replyOnce(2, 4, {{"result", 2}});
    change();
    EXPECT_EQ(player.getResource("gold"), 5000) << "refused";
    tap("ImageView_btn");                           // the box says why
    step(500ms);
    change();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":2,"type":4,"task":1,"gold":50})"_json));
    // 5000 - 50: the refused attempt cost nothing.
    EXPECT_EQ(player.getResource("gold"), 4950);
    // A sixth row proves the exchange, since the old set had three.
    EXPECT_TRUE(row(5)) << "the new ones";
    // Both sides must learn of the items: the city's state lets the server accept the use, the
    // heartbeat tells the client that it has them.
    server.city().state()["items"] = {20251, 2};
    sendHeart({{"items", {20251, 2}}});
    change();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":2,"type":4,"task":1,"gold":0})"_json));
    // One of two items is spent and the diamonds stay as they were, so an item goes before
    // diamonds.
    EXPECT_EQ(player.getItemNum(20251), 1);
    EXPECT_EQ(player.getResource("gold"), 4950);
}

TEST_F(QuestScreens, VipEndsIdleTasksAtOnce)
{
    const Record running = set(2, 300);
    // League and VIP together open sets 2 and 3, which the next test finds closed without them.
    openHub({{"vip", {7, 0, 3600, 1}}, {"league", 5}, {"task2", running}, {"task3", set(0, 0)}, {"task4", set(0, 0)}});
    open("Panel_set1");
    tap(row(1)->centre());                          // unfolds it; the button beside the middle doesn't hear it
    step(300ms);
    look("dailyUnfolded");
    EXPECT_EQ(button(2).caption().text(), getStrByID(5500));
    act(2);
    // Task 2 is still running. Unlike collecting, this operation carries the task's id, here 3,
    // and the row is gone afterwards.
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":2,"type":5,"task":1,"id":3})"_json));
    EXPECT_FALSE(row(2));
    tap("Button_info");
    step(500ms);
    look("dailyInfo");
    tap("ImageView_close");
    for (const char* panel : {"Panel_set2", "Panel_set3"}) {
        step(500ms);
        // The panels of the other sets are in the hub, so the open list has to be left first.
        tap("ImageView_back");
        step(500ms);
        open(panel);
        EXPECT_EQ(button(0).caption().text(), getStrByID(1415)) << panel;
    }
}

TEST_F(QuestScreens, WhoMayNotDoTasksIsToldWhy)
{
    // Neither league nor VIP is given: set 2 answers with a message, set 3 with the offer to
    // activate VIP.
    openHub({{"task3", set(0, 0)}, {"task4", set(0, 0)}});
    open("Panel_set2");
    EXPECT_FALSE(shows("ListView_tasks"));
    EXPECT_EQ(text("Label_desc"), getStrByID(5237));
    tap("ImageView_close");
    step(500ms);
    open("Panel_set3");
    look("activateVIP");
    EXPECT_TRUE(shows("Button_privileges"));
    EXPECT_FALSE(shows("ListView_tasks"));
}
