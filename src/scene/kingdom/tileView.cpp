/*
 * Draws the kingdom map through a window of tiles around `origin`, three views wide and three
 * high. posMapView moves it once the map has gone far enough; refreshMapViewObjs then reads the
 * ground into `gids`, makes a node for each row and brings `shown` in line with MapState. showSeen
 * puts just the objects near the visible part into the scene, and has to be called as the map
 * moves between refreshes. The ground and the rows look up `gids` while drawing, so `origin` must
 * be set first.
 */
#include "scene/kingdom/tileView.h"

#include "config.h"
#include "dataMgr/activity/kingdomActivityMgr.h"
#include "engine/picture.h"
#include "engine/pictures.h"
#include "engine/renderer.h"
#include "game.h"
#include "player.h"
#include "vq/tables/systemRows.h"
#include "vq/uiHelper.h"

#include <cmath>

using namespace engine;
using namespace kingdomGrid;

namespace {

// Rows follow each other at half a tile's height, so each tile overlaps the rows next to it.
constexpr double rowHeight = tileHeight / 2;
constexpr double tallest = 2 * tileHeight;                      // of a tile's picture

int tilesAcross(double visible, double tile)
{
    // Rounded up, so a tile that is partly visible counts: 1000 across with tiles of 150 after
    // scaling gives 7.
    return static_cast<int>(std::ceil(visible / (tile * vq::uiHelper::RA_scale)));
}

// A number that looks drawn by lot, always the same for a place.
std::uint32_t diceAt(int x, int y)
{
    // Unsigned numbers wrap around on overflow, where signed ones would be undefined. The casts
    // also take negative cells, which drawMeadows asks for at the map's edge.
    std::uint32_t mix = static_cast<std::uint32_t>(x) * 0x9E3779B1u ^ static_cast<std::uint32_t>(y) * 0x85EBCA77u;
    mix = (mix ^ mix >> 15) * 0x2C1B3C6Du;
    return mix ^ mix >> 13;
}

Rect around(Vec middle, double width, double height)
{
    return {middle.x - width / 2, middle.y - height / 2, width, height};
}

}  // namespace

// --- the ground: grass in changing shades, then what lies flat on the tiles

class TileView::Ground : public Node
{
public:
    explicit Ground(const TileView& view)
        : view(view), patch(findPicture(config.dirUI.map + "patch.png")), dark(findPicture(config.dirUI.map + "pressed.png")) {}

    void draw(Renderer& renderer) override
    {
        const Rect seen = view.map.visibleMap();
        renderer.fill(seen, {147, 170, 72});
        // Whatever is drawn in here is kept until forget(), so it may depend only on the ground.
        // The mark of the pressed tile changes with each tap and therefore comes afterwards.
        renderer.still(kept, seen, [&](Rect area) { drawGround(renderer, area); });
        // A tile with an object is darkened by press through the tint of its body instead.
        if (view.pressed && !view.shown.contains(*view.pressed))
            renderer.picture(*dark, around(view.middleOf(*view.pressed), tileWidth, tileHeight));
    }
    void forget() { kept.forget(); }                            // the ground has changed

private:
    void drawGround(Renderer& renderer, Rect area) const
    {
        drawMeadows(renderer, area);
        // Shades and pictures need two passes: a patch of 480 by 250 reaches over the neighbouring
        // tiles and would cover their pictures if both were drawn tile by tile.
        view.eachRow(area, [&](int row) {
            view.eachTile(area, row, [&](Tile tile, int gid) {
                const Color shade = shadeOf(view.terrain.typeOf(gid));
                // Alpha 0 is shadeOf's answer for kinds of ground without a shade of their own.
                if (shade.a) renderer.picture(*patch, around(view.middleOf(tile), 480, 250), shade);
            });
        });
        view.eachRow(area, [&](int row) {
            view.eachTile(area, row, [&](Tile tile, int gid) {
                // Numbers from firstTall on are left to Row, which draws them between the objects.
                const Picture* picture = gid < Terrain::firstTall ? view.terrain.picture(gid) : nullptr;
                if (picture) renderer.picture(*picture, around(view.middleOf(tile), tileWidth, tileHeight));
            });
        });
    }

    void drawMeadows(Renderer& renderer, Rect seen) const
    {
        constexpr double across = 420, down = 250;
        static constexpr Color shades[] = {{169, 183, 85, 165}, {127, 156, 62, 165}, {194, 183, 104, 125}, {152, 173, 76, 165},
                                           {134, 160, 64, 165}, {181, 179, 94, 125}};
        // Cells are counted from the map's origin, not from the view, so the patches stay in place
        // when the map scrolls. One more cell on each side is drawn because patches are shifted
        // and may be larger than their cell.
        for (int x = static_cast<int>(seen.x / across) - 1; x * across < seen.x + seen.width + across; ++x) {
            for (int y = static_cast<int>(seen.y / down) - 1; y * down < seen.y + seen.height + down; ++y) {
                const std::uint32_t dice = diceAt(x, y);
                // One number gives four independent choices, each divisor being the product of the
                // moduli before it: 97, 97 * 89 = 8633, 8633 * 31 = 267623. A dice of 10000 shifts
                // the patch by 9/97 and 14/89 of a cell, makes its size 0.7 + 1/40 = 0.725 and
                // takes the first shade.
                const Vec middle{(x + dice % 97 / 97.0) * across, (y + dice / 97 % 89 / 89.0) * down};
                const double size = 0.7 + dice / 8633 % 31 / 40.0;
                renderer.picture(*patch, around(middle, across * size, down * size), shades[dice / 267623 % std::size(shades)]);
            }
        }
    }

    static Color shadeOf(int terrain)
    {
        switch (terrain) {
        case Terrain::STEPPE: return {211, 192, 128, 150};
        case Terrain::MARSH: return {98, 128, 62, 150};
        case Terrain::HILLS: return {128, 158, 60, 120};
        case Terrain::MOUNTAINS: return {156, 148, 96, 130};
        case Terrain::WOODS: return {98, 132, 50, 120};
        default: return {0, 0, 0, 0};
        }
    }

    const TileView& view;
    const std::shared_ptr<const Picture> patch, dark;
    Renderer::Still kept;
};

// --- a row of the map: trees and mountains, and among them its objects. Lower rows stand before it.

class TileView::Row : public Node
{
public:
    Row(const TileView& view, int row) : view(view), row(row) {}
    // eachTile does not check `origin` as eachRow does. It is set here, because refreshMapViewObjs
    // makes these nodes only when there is one.
    void draw(Renderer& renderer) override
    {
        view.eachTile(view.map.visibleMap(), row, [&](Tile tile, int gid) {
            const Picture* picture = gid >= Terrain::firstTall ? view.terrain.picture(gid) : nullptr;
            const Vec middle = view.middleOf(tile);
            // Starts at the lower edge of the tile, half a tile height below its middle, and
            // reaches one and a half above it, over the rows behind.
            if (picture) renderer.picture(*picture, {middle.x - tileWidth / 2, middle.y - rowHeight, tileWidth, tallest});
        });
    }

private:
    const TileView& view;
    const int row;
};

// --- the borders between kingdoms; only the home and the enemy in a war lie in full light

class TileView::Borders : public Node
{
public:
    explicit Borders(const TileView& view) : view(view) {}
    void draw(Renderer& renderer) override
    {
        constexpr double kingdomWidth = columns * tileWidth, kingdomHeight = rows * rowHeight;
        const Rect seen = view.map.visibleMap();
        const double top = mapSize(view.world).height - rowHeight / 2;
        // floor and not a plain cast: left of the first border the result has to be -1, while a
        // cast would round towards zero and give 0.
        const auto column = [&](double x) { return static_cast<int>(std::floor((x - tileWidth / 4) / kingdomWidth)); };
        const auto row = [&](double y) { return static_cast<int>(std::floor((top - y) / kingdomHeight)); };
        // Going right and down, each border is drawn after the shading of both kingdoms it
        // touches, so its full thickness stays visible. The loop for ky starts at the upper edge
        // of the view, because y grows upwards and kingdoms count downwards.
        for (int kx = column(seen.x); kx <= column(seen.x + seen.width); ++kx) {
            for (int ky = row(seen.y + seen.height); ky <= row(seen.y); ++ky) {
                const double left = kx * kingdomWidth + tileWidth / 4, upper = top - ky * kingdomHeight;
                // Only what is seen: a driver may well make room for the whole of such a rectangle.
                const auto fill = [&](Rect area, Color color) {
                    const double x = std::max(area.x, seen.x), y = std::max(area.y, seen.y);
                    const double right = std::min(area.x + area.width, seen.x + seen.width);
                    const double above = std::min(area.y + area.height, seen.y + seen.height);
                    if (right > x && above > y) renderer.fill({x, y, right - x, above - y}, color);
                };
                // The indices here start at 0, those of the kingdoms at 1.
                if (!lit(kx + 1, ky + 1)) fill({left, upper - kingdomHeight, kingdomWidth, kingdomHeight}, {10, 16, 40, 105});
                // The broad dark line goes first and the narrow bright one on top of it. Each
                // kingdom draws its left and upper border only; the other two belong to its
                // neighbours.
                for (const auto& [thickness, color] : {std::pair(14.0, Color{42, 21, 8, 130}), std::pair(5.0, Color{230, 176, 73})}) {
                    fill({left - thickness / 2, upper - kingdomHeight, thickness, kingdomHeight}, color);
                    fill({left, upper - thickness / 2, kingdomWidth, thickness}, color);
                }
            }
        }
    }

private:
    static bool lit(int kx, int ky)
    {
        const ServerListRow* kingdom = player.serverMgr->getServerByPos(kx, ky);
        // There may be no kingdom at a place, hence the check before its sid is compared.
        return player.serverMgr->isMyServer(kx, ky) || (kingdom && player.kingdomActivityMgr->enemy() == kingdom->sid);
    }
    const TileView& view;
};

// --- the window

TileView::TileView(const MapView& map, const MapState& state)
    : viewW(tilesAcross(game.visibleSize.width, tileWidth)), viewH(tilesAcross(game.visibleSize.height, rowHeight)), map(map),
      state(state), world(player.serverMgr->getWorldSize()), ground(make<Ground>(*this)), standing(make<Node>()), signs(make<Node>())
{
    // The order is that of drawing: signs lie above all rows, and the borders with their shading
    // above everything.
    addChild(ground);
    addChild(standing);
    addChild(signs);
    addChild(make<Borders>(*this));
}

// Calls `draw` for the rows that `seen` touches and a few more, from the upper to the lower. Rows
// count downwards and y upwards: with height 10000, rows 50 apart and a view from y 4000 to 5000,
// it runs from 100 - 2 = 98 to 120 + 1 = 121.
template <class Draw> void TileView::eachRow(Rect seen, Draw draw) const
{
    if (!origin) return;
    const double height = mapSize(world).height;
    const int first = std::max(0, static_cast<int>((height - seen.y - seen.height) / rowHeight) - 2);
    const int last = std::min(world.height * rows - 1, static_cast<int>((height - seen.y) / rowHeight) + 1);
    for (int row = first; row <= last; ++row) draw(row);
}

template <class Draw> void TileView::eachTile(Rect seen, int row, Draw draw) const
{
    // Two columns more on the left and one on the right; a view that begins at 10 tile widths
    // starts with column 8.
    const int first = std::max(0, static_cast<int>(seen.x / tileWidth) - 2);
    const int last = std::min(world.width * columns - 1, static_cast<int>((seen.x + seen.width) / tileWidth) + 1);
    for (int column = first; column <= last; ++column) draw(Tile{column, row}, groundAt({column, row}));
}

// Turns a map tile into an index of the window's array. With viewH 10 and rim 2, an origin in row
// 100 puts row 78 at index row 0 and row 100 at 22. Nothing checks the bounds: the tile has to lie
// in the window or its rim.
int TileView::groundAt(Tile tile) const
{
    const int column = tile.column - origin->column + viewW + rim, row = tile.row - origin->row + 2 * viewH + rim;
    return gids[static_cast<std::size_t>(row * groundWidth() + column)];
}

void TileView::readGround()
{
    ground->forget();
    gids.assign(static_cast<std::size_t>(groundWidth() * (3 * viewH + 2 * rim)), Terrain::flat);
    const Tile corner{origin->column - viewW - rim, origin->row - 2 * viewH - rim};
    for (std::size_t i = 0; i < gids.size(); ++i) {
        const int place = static_cast<int>(i);
        const Tile tile{corner.column + place % groundWidth(), corner.row + place / groundWidth()};
        // Tiles outside the world and those with an object or a standing army stay flat, so no
        // tree or mountain shares the place with a city. This is why a change in MapState needs
        // the ground read anew.
        if (exists(tile, world) && !state.covered(tile)) gids[i] = static_cast<std::uint8_t>(terrain.gidAt(tile));
    }
}

bool TileView::posMapView(Tile lowerLeft, bool forced)
{
    // Makes the row even, 7 to 6; it works for negative rows too, -3 becoming -4.
    lowerLeft.row -= lowerLeft.row & 1;
    // The window reaches a whole view beyond the screen on each side, so nothing needs to be done
    // until the map has moved by that much. `forced` skips this test and makes every look anew.
    if (!forced && origin && std::abs(origin->column - lowerLeft.column) < viewW && std::abs(origin->row - lowerLeft.row) < viewH)
        return false;
    origin = lowerLeft;
    refreshMapViewObjs(forced);
    return true;
}

bool TileView::inWindow(Tile tile) const
{
    const int right = tile.column - origin->column, down = tile.row - origin->row;
    // Origin is the lower left of the screen and rows count downwards, so the screen lies at
    // negative `down`. With viewW 10 and viewH 12, an origin at column 100, row 200 covers columns
    // 90 to 119 and rows 176 to 211.
    return right >= -viewW && right < 2 * viewW && down >= -2 * viewH && down < viewH;
}

// Row nodes come before the objects, because putIntoView needs the node of an object's row. With
// `anew` even unchanged objects are built again.
void TileView::refreshMapViewObjs(bool anew)
{
    if (!origin) return;
    readGround();
    std::erase_if(rowNodes, [&](const auto& entry) {
        // The origin's own column is inside the window, so the row alone decides.
        if (inWindow({origin->column, entry.first})) return false;
        standing->removeChild(entry.second);
        return true;
    });
    for (int row = std::max(0, origin->row - 2 * viewH); row < std::min(origin->row + viewH, world.height * rows); ++row) {
        if (rowNodes.contains(row)) continue;
        rowNodes[row] = make<Row>(*this, row);
        // The row number is also the drawing order, which puts lower rows in front.
        standing->addChild(rowNodes[row], row);
    }

    // Compares just what the marks depend on. Each list of armies brings new ArmyInfo objects, so
    // comparing pointers alone would rebuild the view of every occupied field.
    const auto sameArmy = [](const ArmyInfo* a, const ArmyInfo* b) {
        return a == b || (a && b && a->pid == b->pid && a->unionID == b->unionID);
    };
    std::erase_if(shown, [&](const auto& entry) {
        const auto& [tile, was] = entry;
        const auto object = state.objectAt(tile);
        const auto army = state.standingAt(tile);
        // Without an object the tile can only stay what it was as a camp: an army is there now,
        // and there was no object before.
        const bool same = object ? was.object && *object == *was.object : army && !was.object;
        if (!anew && same && sameArmy(army.get(), was.army.get()) && inWindow(tile)) return false;
        // The nodes must leave their parents before the entry goes, or they would remain in the
        // scene.
        takeFromView(was);
        return true;
    });
    for (const auto& [tile, object] : state.objects()) show(tile, object, state.standingAt(tile));
    // Adds the camps. Fields with a gatherer were entered by the loop above, and show passes over
    // tiles it already has.
    for (const auto& [tile, army] : state.standing()) show(tile, state.objectAt(tile), army);
    // New entries begin unseen. Without this, showSeen could return at once on a map that has not
    // moved, and they would not appear.
    near.forget();
    showSeen();
}

void TileView::showSeen()
{
    if (!near.follow(map.visibleMap())) return;
    constexpr double across = 240, down = 100, up = 260;        // what a tile's picture and signs reach, from its middle
    // Tests a box of 480 by 360 around the middle. It reaches further up than down, because
    // pictures and signs rise above their tile.
    const auto shows = [&](Vec middle) { return near.meets({middle.x - across, middle.y - down, 2 * across, down + up}); };
    const double x = map.visibleMap().x;
    // Takes x from the view itself, so that only the height decides about a row.
    for (const auto& [row, node] : rowNodes) node->setVisible(shows({x, middleOf({0, row}).y}));
    for (auto& [tile, object] : shown) {
        if (shows(object.middle) == object.seen) continue;
        if (object.seen) takeFromView(object);
        else putIntoView(tile, object);
        // Flipped after the call: takeFromView does nothing for an object whose `seen` is already
        // false.
        object.seen = !object.seen;
    }
}

void TileView::putIntoView(Tile tile, Shown& object)
{
    // The view is built when the object first comes near and then kept, so coming back costs only
    // the two addChild calls.
    if (!object.view.body) {
        object.view = makeObjectView(object.object.get(), object.army.get());
        for (const Ref<Node>& part : {object.view.body, object.view.signs}) part->setPosition(object.middle);
    }
    // at() throws if the row has no node; show lets in only tiles of the window and the world, for
    // which refreshMapViewObjs has made one.
    rowNodes.at(tile.row)->addChild(object.view.body);
    signs->addChild(object.view.signs);
}

void TileView::takeFromView(const Shown& object)
{
    // An object not yet seen may have no nodes at all, so this test must come before they are
    // used.
    if (!object.seen) return;
    object.view.body->removeFromParent();
    object.view.signs->removeFromParent();
}

void TileView::show(Tile tile, std::shared_ptr<const MapObject> object, std::shared_ptr<const ArmyInfo> army)
{
    if (!inWindow(tile) || !exists(tile, world) || shown.contains(tile)) return;
    // Only notes the object; its nodes are left to putIntoView.
    shown.emplace(tile, Shown{std::move(object), std::move(army), middleOf(tile), {}});
}

void TileView::press(Tile tile)
{
    // Gives the former tile its colours back first, so that only one is dark at a time.
    lighten();
    pressed = tile;
    if (const auto found = shown.find(tile); found != shown.end() && found->second.seen) found->second.view.body->setTint({128, 128, 128});
}

void TileView::lighten()
{
    if (!pressed) return;
    // Asks for a body and not for `seen`: an object that has left the view since the press keeps
    // its nodes and would come back dark.
    if (const auto found = shown.find(*pressed); found != shown.end() && found->second.view.body) found->second.view.body->setTint({255, 255, 255});
    pressed.reset();
}
