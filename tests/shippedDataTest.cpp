/*
 * Loads the game's real tables once and checks them against each other, so that a wrong row fails
 * here and not in a running screen. The suite's set-up fills one GameData and records what the
 * loader logs; the tests only read these, so they can run in any order. Many checks follow
 * references from one table to another by sid, where -1 or, for heroes' flairs, 0 stands for no
 * reference. Others hold the sizes, row orders and number patterns that code may count on.
 */
#include "engine/log.h"
#include "engine/services.h"
#include "obj/buildingKind.h"
#include "vq/gameDataLoader.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/systemRows.h"

#include <gmock/gmock.h>

#include <set>

using namespace vq;

namespace {

// The tables as they are shipped. Each rule below keeps a screen or a manager from breaking.
class ShippedData : public testing::Test
{
protected:
    static void SetUpTestSuite()
    {
        engine::setResourceFolder(RESOURCE_FOLDER);
        // The sink has to be in place before loading starts, for IsCompleteAndUnique fails on any
        // line the loader logs. It is taken out again right after, so later messages don't end up
        // in the list.
        engine::setLogSink([](std::string_view line) { log.emplace_back(line); });
        data = new GameData(gameDataLoader::loadData());
        engine::setLogSink({});
    }
    static void TearDownTestSuite()
    {
        delete data;
        // The texts are global, not part of the GameData, so deleting the tables would leave them
        // behind for whatever runs next.
        lang::setTexts({});
    }
    // Owned by the suite: valid from its set-up to its tear-down.
    static GameData* data;
    static std::vector<std::string> log;                  // what the loader had to say
};
GameData* ShippedData::data = nullptr;
std::vector<std::string> ShippedData::log;

template <class Row> void expectUnique(const Table<Row>& table, const char* name)
{
    std::set<std::int64_t> seen;
    // insert() reports false in second when the sid is already in the set, so the later one of two
    // equal rows is named.
    for (const Row& row : table) EXPECT_TRUE(seen.insert(row.sid).second) << name << " " << row.sid;
    // The loop passes over an empty table without a complaint; this catches it.
    EXPECT_FALSE(table.empty()) << name;
}

// Levels must run from 1 without a gap in row order, so that the row at index i has level i + 1.
template <class Row> void expectLevels(const Table<Row>& table, const char* name, std::size_t count = 21)
{
    // A shorter table would be indexed past its end below. The assertion leaves only this helper;
    // the calling test goes on with the next table.
    ASSERT_EQ(table.size(), count) << name;
    for (std::size_t i = 0; i < count; ++i) EXPECT_EQ(table[i].level, static_cast<int>(i) + 1) << name;
}

}  // namespace

TEST_F(ShippedData, IsCompleteAndUnique)
{
    EXPECT_THAT(log, testing::IsEmpty());
    const GameData& d = *data;
    expectUnique(d.building, "building");
    expectUnique(d.army, "army");
    expectUnique(d.armyType, "armyType");
    expectUnique(d.trap, "trap");
    expectUnique(d.research, "research");
    expectUnique(d.instance, "instance");
    expectUnique(d.instanceGroup, "instanceGroup");
    expectUnique(d.item, "item");
    expectUnique(d.gem, "gem");
    expectUnique(d.equip, "equip");
    expectUnique(d.equipMaterial, "equipMaterial");
    expectUnique(d.rewards, "rewards");
    expectUnique(d.recharge, "recharge");
    expectUnique(d.attr, "attr");
    expectUnique(d.hero, "hero");
    expectUnique(d.skill, "skill");
    expectUnique(d.spSkill, "spSkill");
    expectUnique(d.kingTitle, "kingTitle");
    expectUnique(d.allienceRank, "allienceRank");
    expectUnique(d.unionGift, "unionGift");
    expectUnique(d.quests, "quests");
    expectUnique(d.hintFrame, "hintFrame");
    expectUnique(d.languageType, "languageType");
    expectUnique(d.serverList, "serverList");
    expectLevels(d.academy, "academy");
    expectLevels(d.barrack, "barrack");
    expectLevels(d.embassy, "embassy");
    expectLevels(d.hospital, "hospital");
    expectLevels(d.main, "main");
    expectLevels(d.market, "market");
    expectLevels(d.prison, "prison");
    expectLevels(d.villa, "villa");
    expectLevels(d.wall, "wall");
    expectLevels(d.heroLv, "heroLv", 50);
    expectLevels(d.vip, "vip", 10);
    EXPECT_EQ(d.resInfo.size(), 10u);
    EXPECT_EQ(d.daily.size(), 31u);
    EXPECT_EQ(d.daily_s.size(), 7u);
    EXPECT_EQ(d.noviceGift.size(), 14u);
    EXPECT_EQ(d.fieldFunc.size(), 8u);
}

TEST_F(ShippedData, HasATextWhereverOneIsLinked)
{
    const auto named = [](const auto& table, const char* name) {
        for (const auto& row : table) EXPECT_FALSE(row.name.empty()) << name;
    };
    // A language file that can't be read counts as an empty text, which then fails on its size
    // instead of ending the test.
    for (int language : {lang::Chinese, lang::Chinese_tw, lang::English, lang::Korean})
        EXPECT_GT(gameDataLoader::readLanguage(engine::readFile(lang::fileOf(language)).value_or("")).size(), 1000u);
    named(data->building, "building");
    named(data->army, "army");
    named(data->trap, "trap");
    named(data->research, "research");
    named(data->item, "item");
    named(data->equip, "equip");
    named(data->equipMaterial, "equipMaterial");
    named(data->gem, "gem");
    named(data->hero, "hero");
    named(data->skill, "skill");
    named(data->quests, "quests");
    named(data->resInfo, "resInfo");
    for (const HintFrameRow& row : data->hintFrame) EXPECT_FALSE(row.text.empty()) << row.sid;
    for (const NoticeRow& row : data->notice) EXPECT_FALSE(row.client.empty()) << row.result;
    // A guide row holds just the id of its text, so the text is looked up among those that loading
    // has set.
    for (const GuideRow& row : data->guide) EXPECT_NE(lang::getStrByID(row.id), "") << row.step;
}

TEST_F(ShippedData, SoldiersAndResearchFitTogether)
{
    // The sid under which traps appear among the battle's soldiers.
    constexpr int traps = 101;
    ASSERT_EQ(data->army.size(), 16u);
    // Four types of four levels each, in order: the row at index 6 has type 6 / 4 + 1 = 2 and
    // level 6 % 4 + 1 = 3.
    for (std::size_t i = 0; i < 16; ++i) {
        const ArmyRow& row = data->army[i];
        EXPECT_EQ(row.type, static_cast<int>(i / 4) + 1);
        EXPECT_EQ(row.level, static_cast<int>(i % 4) + 1);
        // Comparing the two conditions checks both directions: level 1 must need no research, and
        // a higher level must name one.
        EXPECT_EQ(row.unlock == -1, row.level == 1) << row.sid;
        EXPECT_TRUE(row.unlock == -1 || data->research.bySid(row.unlock)) << row.sid;
        EXPECT_EQ(row.costs.size(), 6u);
        EXPECT_NE(data->battleArmy.bySid(row.sid), nullptr) << row.sid;
    }
    EXPECT_NE(data->battleArmy.bySid(traps), nullptr);
    for (const BattleArmyRow& row : data->battleArmy) {             // every movement is drawn as often as it says, for both sides
        const std::pair<std::string, int> movements[] = {{row.advance, row.advanceFn}, {row.stand, row.standFn}, {row.attack, row.attackFn},
                                                         {row.die, row.dieFn}, {row.cheer, row.cheerFn}};
        for (const auto& [name, frames] : movements) {
            for (const char* side : {"1", "2"}) {
                // A movement named "-1" doesn't exist, and traps are drawn for side 1 only.
                if (name == "-1" || (row.sid == traps && side[0] == '2')) continue;
                // The side is appended to the name in the table, so each movement needs two sets
                // of pictures, one ending in 1 and one in 2.
                EXPECT_THAT(sequenceAniHelper::animFrames("battle", name + side, frames), testing::SizeIs(frames)) << name << side;
            }
        }
    }
    for (const TrapRow& row : data->trap) EXPECT_TRUE(row.unlock == -1 || data->research.bySid(row.unlock)) << row.sid;
    for (const ResearchRow& row : data->research) {
        // The last two digits of a sid are the level, and the level before it is found at sid - 1:
        // a sid ending in 03 has level 3 and needs the one ending in 02.
        EXPECT_EQ(row.sid % 100, row.level);
        EXPECT_TRUE(row.level == 1 || data->research.bySid(row.sid - 1)) << row.sid;
        EXPECT_EQ(row.costs.size(), 6u);
        // A requirement of -1 is none; others must lead to a row of this same table.
        for (std::int64_t must : row.mustSid) EXPECT_TRUE(must == -1 || data->research.bySid(must)) << row.sid;
        EXPECT_TRUE(row.type1 == -1 || data->attr.bySid(row.type1)) << row.sid;
    }
    // Less food upkeep is what these are learned for.
    constexpr int upkeep = 47;
    // Reads as "if it changes upkeep, its value is negative"; rows with another attribute pass
    // untested.
    for (const ResearchRow& row : data->research) EXPECT_TRUE(row.type1 != upkeep || row.value1 < 0) << row.sid;
    // A skill has a list of values, of which the first is tested here; at() throws on an empty
    // list, which fails the test too.
    for (const SkillRow& row : data->skill) EXPECT_TRUE(row.type1 != upkeep || row.value1.at(0) < 0) << row.sid;
    for (const InstanceRow& row : data->instance) {
        // The group is the sid without its last two digits: 305 would belong to group 3.
        EXPECT_NE(data->instanceGroup.bySid(row.sid / 100), nullptr) << row.sid;
        // Both lists have five places, four for soldiers and the last for a trap. The sizes are
        // asserted because the loop and the line after it index into the sids.
        ASSERT_EQ(row.branchNums.size(), 5u);
        ASSERT_EQ(row.branchSids.size(), 5u);
        for (std::size_t i = 0; i < 4; ++i) EXPECT_NE(data->army.bySid(row.branchSids[i]), nullptr) << row.sid;
        EXPECT_NE(data->trap.bySid(row.branchSids[4]), nullptr) << row.sid;
    }
}

TEST_F(ShippedData, BuildingStepsFitTogether)
{
    for (const BuildingRow& row : data->building) {
        EXPECT_EQ(row.count.size(), 21u) << row.sid;
        // A step is asked for by the level it starts from, so 0 to maxLv - 1 must exist. With a
        // maxLv of 3 these are the steps from 0, 1 and 2.
        for (int level = 0; level < row.maxLv; ++level)
            EXPECT_NE(data->upgradeStep(row.sid, level), nullptr) << row.sid << " " << level;
    }
    for (const UpgradeRow& row : data->upgrade) {
        EXPECT_EQ(row.costs.size(), 6u);
        // The two lists are read side by side: the building at one index has to have the level at
        // the same index.
        ASSERT_EQ(row.mustBuildSid.size(), row.mustBuildLv.size()) << row.buildSid;
        EXPECT_EQ(row.costSids.size(), row.costNums.size()) << row.buildSid;
        for (std::int64_t must : row.mustBuildSid) EXPECT_TRUE(must == -1 || data->building.bySid(must)) << row.buildSid;
    }
    for (const MainRow& row : data->main) EXPECT_NE(data->item.bySid(row.giftSid), nullptr) << row.level;
}

TEST_F(ShippedData, ItemsAndRewardsFitTogether)
{
    const auto exists = [](std::int64_t sid) { return bool(data->getItemByID(sid)); };
    for (const ItemRow& row : data->item) {
        EXPECT_GT(row.sid, 20000);
        // Items of this style are made up of others: parmeter1 lists their sids and parmeter2 has
        // one entry for each of them.
        if (row.funStyle != 12) continue;
        EXPECT_EQ(row.parmeter1.size(), row.parmeter2.size()) << row.sid;
        for (std::int64_t part : row.parmeter1) EXPECT_TRUE(exists(part)) << row.sid;
    }
    for (int fixed : {20201, 20251, 20252, 20253, 20302, 20303, 20304, 20351, 20354, 20501, 20502, 20503, 20601, 20701, 20751,
                      20851, 21401, 21405, 22006, 23251, 24001, 24004, 24051, 24054})
        EXPECT_NE(data->item.bySid(fixed), nullptr) << fixed;
    EXPECT_EQ(data->item.bySid(20500), nullptr);

    // The lists of the item screens end at the first row of another kind.
    const auto inOneRun = [](const char* what, auto belongs) {
        int runs = 0;
        bool inside = false;
        for (const ItemRow& row : data->item) {
            // Counts each change from a row that doesn't belong to one that does. Rows in the
            // order yes, yes, no, yes make two runs and fail; a kind without any row makes none
            // and fails as well.
            if (belongs(row) && !inside) ++runs;
            inside = belongs(row);
        }
        EXPECT_EQ(runs, 1) << what;
    };
    inOneRun("speed-ups", [](const ItemRow& row) { return row.type == 3 && row.funStyle == 2; });
    inOneRun("march speed-ups", [](const ItemRow& row) { return row.type == 3 && row.funStyle == 13; });
    // The list has to be exactly this one code; an item with further parameters would not belong
    // to the run.
    for (std::int64_t code = 1; code <= 5; ++code)
        inOneRun("resources", [=](const ItemRow& row) { return row.type == 2 && row.parmeter1 == IntList{code}; });

    for (const RewardsRow& row : data->rewards) {
        ASSERT_EQ(row.item.size(), row.num.size()) << row.sid;
        EXPECT_LE(row.resource.size(), 10u);
        // Here -1 is a place without an item.
        for (std::int64_t sid : row.item) EXPECT_TRUE(sid == -1 || exists(sid)) << row.sid;
    }
    for (const QuestsRow& row : data->quests)
        for (std::int64_t reward : row.reward) EXPECT_NE(data->rewards.bySid(reward), nullptr) << row.sid;
    // The sid follows from type and level, which count from 0 within a type: type 13 and level 2
    // give 13003. A new material has to keep to this.
    for (const EquipMaterialRow& row : data->equipMaterial) EXPECT_EQ(row.sid, row.type * 1000 + row.level + 1);
    for (const GemRow& row : data->gem) {
        EXPECT_EQ(row.key.size(), row.value.size());
        // The next better gem is found at sid + 1, and after level 6 that number must stay free.
        // Gems numbered without a gap would seem to turn from one kind into the next.
        EXPECT_EQ(data->gem.bySid(row.sid + 1) != nullptr, row.level < 6) << row.sid;
    }
    std::set<std::vector<std::int64_t>> recipes;
    for (const EquipRow& row : data->equip) {
        // Sorted in a copy, so that the order in a row doesn't matter: {10001, 13003} and {13003,
        // 10001} are one recipe, and two designs with it couldn't be told apart. Only {-1}, a
        // design without materials, may occur repeatedly.
        IntList recipe = row.matrial;
        std::sort(recipe.begin(), recipe.end());
        EXPECT_TRUE(recipe == IntList{-1} || recipes.insert(recipe).second) << row.sid;
        for (const IntList* values : {&row.value1, &row.value2, &row.value3, &row.value4}) EXPECT_EQ(values->size(), 6u);
    }
}

TEST_F(ShippedData, AlliancesEventsAndHeroesFitTogether)
{
    // A gift number stands for a group of rows, of which the first has to exist: gift 3 is looked
    // up as 3001.
    const auto giftExists = [](int gift) { return data->unionGift.bySid(gift * 1000 + 1) != nullptr; };
    for (const AllienceEventRow& row : data->allienceEvent) {
        EXPECT_TRUE(giftExists(row.reward1) && giftExists(row.reward2) && giftExists(row.reward3)) << row.sid;
        EXPECT_EQ(row.param1.size(), row.point1.size());
        EXPECT_EQ(row.param2.size(), row.point2.size());
        EXPECT_NE(data->unionActRank.bySid(row.leaderReward), nullptr);
    }
    for (const PersonalEventRow& row : data->personalEvent) {
        EXPECT_EQ(row.param1.size(), row.point1.size());
        EXPECT_EQ(row.param2.size(), row.point2.size());
        EXPECT_NE(data->eventRank.bySid(row.leaderReward), nullptr);
        EXPECT_NE(data->item.bySid(row.reward3.at(0)), nullptr);
    }
    // For a boss the number is added to 1000 instead: a leagueGift of 5 leads to 1005.
    for (const BossRow& row : data->boss) EXPECT_NE(data->unionGift.bySid(1000 + row.leagueGift), nullptr) << row.sid;
    for (const NewBossRow& row : data->newBoss)
        for (std::int64_t sid : row.propSids) EXPECT_NE(data->equipMaterial.bySid(sid), nullptr) << row.sid;
    for (const HeroRow& row : data->hero) {
        EXPECT_EQ(row.flair.size(), row.flairLv.size());
        // An unused place is 0 here, not -1 as in the other tables.
        for (std::int64_t sid : row.flair) EXPECT_TRUE(sid == 0 || data->spSkill.bySid(sid)) << row.sid;
    }
    for (const SkillRow& row : data->skill) {
        // One value for each level that can be learned, so raising maxLv takes a longer list, too.
        EXPECT_EQ(row.value1.size(), static_cast<std::size_t>(row.maxLv));
        ASSERT_EQ(row.lastSid.size(), row.lastLv.size());
        // A skill that needs no other still has an entry, -1; an empty list is not a way to say
        // so.
        ASSERT_FALSE(row.lastSid.empty()) << row.sid;
        for (std::int64_t sid : row.lastSid) EXPECT_TRUE(sid == -1 || data->skill.bySid(sid)) << row.sid;
    }
    for (const VipRow& row : data->vip)
        for (const VipRow::Bonus& bonus : row.bonuses()) EXPECT_NE(data->attr.bySid(bonus.attribute), nullptr);
    EXPECT_TRUE(data->allienceRank.bySid(5)->may("transfer"));
    EXPECT_FALSE(data->allienceRank.bySid(1)->may("kick"));
    // A right nobody has heard of is refused even to rank 5, which may do the most.
    EXPECT_FALSE(data->allienceRank.bySid(5)->may("nothing"));
}

TEST_F(ShippedData, TheTutorialCanBePlayedThrough)
{
    const auto& guide = data->guide;
    ASSERT_FALSE(guide.empty());
    // The steps that may come directly before step 1000. Whoever puts a new row in front of it has
    // to add that row's step here.
    const std::set<int> beforeGift{10061, 2013, 3010, 4014, 5011, 6007, 70141};
    for (std::size_t i = 0; i < guide.size(); ++i) {
        const GuideRow& row = guide[i];
        if (row.step == 1000) {
            EXPECT_TRUE(beforeGift.contains(guide[i - 1].step)) << guide[i - 1].step;
        }
        if (row.type == 4) {
            // Sid and type must match on one and the same plot; finding each on a different plot
            // is not enough.
            EXPECT_TRUE(data->block.find([&](const BlockRow& plot) { return plot.sid == row.bSid && plot.type == row.bType; }));
        }
        if (row.setpFinish > 1) {                          // a save point: play goes on behind the one row of that step
            int times = 0;
            // Counts through to the end, since stopping at the first match would miss a step
            // number used by several rows.
            for (const GuideRow& other : guide) times += other.step == row.setpFinish;
            EXPECT_EQ(times, 1) << row.setpFinish;
        }
        if (row.step == 5008) {
            // Step 6001 has to stand exactly six rows after 5008, so no row may be added or
            // removed between them. The assertion keeps the index inside the table.
            ASSERT_LT(i + 6, guide.size());
            EXPECT_EQ(guide[i + 6].step, 6001);
        }
    }
}

TEST_F(ShippedData, KingdomsHaveTheirPlace)
{
    // At least one kingdom has to be open.
    const auto open = data->serverList.find([](const ServerListRow& row) { return row.status == 0; });
    ASSERT_NE(open, nullptr);
    for (const char* platform : {"test", "Qelvoro", "vh", "zb", "QZ"}) {
        const Table<ServerListRow> kingdoms = gameDataLoader::loadServerList(platform);
        EXPECT_FALSE(kingdoms.empty()) << platform;
        for (const ServerListRow& row : kingdoms) EXPECT_TRUE(row.url.ends_with('/')) << row.sid;
        std::set<std::pair<int, int>> cells;
        for (const ServerMapRow& row : gameDataLoader::loadServerMap(platform)) {
            EXPECT_NE(kingdoms.bySid(row.sid), nullptr) << row.sid;
            // Two kingdoms in one cell fail here, for the second emplace finds the cell taken.
            EXPECT_TRUE(cells.emplace(row.x, row.y).second) << row.sid;
        }
        // Catches a kingdom left off the map: three kingdoms with two of them placed give 2
        // against 3.
        EXPECT_EQ(cells.size(), kingdoms.size());
    }
}

TEST_F(ShippedData, HasASoundForEveryBuildingThatPlaysOne)
{
    for (const BuildingRow& row : data->building) {
        // Kinds numbered above this one are not required to have a sound.
        if (row.sid > buildingKind::heroRoom) continue;
        // An empty path means that no sound was found.
        EXPECT_NE(engine::findSound("sound/building/" + std::to_string(row.sid) + ".wav"), "") << row.name;
    }
}
