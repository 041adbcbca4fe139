/*
 * Builds the world map from the server list, then waits for the server to tell of the kings. The
 * constructor runs buildMap(), which gives each row a place by its index and stores it in
 * `kingdoms`; nothing is added to that list later, so pointers into it stay good.
 * httpReqWorldInfo() repeats its request until showKings() gets an answer, which fills the hidden
 * plates and opens their kingdoms. Until then touched() ignores touches; afterwards the start of a
 * touch marks a kingdom, and its end hands the marked one to act().
 */
#include "scene/worldMap.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "scene/kingdom/namePlate.h"
#include "scene/kingdomMap.h"
#include "scene/world/worldGrid.h"
#include "ui/common/dialogs.h"
#include "ui/world/worldTouchPop.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

#include <span>

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr Color cream{255, 244, 208}, dark{42, 21, 8};

// Its colour says how a kingdom stands to the player.
Ref<Image> makeName(const ServerListRow& kingdom)
{
    constexpr Color capital{255, 212, 7}, home{3, 229, 0}, countryman{14, 89, 152}, foreign{150, 2, 2};
    constexpr double letters = 24;
    constexpr Size room{40, 36};
    const ServerListRow* mine = player.serverMgr->getMyServer();
    // The capital and the player's own kingdom keep the plate's first image, the others get the
    // light one. While the player has no server, all but the capital count as foreign.
    const bool bright = kingdom.type == 1 || (mine && kingdom.sid == mine->sid);
    const Color color = kingdom.type == 1 ? capital : bright ? home : mine && kingdom.country == mine->country ? countryman : foreign;
    Ref<Image> plate = makeNamePlate(kingdom.name, color, letters, room);
    if (!bright) plate->setImage(config.dirUI.world + "name_bg_light.png");
    return plate;
}

constexpr double lineRim = 8, lineStep = 33;

// Three lines on a plate: they are read on land and sea.
Ref<Image> makeLines()
{
    constexpr double letters = 25;
    constexpr Size room{172, 30};                           // up to the next kingdom
    auto plate = make<Image>(config.dirUI.map + "name_bg.png");
    plate->setSlice({14, 10, 14, 10});
    plate->setVisible(false);
    // From the last line to the first, because positions count upwards: the first child lies
    // highest, at 4 + 2 * 33 = 70, and so children and texts have the same order.
    for (int i = 2; i >= 0; --i) {
        auto line = make<Label>("", letters);
        line->setAnchor(0, 0);
        line->setPosition(lineRim, lineRim / 2 + i * lineStep);
        line->setArea(room);
        line->setTextColor(cream);
        line->setOutline(dark, 2);
        plate->addChild(line);
    }
    return plate;
}

// As large as its texts.
void fillLines(Node& plate, std::span<const std::string> texts)
{
    // The plate needs at least as many children as there are texts. Three texts, the longest 120
    // wide, make it 136 by 107.
    double width = 0;
    for (std::size_t i = 0; i < texts.size(); ++i) {
        auto& line = dynamic_cast<Label&>(*plate.children()[i]);
        line.setText(texts[i]);
        width = std::max(width, line.textSize().width);
    }
    plate.setSize(width + 2 * lineRim, static_cast<double>(texts.size()) * lineStep + lineRim);
    plate.setVisible(true);
}

}  // namespace

worldMap::worldMap() : Scene(WORLD), icons(make<Node>()), names(make<Node>()), descriptions(make<Node>())
{
    // Needs the three nodes from the initializer list, as it puts them into the map. The screen
    // layers are added after it.
    buildMap();
    auto normal = make<Node>(), modal = make<Node>();
    addCCNode(normal);
    addCCNode(modal);
    normalLayer = normal.get();
    modalLayer = modal.get();
    overlay = make<UI_worldTouchPop>();
    placeBar(overlay, normal);
    httpReqWorldInfo();
    if (game.services.audio) game.services.audio->playMusic("sound/background2.mp3");
}

worldMap::~worldMap() = default;

worldMap* worldMap::find()
{
    return dynamic_cast<worldMap*>(game.curScene.get());
}

void worldMap::preExit()
{
    Scene::preExit();
    // removeAllModalUI() can still be called after this and then skips the overlay.
    overlay = nullptr;
}

void worldMap::removeAllModalUI()
{
    Scene::removeAllModalUI();
    if (overlay) overlay->hide();
}

// --- the view

void worldMap::buildMap()
{
    constexpr double tapMoves = 5, linesFrom = 1.2;
    const auto count = static_cast<int>(std::ssize(game.data.serverList));
    // 50 kingdoms need 8 tiles, so the side is 3 and the edge 2880 points. Tiles that no kingdom
    // has reached yet still get their ground.
    const int side = worldGrid::sideFor(count);
    const double edge = side * worldGrid::tileEdge;
    mapScrollView = make<MapView>();
    mapScrollView->setName("world");
    mapScrollView->setSize(game.visibleSize);
    mapScrollView->inner().setSize(edge, edge);
    mapScrollView->setDragThreshold(tapMoves);
    for (int tile = 0; tile < side * side; ++tile) {
        auto ground = make<Image>(config.dirUI.world + "serverMap.png");
        ground->setAnchor(0, 0);
        ground->setPosition(tile % side * worldGrid::tileEdge, tile / side * worldGrid::tileEdge);
        mapScrollView->inner().addChild(ground);
    }
    for (const Ref<Node>& each : {icons, names, descriptions}) mapScrollView->inner().addChild(each);
    kingdoms.reserve(static_cast<std::size_t>(count));
    // The number of kingdoms stored so far is the index of this row, since add() appends exactly
    // one.
    for (const ServerListRow& row : game.data.serverList) add(row, worldGrid::placeOf(static_cast<int>(std::ssize(kingdoms))));

    const auto [width, height] = game.visibleSize;
    // At the least zoom the map still covers the screen both ways: with an edge of 1920, a screen
    // of 960 by 640 needs 0.5 for its width and 0.33 for its height, so 0.5 counts unless half of
    // RA_scale is more.
    const double least = std::max({width / edge, height / edge, vq::uiHelper::RA_scale / 2});
    mapScrollView->setZoomLimits(least, 3 * least);
    mapScrollView->setZoom(least, {});
    // Works only after the loop above, because it looks the name up in `kingdoms`. It keeps the
    // zoom set just before.
    if (const ServerListRow* home = player.serverMgr->getMyServer()) gotoPosition(home->name);
    zoom = mapScrollView->zoom();
    mapScrollView->onChanged([this] {
        if (std::exchange(zoom, mapScrollView->zoom()) != zoom) descriptions->setVisible(zoom > linesFrom);
    });
    mapScrollView->onTouch([this](const Touch& touch) { touched(touch); });
    addCCNode(mapScrollView);
}

void worldMap::add(const ServerListRow& row, Vec place)
{
    const bool capital = row.type == 1;
    auto icon = make<Image>(config.dirUI.world + row.img);
    icon->setPosition(place);
    icons->addChild(icon);
    const double share = capital ? 0.4 : 0.25;              // of the icon, to each side: labels begin there
    const Size half{icon->size().width * share, icon->size().height * share};
    Ref<Image> name = makeName(row);
    name->setPosition(place.x, place.y - half.height);
    names->addChild(name);
    if (const ServerListRow* home = player.serverMgr->getMyServer(); home && home->sid == row.sid) {
        auto flag = make<Image>(config.dirUI.common + "kd_7.png");
        // Left of the name plate or of the icon, whichever reaches further: an icon 200 wide gives
        // 33, a name 100 wide gives 60, so the flag stands 60 to the left.
        flag->setPosition(place.x - std::max(half.width * 2 / 3, name->size().width / 2 + 10), place.y - half.height);
        names->addChild(flag);
    }
    constexpr double belowName = 20, top = 0.45;            // of the icon, above its middle
    const Ref<Node> lines = makeLines();
    // Has to come before the push_back below, while the size of `kingdoms` is still this row's
    // index.
    const bool below = worldGrid::hasRoomBelow(static_cast<int>(std::ssize(kingdoms)));
    // With room below, the plate hangs by its top edge under the name; otherwise it stands on its
    // bottom edge near the icon's top. Either way it grows away from the icon when fillLines()
    // sizes it.
    lines->setAnchor(0.5, below ? 1 : 0);
    lines->setPosition(place.x, below ? place.y - half.height - belowName : place.y + icon->size().height * top);
    descriptions->addChild(lines);
    kingdoms.push_back({row.sid, row.name, capital, icon, lines});
}

void worldMap::gotoPosition(const std::string& name)
{
    // If two kingdoms share a name, the first in the server list is taken.
    const auto kingdom = std::ranges::find(kingdoms, name, &Kingdom::name);
    if (kingdom != kingdoms.end()) mapScrollView->animateTo(kingdom->icon->position(), mapScrollView->zoom(), 0);
}

// --- the kings

// A server that is busy is asked again: nobody could enter a kingdom otherwise.
void worldMap::httpReqWorldInfo()
{
    constexpr int kings = 10;
    constexpr double pause = 3;
    // The captured Ref keeps the scene alive until the reply comes, however long that takes, and
    // isValid() then drops a reply that comes too late. A reply without a result reads as -1 and
    // is asked for again like a busy one.
    vq::httpCmdSequence.send(vq::worldCommand(kings, 0, Record::object(), [this, alive = Ref<worldMap>(this)](const Record& reply) {
        if (!isValid()) return;
        if (vq::num(reply, "result", -1) == 0) showKings(vq::at(reply, "king"));
        else layer->after(pause, [this] { httpReqWorldInfo(); });
    }));
}

void worldMap::showKings(const Record& rows)
{
    // Set even if no row follows: taps work from now on, and a kingdom without a row answers with
    // a box.
    answered = true;
    const auto orNone = [](const std::string& name) { return name.empty() ? getStrByID(5147) : name; };
    for (const Record& row : rows) {
        // Column 0 is the sid, 1 and 2 are names that may be empty, 3 is the server time from
        // which the age counts. Rows of kingdoms that aren't in the server list are skipped.
        const auto kingdom = std::ranges::find(kingdoms, vq::num(row, 0), &Kingdom::sid);
        if (kingdom == kingdoms.end()) continue;
        const std::int64_t age = player.getServerTime() - vq::num(row, 3);
        const std::string texts[] = {vq::format(getStrByID(5382), orNone(vq::text(row, 1))), vq::format(getStrByID(5513), orNone(vq::text(row, 2))),
                                     vq::format(getStrByID(5512), vq::datetime::strTime(age))};
        fillLines(*kingdom->lines, texts);
        kingdom->open = true;
    }
}

// --- touch. As on the kingdom map: what reaches us as ended was a tap.

void worldMap::touched(const Touch& touch)
{
    if (!answered || touch.phase == TouchPhase::moved) return;
    // Taken before mark() clears it. The kingdom under the start of the touch counts, not the one
    // under its end, and a touch that ends in another way than a tap only removes the mark.
    Kingdom* const tapped = touch.ended() ? marked : nullptr;
    mark(touch.phase == TouchPhase::began ? kingdomAt(mapScrollView->mapPointAt(touch.point)) : nullptr);
    if (tapped) act(*tapped);
}

void worldMap::mark(Kingdom* kingdom)
{
    // The old mark goes first, so that at most one icon is dark, and marking the same kingdom
    // again leaves it dark.
    if (marked) marked->icon->setTint({});
    marked = kingdom;
    if (marked) marked->icon->setTint({128, 128, 128});
}

worldMap::Kingdom* worldMap::kingdomAt(Vec point)
{
    constexpr double top = 0.8;                             // clouds and flags above it don't count
    const auto hit = std::ranges::find_if(kingdoms, [point](const Kingdom& each) {
        const Size size = each.icon->size();
        // Measured from the icon's lower left corner. For an icon of 100 by 100 at {500, 500}, the
        // point {520, 535} becomes {70, 85} and misses, as only heights below 80 count. Where
        // icons overlap, the first in the list is hit.
        const Vec inside = point - each.icon->position() + Vec{size.width / 2, size.height / 2};
        return inside.x > 0 && inside.x < size.width && inside.y > 0 && inside.y < size.height * top;
    });
    return hit == kingdoms.end() ? nullptr : &*hit;
}

void worldMap::act(const Kingdom& kingdom)
{
    // Asked first, so the capital can't be entered even when the server has told of its king.
    if (kingdom.capital) addModalUI(make<UI_successBox>(getStrByID(5300), getStrByID(5301)));
    else if (!kingdom.open) addModalUI(make<UI_successBox>(getStrByID(5521), getStrByID(5520)));
    else enterKingdom(kingdom.sid);
}

void worldMap::enterKingdom(std::int64_t sid)
{
    kingdomMap::visit(kingdomGrid::fortress, sid);
}
