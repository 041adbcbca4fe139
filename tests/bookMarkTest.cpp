/*
 * Drives the bookmark pages of the kingdom map by taps and checks both what the player sees and
 * what is sent to the server. Each test enters the map, opens the list or the star's page, and
 * compares labels with the last recorded operation. Replies must be set before the tap that asks
 * for them.
 */
#include "kingdomMapTest.h"
#include "ui/bigMap/popmenuMap.h"

namespace {

class BookMarkTest : public KingdomMapTest
{
protected:
    void open()
    {
        tap("Image_bookmark");
        settle();
        step(500ms);
    }
    std::string names() const
    {
        std::string all;
        // Joins the rows in the order shown, so one comparison covers content, order and filter.
        for (const Ref<Node>& row : dynamic_cast<ListView&>(*find("ListView_bookmarks")).items()) all += row->get<Label>("Label_name").text() + ";";
        return all;
    }
    void rename(const std::string& name)
    {
        // The tap must come first: it makes the label's text input the current one, which the loop
        // empties before typing.
        tap("root/Label_name");
        while (!TextInput::current()->text().empty()) TextInput::current()->erase();
        type(name);
    }
};

}  // namespace

TEST_F(BookMarkTest, AreLoadedOnceAndShownByKind)
{
    speak("3");
    enter();
    tapTile(99, 401);
    open();
    look("bookmarks");
    EXPECT_EQ(names(), "Wheat by the river;Mara;Gorm's den;");
    tap("Button_tab3");
    EXPECT_EQ(names(), "Gorm's den;");
    tap("Button_go");
    step(1s);
    EXPECT_EQ(text("Label_position"), "K:Greenvale X:200 Y:300");
    EXPECT_FALSE(map().popmenu->isShow) << "the menu of the tile that was left";
    // Forgets the earlier requests, so that an empty record shows the second opening asked for
    // nothing.
    server.forget();
    open();
    EXPECT_TRUE(server.operations().empty());
}

TEST_F(BookMarkTest, AFriendStaysAFriendUnderANewName)
{
    enter();
    server.reply(11, 0, {{"result", 0}, {"coordinate", {{"Mara", 1, 104, 396, 2}, {"Old place", 77, 5, 5, 1}}}});
    open();
    tap("Button_tab2");
    tap("Button_edit");
    look("edit bookmark");
    rename("Mara the Bold");
    server.forget();
    // The first attempt is refused and the later one accepted. In between, the page must keep the
    // new name.
    server.replyOnce(11, 3, {{"result", 1}});
    server.reply(11, 3, {{"result", 0}});
    tap("Button_ok");
    settle();
    EXPECT_EQ(server.lastOperation(), R"({"channel":11,"type":3,"subtype":2,"id":1,"x":104,"y":396,"name":"Mara the Bold"})"_json);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(5550));
    tap("Button_ok");
    EXPECT_EQ(text("root/Label_name"), "Mara the Bold");
    tap("Button_ok");
    settle();
    EXPECT_EQ(names(), "Mara the Bold;");

    server.reply(11, 2, {{"result", 0}});
    tap("Button_tab1");                                 // its kingdom is in no list any more
    EXPECT_FALSE(dynamic_cast<Button&>(*find("Button_go")).enabled());
    for (const char* tab : {"Button_tab1", "Button_tab2"}) {
        tap(tab);
        EXPECT_FALSE(shows("Label_empty"));
        tap("Button_delete");
        tap("Button_ok");
        settle();
    }
    EXPECT_EQ(text("Label_empty"), vq::lang::getStrByID(1238));
}

TEST_F(BookMarkTest, TheStarSavesTheTappedTile)
{
    enter();
    tapTile(99, 401);
    server.forget();
    // The second round saves the same tile again and is refused.
    for (int time = 0; time < 2; ++time) {
        tap("Image_star");
        tap("Panel_kind3");
        look("add bookmark");
        tap("Button_ok");
        settle();
    }
    EXPECT_EQ(server.lastOperation(), R"({"channel":11,"type":1,"subtype":3,"id":1,"x":99,"y":401,"name":"Stormhold"})"_json);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(5550));              // it was there already
    tap("Button_ok");
    tap("ImageView_close");
    open();
    EXPECT_THAT(names(), testing::EndsWith("Stormhold;"));
}
