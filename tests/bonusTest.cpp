/*
 * Feeds hand-written tables and login records to the player data and checks the bonuses that come
 * out: first as sums per attribute, then as the times, loads, outputs and prices worked out from
 * them. Bonuses are in ten-thousandths, so 2500 means 25%. The tests share one global player and
 * one global game.data: SetUp() fills the tables, login() the player, live() lets time pass and
 * heart() brings later news from the server. A test that logs in twice calls player.init() in
 * between.
 */
#include "emptyState.h"

#include "dataMgr/bufManager/bufManager.h"
#include "dataMgr/bufManager/buildBufManager.h"
#include "dataMgr/bufManager/titleBufManager.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/gainManager.h"
#include "playerData/globalData.h"
#include "playerData/helper.h"
#include "playerData/quickly.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"

using namespace globalData;

// Tables of a handful of rows, so that every number below can be worked out by hand.
struct Bonuses : EmptyState {
    void SetUp() override
    {
        // The base set-up comes first, so that it cannot undo the tables filled in below.
        EmptyState::SetUp();
        game.data.vip = {};
        // These bonus cells are whole percents: the 3 of level 3 counts as 300. The last villa
        // cell works the same way, 5 becoming 500.
        game.data.academy = {"academy", {{1, 1}, {2, 2}, {3, 3}}};
        game.data.villa = {"villa", {{1, 100, 1000, 4}, {2, 200, 2000, 5}}};
        game.data.res = {"res", {{1002, 1, 2, 100, 1000}, {1002, 2, 2, 150, 1500}, {1003, 1, 3, 70, 700}}};
        game.data.main = {"main", {{1, 201, 2}, {2, 202, 3}}};
        game.data.research = {"research", {{.sid = 10101, .level = 1, .type1 = 106, .value1 = 500},
                                           {.sid = 10201, .level = 1, .type1 = 107, .value1 = 500}}};
        game.data.kingTitle = {"kingTitle", {{3002, "", {41, 101, 41}, {300, -200, 50}}}};
    }
};

TEST_F(Bonuses, AddUpAndRunOut)
{
    // The buff row holds 2500 twice (its last cell); with 500 from research and 300 from the
    // academy that makes 5800. A duration is divided by 1 plus the bonus and the fraction is cut:
    // 3600 / 1.58 = 2278, and 3600 / 1.08 = 3333 once the buff is gone.
    login({{"ability", {10101}}, {"build_in", {{1007, 3, 1}}}, {"buff", {{{3600, 106, 2500, 7200, 2}}, Record::array()}}});
    EXPECT_EQ(player.helper->getAttrAddn(106), 5800);
    EXPECT_EQ(player.helper->getResearchRealCD(3600), 2278);
    live(3600);
    EXPECT_EQ(player.helper->getAttrAddn(106), 5800) << "its last second counts";
    live(1);
    EXPECT_EQ(player.helper->getAttrAddn(106), 800);
    EXPECT_EQ(player.helper->getResearchRealCD(3600), 3333);
}

TEST_F(Bonuses, AreChosenBySource)
{
    login({{"ability", {10201}}, {"buff", {{{60, 107, 2500, 60, 1}}, Record::array()}},
           {"buildspeedbuffactivity", {{"starttime", 0}, {"endtime", now() + 60}, {"value", 1000}}}});
    EXPECT_EQ(player.helper->getAttrAddn(107), 4000);
    // The mask picks the sources: 500 of research and 2500 of the item, without the 1000 of the
    // event. An empty mask means none, not all.
    EXPECT_EQ(player.helper->getAttrAddn(107, RESEARCH | ITEMBUF), 3000);
    EXPECT_EQ(player.helper->getAttrAddn(107, 0), 0);
}

TEST_F(Bonuses, EventsCountOnlyWhileTheyRunAndForTheirAccount)
{
    const auto event = [this](int from, int to) {
        return Record{{"starttime", now() + from}, {"endtime", now() + to}, {"value", 1000}};
    };
    // An event runs up to its end but not through it: the first ends at this very second and no
    // longer counts. The second counts from the second in which it starts.
    login({{"foodbuffactivity", event(-9, 0)}, {"allresbuffactivity", event(10, 20)}});
    EXPECT_EQ(player.gainManager->getAttrAddn(102), 0) << "one is over, one has not begun";
    live(10);
    EXPECT_EQ(player.gainManager->getAttrAddn(102), 1000);
    player.init();
    login();
    EXPECT_EQ(player.gainManager->getAttrAddn(102), 0) << "another account's event";
}

TEST_F(Bonuses, ItemsReplaceOnlyTheKindsTheyName)
{
    login({{"buff", {{{60, 107, 100, 60, 1}, {60, 107, 50, 60, 1}, {60, 44, 70, 60, 1}},
                     {{60, 2, 10, 60, 1}, {60, 3, 20, 60, 1}}}}});
    // Merges by attribute: both old rows of 107 (100 + 50) give way to the 30, while 44 stays. The
    // empty second list leaves the special buffs alone.
    player.bufManager->addBuff({{{90, 107, 30, 90, 1}}, Record::array()});
    EXPECT_EQ(player.bufManager->getAttrAddn(107), 30);
    EXPECT_EQ(player.bufManager->getAttrAddn(44), 70);
    EXPECT_EQ(player.bufManager->getSpecialAttrAddn(41), 30) << "prison and kills both raise attack";
    EXPECT_EQ(player.bufManager->getSpecialAttrAddn(107), 0);

    // The new 107 has 90 s and would still run, so the zero at the end comes from the heartbeat,
    // whose empty lists replace everything.
    live(61);
    EXPECT_TRUE(player.bufManager->getBufByAttrID(44).empty());
    EXPECT_EQ(player.bufManager->getSpecialAttrAddn(41), 30) << "the server ends special ones";
    heart({{"buff", {Record::array(), Record::array()}}});
    EXPECT_EQ(player.bufManager->getAttrAddn(107) + player.bufManager->getSpecialAttrAddn(41), 0);
}

TEST_F(Bonuses, GrowWithBuildings)
{
    struct {
        Record buildings;
        std::int64_t attribute, addition;
    } const cases[] = {
        {{{1009, 4, 1}}, 42, 0},     {{{1009, 12, 1}}, 42, 200}, {{{1009, 21, 1}}, 42, 1000},
        {{{1009, 12, 1}, {1009, 20, 2}}, 42, 600}, {{{1007, 0, 1}}, 106, 0}, {{{1017, 2, 1}}, 109, 500},
        {{{1014, 21, 1}}, 43, 500},  {{{1017, 21, 1}}, 41, 200},
    };
    for (const auto& [buildings, attribute, addition] : cases) {
        // Without this the buildings of the previous case could add to the next one.
        player.init();
        login({{"build_in", buildings}});
        EXPECT_EQ(player.buildBufManager->getAttrAddn(attribute), addition) << buildings;
    }
}

TEST_F(Bonuses, OfATitleEndWithIt)
{
    login({{"title", 3002}});
    // Attribute 41 stands twice in the title's row: 300 + 50.
    EXPECT_EQ(player.titleBufManager->getAttrAddn(41), 350);
    EXPECT_EQ(player.titleBufManager->getAttrAddn(101), -200);
    heart({{"title", 0}});
    EXPECT_EQ(player.titleBufManager->getAttrAddn(41), 0);
}

TEST_F(Bonuses, ShortenTimesAndRaiseLoads)
{
    const auto buffs = [](Record rows) { return Record{{"buff", {std::move(rows), Record::array()}}}; };
    login(buffs({{9, 45, 1000, 9, 1}, {9, 15, 1500, 9, 1}, {9, 44, 2500, 9, 1}, {9, 107, -500, 9, 1}, {9, 201, 2500, 9, 1}}));
    // 100 / 1.25 = 80, 100 / 1.1 = 90.9 and 100 / 1.5 = 66.7, each cut to whole seconds.
    EXPECT_EQ(player.helper->getMarchTime(100, 2), 80);
    EXPECT_EQ(player.helper->getMarchTime(100, 1), 90);
    EXPECT_EQ(player.helper->getResourceTransTime(100, 2), 66);
    EXPECT_EQ(player.helper->getLoadedByType(1000, 3), 1250);
    EXPECT_EQ(player.helper->getBuildRealCD(3600), 3600) << "a malus does not slow building";
}

TEST_F(Bonuses, RaiseOutputAndMarches)
{
    login({{"build_in", {{1001, 1, 1}, {1017, 2, 2}}}, {"build_out", {{1002, 1, 1}, {1002, 2, 2}, {1002, 9, 3}}},
           {"buff", {{{9, 102, 1000, 9, 1}, {9, 101, -500, 9, 1}, {9, 302, 2500, 9, 1}, {9, 130, 5000, 9, 1}}, Record::array()}}});
    const Helper& helper = *player.helper;
    // Levels 1 and 2 give 100 + 150 = 250, and the buff adds 10%. Passing true asks for that added
    // part alone. Capacity, 1000 + 1500, is not raised.
    EXPECT_EQ(helper.getResOutput(2), 275) << "a level without a row adds nothing";
    EXPECT_EQ(helper.getResOutput(2, true), 25);
    EXPECT_EQ(helper.getItemBufAddRes(2), 25);
    EXPECT_EQ(helper.getVIPAddRes(2), 0);
    EXPECT_EQ(helper.getResCapacity(2), 2500);
    EXPECT_EQ(helper.getResOutput(1), 200) << "a malus does not lower output";
    EXPECT_EQ(helper.getResCapacity(1), 2000);
    EXPECT_EQ(helper.getResOutput(0) + helper.getResOutput(6), 0);
    EXPECT_EQ(helper.getNumPerTroop(), 251);
    EXPECT_EQ(helper.getTroopNum(), 2.5);
}

TEST_F(Bonuses, InstantPricesCountWhatIsMissing)
{
    game.data.item = {"item", {{.sid = 20001, .sale = 10}, {.sid = 20002, .sale = 25}}};
    login({{"silver", 6000}, {"items", {20001, 1}}});
    const auto cost = [](std::vector<std::int64_t> resources, std::int64_t time, std::vector<Quickly::NeededItem> items = {}) {
        return player.quicklyMgr->getDiamondCost(resources, time, items);
    };
    EXPECT_EQ(cost({500, 5000, 0, 0, 0, 0}, 0), 0);
    // Prices go in steps: 2999 silver missing and 59 s cost 45, one more of each costs 230.
    EXPECT_EQ(cost({0, 8999, 0, 0, 0, 0}, 59), 45);
    EXPECT_EQ(cost({0, 9000, 0, 0, 0, 0}, 60), 230);
    EXPECT_EQ(cost({0, 0, 0, 100, 0, 0}, 30), 45);
    EXPECT_EQ(cost({}, 259201), 8800);
    // The item in stock is not charged: 2 x 10 + 2 x 25.
    EXPECT_EQ(cost({}, 0, {{20001, 3}, {20002, 2}}), 70);
}

TEST(ArmyBelong, TellsOwnAlliedAndHostile)
{
    using enum globalData::ARMY_BELONG;
    // The same player is ME whatever the alliances say, here 55 against 99.
    EXPECT_EQ(globalData::armyBelong(7, 55, 7, 99), ME);
    EXPECT_EQ(globalData::armyBelong(7, 55, 8, 55), ALLIANCE);
    EXPECT_EQ(globalData::armyBelong(7, 55, 8, 56), ENEMY);
    EXPECT_EQ(globalData::armyBelong(7, 0, 8, 0), ENEMY) << "without an alliance nobody is an ally";
}
