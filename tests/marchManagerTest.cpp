/*
 * Tests the list of marching armies and the map dialogs that follow them, from the arithmetic of a
 * progress bar to recalls, rallies, enemies and gathering. Most tests enter the kingdom, feed army
 * rows through the answer to channel 5, type 8, tap a button and compare the operation sent, the
 * player's goods and the screen. Time drives much of it: rows are laid around a chosen moment, and
 * reach runs the clock there before bars and countdowns are read. Queued answers must be in place
 * before the tap that asks for them.
 */
#include "armyRow.h"
#include "kingdomMapTest.h"

#include "dataMgr/marchMgr.h"
#include "playerData/marchRules.h"
#include "scene/kingdom/conflictManager.h"
#include "scene/kingdom/sourceUIHelper.h"
#include "ui/item/armySpeedItem.h"
#include "ui/march/marchManager.h"
#include "vq/text.h"

namespace {

const Record none = Record::array();
const Record gathers = {{"2", 99}, {"3", 401}, {"4", 99}, {"5", 401}, {"9", 2}, {"13", 3}};   // on the field beside the city

// Where both records hold a key, the one in more wins. The first is taken by value, so shared rows
// such as gathers stay as they are.
Record with(Record changes, const Record& more)
{
    changes.update(more);
    return changes;
}

class MarchManagerTest : public KingdomMapTest
{
protected:
    void open(const Record& own, const Record& enemies = none)
    {
        // The answer holds three groups of armies: the player's own first and the enemies last.
        // The middle one stays empty in these tests.
        server.reply(5, 8, {{"result", 0}, {"army", {own, none, enemies}}});
        player.marchMgr->requestList();
        settle();
        tap("Image_armies");
        // Drops the list request just made, so that a test can expect operations to be empty until
        // its own tap.
        server.forget();
    }
    // The moment must still lie ahead when this is called. If the opening taps have already passed
    // it, the loop does not run and the readings come out later than planned.
    void reach(std::int64_t moment)                         // and the beat of the screens after it
    {
        while (now() < moment) step(50ms);
        step(250ms);
    }
    double percent(const std::string& bar) const
    {
        const auto* found = dynamic_cast<ProgressBar*>(find(bar));
        // -1 tells a missing bar from an empty one at 0. The field test expects it where no second
        // bar is shown.
        return found ? found->percent() : -1;
    }
    template <class T> bool isOpen() const { return game.curScene->findUI<T>() != nullptr; }
    // A hidden button leaves a dash, so the result also tells the places: only the first and third
    // shown gives "text - text - ".
    std::string buttons() const                             // of the list's last army
    {
        std::string shown;
        for (const char* button : {"Button_1", "Button_2", "Button_3", "Button_4"})
            shown += shows(std::string("Stack_army/") + button) ? text(button) + " " : "- ";
        return shown;
    }
};

}  // namespace

TEST(Progress, MovesWithTimeAndCountsWholeUnits)
{
    struct Case {
        std::int64_t now, start, end, amount;
        double share;
        std::int64_t done;
        double doneShare, next;
    };
    // Half of 3 units is 1.5: one is done, a share of 1/3, and the next stands at 0.5. Times
    // before the start or after the end are held to 0 and 1, and a span of no length counts as
    // over. The last case guards the rounding: 0.29 * 100 is a little under 29 in floating point
    // and would be cut to 28.
    for (const auto& [now, start, end, amount, share, done, doneShare, next] :
         {Case{60, 0, 150, 0, 0.4, 0, 1, 0}, Case{50, 0, 100, 3, 0.5, 1, 1.0 / 3, 0.5}, Case{-5, 0, 100, 80, 0, 0, 0, 0},
          Case{500, 0, 100, 80, 1, 80, 1, 0}, Case{7, 7, 7, 80, 1, 80, 1, 0}, Case{29, 0, 100, 100, 0.29, 29, 0.29, 0}}) {
        const Progress progress = progressAt(now, start, end, amount);
        EXPECT_DOUBLE_EQ(progress.share, share);
        EXPECT_EQ(progress.done, done);
        EXPECT_DOUBLE_EQ(progress.doneShare, doneShare);
        EXPECT_DOUBLE_EQ(progress.next, next);
    }
}

TEST_F(MarchManagerTest, ListsTheArmiesRightAfterTheLogin)
{
    // Queued before enter, because the test never asks for the list itself: the client has to
    // fetch it on its own after the login.
    server.reply(5, 8, {{"result", 0}, {"army", {Record::array({armyRow(7, now(), now() + 900)}), none, none}}});
    enter({}, {{"armyNum", 1}});
    tap("Image_armies");
    step(500ms);
    EXPECT_TRUE(shows("Stack_army"));
}

TEST_F(MarchManagerTest, AnItemShortensTheWay)
{
    enter({}, {{"items", {22302, 2}}});
    // Four seconds leave room for entering the list. At the moment 60 of 150 seconds are gone,
    // which gives 40 percent and 01:30 left.
    const std::int64_t moment = now() + 4;
    open(Record::array({armyRow(7, moment - 60, moment + 90)}));
    reach(moment);
    look("armies");
    EXPECT_EQ(text("Label_time"), vq::lang::getStrByID(1507) + " 01:30");
    EXPECT_DOUBLE_EQ(percent("ProgressBar_time"), 40);

    // The new end cuts the whole way to 60 + 50 = 110 seconds. Five seconds after the moment 45
    // are left, hence 00:45.
    server.reply(14, 1, {{"result", 0}, {"time", moment + 50}});
    tap("Button_4");
    step(300ms);
    look("army speed-up");
    const auto useFirst = [this] {
        tap(dynamic_cast<ListView*>(find("ListView_items"))->item(0)->get("Button_use").centre());
        settle();
    };
    useFirst();
    EXPECT_EQ(server.lastOperation(), R"({"channel":14,"type":1,"sid":22302,"gold":0,"param":7})"_json);
    EXPECT_EQ(player.getItemNum(22302), 1);
    reach(moment + 5);
    EXPECT_EQ(text("Label_countdown"), "00:45");
    EXPECT_DOUBLE_EQ(player.marchMgr->getArmy(7)->totalTime, 110);

    server.reply(14, 1, {{"result", 0}});                   // an answer without a time changes nothing
    useFirst();
    EXPECT_EQ(player.marchMgr->getArmy(7)->tEnd, moment + 50);

    // The army is now due at once, so the window has to close by itself before another tap can
    // spend anything.
    server.reply(14, 1, {{"result", 0}, {"time", now()}});
    useFirst();
    EXPECT_FALSE(isOpen<UI_armySpeedItem>()) << "it would take a second payment";
    server.reply(5, 8, {{"result", 0}, {"army", {none, none, none}}});
    player.marchMgr->requestList();
    settle();
    EXPECT_TRUE(shows("Panel_empty"));
    look("no armies");
}

TEST_F(MarchManagerTest, ADoubleTapSpendsNothing)
{
    enter({}, {{"items", {22302, 2}}});
    open(Record::array({armyRow(7, now() - 60, now() + 90)}));
    reach(now() + 1);
    const Vec place = find("Button_4")->centre();
    tap(place);                                             // which takes 0.1 s
    // Sent straight to the app, without the time a tap takes, so the second touch lands while the
    // speed-up window has only just opened.
    app->touch(0, TouchPhase::began, place);
    app->touch(0, TouchPhase::ended, place);
    settle();
    EXPECT_TRUE(isOpen<UI_armySpeedItem>());
    EXPECT_TRUE(server.operations().empty());
    // The same place does send an operation half a second later. This proves that the early touch
    // met a live button and was ignored, not that it missed.
    step(500ms);
    tap(place);
    settle();
    EXPECT_FALSE(server.operations().empty());
}

TEST_F(MarchManagerTest, CallingBackAMarchCostsAnItemOrItsPrice)
{
    enter({}, {{"items", none}, {"gold", 99}});
    open(Record::array({armyRow(7, now(), now() + 600)}));
    tap("Button_1");
    step(300ms);
    // No item and 99 gold against a price of 100, so nothing may be sent.
    tap("Button_use");
    EXPECT_TRUE(server.operations().empty());
    game.curScene->removeAllModalUI();

    player.setResource("gold", 100);
    const auto callBack = [this] {
        tap("Stack_army/Button_1");
        step(300ms);
        tap("Button_use");
        settle();
    };
    // The answer brings the army's new row. The map must take it over, which the count of army 7
    // checks below.
    server.reply(6, 4, {{"result", 0}, {"army", armyRow(7, now(), now() + 5, {{"13", 2}})}});
    callBack();
    EXPECT_EQ(server.operations().front(), R"({"channel":6,"type":4,"id":7,"gold":100,"sid":23251})"_json);
    EXPECT_EQ(player.getResource("gold"), 0);
    EXPECT_FALSE(isOpen<UI_marchManagerUI>());
    EXPECT_EQ(map().state().armies().count(7), 1u);

    // The first recall used up the gold, so it is filled again. A refusal must leave all 100 and
    // keep the list open.
    player.setResource("gold", 100);
    open(Record::array({armyRow(8, now(), now() + 600)}));
    server.reply(6, 4, {{"result", 3}});
    callBack();
    EXPECT_EQ(player.getResource("gold"), 100);
    EXPECT_TRUE(isOpen<UI_marchManagerUI>());
}

TEST_F(MarchManagerTest, ACampComesHomeForNothing)
{
    enter({}, {{"items", {23251, 1}}});
    // Start and end are the same, so there is no way to show and the time panel stays hidden.
    open(Record::array({armyRow(7, now(), now(), {{"4", 100}, {"5", 400}, {"9", 1}})}));
    EXPECT_FALSE(shows("Panel_time"));
    tap("Button_1");
    tap("Button_ok");
    settle();
    EXPECT_EQ(server.operations().front(), R"({"channel":6,"type":4,"id":7,"gold":0,"sid":0})"_json);
    // The item was at hand but a camp needs none, so both the order and the stock must show it
    // unused.
    EXPECT_EQ(player.getItemNum(23251), 1);
}

TEST_F(MarchManagerTest, ARallyWaitsAndThenLeaves)
{
    enter();
    const std::int64_t moment = now() + 4;
    // The wait runs from moment - 300 to the departure, and the march of 600 seconds starts only
    // then. With a departure at moment + 600 the bar stands at 300 of 900 seconds, 33.3 percent,
    // with 10:00 left.
    const auto rally = [&](std::int64_t leaves) { return armyRow(7, leaves, leaves + 600, {{"13", 6}, {"24", moment - 300}}); };
    open(Record::array({rally(moment + 600)}));
    reach(moment);
    look("rally waits");
    EXPECT_EQ(text("Label_time"), vq::lang::getStrByID(1507) + " 10:00");
    EXPECT_NEAR(percent("ProgressBar_time"), 33.3, 0.1);
    EXPECT_THAT(text("Label_place"), testing::HasSubstr("Stormhold X:100 Y:400"));
    EXPECT_EQ(buttons(), vq::lang::getStrByID(2412) + " - " + vq::lang::getStrByID(1223) + " - ");

    server.hold();                                          // the second question finds the first one on its way
    for (int i = 0; i < 2; ++i) {
        tap("Stack_army/Button_1");
        step(300ms);
        tap("Button_ok");
        step(300ms);
    }
    server.release();
    settle();
    // Both questions were confirmed while the answer was held back, yet only one order may go out.
    EXPECT_EQ(std::ranges::count(server.operations(), R"({"channel":6,"type":10,"id":7})"_json), 1);

    server.reply(5, 8, {{"result", 0}, {"army", {{rally(now() + 3)}, none, none}}});
    player.marchMgr->requestList();
    settle();
    // With the earlier requests dropped, the one found after 7 seconds can only come from the
    // departure 3 seconds from now.
    server.forget();
    step(7s);
    EXPECT_EQ(server.lastOperation(), R"({"channel":5,"type":8})"_json);
    EXPECT_EQ(text("Label_place"), vq::format(vq::lang::getStrByID(5102), 130, 440));
}

TEST_F(MarchManagerTest, EnemiesStandUnderEveryArmyTheyMeetAndLateOnesAreAtTheirTarget)
{
    enter();
    // Army 1 ends at now, so it is overdue by the time the list is open. Army 2 has just set out,
    // and the enemy row comes in the third group.
    open(Record::array({armyRow(1, now() - 90, now(), {{"13", 3}, {"11", 6}, {"25", 3}}), armyRow(2, now(), now() + 90)}),
         Record::array({armyRow(9, now(), now() + 60, {{"1", 70}})}));
    look("armies in danger");
    const auto& cards = dynamic_cast<ListView*>(find("ListView_armies"))->items();
    // One enemy row, two cards: it is listed under each of them.
    for (const Ref<Node>& card : cards) EXPECT_EQ(card->get("Stack_enemies").children().size(), 1u);
    const std::string arrives = vq::lang::getStrByID(5281);         // in a minute, less the opening
    EXPECT_THAT(text("Stack_army/Label_time"), testing::AnyOf(arrives + " 01:00", arrives + " 00:59"));
    tap(cards.front()->get("Button_3").centre());           // of the one that should be there by now
    step(1s);
    // An overdue army is shown at its target and not beyond it, so the map stops at x 130.
    EXPECT_EQ(map().getCurPosition().x, 130);
    EXPECT_FALSE(isOpen<UI_marchManagerUI>());
    EXPECT_EQ(text("Label_number"), "2");
}

TEST_F(MarchManagerTest, AFieldTellsWhatItsArmyHasGathered)
{
    struct Case {
        int field;
        std::int64_t amount, load;
        const char *gathered, *left;
        double bar, next;
    };
    // Both cases are read halfway. The first army could carry 120 but the field holds 80, so 40
    // are gathered and 40 left. In the second, a load of 1500 is enough for 3 units: 1.5 are done,
    // shown as 1/3, with 19 of 20 left and the next unit at 50 percent.
    for (const auto& [field, amount, load, gathered, left, bar, next] :
         {Case{1, 80, 120, "40/80", "40", 50, -1}, Case{6, 20, 1500, "1/3", "19", 100.0 / 3, 50}}) {
        // Entering the map and two taps take time, hence 20 seconds of lead.
        const std::int64_t moment = now() + 20;
        enter({{"pool", {{field, amount, 99, 401}}},
               {"army", {armyRow(7, moment - 50, moment + 50, with(gathers, {{"8", load}, {"11", field}}))}}});
        tapTile(99, 401);
        tap("Image_slot1");
        reach(moment);
        look("field " + std::to_string(field));
        EXPECT_EQ(text("Label_gathered"), gathered);
        EXPECT_EQ(text("Label_amount"), left);
        EXPECT_DOUBLE_EQ(percent("ProgressBar_gathered"), bar);
        EXPECT_DOUBLE_EQ(percent("ProgressBar_next"), next);
        stop();
    }
}

TEST_F(MarchManagerTest, ATapShowsWhoIsBoundForTheTile)
{
    enter();
    const auto asked = [this] {
        return std::ranges::count_if(server.posts(), [](const GameServer::Post& post) {
            return post.command == "action/world" && post.fields.at("type") == "3";
        });
    };
    const auto tapWith = [&](int x, const Record& armies) {
        server.replyCommand("action/world", {{"result", 0}, {"army", armies}});
        // Earlier posts are dropped before the tap, so asked counts the questions of this tap
        // alone.
        server.forget();
        tapTile(x, 399);
    };
    tapWith(101, Record::array({armyRow(50, now(), now() + 900, {{"1", 70}})}));
    EXPECT_EQ(asked(), 1);
    EXPECT_EQ(map().state().armies().count(50), 1u);
    server.replyCommand("action/world", {{"result", 0}});
    tapWith(99, none);
    // The answer for this tile names no army, and the one put on the map by the tap before must be
    // gone.
    EXPECT_TRUE(map().state().armies().empty());
    show(101, 399, "Greenvale");
    tapWith(101, none);
    EXPECT_EQ(asked(), 0);
}

TEST_F(MarchManagerTest, AnOpenFieldFollowsItsOccupier)
{
    enter({{"pool", {{1, 900, 99, 401}}}});
    tapTile(99, 401);
    const Ref<SourceDialog> opened = SourceDialog::create(map().tileInfo);
    map().addModalUI(opened);
    map().sourceUIHelper->openSourceUI(opened);
    step(300ms);
    look("field free");
    const auto occupy = [this](const Record& armies) {
        server.replyCommand("action/world", {{"result", 0}, {"army", armies}});
        map().conflictManager->request({99, 401}, true);
        settle();
        // The dialog is looked up afresh after each answer, so this holds whether it was changed
        // or replaced.
        return game.curScene->findUI<SourceDialog>()->getType();
    };
    const Record gunnar = {{"1", 70}, {"12", 8}, {"18", "FANG"}, {"22", "Gunnar"}, {"23", 4}, {"11", 1}};
    EXPECT_EQ(occupy(Record::array({armyRow(8, now(), now() + 900, with(gathers, gunnar))})), globalData::ARMY_BELONG::ENEMY);
    look("field of an enemy");
    EXPECT_THAT(text("Label_occupier"), testing::HasSubstr("FANG"));
    EXPECT_EQ(occupy(Record::array({armyRow(7, now(), now() + 900, with(gathers, {{"11", 1}}))})), globalData::ARMY_BELONG::ME);
    EXPECT_EQ(occupy(none), globalData::ARMY_BELONG::NONE);
    // After three changes of occupier there is still one modal window: the dialogs do not pile up.
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
}
