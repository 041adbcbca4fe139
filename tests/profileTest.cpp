/*
 * Opens the profile window of another player against a fake server and checks what it shows, which
 * buttons it allows and what it sends. A test first queues the answer to "action/world", then
 * calls open(), which logs in if need be, adds the window and waits for the answer. Further taps
 * lead on to the friend request, the hero and his equipment, and each of these needs its own
 * answer queued before the tap.
 */
#include "clientTest.h"

#include "engine/widgets.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/common/playerInfo.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

// Another player's profile, and his hero.
class Profile : public ClientTest
{
protected:
    // The counts are filled up with zeros to 27 entries. The leading 3, 1, 2, 2 reappear in the
    // window as sums.
    static Record profile()
    {
        Record counts{3, 1, 2, 2, 0, 50, 0, 40};
        while (counts.size() < 27) counts.push_back(0);
        return {{"result", 0}, {"id", 5},
                {"city", {"Brun", "WLF", 5, 9000, 120, 1003, 4, "Wolves", 3001, 77, counts}}};
    }
    // Logs in unless the city is already showing, so a second call in the same test keeps the
    // session and puts another window into the scene.
    void open(std::int64_t id = 42, std::int64_t kingdom = 0)
    {
        if (!game.curScene || game.curScene->mapLevel != Scene::CITY) login();
        game.curScene->addUI(make<UI_playerInfo>(id, kingdom));
        step(100ms);
        settle();
        look("profile");
    }
    // The widget must be on screen, since the pointer from find() is used unchecked. A widget of
    // another type makes the cast throw, which fails the test.
    bool enabled(const std::string& button) const { return dynamic_cast<Button&>(*find(button)).enabled(); }
    const ListView& rows() const { return dynamic_cast<ListView&>(*find("ListView_info")); }
};

TEST_F(Profile, TellsOfAPlayerOfAnotherKingdom)
{
    GameServer other;
    other.replyCommand("action/world", profile());
    const std::string lists = "data/serverInfo/test_ServerList.tab";
    std::string list = readWholeFile(folder.file("res/" + lists)).value();
    // Finds the line that begins with 2, the kingdom asked for below. Searching for the address
    // from there on leaves the lines before it pointing to the home server.
    const std::size_t row = list.find("\r\n2\t");
    ASSERT_NE(row, std::string::npos);
    list.replace(list.find(server.url(), row), server.url().size(), other.url());
    // Has to happen before open(), which logs in here for the first time.
    ship(lists, list);
    open(42, 2);
    ASSERT_EQ(other.posts().size(), 1u);
    EXPECT_EQ(other.posts()[0].command, "action/world");
    EXPECT_EQ(other.posts()[0].fields.at("type"), "5");
    EXPECT_EQ(other.posts()[0].fields.at("id"), "42");
    EXPECT_FALSE(other.posts()[0].fields.contains("RID"));

    EXPECT_EQ(text("Label_name"), getStrByID(21) + "WLF" + getStrByID(22) + "\nBrun");
    const auto figure = [&](std::size_t index) { return rows().item(index)->get<Label>("Label_figure").text(); };
    EXPECT_EQ(figure(2), "5");                              // below the title and a heading
    EXPECT_EQ(figure(3), "3");
    // 5 of 5 + 3 is 62.50 %.
    EXPECT_EQ(figure(8), "62.50%");
    const std::string bonuses = text("Label_bonuses");
    EXPECT_EQ(std::ranges::count(bonuses, '\n'), 1);
    EXPECT_TRUE(bonuses.ends_with("+10%"));
    for (const char* button : {"Button_mail", "Button_friend", "Button_union"}) EXPECT_TRUE(enabled(button)) << button;

    other.fail(1);                                          // once: the game at home goes on, and the player is told
    open(42, 2);
    EXPECT_EQ(text("Label_7_0"), getStrByID(10416));
}

TEST_F(Profile, NothingActsOnAPlayerWhoIsNotThereYet)
{
    server.replyCommandOnce("action/world", {{"result", 3}});
    open();
    EXPECT_FALSE(enabled("Button_mail"));
    EXPECT_FALSE(enabled("Button_friend"));
    EXPECT_FALSE(enabled("Button_union"));
    // A city record that breaks off after four values must still open. With its second value
    // empty, the name stands alone, without a tag or a line break.
    server.replyCommandOnce("action/world", {{"result", 0}, {"city", {"Short", "", 99, "x/../y"}}});
    open();
    EXPECT_EQ(text("Label_name"), "Short");
    EXPECT_FALSE(shows("Image_rank"));
    EXPECT_FALSE(enabled("Button_union"));
    server.replyCommandOnce("action/world", profile());
    // The player's own id is known here because the first open() logged him in.
    open(player.getID());
    EXPECT_FALSE(enabled("Button_friend")) << "he is the player himself";
}

TEST_F(Profile, InvitesToFriendship)
{
    server.replyCommand("action/world", profile());
    open();
    server.reply(18, 2, {{"result", 14}});
    tap("Button_friend");
    tap("Button_ok");
    settle();
    // The invitation goes out by the name from the profile, not by the id 42 the window was opened
    // with.
    EXPECT_EQ(server.lastOperation(), R"({"channel":18,"type":2,"name":"Brun"})"_json);
    EXPECT_EQ(text("Label_desc"), getStrByID(3618));
}

TEST_F(Profile, ShowsTheHeroAndWhatHeWears)
{
    server.replyCommandOnce("action/world", profile());
    open();
    server.replyCommandOnce("action/world", {{"result", 1}});
    tap("Button_hero");
    settle();
    EXPECT_EQ(text("Label_desc"), getStrByID(74027));
    tap("Button_ok");

    const Record none = Record::array();
    // Places in equipN count from 0, the panels from 1: the 1001 at index 1 lies in Panel_slot2,
    // the unknown 999 in Panel_slot3, and the 4001 fills the seventh and last place.
    server.replyCommandOnce("action/world", {{"result", 0}, {"hero", {1003, "Leif"}}, {"lv", 12},
        {"equipN", {none, {1001, 5, 2, {111, 0, 0}}, {999, 6, 0}, none, none, none, {4001, 7, 0, {0, 0, 0}}}}});
    tap("Button_hero");
    settle();
    look("othersHero");
    EXPECT_EQ(text("Label_lv"), "12");
    EXPECT_FALSE(shows("Image_lock")) << "the last place is worn";
    EXPECT_FALSE(shows("Panel_slot3/Panel_equip")) << "an unknown design";
    EXPECT_EQ(dynamic_cast<Image&>(*find("Panel_slot2/Image_frame")).path(), "ui/common/colorframe_3.png");
    tap("Panel_skillBar/Panel_skill");
    EXPECT_TRUE(shows("Label_skillName"));
    look("skill");
    tap("Image_skillArrow");
    EXPECT_FALSE(shows("Label_skillName"));
    tap("Panel_slot1");
    EXPECT_FALSE(shows("ListView_bonuses")) << "an empty place";

    tap("Panel_slot2");
    step(300ms);
    look("othersEquip");
    const auto& lines = dynamic_cast<ListView&>(*find("ListView_bonuses")).items();
    // Stops the test here if a line is missing, before lines[0] and lines[1] are read.
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0]->get<Label>("Label_bonus").text(), "+5.2%");
    EXPECT_EQ(lines[1]->get<Label>("Label_bonus").text(), "+0.5%");
}
