// What the lord is asked to do, what waits for him, and where his armies are.
#include "emptyState.h"
#include "heard.h"

#include "dataMgr/marchMgr.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/questManager.h"
#include "vq/tables/itemRows.h"

using globalData::ARMY_TYPE;

namespace {

// Reads go through this const view; calls that change something use player.questManager directly.
class Quests : public EmptyState
{
protected:
    const QuestManager& quests() const { return *player.questManager; }
};

// A set whose current task has 0 seconds left, so it is done and waits to be collected. Task 7
// comes first in the data to show that the done one is moved ahead of it. The expiry is a fixed
// late time.
Record doneTask(int id, int quality, std::int64_t item, std::int64_t contribution)
{
    const Record rows = {{7, 1, 600, 0, 0, 0, 0, {0, 0, 0, 0}},
                         {id, quality, 600, 500, 20, contribution, item, {0, 300, 0, 0}}};
    return {id, 0, rows, 2'000'000'000};
}

}  // namespace

TEST_F(Quests, ANewlyFinishedQuestIsAnnouncedOnce)
{
    login({{"task0", {1002, 1003}}, {"finish", {1001}}});
    EXPECT_EQ(quests().getDoingMainQuestInfo(), 1002);
    // Listens from here on, so whatever the login announced isn't counted.
    Heard<MSG::MISSION_COMPLETE> complete;
    heart({{"finish", {1001}}});
    EXPECT_TRUE(complete.all.empty());
    // Only 1002 is new: 1001 was finished before and 99999 is no known quest. The rewards then
    // read 1001, 1002, although they were sent in another order.
    heart({{"finish", {1002, 99999, 1001}}});
    EXPECT_EQ(complete.all, std::vector{QuestKind::MAIN});
    EXPECT_EQ(quests().getMainReward(), (QuestManager::Sids{1001, 1002}));
    // An empty list means that there is no main quest, reported as 0.
    heart({{"task0", Record::array()}});
    EXPECT_EQ(quests().getDoingMainQuestInfo(), 0);
}

TEST_F(Quests, ACollectedQuestGivesItsItemsAndNamesEverything)
{
    login({{"finish", {1001}}, {"items", {22001, 2}}});
    server.reply(2, 1, {{"result", 0}});
    const HintsHeard heard;
    player.questManager->httpReqCollectEmpireReward(1001);
    // The answer to the first call hasn't been waited for, so the refusal must come from the
    // client itself.
    EXPECT_FALSE(player.questManager->httpReqCollectEmpireReward(1001)) << "once is enough";
    settle();
    EXPECT_EQ(player.getItemNum(22001), 3);
    EXPECT_TRUE(quests().getMainReward().empty());
    ASSERT_EQ(heard.hints.size(), 1u);
    const std::string wood = game.data.resInfo[3].name;
    // Each comma is followed by a zero-width space, which lets a long line break there without
    // showing anything.
    EXPECT_EQ(heard.hints[0][1], game.data.item.bySid(22001)->name + " x1, \u200B" + game.data.resInfo[1].name + " x50, \u200B" +
                                     game.data.resInfo[2].name + " x100, \u200B" + wood + " x110, \u200B" + game.data.resInfo[6].name + " x20");
}

TEST_F(Quests, ADoneTaskStandsFirstAndIsCollectedOnce)
{
    login({{"task2", doneTask(5, 3, 0, 40)}});
    server.reply(2, 6, {{"result", 0}});
    EXPECT_TRUE(quests().rewardNotCollected(1));
    EXPECT_FALSE(quests().rewardNotCollected(2));
    EXPECT_EQ(quests().getDailyTasks(1).front().quality, 3);
    const HintsHeard heard;
    // Here the first answer has arrived before the second call, which must find nothing left to
    // collect and raise no second hint.
    for (int times = 0; times < 2; ++times) {
        player.questManager->httpReqCollectDailyReward(1);
        settle();
    }
    ASSERT_EQ(heard.hints.size(), 1u);
    // 40 is the contribution; the comma shows that another reward follows it.
    EXPECT_NE(heard.hints[0][1].get<std::string>().find("x40,"), std::string::npos);
    // Task 7 is left.
    EXPECT_EQ(quests().getDailyTasks(1).size(), 1u);
}

TEST_F(Quests, ExpiredSetsAreFetchedWhileThePlayerMayUseThem)
{
    // The sets are asked for as bits: 1 for the first, 2 for the second if there is a league, 4
    // for the third if VIP time is left. League and VIP give 1 + 2 + 4 = 7, a league alone 3,
    // neither 1.
    const struct { std::int64_t league, vip, sets; } cases[] = {{5, 0, 3}, {5, 900, 7}, {0, 0, 1}};
    for (const auto& [league, vip, sets] : cases) {
        const Record expired = {0, 0, Record::array(), now() - 1};
        server.forget();
        login({{"league", league}, {"vip", {1, 0, vip, 1}}, {"task2", expired}, {"task3", expired}, {"task4", expired}});
        live(1);
        settle();
        // One request must cover the expired sets together, not one request per set.
        EXPECT_THAT(server.operations(), testing::Contains(Record({{"channel", 2}, {"type", 7}, {"loc", sets}})).Times(1));
    }
}

TEST_F(Quests, TheOnlineGiftIsAnnouncedWhenItIsReady)
{
    // The gift 22004 is due after 3 seconds: not yet after 2, but after 7.
    login({{"onlineGift", {22004, 3}}});
    Heard<MSG::ONLINE_GIFT> ready;
    live(2);
    EXPECT_FALSE(player.onlineGift->ready());
    live(5);
    live(5);
    EXPECT_TRUE(player.onlineGift->ready());
    // The second live(5) must not announce it again.
    EXPECT_EQ(ready.all.size(), 1u);
    // Taking the gift away raises the message too, so listeners hear of both changes.
    player.onlineGift->initByData({0, 0});
    EXPECT_FALSE(player.onlineGift->ready());
    EXPECT_EQ(ready.all.size(), 2u);
}

TEST_F(Quests, AnArmysStateFollowsFromItsPurposeAndPlace)
{
    login();
    using enum ARMY_TYPE;
    const std::int64_t now = serverTime();
    // An army starts at x = 1, so endX 1 means it stands where it is and 9 that it has a way to
    // go. A start of -5 lies five seconds back, 600 is still ahead: purpose 6 is RALLYING before
    // its departure and MARCH_TO after it.
    const struct {
        int purpose, endX;
        std::int64_t start, field;
        ARMY_TYPE state;
    } cases[] = {{0, 9, -5, 0, MARCH_TO},   {0, 1, -5, 0, CAMP_ING},        {2, 9, -5, 0, MARCH_BACK},
                 {5, 1, -5, 0, LEAGUECITY}, {6, 9, -5, 0, MARCH_TO},        {6, 9, 600, 0, RALLYING},
                 {7, 9, -5, 0, SCOUT_TO},   {9, 1, 600, 0, KING_BATTLE_RALLY}, {9, 1, -5, 0, KING_BATTLE_OCCUPY},
                 {3, 1, -5, 0, SOURCE_ING}};
    for (const auto& each : cases) {
        Record row = Record::array();
        for (int i = 0; i < 27; ++i) row.push_back(0);
        row[0] = 42;
        row[2] = row[3] = row[5] = 1;
        row[4] = each.endX;
        row[6] = now + each.start;
        row[7] = now + each.start + 100;
        row[11] = each.field;
        row[13] = each.purpose;
        row[24] = now - 300;
        // Each case sends the army under the same id, 42, so it takes the place of the one before.
        heart({{"army", {{row}, Record::array(), Record::array()}}});
        const ArmyInfo& army = player.marchMgr->getFieldArmy().at(42);
        EXPECT_EQ(army.marchType, each.state) << each.purpose;
        const bool waits = each.start > 0;          // its time runs from forming to the departure
        // A waiting army's time runs from row[24] to row[6], 300 + 600 = 900; otherwise from
        // row[6] to row[7], which is 100.
        EXPECT_EQ(army.tEnd - army.tStart, waits ? 900 : 100) << each.purpose;
        EXPECT_EQ(army.pEnd == army.pStart, waits || each.endX == 1) << each.purpose;
    }
}
