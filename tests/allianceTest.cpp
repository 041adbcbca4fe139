/*
 * Tests the alliance's data without its screens: when it is loaded, shared, refreshed and dropped,
 * and how each change moves its counters. Most tests join first, which loads the alliance from a
 * prepared reply, then claim one kind of data through UnionDataUse and count the requests sent.
 * Others cover the helpers around the alliance, such as the embassy, resource help and orders to
 * change its icon or notice. The last test turns the pages of a list by itself, without a login.
 */
#include "emptyState.h"

#include "obj/alliance/alliance.h"
#include "obj/alliance/unionDataUse.h"
#include "obj/alliance/unionHttpHelper.h"
#include "obj/alliance/unionManager.h"
#include "playerData/embassyMgr.h"
#include "playerData/resourceHelpMgr.h"
#include "vq/dialogs.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/armyRows.h"

using testing::ElementsAre;

namespace {

// [id, rank, name, x, y, image, sign, kill, power, isNew, kingdom]
Record member(int id, int rank, int power = 10)
{
    return {id, rank, "M" + std::to_string(id), 3, 4, "", "", 0, power, 0, 1};
}

Record baseInfo(int funds = 0, int giftExp = 0)
{
    // The outer braces make this a list holding one league, the form in which the server sends it.
    return {{55, 7, 2, "Foxes", "M7", 3, "hello", giftExp, 900, 8, 1, funds, 4}};
}

// Field 6 holds the seconds left and field 7 the whole time, 200 seconds; the share that has
// passed is worked out from these two.
Record rally(int id, int left, int soldiers = 100, int fellow = 8)
{
    return {"Ada", "", "Bo", "Wolves", soldiers, 1000, left, 200, id, "Bo's city", fellow, 1, 2, 3, 4, 5, 6};
}

}  // namespace

struct AllianceState : EmptyState {
    void SetUp() override
    {
        EmptyState::SetUp();
        // Gift levels begin at a total experience of 0, 100 and 300. Small tables like these keep
        // the expected numbers in the tests easy to work out.
        game.data.unionGiftlv = {"unionGiftlv", {{0}, {100}, {300}}};
        game.data.unionGift = {"unionGift", {{.sid = 1001, .exp = 60}}};
        game.data.allienceRank = {"allienceRank", {{.sid = 5, .invite = 1}}};
        // The reply to the request that joining sets off: funds of 1000, gift experience of 90,
        // and the player, 7, at rank 5 beside member 8.
        server.reply(16, 50, {{"result", 0}, {"league", baseInfo(1000, 90)}, {"member", {member(7, 5), member(8, 1)}},
                              {"leagueNum", {1, 2, 0, 4, 1, 0}}});
    }
    void join(Record more = Record::object())
    {
        // update() replaces equal keys, so a test's own fields cannot change who the player is or
        // which alliance he is in.
        more.update({{"id", 7}, {"league", 55}});
        login(more);
        settle();
        server.forget();
    }
    Alliance& alliance() { return *player.getAlliance(); }
    int asked(int type) const
    {
        int count = 0;
        // The comparison yields 0 or 1, so the sum is the number of requests of this type since
        // the last forget().
        for (const Record& operation : server.operations()) count += operation["channel"] == 16 && operation["type"] == type;
        return count;
    }
};

TEST_F(AllianceState, IsLoadedAtLogin)
{
    Heard<MSG::UNION_DATA_PREPARED> prepared;
    login({{"id", 7}, {"league", 55}});
    settle();
    EXPECT_EQ(server.operations().front(), Record({{"channel", 16}, {"type", 50}}));
    // One reply makes three kinds of data ready, and each is announced on its own.
    EXPECT_THAT(prepared.all, ElementsAre(1, 2, 8));
    EXPECT_EQ(alliance().getBaseInfo().name, "Foxes");
    EXPECT_EQ(alliance().getBaseInfo().joinState, 1);
    EXPECT_EQ(alliance().getUnionLanguage(), 4);
    // The first two numbers of leagueNum taken together, 1 + 2.
    EXPECT_EQ(alliance().getUnionHomePageInfo().unionWar, 3);
    EXPECT_TRUE(alliance().haveAuthority("invite"));
    // The table's row for rank 5 sets only invite, so other rights are refused.
    EXPECT_FALSE(alliance().haveAuthority("kick"));
}

TEST_F(AllianceState, IsLoadedWhenAnApplicationIsAccepted)
{
    login({{"id", 7}, {"league", 0}});
    // Nobody logs in again here: the heartbeat that brings the new alliance's id has to start the
    // loading.
    heart({{"leagueId", 55}});
    settle();
    EXPECT_EQ(alliance().getBaseInfo().name, "Foxes");
    EXPECT_NE(alliance().getMemberByID(8), nullptr);
}

TEST_F(AllianceState, WithoutOneNothingIsAsked)
{
    login({{"id", 7}, {"league", 0}});
    UnionDataUse use;
    // The callback must not run at all, neither at once nor after settle(), as there is no
    // alliance whose requests could be shown.
    use.prepare(dirtyType::HELP, [] { FAIL() << "there is nothing to show"; });
    settle();
    EXPECT_EQ(asked(50) + asked(40), 0);
    EXPECT_FALSE(alliance().haveAuthority("invite"));
}

TEST_F(AllianceState, UsedDataStaysFreshUntilItsLastUserGoes)
{
    join();
    server.reply(16, 40, {{"result", 0}, {"help", {{8, "M8", 1, 0, 5, 0, 1001, 2}}}});
    int redrawn = 0;
    // Held by pointers so that each user can go at a chosen moment; its destruction gives up the
    // claim.
    auto screen = std::make_unique<UnionDataUse>(), twin = std::make_unique<UnionDataUse>();
    screen->prepare(dirtyType::HELP, [&] { ++redrawn; });
    twin->prepare(dirtyType::HELP, [] {});
    settle();
    EXPECT_EQ(asked(40), 1) << "one request serves both";
    EXPECT_EQ(redrawn, 1);

    twin.reset();
    // After nine seconds the data still counts as fresh, and two more make it stale. It is asked
    // for again because one user is left, whose callback then runs a second time.
    for (int i = 0; i < 9; ++i) live(1);
    settle();
    EXPECT_EQ(asked(40), 1);
    live(2);
    settle();
    EXPECT_EQ(asked(40), 2) << "the other screen of its kind still shows it";
    EXPECT_EQ(redrawn, 2);

    screen.reset();
    // Twelve seconds without a user bring no request. The data is stale by then, so the next
    // prepare() has to ask.
    for (int i = 0; i < 12; ++i) live(1);
    settle();
    EXPECT_EQ(asked(40), 2);
    UnionDataUse again;
    again.prepare(dirtyType::HELP, [] {});
    settle();
    EXPECT_EQ(asked(40), 3);
}

TEST_F(AllianceState, CurrentDataIsAnnouncedAtOnceButGiftsAreAskedAnew)
{
    join();
    server.reply(16, 53, {{"result", 0}, {"leagueGift", Record::array()}});
    UnionDataUse use;
    bool drawn = false;
    use.prepare(dirtyType::MEMBER, [&] { drawn = true; });
    // Checked without settle(): the members came with the login, so the callback runs inside
    // prepare() itself.
    EXPECT_TRUE(drawn);
    for (int i = 1; i <= 2; ++i) {
        use.prepare(dirtyType::UNIONGIFT, [] {});
        settle();
        // Each call asks for the gifts again, even though the reply before has just been stored.
        EXPECT_EQ(asked(53), i);
    }
    EXPECT_EQ(asked(20), 0);
}

TEST_F(AllianceState, LeavingTakesAwayUsersAndCounters)
{
    join();
    UnionDataUse use;
    use.prepare(dirtyType::MEMBER, [] {});
    Heard<MSG::UNION_NOTIFY> notices;
    // An alliance id of 0 means that the player is out. The help counter, 4 after joining, must be
    // cleared with the rest.
    heart({{"leagueId", 0}});
    EXPECT_EQ(notices.all.back().type, UnionNews::LEFT);
    EXPECT_EQ(alliance().getUnionHomePageInfo().help, 0);
    Heard<MSG::UNION_JOIN_SUCCESS> joined;
    heart({{"leagueId", 56}});
    EXPECT_EQ(joined.all.size(), 1u);
    // Comes after leaving has already taken this user away, so it must cope with a claim that is
    // gone.
    use.release();
    player.init();
    EXPECT_EQ(alliance().getUnionID(), 0);
}

TEST_F(AllianceState, ContributionIsStoredBeforeItIsAnnounced)
{
    join();
    // Reads the value while the message is being delivered. If it were announced before it was
    // stored, the handler would still see the old contribution instead of 300.
    struct : vq::MsgHandler { std::int64_t seen = 0; } reader;
    reader.listen<MSG::UNION_NOTIFY>([&] { reader.seen = alliance().getMyUnionInfoBase().todayContri; });
    heart({{"leagueCost", 800}, {"dayLeagueCost", 300}});
    EXPECT_EQ(reader.seen, 300);
}

TEST_F(AllianceState, HelpIsFoundByRequesterAndKind)
{
    join({{"dayLeagueCost", 9950}});
    // Member 8 has two requests of different kinds, so the id alone does not tell them apart.
    server.reply(16, 40, {{"result", 0}, {"help", {{8, "M8", 1, 0, 5, 0, 0, 0}, {8, "M8", 3, 0, 5, 0, 0, 0}, {7, "M7", 1, 0, 5, 0, 0, 0}}}});
    UnionDataUse use;
    use.prepare(dirtyType::HELP, [] {});
    settle();
    EXPECT_EQ(alliance().getHelpInfo().front().id, 7) << "one's own lead";

    alliance().helpOneMember(8, 3);
    EXPECT_EQ(alliance().getHelpInfo().size(), 2u);
    // Only kind 3 has gone; kind 1 of the same member is still there.
    EXPECT_EQ(alliance().getHelpInfo().back().type, 1);
    // 9950 + 100 is cut to the daily limit of 10000, while the funds rise by the full 100 to 1100.
    EXPECT_EQ(alliance().getMyUnionInfoBase().todayContri, 10000);
    EXPECT_EQ(alliance().getFunds(), 1100);
    EXPECT_EQ(alliance().getUnionHomePageInfo().help, 3);

    alliance().helpAll({{"count", 300}, {"help", Record::array()}});
    // The count in this reply is added uncut, 10000 + 300, and the funds rise by the same 300.
    EXPECT_EQ(alliance().getMyUnionInfoBase().todayContri, 10300) << "the server has applied the limit";
    EXPECT_EQ(alliance().getFunds(), 1400);
    EXPECT_TRUE(alliance().getHelpInfo().empty());
    EXPECT_EQ(alliance().getUnionHomePageInfo().help, 0);
}

TEST_F(AllianceState, GiftsThatCanBeOpenedLeadAndRaiseTheLevel)
{
    join();
    const auto gift = [](int id, int state, int left) {
        return Record{id, 1001, serverTime() + left, "Ada", state};
    };
    server.reply(16, 53, {{"result", 0}, {"leagueGift", {gift(1, 1, 60), gift(2, 0, 60), gift(3, 1, 0), gift(4, 1, 30)}}});
    UnionDataUse use;
    use.prepare(dirtyType::UNIONGIFT, [] {});
    settle();
    std::vector<std::int64_t> ids;
    for (const UnionGift& each : alliance().getUnionGift()) ids.push_back(each.id);
    // Gifts that can be opened come first, the one that expires soonest in front: 4 with 30
    // seconds, then 1 with 60. The expired 3 and the collected 2 follow.
    EXPECT_THAT(ids, ElementsAre(4, 1, 3, 2));

    Heard<MSG::UNION_RECEIVE_GIFT> received;
    alliance().receiveGift(4);
    EXPECT_THAT(received.all, ElementsAre(4));
    // 90 + 60 = 150. Level 2 begins at 100 and ends at 300, which gives 50 of 200.
    EXPECT_EQ(alliance().getBaseInfo().giftLevel, 2);
    EXPECT_EQ(alliance().getBaseInfo().giftCurLvExp, 50);
    EXPECT_EQ(alliance().getBaseInfo().levelUpExp, 200);
    EXPECT_EQ(alliance().getUnionHomePageInfo().gift, 0);
    EXPECT_EQ(calcGiftLevel(300).levelUpExp, 0) << "the highest level has no next one";
}

TEST_F(AllianceState, RalliesGrowAndEnd)
{
    join();
    server.reply(16, 27, {{"result", 0}, {"league", {rally(1, 5), rally(2, 5), rally(3, 50)}}, {"leagueNum", {0, 3, 0, 0, 0, 0}}});
    UnionDataUse use;
    use.prepare(dirtyType::ATTACK, [] {});
    settle();
    // Someone joins with 40 soldiers, which are added to the 100 already there without a new
    // request.
    alliance().joinAttack(3, 40);
    EXPECT_EQ(alliance().getRallyWarByID(3)->curSoldier, 140);
    // 50 of 200 seconds are left, so 75 percent have passed. The tolerance allows for one second
    // going by during the test.
    EXPECT_NEAR(alliance().getRallyWarByID(3)->percent(serverTime()), 75, 0.5);      // half a percent a second
    EXPECT_EQ(alliance().getRallyWarByID(3)->ownerInfo.totalName, "Ada");
    EXPECT_EQ(alliance().getUnionHomePageInfo().unionWar, 3);
    Heard<MSG::UNION_DATA_PREPARED> prepared;
    // Rallies 1 and 2 had five seconds left and end here, each with an announcement of its own;
    // only rally 3 remains.
    live(6);
    EXPECT_THAT(prepared.all, ElementsAre(3, 3));
    EXPECT_EQ(alliance().getRallyWarInfo().size(), 1u);
    // Joining a rally that has already ended must neither fail nor bring it back.
    alliance().joinAttack(1, 40);
    EXPECT_EQ(alliance().getRallyWarByID(1), nullptr);
}

TEST_F(AllianceState, SharesOfNothingAreZero)
{
    login();
    Record endless = rally(1, 30);
    // A whole time of 0 would mean dividing by zero; the share must come out as 0 instead.
    endless[7] = 0;
    EXPECT_EQ(RallyWar(endless).percent(serverTime()), 0.0);
    EXPECT_EQ(RallyWar(rally(1, 300)).percent(serverTime()), 0.0) << "more is left than it ever took";
    const UnionDetailInfo idle = parseUnionDetailInfo(Record::array());
    // Three texts joined together, each of them "0", since there is nothing to divide.
    EXPECT_EQ(idle.killArmyRate + idle.winRate + idle.helpRate, "000");
    // 3 of 4 gives 0.75. The win rate is one win among 1 + 2 fights, cut to 0.33.
    EXPECT_EQ(parseUnionDetailInfo({0, 3, 4, 0, 0, 1, 2}).killArmyRate, "0.75");
    EXPECT_EQ(parseUnionDetailInfo({0, 3, 4, 0, 0, 1, 2}).winRate, "0.33");
}

TEST_F(AllianceState, AnotherAlliancesDataIsAskedAnew)
{
    join();
    server.reply(16, 20, {{"result", 0}, {"member", {member(7, 1), member(9, 5)}}});
    // The same id again is no change of alliance, so the members stay current and are not asked
    // for.
    heart({{"leagueId", 55}});
    UnionDataUse use;
    use.prepare(dirtyType::MEMBER, [] {});
    settle();
    EXPECT_EQ(asked(20), 0);
    // Another id makes the old members invalid: they are asked for once, and member 8 is gone.
    heart({{"leagueId", 56}});
    use.prepare(dirtyType::MEMBER, [] {});
    settle();
    EXPECT_EQ(asked(20), 1);
    EXPECT_EQ(alliance().getMemberByID(8), nullptr);
}

TEST_F(AllianceState, WaitingFightsComeFirst)
{
    join();
    // The first kind of fight needs two members, the second three.
    game.data.smallFight = {"smallFight", {{.sid = 1, .num = 2, .time = 60}, {.sid = 2, .num = 3, .time = 60}}};
    const int later = static_cast<int>(serverTime()) + 60;
    // The two full fights run for another 60 seconds. The other two have no time set and wait for
    // members, so they must move to the front.
    server.reply(16, 42, {{"result", 0}, {"skirmish", {{1, later, {1, 2}}, {1, 0, {8}}, {1, later, {3, 4}}, {2, 0, {5}}}}});
    UnionDataUse use;
    use.prepare(dirtyType::SMALFIGHT, [] {});
    settle();
    std::vector<int> states;
    for (const SmallFight& fight : alliance().getSmallFight()) states.push_back(fight.state);
    EXPECT_THAT(states, ElementsAre(1, 1, 2, 2));
    // The first id finds the fight through one of its members, the second is the one who joins.
    // This fills the fight of 8, which starts with a power of 10 + 10.
    alliance().playerJoinInSmallFight(8, 7);
    EXPECT_EQ(alliance().getSmallFight().front().members, (std::vector<std::int64_t>{8, 7}));
    EXPECT_EQ(alliance().getSmallFight().front().state, SmallFight::STARTED);
    EXPECT_EQ(alliance().getSmallFight().front().power, 20);
    alliance().playerLeaveSmallFight(8, 7);
    alliance().playerJoinInSmallFight(5, 7);        // still gathers, and is the player's own now
    // Two of three members, so it has not started. As the player's own fight it now stands before
    // the other one that waits.
    EXPECT_EQ(alliance().getSmallFight().front().members, (std::vector<std::int64_t>{5, 7}));
    EXPECT_TRUE(alliance().getSmallFight().front().myFight);
    // Nobody with the id 99 fights, so neither call may change anything.
    alliance().playerJoinInSmallFight(99, 7);
    alliance().removeSmallFight(99);
    EXPECT_EQ(alliance().getSmallFight().size(), 4u);
}

TEST_F(AllianceState, EmbassyCountsAndSendsHome)
{
    join();
    Record hint;
    vq::hintReceivers.hint = [&](Record entry) { hint = std::move(entry); };
    server.reply(16, 38, {{"result", 0}, {"support", {{1, "Ada", 500, 0}, {2, "Bo", 300, 0}}}});
    server.reply(16, 52, {{"result", 0}});
    embassyMgr.init();
    embassyMgr.httpReqReqestData();
    settle();
    EXPECT_EQ(server.lastOperation(), Record({{"channel", 16}, {"type", 38}, {"id", 7}}));
    // 500 + 300 soldiers; sending home those of member 2 leaves 500 without asking for the list
    // again.
    EXPECT_EQ(embassyMgr.getTotalNumber(), 800);
    embassyMgr.httpReqRepatriate(2);
    settle();
    EXPECT_EQ(server.lastOperation(), Record({{"channel", 16}, {"type", 52}, {"id", 2}}));
    EXPECT_EQ(embassyMgr.getTotalNumber(), 500);
    EXPECT_EQ(hint, Record({1004, "Foxes", "Bo"}));
    // The receiver is global and refers to a local variable, so it has to be cleared before the
    // test ends.
    vq::hintReceivers.hint = {};
}

TEST_F(AllianceState, ResourceHelpNeedsTwoMarkets)
{
    vq::lang::setTexts({{5202, "send?"}, {1253, "he has none"}, {1256, "you have none"}});
    std::string shown;
    std::function<void()> confirm;
    std::int64_t target = 0;
    // The receivers record what would be shown. The confirm function is kept, so that the test can
    // press OK later.
    vq::dialogReceivers.noBuildingNotice = [&](const auto&, const std::string& text, auto, auto) { shown = text; };
    vq::dialogReceivers.msgBox = [&](const auto&, const std::string& text, const auto&, const auto&, auto onOK) {
        shown = text;
        confirm = onOK;
    };
    vq::dialogReceivers.sourceHelp = [&](std::int64_t id) { target = id; };

    join();
    // The player's own market is checked first: without one, nothing is sent.
    resourceHelpMgr::sendCmd(8);
    settle();
    EXPECT_EQ(shown, "you have none");
    EXPECT_TRUE(server.operations().empty());

    // Starts over with a player who has building 1015, the one the request asks about on the other
    // side.
    player.init();
    join({{"build_in", {{1015, 1, 1}}}});
    // The two answers are used in turn: no market on the other side, then one.
    server.replyOnce(6, 9, {{"result", 0}, {"num", 0}});
    server.replyOnce(6, 9, {{"result", 0}, {"num", 1}});
    resourceHelpMgr::sendCmd(8);
    settle();
    EXPECT_EQ(server.lastOperation(), Record({{"channel", 6}, {"type", 9}, {"id", 8}, {"sid", 1015}}));
    EXPECT_EQ(shown, "he has none");
    resourceHelpMgr::sendCmd(8);
    settle();
    EXPECT_EQ(shown, "send?");
    // Only the confirmation opens the help screen for member 8; the question alone does not.
    confirm();
    EXPECT_EQ(target, 8);
    vq::dialogReceivers = {};
}

TEST_F(AllianceState, AChangedIconIsAnnouncedARefusedOneExplained)
{
    join();
    int boxes = 0, done = 0;
    vq::dialogReceivers.successBox = [&](const auto&, const auto&) { ++boxes; };
    Heard<MSG::UNION_NOTIFY> notices;
    // Used up in this order: the first change succeeds and is announced, the second is refused and
    // opens a box without a further announcement.
    server.replyOnce(16, 14, {{"result", 0}});
    server.replyOnce(16, 14, {{"result", 5}});
    player.unionHttpHelper->changeUnionIcon(3);
    settle();
    EXPECT_EQ(server.lastOperation(), Record({{"channel", 16}, {"type", 14}, {"msg", "3"}}));
    EXPECT_EQ(notices.all.size(), 1u);
    EXPECT_EQ(boxes, 0);
    player.unionHttpHelper->changeUnionIcon(4);
    settle();
    EXPECT_EQ(notices.all.size(), 1u);
    EXPECT_EQ(boxes, 1);

    server.replyOnce(16, 13, {{"result", 5}});
    server.replyOnce(16, 13, {{"result", 0}});
    // The first try is refused and the second accepted, so the callback must run just once.
    for (int i = 0; i < 2; ++i) player.unionHttpHelper->changeUnionAnnounce("hello", [&] { ++done; });
    settle();
    EXPECT_EQ(done, 1);
    vq::dialogReceivers = {};
}

TEST(UnionPager, TurnsPagesAndAsksForMore)
{
    UnionManager pager;
    pager.setInterval(3);
    const auto load = [&](int count) {
        // The rows go in without a number; the pager counts them itself, starting from 1.
        for (int i = 0; i < count; ++i) pager.insertUnion({});
    };
    // An empty page is reported as -1, which keeps it apart from the missing page that asks for
    // more rows.
    const auto turn = [&](int to) -> std::pair<int, int> {      // first and last row; 0: load more
        const auto page = pager.getData(to);
        if (!page) return {0, 0};
        return page->empty() ? std::pair(-1, -1) : std::pair(page->front().index, page->back().index);
    };
    using Rows = std::pair<int, int>;
    EXPECT_EQ(turn(UnionManager::FIRST), Rows(-1, -1));
    load(10);
    EXPECT_EQ(turn(UnionManager::FIRST), Rows(1, 3));
    // There is nothing before the first page, so it is given again.
    EXPECT_EQ(turn(UnionManager::PREVIOUS), Rows(1, 3));
    EXPECT_EQ(turn(UnionManager::NEXT), Rows(4, 6));
    EXPECT_EQ(turn(UnionManager::NEXT), Rows(7, 9));
    // Only row 10 of the next page is there. The pager asks for more and stays on page 3, so the
    // same step gives rows 10 to 12 after loading.
    EXPECT_EQ(turn(UnionManager::NEXT), Rows(0, 0));
    load(10);
    EXPECT_EQ(turn(UnionManager::NEXT), Rows(10, 12));
    EXPECT_EQ(turn(UnionManager::PREVIOUS), Rows(7, 9));
    EXPECT_EQ(turn(UnionManager::PREVIOUS), Rows(4, 6));
    EXPECT_EQ(pager.getCurPage(), 2);

    pager.clearData();
    load(10);
    // Now there is nothing more to load, so the short last page is given as it is: ten rows at
    // three a page end with row 10 alone on page 4. Another step forward stays there.
    pager.setAllData(true);
    turn(UnionManager::FIRST), turn(UnionManager::NEXT), turn(UnionManager::NEXT);
    EXPECT_EQ(turn(UnionManager::NEXT), Rows(10, 10));
    EXPECT_EQ(turn(UnionManager::NEXT), Rows(10, 10));
    EXPECT_EQ(pager.getCurPage(), 4);
    EXPECT_EQ(turn(UnionManager::PREVIOUS), Rows(7, 9));
    // There is no page 0, so the answer is an empty page and not a call for more rows.
    EXPECT_EQ(turn(0), Rows(-1, -1));
}
