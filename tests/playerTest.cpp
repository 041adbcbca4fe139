/*
 * Feeds the player object with logins and hearts and checks what it keeps and what it announces.
 * synData() takes partial news, initData() a whole login, and the results are read through the
 * getters, the managers that hang on the player, or the messages sent on the way. Replaying
 * initData() gives a test a new session without the login screen. Settings, passwords and timers
 * are tested here as well, with restarts or a clock that is moved by hand.
 */
#include "player.h"

#include "clientTest.h"
#include "dataMgr/copyManager.h"
#include "dataMgr/guide.h"
#include "dataMgr/resourceMgr.h"
#include "dataMgr/sceneAnimMgr.h"
#include "dataMgr/serverMgr.h"
#include "dataMgr/stateMgr.h"
#include "dataMgr/vipStatus.h"
#include "heard.h"
#include "obj/bookMark.h"
#include "obj/cdBox.h"
#include "vq/dialogs.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::MatchesRegex;

// Being a message handler itself, the fixture lets a test call listen() directly.
class PlayerTest : public StateTest, protected vq::MsgHandler
{
protected:
    HintsHeard said;
};

TEST_F(PlayerTest, FollowsTheServersClockOnlyWhenItIsFarAway)
{
    login();
    player.cdBox->setCD(CDTYPE::PEACE, 1000, 1000);
    const std::int64_t before = player.getServerTime();
    // Each case gives the jump in the server's time and the totals expected after it. 10 seconds
    // are ignored. 11 are followed and also taken from the cooldown, 1000 to 989. The jump of 11
    // back restores both.
    const std::tuple<int, std::int64_t, std::int64_t> cases[] = {{10, 0, 1000}, {11, 11, 989}, {-11, 0, 1000}};
    for (const auto& [ahead, moved, left] : cases) {
        player.synData({{"systime", player.getServerTime() + ahead}});
        EXPECT_EQ(player.getServerTime(), before + moved) << ahead;
        EXPECT_EQ(player.cdBox->getCD(CDTYPE::PEACE), left) << ahead;
    }
    step(3s);
    EXPECT_EQ(player.getServerTime(), before + 3);
    EXPECT_EQ(player.cdBox->getCD(CDTYPE::PEACE), 997);
}

TEST_F(PlayerTest, ALogoutInAHeartEndsItsHandling)
{
    login({{"power", 5}});
    SilentChannel& channel = useSilentChannel();
    // The first number is what the server sends, the second the code of the disconnect. 0 and the
    // unlisted 7 both end as 3.
    const std::pair<int, int> codes[] = {{1, 1}, {2, 2}, {0, 3}, {7, 3}};
    for (const auto& [sent, code] : codes) {
        // The logout ended the session, so every round needs a new one.
        player.initData(server.city().login());
        // The other fields sit in the same record as the logout and must be dropped: power stays
        // 5, silver 0, and the notice is not shown.
        player.synData({{"logout", sent}, {"power", 99}, {"silver", 77}, {"notice", {{20, 1}}}});
        EXPECT_EQ(channel.disconnects.back(), code);
    }
    EXPECT_FALSE(player.isLogined());
    EXPECT_EQ(player.getPower(), 5);
    EXPECT_EQ(player.getResource("silver"), 0);
    EXPECT_THAT(said.hints, IsEmpty());
}

TEST_F(PlayerTest, ALostConnectionEndsTheLoginAlsoBeforeAnythingIsShown)
{
    login();
    player.synData({{"logout", 0}});
    EXPECT_FALSE(player.isLogined());
    step(1s);
    login();
    EXPECT_TRUE(player.isLogined());
}

TEST_F(PlayerTest, TheServerMayForbidToChat)
{
    login({{"speak", 1}});
    EXPECT_TRUE(player.stateMgr->getNospeak());
    std::vector<std::string> warnings;
    // Set after the login, so the ban that came with it is not among the warnings. The four
    // messages below make two mutes and one release.
    vq::dialogReceivers.muteWarning = [&](const auto&, const std::string& text, const auto&) { warnings.push_back(text); };
    for (const auto& [speak, muted] : {std::pair(0, false), {2, false}, {1, true}, {1, true}}) {
        player.synData({{"speak", speak}});
        EXPECT_EQ(player.stateMgr->getNospeak(), muted);
    }
    useSilentChannel();
    player.synData({{"logout", 2}, {"speak", 1}});
    // The ban ends with the session, and the speak field beside the logout does not bring it back.
    EXPECT_FALSE(player.stateMgr->getNospeak());
    using vq::lang::getStrByID;
    EXPECT_THAT(warnings, ElementsAre(getStrByID(10605), getStrByID(10604), getStrByID(10604)));
    // The receiver refers to the local list of warnings and must not outlive it.
    vq::dialogReceivers = {};
}

TEST_F(PlayerTest, AnnouncesLevelPowerAndStamina)
{
    login({{"lv", 3}, {"power", 5}});
    std::string heard;
    listen<MSG::LV_CHANGED>([&](int lv) { heard += "L" + std::to_string(lv); });
    listen<MSG::HERO_LV_UP>([&] { heard += "U"; });
    listen<MSG::POWER_CHANGED>([&] { heard += "P"; });
    listen<MSG::COPY_NOTIFY>([&](const CopyNews& news) { heard += "S" + std::to_string(news.msgType); });
    player.synData({{"lv", "3"}, {"power", 5}});
    player.synData({{"lv", 4}, {"power", 6}, {"jihadL", 9}});
    // The level is announced even when it is the same, and also if it comes as text; the level-up
    // is told just for the step from 3 to 4. The two power values make a single P.
    EXPECT_EQ(heard, "L3PL4US6");
    EXPECT_EQ(player.getEnerge(), 9);
}

TEST_F(PlayerTest, KeepsSettingsAndMovesAnOldPlainPassword)
{
    engine::Settings(options.writableFolder + "settings.json").flush();
    {
        // The block closes this object before start() reads the same file.
        engine::Settings old(options.writableFolder + "settings.json");
        old.set("pwd", "oldOne");
        old.flush();
    }
    start();
    // Without a stored uid the client makes one from t and digits, and uses it as the name too.
    EXPECT_THAT(player.getLocalSettings().uid, MatchesRegex("t[0-9]+"));
    EXPECT_EQ(player.getLocalSettings().name, player.getLocalSettings().uid);
    EXPECT_EQ(player.getLocalSettings().pwd, "oldOne");
    EXPECT_EQ(player.getMusicVol(), 50);
    EXPECT_EQ(game.services.credentials->load("pwd"), "oldOne");
    const std::string uid = player.getLocalSettings().uid;
    player.setMusicVolume(20);
    stop();
    engine::Settings stored(options.writableFolder + "settings.json");
    // The password has moved to the credential store, and the plain copy must be gone from the
    // file.
    EXPECT_FALSE(stored.text("pwd"));
    EXPECT_EQ(stored.text("uid"), uid);
    EXPECT_EQ(stored.number("musicVol"), 20);
}

TEST_F(PlayerTest, APasswordThatCouldNotBeReadIsNotOverwritten)
{
    struct DeafStore : engine::CredentialStore {
        explicit DeafStore(std::string& kept) : kept(kept) {}
        // Acts like a store that is locked: it holds something but yields nothing when asked.
        std::optional<std::string> load(const std::string&) override { return {}; }
        void save(const std::string&, const std::string& secret) override { kept = secret; }
        std::string& kept;
    };
    std::string kept = "mine";
    game.services = makeServices();
    // Must be in place before init(), where the password is loaded.
    game.services.credentials = std::make_unique<DeafStore>(kept);
    game.init();
    // Nothing was loaded or typed, so writing now would replace the kept password by an empty one.
    player.flushLocalSettings();
    EXPECT_EQ(kept, "mine");
    player.getLocalSettings().pwd = "typed";
    player.flushLocalSettings();
    EXPECT_EQ(kept, "typed");
}

TEST_F(PlayerTest, KnowsTheMonthCard)
{
    struct Case { int card; int end; std::optional<int> status; };
    // The end decides first: without one, or with one in the past, the status is 0 whatever the
    // card says. While it lies ahead, card 1 gives 1 and card 0 gives 2.
    for (const auto& [card, end, status] : {Case{1, 0, 0}, {0, -5, 0}, {1, 100, 1}, {0, 100, 2}, {0, 3, 2}}) {
        // An end of 0 stands for no time at all, not for this very moment.
        login({{"monthcard", card}, {"monthcardtime", end ? now() + end : 0}});
        player.initData(server.city().login());
        EXPECT_EQ(player.getMonthGiftStatus(), status) << card << " " << end;
    }
    const std::int64_t end = now() + 5;
    login({{"monthcard", 0}, {"monthcardtime", end}});
    while (player.getServerTime() < end - 1) step(100ms);
    EXPECT_EQ(player.getMonthGiftStatus(), 2);
    while (player.getServerTime() < end) step(100ms);
    EXPECT_EQ(player.getMonthGiftStatus(), 0) << "it ends in this second";
}

TEST_F(PlayerTest, NamesWhatTheServersNoticesNumber)
{
    login();
    const std::string building = game.data.building[0].name, research = game.data.research[0].name;
    const std::int64_t kind = game.data.building[0].sid, tech = game.data.research[0].sid;
    // The fourth value picks the table: 1 for buildings, 3 for research, which also turns notice 6
    // into 13. The unlisted table 5 and the sid 99999 cannot be named, so these notices are
    // dropped. Notice 20 passes unchanged.
    player.dealHintFrameInfo({{6, "a", "b", 1, kind, 4}, {6, "a", "b", 3, tech, 1}, {6, "a", "b", 5, 1, 1},
                              {6, "a", "b", 1, 99999, 1}, {20, "x"}});
    EXPECT_THAT(said.hints, ElementsAre(Record{6, "a", "b", building, 4}, Record{13, "a", "b", research, 1}, Record{20, "x"}));
}

TEST_F(PlayerTest, BookmarksAreKnownByTheirIndex)
{
    login();
    // Until the server's list is in there is nothing to add to, so this bookmark is lost.
    player.addBookMark({"lost", "1", 2, 3, 1});
    EXPECT_EQ(player.getBookMark(), nullptr);
    player.parseBookMark({{"home", "7", 20, 30, 1}, {"foe", 8, 21, 31, 3}});
    ASSERT_EQ(player.getBookMark()->size(), 2u);
    // The index identifies a bookmark for good, while its place in the vector shifts when another
    // is deleted.
    const int home = player.getBookMark()->at(0).index, foe = player.getBookMark()->at(1).index;
    EXPECT_EQ(foe, home + 1);
    EXPECT_EQ(player.getBookMarkByIndex(home)->position.k, 7);
    std::vector<int> changes;
    listen<MSG::BIGMAP_BOOKMARK>([&](const BookmarkNews& change) { changes.push_back(change.change); });
    player.editBookMark(foe, 2, "friend");
    player.deleteBookMark(home);
    // The second deletion finds nothing and is not announced; 2 tells the edit and 1 the single
    // deletion.
    player.deleteBookMark(home);
    EXPECT_THAT(changes, ElementsAre(2, 1));
    EXPECT_EQ(player.getBookMarkByIndex(foe)->name, "friend");
    EXPECT_EQ(player.getBookMarkByIndex(home), nullptr);
}

TEST_F(PlayerTest, ResourcesAnnounceWhatTheServerSends)
{
    // A null from the server counts as 0.
    login({{"gold", 120}, {"silver", 300}, {"mine", nullptr}});
    std::vector<std::pair<std::string, std::int64_t>> heard;
    listen<MSG::RESOURCE_CHANGED>([&](const ResourceNews& change) { heard.emplace_back(change.name, change.num); });
    EXPECT_EQ(player.getResource("mine"), 0);
    player.synData({{"gold", 120}});
    player.expendResource("silver", 500);
    // The news carries the new amount and not the difference: 300 less 500 is -200. Gold is
    // announced although 120 was known.
    EXPECT_THAT(heard, ElementsAre(std::pair("gold", 120), std::pair("silver", -200)));
    player.setResource("gold", 100000);
    // Diamonds are written in full, other resources are shortened.
    EXPECT_EQ(player.getResourceShow("gold"), "100000");
    player.setResource("food", 1500);
    EXPECT_EQ(player.getResourceShow("food"), "1.5K");
}

TEST_F(PlayerTest, VipRunsOutAndRisesWithItsPoints)
{
    // The third value is the time left: after 4 seconds VIP is still active, and the fifth ends it
    // with one message.
    login({{"vip", {3, 420, 5, 2}}});
    std::vector<int> heard;
    listen<MSG::VIP>([&](VipNews change) { heard.push_back(static_cast<int>(change)); });
    VipStatus& vip = *player.vipStatus;
    vip.heartbeat(4);
    EXPECT_TRUE(vip.isActive());
    vip.heartbeat(1);
    EXPECT_FALSE(vip.isActive());
    EXPECT_THAT(heard, ElementsAre(3));
    vip.setPoints(0);
    // The points in row 1 are the threshold of level 2: one below is still level 1, and the next
    // point reaches it. A huge sum stops at level 10.
    vip.addPoints(game.data.vip[1].points - 1);
    EXPECT_EQ(vip.getLv(), 1);
    vip.addPoints(1);
    EXPECT_EQ(vip.getLv(), 2);
    vip.addPoints(1'000'000'000);
    EXPECT_EQ(vip.getLv(), 10);
}

TEST_F(PlayerTest, TheWeatherChangesAfterHalfAnHourOfPlay)
{
    login();
    SceneAnimMgr& weather = *player.sceneAnimMgr;
    weather.heartbeat(1800);
    EXPECT_EQ(weather.getFlag(), 1);
    // A new start clears the time already played, so a single second brings no change of weather.
    player.init();
    weather.heartbeat(1);
    EXPECT_EQ(weather.getFlag(), 0);
}
