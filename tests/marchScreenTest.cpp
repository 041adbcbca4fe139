/*
 * Tests the way from choosing soldiers to the order that leaves for the server. SoldierChoice is
 * checked alone first; then the screens are opened from the map or through openMarchUI, filled by
 * Button_all or by typing, and sent with Button_march. The tests compare the operation with the
 * exact fields expected, and the city's army before and after. Most forget earlier traffic first,
 * since an empty list of operations is how they prove that nothing was sent. The last test plays
 * one march through to its return.
 */
#include "kingdomMapTest.h"

#include "dataMgr/hero.h"
#include "dataMgr/soldierManager.h"
#include "playerData/marchRules.h"
#include "ui/bigMap/popmenuMap.h"
#include "ui/march/capturedHero.h"
#include "ui/bigMap/popmenuMap.h"
#include "ui/march/march.h"
#include "ui/march/rally.h"

using globalData::MARCH_TYPE;

namespace {

class MarchScreenTest : public KingdomMapTest
{
protected:
    // Castle 1 sends 1000 soldiers at a time; no bonuses.
    void enterWith(const Record& soldiers, const Record& tiles = Record::object())
    {
        enter(tiles, {{"build_in", {{1001, 1, 2}, {1013, 1, 3}}}, {"branch", soldiers}, {"branchH", {0, 0, 0, 0}}, {"vip", {0, 0, 0, 0}}});
        // Entering the map has its own traffic, which would spoil the checks for an empty list of
        // operations.
        server.forget();
    }
    // Goes past the tile menu, so a purpose can be tried on a target without a matching object on
    // the map.
    Ref<UI> open(const MarchTarget& target, MARCH_TYPE type, const MarchExtra& extra = {})
    {
        UI_march::openMarchUI(*map().popmenu, target, type, extra);
        step(500ms);
        return game.curScene->topUI(UI::Type::normal);
    }
};

}  // namespace

TEST(SoldierChoiceTest, OthersGiveWayWhenTheMarchIsFull)
{
    struct Case {
        SoldierCounts there;
        std::vector<std::pair<int, std::int64_t>> choices;
        SoldierCounts chosen;
    };
    // Room is 1000. Choosing 800 after 600 leaves 200 for the first type. With 300, 300 and 400
    // chosen, 500 of the fourth halve the others to 150, 150 and 200. In the third case halving
    // and rounding down gives 167, 166 and 166, and the one place left goes to the first. Numbers
    // beyond those present are cut to 800, and negative ones to 0.
    for (const auto& [there, choices, expected] :
         {Case{{600, 800, 0, 0}, {{1, 600}, {2, 800}}, {200, 800, 0, 0}},
          Case{{300, 300, 400, 800}, {{1, 300}, {2, 300}, {3, 400}, {4, 500}}, {150, 150, 200, 500}},
          Case{{334, 333, 333, 500}, {{1, 334}, {2, 333}, {3, 333}, {4, 500}}, {168, 166, 166, 500}},
          Case{{800, 0, 0, 9}, {{1, 5000}, {4, -3}, {2, 1}}, {800, 0, 0, 0}}}) {
        SoldierChoice choice(Army(there), 1000);
        for (const auto& [type, number] : choices) choice.choose(type, number);
        EXPECT_EQ(choice.army().getCounts(), expected);
    }
    SoldierChoice everybody(Army({600, 800, 50, 0}), 1000);
    // Types are filled in order: 600 of the first, then only 400 of the 800, and nothing for the
    // third.
    everybody.chooseAll();
    EXPECT_EQ(everybody.army().getCounts(), (SoldierCounts{600, 400, 0, 0}));
}

TEST_F(MarchScreenTest, GathersWithEverybodyWhoFits)
{
    enterWith({600, 800, 0, 0}, {{"pool", {{1, 24000, 130, 440}}}});
    show(130, 440);
    tapTile(130, 440);
    tap("Image_slot5");
    step(500ms);
    look("march empty");
    tap("Button_all");
    look("march all");
    EXPECT_EQ(text("Label_total"), "1000/1000");
    EXPECT_EQ(text("Label_load"), "6000");
    // From 100,400 the target lies 30 and 40 tiles away, 50 in a straight line, so the march takes
    // a minute for each tile.
    EXPECT_EQ(text("Label_time"), "50:00");
    server.forget();
    tap("Button_march");
    settle();
    // An assertion and not an expectation, because the next lines index both operations. The march
    // comes first, then the request for the new list of armies.
    ASSERT_EQ(server.operations().size(), 2u);
    EXPECT_EQ(server.operations()[0], R"({"channel":6,"type":3,"hero":1,"in":600,"an":400,"ca":0,"app":0,"x":130,"y":440})"_json);
    EXPECT_EQ(server.operations()[1], R"({"channel":5,"type":8})"_json);
    // The 600 and 400 sent are taken from the city at once, leaving 0 of the first type and 400 of
    // the second.
    EXPECT_EQ(player.soldierManager->getCityArmy().getCounts(), (SoldierCounts{0, 400, 0, 0}));
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
    EXPECT_EQ(map().state().armies().size(), 1u);
    show(100, 400);
    look("march leaves");
}

TEST_F(MarchScreenTest, ARefusedMarchKeepsItsSoldiers)
{
    enterWith({600, 800, 0, 0});
    open({130, 440, 0}, MARCH_TYPE::ATTACK_CITY);
    tap("Button_march");                                    // nobody chosen
    EXPECT_TRUE(server.operations().empty());
    // Clears the message about the empty march, which would otherwise cover Button_all.
    tap("ImageView_btn");
    tap("Button_all");
    server.reply(6, 3, {{"result", 3}});
    tap("Button_march");
    settle();
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
    // Despite the order sent, the refusal leaves the city with all its 600 and 800.
    EXPECT_EQ(player.soldierManager->getCityArmy().getCounts(), (SoldierCounts{600, 800, 0, 0}));
}

TEST_F(MarchScreenTest, EachPurposeHasItsOrder)
{
    struct Case {
        MARCH_TYPE type;
        MarchTarget target;
        MarchExtra extra;
        Record fields;
    };
    enterWith({600, 800, 0, 0});
    for (const auto& [type, target, extra, fields] : {
             Case{MARCH_TYPE::ATTACK_FORTRESS, {255, 511, 0}, {}, {{"type", 13}, {"param", -1}, {"hero", 1}}},
             Case{MARCH_TYPE::RALLY_FORTRESS, {255, 511, 0}, {.rallyTime = 4}, {{"type", 13}, {"param", 4}, {"hero", 1}}},
             Case{MARCH_TYPE::RALLY_CITY, {99, 401, 0}, {.rallyTime = 0}, {{"type", 7}, {"param", 0}, {"hero", 1}}},
             Case{MARCH_TYPE::OCCUPY_EMPTY, {99, 401, 0}, {}, {{"type", 2}, {"hero", 1}}},
             Case{MARCH_TYPE::REINFORCE, {99, 401, 1}, {.maxNumber = 100}, {{"type", 6}, {"id", 0}, {"k", 1}}},
             Case{MARCH_TYPE::DONATE, {99, 401, 1}, {.armyID = 5}, {{"type", 6}, {"id", 5}, {"k", 1}}}}) {
        // The refusal also keeps the soldiers at home, so each case starts with the same 600 and
        // 800.
        server.reply(6, static_cast<int>(vq::num(fields, "type")), {{"result", 99}});       // refused without a word
        open(target, type, extra);
        tap("Button_all");
        server.forget();
        tap("Button_march");
        settle();
        Record expected = {{"channel", 6}, {"x", target.x}, {"y", target.y}, {"ca", 0}, {"app", 0}};
        // The limit of 100 is used up by the first type alone. Without it the room of 1000 takes
        // 600 and 400.
        expected["in"] = extra.maxNumber == 100 ? 100 : 600;
        expected["an"] = extra.maxNumber == 100 ? 0 : 400;
        // The fields of the case are laid over the common ones. The two orders of type 6 name no
        // hero, so an extra hero field would fail the comparison.
        expected.update(fields);
        EXPECT_EQ(server.lastOperation(), expected);
    }
    open({99, 401, 3}, MARCH_TYPE::ATTACK_CITY);            // another kingdom
    tap("Button_all");
    // There is no way to another kingdom: a text stands in place of the time, and the march button
    // sends nothing.
    EXPECT_EQ(text("Label_time"), vq::lang::getStrByID(5517));
    server.forget();
    tap("Button_march");
    EXPECT_TRUE(server.operations().empty());
}

TEST_F(MarchScreenTest, AsksWhetherTheHeroStaysAtHome)
{
    enterWith({100, 0, 0, 0});
    server.reply(6, 3, {{"result", 3}});
    open({99, 401, 0}, MARCH_TYPE::ATTACK_CITY);
    tap("Label_number");
    while (!TextInput::current()->text().empty()) TextInput::current()->erase();
    // The field is emptied first, or the digits would be added to the number already there.
    type("40");
    tap("Button_march");
    EXPECT_EQ(text("Label_total"), "40/1000");
    look("march without hero");
    EXPECT_TRUE(server.operations().empty());
    // Button_all takes the hero along, but a number typed by hand does not. So the march waits for
    // this answer, and the order then has no hero field at all.
    tap("Button_alone");
    settle();
    EXPECT_FALSE(server.lastOperation().contains("hero"));
    EXPECT_EQ(server.lastOperation()["in"], 40);
}

TEST_F(MarchScreenTest, ScoutsCostSilver)
{
    enterWith({10, 0, 0, 0}, {{"city", {{900, "Mara", 106, 392, 0, 0, "", 1, 1, "1", 0, 0, 0, 3, 0, 0, 0, 1, 0}}}});
    const auto openScout = [this] {
        show(106, 392);
        tapTile(106, 392);
        tap("Image_slot2");
        step(300ms);
    };
    // One silver short of the price of 1000, to test the edge itself.
    player.setResource("silver", 999);
    openScout();
    look("scout");
    // The city is 6 and 8 tiles away, 10 in a straight line: scouts need a second for each tile.
    EXPECT_EQ(text("Label_time"), "00:10");
    tap("Button_scout");
    EXPECT_THAT(text("Label_desc"), testing::HasSubstr("1000"));
    EXPECT_TRUE(server.operations().empty());
    // Closes only the message. The scout window stays open, so the next tap can try again with
    // enough silver.
    tap("ImageView_btn");
    player.setResource("silver", 1000);
    tap("Button_scout");
    settle();
    ASSERT_FALSE(server.operations().empty());
    EXPECT_EQ(server.operations().front(), R"({"channel":6,"type":8,"x":106,"y":392})"_json);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);
}

TEST_F(MarchScreenTest, ARallyWaitsAsLongAsItsLeaderSays)
{
    enterWith({600, 800, 0, 0});
    map().addModalUI(make<UI_rally>(MarchTarget(99, 401, 0)));
    step(300ms);
    look("rally");
    tap("Image_row4");
    tap("Button_set");
    step(300ms);
    tap("Button_all");
    tap("Button_march");
    settle();
    ASSERT_FALSE(server.operations().empty());
    // The row chosen in the rally window has to survive the change to the march screen and end up
    // in the order.
    EXPECT_EQ(server.operations().front()["param"], 4);
}

TEST_F(MarchScreenTest, ShowsTheCaptivesOfALord)
{
    enterWith({1, 0, 0, 0});
    TileInfo city;
    // The window needs no map tile, just an object with its kind, id and name. The captives come
    // from the server's answer.
    city.objInfo = std::make_shared<MapObject>(MapObject{.type = MapObject::CITY, .id = 900, .name = "Mara"});
    server.replyCommand("action/world", {{"result", 0}, {"impri", {{"Bors", "Osric", "IRON"}, {"Elyan", "Petra", ""}}}});
    map().addModalUI(make<UI_capturedHero>(city));
    settle();
    step(300ms);
    look("captured heroes");
    // The path finds the last row, so this also shows that the second captive was listed.
    EXPECT_EQ(text("ListView_heroes/Label_hero"), "Elyan");
}

// The whole way on the stand-in server: out, gathering, home.
TEST_F(MarchScreenTest, AnArmyGathersAndComesHome)
{
    login({{"branchH", {0, 0, 0, 0}}});
    tap("Button_scene");
    ASSERT_TRUE(stepUntil([] { return kingdomMap::find() != nullptr; }));
    step(4s);
    look("kingdom peopled");
    tapTile(101, 399);
    tap("Image_slot5");
    step(500ms);
    tap("Button_all");
    tap("Button_march");
    settle();
    step(30s);
    look("march on its way");
    const auto army = map().state().armies().begin()->second.info;
    // Forgotten before the arrival, so the posts checked below were made on the way or after it.
    server.forget();
    while (now() <= army->tEnd + 3) step(1s);
    const auto posts = server.posts();
    // Once the end has passed, the map must ask the world about this very army, by its id in a
    // list of one.
    EXPECT_TRUE(std::ranges::any_of(posts, [&](const GameServer::Post& post) {
        return post.command == "action/world" && post.path == "kingdom1/" && post.fields.at("type") == "2"
               && post.fields.at("id") == "[" + std::to_string(army->id) + "]";
    }));
    tapTile(101, 399);
    look("march gathers");
    EXPECT_EQ(menu(), "12015 - - - 12016");
    tapTile(101, 399);
    const std::int64_t food = player.getResource("food");
    step(180s);
    EXPECT_GT(player.getResource("food"), food);
    EXPECT_TRUE(map().state().armies().empty());
    // An armyID of 0 means that the hero belongs to no army any more, so he came home with the
    // soldiers.
    EXPECT_EQ(player.hero->getBaseInfo().armyID, 0);
}
