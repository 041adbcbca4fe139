/*
 * Checks how kingdoms are placed on the world map and what a tap, the search and the home button
 * do there. The grid is tested as plain arithmetic. The other tests enter the map, turn a
 * kingdom's index into a point on the screen through the same grid, and tap it. Depending on the
 * kingdom and on whether the list of kings has arrived, the tap opens a message, enters the
 * kingdom or does nothing.
 */
#include "kingdomMapTest.h"

#include "scene/world/worldGrid.h"
#include "scene/worldMap.h"
#include "ui/world/topMenuWorld.h"

namespace {

class WorldMapTest : public KingdomMapTest
{
protected:
    void enterWorld()
    {
        login();
        make<worldMap>()->enter();
        // Gives the map time to open and to get its first answers before anything is tapped.
        step(4s);
    }
    worldMap& world() const { return *worldMap::find(); }
    void tapKingdom(int index)                          // in the server list, from 0
    {
        // The point is converted through the map's inner node, so the tap hits at whatever zoom
        // and position the map has.
        tap(world().mapScrollView->inner().toWorld(worldGrid::placeOf(index)));
        step(500ms);
    }
    // Relies on the lines being the last child of the inner node; anything added after them would
    // be checked in their place.
    bool linesShow() const { return shows("world") && world().mapScrollView->inner().children().back()->visible(); }
};

}  // namespace

TEST(WorldGridTest, GrowsRingByRing)
{
    // A square holds seven kingdoms per unit of its area: 28 fit side 2 and 63 fit side 3, so 29
    // and 64 each need the next size. Even one kingdom gets side 2.
    for (const auto& [kingdoms, side] : {std::pair(1, 2), {28, 2}, {29, 3}, {64, 4}}) EXPECT_EQ(worldGrid::sideFor(kingdoms), side) << kingdoms;
    for (const auto& [number, place] : {std::pair(7, Vec{897, 148}), {8, {322, 1638}}, {14, {897, 1108}}, {22, {1282, 678}}, {28, {1857, 148}},
                                        {29, {322, 2598}}, {63, {2817, 148}}})
        EXPECT_EQ(worldGrid::placeOf(number - 1), place) << number;
}

TEST_F(WorldMapTest, ATapEntersAnOpenKingdom)
{
    enterWorld();
    look("world");
    const MapView& map = *world().mapScrollView;
    EXPECT_DOUBLE_EQ(map.zoom(), 0.5);
    EXPECT_TRUE(linesShow());
    // Zooming is held within bounds: asking for 9 gives 1.5.
    world().mapScrollView->setZoom(9, {});
    EXPECT_DOUBLE_EQ(map.zoom(), 1.5);
    EXPECT_TRUE(linesShow());
    world().gotoPosition("Greenvale");
    look("world near");
    world().mapScrollView->setZoom(1, {});
    EXPECT_FALSE(linesShow());
    world().mapScrollView->setZoom(0, {});
    // Brings the first kingdoms into view again, as a tap outside the screen would miss.
    world().gotoPosition("Stormhold");

    enum { AVALMERE = 0, GREENVALE = 2, SUNSPIRE = 4 };
    for (const auto& [kingdom, title, body] : {std::tuple(int(AVALMERE), 5300, 5301), {SUNSPIRE, 5521, 5520}}) {
        tapKingdom(kingdom);
        EXPECT_EQ(text("Label_title"), vq::lang::getStrByID(title));
        EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(body));
        world().removeAllModalUI();
    }
    tapKingdom(GREENVALE);
    ASSERT_TRUE(stepUntil([] { return kingdomMap::find() != nullptr; }));
    step(1s);
    EXPECT_EQ(text("Label_position"), "K:Greenvale X:255 Y:511");
}

TEST_F(WorldMapTest, AsksAgainForTheKingsAndFindsKingdoms)
{
    // The request for the kings fails at first, and until they are known a tap on a kingdom opens
    // nothing.
    enter({{"result", 8}});
    tap("Image_world");
    ASSERT_TRUE(stepUntil([] { return worldMap::find() != nullptr; }));
    step(2s);
    tapKingdom(2);
    EXPECT_EQ(world().countUI(UI::Type::modal), 0);
    server.replyCommand("action/world", {{"result", 0}, {"king", Record::array()}});
    // Nobody asks for them by hand: within this wait the map repeats its request and gets the new
    // answer.
    step(4s);
    tapKingdom(2);
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(5520));
    world().removeAllModalUI();

    tap("Image_search");
    look("world search");
    EXPECT_EQ(text("Label_kingdom"), "Stormhold");
    const auto search = [this](const std::string& name) {
        tap("Label_kingdom");
        while (!TextInput::current()->text().empty()) TextInput::current()->erase();
        type(name);
        tap("Button_ok");
        step(500ms);
    };
    // Names must match in upper and lower case too; the small s finds nothing.
    search("stormhold");
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(1239));
    tap("Button_ok");
    search("Greenvale");
    EXPECT_FALSE(shows("Label_kingdom"));
    const Rect seen = world().mapScrollView->visibleMap();
    // The kingdom found is brought to the middle of the view, give or take one unit.
    EXPECT_NEAR(seen.x + seen.width / 2, 705, 1);

    auto bar = make<UI_topMenuWorld>();
    world().placeBar(bar);
    step(500ms);
    look("world bar");
    EXPECT_EQ(text("Label_gold"), "5000");
    tap("Button_home");
    // The home button takes the view back to the left edge, away from the kingdom found before.
    EXPECT_DOUBLE_EQ(world().mapScrollView->visibleMap().x, 0);
}
