// The mansion's advisers watch the city: their lamps, and the prime minister's list.
#include "clientTest.h"

#include "dataMgr/checkedPMTbl.h"
#include "dataMgr/mansionMgr/mansionMgr.h"
#include "dataMgr/postmanAndEnvoyMgr.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "scene/kingdomMap.h"
#include "ui/mansion/primeminister.h"
#include "ui/popmenu/popmenu.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"

using testing::ElementsAre;
using testing::IsEmpty;
using vq::lang::getStrByID;

namespace {

// One bit for each of 14 reminders, and a set bit means switched off. Reminder n has bit n - 1, so
// reminder 11 is 1 << 10 = 1024.
constexpr int allOff = 0x3fff;
// Clears a single bit of allOff: onlyOn(14) is 16383 - 8192 = 8191. Reminders count from 1; a 0
// would shift by -1.
constexpr int onlyOn(int reminder) { return allOff - (1 << (reminder - 1)); }

struct AdviserLamps : StateTest {
    static bool primeMinister() { return player.mansionMgr->primeMinisterMgr.isLight(); }
};

// Opens the prime minister's list over a city and works its rows by reminder number. The helpers
// look everything up anew on each call, because rows change their places while a test runs.
class PrimeMinister : public ClientTest
{
protected:
    // The fields must be complete before the login, which carries them. What was sent up to here
    // is forgotten, so a test that looks at the operations sees only what its own presses cause.
    void open(const Record& fields = Record::object())
    {
        login(fields);
        game.curScene->addUI(engine::make<UI_PrimeMinister>());
        step(400ms);
        server.forget();
    }
    engine::ListView& list() const { return dynamic_cast<engine::ListView&>(*find("ListView_content")); }
    // The picture of a row is the only thing that tells these tests which reminder it stands for.
    static std::string icon(int reminder) { return config.dirUI.common + reminderOf(reminder).icon; }
    // Compares the icon of each row with those of reminders 1 to 13. Items without an Image_icon
    // are passed over, and so the result can be shorter than the list.
    std::vector<int> order() const                  // the reminders of the rows, from the top
    {
        std::vector<int> numbers;
        for (const auto& row : list().items())
            for (int number = 1; number <= 13; ++number)
                if (row->find("Image_icon") && row->get<engine::Image>("Image_icon").path() == icon(number)) numbers.push_back(number);
        return numbers;
    }
    // The 1 skips the leading item of the list, which carries no reminder. With the order 3, 4, 6,
    // reminder 4 is at index 1 and so is item 2. The reminder must be in order(), or the index
    // points behind the last one found.
    engine::Node& row(int reminder) const
    {
        const std::vector<int> numbers = order();
        return *list().item(1 + static_cast<std::size_t>(std::ranges::find(numbers, reminder) - numbers.begin()));
    }
    engine::Button& button(int reminder) const { return row(reminder).get<engine::Button>("Button_act"); }
    // A row has two texts, and the visibility of Panel_running decides which of them the player
    // reads.
    std::string says(int reminder) const
    {
        engine::Node& shown = row(reminder);
        return shown.get<Label>(shown.get("Panel_running").visible() ? "Label_work" : "Label_txt").text();
    }
    // The glow is an extra child of the button, so a button with more children than a plain one
    // glows.
    bool glows(int reminder) const { return button(reminder).children().size() > buttonParts; }
    // A tap goes to a point of the screen, so the row has to be scrolled into view first and given
    // a moment to arrive. Its position is read only after that. The wait at the end leaves time
    // for the answer and for what the press opens or closes.
    void press(int reminder, const char* widget = "Button_act")
    {
        list().showItem(static_cast<std::size_t>(list().indexOf(&row(reminder))));
        step(50ms);
        tap(row(reminder).get(widget).centre());
        settle();
        step(700ms);
    }
    bool isOpen() const { return shows("ListView_content"); }

private:
    // Measured on a fresh button, so that glows() needs no fixed number.
    const std::size_t buttonParts = engine::make<engine::Button>()->children().size();
};

}  // namespace

// Each case leaves on just the reminder in question, so no other one can light the lamp. The pairs
// lie on both sides of a limit: jihadL 20 against 19, and 2599 traps against 2600.
TEST_F(AdviserLamps, FollowTheSwitchesAndTheCity)
{
    const Record noSoldiers = {0, 0, 0, 0}, soldiers = {100, 0, 0, 0};
    struct Case { int off; Record fields; bool lit; };
    const Case cases[] = {
        {0, {}, true},
        {allOff, {}, false},
        {onlyOn(14), {{"jihadL", 20}, {"branch", soldiers}}, true},
        {onlyOn(14), {{"jihadL", 19}, {"branch", soldiers}}, false},
        {onlyOn(14), {{"jihadL", 20}, {"branch", noSoldiers}}, false},
        {onlyOn(1), {{"heroS", 3}}, false},         // these two never light it
        {onlyOn(3), {}, false},
        {onlyOn(4), {{"branchH", {5, 0, 0, 0}}}, true},
        {onlyOn(4), {{"branchH", noSoldiers}}, false},
        {onlyOn(4), {{"branchH", noSoldiers}, {"build_out", Record::array()}}, true},
        {onlyOn(5), {}, false},
        {onlyOn(5), {{"task2", {0, 0, {{1, 5, 1800, 800, 20, 40, 111, {500, 500, 0, 0}}}, 0}}}, true},
        {onlyOn(13), {{"trap", {{10001, 2599}}}}, true},
        {onlyOn(13), {{"trap", {{10001, 2600}}}}, false},
    };
    for (const Case& each : cases) {
        // The {} in the table is a null Record. It becomes an empty object here, and the copy
        // leaves the table unchanged when the switches are added.
        Record fields = each.fields.is_null() ? Record::object() : each.fields;
        fields["userSys"] = each.off;
        login(fields);
        EXPECT_EQ(primeMinister(), each.lit) << fields;
        // The client ends after each case, so the next login starts without the last city.
        stop();
    }
}

TEST_F(AdviserLamps, TheKingBattleIsNewsUntilThePlayerWent)
{
    start();
    // The battle began a minute ago and lasts another hour, so only the castle's level and the
    // player's click can keep the lamp dark.
    server.reply(24, 1, {{"result", 0}, {"king", {now() - 60, now() + 3600}}});
    const auto castle = [](int level) { return Record{{"userSys", onlyOn(2)}, {"build_in", {{1001, level, 2}}}}; };
    login(castle(7));
    settle();
    EXPECT_FALSE(primeMinister());
    // Level 8 is the first that counts, and a heartbeat is enough to light the lamp; no new login
    // is needed.
    sendHeart({{"build_in", {{1001, 8, 2}}}});
    EXPECT_TRUE(primeMinister());
    player.mansionMgr->primeMinisterMgr.kingActivityClick();
    EXPECT_FALSE(primeMinister());
    // Setting up the player anew must not forget the click.
    player.init();
    EXPECT_TRUE(player.mansionMgr->primeMinisterMgr.getKingActivityIsClick()) << "until the client starts again";
}

// A switch changes at once and goes back when the server refuses it. Each replyOnce refuses a
// single request.
TEST_F(AdviserLamps, ARefusedSwitchGoesBack)
{
    login();
    server.replyOnce(22, 1, {{"result", 3}});
    player.checkedPMTbl->set(11, false);
    EXPECT_FALSE(player.checkedPMTbl->isOn(11));
    settle();
    EXPECT_TRUE(player.checkedPMTbl->isOn(11));
    server.replyOnce(22, 1, {{"result", 3}});
    player.checkedPMTbl->set(11, false);
    // The second request sends the whole set, 1024 + 2048 = 3072, and is accepted. The late
    // refusal of the first must therefore not switch 11 on again.
    player.checkedPMTbl->set(12, false);            // carries both
    settle();
    EXPECT_FALSE(player.checkedPMTbl->isOn(11) || player.checkedPMTbl->isOn(12));
    EXPECT_EQ(server.city().state()["userSys"], 1024 + 2048) << "for the next login";
}

TEST_F(PrimeMinister, WhatCanBeDoneNowIsOnTop)
{
    open({{"branchH", {0, 0, 0, 0}}, {"build_out", Record::array()}});
    look("reminders");
    // Reminder 2 has no row in this city.
    EXPECT_THAT(order(), ElementsAre(3, 4, 6, 7, 8, 9, 10, 11, 12, 13, 5, 1));
    EXPECT_TRUE(glows(3));
    EXPECT_FALSE(glows(4));
    EXPECT_EQ(says(10), vq::format(getStrByID(8180), 1400));
    // The list is longer than its window, so the lower rows need a picture of their own.
    list().showItem(10);
    step(50ms);
    look("remindersEnd");
}

TEST_F(PrimeMinister, ARowThatIsSwitchedOffGoesToTheEnd)
{
    // The 2 switches off reminder 2 from the start, which shows below that the other switches are
    // kept.
    open({{"userSys", 2}});
    const std::vector<int> before = order();
    press(11, "Image_checkBox");
    look("reminderOff");
    // Switching off asks first, and a refusal there sends nothing.
    tap("Button_cancel");
    step(300ms);
    EXPECT_THAT(server.operations(), IsEmpty());
    press(11, "Image_checkBox");
    tap("Button_ok");
    settle();
    // All switches travel in one number: 2 + 1024 = 1026.
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":22,"type":1,"param":1026})"_json));
    EXPECT_EQ(order().back(), 11);
    // Switching on again does not ask: one press sends the 2 that is left, and the row returns to
    // its old place.
    press(11, "Image_checkBox");
    EXPECT_EQ(server.lastOperation(), R"({"channel":22,"type":1,"param":2})"_json);
    EXPECT_EQ(order(), before);
}

TEST_F(PrimeMinister, RunningWorkCanBeSpedUpUntilItEnds)
{
    open();
    const std::vector<int> before = order();
    player.cdBox->start(CDTYPE::RESEARCH, 100);
    // Reminder 9 drops behind those that can be acted on, but stays above 5 and 1.
    EXPECT_THAT(order(), ElementsAre(3, 4, 6, 7, 8, 10, 11, 12, 13, 9, 5, 1));
    step(25s);
    // 25 of 100 seconds are a quarter; the tolerance allows for the time of the steps between.
    EXPECT_NEAR(row(9).get<engine::ProgressBar>("ProgressBar_countdown").percent(), 25, 2);
    look("reminderRuns");
    press(9);
    EXPECT_TRUE(shows("Panel_item"));
    look("reminderSpeedUp");
    // 25 + 80 seconds are more than the 100 the work takes, so it ends while the item panel is
    // open.
    step(80s);
    EXPECT_EQ(order(), before);
}

TEST_F(PrimeMinister, LeadsToTheWallUntilItIsFull)
{
    open({{"trap", {{10001, 2599}}}});
    sendHeart({{"trap", {{10001, 2600}}}});
    // At 2600 there is nothing left to do: the button goes and the row sinks below all others. One
    // trap less brings both back.
    EXPECT_FALSE(button(13).visible());
    EXPECT_THAT(order(), ElementsAre(3, 4, 6, 7, 8, 9, 10, 11, 12, 5, 1, 13));
    sendHeart({{"trap", {{10001, 2599}}}});
    press(13);
    look("reminderWall");
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(dynamic_cast<cityMap&>(*game.curScene).popmenu->show);
}

TEST_F(PrimeMinister, PointsAtAPlotWhereTheBuildingMayStand)
{
    open({{"build_out", Record::array()}});
    press(4);
    EXPECT_FALSE(isOpen());
    const auto& city = dynamic_cast<cityMap&>(*game.curScene);
    ASSERT_TRUE(city.guide);
    // The guide must stand over the plot that belongs to the type of building 1014.
    EXPECT_EQ(city.guide->position().x, city.getBlock(game.data.building.bySid(1014)->type)->place().centre.x);
}

TEST_F(PrimeMinister, StaysWhereNothingIsFound)
{
    open({{"heroS", 2}, {"task0", Record::array()}});
    // The answer succeeds, but the place 0, 0 stands for no field found.
    server.reply(6, 12, {{"result", 0}, {"x", 0}, {"y", 0}});
    for (const int reminder : {1, 10, 11}) {         // no prison, no field, no quest
        press(reminder);
        EXPECT_TRUE(isOpen()) << reminder;
    }
}

TEST_F(PrimeMinister, TheKingBattleConcernsGreatCastles)
{
    const Record greatCastle = {{"build_in", {{1001, 8, 2}}}};
    start();
    // This battle ended an hour ago, so the row has a text but no button.
    server.reply(24, 1, {{"result", 0}, {"king", {now() - 7200, now() - 3600}}});
    open(greatCastle);
    EXPECT_EQ(says(2), getStrByID(124300));
    EXPECT_FALSE(button(2).visible());
    server.reply(24, 1, {{"result", 0}, {"king", {now() + 20, now() + 3600}}});
    // The heartbeat follows the new reply, so the client can learn the new times from it.
    sendHeart({{"king", 2}});
    settle();
    step(1s);
    // About 19 of the 20 seconds are left. Only the tens are compared, since the exact second may
    // differ.
    EXPECT_THAT(says(2), testing::StartsWith(getStrByID(8191) + "00:1"));
    step(20s);
    look("reminderBattle");
    EXPECT_EQ(order().front(), 2);
    EXPECT_TRUE(glows(2));
    press(2);
    ASSERT_TRUE(stepUntil([] { return kingdomMap::find() != nullptr; }));
    step(1s);
    EXPECT_EQ(kingdomMap::find()->getCurPosition().y, 511);
    // Going there by the button counts as having looked.
    EXPECT_TRUE(player.mansionMgr->primeMinisterMgr.getKingActivityIsClick());
}

TEST_F(PrimeMinister, SendsTheSoldiersToTheNearestField)
{
    open();
    server.reply(6, 12, {{"result", 0}, {"x", 120}, {"y", 300}});
    press(10);
    // Other operations may be sent on the way to the map, so this one need only be among them.
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel":6,"type":12})"_json));
    ASSERT_TRUE(stepUntil([] { return kingdomMap::find() != nullptr; }));
    step(1s);
    look("reminderField");
    const auto& at = kingdomMap::find()->getCurPosition();
    EXPECT_EQ(std::pair(at.x, at.y), std::pair(120, 300));
}

TEST_F(PrimeMinister, WarsThatWereLookedAtAreNewsInTheNextSceneOnceTheyChange)
{
    login({{"league", 7}, {"leagueNum", {0, 2, 0, 0, 0, 0}}});
    sendHeart({{"leagueNum", {0, 2, 0, 0, 0, 0}}});
    const auto lit = [this] { return !find("Panel_unionEffect")->children().empty(); };
    EXPECT_TRUE(lit());
    tap("Button_union");
    EXPECT_FALSE(lit());
    // A change in the same scene stays dark after the player has looked; the next scene compares
    // again and lights up.
    sendHeart({{"leagueNum", {0, 1, 0, 0, 0, 0}}});
    EXPECT_FALSE(lit());
    engine::make<cityMap>(false)->enter();
    step(1s);
    EXPECT_TRUE(lit());
}
