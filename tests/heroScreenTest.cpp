/*
 * Plays through the hero screens with taps and compares what is shown with what the test server
 * was sent and what the player object holds. Each test logs in with its own records first, then
 * opens a screen and lets time pass with step, or waits with settle for answers. Hearts bring
 * later news from the server, and holding the server keeps a request open while the test goes on
 * tapping.
 */
#include "clientTest.h"

#include "dataMgr/equipBag.h"
#include "dataMgr/hero.h"
#include "engine/widgets.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "scene/cityMap.h"
#include "ui/hero/hero.h"
#include "ui/hero/heroBoosts.h"
#include "ui/hero/noremalHero.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

// The lord's own hero: equipment, talents, level, recruiting.
class LordHero : public ClientTest
{
protected:
    // A piece at stored level 0 without gems. The id tells apart two pieces of the same sid.
    static Record piece(int sid, int id) { return {sid, id, 0, {0, 0, 0}}; }
    // Only the level of building 1011, the smithy, differs between tests; the other buildings are
    // the same each time.
    static Record smithy(int level) { return {{1001, 5, 2}, {1018, 5, 1}, {1020, 1, 4}, {1011, level, 16}}; }
    void openHero(Record fields = Record::object())
    {
        login(fields);
        tap("Image_head");
        step(300ms);
    }
    Record last() const { return server.lastOperation(); }
};

// At level 20 the seventh place answers with text 2915. The next test has level 21, where the same
// place offers the way to the smithy instead.
TEST_F(LordHero, TheLastPlaceOpensWithTheSmithy)
{
    openHero({{"build_in", smithy(20)}});
    look("hero");
    tap("Panel_slot7");
    EXPECT_EQ(text("Label_desc"), getStrByID(2915));
}

TEST_F(LordHero, APlaceWithoutAPieceLeadsToTheSmithy)
{
    // The list equipN counts places from 0 and the panels count from 1: piece 11 at index 3 is
    // worn in Panel_slot4, piece 12 at index 5 in Panel_slot6.
    openHero({{"build_in", smithy(21)}, {"equip", {piece(4001, 11), piece(4002, 12)}}, {"equipN", {0, 0, 0, 11, 0, 12, 0}}});
    tap("Panel_slot4");
    step(300ms);
    EXPECT_TRUE(shows("Panel_cell1/Image_worn"));
    EXPECT_FALSE(shows("Panel_cell2/Panel_equip")) << "the other one is worn elsewhere";
    tap("ImageView_back");
    EXPECT_TRUE(shows("Panel_slot6/Panel_equip"));
    // The list of pieces in a heart replaces the whole bag, so leaving out piece 12 must also
    // empty the place where it was worn.
    sendHeart({{"equip", {piece(4001, 11)}}});
    EXPECT_FALSE(shows("Panel_slot6/Panel_equip")) << "a heart took it";
    sendHeart({{"equip", {piece(4001, 11), piece(4002, 12)}}, {"equipN", {0, 0, 0, 11, 0, 12, 0}}});
    tap("Panel_slot7");
    EXPECT_EQ(text("Label_desc"), vq::format(getStrByID(4107), getStrByID(4104)));
    tap("Button_ok");
    step(1s);
    // Going to the smithy has to close the hero screen as well, so that the building's own title
    // is what remains to be read.
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
    EXPECT_EQ(text("Label_title"), game.data.building.bySid(1011)->name);
}

TEST_F(LordHero, WhatWasSentIsWorn)
{
    // Pieces 11 and 12 share a sid, so only their ids can show which of them was put on.
    openHero({{"equip", {piece(4003, 11), piece(4003, 12), piece(4004, 13)}}});
    tap("Panel_slot4");
    step(300ms);
    look("dressEquip");
    // With the answer held back, the second piece is selected and its button tapped too. That tap
    // must send nothing, and the late answer must dress the piece named in the request, not the
    // one selected by then.
    server.hold();
    tap("Button_putOn");
    step(300ms);
    tap("Panel_cell2/Panel_equip");
    tap("Button_putOn");
    server.release();
    settle();
    EXPECT_EQ(last(), R"({"channel":7,"type":1,"index":3,"id":11})"_json);
    // The operation counts the place from 0 and the bag from 1, so index 3 in the request becomes
    // place 4 here.
    EXPECT_EQ(player.equipBag->getWornIds(), (std::map<int, std::int64_t>{{4, 11}}));
    EXPECT_TRUE(shows("Button_putOn")) << "the second piece is still looked at";
    tap("Panel_cell1/Panel_equip");
    tap("Button_takeOff");
    settle();
    // Taking off uses the same operation as putting on, with id 0 in place of a piece.
    EXPECT_EQ(last(), R"({"channel":7,"type":1,"index":3,"id":0})"_json);
    EXPECT_TRUE(player.equipBag->getWornIds().empty());

    server.forget();
    tap("Panel_cell3/Panel_equip");
    tap("Button_putOn");
    // This piece is refused before anything is sent: message 4108 appears with 22 filled in, and
    // the server hears nothing.
    EXPECT_EQ(text("Label_desc"), vq::format(getStrByID(4108), 22));
    EXPECT_TRUE(server.operations().empty());
}

// --- talents

TEST_F(LordHero, TalentsOpenTheirSuccessors)
{
    // The inner list holds pairs of talent and level, here talent 1001 at level 2, which leaves 3
    // points to spend.
    openHero({{"hero", {1001, "Aldric", 0, 0, {1001, 2}, 501, "1", Record::array(), 0}}});
    EXPECT_EQ(text("Button_talents"), vq::format(getStrByID(2503), 3));
    tap("Button_talents");
    step(300ms);
    look("talents");
    const auto locked = [this](int sid) { return shows("Panel_nodes/" + std::to_string(sid) + "/Image_lock"); };
    EXPECT_TRUE(locked(1003));
    tap("Panel_nodes/1001");
    step(300ms);
    look("talent");
    server.forget();
    // Two taps while the first request is still open must lead to one operation; otherwise a
    // double tap would spend two points.
    server.hold();
    tap("Button_learn");
    tap("Button_learn");
    server.release();
    settle();
    EXPECT_EQ(server.operations(), std::vector{R"({"channel":9,"type":1,"sid":1001,"num":1})"_json});
    tap("ImageView_close");
    step(300ms);
    look("talentsAfter");
    EXPECT_EQ(text("Label_points"), vq::format(getStrByID(2503), 2));
    // The learned point lifts talent 1001 from level 2 to 3, which opens these three. Talent 1006
    // needs more than that and stays locked.
    for (const int sid : {1003, 1004, 1005}) EXPECT_FALSE(locked(sid)) << sid;
    EXPECT_TRUE(locked(1006));
    // Whether a line is lit can only be told from the file name of its picture. The cast to a
    // reference throws if the first child is not an Image, so a changed layout fails the test.
    const auto lit = [this](const std::string& line) {
        return dynamic_cast<Image&>(*find("Panel_lines/" + line)->children().front()).path().find("_unlock") != std::string::npos;
    };
    EXPECT_TRUE(lit("1005") && lit("1001_"));
    EXPECT_FALSE(lit("1006") || lit("1002_"));
}

TEST_F(LordHero, TalentsAreForgottenForAScrollOrItsPrice)
{
    const Record hero{1001, "Aldric", 0, 0, {1001, 2}, 501, "1", Record::array(), 0};
    openHero({{"hero", hero}, {"gold", 5000}});
    tap("Button_talents");
    const auto reset = [this] {
        step(300ms);
        tap("Button_reset");
        step(300ms);
        tap("Button_use");
        settle();
    };
    reset();
    // Without a scroll the operation names its price: 500 of the 5000 gold, leaving 4500.
    EXPECT_EQ(last(), R"({"channel":9,"type":2,"sid":0,"num":0,"gold":500})"_json);
    EXPECT_EQ(player.getResource("gold"), 4500);
    // The 2 points spent on talent 1001 come back to the 3 that were free, which makes 5.
    EXPECT_EQ(text("Label_points"), vq::format(getStrByID(2503), 5));
    sendHeart({{"items", {20201, 1}}});
    // The heart tells only the client about the scroll, so the server's city is given it too and
    // both sides agree when it is used up.
    server.city().state()["items"] = {20201, 1};
    reset();
    // The fallback -1 tells a missing field from a price of 0: the operation has to say that no
    // gold is paid.
    EXPECT_EQ(vq::num(last(), "gold", -1), 0);
    EXPECT_EQ(player.getItemNum(20201), 0);
}

// --- bonuses and level

TEST_F(LordHero, BonusesStandInTheirShortestForm)
{
    login({{"hero", {1001, "Aldric", 0, 0, {9001, 1}, 501, "1", Record::array(), 0}}});
    // The table is replaced after the login and before the screen is added, so the rows are built
    // from this one talent.
    game.data.skill = {"skill", {{.sid = 9001, .maxLv = 1, .type1 = 1, .type2 = 21, .value1 = {150}, .value2 = {-25}}}};
    game.curScene->addUI(make<UI_heroBoosts>());
    step(300ms);
    look("heroBoosts");
    const auto& rows = dynamic_cast<ListView&>(*find("ListView_boosts")).items();
    const auto bonus = [&](std::size_t row) { return rows[row]->get<Label>("Label_bonus").text(); };
    // Values are in hundredths of a percent: 150 becomes +1.5% and -25 becomes -0.25%, without
    // trailing zeros. A bonus that nothing feeds is a bare 0, with neither sign nor percent.
    EXPECT_EQ(bonus(1), "+1.5%");
    EXPECT_EQ(bonus(2), "-0.25%");
    EXPECT_EQ(bonus(3), "0");
}

TEST_F(LordHero, ANewLevelIsCelebratedOnce)
{
    login();
    sendHeart({{"lv", 7}});
    step(300ms);
    look("levelUp");
    // Exactly one window may open for the new level. Its talent button must then lead straight to
    // the talent tree.
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
    EXPECT_EQ(text("Label_lv"), vq::format(getStrByID(4008), 7));
    EXPECT_EQ(text("Label_power"), "+140");
    EXPECT_EQ(text("Label_points"), "+1");
    tap("Button_talents");
    step(300ms);
    EXPECT_TRUE(shows("Panel_nodes/1001"));
}

// --- a new hero

TEST_F(LordHero, ALostHeroIsReplaced)
{
    login({{"hero", {1001, "Aldric", 3, 0, Record::array(), 501, "1", Record::array(), 0}}});
    tap("Image_head");
    tap("Button_ok");
    step(300ms);
    look("recruit");
    // Result 0 brings message 6040 and no hero. The button has to be usable again afterwards,
    // until a heart delivers a hero in state 0.
    server.replyOnce(15, 1, {{"result", 0}});
    tap("Button_recruit");
    settle();
    EXPECT_EQ(last(), R"({"channel":15,"type":1})"_json);
    EXPECT_EQ(text("Label_desc"), getStrByID(6040));
    tap("Button_ok");
    const auto enabled = [this] { return dynamic_cast<Button&>(*find("Button_recruit")).enabled(); };
    EXPECT_TRUE(enabled());
    sendHeart({{"hero", {1004, "Sigrid", 0, 0, Record::array(), 502, "1", Record::array(), 0}}});
    EXPECT_FALSE(enabled());
}

TEST_F(LordHero, AFallenHeroIsGivenUpOnlyAfterAQuestion)
{
    // The last number is the time left for reviving, in seconds. While it runs the hero counts as
    // slain and not yet lost, which is why recruiting asks first.
    login({{"hero", {1001, "Aldric", 2, 0, Record::array(), 501, "1", Record::array(), 3725}}});
    ASSERT_EQ(player.hero->getBaseInfo().state, Hero::SLAIN);
    game.curScene->addUI(make<UI_noremalHero>(*game.data.building.bySid(buildingKind::heroRoom)));
    step(300ms);
    server.forget();
    tap("Button_recruit");
    step(300ms);
    look("giveUpTheFallen");
    EXPECT_EQ(text("Label_desc"), getStrByID(122050));
    tap("Button_cancel");
    settle();
    // Cancelling must leave the server untouched, and the question must come again at the next
    // tap.
    EXPECT_TRUE(server.operations().empty());
    tap("Button_recruit");
    tap("Button_ok");
    settle();
    EXPECT_EQ(last(), R"({"channel":15,"type":1})"_json);
}
