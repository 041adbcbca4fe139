/*
 * Uses the pages behind the menu button as a player does, with taps, typed text and a finger on
 * the sliders, then checks the screen, the stored settings and the operations sent. openMore()
 * logs in if no city is shown, so replies that a login or a page needs are set before it.
 * server.hold() and release() put an action between a request and its answer, which is how late
 * replies are tested. The last tests cover boosts and the board of announcements, which have no
 * entry in that menu.
 */
#include "clientTest.h"

#include "dataMgr/bufManager/bufManager.h"
#include "engine/widgets.h"
#include "player.h"
#include "scene/cityMap.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/common/bufManager.h"
#include "ui/common/sysNotice.h"
#include "ui/options/mainMenuMore.h"
#include "vq/lang.h"

using namespace engine;

class Options : public ClientTest
{
protected:
    void openMore(const std::string& entry)
    {
        // A session that already shows the city is kept, so a test may log in with its own fields
        // first.
        if (!game.curScene || game.curScene->mapLevel != Scene::CITY) login();
        tap("Button_more");
        look("more");
        tap(entry);
        step(300ms);
        // Cuts off the six characters of "Image_", so an entry has to begin with them.
        look(entry.substr(6));
    }
    void slide(const std::string& slider, int percent)      // a finger draws the knob there
    {
        const auto& node = dynamic_cast<Slider&>(*find(slider));
        const auto at = [&](int share) {
            // The touch stays between 1 and 99 percent of the width, because a point on the very
            // edge could miss the slider.
            return node.toWorld({node.size().width * std::clamp(share, 1, 99) / 100, node.size().height / 2});
        };
        // The finger must go down where the knob is now; the move then carries it to the wanted
        // place.
        app->touch(0, TouchPhase::began, at(node.percent()));
        app->touch(0, TouchPhase::moved, at(percent));
        app->touch(0, TouchPhase::ended, at(percent));
        step(100ms);
    }
    std::vector<Ref<Node>> rowsOf(const std::string& list) const { return dynamic_cast<ListView&>(*find(list)).items(); }
    int percent(const std::string& slider) const { return dynamic_cast<Slider&>(*find(slider)).percent(); }
};

TEST_F(Options, GiftCodeTellsWhatItBrought)
{
    speak("3");
    login({{"functionswitch", {{"codeoption", 1}}}});
    openMore("Image_code");
    server.replyOnce(22, 12, {{"result", 81}});
    tap("Label_code");
    type("A&B 1");
    tap("Button_redeem");
    settle();
    // The ampersand and the blank must arrive as typed, although the operation travels in a form
    // field.
    EXPECT_EQ(server.posts().back().fields.at("operation"), R"([{"channel":22,"exchangecode":"A&B 1","type":12}])");
    EXPECT_EQ(text("Label_7_0"), "This code has expired.");

    // Ids and counts belong together by index. The unknown 99999 is left out with its 9, and the
    // charter still gets its own 1.
    server.replyOnce(22, 12, {{"result", 0}, {"gold", 10}, {"food", 500}, {"objid", {22001, 99999, 20351}}, {"objnum", {2, 9, 1}}});
    tap("Button_redeem");
    // The page is left before the reply is in; the message about the gifts has to appear all the
    // same.
    tap("ImageView_back");
    settle();
    EXPECT_EQ(text("Label_7_0"), "You receive Diamonds x10, \u200BFood x500, \u200BSpeed-up: 1 minute x2, \u200BCity charter x1.");
}

TEST_F(Options, AnEntryThatTheServerSwitchesOffLeavesNoGap)
{
    login({{"functionswitch", {{"codeoption", 0}}}});
    tap("Button_more");
    EXPECT_FALSE(shows("Panel_code"));
    // Panel_language stands at the height of Panel_push, so the hidden entry takes up no row.
    EXPECT_EQ(find("Panel_language")->position().y, find("Panel_push")->position().y);
}

TEST_F(Options, VolumesAreHeardAtOnceAndKept)
{
    openMore("Image_options");
    slide("Slider_music", 95);
    // From about 95 a step up stops at 100 instead of running past it.
    tap("Image_musicMore");
    step(200ms);
    EXPECT_EQ(percent("Slider_music"), 100);
    EXPECT_DOUBLE_EQ(game.services.audio->musicVolume(), 1);
    tap("Image_effectLess");
    tap("ImageView_back");
    // The restart shows that the volumes come from the stored settings and not from memory.
    stop();
    start();
    EXPECT_EQ(player.getMusicVol(), 100);
    EXPECT_EQ(player.getEffectVol(), 40);
    EXPECT_DOUBLE_EQ(game.services.audio->effectVolume(), 0.4);
}

TEST_F(Options, ARefusedLanguageLeavesTheMark)
{
    openMore("Image_language");
    const auto border = [this](int id) { return dynamic_cast<Image&>(*find("Image_border" + std::to_string(id))).path(); };
    // The border picture of the language in force serves as the mark, and is compared again after
    // the refusal.
    const std::string mark = border(vq::lang::Chinese);
    tap("Label_name1");
    EXPECT_FALSE(shows("Button_ok")) << "it is in force";
    server.replyOnce(22, 8, {{"result", 2}});
    tap("Label_name3");
    tap("Button_ok");
    settle();
    EXPECT_EQ(server.lastOperation(), R"({"channel":22,"type":8,"langID":3})"_json);
    EXPECT_EQ(border(vq::lang::Chinese), mark);
    EXPECT_NE(border(vq::lang::English), mark);
}

TEST_F(Options, WebPagesOpenOutsideTheGame)
{
    // Platform and settings are set before start(), as the client takes them up there.
    options.platform = Platform::android;
    Record settings = Record::parse(readWholeFile(folder.file("res/data/settings.json")).value());
    settings["communityPage"] = "https://community.example/";
    ship("data/settings.json", settings.dump());
    start();
    game.curScene->addUI(make<UI_mainMenuMore>());
    step(100ms);
    tap("Image_forum");
    EXPECT_EQ(bridge->calls.back().method, "openUrl");
    EXPECT_EQ(bridge->calls.back().arguments, std::vector<std::string>{"https://community.example/"});
    tap("Image_service");
    EXPECT_TRUE(shows("Button_write")) << "its page has no address, and is for Korean only";
    EXPECT_EQ(bridge->count("openUrl"), 1);
}

// --- notifications

TEST_F(Options, NotificationsTravelOnlyWhenTheyChange)
{
    server.reply(28, 1, {{"result", 0}, {"mobileSend", {{1, 0}, {2, 2}, {3, 7}, {99, 1}}}});
    openMore("Image_push");
    settle();
    const auto rows = [this] { return rowsOf("ListView_kinds"); };
    ASSERT_EQ(rows().size(), 2u) << "unknown kinds and states are left out";
    server.forget();
    const auto first = [&] { return rows().front()->find<Slider>("Slider_state"); };
    // The sliders of all rows share a name, so this one gets its own for slide() and percent().
    // Reopening the page builds new rows, where the common name is found again.
    first()->setName("first");
    // The knob snaps to 0, 50 or 100: 69 becomes 50. State 0 stands at 100 and state 1 at 50,
    // hence the [1,1] that is sent, without the unchanged kind 2.
    slide("first", 69);
    EXPECT_EQ(percent("first"), 50);
    server.replyOnce(28, 2, {{"result", 1}});
    // The page is opened again while the change is still unanswered.
    server.hold();
    tap("ImageView_back");
    step(500ms);
    tap("Image_push");
    EXPECT_EQ(first()->percent(), 50) << "what was sent counts";
    tap("ImageView_back");
    server.release();
    settle();
    EXPECT_EQ(server.operations(), std::vector{R"({"channel":28,"type":2,"mobileSend":[[1,1]]})"_json});

    tap("ImageView_btn");                                   // of the box that explains the refusal
    tap("Image_push");
    EXPECT_EQ(first()->percent(), 100) << "refused";
    first()->setName("first");
    // 29 leaves the place and 70 snaps back to 100. The page closes with the state it had, so no
    // second operation is sent.
    slide("first", 29);
    slide("first", 70);
    tap("ImageView_back");
    settle();
    EXPECT_EQ(server.operations().size(), 1u);
}

TEST_F(Options, NotificationsAreNotSavedAfterADisconnect)
{
    server.reply(28, 1, {{"result", 0}, {"mobileSend", {{1, 0}}}});
    openMore("Image_push");
    settle();
    auto& slider = dynamic_cast<Slider&>(*find("Slider_state"));
    slider.setName("any");
    // Goes to the far end, so that there surely is a change which the disconnect must drop.
    slide("any", slider.percent() > 50 ? 0 : 100);
    server.forget();
    game.sdkHelper->onDisconnect(0);
    step(3s);
    EXPECT_TRUE(server.operations().empty());
}

// --- boosts

TEST_F(Options, ABoostShowsItsLongestTime)
{
    login();
    game.curScene->addUI(make<UI_bufManagerUI>());
    // Both boosts are of kind 41. The longer one counts, with 400 of its 800 seconds left: 06:40
    // and half a bar.
    player.bufManager->addBuff({{{100, 41, 500, 200, 1}, {400, 41, 500, 800, 1}}, Record::array()});
    step(200ms);
    look("boosts");
    Node& row = *rowsOf("ListView_boosts")[2];
    EXPECT_EQ(row.get<Label>("Label_time").text(), vq::lang::getStrByID(5284) + "06:40");
    EXPECT_NEAR(row.get<ProgressBar>("Bar_time").percent(), 50, 0.5);
    // One second past the end the time disappears, but the row of the kind stays.
    step(401s);
    EXPECT_FALSE(row.get("Panel_time").visible());
    EXPECT_TRUE(row.visible());
}

// --- announcements

TEST_F(Options, AnnouncementsGreetOnceALogin)
{
    // 999 is more than a colour channel holds and is cut to 255.
    const Record one{{"title", "One"}, {"littletitle", "I"}, {"context", "Short"}, {"titlecolor", {255, 0, 999}}};
    const Record two{{"title", "Two"}, {"context", "a\nb\nc\nd"}, {"contextcolor", {1}}};
    server.reply(30, 1, {{"result", 0}, {"anounce", {one, two, one}}});
    login();
    look("announcements");
    const std::vector<Ref<Node>> rows = rowsOf("ListView_notices");
    ASSERT_EQ(rows.size(), 3u);
    // Four lines of text against one: three more lines make the row 75 higher.
    EXPECT_DOUBLE_EQ(rows[1]->size().height, rows[0]->size().height + 75);
    EXPECT_EQ(rows[0]->get<Label>("Label_title").textColor(), (Color{255, 0, 255}));
    tap("Button_ok");
    EXPECT_FALSE(shows("ListView_notices"));
    server.forget();
    // The city is entered again without a login, so the board must stay away.
    make<cityMap>()->enter();
    step(3s);
    EXPECT_FALSE(shows("ListView_notices"));
}

TEST_F(Options, NoAnnouncementsNoBoard)
{
    server.reply(30, 1, {{"result", 0}, {"anounce", Record::array()}});
    login();
    EXPECT_FALSE(shows("ListView_notices"));
    server.reply(30, 1, {{"result", 0}, {"anounce", {{{"title", "Late"}}}}});
    server.hold();
    UI_sysNotice::show();
    step(500ms);
    // The player is gone before the list arrives; the late reply must not open a board.
    game.sdkHelper->logout();
    server.release();
    step(3s);
    EXPECT_FALSE(shows("ListView_notices"));
}
