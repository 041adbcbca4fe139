/*
 * Checks the arithmetic of the kingdom map without a client: between tiles, places within a
 * kingdom and points on the map, and for the arrow that points home. Conversions are tested in
 * both directions where both exist, with cases on the borders of kingdoms and diamonds, where
 * rounding would go wrong first.
 */
#include "dataMgr/marchMgr.h"
#include "player.h"
#include "clientTest.h"
#include "scene/kingdom/kingdomGrid.h"
#include "ui/bigMap/kingdomMapInfo.h"

using namespace kingdomGrid;

namespace {
constexpr World world{3, 3};
}

TEST(KingdomGridTest, PlacesAndTilesFindEachOtherAcrossKingdoms)
{
    struct Case {
        Tile tile;
        WorldPosition place;
    };
    // A place's x is twice the tile's first number, plus one if the second is odd: {127, 511}
    // gives 255, 511. A kingdom is 512 places wide and 1024 high, so {256, 1024} is 0, 0 of
    // kingdom 2, 2.
    for (const auto& [tile, place] : {Case{{127, 511}, {1, 1, 255, 511}}, Case{{127, 510}, {1, 1, 254, 510}},
                                      Case{{128, 510}, {1, 1, 256, 510}}, Case{{255, 1023}, {1, 1, 511, 1023}},
                                      Case{{256, 1024}, {2, 2, 0, 0}}, Case{{127, 1535}, {1, 2, 255, 511}}}) {
        const WorldPosition found = coTile2Kingdom(tile);
        EXPECT_EQ(std::tie(found.kx, found.ky, found.x, found.y), std::tie(place.kx, place.ky, place.x, place.y));
        EXPECT_EQ(coKingdom2Tile(place), tile);
    }
    EXPECT_EQ(coKingdom2Tile({1, 1, 256, 511}), (Tile{128, 511}));      // no tile has this place: its row's nearest
}

TEST(KingdomGridTest, EveryPointOfADiamondLeadsToIt)
{
    for (const Tile tile : {Tile{0, 1}, Tile{50, 400}, Tile{50, 401}, Tile{300, 1024}, Tile{766, 3070}}) {
        const Vec middle = pTile2Map(tile, world);
        // The middle, points just inside the four corners, and two beside the edges, where a
        // neighbouring diamond is nearest.
        for (const Vec way : {Vec{0, 0}, Vec{0, 63}, Vec{0, -63}, Vec{126, 0}, Vec{-126, 0}, Vec{60, 33}, Vec{-60, -33}})
            EXPECT_EQ(pMap2Tile(middle + way, world), tile) << tile.row << " at " << way.x << ", " << way.y;
    }
    const Vec middle = pTile2Map({50, 400}, world);
    // Two units further than 63 the point leaves the diamond. The second number drops by two and
    // not by one, because odd and even rows interlock.
    EXPECT_EQ(pMap2Tile(middle + Vec{0, 65}, world), (Tile{50, 398}));
}

TEST(KingdomGridTest, TheArrowLeavesThePanelTowardsHome)
{
    constexpr Size panel{600, 500};
    struct Case {
        int dx, dy;
        Vec place;
        double rotation;
    };
    // The ray from the middle is followed to the panel's border, then held 60 from the sides and
    // 50 from top and bottom. For -30, -40 it meets the top at 300 - 250 * 0.75 = 112.5, and y
    // goes from 500 back to 450. Rotation 0 points up and grows clockwise.
    for (const auto& [dx, dy, place, rotation] :
         {Case{30, 0, {540, 250}, 90}, Case{-30, 0, {60, 250}, -90}, Case{0, 30, {300, 50}, -180}, Case{0, -30, {300, 450}, 0},
          Case{-30, -40, {112.5, 450}, -36.87}, Case{40, 30, {540, 50}, 126.87}}) {
        const HomeArrow arrow = arrowWithin(dx, dy, panel);
        EXPECT_NEAR(arrow.place.x, place.x, 0.1) << dx << ", " << dy;
        EXPECT_NEAR(arrow.place.y, place.y, 0.1) << dx << ", " << dy;
        EXPECT_NEAR(arrow.rotation, rotation, 0.01) << dx << ", " << dy;
    }
    const HomeArrow toUpperLeft = arrowToKingdom(-2, -1, panel);
    EXPECT_NEAR(toUpperLeft.place.x, 60, 0.1);
    EXPECT_NEAR(toUpperLeft.place.y, 450, 0.1);
    // Exactly -45 although the way is two to one: towards a kingdom the arrow takes the diagonal,
    // not the true angle.
    EXPECT_EQ(toUpperLeft.rotation, -45);
}
