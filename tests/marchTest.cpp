/*
 * Feeds army rows to the client, singly through parseOneArmy and as whole lists in scripted server
 * replies, and checks the states and enemies that result. list() sets the answer for channel 5,
 * type 8 before it asks and then settles, so a test can read marchMgr right after it. The last
 * test leaves the asking to the client and counts the requests instead.
 */
#include "armyRow.h"
#include "clientTest.h"
#include "dataMgr/marchMgr.h"
#include "heard.h"
#include "player.h"

using globalData::ARMY_TYPE;

namespace {

class MarchTest : public StateTest
{
protected:
    void list(const Record& armies)
    {
        server.reply(5, 8, {{"result", 0}, {"army", armies}});
        player.marchMgr->requestList();
        settle();
    }
    std::size_t listsAsked() const
    {
        return static_cast<std::size_t>(std::ranges::count_if(server.operations(), [](const Record& operation) {
            return vq::num(operation, "channel") == 5 && vq::num(operation, "type") == 8;
        }));
    }
};

}  // namespace

TEST_F(MarchTest, TheListTellsWhatEachArmyIsAbout)
{
    login();
    const std::int64_t later = now() + 600;
    struct Case {
        Record changes;
        ARMY_TYPE state;
    };
    const Record atItsEnd = {{"4", 100}, {"5", 400}};
    const auto with = [](Record changes, int purpose) {
        changes["13"] = purpose;
        return changes;
    };
    // Field 13 is the purpose, but place and time decide too: purpose 9 at the target is an
    // occupation, and with a later time in field 6 it is still a rally. The unlisted kind 99 in
    // field 11 falls back to SOURCE_ING.
    for (const auto& [changes, state] :
         {Case{{}, ARMY_TYPE::MARCH_TO}, Case{atItsEnd, ARMY_TYPE::CAMP_ING}, Case{with({}, 2), ARMY_TYPE::MARCH_BACK},
          Case{with({{"11", 1}}, 3), ARMY_TYPE::SOURCE_ING}, Case{with({{"11", 6}}, 3), ARMY_TYPE::SOURCE_GOLD},
          Case{with({{"11", 99}}, 3), ARMY_TYPE::SOURCE_ING}, Case{with(atItsEnd, 5), ARMY_TYPE::LEAGUECITY},
          Case{with({}, 7), ARMY_TYPE::SCOUT_TO}, Case{with(atItsEnd, 9), ARMY_TYPE::KING_BATTLE_OCCUPY},
          Case{with({{"4", 100}, {"5", 400}, {"6", later}}, 9), ARMY_TYPE::KING_BATTLE_RALLY}}) {
        const auto info = parseOneArmy(armyRow(1, now(), now() + 60, changes), now());
        ASSERT_TRUE(info);
        EXPECT_EQ(info->marchType, state) << changes;
        EXPECT_EQ(info->number, 30);
    }
    // Purpose 11 and a row of three bare numbers yield nothing, rather than an army with default
    // values.
    EXPECT_FALSE(parseOneArmy(armyRow(1, 0, 0, {{"13", 11}}), now()));
    EXPECT_FALSE(parseOneArmy({1, 2, 3}, now()));

    // The wait counts from field 24 to the start of the march: 300 seconds gone and 600 ahead make
    // 900, and tEnd is that start.
    const auto rally = parseOneArmy(armyRow(1, later, later + 60, {{"13", 6}, {"24", now() - 300}}), now());
    EXPECT_EQ(rally->marchType, ARMY_TYPE::RALLYING);
    EXPECT_EQ(rally->pEnd, (ServerMgr::Position{100, 400}));
    EXPECT_EQ(rally->tEnd, later);
    EXPECT_EQ(rally->totalTime, 900);
}

TEST_F(MarchTest, EnemiesStandUnderTheArmiesThatTheyMeet)
{
    login();
    const Record enemy = armyRow(9, now(), now() + 90, {{"1", 7}});
    // The text entry is skipped without spoiling its group. The third group holds the enemies.
    list({{armyRow(1, now(), now() + 60), "unreadable"}, {armyRow(2, now(), now() + 60, {{"13", 7}, {"4", 5}})}, {enemy}});
    const auto& armies = player.marchMgr->getFieldArmy();
    ASSERT_EQ(armies.size(), 2u);
    EXPECT_EQ(armies.at(1).enemyIndex, std::vector{1});
    EXPECT_TRUE(armies.at(2).enemyIndex.empty());
    EXPECT_EQ(player.marchMgr->getEnemyArmyByIndex(1)->id, 9);
    EXPECT_TRUE(player.marchMgr->getConflict());

    server.reply(5, 8, {{"result", 0}});                    // without a list everything stays
    player.marchMgr->requestList();
    settle();
    EXPECT_EQ(player.marchMgr->getFieldArmy().size(), 2u);
}

TEST_F(MarchTest, AListIsAskedForWhenSomethingHasChangedAndNeverForItsOwnNews)
{
    login();
    server.reply(5, 8, {{"result", 0}, {"army", {{armyRow(1, now(), now() + 10)}, Record::array(), Record::array()}}});
    server.forget();
    server.heart({{"armyNum", 1}});
    vq::sendOperation(0, 0);
    while (server.posts().empty()) step(100ms);
    server.heart({{"armyNum", 1}});                         // rides on the list's own reply
    settle();
    EXPECT_EQ(listsAsked(), 1u);
    server.reply(5, 8, {{"result", 0}, {"army", {Record::array(), Record::array(), Record::array()}}});
    // The army is due 10 seconds after the reply was written, so 14 seconds pass its arrival and
    // no further heart is needed for the second request.
    step(14s);
    EXPECT_EQ(listsAsked(), 2u);                            // once the army has arrived
    EXPECT_EQ(player.marchMgr->getFieldArmyNum(), 0);
}
