/*
 * Checks how the campaign's lands, stages, stars and chests are kept, and what a fight changes in
 * them. The first group of tests works on the manager without screens: a prepared server reply
 * fills it, fight results are handed to it directly, and the messages it sends are written down as
 * one string, so that their order is checked too. The second group goes through the real pages,
 * from a tap to the request and back to the picture. In both, replies must be set up before the
 * action that asks for them, and settle() must run before the outcome is read.
 */
#include "emptyState.h"
#include "heard.h"

#include "dataMgr/copyManager.h"
#include "engine/widgets.h"
#include "playerData/battleFilm.h"
#include "scene/scene.h"
#include "ui/campaign/copyMainNew.h"
#include "ui/campaign/fight.h"
#include "ui/campaign/fightResult.h"
#include "vq/lang.h"

using engine::make;
using testing::Contains;
using testing::ElementsAre;

namespace {

using Chests = std::array<CopyGroup::Chest, CopyGroup::chests>;
constexpr auto LOCKED = CopyGroup::LOCKED, AVAILABLE = CopyGroup::AVAILABLE, OPENED = CopyGroup::OPENED;

// Land 101 with no chest taken and two of its stages. A stage row holds its number, stars, attacks
// since the last victory and the power left: 10102 has 2 stars, 1 attack and 40 left.
const Record begun = R"([[101,0,[[10101,3,0,0],[10102,2,1,40]]]])"_json;

// Every piece of news, as "type:stage or land".
struct NewsHeard : vq::MsgHandler {
    std::string all;
    NewsHeard()
    {
        // A stage number goes before a land number, and index, star and opened lands are added if
        // they are there. "5:101#1" is type 5 for land 101 with index 1; "7:101+102" is type 7 for
        // land 101, opening 102.
        listen<MSG::COPY_NOTIFY>([this](const CopyNews& news) {
            all += std::to_string(news.msgType) + ":" + std::to_string(news.id != 0 ? news.id : news.gsid);
            if (news.index) all += "#" + std::to_string(news.index);
            if (news.star) all += "*" + std::to_string(news.star);
            for (const std::int64_t opened : news.openGsids) all += "+" + std::to_string(opened);
            all += " ";
        });
    }
};

class Campaign : public EmptyState
{
protected:
    void SetUp() override
    {
        EmptyState::SetUp();
        // Keeps the reply that would open the result page, so that a test can see what the manager
        // added to it, such as lostPower and attackTimes.
        openFightResult = [this](const Record& reply, const BattleSide&, UI*) { shown = reply; };
    }
    // The function holds a pointer to this fixture and must not outlive it.
    void TearDown() override { openFightResult = {}; }

    static CopyManager& manager() { return *player.copyManager; }
    void load(const Record& groups)
    {
        // The reply is put in place after the login and before prepareData(), which asks for it;
        // settle() lets the answer arrive.
        login();
        server.reply(21, 1, {{"result", 0}, {"jihadM", groups}});
        manager().prepareData();
        settle();
    }
    static bool fight(const Record& reply) { return manager().handleFightResult(reply, {}, nullptr); }
    // For a land that the manager does not know, value() throws and the test fails.
    static CopyGroup group(std::int64_t sid) { return manager().getCopyGroup(sid).value(); }

    Record shown;                                   // what the last fight brought
};

}  // namespace

TEST_F(Campaign, IsAskedForUntilItIsKnown)
{
    login();
    const Heard<MSG::COPY_DATA_REQUEST> told;
    // The refusal serves one request, after which the lasting reply below takes over.
    server.replyOnce(21, 1, {{"result", 3}});
    server.reply(21, 1, {{"result", 0}, {"jihadM", begun}});
    manager().prepareData();
    settle();
    EXPECT_TRUE(told.all.empty());
    // The first round fetches the lands. The second finds them known and sends nothing, yet it
    // tells its listeners again, so that two messages stand against two requests, the refused one
    // included.
    for (int times = 0; times < 2; ++times) {
        manager().prepareData();
        settle();
    }
    EXPECT_EQ(told.all.size(), 2u);
    EXPECT_THAT(server.operations(), Contains(R"({"channel":21,"type":1})"_json).Times(2)) << "what is known is not asked for again";
    player.copyManager->init();
    EXPECT_TRUE(manager().getCopyGroups().empty());
}

TEST_F(Campaign, ListsStagesThatTheServerDoesNot)
{
    load(begun);
    // 3 stars of the first stage and 2 of the second. The land has six stages although the server
    // named two; the others come from the client's own tables.
    EXPECT_EQ(group(101).star, 5);
    EXPECT_EQ(group(101).gift, (Chests{LOCKED, LOCKED, LOCKED}));
    EXPECT_EQ(group(101).copies.size(), 6u);
    const CopyStage& stage = *manager().getCopy(10103);
    EXPECT_FALSE(stage.open);
    EXPECT_EQ(stage.power, 120);
    // -1 marks a stage whose remaining power was never reported, as 0 would mean that it is
    // beaten.
    EXPECT_EQ(stage.remainPower, -1);
    EXPECT_FALSE(group(102).open);
    EXPECT_TRUE(group(102).copies.empty());
    EXPECT_FALSE(manager().getCopyGroup(-1));
}

TEST_F(Campaign, StarsOpenChests)
{
    load(R"([[104,0,[[10401,0,0,9]]],[105,5,[[10501,18,0,0]]],[999,0,[]]])"_json);
    EXPECT_EQ(manager().getCopy(10401)->power, 4014) << "with its traps";
    EXPECT_TRUE(group(104).clear);
    EXPECT_FALSE(group(105).clear);
    // The 5 in the land's row is a set of bits, 101 in binary: the first and third chests are
    // taken. The 18 stars are enough for the second, which is therefore available.
    EXPECT_EQ(group(105).gift, (Chests{OPENED, AVAILABLE, OPENED}));
    // Counted from one: the first chest not yet opened is the second. When all three are open, the
    // answer stays at the third.
    EXPECT_EQ(CopyManager::getCurGiftIndex(group(105)), 2);
    EXPECT_EQ(CopyManager::getCurGiftIndex({.info = nullptr, .gift = {OPENED, OPENED, OPENED}}), 3);
}

TEST_F(Campaign, AChestIsRefusedBeforeItsStarsAndAfterwards)
{
    login({{"items", Record::array()}});
    const HintsHeard heard;
    // The first pair gives the list its type, and the other braces are converted to it. Of the
    // four requests three are refused and one brings the item.
    for (const auto& [land, chest] : {std::pair(101, 1), {101, 2}, {101, 3}, {103, 1}}) {
        manager().httpReqGetTreasure(land, chest);
        EXPECT_FALSE(manager().httpReqGetTreasure(land, chest)) << "one at a time";
        settle();
    }
    ASSERT_EQ(heard.errors.size(), 3u);
    // Each refusal must have a row in the table of notices, or the player would get no reason.
    for (const Record& error : heard.errors)
        EXPECT_TRUE(game.data.notice.find([&](const NoticeRow& row) { return row.channel == 21 && row.type == 3 && row.result == vq::num(error, "result"); }));
    EXPECT_THAT(heard.hints, ElementsAre(Record({1021, game.data.item.bySid(21401)->name, 1})));
    EXPECT_EQ(player.getItemNum(21401), 1);
}

TEST_F(Campaign, AVictoryOpensWhatComesNext)
{
    load(begun);
    const HintsHeard hints;
    const NewsHeard news;
    ASSERT_TRUE(fight(R"({"id":10102,"win":0,"power":0,"jihadS":3,"jihad":[10103]})"_json));
    // The third star lifts the land from 5 stars to 6, which frees its first chest and causes the
    // message of type 5. Comparing the whole string fixes the order as well as the contents.
    EXPECT_EQ(news.all, "1:10103 5:101#1 2:10102*3 3:10102 1:10103 8:10102 ");
    // 40 were left and now nothing is. The reply counts this attack with the earlier one, 1 + 1 =
    // 2, while the stage itself starts again from 0.
    EXPECT_EQ(shown["lostPower"], 40);
    EXPECT_EQ(shown["attackTimes"], 2);
    EXPECT_EQ(manager().getCopy(10102)->attackTimes, 0);
    EXPECT_THAT(hints.hints, ElementsAre(Record({1019, game.data.instance.bySid(10103)->name})));

    // A second listener starts with an empty string, whereas hints goes on collecting: one from
    // before and three from this fight make four.
    NewsHeard later;
    fight(R"({"id":10103,"win":0,"power":0,"jihadS":2,"prop":22004,"jihad":[10201],"jihadM":[[102,0,[[10201,0,0,190]]]]})"_json);
    EXPECT_EQ(later.all, "1:10201 2:10103*2 3:10103 1:10201 7:101+102 8:10103 ");
    EXPECT_EQ(shown["lostPower"], 120) << "nobody had fought there before";
    EXPECT_TRUE(group(101).clear);
    EXPECT_EQ(hints.hints.size(), 4u) << "the item, the land and its first stage";
}

TEST_F(Campaign, DefeatsAreCountedUntilTheNextVictory)
{
    load(begun);
    const NewsHeard news;
    for (int times = 0; times < 3; ++times) fight({{"id", 10101}, {"win", 1}});
    EXPECT_EQ(manager().getCopy(10101)->attackTimes, 3);
    // These replies carry no power, so nothing counts as lost.
    EXPECT_EQ(shown["lostPower"], 0);
    fight({{"id", 10101}, {"win", 0}, {"jihadS", 2}});
    EXPECT_EQ(shown["attackTimes"], 4);
    // The victory brings 2 stars where 3 were held. The better result stays, and no message of
    // type 2 goes out.
    EXPECT_EQ(group(101).star, 5) << "stars never fall";
    EXPECT_EQ(news.all, "8:10101 8:10101 8:10101 3:10101 8:10101 ");

    // Cleared first, so that a null afterwards proves that no result was shown for a stage that is
    // not known.
    shown = nullptr;
    EXPECT_FALSE(fight({{"id", 10301}, {"win", 0}, {"jihadS", 3}, {"prop", 22004}}));
    EXPECT_TRUE(shown.is_null());
    EXPECT_THAT(log, Contains(testing::HasSubstr("10301")));
}

namespace {

class CampaignPage : public ClientTest
{
protected:
    template <class T> void open(Ref<T> screen)
    {
        game.curScene->addUI(screen);
        step(400ms);
        settle();
    }
};

}  // namespace

TEST_F(CampaignPage, OpensAChestOnce)
{
    login({{"items", Record::array()}});
    // Two stages with 3 stars each make 6, just enough for the first chest.
    server.reply(21, 1, {{"result", 0}, {"jihadM", R"([[101,0,[[10101,3,0,0],[10102,3,0,40]]]])"_json}});
    open(make<UI_copyMainNew>());
    look("campaign_chest");
    // The request that filled the page is dropped from the record, so that the taps alone are seen
    // below.
    server.forget();
    server.replyOnce(21, 3, {{"result", 0}, {"prop", 22004}});
    server.heart({{"items", {22004, 1}}});
    // The place is taken once, since the picture may change after the first tap and the second has
    // to hit the same spot. One request must result; on the wire chests count from 0.
    const engine::Vec chest = find("Panel_chests")->find("Image_box")->centre();
    tap(chest);
    tap(chest);
    settle();
    step(400ms);
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":21,"type":3,"id":101,"index":0})"_json));
    EXPECT_EQ(player.getItemNum(22004), 1);
    EXPECT_EQ(player.copyManager->getCopyGroup(101)->gift[0], OPENED);
    look("campaign_chestOpen");
}

TEST_F(CampaignPage, ShowsTheLandsOfTheStandInLord)
{
    login();
    open(make<UI_copyMainNew>());
    look("campaign");
    tap("Panel_groups/Label_name");                 // the last land
    EXPECT_TRUE(shows("Label_before"));
    look("campaign_closed");
}

TEST_F(CampaignPage, AFightEndsWithWhatItBrought)
{
    login();
    open(make<UI_copyMainNew>());
    const Record film = R"([[1,5000,[201,300,205,150]],[2,4000,80,[201,200]],[[220,0],[40,0]],[260,[260,0],[40,150]],[280,80,[200],[0]]])"_json;
    playFight({{"id", 10203}, {"win", 0}, {"power", 0}, {"jihadS", 2}, {"jihad", {10204}}, {"prop", 22004}, {"items", 24001}, {"film", film}});
    step(1s);
    look("fight");
    tap("Button_skip");
    step(3s);
    look("copyWin");
    // The replay and, above it, the result.
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 2);
    tap("Button_ok");
    step(400ms);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0) << "the replay goes, too";
    EXPECT_EQ(text("Label_total"), "6/6");
    look("campaign_won");

    playFight({{"id", 10204}, {"win", 1}, {"power", 300}, {"film", film}});
    step(1s);
    // The back key ends the replay early, and the result must still appear.
    game.curScene->backKey();
    step(400ms);
    look("copyFail");
    EXPECT_EQ(player.copyManager->getCopy(10204)->attackTimes, 1) << "a replay that is closed early still counts";
    tap("Button_ok");
    step(400ms);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);
}
