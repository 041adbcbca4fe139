/*
 * Drives the client against prepared server replies and checks what it then shows and sends: a box
 * that confirms before resources go out, a screen that keeps asking for alliance data until it is
 * closed, and a warning to a player who may not chat. Each test sets its replies before the step
 * that needs them, lets the requests run with settle() or step(), and then reads labels, buttons
 * or the operations sent.
 */
#include "clientTest.h"
#include "obj/alliance/unionDataUse.h"
#include "playerData/resourceHelpMgr.h"
#include "scene/scene.h"
#include "ui/market/sourceHelp.h"
#include "ui/ui.h"
#include "vq/dialogs.h"
#include "vq/lang.h"

TEST_F(ClientTest, SendingResourcesIsConfirmedInABox)
{
    server.reply(16, 50, R"({"result": 0, "member": [[8, 1, "Berta", 12, 34, "1", "", 0, 900, 0, 1]]})"_json);
    login({{"league", 55}});
    server.reply(6, 9, {{"result", 0}, {"num", 1}});
    resourceHelpMgr::sendCmd(8);
    settle();
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(5202));
    tap("Button_cancel");
    step(1s);
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
    EXPECT_FALSE(shows("Button_cancel"));

    resourceHelpMgr::sendCmd(8);
    settle();
    tap("Button_ok");
    step(1s);
    EXPECT_NE(game.curScene->findUI<UI_sourceHelp>(), nullptr);
    EXPECT_EQ(text("Label_name"), "Berta");
    look("sourceHelp");
}

TEST_F(ClientTest, AClosedScreenGivesItsAllianceDataBackThoughARequestHoldsIt)
{
    struct HelpScreen : UI {
        HelpScreen()
        {
            untilRemoved(std::make_shared<UnionDataUse>()).prepare(dirtyType::HELP, [] {}, [this] { return showLoading(); });
        }
    };
    login({{"league", 55}});
    const std::vector<Record> atLogin = server.operations();
    // An operation that was never sent gets the length of the list as its place, so a missing
    // request for the members fails the comparison.
    const auto sent = [&](const Record& operation) { return std::ranges::find(atLogin, operation) - atLogin.begin(); };
    EXPECT_LT(sent(R"({"channel":16,"type":50})"_json), sent(R"({"channel":29,"type":3})"_json));
    server.reply(16, 40, {{"result", 0}, {"help", Record::array()}});
    const auto asked = [&] { return std::ranges::count(server.operations(), R"({"channel":16,"type":40})"_json); };
    const Ref<UI> screen = make<HelpScreen>();
    game.curScene->addUI(screen);
    EXPECT_TRUE(screen->loading());
    step(1s);
    EXPECT_FALSE(screen->loading());
    step(12s);
    // Asked once on opening and once more within these seconds. After close() the count must stand
    // still over the same time.
    EXPECT_EQ(asked(), 2);
    screen->close();
    step(12s);
    EXPECT_EQ(asked(), 2);
}

TEST_F(ClientTest, WarnsAPlayerWhoMayNotChat)
{
    login();
    sendHeart({{"speak", 1}});
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(10604));
    look("muted");
    tap("Button_ok");
    step(1s);
    EXPECT_FALSE(shows("Button_ok"));
}
