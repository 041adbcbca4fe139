/*
 * Checks the mail boxes against scripted answers: how pages are loaded and merged, how mail moves
 * between a box and the saved ones, and what reading, deleting and writing send. reply() sets the
 * letters of the next answer, a press or a call to the mail centre asks for them, and ids() then
 * shows the order in a box. The unread counts come with the login or a heart and are kept up by
 * the client in between.
 */
#include "mailTest.h"

#include "scene/scene.h"
#include "ui/mail/writeMail.h"

TEST_F(MailTest, ABoxComesByThePageAndItsUnreadMailStandsOnTop)
{
    login({{"not_Read", {0, 2, 1, 0}}});
    server.forget();
    reply(5, {letter(90, 10), letter(88, 11)}, false);
    open();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":10,"type":5,"id":0,"mailtype":1})"_json));
    reply(5, {letter(85, 10), letter(80, 11)});
    // The next page is asked for from 88, the lowest id so far.
    pressIn(2, "Button_more");
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":5,"id":88,"mailtype":1})"_json);
    // The letters made with 10 are unread and stand above those made with 11, newest first in both
    // groups. So 85 from the second page goes above 88 from the first.
    EXPECT_THAT(ids(2), ElementsAre(90, 85, 88, 80));
    EXPECT_EQ(rows().count(), 4u);                              // and no way to more
    look("mailList");

    server.forget();
    // The answers are held back, so the mail is deleted while the request that marks it as read is
    // still open. Its unread mail must be counted off once: from 2 to 1 at the opening, and not
    // again by the deletion.
    server.hold();
    tap(rows().item(1)->find("Image_body")->centre());
    step(500ms);
    EXPECT_EQ(text("Panel_head/Label_title"), "Mail 85");
    EXPECT_EQ(player.mailCenter->getUnreadMailNum(2), 1);
    tap("Panel_foot/Button_delete");                            // before the answer
    step(100ms);
    server.release();
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":10,"type":3,"id":[85]})"_json, R"({"channel":10,"type":6,"id":[85],"mailtype":1})"_json));
    EXPECT_FALSE(shows("Panel_head"));
    EXPECT_EQ(text("Label_unread2"), "1");
}

TEST_F(MailTest, SavedMailStandsInTheBoxOnceAndFindsItsWayBack)
{
    login({{"not_Read", {0, 1, 0, 0}}});
    for (const int saving : {4, 7}) server.reply(10, saving, {{"result", 0}});
    reply(5, {letter(90, 10), letter(88, 11), letter(70, 11)});
    open();
    server.forget();
    pressIn(1, "Image_star");
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":4,"id":88,"mailtype":1})"_json);
    // The server's page contains 88 as well, which the client has already moved there by itself;
    // it may stand in the box just once.
    reply(5, {letter(88, 11), letter(41, 1)});
    press("Button_tab3");
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":5,"id":0,"mailtype":2})"_json);
    EXPECT_THAT(ids(3), ElementsAre(88, 41));
    pressIn(0, "Image_star");
    // The request names mailtype 1, the box the mail came from, though it is pressed in the saved
    // ones. There 88 returns to its place between 90 and 70.
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":7,"id":88,"mailtype":1})"_json);
    EXPECT_THAT(ids(3), ElementsAre(41));
    EXPECT_THAT(ids(2), ElementsAre(90, 88, 70));
}

// An origin that has not loaded so far gets the mail with its page, also when that page was asked for earlier.
TEST_F(MailTest, APageUnderWayNeitherBringsBackNorLosesMail)
{
    login({{"not_Read", {0, 0, 1, 0}}});
    MailCenter& center = *player.mailCenter;
    reply(5, {letter(60, 11), letter(30, 10)});
    center.loadMail(MailCenter::SAVED);
    settle();
    reply(5, {letter(90, 11), letter(80, 11)}, false);
    center.loadMail(MailCenter::REPORTS);
    settle();
    // This page was put together before the changes that follow: it still has 80, which is then
    // deleted, and lacks 60 and 30, which are then taken out of the saved ones.
    reply(5, {letter(80, 11), letter(50, 11)});                 // still without 60 and 30
    center.loadMail(MailCenter::REPORTS);
    center.loadMail(MailCenter::REPORTS);                       // the same page: not asked for twice
    center.unsaveMail(60);
    center.unsaveMail(30);
    center.deleteMail(MailCenter::REPORTS, {80});
    // 60 and 30 are older than the last mail loaded, so they wait for the page. The unread count
    // doesn't wait: it already includes 30.
    EXPECT_THAT(ids(2), ElementsAre(90));
    EXPECT_EQ(center.getUnreadMailNum(2), 1);
    settle();
    // 30 comes first because it is unread; 80 stays away although the page brought it.
    EXPECT_THAT(ids(2), ElementsAre(30, 90, 60, 50));

    server.heart({{"not_Read", {0, 4, 0, 0}}});
    center.deleteAllMails(MailCenter::REPORTS);
    reply(8, {letter(95, 10)}, false);
    settle();
    // New mail is asked for from 90, the highest id the box has had, even though the deletion
    // emptied it.
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":8,"id":90,"mailtype":1})"_json);
    EXPECT_THAT(ids(2), ElementsAre(95));
}

TEST_F(MailTest, TheReaderKeepsItsMailWhileOthersArrive)
{
    login({{"not_Read", {0, 1, 0, 0}}});
    reply(5, {letter(90, 10)});
    open();
    pressIn(0, "Image_body");
    server.heart({{"not_Read", {0, 2, 0, 0}}});
    reply(8, {letter(93, 10), letter(95, 10)}, false);
    player.mailCenter->loadMail(MailCenter::MAIL);              // any operation brings the heart
    settle();
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":8,"id":90,"mailtype":1})"_json);
    EXPECT_THAT(ids(2), ElementsAre(95, 93, 90));
    EXPECT_EQ(text("Panel_head/Label_title"), "Mail 90");
    // The reader was opened on row 0, where 95 stands by now. It must follow its mail and not the
    // row, so one step up from 90 is 93.
    press("Button_up");
    EXPECT_EQ(text("Panel_head/Label_title"), "Mail 93");
}

TEST_F(MailTest, TickedMailsAreTreatedTogether)
{
    login({{"not_Read", {2, 0, 0, 0}}});
    reply(5, {letter(9, 0), letter(8, 0), letter(7, 1)});
    open();
    pressIn(1, "CheckBox_mail");
    look("mailSelection");
    server.forget();
    press("Button_read");
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":3,"id":[8]})"_json);
    EXPECT_FALSE(shows("Panel_operations"));
    pressIn(1, "CheckBox_mail");
    // Ticks the whole box, also the mails that weren't ticked by hand, so the deletion names 9, 8
    // and 7 in one operation.
    press("Button_all");
    EXPECT_TRUE(shows("Image_all"));
    press("Panel_operations/Button_delete");
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":6,"id":[9,8,7],"mailtype":0})"_json);
    EXPECT_TRUE(shows("Label_empty"));
    look("mailEmpty");
}

TEST_F(MailTest, HeadingsAndTemplates)
{
    login();
    Record templated = letter(5, 0);
    // The title is a text id followed by pairs of kind and value: "num", 12 gives the number,
    // "lid.res", 6305 the word Food. The content below is no id and stays as it is.
    templated[4] = {"129506", {"num", 12, "lid.res", 6305}};
    templated[5] = {"as it is", Record::array()};
    templated.push_back(1);
    EXPECT_EQ(MailInfo(templated).title, "A gift: 12 x Food");
    EXPECT_EQ(MailInfo(templated).content, "as it is");

    Record fromGunnar = letter(6, 0, LETTER, {1003, "FANG"});
    fromGunnar[3] = "Gunnar";
    // The alliance stands before the name in brackets, and a long name is cut: "Gunnar" becomes
    // "Gunn...".
    EXPECT_EQ(headingOf(MailInfo(fromGunnar)).title, "[FANG]Gunn...");
    EXPECT_EQ(headingOf(MailInfo(fromGunnar)).description, "Mail 6");
    Record reward = letter(7, 0, EVENT_POINTS);
    // The bar divides heading and description here; in the taken title below it turns into a
    // space.
    reward[4] = "Harvest|of swords";
    EXPECT_EQ(headingOf(MailInfo(reward)).title, "Harvest");
    EXPECT_EQ(headingOf(MailInfo(reward)).description, "of swords");
    Record title = letter(8, 0, TITLE_TAKEN);
    title[5] = "Begone!|The king";
    EXPECT_EQ(headingOf(MailInfo(title)).description, "Begone! The king");
}

// --- writing

class WriteTest : public MailTest
{
protected:
    void write(const std::string& address, const std::string& title, const std::string& text, UI_writeMail::Purpose purpose = UI_writeMail::PLAYER)
    {
        // A test may call this several times; the login happens on the first call, and later ones
        // add the writer to the same city. forget() follows the opening, so that what is recorded
        // comes from the send button.
        if (!game.curScene || game.curScene->mapLevel != Scene::CITY) login();
        game.curScene->addUI(make<UI_writeMail>(address, title, text, purpose));
        step(300ms);
        server.forget();
        press("Button_send");
    }
    std::string box() const { return text("Label_desc"); }
};

TEST_F(WriteTest, SendsOnlyWhatMakesSense)
{
    write("Aldric", "", "");
    EXPECT_EQ(box(), getStrByID(32578));
    press("Button_ok");
    write("Mara", "", "");
    EXPECT_EQ(box(), getStrByID(32606));
    press("Button_ok");
    write("", "", "", UI_writeMail::GAME_TEAM);
    EXPECT_EQ(box(), getStrByID(32608));
    press("Button_ok");
    EXPECT_THAT(server.operations(), IsEmpty());

    // Box 32607 comes first, and its button sends the letter with the title still empty. After the
    // server's refusal the writer has to stay open with its text, so that nothing typed is lost.
    server.replyOnce(10, 1, {{"result", 1}});
    write("Maraa", "", "Hello");
    EXPECT_EQ(box(), getStrByID(32607));
    press("Button_ok");
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":1,"name":"Maraa","title":"","text":"Hello"})"_json);
    EXPECT_EQ(box(), getStrByID(9016));
    press("Button_ok");
    EXPECT_EQ(text("Label_text"), "Hello");
}

TEST_F(WriteTest, ReachesTheAllianceAndTheGameTeam)
{
    server.reply(10, 10, {{"result", 0}});
    // The address given here isn't used: for this purpose the name sent is "all members". After
    // the success the writer closes.
    write("anybody", "War", "At noon", UI_writeMail::UNION);
    EXPECT_EQ(server.lastOperation(), R"({"channel":10,"type":10,"name":"all members","title":"War","text":"At noon"})"_json);
    EXPECT_FALSE(shows("Button_send"));
    write("Game team", "A question", "Help", UI_writeMail::GAME_TEAM);
    // This one goes through channel 99 and carries the text alone, without name or title.
    EXPECT_EQ(server.lastOperation(), R"({"channel":99,"type":11,"text":"Help"})"_json);
}

TEST_F(WriteTest, ALongLetterScrolls)
{
    login();
    game.curScene->addUI(make<UI_writeMail>("Sixteenletterman", "Twenty letters title"));
    step(300ms);
    tap("Label_text");
    // Two unbroken runs of letters, 300 and 200, so the text has to wrap within a word and grow
    // beyond the visible field.
    type(std::string(300, 'm') + "\n" + std::string(200, 'n'));
    step(200ms);
    look("mailWrite");
}

TEST_F(MailTest, ALetterLeadsToItsSenderAndToAnAnswer)
{
    login({{"not_Read", {2, 0, 0, 0}}});
    Record letterOfMara = letter(9, 0, LETTER, {1003, "IRON"});
    letterOfMara[2] = 30000;
    letterOfMara[3] = "Mara";
    letterOfMara[5] = "Dear neighbour,\n\nthe winter was long, and my soldiers told each other the same stories every night. Will you trade stone for wood?";
    reply(5, {letterOfMara, letter(8, 0, NOTICE)});
    open();
    pressIn(0, "Image_body");
    look("letter");
    EXPECT_EQ(text("Panel_person/Label_name"), "[IRON]Mara");
    press("Button_foot1");
    // The answer is addressed to the bare name; the alliance in brackets belongs to the display.
    EXPECT_EQ(text("Label_address"), "Mara");
    press("ImageView_back");
    press("Image_head");
    look("sender");
    EXPECT_TRUE(shows("Button_cemetery"));
    press("ImageView_back");
    press("Button_down");
    look("notice");
    // A notice has nobody to answer, so the button seen on Mara's letter must disappear when the
    // same reader moves on to it.
    EXPECT_FALSE(shows("Button_foot1"));
}
