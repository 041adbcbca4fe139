/*
 * Logs a client in against a scripted server and checks what the display around the scene shows
 * and where its buttons lead. The login record sets the player's starting state, then heartbeats,
 * replies and taps change it, and the result is read back from widgets found by name. Game time
 * moves only as far as the tests step it, so several checks depend on whether a step lies between
 * the act and the look.
 */
#include "clientTest.h"

#include "player.h"
#include "scene/cityMap.h"
#include "ui/common/dialogs.h"
#include "ui/mainMenu/mainHeaderInfo.h"
#include "vq/hints.h"
#include "vq/lang.h"

using namespace engine;

class Hud : public ClientTest
{
protected:
    // The image path stands for the button's destination. The cast to a reference throws if the
    // widget is no Image, so a changed layout fails the test rather than yielding an empty path.
    std::string sceneButton() const { return dynamic_cast<const Image&>(*find("Button_scene")).path(); }
    void openPage() { game.curScene->addUI(make<UI_successBox>("Page", "text")); step(50ms); }
};

TEST_F(Hud, MapButtonLeadsWhereItShowsAndWarnsOfEnemies)
{
    login();
    EXPECT_EQ(sceneButton(), "ui/common/menu_map.png");
    EXPECT_FALSE(shows("Image_conflict"));
    // Set before the heartbeat, so that a request it sets off finds its answer. Only the third of
    // the three army lists has an entry, and that is enough for the warning.
    server.reply(5, 8, {{"result", 0}, {"army", {Record::array(), Record::array(), {{{"id", 1}}}}}});
    sendHeart({{"armyNum", 0}});
    EXPECT_TRUE(shows("Image_conflict"));
    look("enemy");
    game.curScene->addModalUI(make<UI_successBox>("Box", "text"));
    step(50ms);
    // A modal box leaves the button and the warning alone, whereas the page opened below turns the
    // button towards the city and hides the warning.
    EXPECT_EQ(sceneButton(), "ui/common/menu_map.png");
    EXPECT_TRUE(shows("Image_conflict"));
    game.curScene->removeAllModalUI();
    openPage();
    EXPECT_EQ(sceneButton(), "ui/common/menu_city.png");
    EXPECT_FALSE(shows("Image_conflict"));
    game.curScene->removeAllUI();
    EXPECT_EQ(sceneButton(), "ui/common/menu_map.png");
    step(50ms);
    EXPECT_TRUE(shows("Image_conflict"));
}

TEST_F(Hud, HeaderFollowsThePlayer)
{
    login({{"lv", 5}, {"silver", 1000}});
    EXPECT_EQ(text("Label_silver"), "1000");
    // 1000 was written in full; 2345 is shortened to 2.3K and 1500000 to 1.5M.
    sendHeart({{"silver", 2345}, {"gold", 1500000}, {"power", 77}, {"lv", 6}});
    tap("Button_ok");                               // the new level was celebrated
    EXPECT_EQ(text("Label_silver"), "2.3K");
    EXPECT_EQ(text("Label_gold"), "1.5M");
    EXPECT_EQ(text("Label_power"), "77");
    EXPECT_EQ(text("Label_lv"), "6");
    // Twelve wide letters roll just as thirteen mixed ones do, while six stay still. The plain
    // label and the rolling one are never shown together.
    for (const auto& [name, rolls] : {std::pair("thirteenBytes", true), {"Aldric", false}, {"MMMMMMMMMMMM", true}}) {
        player.setName(name);
        // The name is set directly on the player here, so the message that announces it is sent by
        // hand.
        vq::sendMsg<MSG::CHANGE_CITYNAME>();
        EXPECT_EQ(shows("Label_name"), !rolls) << name;
        EXPECT_EQ(shows("rollingName"), rolls) << name;
    }
    step(3s);
    look("header");
}

TEST_F(Hud, AHintWaitsUntilTheNewLevelWasCelebrated)
{
    login({{"lv", 5}});
    vq::showMsg(6001, "first");
    sendHeart({{"lv", 6}});
    vq::showMsg(6001, "second");
    // Ten seconds are twice the time after which a hint is gone below. Neither the hint raised
    // before the new level nor the one after it may show or run out behind the celebration.
    step(10s);
    EXPECT_FALSE(shows("Label_7_0"));
    look("levelUp");
    tap("Button_ok");
    EXPECT_TRUE(shows("Label_7_0"));
    step(5s);
    EXPECT_FALSE(shows("Label_7_0"));
}

TEST_F(Hud, AResourceLeadsToItsItems)
{
    login();
    tap("Image_wood");
    step(500ms);
    look("resourceItem");
    const auto& tab = dynamic_cast<const Image&>(*find("ImageView_tab3"));
    EXPECT_EQ(tab.path(), "ui/common/tab_on.png");
}

TEST_F(Hud, ATouchOnASceneThatIsBeingLeftReachesNoScreen)
{
    login();
    openPage();
    // Taken while the page still belongs to the current scene, since the tap below goes to a point
    // and not to a widget.
    const Vec button = find("ImageView_btn")->centre();
    make<Scene>(Scene::KINGDOM)->enter();           // shows from the next frame on
    tap(button);
    EXPECT_EQ(game.curScene->mapLevel, Scene::KINGDOM);
}

TEST_F(Hud, ASlainHeroWithoutACemeteryGetsAHint)
{
    login({{"build_in", {{1018, 5, 1}, {1001, 5, 2}}},
           {"hero", {1, "Aldric", 2, 0, Record::array(), 501, "1", Record::array(), 3725}}});
    // 3725 seconds are 01:02:05. Only the beginning is compared, so the seconds that pass during
    // the login do no harm.
    EXPECT_TRUE(text("Label_relive").starts_with("01:0"));
    tap("Image_head");
    tap("Button_ok");
    step(500ms);
    EXPECT_EQ(text("Label_7_0"), vq::lang::getStrByID(120002));
}

TEST_F(Hud, ASlainHeroLeadsFromTheKingdomToHisCemetery)
{
    // Building 1021 is the one difference from the login of the test before; with it the same two
    // taps end at the revive button instead of a hint.
    login({{"build_in", {{1018, 5, 1}, {1001, 5, 2}, {1021, 1, 3}}},
           {"hero", {1, "Aldric", 2, 0, Record::array(), 501, "1", Record::array(), 3725}}});
    const auto kingdom = make<Scene>(Scene::KINGDOM);
    kingdom->placeBar(make<UI_mainHeaderInfo>());
    kingdom->enter();
    step(1s);
    tap("Image_head");
    tap("Button_ok");
    step(2s);
    EXPECT_EQ(game.curScene->mapLevel, Scene::CITY);
    EXPECT_TRUE(shows("Button_revive"));
}

TEST_F(Hud, MailLampLightsForMoreAndGoesOutWhenSeen)
{
    login({{"not_Read", {1, 0, 0, 0}}});
    const auto lit = [this] { return !find("Panel_mailEffect")->children().empty(); };
    EXPECT_TRUE(lit());
    tap("Button_mail");
    EXPECT_FALSE(lit());
    // One unread entry more than when the mail was opened lights the lamp again; all zeros put it
    // out without a tap.
    sendHeart({{"not_Read", {1, 1, 0, 0}}});
    EXPECT_TRUE(lit());
    sendHeart({{"not_Read", {0, 0, 0, 0}}});
    EXPECT_FALSE(lit());
}
