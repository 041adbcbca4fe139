// Research: the trees, a research's page, and the way from one level to the next.
#include "clientTest.h"

#include "obj/cdBox.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "ui/academy/academy.h"
#include "ui/academy/research.h"
#include "ui/academy/techInfo.h"
#include "vq/lang.h"

#include <set>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Logs a player in with a chosen academy level and set of learned researches, puts screens on the
// current scene, and reads back both what they show and what they send to the server.
class Academy : public ClientTest
{
protected:
    // Plenty of everything but what `fields` take away.
    void enter(int academyLevel, const Record& learned, Record fields = Record::object())
    {
        // In each entry the second number is the building's level. These three keys overwrite
        // whatever a test passed under the same names; other keys, such as wood or ability_cd, go
        // through untouched.
        fields["build_in"] = {{1018, 5, 1}, {1001, 5, 2}, {1019, 5, 3}, {1020, 1, 4}, {1021, 1, 5}, {1022, 1, 6}};
        // Level 0 leaves the academy out of the city instead of listing it at level 0, which is
        // the case WithoutOneItsRowSaysSo needs.
        if (academyLevel > 0) fields["build_in"].push_back({1007, academyLevel, 12});
        fields["ability"] = learned;
        fields["vip"] = {1, 0, 86400, 1};
        login(fields);
    }
    template <class T, class... Args> void open(Args... args)
    {
        game.curScene->addUI(make<T>(args...));
        step(200ms);
    }
    // The button must be in the tree when this is called: the result of find is dereferenced
    // unchecked, and a piece of another kind throws std::bad_cast.
    bool canResearch() const { return dynamic_cast<const Button&>(*find("ImageView_upgrade")).enabled(); }
    Record sent() const
    {
        // RID is dropped so that a test can compare the rest as a whole. Erasing by key throws on
        // a JSON value that is no object, hence the check first.
        Record operation = server.lastOperation();
        if (operation.is_object()) operation.erase("RID");
        return operation;
    }
    std::string line(const std::string& name) const
    {
        // The pointer form of the cast turns a missing line, or one that is no image, into an
        // empty path, so lit() answers false for it.
        const auto* piece = dynamic_cast<const Image*>(find("Panel_lines/" + name));
        return piece ? piece->path() : std::string();
    }
    bool lit(const std::string& name) const { return line(name).find("_unlock") != std::string::npos; }
};

// A learned level is the research's id times 100 plus the level: 11001 is research 110 at level 1,
// 11108 is research 111 at level 8. The next level of 111 is therefore 11109.
const Record eightDrills = {11001, 11108};

}  // namespace

TEST_F(Academy, APageFollowsTheStocksAndResearches)
{
    // Without wood the page must refuse, and its price includes what is missing: it falls from 170
    // to 130 as soon as the wood is there, while the page stays open.
    enter(10, eightDrills, {{"wood", 0}});
    open<UI_researchTree>(UI_researchTree::COMBAT);
    tap("Panel_nodes/111");
    step(300ms);
    look("research");
    EXPECT_EQ(text("Label_baseTime"), "01:06:00");
    EXPECT_EQ(text("Label_freeTime"), "-05:00");
    EXPECT_EQ(text("Label_time"), "50:00");
    EXPECT_EQ(text("Label_price"), "170");
    EXPECT_FALSE(canResearch());
    player.addResource("wood", 4700);
    EXPECT_EQ(text("Label_price"), "130");
    ASSERT_TRUE(canResearch());

    // Read before the tap, because the order spends from these stocks and the check below compares
    // the sums before and after.
    const std::int64_t rock = player.getResource("rock"), silver = player.getResource("silver");
    // The server's city keeps a stock of its own. addResource has only raised the client's, so
    // both are brought to the same 4700 before the order goes out.
    server.city().state()["wood"] = 4700;
    tap("ImageView_upgrade");
    settle();
    EXPECT_EQ(sent(), Record({{"channel", 8}, {"type", 1}, {"sid", 11109}}));
    const CdInfo& work = player.cdBox->getCDInfo(CDTYPE::RESEARCH);
    // 3000 seconds are the 50:00 of Label_time, not the 01:06:00 (3960 seconds) of Label_baseTime.
    EXPECT_EQ(work.total_cd, 3000) << "as the page said";
    EXPECT_EQ(work.sid, 11109);
    EXPECT_LT(player.getResource("wood") + player.getResource("rock") + player.getResource("silver"), 4700 + rock + silver);
    // Neither the page nor the tree under it stays open once the research has begun.
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
    step(300ms);
    EXPECT_NE(text("Label_7_0").find("LV:9"), std::string::npos);

    // A research under way does not count as learned: the tree still says 8/10 until the server's
    // abilitychange names 11109.
    open<UI_researchTree>(UI_researchTree::COMBAT);
    EXPECT_EQ(text("Panel_nodes/111/Label_lv"), "8/10");
    game.curScene->closeAllUI();
    sendHeart({{"abilitychange", {11109}}});
    open<UI_researchTree>(UI_researchTree::COMBAT);
    EXPECT_EQ(text("Panel_nodes/111/Label_lv"), "9/10");
}

TEST_F(Academy, ABusyQueueIsSpedUpFirst)
{
    // 20 of 900 seconds are left for 11301, a level of another research, so the queue is busy with
    // something the page does not show.
    enter(10, eightDrills, {{"wood", 0}, {"ability_cd", {20, 900, 11301}}});
    open<UI_research>(1, 111);
    // Clears the record, so that the empty list after the tap proves that tapping with a busy
    // queue orders nothing.
    server.forget();
    EXPECT_FALSE(canResearch());
    player.addResource("wood", 4700);
    ASSERT_TRUE(canResearch());
    tap("ImageView_upgrade");
    step(300ms);
    EXPECT_TRUE(server.operations().empty());
    look("research busy");
    // What the tap opened lies over the page and has to go before the button can be tapped again.
    game.curScene->removeAllModalUI();
    // The queue runs out by itself after 20 seconds; the limit of 30 leaves some room.
    ASSERT_TRUE(stepUntil([this] { return !shows("Label_countdown"); }, 30s));
    tap("ImageView_upgrade");
    settle();
    EXPECT_EQ(sent()["sid"], 11109);
}

TEST_F(Academy, APageGoesOnWhenItsOwnResearchIsLearned)
{
    // The page is opened at level 7 while level 8 of the same research is in the queue.
    enter(10, {11001, 11107}, {{"ability_cd", {900, 900, 11108}}});
    open<UI_research>(1, 111);
    EXPECT_EQ(text("Label_lv"), "7/10");
    // One message both empties the queue and grants 11108. The open page has to take in both: it
    // shows 8/10, and its button orders 11109 instead of 11108 again.
    sendHeart({{"cd", Record::array()}, {"abilitychange", {11108}}});
    EXPECT_EQ(text("Label_lv"), "8/10");
    tap("ImageView_upgrade");
    settle();
    EXPECT_EQ(sent()["sid"], 11109);
}

// The client's countdown can end before the server confirms the level. In that gap both buttons
// are hidden, since an order would ask for 11108 a second time; abilitychange brings the upgrade
// button back.
TEST_F(Academy, ALevelOnItsWayIsNotOfferedOnceMore)
{
    enter(10, {11001, 11107}, {{"ability_cd", {20, 900, 11108}}});
    open<UI_researchTree>(UI_researchTree::COMBAT);
    tap("Panel_nodes/111");
    step(300ms);
    look("research_running");
    // Only the start of the text is compared, so the running time does not matter.
    EXPECT_EQ(text("Label_countdown").substr(0, 5), getStrByID(2709).substr(0, 5));
    ASSERT_TRUE(stepUntil([this] { return !shows("ImageView_upgrade"); }, 30s));
    EXPECT_FALSE(shows("ImageView_now"));
    look("research_on_its_way");
    sendHeart({{"abilitychange", {11108}}});
    step(1s);
    EXPECT_TRUE(shows("ImageView_upgrade"));
    tap("ImageView_back");
    EXPECT_EQ(text("Panel_nodes/111/Label_lv"), "8/10") << "the tree below the page";
}

TEST_F(Academy, ATreeLightsWhatIsOpen)
{
    // With 111 at level 1, research 112 is open but 113 is not; learning 11102, the second level
    // of 111, opens it further down.
    enter(4, {11001, 11101});
    open<UI_researchTree>(UI_researchTree::COMBAT);
    look("combat tree");
    EXPECT_EQ(text("Panel_nodes/110/Label_lv"), "1/1");
    EXPECT_EQ(text("Panel_nodes/111/Label_lv"), "1/10");
    EXPECT_FALSE(shows("Panel_nodes/112/Image_lock"));
    EXPECT_TRUE(shows("Panel_nodes/113/Image_lock"));
    for (const char* name : {"112", "111_112", "111_112_0", "111_112_1"}) EXPECT_TRUE(lit(name)) << name;
    // A negative scale mirrors the picture, so this piece of the line is drawn the other way
    // round.
    EXPECT_LT(find("Panel_lines/111_112_1")->scaleX(), 0);
    EXPECT_FALSE(lit("113"));
    tap("Panel_nodes/113");
    step(300ms);
    EXPECT_FALSE(canResearch());
    look("research locked");
    // Sent while the locked page is open: its button must come alive without the page being opened
    // anew.
    sendHeart({{"abilitychange", {11102}}});
    step(300ms);
    EXPECT_TRUE(canResearch()) << "what was missing has been learned meanwhile";
}

TEST_F(Academy, TheLevelTableMarksTheLearnedLevel)
{
    enter(4, {11001, 11101});
    const auto rows = [this](std::int64_t id) {
        game.curScene->addModalUI(make<UI_techInfo>(id));
        step(200ms);
        // Plain auto as the return type drops a reference, so the caller gets a copy of its own.
        return dynamic_cast<ListView&>(*find("ListView_info")).items();
    };
    const auto marked = [](const auto& items) {
        return std::ranges::count_if(items, [](const Ref<Node>& row) { return row->name() == "Panel_selected"; });
    };
    const auto known = rows(111);
    look("research levels");
    // Ten levels and two rows above them. Level 1 is therefore at index 2, the row that must be
    // marked.
    EXPECT_EQ(known.size(), 12u);                   // under a title and the headings
    EXPECT_EQ(marked(known), 1);
    EXPECT_EQ(known[2]->name(), "Panel_selected");
    // Nothing of 112 has been learned, so no row is marked.
    EXPECT_EQ(marked(rows(112)), 0);
}

TEST_F(Academy, TheHighestLevelHasNothingToBegin)
{
    // Research 110 has a single level, and 11001 is it: both buttons disappear, while the link
    // still opens its dialog.
    enter(4, {11001});
    open<UI_research>(1, 110);
    look("research highest");
    EXPECT_FALSE(shows("ImageView_upgrade") || shows("ImageView_now"));
    tap("Panel_link/ImageView_bg");
    step(300ms);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
    game.curScene->removeAllModalUI();
    game.curScene->addModalUI(make<UI_researchInfo>(1, 111));
    step(500ms);
    look("research info");
}

TEST_F(Academy, EveryResearchHasItsCaption)
{
    enter(4, {11001});
    std::set<std::string> captions;
    for (const auto& [type, id] : {std::pair{1, 133}, {2, 210}, {2, 222}, {3, 310}, {3, 322}}) {
        open<UI_research>(type, id);
        captions.insert(text("Label_caption"));
    }
    // Five different captions for five pages. A single missing one would still count as a distinct
    // empty string, so the next line has to exclude it.
    EXPECT_EQ(captions.size(), 5u);
    EXPECT_FALSE(captions.contains(""));
}

TEST_F(Academy, WithoutOneItsRowSaysSo)
{
    enter(0, {11001});
    open<UI_research>(1, 111);
    tap("ImageView_buy");
    step(300ms);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
}

TEST_F(Academy, ItsRowLeadsToItsUpgrade)
{
    // The academy stands, but at level 1. The button now leads to the building's own page, which
    // takes the place of the research page: one normal screen remains.
    enter(1, {11001});
    open<UI_research>(1, 112);
    tap("ImageView_buy");
    step(500ms);
    EXPECT_TRUE(shows("ImageView_build"));
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 1);
}

TEST_F(Academy, OpensFromTheMenuOverIt)
{
    // Uses the city that login() gives without further fields, and takes the player's way: the
    // plot's menu, the academy, then a tree.
    login();
    dynamic_cast<cityMap&>(*game.curScene).getPlotOf(1007)->openMenu();
    step(600ms);
    tap("Image_oper");
    step(300ms);
    look("academy");
    tap("Panel_tree2/Image_bg");
    step(300ms);
    look("trap tree");
    // The first tree has to be closed, because it covers the academy screen whose next entry is
    // tapped.
    game.curScene->removeUI(game.curScene->topUI(UI::Type::normal));
    tap("Panel_tree3/Image_bg");
    step(300ms);
    look("economy tree");
    EXPECT_TRUE(shows("Panel_nodes/310"));
}
