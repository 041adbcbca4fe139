/*
 * Checks who speaks in the lord's hall, when he falls silent and which window a tap on him opens.
 * The tests log in with chosen counts, buildings and hero states, open UI_mansion and read the
 * speech bubbles, titles and messages. Later changes arrive by sendHeart, so a bubble can appear
 * while the hall is open. What counts as news is remembered within a session, which is why some
 * tests reopen the hall without a new login.
 */
#include "allianceScreens.h"

#include "dataMgr/hero.h"
#include "ui/mansion/mansion.h"
#include "vq/tables/cityRows.h"

using namespace engine;
using vq::lang::getStrByID;

// The lord, his advisers and the steward's shortcuts. Nothing else opens their hall.
class Mansion : public AllianceScreens
{
protected:
    static Record hero(int state) { return {1001, "Aldric", state, 0, Record::array(), 501, "1", Record::array(), 3600}; }
    bool speaks(const std::string& panel) const { return shows(panel + "/Image_talk"); }
    std::string opened(const std::string& tapped)
    {
        tap(tapped);
        settle();
        step(400ms);
        return text("BitmapLabel_title");
    }
};

TEST_F(Mansion, WhoHasNewsSpeaksUntilHeIsAsked)
{
    join({{"not_Read", {3, 0, 0, 0}}, {"build_in", {{1001, 5, 2}, {1018, 5, 1}}}, {"giftC", 3}});
    open<UI_mansion>();
    EXPECT_FALSE(speaks("Panel_ChiHou")) << "the menu told of these mails";
    // The login already brought 3 unread mails, and they raise no bubble. The rise to 4 does.
    sendHeart({{"not_Read", {4, 0, 0, 0}}});
    look("mansion");
    for (const char* adviser : {"Panel_ChengXiang", "Panel_LiGuan", "Panel_ShiZhe", "Panel_ChiHou"}) EXPECT_TRUE(speaks(adviser)) << adviser;
    EXPECT_FALSE(speaks("Panel_ZongGuan"));

    // These two speak of work to be done, so looking at their windows is not enough to silence
    // them. The envoy and the mail adviser below fall silent once asked.
    for (const auto& [adviser, title] : {std::pair("Panel_ChengXiang", 8131), {"Panel_LiGuan", 8121}}) {
        EXPECT_EQ(opened(adviser), getStrByID(title));
        tap("ImageView_back");
        step(400ms);
        EXPECT_TRUE(speaks(adviser)) << "nothing was done about it";
    }
    EXPECT_EQ(opened("Panel_ShiZhe"), getStrByID(1823));
    tap("ImageView_back");
    step(400ms);
    EXPECT_FALSE(speaks("Panel_ShiZhe"));
    EXPECT_EQ(opened("Panel_ChiHou/Image_talk"), getStrByID(9001));
    tap("ImageView_back");
    step(400ms);
    EXPECT_FALSE(speaks("Panel_ChiHou"));
    // From 4 to 5: having been asked once does not silence him for later mails.
    sendHeart({{"not_Read", {5, 0, 0, 0}}});
    EXPECT_TRUE(speaks("Panel_ChiHou"));
    // No other window is open now, so this tap leaves the hall itself.
    tap("ImageView_back");
    step(400ms);
    EXPECT_FALSE(shows("Panel_ChiHou"));
}

TEST_F(Mansion, TheEnvoyTellsOfTheWarsThatAreLeft)
{
    login({{"league", 7}, {"leagueNum", {0, 2, 0, 0, 0, 0}}});
    sendHeart({{"leagueNum", {0, 2, 0, 0, 0, 0}}});
    open<UI_mansion>();
    tap("Panel_ShiZhe");
    game.curScene->closeAllUI();
    // The count is still 2 and the envoy has been asked, so the reopened hall must not repeat it.
    open<UI_mansion>();
    EXPECT_FALSE(speaks("Panel_ShiZhe"));
    game.curScene->closeAllUI();
    // A lower count is news too: going from 2 to 1 makes him speak again.
    sendHeart({{"leagueNum", {0, 1, 0, 0, 0, 0}}});
    open<UI_mansion>();
    EXPECT_TRUE(speaks("Panel_ShiZhe"));
}

TEST_F(Mansion, TheGeneralKnowsWhereTheHeroIs)
{
    // The two lists differ only in building 1021. A slain hero can be revived with it; without it
    // the tap leaves the general's panel in view.
    const Record cemetery = {{1001, 5, 2}, {1018, 5, 1}, {1021, 1, 3}}, none = {{1001, 5, 2}, {1018, 5, 1}};
    const struct { int state; Record buildings; const char* shown; } cases[] = {
        {Hero::FREE, none, "Panel_exp"}, {Hero::CAUGHT, none, "Panel_captivity"}, {Hero::SLAIN, cemetery, "Button_revive"},
        {Hero::SLAIN, none, "Panel_JiangJun"}};
    for (const auto& each : cases) {
        login({{"hero", hero(each.state)}, {"build_in", each.buildings}});
        open<UI_mansion>();
        tap("Panel_JiangJun");
        step(1s);
        EXPECT_TRUE(shows(each.shown)) << each.state;
        // Each case needs its own login, so the session ends before the next one.
        stop();
    }
    // A lost hero is handled apart because the way takes two steps: a question first, then the
    // window of building 1020.
    login({{"hero", hero(Hero::LOST)}});
    open<UI_mansion>();
    tap("Panel_JiangJun");
    EXPECT_EQ(text("Button_ok"), getStrByID(2520));
    tap("Button_ok");
    step(400ms);
    EXPECT_EQ(text("BitmapLabel_title"), game.data.building.bySid(1020)->name);
}

TEST_F(Mansion, TheLordTalksToHimselfAndTheEnvoyOffersAnAlliance)
{
    // This lord has no alliance, so the envoy has no war to tell of and a tap on him brings the
    // message 8179.
    login();
    open<UI_mansion>();
    EXPECT_FALSE(text("Label_text").empty());
    EXPECT_FALSE(speaks("Panel_ShiZhe"));
    step(5s);
    EXPECT_FALSE(speaks("Panel_ZhuGong"));
    tap("Panel_ZhuGong");
    EXPECT_EQ(text("BitmapLabel_title"), getStrByID(124400));
    tap("Panel_ShiZhe");
    EXPECT_EQ(text("Label_desc"), getStrByID(8179));
}

TEST_F(Mansion, TheStewardSaysWhatIsMissingForHisShortcuts)
{
    // Text numbers of the two refusals. A missing of 0 in the table marks a shortcut that works
    // for everybody.
    constexpr int smithy = 2913, alliance = 8148;
    const struct { const char* button; int title, missing; } cases[] = {
        {"Image_btnItem", 2800, 0}, {"Image_btnEquip", 3303, smithy}, {"Image_btnMaterial", 3304, smithy}, {"Image_btnGem", 3304, smithy},
        {"Image_btnUnionShop", 5128, alliance}, {"Image_btnUnionItemList", 5129, alliance}, {"Image_btnItemShop", 2800, 0}};
    const auto visit = [&](bool equipped) {
        open<UI_mansion>();
        tap("Panel_ZongGuan");
        step(400ms);
        look("steward");
        for (const auto& each : cases) {
            tap(each.button);
            settle();
            step(400ms);
            if (equipped || each.missing == 0) {
                EXPECT_EQ(text("BitmapLabel_title"), getStrByID(each.title)) << each.button;
                tap("ImageView_back");
            } else {
                EXPECT_EQ(text("Label_desc"), getStrByID(each.missing)) << each.button;
                // The refusal is a modal window and would lie over the next button.
                game.curScene->removeAllModalUI();
            }
            step(400ms);
        }
    };
    login({{"build_in", {{1001, 5, 2}, {1018, 5, 1}}}});
    visit(false);
    stop();
    // Building 1011 and the alliance are what the first visit lacked, so now all seven shortcuts
    // must lead to their windows.
    join({{"build_in", {{1001, 5, 2}, {1018, 5, 1}, {1011, 1, 3}}}});
    visit(true);
}
