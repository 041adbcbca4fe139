// A new lord plays the tutorial with nothing but its pointer and its buttons.
#include "clientTest.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/guide.h"
#include "dataMgr/soldierManager.h"
#include "obj/alliance/alliance.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/guideBattle.h"
#include "ui/cityInfo/cityInfo.h"
#include "ui/guide/guideUnion.h"
#include "ui/mansion/primeminister.h"
#include "ui/union/unionMain.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Plays the tutorial by the parts found on screen. playTo() repeats playOn(), which makes one
// tapOnce() and lets 100 ms pass; gifts and idle carry what was seen from one round to the next.
// The tests use it to reach a step, then disturb the game there and check that the tutorial still
// goes on.
class Tutorial : public ClientTest
{
protected:
    // Must come before any playing: it resets the server's city to that of a new lord, drops
    // setName from its state and logs in with the given fields on top.
    void welcome(const Record& fields = Record::object())
    {
        server.city().welcome();
        server.city().state().erase("setName");
        login(fields);
    }

    // One tap wherever the tutorial wants it. False: there is nothing to tap now.
    bool tapOnce()
    {
        if (shows("clouds")) return false;
        // Pop-ups and their buttons come before the pointer. The first part that shows gets the
        // tap and ends the round.
        for (const char* part : {"ImageView_btn", "Image_get", "Button_attack"}) {
            if (!shows(part)) continue;
            tap(part);
            return true;
        }
        // The target alone is not enough: the pointer has to show as well, or the tap would hit a
        // place that the tutorial is not pointing at.
        if (const Node* target = find("Panel_target"); target && shows("Panel_pointer")) {
            tap(target->centre());
            return true;
        }
        if (shows("Panel_tap")) tap(Vec{game.visibleSize.width / 2, game.visibleSize.height * 0.6});
        return shows("Panel_tap");
    }

    // 0 stands for no current step, so it can't be confused with a real row.
    int current() const { return player.guide->getCurStep().value_or(0); }

    // Plays on until that step; 0: to the end.
    bool playTo(int step)
    {
        // The limit of 4000 rounds turns a stuck tutorial into a failed test instead of an endless
        // one. With 0 the loop also ends when there is no current step, and the result then tells
        // whether the tutorial is really finished.
        for (int taps = 0; taps < 4000 && !player.guide->isFinished() && current() != step; ++taps) playOn();
        return step == 0 ? player.guide->isFinished() : current() == step;
    }

    // One tap and the moment after it. Where nothing leads on, the page is closed.
    void playOn()
    {
        constexpr int patience = 50;
        // Read before the tap, which may already move the tutorial on.
        const int before = player.guide->getLastStep().value_or(0);
        // A gift can stay on screen for several rounds. Comparing with the last entry counts it
        // once.
        if (shows("Image_get") && (gifts.empty() || gifts.back() != before)) gifts.push_back(before);
        idle = tapOnce() ? 0 : idle + 1;
        // After 51 rounds without a tap, about five seconds, it closes what is open. That is how
        // pages are left on which the tutorial shows no pointer.
        if (idle > patience) {
            for (const char* button : {"ImageView_close", "Image_close", "ImageView_back"})
                if (shows(button)) tap(button);
            idle = 0;
        }
        step(100ms);
    }

    // Reads the saved steps from the operations on channel 20, in the order sent. server.forget()
    // empties the list, so it covers only what came after that.
    std::vector<std::int64_t> savePoints() const
    {
        std::vector<std::int64_t> points;
        for (const Record& operation : server.operations())
            if (vq::num(operation, "channel") == 20) points.push_back(vq::num(operation, "sid"));
        return points;
    }

    bool sent(int channel, int type) const
    {
        return std::ranges::any_of(server.operations(), [&](const Record& each) { return vq::num(each, "channel") == channel && vq::num(each, "type") == type; });
    }

    std::vector<int> gifts;                         // the steps before them
    int idle = 0;                                   // taps that found nothing
};

}  // namespace

TEST_F(Tutorial, ThePrimeMinisterShowsTheWayToTheBuilder)
{
    constexpr int build = 2007;
    welcome();
    ASSERT_TRUE(playTo(build)) << current();
    // The page is opened while the city is waiting at this step, and the step is then announced
    // again so that the page hears of it, too.
    game.curScene->addUI(make<UI_PrimeMinister>());
    step(500ms);
    vq::sendMsg<MSG::GUIDE_STEP>(build);
    step(500ms);
    look("reminderTutorial");
    ASSERT_TRUE(shows("Panel_pointer"));
    tapOnce();
    step(500ms);
    EXPECT_FALSE(shows("Panel_reminder"));
    // The tap only closes the reminder and leads back; the step itself is still to be done.
    EXPECT_EQ(current(), build) << "the city leads on";
}

TEST_F(Tutorial, LeadsANewLordToTheEnd)
{
    welcome();
    server.forget();
    ASSERT_TRUE(playTo(0)) << current();
    EXPECT_EQ(gifts.size(), 8u);
    // ElementsAre wants exactly these in this order, so a step saved twice, skipped or out of
    // order fails.
    EXPECT_THAT(savePoints(), testing::ElementsAre(2001, 2017, 4002, 4006, 5001, 5007, 6001, 7001, 7014, 8008));
    std::vector<Record> orders;
    for (Record each : server.operations()) {
        // RID is removed because only the content of an order is compared. The loop therefore
        // works on copies and leaves the server's list as it was.
        each.erase("RID");
        const std::int64_t channel = vq::num(each, "channel");
        if (vq::num(each, "type") == 1 && (channel == 1 || channel == 5 || channel == 14)) orders.push_back(each);
    }
    EXPECT_THAT(orders, testing::ElementsAre(R"({"channel":1,"type":1,"index":1,"sid":1002})"_json, R"({"channel":1,"type":1,"index":11,"sid":1009})"_json,
                                             R"({"channel":5,"type":1,"branch":1,"num":100})"_json,
                                             R"({"channel":14,"type":1,"sid":22006,"gold":0,"param":4})"_json));
    settle();
    // The same 100 that the order on channel 5 asked for has to stand in the city at the end.
    EXPECT_EQ(player.soldierManager->getCityArmy().getSoldierTotalNumber(), 100);
    for (const char* part : {"Button_scene", "Panel_chat", "Image_head", "Image_unionHelp", "Panel_builder"}) EXPECT_TRUE(shows(part)) << part;
    look("tutorialOver");
}

// After a break the client knows what the server does and nothing else. So one break after each thing that the server has
// learned stands for all rows.
TEST_F(Tutorial, GoesOnAfterABreakAnywhere)
{
    welcome();
    // Starts out as null, so the first round already counts as something learned and causes a
    // break.
    Record known;
    int breaks = 0;
    for (int taps = 0; taps < 8000 && !player.guide->isFinished(); ++taps) {
        playOn();
        Record learned = server.city().state();
        for (const char* stock : {"silver", "food", "wood", "rock", "mine"}) learned.erase(stock);     // the fields go on growing
        if (learned == known) continue;
        // Lets what is under way finish before the client is stopped, so that the break falls
        // between two exchanges.
        settle();
        known = learned;
        stop();
        login();
        ++breaks;
    }
    EXPECT_TRUE(player.guide->isFinished()) << current();
    // Without this the test would also pass if no break ever happened.
    EXPECT_GT(breaks, 10);
    stop();
    login();
    EXPECT_TRUE(player.guide->isFinished());
}

TEST_F(Tutorial, StrandsNobody)
{
    welcome();
    ASSERT_TRUE(playTo(2006));
    tap("Button_scene");                            // away from the battlefield
    ASSERT_TRUE(playTo(2014)) << current();
    game.curScene->removeAllUI();                   // and out of the film
    // Leaving the film early lands on the same step as watching it to its end, see PlaysTheBattle.
    EXPECT_EQ(current(), 2017);
    ASSERT_TRUE(playTo(3005)) << current();
    tap("ImageView_back");
    ASSERT_TRUE(playTo(4005)) << current();
    // Refuses the first building order only. playTo(4012) below can succeed only if the tutorial
    // lets him order again.
    server.replyOnce(1, 1, {{"result", 5}});
    ASSERT_TRUE(playTo(4012)) << current();
    step(1s);
    tap(dynamic_cast<ListView*>(find("ListView_building"))->item(2)->centre());     // another building, which he can't build yet
    step(1s);
    // The pointer hides while he looks at something that it does not mean, instead of pointing at
    // the wrong place.
    EXPECT_FALSE(shows("Panel_pointer"));
    tap("ImageView_back");
    step(1s);
    tap("Button_shop");                             // the menu's other buttons work
    step(3s);
    tap("ImageView_back");
    ASSERT_TRUE(playTo(5007)) << current();
    // The same for the first training order; the 100 soldiers at the end show that a second one
    // was accepted.
    server.replyOnce(5, 1, {{"result", 5}});
    EXPECT_TRUE(playTo(0)) << current();
    settle();
    EXPECT_EQ(player.soldierManager->getCityArmy().getSoldierTotalNumber(), 100) << "a refused order ends nothing";
}

TEST_F(Tutorial, LetsALordChangeHisMindAboutReinforcements)
{
    welcome();
    ASSERT_TRUE(playTo(2008));
    step(500ms);
    look("guideReinforce");
    tap("Button_reinforce");
    ASSERT_TRUE(playTo(2009));
    step(500ms);
    tap("ImageView_back");
    step(500ms);
    // Opens the reinforcement page a second time, after he has left it once without sending
    // anything.
    tap("Button_reinforce");
    step(3s);
    EXPECT_TRUE(shows("Panel_pointer")) << "at the button of the new page";
    tap("ImageView_back");
    step(500ms);
    tap("Button_cancel");
    step(500ms);
    EXPECT_FALSE(shows("Button_reinforce"));
    // Only what follows counts for sent() below: after cancelling, no reinforcement may go out on
    // the way to step 2012.
    server.forget();
    EXPECT_TRUE(playTo(2012)) << current();
    EXPECT_FALSE(sent(6, 6));
}

TEST_F(Tutorial, TrainsWhatThePopUpSays)
{
    welcome();
    ASSERT_TRUE(playTo(5007));
    step(500ms);
    look("guideTrain");
    EXPECT_EQ(text("Panel_number/Label_number"), "100");
    stop();                                         // nothing has been ordered yet
    login();
    stepUntil([this] { return !shows("clouds"); });
    // 5001 was the last save point passed, so a new login goes on right behind it and not at 5007.
    EXPECT_EQ(current(), 5002);
    ASSERT_TRUE(playTo(5005));
    step(3s);
    tap("Panel_soldier2/ImageView_soldier");        // archers in place of the militia
    step(1s);
    look("guideTrainOthers");
    // Read before the tap, because the pop-up goes away with it. Archers may come in another
    // number than the militia's 100, so it is compared with the text and not with a constant.
    const std::string number = text("Panel_number/Label_number");
    tap("ImageView_train");
    settle();
    EXPECT_EQ(std::to_string(player.cdBox->getCDInfo(CDTYPE::BRANCH).number), number);
    EXPECT_EQ(current(), 5008);
}

TEST_F(Tutorial, OrdersOnceHoweverLongTheServerThinks)
{
    welcome();
    ASSERT_TRUE(playTo(5007));
    step(500ms);
    // From here the server's answers wait until release(), which gives the second tap time to fall
    // between order and answer.
    server.hold();
    // Kept from before the first tap, since the target may be gone when the second one hits the
    // same spot.
    const Vec pointed = find("Panel_target")->centre();
    for (int taps = 0; taps < 2; ++taps) {
        tap(pointed);
        step(3s);
    }
    // The step may move on only with the answer, not with the tap.
    EXPECT_EQ(current(), 5007);
    server.release();
    settle();
    EXPECT_EQ(current(), 5008);
    EXPECT_EQ(std::ranges::count_if(server.operations(), [](const Record& each) { return vq::num(each, "channel") == 5 && vq::num(each, "type") == 1; }), 1);
}

TEST_F(Tutorial, ResumesWhereBuildingsAndTrainingStand)
{
    // One login from saved fields to the step where the tutorial picks up. It forgets earlier
    // operations first, so sent() after it speaks of this login alone; the list can still be read
    // after stop().
    const auto resume = [this](const Record& fields) {
        server.forget();
        login(fields);
        stepUntil([this] { return !shows("clouds"); });
        settle();
        const int step = current();
        stop();
        return step;
    };
    Record user = {{"nAward", 0}, {"guide", 5007}};
    // No training is running, so there is nothing to order on channel 14. With branch_cd set
    // below, the step is the same but that order has to go out.
    EXPECT_EQ(resume(user), 6001);
    EXPECT_FALSE(sent(14, 1));
    user["branch_cd"] = {900, 900, 1, 100};
    EXPECT_EQ(resume(user), 6001);
    EXPECT_TRUE(sent(14, 1));
    user["guide"] = 5001;                                            // the order was accepted, its save point got lost
    EXPECT_EQ(resume(user), 6001);
    EXPECT_EQ(resume({{"nAward", 0}, {"guide", 2001}}), 4014);       // farm and barracks stand
    // 8008 is the last save point, so no step is left.
    EXPECT_EQ(resume({{"nAward", 0}, {"guide", 8008}}), 0);
}

TEST_F(Tutorial, PlaysTheBattle)
{
    welcome();
    ASSERT_TRUE(playTo(2004));
    // Looks up the scene anew on each call, because it changes when the battle ends. The cast
    // gives null for any other scene, which is why the assertion comes before the first use.
    const auto battle = [] { return dynamic_cast<GuideBattle*>(game.curScene.get()); };
    ASSERT_TRUE(battle());
    EXPECT_EQ(battle()->enemies().size() + battle()->allies().size(), 67u);
    EXPECT_EQ(battle()->trails().size(), 5u);
    ASSERT_TRUE(playTo(2012));
    // Sizes can't be negative, so a sum of 0 means that all three are empty.
    EXPECT_EQ(battle()->enemies().size() + battle()->allies().size() + battle()->trails().size(), 0u);
    step(2s);                                       // the column that was on its way stays away
    EXPECT_TRUE(battle()->allies().empty());
    ASSERT_TRUE(playTo(2014));
    // 12.5 s and then 0.6 s more: the film has to end between 12.5 and 13.1 seconds.
    step(12500ms);
    EXPECT_EQ(current(), 2014);
    step(600ms);
    EXPECT_EQ(current(), 2017);
}

TEST_F(Tutorial, RecommendsAlliancesAfterwards)
{
    const auto alliance = [](std::int64_t id, const char* name, int flags) -> Record {
        return {id, 1, 40, name, "Rowena", 3, "We sail at dawn, and nobody stays behind who can hold an oar", 900, 65000, 12, flags, 0, 1, 0};
    };
    login();
    tap("Image_freeGold_bg");
    look("joinOrFound");
    EXPECT_TRUE(shows("Button_create"));
    tap("ImageView_close");
    // 9007199254740993 is 2^53 + 1, the first whole number that a double can't hold. If the id
    // passed through one anywhere, it would come back as ...992 and the checks below would fail.
    server.reply(16, 55, {{"result", 0}, {"league", {alliance(9007199254740993, "Iron Oaks", 0), alliance(8, "Sea Wolves", 1)}}});
    server.reply(16, 2, {{"result", 0}, {"id", 9007199254740993}});
    game.curScene->addUI(make<UI_freeDiamond>());
    tap("Image_2");
    settle();
    look("recommended");
    server.forget();
    // Taken once, since the row may change after the first tap. Two taps on the spot must still
    // send one request.
    const Vec button = dynamic_cast<ListView*>(find("ListView_alliances"))->item(0)->get("Button_join").centre();
    tap(button);
    tap(button);
    settle();
    ASSERT_TRUE(sent(16, 2));
    // The request carries the id as a string, while the answers above have it as a number.
    EXPECT_EQ(std::ranges::count_if(server.operations(), [](const Record& each) { return vq::num(each, "type") == 2 && each["id"] == "9007199254740993"; }), 1);
    EXPECT_EQ(player.getAlliance()->getUnionID(), 9007199254740993);
}

// The alliance that the tutorial makes up, played by pointer and dialogues. Nothing of it reaches the server.
TEST_F(Tutorial, ShowsAnAllianceThatItMakesUp)
{
    const auto normalPages = [] { return game.curScene->countUI(UI::Type::normal); };
    const auto amount = [this] { return text("Label_amount"); };
    welcome();
    server.forget();
    ASSERT_TRUE(playTo(1006));
    EXPECT_EQ(text("Label_power") + " " + text("Label_number"), "65535 100");
    EXPECT_EQ(text("Label_gift"), vq::format(getStrByID(1826), 10));
    EXPECT_FALSE(shows("Badge_applicants") || shows("Badge_gift"));
    ASSERT_TRUE(playTo(3009));
    EXPECT_EQ(amount(), "100");
    ASSERT_TRUE(playTo(3012));
    EXPECT_EQ(amount(), "0");
    EXPECT_EQ(normalPages(), 3);
    ASSERT_TRUE(playTo(4001));
    EXPECT_EQ(normalPages(), 0);
    ASSERT_TRUE(playTo(6006));
    EXPECT_EQ(text("Panel_request/Label_name"), getStrByID(12607));
    ASSERT_TRUE(playTo(6007));
    EXPECT_FALSE(shows("Panel_request"));
    ASSERT_TRUE(playTo(7008));
    EXPECT_EQ(text("ListView_places/Label_name"), getStrByID(12609));       // the last row's
    // The list has the lord himself in its first row and the made-up member in its last.
    EXPECT_EQ(dynamic_cast<ListView*>(find("ListView_places"))->item(0)->get<Label>("Label_name").text(), player.getName());
    ASSERT_TRUE(playTo(7012));
    EXPECT_EQ(text("Label_total"), "100/100");
    settle();
    // Covers everything since forget() at the start, so no page of the made-up alliance may have
    // sent anything on these channels.
    for (const int channel : {6, 13, 16})
        for (const Record& each : server.operations()) EXPECT_NE(vq::num(each, "channel"), channel) << each;
}

TEST_F(Tutorial, LetsALordFoundAnAllianceOfHisOwn)
{
    const auto openAlliance = [this] {
        tap("ImageView_back");
        tap("Button_union");
        step(1s);
    };
    welcome();
    ASSERT_TRUE(playTo(1004));
    vq::sendMsg<MSG::GUIDE_STEP>(2002);             // the bars come early
    step(500ms);
    openAlliance();
    look("guideUnionCreate");
    ASSERT_TRUE(shows("Button_create"));
    tap("Button_tab2");                             // he rather joins
    step(1s);
    look("guideUnionJoin");
    EXPECT_FALSE(shows("Button_create"));
    // Changing to the other tab is no step of the tutorial, so it waits where it was.
    EXPECT_EQ(current(), 1004);
    tap("Button_join");
    step(1s);
    // The same power as in ShowsAnAllianceThatItMakesUp: joining leads into the made-up alliance.
    EXPECT_EQ(text("Label_power"), "65535");
    openAlliance();
    tap("Label_name");
    type("Oaks");
    tap("Button_create");
    settle();
    EXPECT_NE(player.getAlliance()->getUnionID(), 0);
    tap("Button_ok");
    step(1s);
    EXPECT_EQ(text("Panel_head/Label_name"), getStrByID(1261) + "Oaks");
    tap("Image_tile0");                             // his hall of war has the made-up rally, too
    step(1s);
    EXPECT_EQ(text("Panel_rally/Label_value1"), getStrByID(12610));
    for (int page = 0; page < 2; ++page) {
        tap("ImageView_back");
        step(1s);
    }
    ASSERT_TRUE(playTo(7005)) << current();
    // Opens the home page of his own alliance although the tutorial is at 7005. The tap on the
    // tile has to bring him to 7007 all the same.
    game.curScene->addUI(make<UI_unionMain>());
    step(1s);
    tap("Image_tile0");                             // ... and leads into it
    EXPECT_EQ(current(), 7007);
    EXPECT_TRUE(playTo(0)) << current();
}

// Today's rows lead past the founding page. With one that stops there, the pointer shows the way back.
TEST_F(Tutorial, PointsFromFoundingToJoining)
{
    std::string rows = engine::readFile("data/Guide.tab").value();
    // Finds the start of row 1006, so that row 1005 goes in right before it. If that row were
    // gone, insert would throw and the test would fail here.
    const std::size_t next = rows.find("1006\t");
    // The changed table must be in place before the login, so that the tutorial is played with it.
    ship("data/Guide.tab", rows.insert(next, "1005\t3\t1\t114203\t-1\t1\t1\t0\t1\t0\t0\t1\t-1\r\n"));
    welcome();
    ASSERT_TRUE(playTo(1004));
    tap("ImageView_back");
    game.curScene->addUI(make<UI_guideUnionCreate>());
    // Runs row 1004 again now that the founding page is open, which brings up the inserted row.
    player.guide->step(1004);
    step(500ms);
    ASSERT_TRUE(shows("Panel_pointer"));
    playOn();
    EXPECT_EQ(current(), 1006);
    EXPECT_TRUE(shows("Button_search"));
}

// Its home page has the buttons of a real one. They lead nowhere without an alliance, and back.
TEST_F(Tutorial, KeepsTheButtonsOfItsAlliance)
{
    welcome();
    ASSERT_TRUE(playTo(3003));
    for (const char* button : {"Button_mail", "Button_members", "Button_manage", "Image_gift", "Image_tile2", "Image_tile5"}) {
        step(500ms);
        tap(button);
        step(1s);
        settle();
        look(std::string("guideUnion") + button);
        // The two conditions must differ, so the pointer shows exactly when the home page is the
        // only one open. A button that opens a page hides it, one that opens nothing leaves it.
        EXPECT_NE(game.curScene->countUI(UI::Type::normal) == 1, !shows("Panel_pointer")) << button;
        if (game.curScene->countUI(UI::Type::normal) > 1) tap("ImageView_back");
        step(1s);
        // None of these buttons may move the tutorial on, and each round has to start from the
        // home page again.
        ASSERT_EQ(current(), 3003) << button;
    }
    EXPECT_TRUE(playTo(4001)) << current();
}
