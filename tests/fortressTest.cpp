/*
 * Plays through the windows around the fortress at 255, 511: its information, the list of titles
 * and the buttons for armies. A battle record built here goes both to the scripted server and into
 * enter(), so that the map and later answers agree. The windows are then opened by taps on the map
 * or added to the scene directly. What the player may do is judged from the king's id and from the
 * kingdom in which the player's city stands.
 */
#include "kingdomMapTest.h"

#include "playerData/titleBonuses.h"
#include "ui/bigMap/battle/fortress.h"
#include "ui/bigMap/battle/fortressInformation.h"
#include "ui/bigMap/battle/kingTitles.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

namespace {

class FortressTest : public KingdomMapTest
{
protected:
    // The battle ends an hour ahead, title 3003 is already borne by Gunnar, and the later time,
    // now() + 500, deliberately lies in the future.
    Record kingdomOf(std::int64_t king, const char* name) const
    {
        return {{"result", 0}, {"king", {now() - 60, now() + 3600, {7, "IRON", king, name, 1, 1, "1004", "", 9}, {"Thessaly", "IRON"}, 30002,
                                         {{3003, 30003, "Gunnar"}}, now() + 500, 7}}};
    }
    void openTitles(const Record& battle, const std::string& kingdom)
    {
        // The reply has to stand before the map is entered and the list opened, since either may
        // ask for the battle.
        server.reply(24, 1, battle);
        enter(battle);
        show(255, 511, kingdom);
        // The tap lands one tile off 255, 511 in both directions and still has to reach the
        // fortress.
        tapTile(254, 510);
        tap("Image_slot5");
        settle();
        step(500ms);
    }
    // Needs the title list to be open; row 0 is title 3002, row 1 is 3003.
    Node& row(std::size_t index) const { return *dynamic_cast<ListView*>(find("ListView_titles"))->item(index); }
    // Counts the world requests of type 11 since the last forget(). A world request without a type
    // would throw in at().
    auto questions() const
    {
        return std::ranges::count_if(server.posts(), [](const GameServer::Post& post) {
            return post.command == "action/world" && post.fields.at("type") == "11";
        });
    }
    TileInfo fortress() const { return {.position = {1, 1, 255, 511}, .fortress = true}; }
    bool enabled(const std::string& name) const { return dynamic_cast<Button&>(*find(name)).enabled(); }
};

}  // namespace

TEST_F(FortressTest, WritesTwoBonusesOnALine)
{
    start();
    // Values are hundredths of a percent: 250 gives +2.5%, 0 gives 0% without a sign, -100 gives
    // -1%. The separator stands between two bonuses, and the third starts a new line.
    const std::string text = titleBonuses({.attrs = {41, 42, 101}, .value = {250, 0, -100}}, "    ");
    EXPECT_THAT(text, testing::MatchesRegex("[^\n]+ \\+2\\.5%    [^\n]+ 0%\n[^\n]+ -1%"));
}

TEST_F(FortressTest, TheKingGrantsTitles)
{
    openTitles(kingdomOf(10001, "Aldric"), "");
    look("titles");
    EXPECT_TRUE(row(0).get("Image_grant").visible());
    EXPECT_FALSE(row(1).get("Image_grant").visible());          // Gunnar bears it
    server.reply(24, 2, {{"result", 0}, {"id", 20007}});
    // Clears the recorded requests but leaves the scripted replies in force, so the emptiness
    // checked below concerns the grant alone.
    server.forget();
    tap(row(0).centre());
    step(300ms);
    look("grant");
    tap("Button_grant");                                        // without a name
    EXPECT_TRUE(server.operations().empty());
    tap("ImageView_btn");
    tap(row(0).centre());
    step(300ms);
    tap("Label_name");
    type("Mira");
    tap("Button_grant");
    settle();
    ASSERT_FALSE(server.operations().empty());
    EXPECT_EQ(server.operations()[0], R"({"channel":24,"type":2,"sid":3002,"name":"Mira"})"_json);
    EXPECT_EQ(row(0).get<Label>("Label_holder").text(), "Mira");
    look("granted");
    step(3s);
    tap(row(0).centre());
    // The title now has a holder, so its row no longer opens the grant window.
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);
}

TEST_F(FortressTest, AKingOfTheSameNameAbroadIsSomebodyElse)
{
    openTitles(kingdomOf(900, "Aldric"), "Greenvale");
    EXPECT_FALSE(row(0).get("Image_grant").visible());
    // A grant made at home must not write into the list of the foreign kingdom on show, although
    // the title's sid is the same.
    player.fortressMgr->granted(3002, "Mira", 20007);           // at home
    EXPECT_EQ(row(0).get<Label>("Label_holder").text(), "");
    tap(row(0).centre());
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);
}

TEST_F(FortressTest, AsksOnceMoreWhenTheBattleIsOver)
{
    enter();
    // Waiting for a fresh second keeps the remaining time at 00:02; late in a second it could
    // already read 00:01.
    for (const std::int64_t second = now(); now() == second;) step(20ms);       // it has just begun
    // A king entry with nothing but its two times has neither king nor occupier, hence the "none"
    // texts below.
    server.replyCommand("action/world", {{"result", 0}, {"king", {now() - 60, now() + 2}}});
    server.forget();
    map().addModalUI(make<UI_FortressInformation>(fortress()));
    settle();
    const auto line = [](int id, const std::string& value) { return vq::format(vq::lang::getStrByID(id), value); };
    const std::string none = vq::lang::getStrByID(5147);
    EXPECT_EQ(text("Label_left"), line(5538, "00:02"));
    EXPECT_EQ(text("Label_king"), line(5513, none));
    EXPECT_EQ(text("Label_occupier"), line(5380, none));
    look("fortress information");
    step(4s);
    // One question on opening and one when the time is up. The standing reply still carries the
    // old end, and that must not set off further questions.
    EXPECT_EQ(questions(), 2);
    EXPECT_EQ(text("Label_left"), line(5538, none));
}

TEST_F(FortressTest, AKingdomWhoseServerIsDownThrowsNobodyOut)
{
    enter();
    settle();
    server.forget();
    server.fail(1);
    map().addModalUI(make<UI_FortressInformation>(TileInfo{.position = {2, 1, 255, 511}, .fortress = true}));
    settle();
    look("fortress of a silent kingdom");
    EXPECT_EQ(questions(), 1);
    // A minute leaves room for a late logout or a return from the map; the window too has to last
    // until it is closed by hand.
    step(60s);
    EXPECT_TRUE(player.isLogined() && kingdomMap::find());
    EXPECT_TRUE(shows("Label_king"));
    tap("ImageView_close");
    step(1s);
    EXPECT_FALSE(shows("Label_king"));
}

TEST_F(FortressTest, ScoutsStayInTheirKingdom)
{
    const Record battle = kingdomOf(900, "Osric");
    server.reply(24, 1, battle);
    enter(battle);
    show(255, 511, "Greenvale");
    tapTile(255, 511);
    tap("Image_slot2");
    settle();
    EXPECT_EQ(text("Label_title"), vq::lang::getStrByID(5517));
    EXPECT_FALSE(shows("Button_scout"));
}

TEST_F(FortressTest, OnlyArmiesOfTheSameKingdomReachIt)
{
    const Record battle = kingdomOf(900, "Osric");
    server.reply(24, 1, battle);
    enter(battle);
    const auto open = [&](const std::string& name) {
        map().addModalUI(make<UI_fortress>(fortress()));
        settle();
        step(300ms);
        look(name);
    };
    open("fortress");
    EXPECT_TRUE(enabled("Button_attack"));
    EXPECT_THAT(text("Label_held"), testing::HasSubstr("00:00"));   // it began in the future, says the server
    tap("ImageView_close");
    // The fortress stays the same and only the city moves, so the disabled buttons follow from the
    // city's new kingdom.
    player.serverMgr->moveCity(100, 400, 3, true);
    open("fortress abroad");
    for (const char* button : {"Button_scout", "Button_rally", "Button_attack"}) EXPECT_FALSE(enabled(button)) << button;
    tap("Button_titles");
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);
    game.curScene->closeAllUI();
    map().addModalUI(make<UI_fortressPopInfo>());
    // Added last, this window lies on top: Button_ok has to close it before Button_go of the one
    // beneath can be tapped.
    map().addModalUI(make<UI_fortressMoreInfo>());
    look("fortress rules");
    tap("Button_ok");
    look("fortress announced");
    tap("Button_go");
    step(1s);
    EXPECT_EQ(map().getCurPosition().x, 255);
}
