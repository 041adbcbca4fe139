/*
 * Plays the kingdom map as a user would: it enters with given rows of cities, armies, pools and
 * bosses, moves the view, taps tiles and compares the menu each tile offers. What a tile allows
 * depends on its object, on the player's id and alliance, on the kingdom and on the time. Further
 * tests look at the requests the map sends and at how it copes when the news changes under an open
 * menu.
 */
#include "kingdomMapTest.h"

#include "dataMgr/activity/kingdomActivityMgr.h"
#include "obj/alliance/alliance.h"
#include "ui/bigMap/popmenuMap.h"

#include <thread>

using namespace engine;

namespace {

// A city row: id, name, place, alliance, kingdom.
Record cityAt(int x, int y, std::int64_t id = 900, const char* name = "Mara", std::int64_t alliance = 7, int kingdom = 1)
{
    // The values are read by position, so their order must stay. Without an alliance the id is 0
    // and the alliance's name empty.
    return {id, name, x, y, 0, alliance, alliance ? "IRON" : "", 5000, 12, "1002", 0, 0, 0, 9, 0, 0, 0, kingdom, 0};
}

Record gatherer(std::int64_t id, std::int64_t owner, int x, int y)
{
    // The fifth and sixth values are the tile on which the army stands. An owner of 10001 makes it
    // the player's own in the tests below.
    return {id, owner, 100, 400, x, y, 0, 4'000'000'000, 600, 2, "", 1, 0, 3, 10, 0, 0, 0, "", 0, 0, "1001", "Someone", 0, 0, 0, 0};
}

}  // namespace

TEST_F(KingdomMapTest, OpensOnTheOwnCityAndFollowsFingers)
{
    enter();
    look("kingdom start");
    EXPECT_EQ(text("Label_position"), "K:Stormhold X:100 Y:400");
    EXPECT_FALSE(shows("Image_arrow"));

    // One diamond to the right and up, from 100, 400 to 101, 399. The tap both opens the menu and
    // moves the view there.
    tap(middle() + Vec{153.6, 76.8});
    step(1s);
    EXPECT_EQ(text("Panel_content/Label_position"), "X:101 Y:399");
    EXPECT_EQ(map().getCurPosition().x, 101);
    // With a menu open, a tap elsewhere only closes it; the view must not move as well.
    tap(middle() + Vec{0, 200});
    step(1s);
    EXPECT_FALSE(shows("Panel_content"));
    EXPECT_EQ(map().getCurPosition().x, 101);

    const auto drag = [&](double way) {
        app->touch(0, TouchPhase::began, middle());
        app->touch(0, TouchPhase::moved, middle() + Vec{way, 0});
        app->touch(0, TouchPhase::ended, middle() + Vec{way, 0});
        step(1s);
    };
    // A way of 5 is a drag and opens nothing, while 4 still counts as a tap.
    drag(5);
    EXPECT_FALSE(shows("Panel_content"));
    drag(4);                                            // the drag left nothing darkened that would swallow it
    EXPECT_TRUE(shows("Panel_content"));
}

TEST_F(KingdomMapTest, AsksEveryKingdomInViewAtOnceAndBesideTheQueue)
{
    enter();
    tap("Panel_position");
    for (const auto& [field, value] : {std::pair("Label_kingdom", "Avalmere"), {"Label_x", "11"}, {"Label_y", "5"}}) {
        // The fields come filled with the present position, so they are emptied before typing.
        tap(field);
        while (!TextInput::current()->text().empty()) TextInput::current()->erase();
        type(value);
    }
    look("kingdom search");
    server.forget();
    // While no answer comes, a request that waited for an earlier one could never go out. All five
    // posts, four for tiles and the operation on channel 99, must therefore leave side by side.
    server.hold();
    tap("Button_go");
    vq::sendOperation(99, 1);
    stepUntil([this] {
        std::this_thread::sleep_for(2ms);               // nothing is answered: game time does not wait for the server
        return server.posts().size() >= 5;
    });
    const std::string rest = "&range=15&langID=1";
    // With a range of 15 around 11, 5 the view crosses two borders of kingdom 2. Each neighbour is
    // asked at its own nearest edge, x 511 or y 1023, and keeps the other coordinate.
    EXPECT_THAT(tileRequests(), testing::UnorderedElementsAre(
        "kingdom2/ type=1&x=11&y=5" + rest, "kingdom3/ type=1&x=11&y=1023" + rest,
        "kingdom1/ type=1&x=511&y=1023" + rest, "kingdom5/ type=1&x=511&y=5" + rest));
    EXPECT_EQ(server.lastOperation()["channel"], 99);
    server.release();
    look("kingdom corner");
}

TEST_F(KingdomMapTest, FindsTheWayHome)
{
    enter();
    show(130, 440);
    // 30 and 40 places away from 100, 400 make 50.
    EXPECT_EQ(text("Label_distance"), "50公里");
    show(100, 400, "Greenvale");
    EXPECT_FALSE(shows("Image_arrow"));                 // near by its numbers, whatever the kingdom
    show(130, 440, "Greenvale");
    look("kingdom abroad");
    // In another kingdom a fixed text takes the place of the distance.
    EXPECT_EQ(text("Label_distance"), vq::lang::getStrByID(12104));
    EXPECT_DOUBLE_EQ(dynamic_cast<Image*>(find("Image_arrow"))->position().x, 64);
    tap("Image_arrow");
    step(1s);
    EXPECT_EQ(text("Label_position"), "K:Stormhold X:100 Y:400");
    // The view is back at 100, 400, so with the city now at 130, 440 the distance is 50 again,
    // this time because the city moved.
    player.serverMgr->moveCity(130, 440, 0, true, false);
    step(100ms);
    EXPECT_EQ(text("Label_distance"), "50公里") << "the city has moved";
}

TEST_F(KingdomMapTest, OffersWhatTheTileAllows)
{
    const Record armies = {gatherer(31, 10001, 98, 396), gatherer(32, 70, 102, 396), gatherer(33, 10001, 102, 404), gatherer(34, 70, 98, 404)};
    // The city row {1, 2} is cut short; the rows beside it must show all the same.
    enter({{"city", {cityAt(100, 400, 10001, "Aldric", 0), cityAt(99, 401), {1, 2}}}, {"army", armies},
           {"pool", {{1, 900, 98, 396}, {2, 900, 102, 396}, {99, 900, 99, 399}}}, {"boss", {{1003, 400000, 101, 401, ""}, {77, 1, 101, 397, ""}}}});
    look("kingdom objects");
    struct Case {
        int x, y;
        const char* slots;
    };
    // Five slots from first to last by the id of their text: a hyphen is an empty slot, and
    // parentheses mark an option that is not available.
    for (const auto& [x, y, slots] : {
             Case{99, 401, "12004 12011 - 12012 12013"}, Case{100, 400, "12004 - 12005 - 12006"}, Case{98, 396, "12015 - - - 12016"},
             Case{102, 396, "12004 12011 - 12014 12013"}, Case{102, 404, "12004 - - - 12016"}, Case{98, 404, "12004 - 12011 - 12013"},
             Case{99, 399, "12014 - - - 12003"}, Case{101, 399, "12002 - - - 12003"}}) {
        // A tap moves the view, so each case starts from the same place again; the tap after the
        // check closes the menu.
        show(100, 400);
        tapTile(x, y);
        EXPECT_EQ(menu(), slots) << x << ", " << y;
        look("menu " + std::to_string(x) + " " + std::to_string(y));
        tapTile(100, 400);
    }
    tapTile(101, 401);                                  // a boss shows itself, not a menu
    EXPECT_FALSE(shows("Panel_content"));
    EXPECT_TRUE(shows("Label_life"));
    game.curScene->closeAllUI();

    // Empty tiles along the four borders of the kingdom: both options show, but neither is
    // available.
    for (const auto& [x, y] : {std::pair(0, 400), {511, 401}, {100, 1022}, {101, 1}}) {
        show(x, y);
        tapTile(x, y);
        EXPECT_EQ(menu(), "(12002) - - - (12003)") << x << ", " << y;
        tapTile(x, y);
    }
}

TEST_F(KingdomMapTest, AlliesAreToldByAllianceAndTheOwnCityByItsPlayer)
{
    // The first city bears the player's name but another id and stays a stranger's. The last
    // shares the alliance too, yet the id 10001 makes it the player's own before it counts as an
    // ally's.
    enter({{"city", {cityAt(99, 401, 900, "Aldric", 0), cityAt(100, 398, 901, "Mara", 7), cityAt(101, 401, 10001, "Aldric", 7)}}}, {{"league", 7}});
    const auto slotsAt = [&](int x, int y) {
        tapTile(x, y);
        const std::string slots = menu();
        tapTile(x, y);
        return slots;
    };
    EXPECT_EQ(slotsAt(99, 401), "12004 12011 - 12012 12013");
    EXPECT_EQ(slotsAt(100, 398), "12004 - 12008 - 12009");
    EXPECT_EQ(slotsAt(101, 401), "12004 - 12005 - 12006");
}

TEST_F(KingdomMapTest, CallsAnArmyBackAfterAQuestion)
{
    enter({{"pool", {{1, 900, 99, 401}}}, {"army", {gatherer(31, 10001, 99, 401)}}});
    server.reply(6, 4, {{"result", 0}});
    tapTile(99, 401);
    // Drops what entering and tapping have sent, so only the recall and what follows from it
    // remain.
    server.forget();
    tap("Image_slot5");
    tap("Button_ok");
    settle();
    const std::vector<Record> sent = server.operations();
    // Asserted and not merely expected, since the lines below index both entries.
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0], R"({"channel":6,"type":4,"id":31,"gold":0,"sid":0})"_json);
    EXPECT_EQ(sent[1], R"({"channel":5,"type":8})"_json);
}

TEST_F(KingdomMapTest, TheFortressOpensWithTheBattle)
{
    // The battle begins 60 seconds from now. The reply must stand before enter(), so that the
    // times are there when the map asks for them.
    server.reply(24, 1, {{"result", 0}, {"king", {now() + 60, now() + 3600}}});
    enter();
    show(255, 511);
    look("kingdom fortress");
    server.forget();
    // The fortress covers more than its own tile: taps on 254, 510 and on 255, 509 both lead to
    // 255, 511.
    tapTile(254, 510);
    EXPECT_EQ(text("Panel_content/Label_position"), "X:255 Y:511");
    EXPECT_EQ(menu(), "12014 (12011) (12012) (12013) 12017");
    tapTile(254, 510);
    step(61s);
    tapTile(255, 509);
    EXPECT_EQ(menu(), "12014 12011 12012 12013 12017");
    constexpr int events = 23;
    // Nothing but channel 23 was used in that minute, so the menu opened by the client's clock and
    // not by a new request for the times.
    for (const Record& operation : server.operations()) EXPECT_EQ(vq::num(operation, "channel"), events);
}

TEST_F(KingdomMapTest, ForeignKingdomsOfferMovesByTheWar)
{
    enter();
    const auto slotsIn = [&](const std::string& kingdom) {
        show(101, 399, kingdom);
        tapTile(101, 399);
        const std::string slots = menu();
        tapTile(101, 399);
        return slots;
    };
    EXPECT_EQ(slotsIn("Greenvale"), "(12002) - - - 12019");
    player.kingdomActivityMgr->takeEvent({{"result", 0}, {"serverID", 3}, {"time", now()}, {"cd", now() + 3600}});
    // The event names kingdom 3, which opens the move to Greenvale while Avalmere stays closed.
    EXPECT_EQ(slotsIn("Greenvale"), "12002 - - - 12019");
    EXPECT_EQ(slotsIn("Avalmere"), "(12002) - - - 12019");
    player.serverMgr->moveCity(100, 400, 3, true);      // the own city stands abroad
    EXPECT_EQ(slotsIn("Stormhold"), "12002 - - - (12019)");
}

TEST_F(KingdomMapTest, KeepsTheTappedTileWhenNewsReplacesIt)
{
    enter({{"city", {cityAt(99, 401)}}});
    tapTile(99, 401);
    // From now on the news holds no city at all, as if the tapped one had left.
    server.replyCommand("action/world", Record::object());
    step(13s);                                          // the city has gone meanwhile
    EXPECT_TRUE(map().state().objects().empty());
    // The open menu keeps its own hold on the object. It must not depend on the map's state, which
    // has just dropped it.
    EXPECT_EQ(map().tileInfo.objInfo->name, "Mara");
    tap("Image_slot5");
    EXPECT_FALSE(shows("Image_slot5/Label_text") && map().popmenu->isShow);
}
