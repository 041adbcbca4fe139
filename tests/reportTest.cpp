/*
 * Builds mail reports from handwritten records, opens them in the mailbox and checks the text the
 * player gets, then follows their buttons to the details, the battle film, the map or the hero's
 * equipment. A test calls read(), which delivers one letter, taps it and keeps the text of the
 * list in shown; expect() searches that text, so it speaks of the latest read() alone. The battle
 * film is also read directly, without a client.
 */
#include "mailTest.h"

#include "playerData/battleFilm.h"
#include "scene/kingdomMap.h"
#include "scene/scene.h"

namespace {

// Opens one report of every kind, and what it leads to.
class ReportTest : public MailTest
{
protected:
    // Delivers one letter as the sole content of the mailbox and opens it. The steps keep their
    // order: the mail centre is emptied before the reply is set, and the reply is set before the
    // mailbox asks for it.
    void read(int type, const Record& annex, const std::string& picture = {}, const std::string& content = "A report")
    {
        // A test may log in beforehand with its own city, which is then kept. A new login comes
        // only when there is no city scene, such as after a visit to the map.
        if (!game.curScene || game.curScene->mapLevel != Scene::CITY) login({{"not_Read", {0, 1, 0, 0}}});
        game.curScene->closeAllUI();
        player.mailCenter->init();
        player.mailCenter->initData({{"not_Read", {0, 1, 0, 0}}});
        // A new number each time, so no letter can be taken for an earlier one. Requests about the
        // open letter carry lastID.
        Record mail = letter(++lastID, 11, type, annex);
        mail[5] = content;
        reply(5, {mail});
        open();
        pressIn(0, "Image_body");
        if (!picture.empty()) look(picture);
        shown = texts("ListView_mail");
    }
    // Looks for each part by itself; their order in the report is not checked. A part that spans
    // cells, such as "Food|200|", ties a name to its amount.
    void expect(const std::vector<std::string>& parts) const
    {
        for (const std::string& part : parts) EXPECT_THAT(shown, HasSubstr(part));
    }
    std::string shown;                              // cells end with "|"
    std::int64_t lastID = 100;
};

// His kingdom number is a string and Aldric's a number: a report has to accept both.
const Record gunnar = {"Gunnar", "1003", "FANG", 30003, 7, 120, 300, 340, {60, 20, 0, 0, 190, 130, 0, 0}, Record::array(), {400, 20, 0}, {"Astridanderssondottir", 12, 340}, Record::array()};
const Record aldric = {"Aldric", 1001, "", 10001, 1, 100, 400, 900, {200, 0, 0, 0, 0, 0, 0, 0}, {10001, 50, 10004, 30}, {200, 10, 80}, Record::array(), {200, 0}};
// The two armies come first, then a pair for each bout with what is left on either side. 300
// Militia meet 80 traps and 220 against 0 remain; these 220 meet 200 Militia and 40 against 0
// remain. The losses are therefore 80 and 80, then 180 and 200.
const Record film = {{30003, 5000, {201, 300, 205, 150}}, {10001, 4000, 80, {201, 200}}, {{220, 0}, {40, 0}}, {300, {260, 0}, {40, 150}}, {900, 80, {200}, {0}}};

}  // namespace

TEST_F(ReportTest, ABattleIsToldFromTheViewersSide)
{
    read(BATTLE, {0, 1200, 0, 0, 0, 0, gunnar, aldric}, "battleReport");
    // The leading 0 makes this a defeat and turns the 1200 into a loss; the same report with a 1
    // below is a victory with +1200. The 80 matches Gunnar's 60 + 20, and the 280 matches Aldric's
    // 200 with 50 + 30 traps.
    expect({"Defeat|", "-1200|", "[FANG]Gu...|", "K:Highmark X:120 Y:300|", "\n80|280|", "\n200|10|200|0|"});
    press("Button_foot1");
    look("battleDetail");
    EXPECT_THAT(texts("ListView_detail"), HasSubstr("Gunnar destroyed 80 traps"));
    press("ImageView_close");

    server.reply(10, 9, {{"result", 0}, {"film", film}});
    press("Button_foot2");
    EXPECT_EQ(server.lastOperation(), Record({{"channel", 10}, {"type", 9}, {"mailtype", 4}, {"id", lastID}}));
    look("battleResult");
    const std::string bouts = texts("ListView_bouts");
    EXPECT_THAT(bouts, HasSubstr("Gunnar's 300 Militia met Aldric's 80 Traps. Gunnar lost 80 Militia, Aldric lost 80 Traps."));
    EXPECT_THAT(bouts, HasSubstr("Gunnar's 220 Militia met Aldric's 200 Militia. Gunnar lost 180 Militia, Aldric lost 200 Militia."));
    EXPECT_THAT(bouts, HasSubstr("Gunnar has won"));
    press("ImageView_close");

    Record empty = aldric;
    // Without defenders there was no fight to show, so the button gives a notice and asks the
    // server for nothing.
    empty[10] = {0, 0, 0};
    read(BATTLE, {1, 1200, 0, 0, 0, 0, gunnar, empty});
    expect({"Victory|", "+1200|"});
    server.forget();
    press("Button_foot2");
    EXPECT_EQ(text("Label_desc"), getStrByID(7624));
    EXPECT_THAT(server.operations(), IsEmpty());
}

TEST(BattleFilm, EndsWhereItRunsOutOfSquads)
{
    const BattleFilm whole = readFilm(film);
    ASSERT_EQ(whole.bouts.size(), 2u);
    EXPECT_EQ(whole.bouts[0].defender.place, BattleSquad::traps);
    EXPECT_EQ(whole.bouts[1].defender.place, 0);
    EXPECT_TRUE(whole.attackerWon);
    Record broken = film;
    // The first pair fells the first squad and the traps, the second pair the two squads that are
    // left. The third finds nobody, so there are two bouts and not three.
    broken[2] = {{0, 0}, {0, 0}, {5, 5}};                       // everybody has fallen before the last one
    EXPECT_EQ(readFilm(broken).bouts.size(), 2u);
    // Something that is no film gives an empty one instead of an error.
    EXPECT_TRUE(readFilm("no film").bouts.empty());
}

TEST_F(ReportTest, ABossReportCountsHisLifeInWholePercents)
{
    read(BOSS_ATTACK, {0, 0, 1001, {-1, 0}, 30101, 80000, 5600, 23200, 1, 130, 402, "Pumpkin king"}, "bossReport");
    // 5600 of 80000 are 7%, and 23200 of 80000 are 29%.
    expect({"Pumpkin king|", "\n7%|This attack did 29% damage|", getStrByID(8028)});
    EXPECT_THAT(shown, testing::Not(HasSubstr(getStrByID(7604))));
    // Here the full life is 0 as well, and the report must still say 0%.
    read(BOSS_ATTACK, {0, 24001, 0, {2, 300}, 1001, 0, 0, 10, 1, 130, 402}, "bossReportKilled");
    expect({getStrByID(8023), "Food|300|", getStrByID(8027), "\n0%|"});
    read(BOSS_ATTACK, {0, 0, 0, {0, 0}, 20001, 100, 1, 1, 1, 130, 402});
}

TEST_F(ReportTest, ScoutsTellMoreFromAHigherTower)
{
    Record city = {0, 4, "Mara", "IRON", 1260, {1, 2, 3, 4}, 5, {201, 1200, 10004, 60}, "Astridanderssondottir", 12, 2, 1200, {205, 600},
                   {"Rowena", "Sixteenletterman"}, {1018, 9}, {41, 15, 42, 10, 101, 5}, 1, {7, 120, 300}};
    read(SCOUTING, city, "scoutReport4");
    expect({"Militia: 1200|Traps: 60|", "Hunters: Unknown|", "Hero: Astridanders... level 12 (not at home)|", "Rowena, Sixteenletterm...|"});
    EXPECT_THAT(shown, testing::Not(HasSubstr(getStrByID(8007))));
    // Only the level changes from 4 to 10, so whatever the second report adds is due to it: the
    // number of Hunters, the buildings and the +15%.
    city[1] = 10;
    read(SCOUTING, city, "scoutReport10");
    expect({"Hunters: 600|", "Buildings|", "+15%"});
    read(SCOUTING, Record::array(), "scoutReportNone");
    expect({getStrByID(8018)});
    read(SCOUTING, {1, 10, "Gunnar", "FANG", 900, {201, 900}, "", 0, Record::array(), 0, {1, 138, 402}}, "scoutReportField");
    expect({getStrByID(8019), getStrByID(8015), getStrByID(8017)});

    read(BEING_SCOUTED, {Record::array(), Record::array()}, "scoutedNotice");
    read(WAR_ALARM, {20, "1", "Gunnar", "Grey Fangs", 1700000000, 550, {1, 2, 209}, {320, 150}, "Astrid", 12, {41, 15}, {1, 100, 400}}, "warAlarm");
    expect({"Hero: Astr... Lv.12|", getStrByID(7959), "|+15%|"});
    // A low tower leaves fields empty, and each must turn into a word such as Unknown or None.
    read(WAR_ALARM, {18, "", "", "", 0, "", Record::array(), Record::array(), "", 0, Record::array(), Record::array()}, "warAlarmUnknown");
    expect({"Unknown Lv.Unknown|", "Alliance|None|"});
}

TEST_F(ReportTest, WhatMarchesBringHome)
{
    read(OCCUPATION, {"Aldric", 1, 100, 400, 108, 396, 1, {0, 250, 0, 10}}, "occupyReport");
    expect({"K:1 X:108 Y:396", "Archers|250|"});
    read(RETREAT, {"Rowena", 120, 0, 0, 5}, "retreatReport");
    // 125 is the sum of the four counts, 120 + 0 + 0 + 5. Kinds are told by their position in the
    // record.
    expect({"Rowena: 125", "Infantry|120|\n", "Siege engines|5|"});
    read(DONATION, {100, 200, 300, 400, 500}, "donation");
    expect({"Food|200|", "Silver|100|"});
    read(GATHERING, {2, 15000, 111, 7, 120, 300}, "gatherReport");
    expect({"Food|15000|", "Chipped sapphire|1|"});
    // The place in the record, 120 and 300, is where the map has to open.
    press("Label_place");
    step(5s);
    const kingdomMap* map = kingdomMap::find();
    ASSERT_NE(map, nullptr);
    EXPECT_EQ(map->getCurPosition().x, 120);
    EXPECT_EQ(map->getCurPosition().y, 300);
}

TEST_F(ReportTest, EquipmentLeadsToItsPlaceOnTheHero)
{
    // Equipment 76 is worn at the fourth place and 77 is free. This login must come before read(),
    // which keeps the city it finds.
    login({{"lv", 20}, {"equip", {{4001, 76, 1, {0, 0, 0}}, {4001, 77, 3, {0, 0, 0}}}}, {"equipN", {0, 0, 0, 76, 0, 0, 0}}});
    read(FORGING, {{3002, 77, 3}}, "equipmentMade");
    expect({"Army defence|+12.5%|", "Army life|+12.5%|", "+500|"});
    read(FORGING, {{4001, 77, 3}});
    press("Button_foot1");
    look("equipmentPicker");
    press("Button_putOn");
    EXPECT_EQ(server.lastOperation(), R"({"channel":7,"type":1,"index":5,"id":77})"_json);     // the first place is taken
    // The hero owns no equipment with number 5, so there is a notice in place of the picker.
    read(FORGING, {{4001, 5, 3}});
    press("Button_foot1");
    EXPECT_EQ(text("Label_desc"), getStrByID(7916));
}

TEST_F(ReportTest, RewardsAndTitles)
{
    const std::int64_t day = 1700000000000;
    // The last reward has no count after it, and the report must still open.
    read(EVENT_POINTS, {day, day, 3200, {22001, 2, 111, 1, 10003}}, "eventPoints");
    expect({"3200|", "Chipped sapphire|1|"});
    read(EVENT_RANK, {day, day, 0, 300, {22001, 22004}}, "eventRank");
    expect({getStrByID(10107) + "|1|", "Diamonds|300|"});
    read(UNION_RANK, {day, day, 0, 2001}, "unionRank");
    read(GAME_TEAM, {{0, 150, 0, 0, 0, 700}, {22001, 3, 111, 2, 10003, 4}}, "gameTeamLetter");
    expect({"Silver|150|", "Iron|700|", "Chipped sapphire|2|"});
    read(THRONE_WON, Record::array(), "throneWon");
    read(TITLE_TAKEN, {3101}, "titleTaken", "The king is not pleased.|Your name was struck out.");
    expect({"Army attack|-5%|", "Army defence|-5%|", "struck out.|"});
    // Wrong types and short records must not stop a report from opening; nothing is asked of its
    // text.
    for (const int type : {GATHERING, BATTLE, SCOUTING, OCCUPATION, FORGING, BOSS_ATTACK, BEING_SCOUTED, WAR_ALARM, DONATION, EVENT_POINTS,
                           EVENT_RANK, TITLE_GRANTED, GAME_TEAM, UNION_POINTS, RETREAT})
        read(type, {0, "x", {1}, 99});                          // nonsense shows what there is
}
