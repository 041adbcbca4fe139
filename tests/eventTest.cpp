/*
 * Plays the event windows against a scripted server: the solo trial, the alliance trial, the war
 * between kingdoms, the king battle and the boss hunt. openList() sets the reply for the login,
 * logs in and opens the list, whose rows 0 to 3 lead to the first four of these. A test then taps,
 * lets time pass, and reads texts, bars and marks off the screen. News also reaches an open window
 * unasked, through a heart message or a manager's takeEvent(). A reply has to be set before the
 * tap or the step that makes the client ask for it.
 */
#include "clientTest.h"

#include "dataMgr/activity/bossActivityMgr.h"
#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/activity/soloActivityMgr.h"
#include "dataMgr/activity/unionActivityMgr.h"
#include "dataMgr/serverMgr.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "player.h"
#include "playerData/eventTargets.h"
#include "scene/kingdomMap.h"
#include "scene/scene.h"
#include "ui/activity/activity.h"
#include "ui/activity/bossActivity.h"
#include "ui/activity/soloActivity.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

using namespace engine;
using globalData::OPEN_STATUS;
using vq::lang::getStrByID;

namespace {

class EventTest : public ClientTest
{
protected:
    EventTest() { server.regular.erase({23, 3}); }
    Record solo(std::int64_t points, std::int64_t sid = 1) const
    {
        // With 600 s gone and 3000 s left the event lasts an hour, so its row shows 50:00 and a
        // bar of 3000 / 3600 = 83.3 percent.
        return {{"sid", sid}, {"time", now() - 600}, {"cd", now() + 3000}, {"perScore", points}};
    }
    Record group(const Record& more) const
    {
        Record event{{"result", 0}, {"sid", 1}, {"time", now() - 600}, {"cd", now() + 3000}};
        event.update(more);
        return event;
    }
    // The list of events, after a login that told of these.
    void openList(const Record& events, const Record& fields = Record::object())
    {
        start();
        Record reply = events;
        reply["result"] = 0;
        server.reply(29, 3, reply);
        login(fields);
        game.curScene->addUI(make<UI_activity>(1));
        step(500ms);
        // Drops what the login asked, so that the record holds only what the test causes from here
        // on.
        server.forget();
    }
    Node& row(std::size_t index) const { return *dynamic_cast<ListView*>(find("ListView_16"))->item(index); }
    void tapRow(std::size_t index)
    {
        tap(row(index).centre());
        settle();
        step(500ms);
    }
    ListView& rows(const char* name = "ListView_belowStrip") const { return *dynamic_cast<ListView*>(find(name)); }
    double percent(const char* name) const { return dynamic_cast<ProgressBar*>(find(name))->percent(); }
    // The texts with this name, in the rows of a list.
    std::vector<std::string> all(const char* label, const char* list = "ListView_belowStrip") const
    {
        std::vector<std::string> texts;
        for (const Ref<Node>& item : rows(list).items()) collect(*item, label, texts);
        return texts;
    }
    std::string reached() const                     // "yes no no": the marks of the targets
    {
        std::string marks;
        for (const Ref<Node>& item : rows().items())
            if (const auto* state = item->find<Image>("Image_state"); state && state->visible())
                marks += state->path().ends_with("right.png") ? "yes " : "no ";
        return marks;
    }
    // An offset of 0 is the lower end of the list. The step before it lays the rows out, and the
    // one after it lets a list that grows at its end add the next rows.
    void scrollDown(const char* list)
    {
        step(100ms);
        rows(list).setOffset({0, 0});
        step(100ms);
    }

private:
    static void collect(const Node& node, const char* name, std::vector<std::string>& texts)
    {
        for (const Ref<Node>& child : node.children()) {
            const auto* label = dynamic_cast<const Label*>(child.get());
            if (label && child->name() == name) texts.push_back(label->text());
            collect(*child, name, texts);
        }
    }
};

}  // namespace

TEST(EventTargetsTest, APointOnTheWayHasItsPlaceOnTheBar)
{
    const IntList solo{500, 3000, 12000}, group{20000, 100000, 400000};
    // Between two targets the bar moves evenly from mark to mark: 1750 is half way from 500 to
    // 3000 and gives 50, and 60000 is half way from 20000 to 100000 and gives 49.5. Below the
    // first target it grows from 0, so 4 of 5 points give 0.8 * 33 = 26.4. Equal targets are
    // passed together, and without targets the bar is empty.
    for (const auto& [points, targets, marks, percent] :
         {std::tuple(0, solo, soloMarks, 0.0), {500, solo, soloMarks, 33.33}, {1750, solo, soloMarks, 50}, {3000, solo, soloMarks, 66.66},
          {12000, solo, soloMarks, 100}, {20000, group, groupMarks, 33}, {60000, group, groupMarks, 49.5}, {250000, group, groupMarks, 83.5},
          {7, IntList{5, 5, 5}, groupMarks, 100}, {4, IntList{5, 5, 5}, groupMarks, 26.4}, {4, IntList{}, groupMarks, 0}})
        EXPECT_NEAR(targetPercent(points, targets, marks), percent, 0.01) << points;
}

TEST_F(EventTest, TheTrialShowsHowFarThePlayerIs)
{
    openList({{"personactivity", solo(1)}});
    player.initActivityData({{"personactivity", solo(1750)}});
    step(300ms);
    EXPECT_EQ(row(0).get<Label>("Label_1643").text(), "50:00");
    EXPECT_NEAR(row(0).get<ProgressBar>("LoadingBar_1640").percent(), 83.3, 0.1);
    EXPECT_EQ(row(1).get<Label>("Label_20462_0").text(), getStrByID(5374));
    look("event list");
    tapRow(0);
    look("solo targets");
    EXPECT_NEAR(percent("ProgressBar_score"), 50, 0.1);
    tap("Panel_strip3/Button_page2");
    step(300ms);
    EXPECT_EQ(reached(), "yes no no ");
    EXPECT_EQ(all("Label_worth"), (std::vector<std::string>{"120", "50", "200"}));
    look("solo rewards");
    server.forget();
    // The points come with a heart message, and the open page follows without a tap. Exactly 3000
    // is enough for the second target of a solo trial.
    sendHeart({{"perScore", 3000}});
    step(300ms);
    EXPECT_EQ(reached(), "yes yes no ");
    tap("Panel_strip3/Button_page1");
    step(300ms);
    EXPECT_NEAR(percent("ProgressBar_score"), 66.66, 0.01);
    tap("Panel_strip3/Button_page3");
    step(300ms);
    EXPECT_EQ(all("Label_name").size(), 3u);
    look("solo ranks");
    tap("Button_act");
    step(300ms);
    look("solo all ranks");
    EXPECT_EQ(rows("ListView_rewards").count(), 4u);
    for (int i = 0; i < 60; ++i) scrollDown("ListView_rewards");
    EXPECT_EQ(rows("ListView_rewards").count(), 100u);
}

TEST_F(EventTest, AnEndedTrialGivesWayToTheNext)
{
    openList({{"personactivity", solo(1750)}});
    tapRow(0);
    // This is one second past the end. The window shows it at once, the question for the next
    // trial follows within the next eleven seconds, and the answer ends the asking.
    step(3001s);
    EXPECT_EQ(text("Label_noEvent"), getStrByID(5374));
    EXPECT_FALSE(shows("Panel_strip3/Button_page1"));
    const auto asked = [this] {
        return std::ranges::count(server.operations(), R"({"channel":23,"type":1})"_json);
    };
    EXPECT_EQ(asked(), 0);
    Record next = solo(0);
    next["result"] = 0;
    server.reply(23, 1, next);
    step(11s);
    settle();
    EXPECT_EQ(asked(), 1);
    step(500ms);
    EXPECT_TRUE(shows("ProgressBar_score"));
    step(20s);
    EXPECT_EQ(asked(), 1);
}

TEST_F(EventTest, AnUnknownTrialIsNone)
{
    openList({{"personactivity", solo(10, 77)}});
    tapRow(0);
    EXPECT_EQ(text("Label_noEvent"), getStrByID(5374));
}

TEST_F(EventTest, TheHistoryComesOnceAndGrowsAsThePlayerScrolls)
{
    openList({{"personactivity", solo(0)}});
    const auto players = [](int count) {
        Record ranks = Record::array();
        for (int i = 1; i <= count; ++i) ranks.push_back({"Lord " + std::to_string(i), i == 1 ? "Sixteen Letters!" : "", i == 2 ? 999 : 1, 1000 + i});
        // An entry that is no list is skipped: 20 and 3 players, with two rows above each group,
        // make the 27 rows reached at the end.
        ranks.push_back("broken");
        return ranks;
    };
    server.reply(23, 2, {{"result", 0}, {"RANK", {{now() - 9000, now() - 8000, players(3)}, {now() - 5000, now() - 4000, players(20)}}}});
    tapRow(0);
    tap("Button_tab2");
    settle();
    step(300ms);
    look("solo history");
    EXPECT_EQ(server.lastOperation(), R"({"channel":23,"type":2})"_json);
    // The later trial comes first, though the reply names it second. Its two leading rows and 15
    // players make 17, its last five players 22, and the five rows of the other trial 27; a
    // further scroll finds nothing to add.
    for (const std::size_t count : {17u, 22u, 27u, 27u}) {
        EXPECT_EQ(rows().count(), count);
        scrollDown("ListView_belowStrip");
    }
    EXPECT_EQ(all("Label_kingdom").at(1), "999");
    EXPECT_EQ(all("Label_ranking").at(3), "4");
    // Item 2 is the first player's row, after the two leading ones, and has to be on the screen to
    // be tapped.
    rows().scrollToTop();
    step(100ms);
    tap(rows().item(2)->centre());
    step(300ms);
    look("solo past reward");
    EXPECT_NE(text("Label_text").find(getStrByID(21) + "Sixteen Letters!" + getStrByID(22) + "Lord 1"), std::string::npos);
    EXPECT_EQ(all("Label_name", "ListView_rewards").size(), 3u);
    tap("Image_close");
    server.forget();
    tap("Button_tab1");
    tap("Button_tab2");
    step(300ms);
    EXPECT_TRUE(server.operations().empty());
    EXPECT_EQ(rows().count(), 17u);
}

// Without a league in the login, the tap brings up a question for the player, and the server is
// not asked.
TEST_F(EventTest, OnlyMembersAskForTheAllianceTrial)
{
    openList({});
    tapRow(1);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);      // the question
    EXPECT_TRUE(server.operations().empty());
}

TEST_F(EventTest, ARefusedEventDoesNotOpenEvenLater)
{
    server.reply(23, 3, {{"result", 3}});
    openList({}, {{"league", 700}});
    tapRow(1);
    EXPECT_EQ(server.lastOperation(), R"({"channel":23,"type":3})"_json);
    EXPECT_FALSE(shows("Button_tab1"));
    server.reply(23, 3, group({{"leaScore", 20000}}));
    // The first tap was spent on the refusal. The row learns of the new event as time passes, but
    // the window waits for a second tap.
    step(62s);
    settle();
    EXPECT_EQ(row(1).get<Label>("Label_20462_0").text(), getStrByID(5354));
    EXPECT_FALSE(shows("Button_tab1"));
    tapRow(1);
    look("alliance targets");
    EXPECT_EQ(percent("ProgressBar_score"), 33);
    tap("Panel_strip4/Button_page2");
    step(300ms);
    // 20000 fills the bar to the first mark, yet the target does not count as reached: the
    // alliance trial wants more than the target, so 20001 is the first to do. The solo trial is
    // content with the exact number.
    EXPECT_EQ(reached(), "no no no ");
    player.unionActivityMgr->takeEvent(group({{"leaScore", 20001}}));
    step(300ms);
    look("alliance rewards");
    EXPECT_EQ(reached(), "yes no no ");
    tap("Panel_strip4/Button_page3");
    step(300ms);
    tap("Button_act");
    step(300ms);
    look("alliance ranks");
    EXPECT_EQ(all("Label_name", "ListView_rewards").at(1), game.data.unionGift.bySid(4001)->name);
}

TEST_F(EventTest, TheNextAllianceTrialIsAskedForWhenOneEnds)
{
    login({{"league", 700}});
    player.unionActivityMgr->takeEvent({{"result", 0}, {"sid", 1}, {"time", now() - 60}, {"cd", now() + 5}});
    server.forget();
    step(10s);
    settle();
    EXPECT_EQ(std::ranges::count(server.operations(), R"({"channel":23,"type":3})"_json), 1);
}

TEST_F(EventTest, BossesAreAnnouncedThreeDaysAhead)
{
    const auto stateFor = [this](std::int64_t seconds) {
        player.bossActivityMgr->takeEvent({{"result", 0}, {"sid", 1}, {"time", now() + seconds}, {"cd", now() + 900000}, {"cd1", now() + 900000}});
        return player.bossActivityMgr->getStatus();
    };
    login();
    EXPECT_EQ(stateFor(259200), OPEN_STATUS::NOT_OPEN);
    // Three days are 259200 s. At that distance the state is NOT_OPEN; one second more is still
    // CLOSE.
    EXPECT_EQ(stateFor(259201), OPEN_STATUS::CLOSE);
    // The start is now 259141 s away, within the three days, but the state found when the event
    // was taken still stands.
    step(60s);
    EXPECT_EQ(player.bossActivityMgr->getStatus(), OPEN_STATUS::CLOSE);
}

TEST_F(EventTest, TheWarShowsRulesTargetsAndRanks)
{
    openList({}, {{"league", 700}});
    Record war = group({{"serverID", 3}, {"perScore", 5000}, {"leaScore", 340000}});
    server.reply(23, 6, war);
    tapRow(2);
    look("war rules");
    EXPECT_EQ(all("Label_cell").size(), 5u + 2 * 9);            // titles, words, and the deeds with their points
    tap("Panel_strip4/Button_page2");
    step(300ms);
    EXPECT_EQ(reached(), "no no no ");
    EXPECT_EQ(percent("ProgressBar_score"), 33);
    // Only the player's own points change here. The bar goes from 33 to 49.5 and the first mark
    // turns, so the war's targets go by perScore, while leaScore stays at 340000.
    war["perScore"] = 17500;
    player.kingdomActivityMgr->takeEvent(war);
    step(300ms);
    look("war targets");
    EXPECT_EQ(reached(), "yes no no ");
    EXPECT_EQ(percent("ProgressBar_score"), 49.5);
    EXPECT_EQ(all("Label_worth"), (std::vector<std::string>{"760", "200", "600"}));
    scrollDown("ListView_belowStrip");
    tap("Button_act");
    step(300ms);
    look("war ranks");
    EXPECT_EQ(rows("ListView_rewards").count(), 6u);
    EXPECT_EQ(all("Label_name", "ListView_rewards").at(3), "3950" + getStrByID(6018));
    scrollDown("ListView_rewards");
    EXPECT_EQ(rows("ListView_rewards").count(), 12u);
    for (int i = 0; i < 17; ++i) scrollDown("ListView_rewards");
    EXPECT_EQ(rows("ListView_rewards").count(), 100u);
}

TEST_F(EventTest, ANewWarBeginsWithItsRules)
{
    openList({});
    server.reply(23, 6, group({{"serverID", 3}}));
    tapRow(2);
    tap("Panel_strip4/Button_page2");
    step(300ms);
    const std::size_t targets = all("Label_cell").size();
    Record next = group({{"serverID", 2}});
    // Another serverID and a later start make this a different war, so the window leaves the
    // targets page for the rules, which have more cells and no bar.
    next["time"] = now() - 10;
    player.kingdomActivityMgr->takeEvent(next);
    step(300ms);
    EXPECT_GT(all("Label_cell").size(), targets);
    EXPECT_FALSE(shows("ProgressBar_score"));
}

TEST_F(EventTest, PastWarsNameTheWinnerFirst)
{
    openList({});
    server.reply(23, 6, group({{"serverID", 3}}));
    tapRow(2);
    tap("Panel_strip4/Button_page3");
    step(300ms);
    look("war without allies");
    EXPECT_EQ(text("Label_noEvent"), getStrByID(11181));
    Record players = Record::array();
    for (int i = 1; i <= 5; ++i) players.push_back({"Lord " + std::to_string(i), "FANG", 1, 3000 + i});
    // Kingdom 1 has 500 points and kingdom 2 has 700, so 2 is named first. The rankings show the
    // one alliance and then the five players; places one to three have an empty text.
    server.reply(23, 7, {{"result", 0}, {"RANK", {{now() - 900, now() - 800, 1, 2, 500, 700, players, {{"Iron Oaks", 1, 5001}}}}}});
    tap("Button_tab2");
    settle();
    step(300ms);
    look("war history");
    EXPECT_EQ(text("Label_kingdom1"), "Avalmere");
    EXPECT_EQ(text("Label_kingdom2"), "Stormhold");
    EXPECT_EQ(all("Label_ranking"), (std::vector<std::string>{"", "", "", "", "4", "5"}));
}

TEST_F(EventTest, APastWarMayBeADrawAndThereMayBeNone)
{
    openList({});
    server.reply(23, 6, group({{"serverID", 3}}));
    tapRow(2);
    // Equal points keep the order of the reply, kingdom 1 before 2; both sides get the same words,
    // and neither gets a picture.
    server.replyOnce(23, 7, {{"result", 0}, {"RANK", {{now() - 900, now() - 800, 1, 2, 500, 500, Record::array(), Record::array()}}}});
    tap("Button_tab2");
    settle();
    step(300ms);
    look("war draw");
    EXPECT_EQ(text("Label_kingdom1"), "Stormhold");
    for (const char* side : {"Label_win1", "Label_win2"}) EXPECT_EQ(text(side), getStrByID(11177));
    EXPECT_FALSE(shows("Image_ranking1") || shows("Image_ranking2"));

    tap("ImageView_back");
    step(500ms);
    player.kingdomActivityMgr->init();
    tapRow(2);
    server.replyOnce(23, 7, {{"result", 1}});
    tap("Button_tab2");
    settle();
    tap("Button_tab1");
    step(300ms);
    look("no war");
    EXPECT_EQ(text("Label_noEvent"), getStrByID(11172));
    EXPECT_FALSE(shows("Panel_strip4"));
}

TEST_F(EventTest, WarAndKingBattleLeadToTheirFortress)
{
    const auto standsAt = [this](std::int64_t kingdom, int x, int y) {
        if (!stepUntil([] { return kingdomMap::find() != nullptr; })) return false;
        const auto& centre = kingdomMap::find()->getCurPosition();
        return std::tuple(player.serverMgr->getServerByPos(centre.kx, centre.ky)->sid, centre.x, centre.y) == std::tuple(kingdom, x, y);
    };
    openList({});
    server.reply(23, 6, group({{"serverID", 3}}));
    tapRow(2);
    const auto way = std::ranges::find_if(rows().items(), [](const Ref<Node>& item) { return item->find("Button_act"); });
    tap((*way)->get("Button_act").centre());
    // The war leads to kingdom 3, the serverID of the event, and the king battle to kingdom 1. The
    // two goals differ by one in x and in y.
    EXPECT_TRUE(standsAt(3, 255, 511));
    // openList() starts the client itself, so the one still running has to be stopped first.
    stop();
    openList({});
    tapRow(3);
    tap("Image_ok");
    EXPECT_TRUE(standsAt(1, 256, 512));
}

TEST_F(EventTest, WhoJoinsAnAllianceSeesItsTargetsAtOnce)
{
    openList({});
    server.reply(23, 6, group({{"serverID", 3}}));
    tapRow(2);
    tap("Panel_strip4/Button_page3");
    step(300ms);
    EXPECT_EQ(text("Label_noEvent"), getStrByID(11181));
    sendHeart({{"leagueId", 700}});
    step(300ms);
    EXPECT_FALSE(shows("Label_noEvent"));
    EXPECT_EQ(reached(), "no no no ");
}

TEST_F(EventTest, AnAnsweredBattleCountsOn)
{
    server.reply(24, 1, {{"result", 0}, {"king", {now() - 1000, now() + 3000}}});
    openList({});
    // Of 4000 s, 3000 are left, which is 75 percent; the tolerance covers the time that passes
    // until the bar is read.
    EXPECT_NEAR(row(3).get<ProgressBar>("LoadingBar_1640").percent(), 75, 2);
    server.replyCommand("action/world", {{"result", 0}, {"king", {now() - 60, now() + 20, {8, "FANG", 5, "Ruarc"}, {"Mara"}, 6, Record::array(), now() - 3661}}});
    tapRow(3);
    look("king battle");
    EXPECT_NE(text("Label_king").find("Ruarc FANG"), std::string::npos);
    // 3661 s are 1 h, 1 min and 1 s. The last digit is left open because a few seconds may pass
    // before the text is read.
    EXPECT_NE(text("Label_held").find("01:01:0"), std::string::npos);
    const auto questions = [this] {
        return std::ranges::count_if(server.posts(), [](const GameServer::Post& post) { return post.command == "action/world"; });
    };
    EXPECT_EQ(questions(), 1);
    server.replyCommand("action/world", {{"result", 0}, {"king", {now() - 60, now()}}});
    // 25 s go past the end, which was 20 s ahead, and make the window ask a second time; this
    // answer names no holder.
    step(25s);
    settle();
    EXPECT_EQ(questions(), 2);
    EXPECT_EQ(text("Label_held"), vq::format(getStrByID(5401), getStrByID(5147)));
}

TEST_F(EventTest, TheHuntShowsItsRulesWithAndWithoutBosses)
{
    openList({});
    game.curScene->addUI(make<UI_bossActivity>());
    step(300ms);
    EXPECT_FALSE(shows("Button_act"));
    player.bossActivityMgr->takeEvent(group({{"cd1", now() + 60}}));
    game.curScene->addUI(make<UI_bossActivity>());
    step(300ms);
    look("hunt");
    EXPECT_TRUE(shows("Button_act"));
}
