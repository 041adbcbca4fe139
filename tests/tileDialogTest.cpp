/*
 * Opens the dialogs that belong to a map tile and checks what they show, which buttons work and
 * which orders reach the scripted server. Most tests build a TileInfo by hand and put the dialog
 * straight onto the map with open(); the world boss is first reached by tapping its tile. Attacks
 * then go through the march page, where sendEverybody() picks all troops and returns the order
 * that was sent. Tiles in kingdom 1, 1 count as home and those in 2, 1 as abroad, where most
 * actions are closed.
 */
#include "kingdomMapTest.h"

#include "obj/alliance/alliance.h"
#include "scene/kingdom/bossInfo.h"
#include "ui/bigMap/boss/bossDialogs.h"
#include "ui/bigMap/sourceDialogs.h"
#include "ui/bigMap/tileDialogs.h"

namespace {

class TileDialogTest : public KingdomMapTest
{
protected:
    // Closes whatever is open first, so that later lookups by name find this dialog and not a
    // leftover one.
    template <class Dialog> void open(const TileInfo& tile, const std::string& name)
    {
        game.curScene->closeAllUI();
        map().addModalUI(make<Dialog>(tile));
        step(300ms);
        look(name);
    }
    // Forgets earlier operations just before the march, so the first one left is the march order.
    // If nothing was sent it returns an empty object, since front() on an empty list is undefined.
    Record sendEverybody()
    {
        tap("Button_all");
        server.forget();
        tap("Button_march");
        settle();
        return server.operations().empty() ? Record::object() : server.operations().front();
    }
    static TileInfo holding(const MapObject& object, int kx = 1, int ky = 1)
    {
        return {.tileType = 1, .position = {kx, ky, 130, 440}, .objInfo = std::make_shared<MapObject>(object)};
    }
    // The owner decides whose camp it is: with player.getID() it is the player's own. There is no
    // objInfo, only the army.
    static TileInfo camp(std::int64_t owner)
    {
        return {.tileType = 1, .position = {1, 1, 130, 440}, .armyInfo = std::make_shared<ArmyInfo>(ArmyInfo{.id = 31, .pid = owner, .image = "1003", .name = "Bran"})};
    }
    // Buttons are named after the number of their caption text, such as Button_1313. The button
    // must exist, and the cast to a reference throws if the node is of another kind.
    bool works(int caption) const { return dynamic_cast<Button&>(*find("Button_" + std::to_string(caption))).enabled(); }
    bool asks(int title) const { return text("Label_title") == vq::lang::getStrByID(title); }
};

const MapObject mara{.type = MapObject::CITY, .id = 900, .name = "Mara", .unionID = 7, .unionName = "IRON", .power = 5000, .kill = 12, .image = "1002"};

}  // namespace

TEST(BossLifeTest, IsRoundedAndNeverOutOfReach)
{
    // 2500 of 500000 is 0.5 percent and rounds up to 1; 2450 is 0.49 and gives 0. A maximum of 0
    // must not be divided by, and negative life counts as none.
    for (const auto& [life, maxLife, percent] : {std::tuple(2500, 500000, 1), {2450, 500000, 0}, {500000, 500000, 100}, {5, 0, 0}, {-5, 10, 0}})
        EXPECT_EQ(lifePercent(life, maxLife), percent) << life;
}

TEST_F(TileDialogTest, ABrokenLayoutLeavesTheDialogOpen)
{
    // The first layout lacks every named part. The second has Button_act, but as a label, so a
    // lookup by name succeeds and the kind is wrong.
    for (const char* layout : {R"({"type": "node", "name": "root"})",
                               R"({"type": "node", "children": [{"type": "node", "name": "Panel_buttons", "children": [{"type": "label", "name": "Button_act"}]}]})"}) {
        for (const char* name : {"ui/tileDialog.json", "ui/source.json"}) ship(name, layout);
        enter();
        open<UI_enemyCity>(holding(mara), "broken");
        EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1) << layout;
        // A source in use carries both the army standing on it and the field beneath.
        TileInfo field = camp(player.getID());
        field.objInfo = std::make_shared<MapObject>(MapObject{.type = MapObject::POOL, .sid = 1, .resNum = 900});
        open<UI_mySource>(field, "broken");
        EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1) << layout;
        stop();
    }
}

TEST_F(TileDialogTest, AMarchFightsAWorldBoss)
{
    enter({{"boss", {{1001, 12000, 99, 401, ""}}}}, {{"branch", {100, 0, 0, 0}}, {"branchH", {0, 0, 0, 0}}});
    tapTile(99, 401);
    look("boss");
    // 12000 life at 60 percent puts the maximum for boss 1001 at about 20000.
    EXPECT_EQ(text("Label_life"), "60%");
    tap("Button_fight");
    step(500ms);
    const Record order = sendEverybody();
    EXPECT_EQ(order["type"], 3);

    // For a boss in another kingdom the fight button must not open the march page, so no normal
    // page may be there afterwards.
    open<UI_boss>(holding({.type = MapObject::BOSS, .name = "Snowman", .sid = 30101, .life = 80000}, 2, 1), "boss abroad");
    tap("Button_fight");
    step(500ms);
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
    // No boss has the number 77, so there is no maximum to compare with and the label falls back
    // to 0%.
    open<UI_boss>(holding({.type = MapObject::BOSS, .sid = 77, .life = 9}), "boss unknown");
    EXPECT_EQ(text("Label_life"), "0%");
}

TEST_F(TileDialogTest, AnEliteBossTakesEnergyAndAnAlliance)
{
    // Energy is checked before the alliance. With 9 the fight leads to question 6034, with 10 it
    // gets as far as 1259, and only with an alliance set does it go on to the march.
    enter(Record::object(), {{"jihadL", 9}, {"branch", {100, 0, 0, 0}}, {"branchH", {0, 0, 0, 0}}});
    const TileInfo boss = holding({.type = MapObject::BOSS, .sid = 20001, .life = 2500});
    open<UI_eliteBoss>(boss, "elite boss");
    EXPECT_EQ(text("Label_life"), "1%");
    tap("Button_fight");
    EXPECT_TRUE(asks(6034));
    tap("Button_ok");
    step(500ms);
    EXPECT_TRUE(shows("Label_energy"));
    sendHeart({{"jihadL", 10}});
    open<UI_eliteBoss>(boss, "elite boss");
    tap("Button_fight");
    EXPECT_TRUE(asks(1259));
    player.getAlliance()->setUnionID(7);
    open<UI_eliteBoss>(boss, "elite boss");
    tap("Button_fight");
    step(300ms);
    tap("Button_set");
    step(500ms);
    const Record order = sendEverybody();
    EXPECT_EQ(order["type"], 7);
    EXPECT_EQ(order["param"], 1);
}

TEST_F(TileDialogTest, ShowsWhoHoldsATileAndWhatCanBeDone)
{
    enter();
    open<UI_enemyCity>(holding(mara), "enemy city");
    EXPECT_TRUE(works(1313) && works(1314) && works(1026));
    EXPECT_THAT(text("Label_card"), testing::HasSubstr("IRON"));
    open<UI_enemyCity>(holding(mara, 2, 1), "enemy city abroad");
    // Abroad these three are disabled, while 1315 and 1312 still work, as the taps below show.
    EXPECT_FALSE(works(1313) || works(1314) || works(1026));
    tap("Button_1315");
    EXPECT_TRUE(shows("ListView_heroes"));
    tap("ImageView_close");
    tap("Button_1312");
    step(500ms);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);       // the profile has taken its place
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 1);

    // These three have no expectations of their own; they check that the dialogs open and can be
    // drawn.
    open<UI_unionCity>(holding(mara), "ally city");
    open<UI_enemyCamp>(camp(900), "enemy camp");
    open<UI_unionCamp>(camp(900), "ally camp");
    MapObject own = mara;
    own.id = player.getID();
    open<UI_myCity>(holding(own), "own city");
    // The copied object is still named Mara, so the card has to take the name from the player.
    EXPECT_THAT(text("Label_card"), testing::HasSubstr("Aldric"));
}

TEST_F(TileDialogTest, ACampIsCalledBackOnce)
{
    enter();
    open<UI_myArmyCamp>(camp(player.getID()), "own camp");
    // A result other than 0 refuses the recall. Even so the dialog closes and exactly one order
    // goes out, with the id 31 from camp().
    server.reply(6, 4, {{"result", 7}});
    server.forget();
    tap("Button_1302");
    tap("Button_ok");
    settle();
    ASSERT_EQ(server.operations().size(), 1u);
    EXPECT_EQ(server.operations()[0], R"({"channel":6,"type":4,"id":31,"gold":0,"sid":0})"_json);
    EXPECT_FALSE(shows("Label_card"));
}

TEST_F(TileDialogTest, TheBorderIsOfNoUse)
{
    enter();
    // x = 511 lies on the border and allows neither action; 130 lies well inside and allows both.
    for (const auto& [x, usable] : {std::pair(511, false), {130, true}}) {
        open<UI_emptyGround>({.tileType = 4, .position = {1, 1, x, 440}}, "ground");
        EXPECT_EQ(works(1200), usable);
        EXPECT_EQ(works(1201), usable);
    }
}
