/*
 * Checks what the client works out from the records of a login, from later hearts and from passing
 * seconds, without opening a screen. The fixture replaces the game tables with tiny ones whose
 * values differ in size, so that a sum shows which sources went into it. Tests that count
 * announcements start listening after the login, so that only later changes are heard.
 */
#include "emptyState.h"

#include "dataMgr/equipBag.h"
#include "dataMgr/hero.h"
#include "dataMgr/itemBag.h"
#include "dataMgr/takeInHeroMgr.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"

struct HeroState : EmptyState {
    void SetUp() override
    {
        EmptyState::SetUp();
        // The two flairs open at levels 5 and 6. A lord of level 5 has the first, worth 7, while
        // the second would add a conspicuous 1000.
        game.data.hero = {"hero", {{.sid = 1003, .flair = {1, 2}, .flairLv = {5, 6}}}};
        game.data.spSkill = {"spSkill", {{.sid = 1, .type2 = 41, .value2 = 7}, {.sid = 2, .type1 = 41, .value1 = 1000}}};
        game.data.skill = {"skill", {{.sid = 1001, .type1 = 41, .type2 = 42, .value1 = {10, 20}, .value2 = {5, 6}}}};
        game.data.equip = {"equip", {{.sid = 500, .type = 1, .type1 = 41, .value1 = {100, 200}}, {.sid = 501, .type = 4}}};
        game.data.gem = {"gem", {{.sid = 101, .key = {41, 42}, .value = {3000, 4000}}}};
        std::vector<HeroLvRow> levels(10);
        // Each level gives one skill point, so a lord of level 5 has earned 5.
        for (int i = 0; i < 10; ++i) levels[i] = {.level = i + 1, .dit = 1};
        game.data.heroLv = {"heroLv", std::move(levels)};
    }
    // The fields go by position: state is the third, the talents are pairs of sid and level, and
    // revive comes last as a number of seconds.
    static Record hero(int state, Record skills = Record::array(), Record caught = Record::array(), int revive = 0)
    {
        return {1003, "Ada", state, 0, std::move(skills), 77, 1003, std::move(caught), revive};
    }
};

TEST_F(HeroState, AddsTalentsFlairEquipmentAndGems)
{
    login({{"lv", 5}, {"hero", hero(0, {1001, 2})}, {"equip", {{500, 9, 0, {101, 0, 0}}}}, {"equipN", {0, 9}}});
    // Talent 1001 at level 2 gives 20, the first flair 7, the piece at stored level 0 takes the
    // first value, 100, and its gem adds 3000.
    EXPECT_EQ(player.hero->getAttrAddn(41), 20 + 7 + 100 + 3000);
    // The same talent gives 6 through its second type, and the gem 4000 through its second key.
    EXPECT_EQ(player.hero->getAttrAddn(42), 6 + 4000);
    heart({{"hero", hero(2, {1001, 2}, {}, 3)}});
    EXPECT_EQ(player.hero->getAttrAddn(41), 0) << "slain";
}

TEST_F(HeroState, WithoutAHeroGivesNothing)
{
    // The piece is worn, yet without a hero it must not count. Passing seconds must not bring one
    // into being either.
    login({{"equip", {{500, 9, 0, {0, 0, 0}}}}, {"equipN", {9}}});
    EXPECT_FALSE(player.hero->isValid());
    EXPECT_EQ(player.hero->getAttrAddn(41), 0);
    live(5);
    EXPECT_EQ(player.hero->getBaseInfo().sid, 0);
    heart({{"hero", Record::array()}});
    EXPECT_FALSE(player.hero->isValid()) << "an empty list is no hero";
}

TEST_F(HeroState, ComesBackFromPrisonAfterItsLastSecond)
{
    login({{"hero", hero(1, {}, {0, "Bo", "ABC", 3, 1, 20, 30})}});
    Heard<MSG::HERO_INFO_CHANGE> changes;
    // Three seconds leave him caught and the fourth sets him free. The second after that must not
    // announce the change again.
    live(1), live(1), live(1);
    EXPECT_EQ(player.hero->getBaseInfo().state, Hero::CAUGHT);
    live(1);
    EXPECT_EQ(player.hero->getBaseInfo().state, Hero::FREE);
    live(1);
    EXPECT_EQ(changes.all.size(), 1u);
}

TEST_F(HeroState, CanBeRevivedForAWhile)
{
    login({{"hero", hero(2, {}, {}, 3)}});
    live(2);
    EXPECT_EQ(player.hero->getBaseInfo().state, Hero::SLAIN);
    // Unlike prison, reviving ends with its last second: of 3 seconds, two leave him slain and the
    // third makes him lost.
    live(1);
    EXPECT_EQ(player.hero->getBaseInfo().state, Hero::LOST);
}

TEST_F(HeroState, CountsSkillPoints)
{
    login({{"lv", 5}, {"hero", hero(0, {1001, 2, 1002, 1})}, {"incrP", 2}});
    Heard<MSG::SKILL_CHANGED> changes;
    // 5 points from levels and 2 extra make 7, less the 3 levels already learned, which leaves 4.
    EXPECT_EQ(player.hero->getSkillPoint(), 4);
    heart({{"hero", hero(0, {1001, 2, 1002, 1})}});
    EXPECT_EQ(player.hero->getSkillPoint(), 4) << "news of the hero keep the extra points";
    heart({{"incrP", 3}});
    EXPECT_EQ(changes.all.size(), 1u);
    // Only a rise is announced. The fall to 1 still counts, 5 + 1 - 3 = 3, but no second message
    // goes out.
    heart({{"incrP", 1}});
    EXPECT_EQ(changes.all.size(), 1u);
    EXPECT_EQ(player.hero->getSkillPoint(), 3);
}

TEST_F(HeroState, KeepsWhatHeWearsWhenTheBagComesAnew)
{
    // Piece 9 is worn at place 2 and piece 10 at place 4. Stored levels begin at 0, so piece 9
    // reads as level 1.
    login({{"equip", {{500, 9, 0, {0, 0, 0}}, {501, 10, 2, {0, 0, 0}}}}, {"equipN", {0, 9, 0, 10}}, {"equipL", 22}});
    EquipBag& bag = *player.equipBag;
    EXPECT_EQ(bag.getEquipById(9)->lv, 1);
    // The list comes in another order and without equipN, so what is worn has to be found again by
    // id and tied to the new records.
    heart({{"equip", {{501, 10, 2, {0, 0, 0}}, {500, 9, 1, {101, 0, 0}}, {500, 11, 0, {0, 0, 0}}}}});
    EXPECT_EQ(bag.getEquips_equiped().at(2)->lv, 2) << "the new record of the piece";
    EXPECT_TRUE(bag.getEquipById(10)->isEquiped());
    EXPECT_FALSE(bag.getEquipById(11)->isEquiped());

    bag.equipEquip(2, 11);
    EXPECT_FALSE(bag.getEquipById(9)->isEquiped());
    bag.equipEquip(2, 999);
    EXPECT_EQ(bag.getEquips_equiped().count(2), 0u) << "a piece that is not there leaves the place empty";
    // Destroying a worn piece must clear its place too. A second attempt finds nothing and returns
    // false.
    EXPECT_TRUE(bag.destory(10));
    EXPECT_FALSE(bag.destory(10));
    EXPECT_TRUE(bag.getEquips_equiped().empty());
    bag.extendSize(5);
    // 22 places and 5 more would make 27, but the size stops at 24.
    EXPECT_EQ(bag.getSize(), 24);
}

TEST_F(HeroState, ForgedPieceIsAddedOnce)
{
    login({{"equip", {{500, 9, 0, {101, 0, 0}}}}});
    // An id that is already in the bag is ignored, so piece 9 keeps gem 101 even though this
    // record has none. An empty record adds nothing.
    player.equipBag->addEquip({500, 9, 0, {0, 0, 0}});
    player.equipBag->addEquip({501, 12, 0, {0, 0, 0}});
    player.equipBag->addEquip(Record());
    ASSERT_EQ(player.equipBag->getEquips().size(), 2u);
    EXPECT_EQ(player.equipBag->getEquips()[0].gems[0], 101) << "it keeps its gems and its place";
    EXPECT_EQ(player.equipBag->getEquipsByType(EquipBag::EquipType::ACCESSORY).at(0)->id, 12);
}

TEST_F(HeroState, ItemsAreAnnouncedOneByOne)
{
    login({{"items", {20001, 5}}, {"items1", {10001, 2}}, {"items2", {101, 1}}});
    Heard<MSG::ITEM_CHANGED> changes;
    heart({{"items", {20001, 4, 20002, 1}}, {"items2", {101, 0}}});
    // One message each for 20001 falling from 5 to 4, 20002 appearing and 101 running out. The
    // list items1 is not mentioned and stays as it was.
    EXPECT_EQ(changes.all.size(), 3u);
    EXPECT_EQ(player.getItemNum(20001), 4);
    EXPECT_EQ(player.getItemNum(10001), 2);
    // The player has none of item 20009, and the expense is still announced as -2.
    player.expendItem(20009, 2);
    EXPECT_EQ(changes.all.back().sid, 20009);
    EXPECT_EQ(changes.all.back().num, -2);
}

TEST_F(HeroState, PrisonersAreAnnouncedEvenWhenTheirNumberStays)
{
    login({{"heroS", 2}});
    Heard<MSG::FAMOUS_HERO_NUM_CHANGE> changes;
    // The number stays at 2, yet listeners must hear of it, since the prisoners themselves may
    // have changed.
    heart({{"heroS", 2}});
    EXPECT_EQ(changes.all.size(), 1u);
    EXPECT_EQ(player.takeInHeroMgr->getHeroNum(), 2);
}
