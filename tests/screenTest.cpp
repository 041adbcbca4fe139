/*
 * Tests what screens have in common: scaling, the lock during a request, closing, dialogs, hints
 * and notices, with the shop and the console besides. Many tests use UI_sending, a small page
 * whose tap sends an operation and whose counter shows the answers that came back. Its layout has
 * to be shipped before the login, which the fixture's constructor sees to. Where timing matters, a
 * test holds the server, looks at the locked screen, releases the answers and lets the client
 * settle.
 */
#include "clientTest.h"

#include "engine/layout.h"
#include "player.h"
#include "scene/cityMap.h"
#include "ui/common/dialogs.h"
#include "ui/common/tabs.h"
#include "ui/frame/fullScreenFrame.h"
#include "ui/msgBox/msgBox.h"
#include "ui/shop/goldShop.h"
#include "ui/talk/talk.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/itemRows.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

// A page with one button that sends an operation.
class UI_sending : public UI
{
public:
    // With asksAtOnce the request starts inside the constructor, before the page belongs to a
    // scene.
    explicit UI_sending(bool asksAtOnce = false)
    {
        openPopup("sending.json", "Sending");
        onTap("Button_send", [this] { send(&widget("Button_send")); });
        // The handler closes the page it belongs to and must still be able to open the next one.
        onTap("Button_next", [this] {
            closeAll();
            addUI(make<UI_successBox>("Next", "The next screen"));
        });
        if (asksAtOnce) send(nullptr);
    }
    // The tapped node may be null, for a request that no button began. The counter rises once per
    // answer, so a lost or doubled one shows.
    void send(Node* tapped) { operate(tapped, 5, 7, {{"in", 1}}, [this](const Record&) { ++answers; }); }
    int answers = 0;
};

// Two panels of the same size: the plain one and the one tagged -99 are scaled by different rules,
// which the first test compares.
const char* const SENDING = R"({"type": "panel", "pos": [40, 300], "size": [560, 300], "children": [
  {"type": "panel", "size": [560, 300], "children": [
    {"type": "image", "name": "Image_content", "pos": [280, 200], "size": [50, 50]},
    {"type": "button", "name": "Button_send", "pos": [150, 60], "size": [160, 60], "text": "Send"},
    {"type": "button", "name": "Button_next", "pos": [400, 60], "size": [160, 60], "text": "Next"}]},
  {"type": "panel", "tag": -99, "size": [560, 300], "children": [
    {"type": "image", "name": "Image_enlarged", "tag": -99, "pos": [280, 250], "size": [50, 50]}]}]})";

}  // namespace

class Screen : public ClientTest
{
protected:
    Screen() { ship("ui/sending.json", SENDING); }
    // Returns a Ref, so a test can still question the screen after it was closed.
    template <class T, class... Args> Ref<T> open(Args&&... args)
    {
        auto screen = make<T>(std::forward<Args>(args)...);
        game.curScene->addUI(screen);
        step(100ms);
        return screen;
    }
};

TEST_F(Screen, FitsOtherScreensAndIsTouchedWhereItShows)
{
    // The size must be set before the login starts the client.
    options.size = {720, 1280};
    login();
    const auto screen = open<UI_sending>();
    // 720 / 640 = 1.125, the factor of the width, while the tagged picture grows by the height,
    // 1280 / 960 = 1.333.
    EXPECT_DOUBLE_EQ(find("Image_content")->scaleX(), 1.125);
    EXPECT_DOUBLE_EQ(find("Image_enlarged")->scaleX(), 1280.0 / 960);
    const double s = 1.125;
    // Across, the button is at (40 + 150) * 1.125 = 213.75. Its height follows the other factor:
    // (300 + 60) * 1.333 = 480.
    tap(Vec{40 * s + 150 * s, 300 * 1280.0 / 960 + 60 * 1280.0 / 960});
    settle();
    EXPECT_EQ(screen->answers, 1);
}

TEST_F(Screen, LocksWhileItWaitsForEveryAnswer)
{
    login();
    const auto screen = open<UI_sending>();
    server.forget();
    server.hold();
    tap("Button_send");
    const Vec button = screen->findWidget("Button_send")->centre();
    // The lock already covers the button, so these two taps must not send anything.
    tap(button);
    tap(button);
    // Called directly, send() gets past the lock and leaves two requests waiting.
    screen->send(nullptr);                       // a second spinner
    EXPECT_TRUE(stepUntil([this] { return !server.operations().empty(); }));
    step(1s);
    // The second request is not sent until the first has its answer.
    EXPECT_EQ(server.operations().size(), 1u);
    EXPECT_EQ(screen->loadingLayer->size(), game.visibleSize);
    server.release();
    step(100ms);
    EXPECT_EQ(screen->answers, 1);
    // One answer is in and one is missing: the lock must stay until the last, and then shrink to
    // nothing.
    EXPECT_EQ(screen->loadingLayer->size(), game.visibleSize);
    settle();
    EXPECT_EQ(screen->answers, 2);
    EXPECT_EQ(screen->loadingLayer->size(), Size{});
}

TEST_F(Screen, KeepsWhatItsConstructorAskedFor)
{
    login();
    server.hold();
    const auto screen = open<UI_sending>(true);
    // Adding the page to the scene must not undo the lock its constructor asked for.
    EXPECT_EQ(screen->loadingLayer->size(), game.visibleSize);
    server.release();
    settle();
    EXPECT_EQ(screen->loadingLayer->size(), Size{});

    // Closing in the constructor counts as well: adding such a screen must not bring it back to
    // life.
    struct Closing : UI { Closing() { close(); } };
    EXPECT_FALSE(open<Closing>()->isValid());
}

TEST_F(Screen, LocksBeforeTheFirstFrameOfItsScene)
{
    login();
    // No step follows the change of scene, so the lock has to find its size and its middle before
    // a frame was drawn.
    make<cityMap>(false)->enter();
    const auto screen = make<UI_sending>();
    game.curScene->addUI(screen);
    screen->send(nullptr);
    EXPECT_EQ(screen->loadingLayer->size(), game.visibleSize);
    EXPECT_EQ(screen->loadingLayer->children().back()->position(), Vec(game.visibleSize.width / 2, game.visibleSize.height / 2));
    settle();
    EXPECT_EQ(screen->answers, 1);
    EXPECT_EQ(screen->loadingLayer->size(), Size{});
}

// What waits for the clouds may hold a screen of the scene, which holds the scene.
TEST_F(Screen, QuittingBehindCloudsFreesTheScene)
{
    login();
    // The witness moves into the waiting function, which becomes its only owner. It expires when
    // that function is destroyed, and with it the function's hold on the scene.
    auto witness = std::make_shared<int>();
    const std::weak_ptr<int> left = witness;
    game.curScene->onExitAnim([scene = Ref<Scene>(game.curScene), witness = std::move(witness)] {});
    step(300ms);
    stop();
    EXPECT_TRUE(left.expired());
}

TEST_F(Screen, AnswerAfterClosingStillCounts)
{
    login();
    const auto screen = open<UI_sending>();
    server.hold();
    tap("Button_send");
    step(1s);
    // The page is closed while its answer is held. The handler still runs, and the test's own Ref
    // keeps the counter readable.
    screen->close();
    server.release();
    settle();
    EXPECT_EQ(screen->answers, 1);
}

TEST_F(Screen, HandlerClosesEverythingAndOpensTheNext)
{
    login();
    open<UI_sending>();
    tap("Button_next");
    // The one that is left is the new box; the sending page is gone.
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 1);
    EXPECT_NE(game.curScene->findUI<UI_successBox>(), nullptr);
    tap("ImageView_close");
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
}

TEST_F(Screen, ServerErrorsShowOneAtATime)
{
    // The table's own format: two blank lines, the names of the columns, then their types.
    const std::string head = "\r\n\r\nresult\tchannel\ttype\tshow\tserver\tclient\ttitle\r\n"
                             "int\tint\tint\tint\tstring\tstring\tstring\r\n";
    // The zeros for channel and type let the row for -3 answer an error of 14/1. The row for 4
    // names 14/1 itself, but its show value of 2 keeps it hidden.
    ship("data/notice.tab", head + "-3\t0\t0\t3\t5200\t1209\t5287\r\n4\t14\t1\t2\t5200\t1209\t5287\r\n");
    login();
    server.reply(14, 1, {{"result", -3}});
    vq::sendOperation(14, 1);
    vq::sendOperation(14, 1);
    settle();
    EXPECT_TRUE(game.curScene->showsServerError());
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(1209));
    tap("ImageView_btn");
    // Both requests failed, and the second message waited behind the first.
    EXPECT_TRUE(game.curScene->showsServerError());      // the second one
    tap("ImageView_btn");
    EXPECT_FALSE(game.curScene->showsServerError());
    server.reply(14, 1, {{"result", 4}});                // a row that is not shown
    vq::sendOperation(14, 1);
    server.reply(14, 1, {{"result", 5}});                // no row
    vq::sendOperation(14, 1);
    settle();
    EXPECT_FALSE(game.curScene->showsServerError());
}

TEST_F(Screen, HintsRiseAndTheFourthWaits)
{
    login();
    vq::showMsg(123456789);                              // no such hint: dropped
    // One more than fit at the same time.
    for (int i = 0; i < 4; ++i) vq::showMsg(6001, "hint " + std::to_string(i));
    step(1200ms);
    std::map<std::string, double> heights;
    // Walks the tree and notes the height of each hint by its text. A hidden node ends the walk
    // for everything below it. The function calls itself, which is why it has a named type.
    std::function<void(const Node&)> collect = [&](const Node& node) {
        if (!node.visible()) return;
        if (const auto* label = dynamic_cast<const Label*>(&node); label && label->name() == "Label_7_0")
            heights[label->text()] = label->centre().y;
        for (const Ref<Node>& child : node.children()) collect(*child);
    };
    collect(*app->runningScene());
    ASSERT_EQ(heights.size(), 3u);
    // The older hint is the higher one, and the distances between neighbours must be equal.
    const double step1 = heights["hint 1"] - heights["hint 2"], step2 = heights["hint 0"] - heights["hint 1"];
    EXPECT_GT(step1, 50);
    EXPECT_NEAR(step1, step2, 0.01);
    step(2s);
    heights.clear();
    collect(*app->runningScene());
    EXPECT_TRUE(heights.contains("hint 3"));
}

TEST_F(Screen, TabsShareTheSizeOfTheirLetters)
{
    login();
    const auto strip = make<Node>();
    Tabs tabs("Button_tab", 3, 1);
    std::vector<Button*> buttons;
    for (const char* caption : {"War", "Alliance help", "Alliance"}) {
        const auto button = make<Button>();
        buttons.push_back(button.get());
        // The button is already in the list, so the names count from 1 as the Tabs expect.
        button->setName("Button_tab" + std::to_string(buttons.size()));
        button->setSize(144, 52);
        button->setCaption(caption);
        strip->addChild(button);
    }
    // Measured before wire(), while "War" still has the size that suits it alone. Afterwards the
    // longest caption sets the size for all three.
    const double full = buttons[0]->fitCaption();
    tabs.wire(*strip, [] {});
    EXPECT_LT(buttons[0]->fitCaption(), full);
    for (Button* button : buttons) EXPECT_EQ(button->fitCaption(), buttons[0]->fitCaption());
}

TEST_F(Screen, DiamondCounterLeadsToTheShop)
{
    login();
    struct Page : UI { Page() { openPage("sending.json", "Page"); } };
    open<Page>();
    const std::string counter = "ImageView_gold/Label_num";
    sendHeart({{"gold", 100000}});
    EXPECT_EQ(text(counter), "100000");
    sendHeart({{"gold", 100001}});
    // 100000 is still written out; one more and the number is shortened.
    EXPECT_EQ(text(counter), "100K");
    tap("ImageView_gold");
    settle();
    // The shop takes the place of the page instead of lying on top of it.
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 1);
    EXPECT_NE(game.curScene->findUI<UI_goldShop>(), nullptr);
    look("goldShop");
}

TEST_F(Screen, BoxesAnswerOnceHoweverTheyClose)
{
    login();
    int ok = 0, cancelled = 0;
    // The counters are never reset, so each pair below shows that one way of closing called
    // exactly one of the two handlers, once.
    const auto box = [&] {
        auto made = make<UI_msgBox>(MsgBoxTexts{"Title", "Text", "Yes", "No"}, [&] { ++ok; }, [&] { ++cancelled; });
        game.curScene->addModalUI(made);
        step(50ms);
    };
    box();
    look("msgBox");
    tap("Button_ok");
    EXPECT_EQ(std::pair(ok, cancelled), std::pair(1, 0));
    box();
    tap("ImageView_close");
    EXPECT_EQ(std::pair(ok, cancelled), std::pair(1, 1));
    box();
    app->backKey();                                       // closes the box, not the game
    step(50ms);
    EXPECT_EQ(std::pair(ok, cancelled), std::pair(1, 2));
    box();
    // The box goes with its scene, which counts as a refusal.
    make<cityMap>(false)->enter();                        // a change of scene
    step(50ms);
    EXPECT_EQ(std::pair(ok, cancelled), std::pair(1, 3));
}

TEST_F(Screen, OkDialogsAnswerOnTheirButtonOnly)
{
    login();
    ItemRow item;
    item.sid = 20701;
    item.name = "Banner";
    item.desc = "Opens a place for one more rally.";
    item.sale = 50;
    int answers = 0;
    const auto answer = [&] { ++answers; };
    const std::string text = "Your city is under a peace shield. It ends as soon as you attack somebody.";
    struct Case {
        const char *name, *ok;
        // A function and not a finished dialog, because each case is opened twice: once for the
        // back key, once for the button.
        std::function<Ref<UI>()> open;
    };
    const Case cases[] = {
        {"successBox", "ImageView_btn", [&] { return make<UI_successBox>("Title", text, answer); }},
        {"successBoxRed", "ImageView_btn", [&] { return make<UI_successBox>("Title", text, answer, true); }},
        {"successBoxWithGirl", "ImageView_btn", [&] { return make<UI_successBoxWithGirl>(text, answer); }},
        {"msgBoxRedBack", "Button_ok", [&] { return make<UI_msgBoxRedBack>("Title", text, "Attack", "Cancel", answer); }},
        {"noBuildingNotice", "ImageView_btn", [&] { return make<UI_noBuildingNotice>(text, 1001, 1, "", answer); }},
        {"goldCostConfirm", "Button_ok", [&] { return make<UI_goldCostConfirm>(text, 3, item, answer); }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        answers = 0;
        game.curScene->addModalUI(c.open());
        step(50ms);
        look(c.name);
        if (find("Label_cost")) {
            // Three pieces at 50 each cost 150. Dialogs without a price have no such label. The
            // this-> is needed because the local text hides the method.
            EXPECT_EQ(this->text("Label_cost"), "150");
        }
        app->backKey();
        step(50ms);
        // The back key closes the dialog without an answer.
        EXPECT_EQ(answers, 0);
        game.curScene->addModalUI(c.open());
        step(50ms);
        tap(c.ok);
        EXPECT_EQ(answers, 1);
        EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 0);
    }
}

TEST_F(Screen, MissingDiamondsLeadFromTheScreenToTheShop)
{
    login();
    const auto screen = open<UI_sending>();
    // Cancel leaves the screen as it was; OK closes it and opens the shop in its place.
    UI_msgBox::showCommonMsg(*screen);
    step(50ms);
    tap("Button_cancel");
    EXPECT_TRUE(screen->isValid());
    UI_msgBox::showCommonMsg(*screen);
    step(50ms);
    tap("Button_ok");
    settle();
    EXPECT_FALSE(screen->isValid());
    EXPECT_NE(game.curScene->findUI<UI_goldShop>(), nullptr);
}

TEST_F(Screen, ShopWithoutOffersGoesAway)
{
    login();
    // A refused request for the offers closes the shop by itself.
    server.reply(31, 1, {{"result", 5}});
    const auto shop = open<UI_goldShop>();
    settle();
    EXPECT_FALSE(shop->isValid());
}

TEST_F(Screen, NoticesScrollOneAfterTheOther)
{
    login();
    const auto notice = [](const char* text, int time) { return Record{6, 0, "", "", "", "", 0, text, 0, false, time, "", 1, 1}; };
    // Answered once, so a later request does not bring the same notices again.
    server.replyOnce(17, 1, {{"result", 0}, {"msg", {notice("The gates of the north are open", 1), notice("The king has spoken", 2)}}});
    step(6s);
    EXPECT_EQ(text("Label_notice"), "The gates of the north are open");
    look("notice");
    EXPECT_TRUE(stepUntil([this] { return text("Label_notice") == "The king has spoken"; }, 20s));
    // The bar stays solid from one notice to the next and fades only after the last has gone.
    EXPECT_EQ(find("ImageView_noticeBar")->opacity(), 255);
    EXPECT_TRUE(stepUntil([this] { return text("Label_notice").empty(); }, 20s));
    step(2100ms);
    EXPECT_EQ(find("ImageView_noticeBar")->opacity(), 0);
}

TEST_F(Screen, ConsoleSendsWhatWasTyped)
{
    login();
    open<UI_talkBtn>();
    tap("ImageView_23429");
    look("talkFrame");
    tap("Label_15");
    type("addGold 5");
    tap("ImageView_23434");
    settle();
    // What was typed travels whole as the type, which is a string here and not a number.
    EXPECT_EQ(server.lastOperation(), R"({"channel": 99, "type": "addGold 5"})"_json);
}

TEST_F(Screen, ASoldierOutlivesThePanelHeThrowsInto)
{
    login();
    auto panel = make<Node>();
    const Ref<Image> archer = vq::sequenceAniHelper::createArmyAnim("archer", "attack", "WN", {.loop = true, .panel = panel});
    ASSERT_TRUE(archer);
    game.curScene->addCCNode(archer);
    // May only be called while the panel exists, so not after the line that drops it.
    const auto shots = [&] { return panel->children().size() - 1; };   // beside the archer's own mark
    EXPECT_TRUE(stepUntil([&] { return shots() > 0; }, 5s));
    // Gives up the test's hold on the panel while the archer goes on shooting. The steps after it
    // pass if he copes without it.
    panel = nullptr;
    step(5s);
}
