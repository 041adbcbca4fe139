/*
 * Takes the client from the login form into the city and back, against two local servers that
 * stand for two kingdoms. Login scripts the answers and presses the button; Channel swaps in the
 * publishers' helpers and plays the phone's side through a scripted bridge; Update serves packages
 * or lays out half-finished folders before a start. Answers are set before the step that asks for
 * them. Where a test spans several runs, stop() ends the client while its settings and files stay
 * in the writable folder for the next start.
 */
#include "clientTest.h"

#include "dataMgr/serverMgr.h"
#include "engine/layout.h"
#include "engine/widgets.h"
#include "gameUpdater.h"
#include "player.h"
#include "scene/cityMap.h"
#include "thirdSdk/halvornSdk.h"
#include "thirdSdk/qzSdk.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"

#include <zip.h>

#include <filesystem>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Builds the table as the client reads it: two empty lines, the column names, the column types,
// then one line for each row. The row {"7", url, "1"} becomes sid 7, "Kingdom 7", the url and
// status 1, followed by the same country, fortress, picture and type for all.
std::string serverList(const std::vector<std::array<std::string, 3>>& rows)   // sid, address, status
{
    std::string text = "\r\n\r\nsid\tname\turl\tstatus\tcountry\tfortressName\timg\ttype\r\n"
                       "int\tstring\tstring\tint\tint\tstring\tstring\tint\r\n";
    for (const auto& [sid, url, status] : rows)
        text += sid + "\tKingdom " + sid + "\t" + url + "\t" + status + "\t100011\tFort\tfort.png\t0\r\n";
    return text;
}

std::string zipOf(const std::map<std::string, std::string>& files)
{
    zip_error_t error;
    zip_source_t* source = zip_source_buffer_create(nullptr, 0, 0, &error);
    // zip_close() drops the archive's reference to the source. The extra one taken here keeps the
    // finished bytes readable afterwards, and zip_source_free() at the end gives it back.
    zip_source_keep(source);
    zip_t* archive = zip_open_from_source(source, ZIP_TRUNCATE, &error);
    // The last 0 tells libzip not to free the buffers. It doesn't copy them either and reads them
    // in zip_close(), so the strings in files must live until then; binding by reference sees to
    // that.
    for (const auto& [name, bytes] : files)
        zip_file_add(archive, name.c_str(), zip_source_buffer(archive, bytes.data(), bytes.size(), 0), ZIP_FL_ENC_UTF_8);
    zip_close(archive);
    zip_source_open(source);
    // The position at the end is the size of the archive; the source has to go back to its start
    // before the bytes are read.
    zip_source_seek(source, 0, SEEK_END);
    std::string result(static_cast<std::size_t>(zip_source_tell(source)), '\0');
    zip_source_seek(source, 0, SEEK_SET);
    zip_source_read(source, result.data(), result.size());
    zip_source_close(source);
    zip_source_free(source);
    return result;
}

}  // namespace

class Login : public ClientTest
{
protected:
    // It keeps its own posts and replies, so a test can tell which kingdom was asked.
    GameServer second;                                    // another kingdom
    // Kingdom 3 has status 0 and kingdom 7 status 1. FollowsTheAccountToItsKingdom relies on the
    // first login going to 3.
    void shipTwoKingdoms() { ship("data/serverInfo/test_ServerList.tab", serverList({{"3", server.url(), "0"}, {"7", second.url(), "1"}})); }
    bool formShows() { return stepUntil([this] { return shows("Button_login"); }); }
    void press()
    {
        start();
        // A failed ASSERT leaves press() alone, not the test that called it; the checks after the
        // call still run.
        ASSERT_TRUE(formShows());
        tap("Button_login");
        settle();
    }
    void pressAsNewPlayer()                                // whose name will be free, whatever it is
    {
        // The usual login answer with setName added brings up the form for the name instead of the
        // city. The name check and the creation are answered beforehand too, so a test need only
        // type and confirm.
        Record naming = server.city().login();
        naming["setName"] = 1;
        server.replyLogin(naming);
        server.replyCommand("action/checkname", {{"result", 0}, {"text", "0"}});
        server.reply(22, 5, server.city().login());
        press();
        ASSERT_TRUE(stepUntil([this] { return shows("Label_name"); }));
    }
    // Waits for the city as well as asking for it, so no step() is needed before it.
    bool inCity()
    {
        return stepUntil([] { return game.curScene->mapLevel == Scene::CITY; });
    }
};

TEST_F(Login, FollowsTheAccountToItsKingdom)
{
    shipTwoKingdoms();
    // Kingdom 3 knows the account but sends it to 7, where it has no role yet. The client is
    // expected to create one there at once, with the very fields it logged in with.
    server.replyLogin({{"result", 0}, {"serverID", 7}, {"haveRole", "false"}});
    Record role = second.city().login();
    role["serverID"] = 7;
    second.replyCommand("action/create", role);
    press();
    const GameServer::Post login = server.posts().front();
    EXPECT_EQ(login.command, "action/login");
    EXPECT_EQ(login.fields.at("platform"), "3");
    EXPECT_EQ(login.fields.at("pwd"), "secret");
    EXPECT_FALSE(login.fields.contains("v_q_key"));
    EXPECT_FALSE(login.fields.contains("RID"));
    ASSERT_FALSE(second.posts().empty());
    EXPECT_EQ(second.posts().front().command, "action/create");
    EXPECT_EQ(second.posts().front().fields, login.fields);
    EXPECT_EQ(game.services.settings->number("test_serverID"), 7);
    EXPECT_TRUE(inCity());

    // The kingdom was stored in the settings, which outlive stop(). The second run must therefore
    // log in at 7 without asking 3 first.
    stop();
    server.forget();
    second.replyLogin(role);
    press();
    EXPECT_TRUE(server.posts().empty());                  // straight to kingdom 7
}

TEST_F(Login, EndsWhatNeverEndsAndRestoresTheKingdom)
{
    shipTwoKingdoms();
    // Each kingdom sends the account to the other, 3 to 7 and 7 to 3. The client has to give up
    // with a box after fewer than eight posts in all, and to remember 3 again, not the stop it had
    // reached.
    server.replyLogin({{"result", 0}, {"serverID", 7}});
    second.replyLogin({{"result", 0}, {"serverID", 3}});
    press();
    ASSERT_TRUE(stepUntil([this] { return shows("Label_desc"); }));
    EXPECT_LT(server.posts().size() + second.posts().size(), 8u);
    EXPECT_EQ(game.services.settings->number("test_serverID"), 3);
    stop();
    // A kingdom that no list names can't be followed; the stored number must stay 3 and not become
    // 99.
    server.replyLogin({{"result", 0}, {"serverID", 99}});   // in no list
    press();
    ASSERT_TRUE(stepUntil([this] { return shows("Label_desc"); }));
    EXPECT_EQ(game.services.settings->number("test_serverID"), 3);
}

TEST_F(Login, NamesANewPlayer)
{
    pressAsNewPlayer();
    look("createRole");
    server.forget();
    tap("Label_name");
    TextInput::current()->typed("A");
    // Both parts arrive within one wait, so a single check goes out, for "Anna" and not for "A"
    // before it.
    TextInput::current()->typed("nna");
    step(1s);
    ASSERT_EQ(server.posts().size(), 1u);
    EXPECT_EQ(server.posts().front().fields.at("name"), "Anna");
    // The X makes it "AnnaX", which has no verdict yet. The button pressed straight away must send
    // nothing, although "Anna" was found free.
    TextInput::current()->typed("X");                      // not the name that was found free
    tap("Button_ok");
    EXPECT_TRUE(server.operations().empty());
    tap("Label_name");
    // Taking the X away brings back "Anna", and the wait gives it time for a verdict before the
    // button is pressed again.
    TextInput::current()->erase();
    step(1s);
    // One step to the right changes the chosen picture; the operation below is expected to carry
    // sid 1002.
    tap("ImageView_right");
    tap("Button_ok");
    settle();
    EXPECT_EQ(server.operations().at(0), R"({"channel": 22, "type": 5, "sid": 1002, "name": "Anna"})"_json);
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel": 29, "type": 3})"_json));
    EXPECT_TRUE(inCity());
}

TEST_F(Login, ANameIsWhatShowsOfIt)
{
    pressAsNewPlayer();
    tap("Label_name");
    for (int time = 0; time < 2; ++time) {                 // cleared and typed again, it gets its verdict again
        // Ten characters are typed, but the name sent at the end has the first eight: what the
        // field shows is what counts, not all that came from the keyboard.
        type("一二三四五六七八九十");
        step(1s);
        settle();
        EXPECT_EQ(text("Label_tip"), getStrByID(12801)) << time;
        // The second time the name stays in the field, since the button below has to send it.
        if (time == 1) break;
        while (!TextInput::current()->text().empty()) TextInput::current()->erase();
        // An empty field gets its own hint and loses the check mark. Typing the same name
        // afterwards must lead to a new verdict and not leave this hint standing.
        step(1s);
        EXPECT_EQ(text("Label_tip"), getStrByID(12803));
        EXPECT_FALSE(shows("ImageView_check"));
    }
    server.forget();
    tap("Button_ok");
    settle();
    ASSERT_FALSE(server.operations().empty());
    EXPECT_EQ(server.operations().front().at("name"), "一二三四五六七八");
}

TEST_F(Login, AsksForAnotherNameWhenOneIsRefused)
{
    Record naming = server.city().login();
    naming["setName"] = 1;
    server.replyLogin(naming);
    // The refusals are used up one after the other. The first try fails at the name check, the
    // second passes it and fails at the creation with result 9, and the third meets the lasting
    // answers and gets through.
    server.replyCommandOnce("action/checkname", {{"result", 2}});
    server.replyCommand("action/checkname", {{"result", 0}, {"text", "0"}});
    server.replyOnce(22, 5, {{"result", 9}});                  // taken since
    server.reply(22, 5, server.city().login());
    press();
    ASSERT_TRUE(stepUntil([this] { return shows("Label_name"); }));
    tap("Label_name");
    const auto typeOneMore = [this] {
        TextInput::current()->typed("A");
        step(1s);
        tap("Button_ok");
        settle();
    };
    // The number is how many operations have gone out by then: none after the refused check, one
    // after the refused creation. The tip is 12802 both times.
    for (const std::size_t sent : {0u, 1u}) {
        typeOneMore();
        EXPECT_EQ(text("Label_tip"), getStrByID(12802));
        EXPECT_EQ(server.operations().size(), sent);
        look("nameRefused");
        // Just the refusal of the creation opens a box, and it covers the field until it is
        // closed.
        if (sent) tap("ImageView_btn");                        // the box that tells the reason
        tap("Label_name");
    }
    typeOneMore();
    EXPECT_TRUE(inCity());
}

TEST_F(Login, LeavesAFullKingdomThatWasOnlyDrawn)
{
    // Both kingdoms have status 0 here, so either may be drawn, and both are full. The first press
    // may reach one or the other, which is why the posts are added up.
    ship("data/serverInfo/test_ServerList.tab", serverList({{"3", server.url(), "0"}, {"7", second.url(), "0"}}));
    server.replyLogin({{"result", -7}});
    second.replyLogin({{"result", -7}});
    press();
    step(2s);
    EXPECT_EQ(server.posts().size() + second.posts().size(), 1u);
    tap("Button_ok");
    tap("Button_login");
    step(2s);
    // The next try must go to the kingdom not asked before: one post each, whichever came first.
    EXPECT_EQ(server.posts().size(), 1u);
    EXPECT_EQ(second.posts().size(), 1u);

    stop();
    // Written while the client is stopped and flushed before the next start, which reads the file.
    // Without test_serverDrawn, 7 counts as the account's own kingdom, so the full answer must not
    // drive the player away: kingdom 7 gets a second post and stays stored.
    Settings settings(options.writableFolder + "settings.json");   // an account's home stays, full or not
    settings.remove("test_serverDrawn");
    settings.set("test_serverID", 7);
    settings.flush();
    press();
    step(2s);
    EXPECT_EQ(second.posts().size(), 2u);
    EXPECT_EQ(game.services.settings->number("test_serverID"), 7);
}

TEST_F(Login, SaysWhyItFailed)
{
    server.replyLogin({{"result", -7}});
    press();
    ASSERT_TRUE(shows("Button_login"));
    EXPECT_EQ(text("Label_desc"), getStrByID(10410));
    EXPECT_EQ(text("Label_title"), getStrByID(6034));
    EXPECT_EQ(text("Button_ok"), getStrByID(10603));
    look("serverFull");

    tap("Button_ok");
    // An answer without v_q_key is no login, even when the rest is in order. The form has to stay,
    // with a box over it.
    Record keyless = server.city().login();
    keyless.erase("v_q_key");
    server.replyLogin(keyless);
    tap("Button_login");
    step(2s);
    EXPECT_TRUE(shows("Button_login"));
    EXPECT_TRUE(shows("Button_ok"));
}

TEST_F(Login, ComesBackAfterALostConnection)
{
    login();
    const GameServer::Post first = server.posts().front();
    server.fail(3);
    // The loss shows only when something is sent, so an ordinary operation follows fail().
    vq::sendOperation(2, 1);
    ASSERT_TRUE(stepUntil([this] { return shows("Label_desc") && shows("Button_login"); }));
    EXPECT_EQ(text("Label_desc"), getStrByID(10401));
    server.forget();
    tap("Button_ok");
    step(1s);
    ASSERT_FALSE(server.posts().empty());
    // The button of the box logs in by itself, with the same account and fields as the first time;
    // the login button isn't pressed.
    EXPECT_EQ(server.posts().front().fields, first.fields);
    EXPECT_TRUE(inCity());
}

TEST_F(Login, NothingOfTheLostSessionIsSent)
{
    struct Leaving : UI {
        // Sends while the old scene is being taken down, when the session is already lost. Such an
        // operation must not wait in a queue and go out under the next login.
        void onRemove() override
        {
            vq::sendOperation(5, 7);
            UI::onRemove();
        }
    };
    login();
    game.curScene->addUI(make<Leaving>());
    server.fail(3);
    vq::sendOperation(2, 1);
    ASSERT_TRUE(stepUntil([this] { return shows("Label_desc") && shows("Button_login"); }));
    // Cleared after the loss and before the new login, so that the check at the end sees
    // operations of the new session alone.
    server.forget();
    tap("Button_ok");
    EXPECT_TRUE(inCity());
    EXPECT_THAT(server.operations(), testing::Not(testing::Contains(R"({"channel": 5, "type": 7})"_json)));
}

TEST_F(Login, TwoLossesMakeOneWayBack)
{
    login();
    // The second loss comes 200 ms after the first, while the way back is under way. One login
    // form and one box must result, and the box keeps the text of the first loss, 10401.
    game.sdkHelper->onDisconnect(0);
    step(200ms);
    game.sdkHelper->onDisconnect(69);
    ASSERT_TRUE(formShows());
    step(2s);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
    EXPECT_EQ(text("Label_desc"), getStrByID(10401));
}

TEST_F(Login, EntersTheCityWithoutEvents)
{
    // The answer to 29/3, which is asked for on the way in, is an error here. It must not hold up
    // the city.
    server.reply(29, 3, {{"result", 12345}});
    press();
    EXPECT_TRUE(inCity());
}

TEST_F(Login, PublisherWaitsForTheBoxAndLogsInOnce)
{
    options.platform = Platform::android;
    start();
    step(3s);
    // The publisher's side reports that it is ready, and the client then opens the login window
    // once.
    bridge->callbacks.at("setInitCallback")("");
    step(2s);
    EXPECT_EQ(bridge->count("fenraLoginCenter"), 1);
    // While the box about the loss is open, the publisher's window must not come up over it: the
    // count stays 1 until the button is pressed, and then becomes 2.
    game.sdkHelper->onDisconnect(0);
    step(3s);
    EXPECT_EQ(bridge->count("fenraLoginCenter"), 1);      // the box is open
    tap("Button_ok");
    step(3s);
    EXPECT_EQ(bridge->count("fenraLoginCenter"), 2);
    // A closed window isn't opened again by itself, or the player could never get rid of it. The
    // client waits for a tap on the label instead.
    bridge->callbacks.at("setLoginCallback")(R"({"code": 1})");   // the player closed it
    look("tapToLogIn");
    tap("Label_tap");
    EXPECT_EQ(bridge->count("fenraLoginCenter"), 3);
}

TEST_F(Login, LossBehindCloudsLeadsToTheLogin)
{
    const auto atLogin = [this] { return game.curScene->mapLevel == Scene::LOGIN && shows("Button_login"); };
    login();
    // The callback enters the next map when the clouds have closed. The loss comes 300 ms into
    // that, so the pending change of scene and the way to the login compete, and the login has to
    // win.
    game.curScene->onExitAnim([] { make<cityMap>(false)->enter(); });    // on the way to another map
    step(300ms);
    game.sdkHelper->onDisconnect(0);
    step(5s);
    EXPECT_TRUE(atLogin());
    EXPECT_EQ(text("Label_desc"), getStrByID(10401));
    tap("Button_ok");                                                    // logs in again
    // The status text 5489 marks the moment when the client is loading towards the city; the
    // second loss has to fall into that stretch.
    ASSERT_TRUE(stepUntil([this] { return shows("Label_status") && text("Label_status") == getStrByID(5489); }));
    step(500ms);
    game.sdkHelper->onDisconnect(0);                                     // and on the way into the city
    step(5s);
    EXPECT_TRUE(atLogin());
}

TEST_F(Login, BackKeyAsksWhetherToQuit)
{
    start();
    ASSERT_TRUE(formShows());
    // The first press opens the question, the second closes it without quitting, the third opens
    // it again for the button that does quit.
    app->backKey();
    step(100ms);
    EXPECT_EQ(text("Label_desc"), getStrByID(11));
    look("quit");
    app->backKey();
    step(100ms);
    EXPECT_FALSE(shows("Label_desc"));
    EXPECT_FALSE(app->quitting());
    app->backKey();
    step(100ms);
    tap("Button_ok");
    EXPECT_TRUE(app->quitting());
}

// --- the channels

class Channel : public Login
{
protected:
    // Starts without logging in. On this platform the login comes from the phone, so the tests go
    // on by answering its callbacks.
    void startOnPhone()
    {
        options.platform = Platform::android;
        start();
        step(3s);
    }
    template <class T> T& use()
    {
        // The game takes over the helper, and the reference stays valid as long as game.sdkHelper
        // isn't replaced. init() runs after the exchange, so the helper is already in its place
        // when it sets itself up.
        auto helper = std::make_unique<T>();
        T& result = *helper;
        game.sdkHelper = std::move(helper);
        result.init();
        return result;
    }
    // at() throws for a callback that was never registered, which ends the test instead of passing
    // over it.
    void answer(const std::string& callback, const Record& result) { bridge->callbacks.at(callback)(result.dump()); }
    const ScriptedBridge::Call& lastCall() const { return bridge->calls.back(); }
};

TEST_F(Channel, PublisherSendsAccountAndPhone)
{
    startOnPhone();
    // Set before the login is answered, because the posted fields are filled from them. The system
    // version "14" appears there as "Android os 14".
    bridge->answers = {{"getPhoneManufacturer", "Maker"}, {"getPhoneModel", "Model"}, {"getRegistrationID", "push"},
                       {"getSystemVersion", "14"}, {"getUniqueid", "device"}};
    Record reply = server.city().login();
    reply["changeLang"] = 1;
    server.replyLogin(reply);
    // With code 1 nothing goes to the server, even though a user_id is given.
    answer("setLoginCallback", {{"code", 1}, {"user_id", "u"}});         // refused: the wait screen stays
    EXPECT_FALSE(shows("LoadingBar"));
    answer("setLoginCallback", {{"code", 0}, {"user_id", "u5"}, {"sign", "token"}, {"type", 2}});
    settle();
    // The whole map is compared, so a field too many fails the test just as a missing one does.
    // The channel's user_id travels as uid and its sign as pwd.
    const std::map<std::string, std::string> expected{
        {"uid", "u5"}, {"pwd", "token"}, {"type", "2"}, {"platform", "6"}, {"langID", std::to_string(vq::lang::getCurrentLangID())},
        {"source", "Maker"}, {"affiliate", "Model"}, {"registrationID", "push"}, {"os", "Android os 14"}, {"uniqueid", "device"}};
    ASSERT_FALSE(server.posts().empty());
    EXPECT_EQ(server.posts().front().fields, expected);
    EXPECT_EQ(bridge->count("setPushTag"), 1);                           // the server asked for the language
    EXPECT_TRUE(inCity());
    game.sdkHelper->buyDiamonds(12, "gold.5", 3);
    EXPECT_EQ(lastCall().method, "webPurchase");
    EXPECT_EQ(lastCall().arguments, (std::vector<std::string>{"12", "gold.5", "3"}));
    game.sdkHelper->buyMallItem(5, 10, {});                              // not sold by this channel: it says so
    step(100ms);
    EXPECT_EQ(text("Label_desc"), getStrByID(120000));
}

TEST_F(Channel, DomesticLoginAndPayment)
{
    startOnPhone();
    auto& helper = use<HalvornSdk>();
    EXPECT_EQ(helper.getPlatformCode(), "");
    Record posted;
    int loginScenes = 0;
    // Both ways out of the helper are replaced, so the login record is caught here and no scene
    // changes.
    helper.enterLoadingScene = [&](const Record& record) { posted = record; };
    helper.enterLoginScene = [&] { ++loginScenes; };
    helper.login(Record(2));
    EXPECT_EQ(lastCall().method, "platformLogin");
    EXPECT_EQ(lastCall().arguments, std::vector<std::string>{"2"});
    // The phone's names are turned into the server's: open_id becomes uid, and vh_access is used
    // twice, as pwd and as pay_token.
    answer("platformSetLoginCallback", {{"err_code", 0}, {"platform", 1}, {"open_id", "me"}, {"pf", "p"}, {"pf_key", "k"},
                                        {"ryToken", "r"}, {"vh_access", "a"}, {"vh_refresh", "f"}});
    EXPECT_EQ(posted, R"({"platform": 1, "uid": "me", "pf": "p", "pfkey": "k", "rytoken": "r", "pwd": "a", "pay_token": "a",
                          "vh_refresh": "f"})"_json);
    EXPECT_EQ(helper.getPlatformCode(), "vh");
    // The payment reuses what the login brought: "me", "a", "p" and "k" are its open_id,
    // vh_access, pf and pf_key.
    helper.buyMallItem(77, 0, {});
    EXPECT_EQ(lastCall().arguments, (std::vector<std::string>{"me", "a", "hy_gameid", "vj_actoken", "2", "p", "k", ""}));
    // The login was caught above, so no answer from the server has brought a key; the test sets
    // one before the helper sends an operation.
    player.set_v_q_key("key");
    server.reply(27, 3, {{"result", 0}});
    // Even err_code 9 leads to the operation. It names sid 77, which the helper has kept since
    // buyMallItem(), as the callback doesn't carry it.
    answer("tolvaneSetPayCallback", {{"err_code", 9}});
    settle();
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel": 27, "type": 3, "sid": 77})"_json));
    // A failed login leads to the login scene and also clears the platform code that the earlier
    // success had set.
    answer("platformSetLoginCallback", {{"err_code", 1}});
    EXPECT_EQ(loginScenes, 1);
    EXPECT_EQ(helper.getPlatformCode(), "");
    helper.onDisconnect(0);
    step(100ms);
    // Emptied so that lastCall() can't return a call made before the button was pressed.
    bridge->calls.clear();
    tap("Button_ok");                                                    // logs in again
    EXPECT_EQ(lastCall().method, "platformLogin");
    EXPECT_EQ(lastCall().arguments, std::vector<std::string>{"0"});
}

TEST_F(Channel, QzLoginAndPayment)
{
    startOnPhone();
    auto& helper = use<QzSdk>();
    int status = -1;
    helper.setStatus = [&](int now) { status = now; };
    answer("setLoginCallback", {{"err_code", 0}, {"openid", "me"}, {"nick", "Anna"}, {"gender", 1}});
    EXPECT_EQ(status, 4);
    EXPECT_EQ(helper.getLoginInfo(), R"({"uid": "me", "nick": "Anna", "gender": 1, "platform": 4})"_json);
    // The order number arrives as a floating-point value and must come out with all eleven digits,
    // without exponent or fraction. The price 4.99 is sent as "499", in hundredths.
    helper.buyMallItem(5, 10, {{"orderId", 12345678901.0}, {"price", 4.99}});
    // A reference into the bridge's list of calls, so it is read to the end before the next
    // answer() may add a call.
    const auto& arguments = lastCall().arguments;
    ASSERT_EQ(arguments.size(), 7u);
    EXPECT_EQ(arguments[0], "12345678901");
    EXPECT_EQ(arguments[1], "499");
    EXPECT_EQ(arguments[2], "5");
    EXPECT_TRUE(arguments[5].ends_with("/action/qzpay"));
    answer("setLoginCallback", {{"err_code", 3}});
    EXPECT_EQ(status, 0);
}

class Update : public Login
{
protected:
    // The folder of the installed package. The names with .staging and .previous added stand for a
    // package being unpacked and for the one it replaces.
    std::string target() const { return options.writableFolder + "res1.2__"; }
    std::string texts(const std::string& word)
    {
        // A language table with the single row 5488; its text tells the tests which copy of the
        // table is in use.
        return "\r\n\r\nid\tstr\r\nint\tstring\r\n5488\t" + word + "\r\n";
    }
};

TEST_F(Update, InstallsThePackageAndRestarts)
{
    server.serveFile("update/1.0/version.txt", "1.0.1");
    // The path names the version the client has and the one it is to reach, 1.0.0 to 1.0.1.
    server.serveFile("update/1.0/packages/1.0.0/1.0.1.zip", zipOf({{"data/lang/Chinese.tab", texts("from the package")}}));
    start();
    ASSERT_TRUE(formShows());
    tap("Button_login");
    step(5s);
    // The first tap on the button installs the package and starts the client again, so the form
    // comes a second time and needs a second tap.
    ASSERT_TRUE(formShows());                              // after the restart
    EXPECT_EQ(getStrByID(5488), "from the package");
    // Clears the first download as well. In the new run no path may end in .zip, since 1.0.1 is
    // already installed.
    server.forget();
    tap("Button_login");
    EXPECT_TRUE(inCity());
    const auto gets = server.gets();
    EXPECT_TRUE(std::none_of(gets.begin(), gets.end(), [](const std::string& path) { return path.ends_with(".zip"); }));
}

TEST_F(Update, ShowsNewPicturesAndLayouts)
{
    const auto picture = [](int width) { return fmt::format(R"(<svg width="{}" height="9" xmlns="http://www.w3.org/2000/svg"/>)", width); };
    const auto layout = [](const char* name) { return fmt::format(R"({{"type": "panel", "name": "{}"}})", name); };
    ship("ui/sample.svg", picture(10));
    ship("ui/sample.json", layout("old"));
    server.serveFile("update/1.0/version.txt", "1.0.1");
    server.serveFile("update/1.0/packages/1.0.0/1.0.1.zip",
                     zipOf({{"ui/sample.svg", picture(20)}, {"ui/sample.json", layout("new")}}));
    start();
    ASSERT_TRUE(formShows());
    // Both are loaded before the update on purpose: a picture or layout kept in memory from here
    // would give width 10 or "old" after the restart too. The picture is asked for as .png and
    // found as .svg.
    EXPECT_EQ(make<Image>("ui/sample.png")->size().width, 10);
    EXPECT_EQ(loadLayout("ui/sample.json")->name(), "old");
    tap("Button_login");
    step(5s);
    ASSERT_TRUE(formShows());
    EXPECT_EQ(make<Image>("ui/sample.png")->size().width, 20);
    EXPECT_EQ(loadLayout("ui/sample.json")->name(), "new");
}

TEST_F(Update, RefusesBrokenAndHostilePackages)
{
    server.serveFile("update/1.0/version.txt", "1.0.1");
    // The first isn't an archive at all. The second holds one path that climbs out of the folder
    // and one ordinary file; the ordinary one must not be installed either, so the package is
    // refused as a whole.
    for (const std::string& package : {std::string("no zip at all"), zipOf({{"../../escaped.txt", "x"}, {"data/a.txt", "y"}})}) {
        server.serveFile("update/1.0/packages/1.0.0/1.0.1.zip", package);
        press();
        EXPECT_TRUE(inCity());
        // The shipped texts must still be there after the refusal, and the staging folder must be
        // gone so that nothing of it meets the next start.
        EXPECT_NE(getStrByID(5488), "");
        EXPECT_FALSE(std::filesystem::exists(target() + ".staging"));
        EXPECT_FALSE(std::filesystem::exists(options.writableFolder + "../escaped.txt"));
        EXPECT_FALSE(std::filesystem::exists(target() + "/data/a.txt"));
        stop();
    }
}

TEST_F(Update, ABrokenOneNeverCutsThePlayerOff)
{
    // This file makes the folder count as an installed 1.0.1, so the broken files below are really
    // tried at the start.
    writeFileSafely(target() + "/installed.txt", "3 1.0.1");
    for (const char* file : {"ui/loginUi.json", "ui/gameLoading.json", "data/lang/Chinese.tab"})
        writeFileSafely(target() + "/" + file, "{");
    // A cut-off file, a host where nobody answers, and a number too large for a double where a
    // text belongs. None of them may keep the client from asking the test server for version.txt,
    // or no later update could repair the installation.
    for (const char* settings : {"{", R"({"updateHost": "http://127.0.0.1:1"})", R"({"updateHost": 1e999})"}) {
        writeFileSafely(target() + "/data/settings.json", settings);
        server.serveFile("update/1.0/version.txt", "1.0.1");
        server.forget();
        press();
        EXPECT_TRUE(inCity()) << settings;
        EXPECT_THAT(server.gets(), testing::Contains(testing::EndsWith("version.txt"))) << settings;
        stop();
    }
}

TEST_F(Update, KeepsTheOldFilesThroughAnInterruption)
{
    namespace fs = std::filesystem;
    // The state after an end between the two renames: the complete old package is set aside, the
    // new one is half there, and the target doesn't exist. The start has to put the old one back
    // and remove both other folders.
    writeFileSafely(target() + ".previous/installed.txt", "3 1.0.1");   // ended while the folders changed places
    writeFileSafely(target() + ".previous/data/lang/Chinese.tab", texts("old"));
    writeFileSafely(target() + ".staging/data/lang/Chinese.tab", texts("half"));
    start();
    EXPECT_EQ(getStrByID(5488), "old");
    EXPECT_EQ(gameUpdater.getCurVersion(), "1.0.1");
    EXPECT_FALSE(fs::exists(target() + ".staging"));
    EXPECT_FALSE(fs::exists(target() + ".previous"));
    game.services.settings->set("curVersion3", "1.0.1");
    game.services.settings->flush();
    stop();

    // The leading number belongs to the build that installed the package, and 4 isn't this one's.
    // The folder is thrown away and the version falls back to 1.0.0, although curVersion3 was just
    // set to 1.0.1.
    writeFileSafely(target() + "/installed.txt", "4 1.0.7");            // of another build
    start();
    EXPECT_NE(getStrByID(5488), "old");
    EXPECT_FALSE(fs::exists(target()));
    EXPECT_EQ(gameUpdater.getCurVersion(), "1.0.0");
    // The setting alone, with no folder behind it, must not count either: believing it would leave
    // out an update whose files are missing.
    game.services.settings->set("curVersion3", "1.0.1");                // lost
    game.services.settings->flush();
    stop();
    start();
    EXPECT_EQ(gameUpdater.getCurVersion(), "1.0.0");
}
