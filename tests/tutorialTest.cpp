// A new lord plays the tutorial with nothing but its pointer and its buttons.
#include "clientTest.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/guide.h"
#include "dataMgr/soldierManager.h"
#include "obj/alliance/alliance.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/guideBattle.h"
#include "ui/cityInfo/cityInfo.h"
#include "ui/mansion/primeminister.h"

using namespace engine;

namespace {

class Tutorial : public ClientTest
{
protected:
    void welcome(const Record& fields = Record::object())
    {
        server.city().welcome();
        server.city().state().erase("setName");
        login(fields);
    }

    // One tap wherever the tutorial wants it. False: there is nothing to tap now.
    bool tapOnce()
    {
        if (shows("clouds")) return false;
        for (const char* part : {"ImageView_btn", "Image_get", "Button_attack"}) {
            if (!shows(part)) continue;
            tap(part);
            return true;
        }
        if (const Node* target = find("Panel_target"); target && shows("Panel_pointer")) {
            tap(target->centre());
            return true;
        }
        if (shows("Panel_tap")) tap(Vec{game.visibleSize.width / 2, game.visibleSize.height * 0.6});
        return shows("Panel_tap");
    }

    int current() const { return player.guide->getCurStep().value_or(0); }

    // Plays on until that step; 0: to the end. Where nothing leads on, the page is closed.
    bool playTo(int step)
    {
        constexpr int patience = 50;
        int idle = 0;
        for (int taps = 0; taps < 4000 && !player.guide->isFinished() && current() != step; ++taps) {
            const int before = player.guide->getLastStep().value_or(0);
            if (shows("Image_get") && (gifts.empty() || gifts.back() != before)) gifts.push_back(before);
            idle = tapOnce() ? 0 : idle + 1;
            if (idle > patience) {
                for (const char* button : {"ImageView_back", "ImageView_close"})
                    if (shows(button)) tap(button);
                idle = 0;
            }
            this->step(100ms);
        }
        return step == 0 ? player.guide->isFinished() : current() == step;
    }

    std::vector<std::int64_t> savePoints() const
    {
        std::vector<std::int64_t> points;
        for (const Record& operation : server.operations())
            if (vq::num(operation, "channel") == 20) points.push_back(vq::num(operation, "sid"));
        return points;
    }

    bool sent(int channel, int type) const
    {
        return std::ranges::any_of(server.operations(), [&](const Record& each) { return vq::num(each, "channel") == channel && vq::num(each, "type") == type; });
    }

    std::vector<int> gifts;                         // the steps before them
};

}  // namespace

TEST_F(Tutorial, ThePrimeMinisterShowsTheWayToTheBuilder)
{
    constexpr int build = 2007;
    welcome();
    ASSERT_TRUE(playTo(build)) << current();
    game.curScene->addUI(make<UI_PrimeMinister>());
    step(500ms);
    vq::sendMsg<MSG::GUIDE_STEP>(build);
    step(500ms);
    look("reminderTutorial");
    ASSERT_TRUE(shows("Panel_pointer"));
    tapOnce();
    step(500ms);
    EXPECT_FALSE(shows("Panel_reminder"));
    EXPECT_EQ(current(), build) << "the city leads on";
}

TEST_F(Tutorial, LeadsANewLordToTheEnd)
{
    welcome();
    server.forget();
    ASSERT_TRUE(playTo(0)) << current();
    EXPECT_EQ(gifts.size(), 8u);
    EXPECT_THAT(savePoints(), testing::ElementsAre(2001, 2017, 4002, 4006, 5001, 5007, 6001, 7001, 7014, 8008));
    settle();
    EXPECT_EQ(player.soldierManager->getCityArmy().getSoldierTotalNumber(), 100);
    for (const char* part : {"Button_scene", "Panel_chat", "Image_head", "Image_unionHelp", "Panel_builder"}) EXPECT_TRUE(shows(part)) << part;
    look("tutorialOver");
}

// A break at any row: the next login goes on from the last save point.
TEST_F(Tutorial, GoesOnAfterBreaks)
{
    welcome();
    for (const int step : {1004, 2006, 2012, 3008, 4005, 4012, 5007, 5009, 6006, 7008, 70124, 8001}) {
        ASSERT_TRUE(playTo(step)) << step;
        stop();
        login();
        ASSERT_FALSE(player.guide->isFinished()) << step;
    }
    EXPECT_TRUE(playTo(0)) << current();
    stop();
    login();
    EXPECT_TRUE(player.guide->isFinished());
}

TEST_F(Tutorial, StrandsNobody)
{
    welcome();
    ASSERT_TRUE(playTo(2006));
    tap("Button_scene");                            // away from the battlefield
    ASSERT_TRUE(playTo(3005)) << current();
    tap("ImageView_back");
    ASSERT_TRUE(playTo(4005)) << current();
    server.replyOnce(1, 1, {{"result", 5}});
    ASSERT_TRUE(playTo(4012)) << current();
    tap("ImageView_back");
    step(1s);
    tap("Button_shop");                             // the menu's other buttons work
    step(3s);
    tap("ImageView_back");
    ASSERT_TRUE(playTo(5007)) << current();
    server.replyOnce(5, 1, {{"result", 5}});
    EXPECT_TRUE(playTo(0)) << current();
}

TEST_F(Tutorial, ResumesWhereBuildingsAndTrainingStand)
{
    const auto resume = [this](const Record& fields) {
        server.forget();
        login(fields);
        stepUntil([this] { return !shows("clouds"); });
        settle();
        const int step = current();
        stop();
        return step;
    };
    Record user = {{"nAward", 0}, {"guide", 5007}};
    EXPECT_EQ(resume(user), 6001);
    EXPECT_FALSE(sent(14, 1));
    user["branch_cd"] = {900, 900, 1, 100};
    EXPECT_EQ(resume(user), 6001);
    EXPECT_TRUE(sent(14, 1));
    EXPECT_EQ(resume({{"nAward", 0}, {"guide", 2001}}), 4014);       // farm and barracks stand
    EXPECT_EQ(resume({{"nAward", 0}, {"guide", 8008}}), 0);
}

TEST_F(Tutorial, PlaysTheBattle)
{
    welcome();
    ASSERT_TRUE(playTo(2004));
    const auto battle = [] { return dynamic_cast<GuideBattle*>(game.curScene.get()); };
    ASSERT_TRUE(battle());
    EXPECT_EQ(battle()->enemies().size() + battle()->allies().size(), 67u);
    EXPECT_EQ(battle()->trails().size(), 5u);
    ASSERT_TRUE(playTo(2012));
    EXPECT_EQ(battle()->enemies().size() + battle()->allies().size() + battle()->trails().size(), 0u);
    step(2s);                                       // the column that was on its way stays away
    EXPECT_TRUE(battle()->allies().empty());
    ASSERT_TRUE(playTo(2014));
    step(12500ms);
    EXPECT_EQ(current(), 2014);
    step(600ms);
    EXPECT_EQ(current(), 2017);
}

TEST_F(Tutorial, RecommendsAlliancesAfterwards)
{
    const auto alliance = [](std::int64_t id, const char* name, int flags) -> Record {
        return {id, 1, 40, name, "Rowena", 3, "We sail at dawn, and nobody stays behind who can hold an oar", 900, 65000, 12, flags, 0, 1, 0};
    };
    login();
    tap("Image_freeGold_bg");
    look("joinOrFound");
    EXPECT_TRUE(shows("Button_create"));
    tap("ImageView_close");
    server.reply(16, 55, {{"result", 0}, {"league", {alliance(9007199254740993, "Iron Oaks", 0), alliance(8, "Sea Wolves", 1)}}});
    server.reply(16, 2, {{"result", 0}, {"id", 9007199254740993}});
    game.curScene->addUI(make<UI_freeDiamond>());
    tap("Image_2");
    settle();
    look("recommended");
    server.forget();
    const Vec button = dynamic_cast<ListView*>(find("ListView_alliances"))->item(0)->get("Button_join").centre();
    tap(button);
    tap(button);
    settle();
    ASSERT_TRUE(sent(16, 2));
    EXPECT_EQ(std::ranges::count_if(server.operations(), [](const Record& each) { return vq::num(each, "type") == 2 && each["id"] == "9007199254740993"; }), 1);
    EXPECT_EQ(player.getAlliance()->getUnionID(), 9007199254740993);
}
