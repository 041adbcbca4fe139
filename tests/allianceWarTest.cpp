/*
 * Plays the alliance's war and help screens against prepared server replies: joining a rally,
 * reinforcing an ally and sending resources. The replies a screen needs at its opening stand ready
 * before it opens; then a test taps widgets by name and checks both the labels and the JSON that
 * was sent. The rally and defence tests share hall(), which sets up one rally and two threatened
 * cities, and tapRally(), which opens the details of one row and empties the server's record.
 * Marches and deadlines pass through step().
 */
#include "allianceScreens.h"

#include "obj/cdBox.h"
#include "scene/kingdomMap.h"
#include "ui/hallOfWar/hallOfWar.h"
#include "ui/hallOfWar/rallyDefenseDetail.h"
#include "ui/hallOfWar/rallyWarDetail.h"
#include "ui/market/sourceHelp.h"
#include "ui/union/unionSourceHelp.h"

using vq::lang::getStrByID;

namespace {

class AllianceWar : public AllianceScreens
{
protected:
    // Rowena gathers at 96, 408 against Morgan; Isolde's city at 90, 396 is in danger, and so is the player's own.
    void hall(int tab, int soldiers = 400, int left = 1800, const Record& more = Record::object())
    {
        server.reply(16, 27, {{"result", 0}, {"league", {{"Rowena", "Iron Oaks", "Morgan", "Fangs", soldiers, 1000, left, 3600, 901, "Morgan's Keep", 20001, 96, 408, 1, 96, 408, 1}}}});
        const auto defence = [](int id, const char* name, int who, int most) {
            // The two rows differ in id, name, player and `most` alone. `most` is the room for
            // reinforcements: Isolde's 0 is what makes her city refuse them later.
            return Record{"Morgan", "Fangs", name, "Iron Oaks", 0, most, 1800, 3600, id, "Home", who, 144, 394, 1, 90, 396, 1};
        };
        server.reply(16, 28, {{"result", 0}, {"member", {defence(903, "Isolde", 20004, 0), defence(904, "Aldric", 10001, 2000)}}});
        // Five places are open. The two armies in them add up to the default 400 soldiers of the
        // rally; Rowena's time lies a minute back, Bran's a minute ahead.
        server.reply(16, 37, {{"result", 0}, {"len", 5}, {"support", {{"Rowena", 300, now() - 60}, {"Bran", 100, now() + 60}}}});
        server.reply(16, 38, {{"result", 0}, {"support", Record::array()}});
        Record fields{{"branch", {300, 0, 0, 0}}, {"branchH", {0, 0, 0, 0}}, {"build_in", {{1001, 5, 2}, {1013, 2, 18}, {1015, 2, 17}}}};
        // Values in `more` replace defaults of the same name, so this has to come before join().
        fields.update(more);
        join(fields);
        open<UI_hallOfWar>("War", tab);
    }
    void tapRally(std::size_t row)
    {
        tap(rows("ListView_info").item(row)->centre());
        settle();
        step(400ms);
        // Forgets what opening the details sent, so that operations() later holds only what the
        // test's own taps caused.
        server.forget();
    }
    // Places count from 1, list items from 0; a `number` of 0 would wrap around.
    engine::Node* place(std::size_t number) const { return rows("ListView_places").item(number - 1); }
    // A button can be shown and still refuse, as on a freshly unlocked place when the player is
    // already in the rally, so both states are asked.
    bool canJoin(std::size_t number) const
    {
        const auto* button = place(number)->find<engine::Button>("Button_join");
        return button->visible() && button->enabled();
    }
};

}  // namespace

// The tap goes to place 5, yet the army lands in place 3, the first one free after Rowena and
// Bran. One army per player is the rule, so places 4 and 5 close afterwards.
TEST_F(AllianceWar, SoldiersTakeTheFirstOpenPlaceOfARally)
{
    hall(1);
    tapRally(0);
    look("rallyWarDetail");
    EXPECT_FALSE(canJoin(2));
    EXPECT_TRUE(canJoin(3) && canJoin(4) && canJoin(5));
    EXPECT_FALSE(canJoin(6));
    tap(place(5)->find("Button_join")->centre());
    step(400ms);
    tap("Button_all");
    look("joinRally");
    tap("Button_march");
    settle();
    step(200ms);
    ASSERT_FALSE(server.operations().empty());
    EXPECT_EQ(server.operations().front(), R"({"channel":6,"type":6,"in":300,"an":0,"ca":0,"app":0,"x":96,"y":408,"id":901,"k":1})"_json);
    // The 300 soldiers count as soon as they set out: 400 + 300 = 700.
    EXPECT_EQ(text("Label_soldiers"), "700/1000");
    EXPECT_EQ(textIn(place(3), "Label_name"), "Aldric");
    EXPECT_EQ(textIn(place(3), "Label_state"), getStrByID(5180));
    EXPECT_FALSE(canJoin(4) || canJoin(5));
    // Once these 537 s of marching are over, the state text must have changed from 5180 to 1874.
    step(537s);
    EXPECT_EQ(textIn(place(3), "Label_state"), getStrByID(1874));

    // Opens the question on the locked sixth place, answers it with the button `whose` and returns
    // the operation sent.
    const auto unlock = [this](const char* whose) {
        tap(place(6)->find("Button_unlock")->centre());
        step(400ms);
        tap("Button_ok");
        step(400ms);
        look("unlockWarSlot");
        tap(whose);
        return sent();
    };
    // The id decides who gains the place. With the player's own 10001 this rally keeps its lock;
    // with 20001 from the rally's row place 6 opens, though not for the player, who has joined
    // already.
    EXPECT_EQ(unlock("Button_own"), R"({"channel":16,"type":39,"id":"10001"})"_json);
    EXPECT_TRUE(place(6)->find("Button_unlock")->visible());
    EXPECT_EQ(unlock("Button_this"), R"({"channel":16,"type":39,"id":"20001"})"_json);
    EXPECT_TRUE(place(6)->find("Button_join")->visible());
    EXPECT_FALSE(canJoin(6));
}

TEST_F(AllianceWar, AFullRallyTakesNobodyAndOneThatIsOverCloses)
{
    // 1010 of 1000 soldiers is past full, and 60 s are left.
    hall(1, 1010, 60);
    tapRally(0);
    tap(place(3)->find("Button_join")->centre());
    step(400ms);
    EXPECT_EQ(text("Label_desc"), getStrByID(5461));
    tap("ImageView_btn");
    // From here on the server knows no rally. The 62 s lead past the end, and both the details and
    // the row must go.
    server.reply(16, 27, {{"result", 0}, {"league", Record::array()}});
    step(62s);
    settle();
    step(400ms);
    EXPECT_FALSE(shows("ListView_places"));
    EXPECT_EQ(rows("ListView_info").count(), 0u);
}

TEST_F(AllianceWar, AnAllyWithoutEmbassyTakesNoReinforcement)
{
    hall(2);
    tapRally(1);
    EXPECT_FALSE(enabled("Button_reinforce")) << "his own city";
    tap("ImageView_back");
    step(400ms);
    tapRally(0);
    look("rallyDefenseDetail");
    tap("Button_reinforce");
    step(400ms);
    EXPECT_EQ(text("Label_desc"), getStrByID(1254));
    tap("ImageView_btn");
    step(400ms);
    tap("Button_goTo");
    ASSERT_TRUE(stepUntil([] { return kingdomMap::find() != nullptr; }));
    const auto& centre = kingdomMap::find()->getCurPosition();
    // The map centres on the first pair of coordinates in Isolde's row, not on her city at 90,
    // 396.
    EXPECT_EQ(std::pair(centre.x, centre.y), std::pair(144, 394));
}

TEST_F(AllianceWar, ReinforcementsFitIntoTheEmbassyAndEndThePeace)
{
    server.reply(6, 9, {{"result", 0}, {"num", 1}});
    // 1500 of 1700 are taken, which leaves room for 200 of the player's 300 soldiers; Button_all
    // has to stop there.
    server.reply(6, 11, {{"result", 0}, {"num", 1500}, {"count", 1700}});
    // The running peace makes Button_reinforce ask first, and cancelling must not lead on to the
    // march.
    join({{"branch", {300, 0, 0, 0}}, {"branchH", {0, 0, 0, 0}}, {"cd", {CDTYPE::PEACE, 9000, 9000}}});
    open<UI_unionSourceHelp>(UI_unionSourceHelp::SOLDIERS);
    look("unionSourceHelp");
    tap(rows("ListView_members").item(3)->find("Button_choose")->centre());     // leader's title and row, then Bran's
    EXPECT_EQ(sent(), R"({"channel":6,"type":11,"id":20002})"_json);
    look("reinforce");
    EXPECT_EQ(text("Label_soldiers"), "1500/1700");
    tap("Button_reinforce");
    step(400ms);
    tap("Button_cancel");                               // of the warning
    step(400ms);
    EXPECT_FALSE(shows("Button_march"));
    tap("Button_reinforce");
    step(400ms);
    tap("Button_ok");
    step(400ms);
    tap("Button_all");
    EXPECT_EQ(text("Label_total"), "200/200");
}

TEST_F(AllianceWar, TransportsRespectTheMarketAndTheWay)
{
    join({{"silver", 80000}, {"food", 250000}});
    open<UI_sourceHelp>(20002);
    const auto slide = [this](std::size_t row, double share) {
        const auto* slider = rows("ListView_resources").item(row)->find("Slider_number");
        // One less than the width keeps a share of 1 on the slider instead of just past its edge.
        tap(slider->toWorld({(slider->size().width - 1) * share, slider->size().height / 2}));
    };
    slide(0, 1);
    // Silver alone fills the load of 20000. Half a slider of food claims 10000 of it, so silver
    // gives way and drops to 50 %.
    slide(1, 0.5);
    look("sourceHelp");
    EXPECT_EQ(text("Label_load"), "20000/20000");
    EXPECT_EQ(rows("ListView_resources").item(0)->find<engine::Slider>("Slider_number")->percent(), 50);
    EXPECT_EQ(text("Label_tax"), "9400");
    EXPECT_EQ(text("Label_time"), "13:24");
    tap("Button_send");
    EXPECT_EQ(sent(), R"({"channel":6,"type":5,"x":104,"y":392,"k":1,"silver":10000,"food":10000,"wood":0,"rock":0,"mine":0})"_json);
    // Only the 10000 sent leave the 80000; the tax is not taken on top.
    EXPECT_EQ(player.getResource("silver"), 70000);
    EXPECT_FALSE(shows("Button_send"));

    for (const auto& [member, goes] : {std::pair(20003, true), {20005, false}}) {       // 40 and 41 tiles away
        open<UI_sourceHelp>(member);
        slide(0, 1);
        tap("Button_send");
        settle();
        step(200ms);
        EXPECT_EQ(!server.operations().empty(), goes);
    }
    EXPECT_EQ(text("Label_desc"), getStrByID(5075));
}

TEST_F(AllianceWar, TheBestMarketHalvesTheWay)
{
    join({{"build_in", {{1018, 21, 1}, {1001, 21, 2}, {1015, 21, 17}}}});
    open<UI_sourceHelp>(20002);
    // Half of the 13:24 to the same member without this market: 804 s become 402 s.
    EXPECT_EQ(text("Label_time"), "06:42");
}
