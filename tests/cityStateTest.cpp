/*
 * Feeds the player's city data with login records, server updates and passing time, and checks
 * what the managers then hold and announce. Each test starts with begin(), which logs in with the
 * countdowns silenced and only then listens for news, so the recorded lists hold what happened
 * after the login. Countdowns come from login fields, a "cd" list or initCDInfo, run down through
 * heartbeat or step, and hand their result to soldiers, traps, equipment or buildings when they
 * end. A construction that runs out has to be confirmed by the server first. The building tests
 * also put a recording city view in place of the real scene to see which changes reach it.
 */
#include "clientTest.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/equipBag.h"
#include "dataMgr/researchMgr.h"
#include "dataMgr/soldierManager.h"
#include "dataMgr/trapManager.h"
#include "heard.h"
#include "obj/cdBox.h"
#include "obj/cityView.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/itemRows.h"

#include <thread>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The fixture is a message handler itself, so that begin() and the tests can call listen()
// directly.
class CityStateTest : public StateTest, protected vq::MsgHandler
{
protected:
    // A city without running countdowns, then what the test wants.
    void begin(const Record& fields = Record::object())
    {
        // Null or empty values silence the countdown fields of the login. The test's own fields
        // are merged in afterwards and replace whole entries, so a test that names build_cd gets
        // exactly its own.
        Record quiet = {{"cd", Record::array()}, {"build_cd", nullptr}, {"ability_cd", nullptr}, {"equipcd", nullptr},
                        {"branch_cd", nullptr}, {"trap_cd", nullptr}, {"branchHN", nullptr}, {"buff", nullptr},
                        {"cdh", nullptr}};
        quiet.update(fields);
        login(quiet);
        channel = &useSilentChannel();
        // Cleared after the login because a test may call begin() twice, and the handlers of the
        // first round can hear the second login. On the first call they are hooked up below, too
        // late to hear the countdowns the login brings.
        for (const auto list : {&started, &finished, &changed}) list->clear();
        listen<MSG::CD_STARTED>([this](const CdNews& cd) { started.push_back(cd.cdType); });
        listen<MSG::CD_FINISHED>([this](const CdNews& cd) { finished.push_back(cd.cdType); });
        listen<MSG::CD_CHANGED>([this](const CdNews& cd) { changed.push_back(cd.cdType); });
        // Drops the requests of the login, so counts start at zero.
        server.forget();
    }
    static CdBox& cds() { return *player.cdBox; }
    static SoldierManager& soldiers() { return *player.soldierManager; }
    std::int64_t questions() const      // "is the construction over?"
    {
        // The whole request has to be equal, so one with any further field is not counted.
        return std::ranges::count(server.operations(), R"({"channel":1,"type":8})"_json);
    }

    SilentChannel* channel = nullptr;
    HintsHeard said;
    std::vector<int> started, finished, changed;
};

TEST_F(CityStateTest, OnlyTheServerEndsAConstruction)
{
    begin({{"build_cd", {5, 100, 2, 1001, 2, 1, 1}}});
    const BuildingMgr& buildings = *player.buildingMgr;
    // The flag is true when no construction is running, so false means the builders are busy.
    EXPECT_FALSE(buildings.getBuildingFlag());
    EXPECT_THAT(started, IsEmpty());
    // The first answer gives three more seconds, the second ends the work. So the first question
    // comes when the countdown runs out, and the second about three seconds later.
    server.replyOnce(1, 8, {{"result", 0}, {"cd", 3}});
    server.replyOnce(1, 8, {{"result", 0}, {"cd", 0}});
    // Read from the box instead of taken as 5. One second before the end nothing may have been
    // asked, and half a second after it exactly one question is out.
    const std::int64_t left = cds().getCD(CDTYPE::BUILD);
    step(std::chrono::seconds(left - 1));
    EXPECT_EQ(questions(), 0);
    step(1500ms);
    EXPECT_EQ(questions(), 1);
    EXPECT_FALSE(buildings.getBuildingFlag());
    step(4s);
    EXPECT_EQ(questions(), 2);
    EXPECT_THAT(finished, ElementsAre(CDTYPE::BUILD));
    EXPECT_TRUE(buildings.getBuildingFlag());
}

TEST_F(CityStateTest, ARefusedQuestionAfterAPauseIsAskedAgainASecondLater)
{
    begin({{"build_cd", {500, 500, 2, 1001, 2, 1, 1}}});
    server.replyOnce(1, 8, {{"result", 5}});
    server.replyOnce(1, 8, {{"result", 0}, {"cd", 0}});
    // The server's clock leaps 600 seconds, more than the 500 the construction has left, and the
    // heart brings the news. The refusal must not end the work, only lead to a second question
    // within the three seconds.
    server.city().setClock([this] { return now() + 600; });
    sendHeart({});
    step(3s);
    EXPECT_EQ(questions(), 2);
    EXPECT_TRUE(player.buildingMgr->getBuildingFlag());
}

TEST_F(CityStateTest, AsksAgainOnlyWhenAQuestionHasItsAnswer)
{
    begin({{"build_cd", {1000, 1000, 2, 1001, 2, 1, 1}}});
    const auto heard = [this](int number) {         // the server hears them in its own time
        // Waits up to five seconds for the expected number, then 50 ms more so that a question too
        // many would be counted as well.
        for (int i = 0; i < 1000 && questions() < number; ++i) std::this_thread::sleep_for(5ms);
        std::this_thread::sleep_for(50ms);
        return questions();
    };
    // Answers are held back, so the question stays open. However long the countdown has been over,
    // three more seconds must not bring a second one.
    server.hold();
    cds().heartbeat(1000);
    step(3s);
    EXPECT_EQ(heard(1), 1);

    // Resetting the command queue loses the open question. The box has to notice that and ask
    // again, or the construction would wait forever for an answer.
    vq::httpCmdSequence.init();     // takes the question with it
    step(3s);
    EXPECT_EQ(heard(2), 2);
    server.release();
}

TEST_F(CityStateTest, EveryEndOfAConstructionFreesTheBuilders)
{
    begin();
    // Two ends that need no answer to a question: a server list without the construction, and a
    // countdown set straight to zero.
    const std::function<void()> ends[] = {[] { player.synData({{"cd", Record::array()}}); },
                                          [] { cds().setCD(CDTYPE::BUILD, 0); }};
    for (const auto& end : ends) {
        cds().initCDInfo(CDTYPE::BUILD, {50, 50, 2, 1001, 2, 1, 1});
        EXPECT_FALSE(player.buildingMgr->getBuildingFlag());
        end();
        EXPECT_TRUE(player.buildingMgr->getBuildingFlag());
    }
}

TEST_F(CityStateTest, TrainedSoldiersJoinTheCityOnce)
{
    begin({{"branch", {100, 0, 0, 0}}, {"branchA", {10, 0, 0, 0}}, {"branchH", {5, 0, 0, 0}}, {"branch_cd", {20, 60, 1, 50}}});
    // Of 100 soldiers 10 are away and 5 wounded, which leaves 85 in the city. The 50 trained ones
    // make it 135, and 150 in total.
    EXPECT_EQ(soldiers().getCityArmy().getSoldierNumberByType(1), 85);
    cds().heartbeat(cds().getCD(CDTYPE::BRANCH));
    EXPECT_EQ(soldiers().getCityArmy().getSoldierNumberByType(1), 135);
    EXPECT_EQ(soldiers().getTotalArmy().getSoldierTotalNumber(), 150);
    EXPECT_THAT(said.hints, ElementsAre(Record{1000, Army::infoOf(1)->name, 50}));

    // The server still lists the training with one second left, so the countdown starts again and
    // ends a second time. The news comes twice, but the 50 soldiers were already handed over and
    // must not be added again.
    player.synData({{"cd", {CDTYPE::BRANCH, 1, 60}}});     // the server was a moment behind
    player.synData({{"cd", Record::array()}});
    EXPECT_THAT(finished, ElementsAre(CDTYPE::BRANCH, CDTYPE::BRANCH));
    EXPECT_EQ(soldiers().getTotalArmy().getSoldierTotalNumber(), 150);
}

TEST_F(CityStateTest, AHeartsListEndsWhatItLacks)
{
    begin({{"branch", {100, 0, 0, 0}}, {"branchA", {0, 0, 0, 0}}, {"branchH", {30, 0, 0, 0}},
           {"branchHN", {500, 600, 20, 0, 0, 0}}, {"buff", {Record::array(), {{1}, {1}, {900, 0, 0, 1000}}}}});
    // Thirty are wounded and 20 of them already lie in the healing queue, so 10 can still be sent
    // there.
    EXPECT_EQ(soldiers().getHealableSoldierNum(1), 10);
    // The list holds kind, seconds left and total for each countdown. Healing is not in it and so
    // counts as done: 20 recover, 10 stay wounded and the city rises from 70 to 90. The buff is
    // missing too but runs on, as it comes from its own field.
    player.synData({{"cd", {3, 40, 100}}});
    EXPECT_EQ(soldiers().getHurtArmy().getSoldierNumberByType(1), 10);
    EXPECT_EQ(soldiers().getCityArmy().getSoldierNumberByType(1), 90);
    EXPECT_EQ(soldiers().getTotalArmy().getSoldierTotalNumber(), 100);
    EXPECT_EQ(soldiers().getHealingSoldierNumber(), 0);
    EXPECT_EQ(cds().getCD(CDTYPE::RESEARCH), 40);
    EXPECT_TRUE(cds().running(CDTYPE::KILLHERO_BUFF));
    EXPECT_THAT(finished, ElementsAre(CDTYPE::REMEDY));
    // An update without a cd list says nothing about countdowns, so it ends none.
    player.synData({{"power", 1}});
    EXPECT_EQ(finished.size(), 1u);
}

TEST_F(CityStateTest, HealingAtOnceLeavesTheQueueAlone)
{
    begin({{"branch", {100, 0, 0, 0}}, {"branchA", {0, 0, 0, 0}}, {"branchH", {30, 0, 0, 0}},
           {"branchHN", {500, 600, 20, 0, 0, 0}}});
    // Asks for 25, but 20 of the 30 wounded belong to the queue. Only the other 10 are healed, as
    // the hint confirms, and the queue keeps its 20.
    soldiers().healSoldierFinish({25, 0, 0, 0});
    EXPECT_EQ(soldiers().getHurtArmy().getSoldierNumberByType(1), 20);
    EXPECT_EQ(soldiers().getHealingSoldierByType(1), 20);
    player.synData({{"branchH", {15, 0, 0, 0}}});       // five died meanwhile
    // The queue still counts 20 while only 15 wounded are left. The end heals 15, so the number of
    // wounded can't fall below zero.
    cds().setCD(CDTYPE::REMEDY, 0);
    EXPECT_EQ(soldiers().getHurtArmy().getSoldierTotalNumber(), 0);
    EXPECT_EQ(soldiers().getCityArmy().getSoldierTotalNumber(), 100);
    EXPECT_THAT(said.hints, ElementsAre(Record{1007, 10}, Record{1007, 15}));
}

TEST_F(CityStateTest, AnHoursPauseIsOneStep)
{
    begin({{"cd", {8, 3600, 9000, 9, 3700, 9000, 16, 5, 10}}, {"build_cd", {100, 100, 2, 1001, 2, 1, 1}}});
    const std::int64_t longest = cds().getCD(CDTYPE::FORBIDVIEW);
    // One step covers the whole hour. Peace ends exactly on its last second and the march long
    // before, while the third keeps its remainder. The construction is over as well, yet it brings
    // a single question and no finish of its own.
    cds().heartbeat(3600);
    EXPECT_THAT(finished, ElementsAre(CDTYPE::PEACE, CDTYPE::MARCH));
    EXPECT_EQ(cds().getCD(CDTYPE::FORBIDVIEW), longest - 3600);
    settle();
    EXPECT_EQ(questions(), 1);
}

TEST_F(CityStateTest, SettingACountdownSaysWhatHappened)
{
    begin();
    // A zero for a countdown that isn't running is no end: this call and the last one together
    // give a single finish.
    cds().setCD(CDTYPE::PEACE, 0);
    cds().setCD(CDTYPE::PEACE, 10, 20);
    // Set without a total, the countdown keeps its old one of 20.
    cds().setCD(CDTYPE::PEACE, 5);
    EXPECT_EQ(cds().getCDInfo(CDTYPE::PEACE).total_cd, 20);
    cds().setCD(CDTYPE::PEACE, 0);
    EXPECT_THAT(changed, ElementsAre(CDTYPE::PEACE, CDTYPE::PEACE));
    EXPECT_THAT(started, ElementsAre(CDTYPE::PEACE));
    EXPECT_THAT(finished, ElementsAre(CDTYPE::PEACE));
}

TEST_F(CityStateTest, SkipsWhatItDoesNotKnow)
{
    // Kind 99 is skipped together with its two numbers, so the peace entry behind it is still
    // read, and the lone 7 at the end is ignored. Training without type and number and healing
    // without all its counts are refused whole.
    begin({{"cd", {99, 1, 1, 8, 50, 50, 7}}, {"cdh", {-1, 40}}, {"branch_cd", {20, 60}}, {"trap", {{4242, 5}}},
           {"branchHN", {20, 60, 5}}});
    EXPECT_GT(cds().getCD(CDTYPE::PEACE), 0);
    EXPECT_FALSE(cds().running(CDTYPE::BRANCH));
    EXPECT_EQ(player.trapManager->getTrapNum(), 0);
    EXPECT_EQ(soldiers().getHealingSoldierNumber(), 0);     // else they would never leave the queue
    for (const char* line : {"kind 99", "kind 40", "too short", "kind 4242"}) EXPECT_THAT(log, Contains(HasSubstr(line)));
}

TEST_F(CityStateTest, DescribesRunningWork)
{
    begin();
    const BuildingRow& building = game.data.building[0];
    const ResearchRow& research = game.data.research[0];
    const TrapRow& trap = game.data.trap[0];
    cds().initCDInfo(CDTYPE::BUILD, {9, 9, 3, building.sid, 4, 1, 1});
    cds().initCDInfo(CDTYPE::RESEARCH, {9, 9, research.sid});
    cds().initCDInfo(CDTYPE::TRAP, {9, 9, trap.sid, 30});
    // No piece has the sid -7, so the description must be empty. Peace below is empty too, since
    // it isn't running.
    cds().initCDInfo(CDTYPE::EQUIP, {9, 9, -7, 1, 1, nullptr});
    const std::pair<int, std::string> cases[] = {
        {CDTYPE::BUILD, vq::lang::getStrByID(2402) + " " + building.name + " lv4"},
        {CDTYPE::RESEARCH, research.name + " lv" + std::to_string(research.level)},
        {CDTYPE::TRAP, trap.name + " × 30"}, {CDTYPE::EQUIP, ""}, {CDTYPE::PEACE, ""}};
    for (const auto& [kind, line] : cases) EXPECT_EQ(cds().getDescInfo(kind), line) << kind;
}

TEST_F(CityStateTest, AForgedPieceEntersTheBag)
{
    // The piece has the id 777 and the level 2 it had before the work, so it enters the bag with
    // level 3. The fallback sid keeps an empty table from being read.
    begin({{"equip", Record::array()}, {"equipcd", {20, 60, game.data.equip.empty() ? 1 : game.data.equip[0].sid, 777, 2, {1, 2}}}});
    cds().setCD(CDTYPE::EQUIP, 0);
    ASSERT_NE(player.equipBag->getEquipById(777), nullptr);
    EXPECT_EQ(player.equipBag->getEquipById(777)->lv, 3);
}

TEST_F(CityStateTest, TheAllianceHelpsOnceACountdown)
{
    begin({{"cdh", {CDTYPE::BUILD}}, {"build_cd", {900, 900, 2, 1001, 2, 1, 1}}});
    EXPECT_TRUE(cds().getCDInfo(CDTYPE::BUILD).helped);
    // The mark belongs to one run of a countdown. Starting the same kind anew clears it, so help
    // can be asked for again.
    cds().initCDInfo(CDTYPE::BUILD, {900, 900, 2, 1001, 2, 1, 1});
    EXPECT_FALSE(cds().getCDInfo(CDTYPE::BUILD).helped);
}

// --- buildings

namespace {

// The city scene as far as it notes what it has to show.
struct ShownCity : CityView {
    // Writes into the list of the city that made it. It holds that list by reference and must not
    // outlive the city.
    struct Shown : BuildingObj {
        Shown(const BuildingRecord& record, std::vector<std::string>& heard_)
            : BuildingObj(Building(record)), heard(heard_)
        {
        }
        void upgradeBuilding() override { heard.push_back("up " + std::to_string(build.bsid) + " " + std::to_string(build.lv)); }
        void destoryBuilding() override { heard.push_back("gone " + std::to_string(build.bsid)); }
        std::vector<std::string>& heard;
    };
    std::vector<std::string> heard;

    // Registers itself as the global view and takes itself out again when destroyed, so there
    // should be one at a time.
    ShownCity() { cityView = this; }
    ~ShownCity() override { cityView = nullptr; }
    engine::Ref<BuildingObj> getBuilding(int area, std::int64_t plot) override
    {
        // The object is made from the record as it stands at the call. A level must be raised
        // before the view is asked, and a demolished building removed only afterwards, or null
        // comes back and nothing is noted.
        const BuildingRecord* record = player.buildingMgr->getBuildingByBsid(area, plot);
        return record ? engine::make<Shown>(*record, heard) : nullptr;
    }
    engine::Ref<BuildingObj> getBuildingBySid(std::int64_t) override { return nullptr; }
};

}  // namespace

TEST_F(CityStateTest, EveryRaisedBuildingGetsItsLevel)
{
    // Each entry is sid, level and plot. Plots 1 and 2 rise by two levels, while plot 3 would fall
    // from 2 to 1 and has to keep its 2.
    const Record before = {{1001, 3, 1}, {1009, 2, 2}, {1009, 2, 3}}, after = {{1001, 5, 1}, {1009, 4, 2}, {1009, 1, 3}};
    BuildingMgr* buildings = nullptr;
    std::unique_ptr<ShownCity> city;
    // Runs once without a view and once with one, because levels must be right even when no city
    // is shown. In the second round each raised building is reported once, with its final level.
    for (const bool shown : {false, true}) {
        begin({{"build_in", before}, {"build_out", Record::array()}});
        buildings = player.buildingMgr.get();
        buildings->init();
        buildings->initData({{"build_in", before}});
        if (shown) city = std::make_unique<ShownCity>();
        player.synData({{"build_in", after}});
        EXPECT_EQ(buildings->getBuildingMaxLvBySid(1001), 5);
        EXPECT_EQ(buildings->getMaxLvBuildingBySid(1009)->bsid, 2);
        EXPECT_EQ(buildings->getBuildingByBsid(1, 3)->lv, 2);
    }
    EXPECT_THAT(city->heard, ElementsAre("up 1 5", "up 2 4"));
}

TEST_F(CityStateTest, ADemolitionTakesOneBuildingAtATime)
{
    begin();
    BuildingMgr& buildings = *player.buildingMgr;
    buildings.init();
    buildings.initData({{"build_out", {{1002, 1, 1}, {1002, 1, 2}, {1003, 1, 3}}}});
    ShownCity city;
    // An empty list removes nothing, so all three outer buildings stay.
    player.synData({{"build_out", Record::array()}});
    EXPECT_EQ(buildings.getBuildings(2).size(), 3u);
    // Both buildings of sid 1002 are missing from the list, but one update takes only one of them,
    // here plot 1. The same list sent again takes plot 2.
    player.synData({{"build_out", {{1003, 1, 3}}}});
    EXPECT_EQ(buildings.getBuildingNumBySid(1002), 1);
    player.synData({{"build_out", {{1003, 1, 3}}}});
    EXPECT_EQ(buildings.getBuildingNumBySid(1002), 0);
    EXPECT_THAT(city.heard, ElementsAre("gone 1", "gone 2"));
}

// --- research, soldiers, traps

TEST_F(CityStateTest, ALearnedLevelIncludesTheLowerOnes)
{
    // The last two digits are the level: 10103 is level 3 of research 101. It therefore includes
    // 10102 but not 10104, and the change to 10202 leaves it as it was.
    begin({{"ability", {10103, 10201}}});
    ResearchMgr& research = *player.researchMgr;
    player.synData({{"abilitychange", {10202}}});
    EXPECT_EQ(research.getResearchLv(102), 2);
    EXPECT_TRUE(research.isTechResearch(10102));
    EXPECT_FALSE(research.isTechResearch(10104));
    EXPECT_FALSE(research.isTechResearch(10301));
}

TEST_F(CityStateTest, SoldierTiersStayUnlocked)
{
    begin({{"ability", Record::array()}});
    EXPECT_EQ(player.getSoldierLevel(1), 1);
    const std::int64_t unlock = game.data.army[2].unlock;
    // One level beyond what the third row asks for. The soldier level must still be 3, so an
    // unlock has to accept higher levels and not just the exact one.
    player.researchMgr->addResearch(unlock + 1);
    EXPECT_EQ(player.getSoldierLevel(1), 3);
}

TEST_F(CityStateTest, ArmiesFollowTheServersLists)
{
    begin({{"branch", {100, 50, 7, 0}}, {"branchA", {0, 0, 0, 0}}, {"branchH", {0, 0, 0, 0}}});
    std::vector<SoldierNumNews> heard;
    listen<MSG::SOLDIER_NUM_CHANGE>([&](const SoldierNumNews& change) { heard.push_back(change); });
    // The number comes as text and the other three types are missing. Type 1 falls to 100 - 40 =
    // 60 in the city, the rest stay.
    player.synData({{"branchA", {"40"}}});      // a short list leaves the other types
    EXPECT_THAT(soldiers().getCityArmy().getCounts(), ElementsAre(60, 50, 7, 0));
    // Soldiers who leave are still in the total, dismissed ones are not. So type 1 keeps its 100
    // while type 2 drops to 45 in both armies.
    soldiers().armyLeave(Army({10, 0, 0, 0}));
    soldiers().fireSoldier(2, 5);
    EXPECT_THAT(soldiers().getCityArmy().getCounts(), ElementsAre(50, 45, 7, 0));
    EXPECT_THAT(soldiers().getTotalArmy().getCounts(), ElementsAre(100, 45, 7, 0));
    ASSERT_EQ(heard.size(), 3u);
    EXPECT_TRUE(heard[0].city && heard[0].field && !heard[0].total && !heard[0].wounded);
}

TEST_F(CityStateTest, LoadsAreRoundedByTypeAndUpkeepOnce)
{
    // Abilities, hero, title and inner buildings are emptied, leaving the two buffs to set the
    // results: 1234 adds 12.34 percent to the load and 777 adds 7.77 percent to the upkeep.
    begin({{"ability", Record::array()}, {"hero", nullptr}, {"vip", {1, 0, 0, 0}}, {"title", 0}, {"build_in", Record::array()},
           {"buff", {{{900, 44, 1234, 900, 1}, {900, 47, 777, 900, 1}}, Record::array()}}});
    const Army army({7, 13, 0, 1});
    std::int64_t load = 0, upkeep = 0;
    for (int type = 1; type <= 4; ++type) {
        // Cut to a whole number for each type before adding. Two types with a base load of 7 each
        // would give 7 + 7 = 14, while cutting only the sum gives 15. Upkeep is added up first and
        // cut once.
        load += Army::infoOf(type)->loaded * army.getSoldierNumberByType(type) * 11234 / 10000;
        upkeep += Army::infoOf(type)->charge * army.getSoldierNumberByType(type);
    }
    // Guards the comparison below, which would prove little if both sides were zero.
    EXPECT_GT(load, 0);
    EXPECT_EQ(army.getArmyLoaded(), load);
    EXPECT_EQ(army.getCharge(), upkeep * 10777 / 10000);
}

TEST_F(CityStateTest, TrainingIsLimitedByBarracksCityAndStock)
{
    begin({{"branch", {0, 0, 0, 0}}});
    const ArmyRow& row = *Army::infoOf(1);
    // So much of everything that stock is no limit, which leaves the smaller of the barracks and
    // city limits.
    for (const char* code : {"rock", "wood", "mine", "food", "silver"}) player.setResource(code, 1'000'000'000);
    const std::int64_t full = soldiers().getCurTrainUpLimit(1).number;
    EXPECT_EQ(full, std::min(soldiers().getTrainOnceUpLimit(), soldiers().getCitySoldierLimit()));
    EXPECT_GT(full, 0);
    ASSERT_GT(row.costs[2], 0);
    // One unit short of the food for three soldiers, so two can be trained.
    player.setResource("food", row.costs[2] * 2 + row.costs[2] - 1);
    EXPECT_EQ(soldiers().getCurTrainUpLimit(1).number, 2);
    // A negative stock must give zero, not a negative number. Food is the third cost in the army
    // row but the fourth entry in the shortage list.
    player.setResource("food", -5);
    EXPECT_EQ(soldiers().getCurTrainUpLimit(1).number, 0);
    EXPECT_THAT(soldiers().getCurTrainUpLimit(1).shortage, ElementsAre(false, false, false, true, false));
    player.setResource("food", 1'000'000'000);
    // Far more soldiers than the city may hold: the room left is below zero, and the limit still
    // has to be 0.
    player.synData({{"branch", {1'000'000'000, 0, 0, 0}}});
    EXPECT_EQ(soldiers().getCurTrainUpLimit(1).number, 0);
}

TEST_F(CityStateTest, TrapsAreBuiltDismissedAndCounted)
{
    begin({{"trap", Record::array()}});
    const std::int64_t sid = game.data.trap[0].sid, other = game.data.trap[1].sid;
    TrapManager& traps = *player.trapManager;
    // Sid and number may come as text. The 7 traps and the 3 built below make 10, and one of the
    // other kind is left after the dismissal, 11 in all.
    player.synData({{"trap", {{std::to_string(sid), "7"}, {other, 2}}}});
    cds().initCDInfo(CDTYPE::TRAP, {5, 5, sid, 3});
    cds().heartbeat(5);
    traps.fireTrap(other, 1);
    EXPECT_EQ(traps.getTraps().at(sid), 10);
    EXPECT_EQ(traps.getTrapNum(), 11);
    EXPECT_THAT(said.hints, ElementsAre(Record{1002, game.data.trap[0].name, 3}, Record{1003, game.data.trap[1].name, 1}));
    // Unlike a short soldier list, a trap list replaces everything: the kind it leaves out is
    // gone, and 4 remain.
    player.synData({{"trap", {{other, 4}}}});
    EXPECT_EQ(traps.getTrapNum(), 4);
}
