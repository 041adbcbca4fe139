#include "clientTest.h"

#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/union/manage/authority.h"
#include "ui/union/manage/changeJoinState.h"
#include "ui/union/manage/changeUnionAnnounce.h"
#include "ui/union/manage/changeUnionIcon.h"
#include "ui/union/manage/inviteMember.h"
#include "ui/union/manage/manageAlliance.h"
#include "ui/union/manage/memberList.h"
#include "ui/union/manage/transferLeader.h"
#include "ui/union/manage/unionDesc.h"
#include "ui/union/manage/unionLanguage.h"
#include "ui/union/unionInfo.h"
#include "ui/union/unionMain.h"
#include "vq/lang.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using vq::lang::getStrByID;

// Officers and leaders at work, in the alliance that ./run begins with.
class UnionManage : public ClientTest
{
protected:
    // The server's city and the rank are prepared before the login, so the client starts with
    // them. Rank 4, an officer, is the default; tests of what a leader does pass 5.
    void enter(int rank = 4)
    {
        server.city().furnish();
        server.city().everybody().setMember(10001, 700, rank);
        login();
        settle();
        step(1s);
        game.curScene->removeAllModalUI();          // the announcements
    }
    // The record is emptied last, after the screen's own requests have been answered, so a later
    // count of 0 or 1 speaks of the test's taps alone.
    template <class Screen, class... Values> void open(Values... values)
    {
        game.curScene->addUI(make<Screen>(values...));
        step(100ms);
        settle();
        server.forget();
    }
    // Settling comes between two waits: the first lets the tap take effect, the second gives the
    // screen time to change after the answer.
    void act(const std::string& button)
    {
        tap(button);
        step(100ms);
        settle();
        step(300ms);
    }
    // The name must belong to a list on the screen: a widget of another type ends the test with
    // std::bad_cast.
    ListView& rows(const std::string& name) const { return dynamic_cast<ListView&>(*find(name)); }
    // The row that says `text` in its label.
    Node& rowOf(const std::string& list, const std::string& text) const
    {
        // Rows without a Label_name are passed over, and the text must match exactly; the first
        // such row wins.
        for (const auto& row : rows(list).items())
            if (const Node* label = row->find("Label_name"); label && dynamic_cast<const Label&>(*label).text() == text) return *row;
        // A missing name ends the test with that name as the message, instead of a tap on some
        // other row.
        throw std::out_of_range(text);
    }
    void actOn(const std::string& list, const std::string& name, const std::string& button)
    {
        // Taps go to a point on the screen, so the row has to be scrolled into view first.
        rows(list).showItem(static_cast<std::size_t>(rows(list).indexOf(&rowOf(list, name))));
        step(100ms);
        // The button is sought inside the row because its name is the same in each row. Its centre
        // is taken after the scrolling, which moves it.
        tap(rowOf(list, name).get(button).centre());
        step(100ms);
        settle();
        step(300ms);
    }
    bool enabled(const std::string& button) const { return dynamic_cast<Button&>(*find(button)).enabled(); }
    // Counts operations since the record was last emptied; the type alone would not do, as other
    // channels number their types too.
    std::size_t count(int type) const
    {
        const auto all = server.operations();
        return static_cast<std::size_t>(std::ranges::count_if(all, [type](const Record& each) { return each["channel"] == 16 && each["type"] == type; }));
    }
};

TEST_F(UnionManage, OffersWhatTheRankMayDo)
{
    // A plain member gets 2 entries, an officer 7 and the leader 10. The rank is added to the
    // message to tell which round failed.
    for (const auto& [rank, entries] : {std::pair{1, 2}, {4, 7}, {5, 10}}) {
        enter(rank);
        open<UI_manageAlliance>();
        if (rank == 5) look("manageAlliance");
        EXPECT_EQ(rows("ListView_entries").count(), static_cast<std::size_t>(entries)) << rank;
        // Ends this round's session, so that the next enter logs in anew with another rank.
        stop();
    }
    enter();
    // Here the player stays an officer; the rank is only the one whose rights the screen lists.
    for (const auto& [rank, rights] : {std::pair{1, 2}, {4, 13}}) {
        open<UI_authorityDetail>(rank);
        look("authorityDetail" + std::to_string(rank));
        EXPECT_EQ(rows("ListView_entries").count(), static_cast<std::size_t>(rights)) << rank;
    }
}

TEST_F(UnionManage, ChangesTheRankOfLowerMembersOnly)
{
    enter();
    open<UI_memberList>();
    look("memberList");
    EXPECT_TRUE(rowOf("ListView_members", "Wynn").get("Image_new").visible());
    actOn("ListView_members", "Bran", "Button_choose");
    // Bran can be chosen by an officer, but neither his rank nor his membership can be touched.
    EXPECT_FALSE(enabled("Button_rank"));
    EXPECT_FALSE(enabled("Button_expel"));
    game.curScene->removeAllModalUI();
    step(100ms);

    actOn("ListView_members", "Garrick", "Button_choose");
    look("manageFellow");
    act("Button_rank");
    look("memberPromote");
    // An officer of rank 4 cannot raise anyone to his own rank, so that choice is not offered.
    EXPECT_FALSE(shows("Image_choice4"));
    // Garrick already has rank 2, so confirming it must send nothing; rank 3 below is a real
    // change and sends one operation of type 9.
    act("Panel_rank2/Image_choice2");
    act("Button_confirm");
    EXPECT_EQ(count(9), 0u) << "he has this rank";
    act("Panel_rank3/Image_choice3");
    act("Button_confirm");
    EXPECT_EQ(count(9), 1u);
    EXPECT_EQ(player.getAlliance()->getMemberByID(20005)->rank, 3) << "the heart brought the members anew";
}

TEST_F(UnionManage, RenamesForTheItemOrItsPrice)
{
    enter(5);
    open<UI_unionMain>();
    open<UI_manageAlliance>();
    // Entries count from 0, so this is the fifth in the leader's list.
    tap(rows("ListView_entries").item(4)->get("Image_bg").centre());
    step(300ms);
    // Empties the input letter by letter before typing, because typing adds to the name already
    // there. Confirming leads to a second pop-up, whose Button_use sends the operation.
    const auto rename = [this](const char* name) {
        tap("Label_input");
        while (!TextInput::current()->text().empty()) TextInput::current()->erase();
        type(name);
        act("ImageView_confirm");
        act("Button_use");
        return server.lastOperation();
    };
    // Taken before the first renaming, so that the price can be checked as a difference.
    const std::int64_t gold = player.getResource("gold");
    look("unionChangeName");
    server.forget();
    rename("Oaks");
    // Without the item the operation itself names the price, 600, and the same sum must leave the
    // player's stock.
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel":16,"type":7,"name":"Oaks","gold":600})"_json));
    EXPECT_EQ(player.getResource("gold"), gold - 600);
    EXPECT_EQ(player.getAlliance()->getBaseInfo().name, "Oaks");
    // The item has to reach both sides: the heart tells the client, and the next line puts it in
    // the server's own state, a flat list of ids and numbers, so that the two agree.
    sendHeart({{"items", {20354, 1}}});
    server.city().state()["items"].insert(server.city().state()["items"].end(), {20354, 1});
    server.forget();
    rename("Elms");
    // With one item at hand the price in the operation is 0, and the item is used up instead.
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel":16,"type":7,"name":"Elms","gold":0})"_json));
    EXPECT_EQ(player.getItemNum(20354), 0);
    // The main page is opened anew to show that the name comes from the alliance as it is now.
    game.curScene->closeAllUI();
    open<UI_unionMain>();
    EXPECT_THAT(text("Panel_head/Label_name"), HasSubstr("Elms"));
}

TEST_F(UnionManage, SendsTheWayToJoinOnceAndOnlyForTheSameAlliance)
{
    enter();
    // Taps the slider at a share of its width, halfway up: 0.1 is near the left end, 0.9 near the
    // right.
    const auto move = [this](double share) {
        const Node& slider = *find("Slider_state");
        tap(slider.toWorld({slider.size().width * share, slider.size().height / 2}));
        step(100ms);
    };
    open<UI_changeJoinState>();
    look("changeJoinState");
    // There and back again: the slider ends where it began, so closing the page sends nothing.
    move(0.1);
    move(0.9);
    game.curScene->closeAllUI();
    settle();
    EXPECT_EQ(count(11), 0u);
    open<UI_changeJoinState>();
    move(0.1);
    game.curScene->closeAllUI();
    settle();
    // The way to join is sent on closing, not at each move. Note that param 0 leaves joinState at
    // 1, so the two numbers do not run alike.
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel":16,"type":11,"param":0})"_json).Times(1));
    EXPECT_EQ(player.getAlliance()->getBaseInfo().joinState, 1);

    // The slider is not touched here. If the page compared its old position with the new state on
    // closing, it would send the old one back.
    open<UI_changeJoinState>();
    player.getAlliance()->getBaseInfo().joinState = 0;      // by another officer
    game.curScene->closeAllUI();
    settle();
    EXPECT_EQ(count(11), 0u) << "his change was undone";
    player.getAlliance()->getBaseInfo().joinState = 1;

    open<UI_changeJoinState>();
    // With joinState at 1 the right end is a real change, so only the lost alliance can keep it
    // from being sent.
    move(0.9);
    player.getAlliance()->setUnionID(0);            // expelled meanwhile
    game.curScene->closeAllUI();
    settle();
    EXPECT_EQ(count(11), 0u);

    stop();
    enter();
    open<UI_changeJoinState>();
    // Picks the end that differs from the present state, whichever that is, so that a change is
    // surely waiting when the login ends.
    move(player.getAlliance()->getBaseInfo().joinState == 0 ? 0.1 : 0.9);
    server.replyOnce(5, 7, {{"result", 69}});       // the login has timed out
    vq::sendOperation(5, 7);
    settle();
    EXPECT_FALSE(player.isLogined());
    step(1s);
    tap("Button_ok");                               // "Log in again"
    // The scene may be null while the client logs in again, hence the check before its level is
    // read.
    ASSERT_TRUE(stepUntil([] { return game.curScene && game.curScene->mapLevel == Scene::CITY; }));
    // The change made before the login ended must not be sent under the new one.
    EXPECT_EQ(count(11), 0u);
}

TEST_F(UnionManage, CountsWordsAndCutsWhatIsTooMuch)
{
    enter();
    game.curScene->addModalUI(make<UI_changeUnionAnnounce>("", [](const std::string&) {}));
    step(300ms);
    tap("Label_text");
    // Two plain letters count as one word and a half is rounded up: 101 / 2 = 50.5, shown as 51.
    type(std::string(101, 'a'));
    TextInput::current()->close();
    look("changeUnionAnnounce");
    EXPECT_EQ(text("Label_count"), "51/100");
    game.curScene->removeAllModalUI();
    open<UI_unionDesc>();
    tap("Label_text");
    while (!TextInput::current()->text().empty()) TextInput::current()->erase();
    // With the line break, 9 characters and 142 make 151. The label keeps 150, which at two to a
    // word is the full 75.
    type("two\nlines" + std::string(142, 'b'));
    TextInput::current()->close();
    look("unionDesc");
    EXPECT_EQ(text("Label_count"), "75/75");
    EXPECT_EQ(text("Label_text").size(), 150u);
}

TEST_F(UnionManage, PutsTheMarkBackWhenALanguageIsRefused)
{
    // The speech is set before the login; the mark is then expected at language 3.
    speak("3");
    enter();
    open<UI_unionLanguage>();
    look("unionLanguage");
    // Only the first request is refused, so the same tap further down goes through.
    server.replyOnce(16, 61, {{"result", 8}});
    act("Image_language1");
    EXPECT_EQ(text("Label_desc"), getStrByID(114018));
    act("ImageView_btn");
    server.forget();
    // No request for the language that is marked: this shows that the mark went back to 3 after
    // the refusal.
    act("Image_language3");
    EXPECT_EQ(count(61), 0u) << "the marked one";
    act("Image_language1");
    EXPECT_EQ(player.getAlliance()->getUnionLanguage(), 1);
}

TEST_F(UnionManage, DisbandsAfterTwoQuestions)
{
    enter(5);
    open<UI_unionMain>();
    open<UI_manageAlliance>();
    // The tenth and last of the leader's entries, which has to be scrolled to before it can be
    // tapped.
    rows("ListView_entries").showItem(9);
    step(100ms);
    tap(rows("ListView_entries").item(9)->get("Image_bg").centre());
    step(300ms);
    look("disbandUnion");
    act("Button_leave");
    act("Button_ok");
    // Turning back at the second question must send nothing; only two times Button_ok disbands.
    act("Button_cancel");
    EXPECT_EQ(count(5), 0u);
    act("Button_leave");
    act("Button_ok");
    act("Button_ok");
    EXPECT_EQ(count(5), 1u);
    // The pages of the lost alliance must all close, leaving one pop-up over the city.
    EXPECT_EQ(player.getAlliance()->getUnionID(), 0);
    EXPECT_EQ(game.curScene->countUI(UI::Type::normal), 0);
    EXPECT_EQ(game.curScene->countUI(UI::Type::modal), 1);
    game.curScene->removeAllModalUI();
    step(300ms);
    // Without an alliance the same button leads to the list of alliances to join.
    act("Button_union");
    EXPECT_TRUE(shows("ListView_unions"));
}

TEST_F(UnionManage, AnswersApplicantsAndInvitesWhomItFound)
{
    enter();
    open<UI_unionInviteMember>();
    // The search is done before turning to the applicants, so that its result must outlast the
    // visit to the other tab.
    tap("Label_search");
    type("Osric");
    act("Button_search");
    act("Button_tab2");
    look("applicants");
    // An assertion, as the steps below need these rows.
    ASSERT_EQ(rows("ListView_page2").count(), 3u);
    server.forget();
    actOn("ListView_page2", "Corin", "Button_yes");
    actOn("ListView_page2", "Sigrun", "Button_no");
    // Type 3 takes Corin in and type 33 turns Sigrun away. Other requests may go out between them,
    // so the record is only searched for these two.
    EXPECT_THAT(server.operations(), testing::IsSupersetOf({R"({"channel":16,"type":3,"id":"30009"})"_json, R"({"channel":16,"type":33,"id":"30012"})"_json}));
    ASSERT_EQ(rows("ListView_page2").count(), 1u);
    // Of three applicants one is left, both in the list and in the number the home page shows.
    EXPECT_EQ(player.getAlliance()->getUnionHomePageInfo().applicant, 1);
    EXPECT_TRUE(player.getAlliance()->getMemberByID(30009));
    act("Button_tab1");
    look("recruit");
    act("Button_yes");
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel":16,"type":17,"id":"30001"})"_json));
    // Whoever has been invited cannot be invited a second time from the same result.
    EXPECT_FALSE(enabled("Button_yes"));
}

TEST_F(UnionManage, HandsTheLeadershipOver)
{
    enter(5);
    open<UI_transferLeader>();
    look("transferLeader");
    actOn("ListView_members", "Bran", "Button_choose");
    // Two questions here as well, answered one after the other.
    act("Button_ok");
    act("Button_ok");
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel":16,"type":8,"id":"20002"})"_json));
    // The old leader falls to the lowest rank, not to officer.
    EXPECT_EQ(player.getAlliance()->getMyUnionInfo()->rank, 1);
}

TEST_F(UnionManage, ChangesTheEmblemForDiamonds)
{
    enter(5);
    open<UI_unionMain>();
    open<UI_changeUnionIcon>();
    look("unionIconNow");
    // Picks and confirms an icon in the picker; nothing is sent until Button_change is tapped on
    // the page itself.
    const auto pick = [this](const char* icon) {
        act("Image_current");
        look("unionIconPicker");
        act(icon);
        act("Button_confirm");
    };
    pick("Image_icon5");
    // The second choice replaces the first while both are still only proposals.
    pick("Image_icon7");
    look("unionIconNew");
    EXPECT_EQ(text("Button_browse"), getStrByID(1188));
    act("Button_browse");
    EXPECT_EQ(count(14), 0u) << "the old one was kept";

    const std::int64_t gold = player.getResource("gold");
    open<UI_changeUnionIcon>();
    pick("Image_icon7");
    act("Button_change");
    // The icon travels as text, "7", but is kept as the number 7.
    EXPECT_THAT(server.operations(), testing::Contains(R"({"channel":16,"type":14,"msg":"7"})"_json));
    EXPECT_EQ(player.getResource("gold"), gold - 100);
    EXPECT_EQ(player.getAlliance()->getBaseInfo().icon, 7);
    // Once the emblem shown is the alliance's own there is nothing to change, so the button goes.
    EXPECT_FALSE(shows("Button_change"));
}

TEST_F(UnionManage, LettersStartWhereTheirReadersStand)
{
    enter();
    // Returns whom the letter is addressed to and goes back, so that the page below can be used
    // again.
    const auto addressAfter = [this](const std::string& button) {
        act(button);
        const std::string address = text("Label_address");
        tap("ImageView_back");
        step(300ms);
        return address;
    };
    open<UI_unionMain>();
    EXPECT_EQ(addressAfter("Button_mail"), getStrByID(1815)) << "to all members";
    open<UI_unionInfo>(700);
    EXPECT_EQ(addressAfter("Button_mail"), "Rowena");
    act("Button_members");
    // From another view of the alliance, choosing a member opens the letter at once; from the
    // member list below, it first opens a page with its own mail button.
    actOn("ListView_members", "Garrick", "Button_choose");
    EXPECT_EQ(text("Label_address"), "Garrick");
    game.curScene->closeAllUI();
    open<UI_memberList>();
    actOn("ListView_members", "Bran", "Button_choose");
    EXPECT_EQ(addressAfter("Button_mail"), "Bran");
}
