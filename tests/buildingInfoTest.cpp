// What buildings tell about themselves: the information page and the tables of levels.
#include "clientTest.h"

#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "obj/building.h"
#include "scene/scene.h"
#include "ui/informationBuilding/informationBuilding.h"
#include "ui/informationBuilding/levelTable.h"
#include "vq/lang.h"

using testing::ElementsAre;
using vq::lang::getStrByID;

// Building pages are opened straight from a record of kind, level and place, without tapping
// through the city. The tests then read the rows of the list that the page shows.
class BuildingInfoTest : public ClientTest
{
protected:
    template <class Screen> void open(int sid, int level)
    {
        // Earlier pages go first: a test opens several in turn, and rows() looks its list up by
        // name alone.
        game.curScene->closeAllUI();
        game.curScene->addUI(engine::make<Screen>(Building(BuildingRecord{sid, level, 1, 1})));
        step(200ms);
    }
    // The list must be on the screen. A node of another type under that name ends the test with
    // std::bad_cast.
    const engine::ListView& rows() const { return dynamic_cast<engine::ListView&>(*find("ListView_info")); }
    std::vector<std::string> values() const
    {
        // Rows without a Label_num are passed over, so the size of the result counts values and
        // not rows.
        std::vector<std::string> result;
        for (const auto& row : rows().items())
            if (const auto* value = row->find<engine::Label>("Label_num")) result.push_back(value->text());
        return result;
    }
};

TEST_F(BuildingInfoTest, AFarmShowsItsOutputAndTheWholeCity)
{
    constexpr int foodOutput = 102;
    login({{"build_out", {{1002, 4, 1}, {1002, 4, 2}, {1003, 4, 3}}}, {"vip", {0, 0, 0, 0}}, {"food", 250000},
           {"buff", {{{9000, foodOutput, -500, 9000, 1}}, Record::array()}}});
    open<UI_informationBuilding>(1002, 4);
    // A farm of level 4 yields 770. The buff of -500 stands for -5%, so this farm brings 731.5,
    // shown as 731. The last value is the plain output of both farms, 2 x 770 = 1540; the building
    // of kind 1003 adds nothing to it.
    EXPECT_THAT(values(), ElementsAre("731", testing::Not("0"), "250000/15400", "1540"));
    look("information");
    tap("ImageView_help");
    EXPECT_EQ(text("Label_title"), getStrByID(10501));
    look("foodUse");
    open<UI_informationBuilding>(1003, 4);
    EXPECT_EQ(values().size(), 3u);
}

TEST_F(BuildingInfoTest, TheTableMarksThePresentLevel)
{
    login();
    // Row 0 is the title and row 1 holds the headings, so the row at index i is number i + 1 - 2.
    // Index 5, for example, is number 4.
    constexpr int titleAndHeadings = 2;
    const auto cells = [this](std::size_t row) {
        return std::ranges::count_if(rows().item(row)->children(), [](const auto& child) { return dynamic_cast<engine::Label*>(&*child); });
    };
    const auto marked = [&](int sid, int level) {   // counted from the first level
        open<UI_levelTable>(sid, level);
        // Row 1 has the headings and row 2 the first level; both must have the same number of
        // labels.
        EXPECT_EQ(cells(1), cells(2)) << "a heading for each column of " << sid;
        std::vector<int> result;
        for (std::size_t i = 0; i < rows().count(); ++i)
            if (rows().item(i)->name() == "Panel_selected") result.push_back(static_cast<int>(i) + 1 - titleAndHeadings);
        return result;
    };
    constexpr int castle = 1001, farm = 1002, storehouse = 1006, watchtower = 1019, hospital = 1014, market = 1015, wall = 1018;
    EXPECT_THAT(marked(castle, 0), ElementsAre());
    EXPECT_THAT(marked(farm, 4), ElementsAre(4));
    // Counts the rows of the farm's table, which marked() has left open, so it has to stand before
    // the next call.
    EXPECT_EQ(rows().count(), 21u + titleAndHeadings) << "no other fields";
    // The numbers are those of table rows, not of levels: here level 2 marks the first row and
    // level 21 the eleventh.
    EXPECT_THAT(marked(watchtower, 2), ElementsAre(1));
    EXPECT_THAT(marked(watchtower, 21), ElementsAre(11));
    EXPECT_THAT(marked(storehouse, 20), ElementsAre(20));
    EXPECT_THAT(marked(hospital, 1), ElementsAre(1));
    EXPECT_THAT(marked(market, 2), ElementsAre(2));
    look("marketLevels");
    EXPECT_THAT(marked(wall, 22), ElementsAre()) << "but the benefits are there";
    // Number 23 lies beyond the 21 levels: a second marked row follows the table.
    EXPECT_THAT(marked(storehouse, 21), ElementsAre(21, 23)) << "with what the highest level adds";
}

TEST_F(BuildingInfoTest, TheBarracksTellWhatSpeedsUpTraining)
{
    const auto bonusLines = [this](const Record& villas) {
        login({{"build_out", villas}, {"vip", {0, 0, 0, 0}}});
        open<UI_levelTable>(1009, 5);
        std::string all;
        // The texts are joined into one string, so that a bonus is found in whatever row or column
        // it stands.
        for (const auto& row : rows().items())
            for (const auto& cell : row->children())
                if (const auto* text = dynamic_cast<const engine::Label*>(cell.get())) all += text->text() + "\n";
        // The session ends here because the next call logs in again with other villas.
        stop();
        return all;
    };
    // Each villa of level 21 gives 25%, while those of level 8 and 4 add nothing. Half as much
    // speed again leaves 1 / 1.5 of the time, hence -33%; with one such villa it is 1 / 1.25,
    // hence -20%.
    EXPECT_THAT(bonusLines({{1017, 21, 1}, {1017, 21, 2}, {1017, 8, 3}}), testing::AllOf(testing::HasSubstr("+50%"), testing::HasSubstr("-33%")));
    EXPECT_THAT(bonusLines({{1017, 21, 1}, {1017, 4, 2}}), testing::AllOf(testing::HasSubstr("+25%"), testing::HasSubstr("-20%")));
}
