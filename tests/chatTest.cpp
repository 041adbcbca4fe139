/*
 * Covers the chat from the poll that fetches lines to the screens that show them, with
 * translation, masked words, notices and friends. A shared fixture sets the language, logs in, and
 * feeds lines by answering one poll with them. On top of it one group of tests checks the stored
 * state and the messages sent without any screen, and another taps through the chat pages. Lines
 * written by the player appear at once and are withdrawn if the server refuses them, so several
 * tests look both before and after settle(). The translation service is played by a local server
 * as well, whose replies must be in place before the lines are fetched.
 */
#include "clientTest.h"

#include "config.h"
#include "dataMgr/chatRoom.h"
#include "dataMgr/friendMgr.h"
#include "dataMgr/researchMgr.h"
#include "dataMgr/serverMgr.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "player.h"
#include "scene/scene.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"
#include "vq/shieldword.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"
#include "vq/translate.h"

#include <thread>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;
using vq::lang::getStrByID;

namespace {

// The numbers by which a line tells its language. The fixture sets the player's own to 3, so lines
// marked 1 are the foreign ones.
constexpr int chinese = 1, english = 3;

// A line as the server tells it.
Record line(int type, std::int64_t sender, const std::string& text, std::int64_t time, int language = english)
{
    // Everything goes by position. A test changes single places afterwards: 4 is the alliance, 11
    // the title and 12 the kingdom of the sender, and the language comes last.
    return {type, sender, "Lord" + std::to_string(sender), "1002", "", "", 0, text, 0, false, time, "", 1, language};
}

// What a reader would see: the translation if there is one, otherwise the original, and an empty
// string for no line at all.
std::string textOf(const ChatLine& chat)
{
    return !chat ? "" : chat->translate.empty() ? chat->text : chat->translate;
}

// The same helpers for two kinds of fixture, one without screens and one with them. Since the base
// depends on the template argument, its members have to be reached through this.
template <class Fixture> class ChatTest : public Fixture
{
protected:
    void login(const Record& fields = Record::object()) override
    {
        // Set before the login, so that the language is settled when the first lines arrive.
        this->speak("3");
        Fixture::login(fields);
    }
    void fetch(const std::vector<Record>& lines, const std::vector<Record>& others = {})
    {
        // The lines answer the next poll and no later one. Polls come five seconds after the last
        // answer, so six seconds are enough for one of them.
        this->server.replyOnce(17, 1, {{"result", 0}, {"msg", lines}, {"msg1", others}});
        this->step(6s);
    }
    std::vector<std::string> box(ChatRoom::Channel channel, std::int64_t partner = 0)
    {
        std::vector<std::string> texts;
        for (const ChatLine& chat : player.chatRoom->getChatInfos(channel, partner)) texts.push_back(textOf(chat));
        return texts;
    }
};

}  // namespace

class ChatState : public ChatTest<StateTest>, protected vq::MsgHandler
{
protected:
    std::vector<std::string> heard;
    // Called by the tests that compare messages. Each is noted as type, partner and visible text,
    // in the order of arrival.
    void hear()
    {
        listen<MSG::CHATINFO_NEW>([this](const ChatNews& news) {
            heard.push_back(fmt::format("{} {} {}", news.type, news.id, textOf(news.chat)));
        });
    }
    std::ptrdiff_t polls() const
    {
        // A post counts if the poll is its one operation. A poll that travels together with other
        // requests would not be found, which is why the timing test clears the regular ones.
        const Record poll = Record::array({{{"channel", 17}, {"type", 1}}});
        return std::ranges::count_if(server.posts(), [&](const auto& post) {
            return post.fields.contains("operation") && vq::parseRecord(post.fields.at("operation")) == poll;
        });
    }
};

TEST_F(ChatState, AsksForLinesFiveSecondsAfterTheLastAnswer)
{
    login();
    server.forget();
    server.regular.clear();                         // so that it waits with the others
    step(4s);
    EXPECT_EQ(polls(), 0);
    server.hold();
    // 80 steps of 100 ms make 8 seconds, longer than the usual pause of five, so a second poll
    // would show if an unanswered one did not block it.
    for (int i = 0; i < 80; ++i) {
        step(100ms);
        std::this_thread::sleep_for(1ms);                   // the server runs in real time
    }
    EXPECT_EQ(polls(), 1) << "no other while one is on its way";
    // The five seconds start with the answer: after 4 there is still one poll, after 6 there are
    // two.
    server.release();
    step(4s);
    EXPECT_EQ(polls(), 1);
    step(2s);
    EXPECT_EQ(polls(), 2);
}

TEST_F(ChatState, ListsLinesByTimeAndWaitsForATranslation)
{
    // A server of its own plays the translator. Its record then holds translations alone, and it
    // can be held back while the game's server goes on answering.
    GameServer service;
    login();
    hear();
    config.translation = {service.url() + "translate", "1", "key"};
    service.serveFile("translate", R"({"trans_result": [{"src": "x", "dst": "\u00dcber the hills"}]})");
    // Times 120 and 100 in one list and 110 in the other: the messages must come in the order 100,
    // 110, 120. The earliest line needs a translation, and the later ones wait for it.
    fetch({line(4, 20003, "allies", 120), line(1, 20001, "翻山", 100, chinese)}, {line(5, 20002, "to you", 110)});
    EXPECT_THAT(heard, ElementsAre("1 0 Über the hills", "3 20002 to you", "2 0 allies"));
    EXPECT_THAT(service.gets(), ElementsAre("translate"));
    EXPECT_EQ(textOf(player.chatRoom->getLastChatInfo()), "allies");
    EXPECT_EQ(textOf(player.chatRoom->getPenultChatInfo()), "to you");

    heard.clear();
    // An error from the service is no reason to lose the line, which then appears in its original
    // language.
    service.serveFile("translate", R"({"error_code": "52003"})");
    fetch({line(1, 20001, "山", 130, chinese), line(6, 0, "Feast", 131)});
    service.hold();
    // The service is held and the wait cut to 0.2 seconds, so the line appears untranslated after
    // the timeout, and the player's own line stays behind it.
    config.translation.timeout = 0.2;
    fetch({line(1, 20001, "河", 140, chinese), line(1, player.getID(), "mine", 141, chinese)});
    EXPECT_THAT(heard, ElementsAre("1 0 山", "6 0 Feast", "1 0 河", "1 0 mine")) << "as they came";
    EXPECT_EQ(textOf(player.chatRoom->getPenultChatInfo()), "河") << "a notice is none of the newest lines";
}

TEST_F(ChatState, ATranslationAfterTheLogoutIsDropped)
{
    GameServer service;
    login();
    config.translation = {service.url() + "translate", "1", "key"};
    service.serveFile("translate", R"({"trans_result": [{"dst": "late"}]})");
    // The first line needs no translation and is announced while the second is still with the
    // translator. Its listener resets the player, and the late answer must not reach the new,
    // empty chat room.
    listen<MSG::CHATINFO_NEW>([] { player.init(); });       // a logout while the second line still waits
    fetch({line(1, 20001, "first", 100), line(1, 20001, "二", 101, chinese)});
    EXPECT_THAT(box(ChatRoom::AREA), IsEmpty());
    EXPECT_EQ(player.chatRoom->getLastChatInfo(), nullptr);
}

TEST_F(ChatState, SignsWhatItSendsToTheTranslator)
{
    login();
    config.translation = {"http://127.0.0.1/", "12345678901234567", "abcdefghij0123456789"};
    // The salt is passed in, which makes the signature repeatable. Characters with a meaning in a
    // query are escaped, so & and = inside the text cannot split it.
    EXPECT_EQ(vq::translate::signedQuery("a&b=%+", "en", 5),
              "q=a%26b%3D%25%2B&from=auto&to=en&appid=12345678901234567&salt=5&sign=039d9e5de42098e8ee660733d6ffb0ea");
    // A space becomes %20 and not a plus sign.
    EXPECT_TRUE(vq::translate::signedQuery("a b#", "en", 5).starts_with("q=a%20b%23&"));
}

TEST_F(ChatState, MasksListedWords)
{
    // Listed with both kinds of line ends, and with words made of stars or holding an &, which
    // have to be taken literally.
    ship("data/words.txt", "bad\r\nbadger\r\n***\nx&y\n王八\n");
    login();
    // The longest listed word wins, so "badger" gets six stars instead of three and a rest.
    // Capitals count as different. Stars stand for bytes: two Chinese characters of three bytes
    // each give six. Emoji and broken bytes pass unchanged.
    for (const auto& [text, masked] : {std::pair("a badger, BAD", "a ******, BAD"), {"bad bad badbad", "*** *** ******"}, {"** x y", "** x y"},
                                       {"x&y", "***"}, {"老王八", "老******"}, {"\U0001F600 bad \xff", "\U0001F600 *** \xff"}, {"", ""}})
        EXPECT_EQ(vq::shieldword::shield(text), masked);

    server.forget();
    // The line is masked before it is stored and sent, so the player sees the same text as the
    // others.
    player.chatRoom->sendChat("a badger, BAD", ChatRoom::AREA);
    EXPECT_THAT(box(ChatRoom::AREA), ElementsAre("a ******, BAD")) << "at once";
    settle();
    EXPECT_EQ(server.lastOperation(), R"({"channel":17,"type":2,"msg":"a ******, BAD","from":3})"_json);
    player.chatRoom->sendChat("hi", ChatRoom::PRIVATE, 20002);
    settle();
    // A private line goes out as type 6 with the partner's number, where an area line is type 2
    // without one.
    EXPECT_EQ(server.lastOperation(), R"({"channel":17,"type":6,"msg":"hi","from":3,"id":20002})"_json);
    EXPECT_THAT(box(ChatRoom::PRIVATE, 20002), ElementsAre("hi"));
}

TEST_F(ChatState, ARefusedLineIsWithdrawn)
{
    login();
    player.chatRoom->sendChat("one", ChatRoom::AREA);
    settle();
    int withdrawn = 0;
    listen<MSG::CHATINFO_NEW>([&](const ChatNews& news) { withdrawn += news.withdrawn; });
    // The alliance's line goes out as type 5, and the refusal is kept for it.
    server.replyOnce(17, 5, {{"result", 12}});
    player.chatRoom->sendChat("two", ChatRoom::ALLIANCE);
    // Shown before the server has answered. The refusal then removes it from its box, brings the
    // earlier line back as the latest and tells the listeners once.
    EXPECT_EQ(textOf(player.chatRoom->getLastChatInfo()), "two");
    settle();
    EXPECT_THAT(box(ChatRoom::ALLIANCE), IsEmpty());
    EXPECT_EQ(textOf(player.chatRoom->getLastChatInfo()), "one");
    EXPECT_EQ(withdrawn, 1);
}

TEST_F(ChatState, NoticesAreShownOnceAndTheOldestGo)
{
    login();
    ChatRoom& room = *player.chatRoom;
    // Adds numbered notices through one poll, with the number as both text and time.
    const auto add = [&](int first, int last) {
        std::vector<Record> notices;
        for (int i = first; i <= last; ++i) notices.push_back(line(6, 0, std::to_string(i), i));
        fetch(notices);
    };
    add(1, 2);
    EXPECT_EQ(textOf(room.curShowNotice()), "1");
    EXPECT_EQ(textOf(room.nextShowNotice()), "2");
    // Now there are 51 notices and room for 50, so the first is dropped. The place of the one on
    // show must not shift: it is still "2".
    add(3, 51);
    EXPECT_EQ(textOf(room.curShowNotice()), "2");
    // Moves on until there is no next notice; after that a new one has to become the current one
    // by itself.
    while (room.nextShowNotice()) {}
    add(52, 52);
    EXPECT_EQ(textOf(room.curShowNotice()), "52");
    EXPECT_EQ(room.getChatInfos(ChatRoom::NOTICES).size(), 50u);
}

TEST_F(ChatState, WhatOnlyAReplyBringsComesWithTheLines)
{
    login();
    constexpr std::int64_t research = 11101;
    std::int64_t seconds = 0;
    // The reply tells how long the research takes, so the test does not depend on the number in
    // the tables.
    vq::sendOperation(8, 1, {{"sid", research}}, [&](const Record& reply) { seconds = vq::num(reply, "cd"); });
    settle();
    ASSERT_GT(seconds, 0);
    // Waits for the end of the research and for one more poll after it. The level is kept under
    // the number without its last two digits, 11101 / 100 = 111.
    step(Seconds(static_cast<double>(seconds) + 6));
    EXPECT_EQ(player.researchMgr->getResearchLv(research / 100), 1);
}

TEST_F(ChatState, FriendListsFollowTheServer)
{
    const auto row = [](std::int64_t id, bool online = true) { return Record{id, "F" + std::to_string(id), "1002", "", online, 100}; };
    login({{"friend", {row(1), row(2, false)}}, {"fRecvInvites", {row(3), row(4)}}, {"fSentInvites", {row(5)}}});
    FriendMgr& friends = *player.friendMgr;
    // The lists as numbers, with those who are offline made negative, so that order and presence
    // are checked together.
    const auto ids = [&](FriendMgr::List list) {
        std::vector<std::int64_t> result;
        for (const FriendInfo& info : friends.getFriends(list)) result.push_back(info.onlineFlag ? info.id : -info.id);
        return result;
    };
    server.forget();
    friends.acceptInvite(3);
    // The second acceptance comes before the first is answered and must not send another request.
    friends.acceptInvite(3);
    friends.refuseInvite(4);
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":18,"type":3,"id":3})"_json, R"({"channel":18,"type":4,"id":4})"_json));
    EXPECT_THAT(ids(FriendMgr::FRIENDS), ElementsAre(1, -2, 3));
    EXPECT_THAT(ids(FriendMgr::RECEIVED), IsEmpty());

    // Seven lists of changes. Lord 1 goes offline and moves to the end, 6 is added behind him, 3
    // is already known and not doubled, and 2 is removed. 7 is a new invitation received and 9 a
    // new one sent, while 5 disappears from those sent. 8 is in no list and changes nothing.
    server.replyOnce(18, 1, {{"result", 0}, {"friend", {{1}, {row(6), row(3)}, {2}, {row(7)}, {8}, {row(9)}, {5}}}});
    friends.friendSync();
    settle();
    EXPECT_THAT(ids(FriendMgr::FRIENDS), ElementsAre(3, -1, 6));
    EXPECT_THAT(ids(FriendMgr::RECEIVED), ElementsAre(7));
    EXPECT_THAT(ids(FriendMgr::SENT), ElementsAre(9));

    // A refused deletion hands the server's result to the caller and leaves the list whole.
    server.replyOnce(18, 5, {{"result", 7}});
    std::int64_t answer = 0;
    friends.sendDelete(3, [&](std::int64_t result) { answer = result; });
    settle();
    EXPECT_EQ(answer, 7);
    EXPECT_EQ(ids(FriendMgr::FRIENDS).size(), 3u);
}

// --- the screens

class ChatScreens : public ChatTest<ClientTest>
{
protected:
    // Logs in and opens the room from the chat panel; the 300 ms let the page come in.
    void open(const Record& fields = Record::object())
    {
        login(fields);
        tap("Panel_chat");
        step(300ms);
    }
    ListView& lines() const { return dynamic_cast<ListView&>(*find("ListView_chat")); }
    void write(const std::string& words)
    {
        tap("Label_input");
        type(words);
    }
    // The names as they are shown, from top to bottom. Rows without a name label are left out, so
    // the places differ from those of the list itself.
    std::vector<std::string> names(const char* list) const
    {
        std::vector<std::string> result;
        for (const Ref<Node>& row : dynamic_cast<ListView&>(*find(list)).items())
            if (const auto* name = row->find<Label>("Label_name")) result.push_back(name->text());
        return result;
    }
};

// The one in the middle is offline, so a list that puts those online first must change this order.
static const Record threeFriends = {{20001, "Ann", "1002", "", true, 0}, {20002, "Bors-the-Unready", "1003", "Riders of the Dawn", false, 0},
                                    {20003, "Cai", "1004", "", true, 0}};

TEST_F(ChatScreens, OneWritesAndReads)
{
    open();
    Record stranger = line(1, 20001, "Whoever wants to join the hunt for the golem meets at the old bridge north of the castle at nine, with all "
                                     "his cavalry, two marches at least and no excuses this time, please", 100);
    stranger[4] = "Riders of the Dawn";
    stranger[8] = 4;
    stranger[11] = "King";
    stranger[12] = 2;
    fetch({stranger, line(1, 20002, "See you there", 105), line(4, 20002, "Only for allies", 106)});
    const std::string kingdom = player.serverMgr->getServerBySid(2)->name;
    // The third line is for the alliance and does not belong on the area's page.
    ASSERT_EQ(lines().count(), 2u);
    EXPECT_EQ(lines().item(0)->get<Label>("Label_name").text(), "[" + kingdom + "][King][Riders of the Dawn]Lord20001");
    EXPECT_GT(lines().item(0)->size().height, lines().item(1)->size().height) << "it grows with its text";

    // Sent with nothing written: no line may come of it, which the count of three below confirms.
    tap("Button_send");
    write(std::string(70, 'a'));
    tap("Button_send");
    step(500ms);
    ASSERT_EQ(lines().count(), 3u) << "nothing was sent but the text";
    // 70 letters are cut to 64. Wide characters count double, so 32 of the 40 remain, and at three
    // bytes each that is 96 bytes.
    EXPECT_EQ(text("Panel_own/Label_text"), std::string(64, 'a'));
    std::string wide;
    for (int i = 0; i < 40; ++i) wide += "王";
    write(wide);
    look("areaChat");
    tap("Button_send");
    EXPECT_EQ(text("Panel_own/Label_text"), wide.substr(0, 32 * 3));
    step(500ms);
    server.replyOnce(17, 2, {{"result", 11}});
    write("refused");
    tap("Button_send");
    settle();
    // The two lines read and the two sent. The refused one was shown and has been taken away
    // again.
    EXPECT_EQ(lines().count(), 4u);
    tap("ImageView_btn");                                   // of the reason
    step(1s);

    // The heartbeat tells the client that the player may not speak. From then on a line is stopped
    // before any request, and the text stays in the input.
    sendHeart({{"speak", 1}});
    tap("Button_ok");
    step(1s);
    write("let me speak");
    server.forget();
    tap("Button_send");
    EXPECT_EQ(text("Label_desc"), getStrByID(10604));
    settle();
    EXPECT_THAT(server.operations(), IsEmpty());
    EXPECT_EQ(text("Label_input"), "let me speak");
}

TEST_F(ChatScreens, ATranslatedLineShowsItsOriginalOnATap)
{
    open();
    config.translation = {server.url() + "translate", "1", "key"};
    server.serveFile("translate", R"({"trans_result": [{"dst": "Welcome"}]})");
    fetch({line(1, 20001, "欢迎", 100, chinese)});
    EXPECT_EQ(text("Label_text"), "Welcome");
    // The label offers the other version: 12505 stands beside a translation and 12504 beside the
    // original.
    EXPECT_EQ(text("Label_translate"), getStrByID(12505));
    look("translated");
    tap("Button_translate");
    EXPECT_EQ(text("Label_text"), "欢迎");
    EXPECT_EQ(text("Label_translate"), getStrByID(12504));
    step(1s);
    tap("Button_translate");
    EXPECT_EQ(text("Label_text"), "Welcome");

    // The text cannot show here which version is on display, so the label is checked instead; it
    // has to change although the text does not.
    fetch({line(1, 20001, "Welcome", 101, chinese)});       // the same in both languages
    for (const int next : {12504, 12505}) {
        tap("Button_translate");
        EXPECT_EQ(text("Label_translate"), getStrByID(next));
        step(1s);
    }
}

TEST_F(ChatScreens, AReaderOfOldLinesIsNotDisturbed)
{
    open();
    std::vector<Record> many;
    for (int i = 1; i <= 50; ++i) many.push_back(line(1, 20001, "Line " + std::to_string(i), i));
    // Fifty lines fill the box completely, so each further line pushes out the oldest.
    fetch(many);
    EXPECT_EQ(lines().offset().y, 0) << "at the newest line";
    lines().setOffset({0, -100});
    const auto placeOf = [this](std::size_t row) { return lines().item(row)->toWorld({0, 0}).y; };
    // The place of a row on the screen, not in the list: it has to stay the same when a line is
    // added at the end and the list grows.
    const double before = placeOf(40);
    fetch({line(1, 20001, "Line 51", 51)});
    EXPECT_NEAR(placeOf(40), before, 0.01);
    EXPECT_EQ(box(ChatRoom::AREA).size(), 50u);
    EXPECT_EQ(box(ChatRoom::AREA).front(), "Line 2");
    lines().scrollToTop();
    step(100ms);
    tap(lines().item(0)->get("Image_text").centre());
    EXPECT_FALSE(shows("Button_profile")) << "the first line is out of the box";
    tap(lines().item(1)->get("Image_text").centre());
    EXPECT_TRUE(shows("Button_profile"));
    look("lineOperations");
    // A tap in the corner closes the menu.
    tap(Vec{5, 5});
    // Back at the newest line nobody is disturbed, so with the next line the list sheds its old
    // rows and has 50 again.
    lines().setOffset({0, 0});
    fetch({line(1, 20001, "Line 52", 52)});
    step(1s);
    EXPECT_EQ(lines().items().size(), 50u) << "what the room has forgotten goes";
    EXPECT_EQ(lines().offset().y, 0);
}

TEST_F(ChatScreens, FriendsAreListedWithThoseOnlineFirst)
{
    open({{"friend", threeFriends}, {"fRecvInvites", {{20005, "Edda", "1005", "", true, 1'700'000'000}, {20006, "Frode", "1006", "", true, 0}}}});
    // The two invitations received, which wait for an answer.
    EXPECT_EQ(text("Button_friends/Label_badge"), "2");
    tap("Button_friends");
    step(500ms);
    tap(Vec{game.visibleSize.width - 20, 400});              // beside the friends: they go
    step(500ms);
    // The panel has slid out on the left, but its nodes are still there to be found.
    EXPECT_LT(find("ListView_friends")->centre().x, 0);
    tap("Button_friends");
    step(500ms);
    // Unfolds the friends; before that the list has its fixed rows alone.
    tap("Panel_list");
    step(200ms);
    look("friends");
    EXPECT_EQ(text("Label_count"), "(2/3)");
    const std::string bors = "[Riders of the Dawn]Bors-the-Unready", add = getStrByID(3609), wait = getStrByID(3610);
    // Online friends come first, then the one who is offline, and last the rows for searching and
    // for invitations.
    EXPECT_THAT(names("ListView_friends"), ElementsAre("Ann", "Cai", bors, add, wait));
    const auto changes = R"([[20001],[],[],[],[],[],[]])"_json;
    server.replyOnce(18, 1, {{"result", 0}, {"friend", changes}});
    // Nobody calls friendSync() here: while the list is open it asks for changes itself. Ann has
    // gone offline, so she moves behind Bors and the count falls from 2 to 1.
    step(11s);
    EXPECT_THAT(names("ListView_friends"), ElementsAre("Cai", bors, "Ann", add, wait));
    EXPECT_EQ(text("Label_count"), "(1/3)");

    // Ann after her move to the end. A drag of 40 to the left uncovers the button that deletes
    // her.
    const Vec row = find("Panel_friend")->centre();         // the last one
    app->touch(0, TouchPhase::began, row);
    app->touch(0, TouchPhase::moved, row + Vec{-40, 0});
    app->touch(0, TouchPhase::ended, row + Vec{-40, 0});
    step(100ms);
    look("swiped");
    server.replyOnce(18, 5, {{"result", 7}});
    tap("Button_delete");
    EXPECT_EQ(text("Label_title"), getStrByID(3631));
    settle();
    tap("ImageView_btn");                                   // of the reason
    step(1s);
    EXPECT_EQ(text("Label_desc"), vq::format(getStrByID(123602), "Ann"));
    tap("Button_tab1");
    EXPECT_EQ(text("Label_title"), getStrByID(3630)) << "the way back";
}

TEST_F(ChatScreens, InvitationsAreAnsweredOnce)
{
    open({{"fRecvInvites", {{20005, "Edda", "1005", "", true, 1'700'000'000}, {20006, "Frode-Greybeards", "1006", "Riders of the Dawn", true, 0}}},
          {"fSentInvites", {{20007, "Gerd-Greybearded", "1007", "Riders of the Dawn", true, 0}}}});
    tap("Button_friends");
    step(500ms);
    // With the friends folded, row 0 is their heading, row 1 leads to the search and row 2 to the
    // invitations.
    tap(dynamic_cast<ListView&>(*find("ListView_friends")).item(2)->centre());
    step(500ms);
    look("invitations");
    // A name that is too long for its row beside the buttons is cut and closed with text 5536. The
    // invitation sent has more room and stays whole.
    EXPECT_THAT(names("ListView_invites"), ElementsAre("Edda", "[Riders of the D" + getStrByID(5536), "[Riders of the Dawn]Gerd-Greybearded"));
    server.forget();
    // The place is kept from before the first tap, so the second hits the same spot even if the
    // rows have moved up. It must not accept the next invitation by mistake.
    const Vec accept = dynamic_cast<ListView&>(*find("ListView_invites")).item(1)->get("Button_accept").centre();
    tap(accept);
    tap(accept);
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":18,"type":3,"id":20005})"_json));
    EXPECT_EQ(player.friendMgr->getFriends().size(), 1u);
    EXPECT_EQ(text("Button_friends/Label_badge"), "1");
    // One invitation received and the one sent are left.
    EXPECT_EQ(names("ListView_invites").size(), 2u);
}

TEST_F(ChatScreens, AnInvitationIsAnsweredWhateverIsOpen)
{
    open({{"friend", threeFriends}});
    tap("Button_friends");
    step(500ms);
    tap(dynamic_cast<ListView&>(*find("ListView_friends")).item(1)->centre());
    step(500ms);
    look("search");
    EXPECT_FALSE(dynamic_cast<Button&>(*find("Button_invite")).enabled());
    // Nobody can invite himself. The notice comes up, and the name stays in the input to be
    // corrected.
    write(player.getName());
    tap("Button_invite");
    EXPECT_EQ(text("Label_desc"), getStrByID(3617));
    tap("Button_ok");
    EXPECT_EQ(text("Label_input"), player.getName());

    fetch({line(1, 20009, "Hello", 100)});
    tap("Button_tab1");
    tap("Image_text");
    // The answer itself carries the new list of invitations sent, from which the last check gets
    // its single entry.
    server.replyOnce(18, 2, R"({"result":0,"fSentInvites":[[20009,"Lord20009","1002","",true,100]]})"_json);
    tap("Button_friend");
    EXPECT_FALSE(shows("Label_desc")) << "not before the answer";
    settle();
    EXPECT_EQ(text("Label_desc"), getStrByID(3620));
    tap("Button_ok");
    step(500ms);
    EXPECT_FALSE(shows("Label_desc")) << "told once";
    EXPECT_EQ(player.friendMgr->getFriends(FriendMgr::SENT).size(), 1u);
}

TEST_F(ChatScreens, TheRoomOpensWhereItWasLeft)
{
    // Closes the room and enters it again as the player would, to see which page it returns to.
    const auto reopen = [this] {
        tap("Button_close");
        tap("Panel_chat");
        step(500ms);
    };
    open({{"friend", threeFriends}});
    tap("Button_tab2");
    EXPECT_EQ(text("Label_desc"), getStrByID(5237)) << "he has no alliance";
    tap("Button_cancel");
    EXPECT_EQ(text("Label_title"), getStrByID(3630));

    // Both sides have to know of the alliance: the city's state answers the questions about it,
    // and the heartbeat tells the client that he has joined.
    server.city().state()["league"] = 700;
    sendHeart({{"leagueId", 700}});
    tap("Button_tab2");
    // The alliance's name comes with a reply, so it can be read after settle() and not right after
    // the tap.
    settle();
    EXPECT_EQ(text("Label_title"), "Iron Oaks") << "once it is known";
    reopen();
    EXPECT_TRUE(find("Image_title") && dynamic_cast<Image&>(*find("Image_title")).path().starts_with("ui/unionIcon/"));
    tap("Button_friends");
    step(500ms);
    tap("Button_tab1");
    EXPECT_EQ(text("Label_title"), getStrByID(3630)) << "the tabs work beside the friends, too";
    step(500ms);
    tap("Button_tab2");
    tap("Button_friends");
    step(500ms);
    tap("Panel_list");
    step(200ms);
    tap("Panel_friend");
    step(500ms);
    EXPECT_EQ(text("Label_title"), "[Riders of the Dawn]Bors-the-Unready");
    reopen();
    EXPECT_EQ(text("Label_title"), "[Riders of the Dawn]Bors-the-Unready") << "a private page entered from the alliance chat";
    // Choosing a tab replaces the private page as the one that is remembered.
    tap("Button_tab1");
    reopen();
    EXPECT_EQ(text("Label_title"), getStrByID(3630));
}

TEST_F(ChatScreens, TheStandInLordsTalkInTheirLanguages)
{
    server.city().furnish();
    // The shipped settings are kept except for the translator, which now points to the local
    // server. They are written before the login, so that the session starts with them.
    Record settings = vq::parseRecord(readWholeFile(folder.file("res/data/settings.json")).value());
    settings["translation"] = {{"url", server.url() + "translate"}, {"account", 12345678901234567}, {"key", "abcdefghij0123456789"}};
    ship("data/settings.json", settings.dump());
    login();
    // Windows that come up after the login would cover the ticker and catch the tap on the chat.
    game.curScene->removeAllModalUI();
    step(6s);
    look("ticker");
    tap("Panel_chat");
    step(500ms);
    look("talk");
    EXPECT_THAT(box(ChatRoom::AREA), testing::Contains("North of the throne, bring cavalry!"));
    tap("Button_tab2");
    step(500ms);
    look("allianceTalk");
    EXPECT_THAT(box(ChatRoom::ALLIANCE), testing::Contains("My castle has grown. Thank you all for your help!"));
    player.chatRoom->sendChat("Wood?", ChatRoom::PRIVATE, 20001);
    // Time for two polls. The box then holds the question and the answer.
    step(12s);
    EXPECT_EQ(box(ChatRoom::PRIVATE, 20001).size(), 2u) << "she answers";
}
