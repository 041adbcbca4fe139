// Building and dismissing traps.
#include "clientTest.h"

#include "dataMgr/trapManager.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "obj/building.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/academy/academy.h"
#include "ui/common/buildingScreen.h"
#include "ui/wall/trapTrain.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"

using testing::ElementsAre;
using testing::IsEmpty;
using vq::lang::getStrByID;

// Each test enters with the traps and stocks it needs, which opens the wall's page, and then taps
// a trap to open its pop-up.
class WallTest : public ClientTest
{
protected:
    void enter(Record fields)
    {
        // Replaces any build_in a test passes. The first entry is the wall at level 1 and must
        // agree with the building shown below.
        fields["build_in"] = {{1018, 1, 1}, {1001, 5, 2}};
        login(fields);
        showBuildingScreen(*game.curScene, Building(BuildingRecord{1018, 1, 1, 1}));
        step(300ms);
        server.forget();
    }
    engine::Node& cell(std::size_t kind) const              // in the order of the table
    {
        constexpr std::size_t perRow = 3;
        const auto& traps = dynamic_cast<engine::ListView&>(*find("ListView_traps"));
        // The list's first item is not a row of traps, hence the 1. Kind 4, for instance, is in
        // item 1 + 4 / 3 = 2, at place 4 % 3 = 1.
        return *traps.item(1 + kind / perRow)->children().at(kind % perRow);
    }
    void open(std::size_t kind)
    {
        tap(cell(kind).centre());
        step(500ms);
    }
};

TEST_F(WallTest, BuildsWhatTheWallHolds)
{
    enter({{"trap", {{10001, 330}}}, {"trap_cd", {250, 300, 10002, 20}}});
    look("wall");
    EXPECT_EQ(text("Label_defence"), "330/360");
    EXPECT_THAT(text("Label_work"), testing::EndsWith("x20"));
    open(0);
    look("trapTrain");
    // The traps in work take up room as well: 360 - 330 - 20 leaves 10, and the pop-up proposes
    // them all.
    EXPECT_EQ(text("Panel_number/Label_number"), "10");
    tap("ImageView_train");
    settle();
    // While one batch is in work a second cannot be started, only bought at once.
    EXPECT_THAT(server.operations(), IsEmpty());
    EXPECT_EQ(text("Label_desc"), getStrByID(5114));
    tap("Button_cancel");
    tap("ImageView_now");
    tap("Button_ok");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":10,"sid":10001,"num":10})"_json));
    // Only the finished traps count here: 330 + 10. The 20 in work join them when their time is
    // up.
    EXPECT_EQ(text("Label_defence"), "340/360");
    step(260s);
    EXPECT_EQ(text("Label_defence"), "360/360");
    EXPECT_FALSE(shows("Panel_work"));
}

TEST_F(WallTest, StocksLimitABatch)
{
    // The wood is enough for three traps, far fewer than the empty wall could hold.
    enter({{"trap", Record::array()}, {"wood", 150}});
    open(0);
    // Brings the number down to 0, so that each plus moves the slider by a third, with fractions
    // cut off: 33, 66, 100.
    for (int i = 0; i < 3; ++i) tap("ImageView_minus");
    std::vector<int> places;
    for (int i = 0; i < 3; ++i) {
        tap("ImageView_plus");
        places.push_back(dynamic_cast<engine::Slider&>(*find("Slider_number")).percent());
    }
    EXPECT_THAT(places, ElementsAre(33, 66, 100));
    tap("ImageView_train");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":3,"sid":10001,"num":3})"_json));
    step(300ms);
    EXPECT_TRUE(shows("Panel_work"));
    open(0);
    look("trapTrainPoor");
    // The first batch has used up the wood, so not even one trap can be proposed.
    EXPECT_EQ(text("Panel_number/Label_number"), "0");
}

TEST_F(WallTest, DismissesTraps)
{
    enter({{"trap", {{10001, 7}, {10002, 2}}}});
    open(0);
    tap("ImageView_property");
    step(200ms);
    look("trapInfo");
    // The number to dismiss starts at 0, so four taps make it 4.
    for (int i = 0; i < 4; ++i) tap("Panel_dismiss/ImageView_plus");
    tap("ImageView_dismiss");
    tap("Button_ok");
    settle();
    step(200ms);
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":5,"type":6,"sid":10001,"num":4})"_json));
    EXPECT_EQ(game.curScene->findUI<UI_trapTrain>(), nullptr) << "both pop-ups close";
    EXPECT_EQ(cell(0).get<Label>("Label_number").text(), "3");
    // 7 + 2 - 4 = 5 traps of both kinds are left, 3 of them of the first.
    EXPECT_EQ(text("Label_defence"), "5/360");
}

TEST_F(WallTest, ALockedTrapLeadsToItsResearch)
{
    enter({{"trap", Record::array()}});
    // The third trap still needs its research, so its pop-up offers the way to the academy in
    // place of costs and training.
    open(2);
    look("trapLocked");
    EXPECT_FALSE(shows("Panel_costs"));
    EXPECT_FALSE(shows("ImageView_train"));
    tap("Button_academy");
    step(500ms);
    EXPECT_NE(game.curScene->findUI<UI_researchTree>(), nullptr);
    EXPECT_EQ(game.curScene->findUI<UI_trapTrain>(), nullptr);
}

TEST_F(WallTest, AHigherWallHoldsMoreWhileItsPageIsOpen)
{
    enter(Record::object());
    // The heart raises the wall from level 1 to 2 while the page stays open; the limit must follow
    // without opening it again.
    sendHeart({{"build_in", {{1018, 2, 1}, {1001, 5, 2}}}});
    step(1s);
    EXPECT_EQ(text("Label_defence"), "0/" + std::to_string(game.data.wall.atLevel(2)->deadfallMax));
}
