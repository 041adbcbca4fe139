// A new lord plays the tutorial with nothing but its pointer and its buttons.
#include "clientTest.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/guide.h"
#include "dataMgr/soldierManager.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/guideBattle.h"
#include "vq/httpCmd.h"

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
        for (const char* part : {"Image_get", "Button_attack"}) {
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

    // Plays on until that step; 0: to the end.
    bool playTo(int step)
    {
        for (int taps = 0; taps < 4000 && !player.guide->isFinished() && current() != step; ++taps) {
            const int before = player.guide->getLastStep().value_or(0);
            if (shows("Image_get") && (gifts.empty() || gifts.back() != before)) gifts.push_back(before);
            tapOnce();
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

    std::vector<int> gifts;                         // the steps before them
};

}  // namespace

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
