/*
 * Runs the map screen: the view's movements, taps and server news all end in the same few refresh
 * steps. A moved view goes through onScrolled(), which shifts the tiles, the fortress and the
 * centre position; the header follows with the next heartbeat. Requests go out around that centre,
 * and their replies are stored in the shared map state, from which showNews() redraws tiles and
 * armies. A press records the tile in tileInfo, and the tap that may follow works from this
 * record. After preExit() the helpers are gone, so late callbacks have to test isValid() first.
 */
#include "scene/kingdomMap.h"

#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/battle/fortressMgr.h"
#include "dataMgr/marchMgr.h"
#include "dataMgr/serverMgr.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "scene/kingdom/armyLayer.h"
#include "scene/kingdom/conflictManager.h"
#include "scene/kingdom/sourceUIHelper.h"
#include "scene/kingdom/tileView.h"
#include "ui/bigMap/kingdomMapInfo.h"
#include "ui/bigMap/popmenuMap.h"
#include "ui/mainMenu/mainHeaderInfo.h"
#include "ui/mainMenu/mainMenu.h"
#include "ui/march/marchManager.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/systemRows.h"
#include "vq/uiHelper.h"

using namespace engine;
using namespace kingdomGrid;
using vq::uiHelper::RA_scale;

namespace {
// onScrolled() sets tickCount to 11 when the tiles were laid out anew, so the request follows
// about a second later. Another new layout within that second sets it back to 11, and a long pan
// does not ask at every step.
constexpr double refreshTime = 12, refreshSoon = 11;            // seconds of tickCount

std::pair<int, int> kingdomOfCity()
{
    const std::pair<int, int> place = player.serverMgr->getWorldPos(player.serverMgr->getMyPosServerID());
    return place.first ? place : std::pair(1, 1);               // a kingdom that the world map lacks
}

}

// The bars come before gotoPosition(), which tells the header where the view is. The
// SourceUIHelper takes a reference to the conflict manager, which must therefore exist first.
kingdomMap::kingdomMap()
    : Scene(KINGDOM), world(player.serverMgr->getWorldSize()), cityKingdom(kingdomOfCity())
{
    buildMap();
    buildBars();
    gotoPosition(player.serverMgr->getMyPosition());
    listenToMap();
    conflictManager = make<ConflictManager>();
    sourceUIHelper = std::make_unique<SourceUIHelper>(*conflictManager);
    if (game.services.audio) game.services.audio->playMusic("sound/background2.mp3");
}

// Defined here because the header just declares SourceUIHelper, and a unique_ptr needs the whole
// type to delete it.
kingdomMap::~kingdomMap() = default;

kingdomMap* kingdomMap::find()
{
    return dynamic_cast<kingdomMap*>(game.curScene.get());
}

void kingdomMap::visit(Position place, std::int64_t kingdom, Way way, bool arrow)
{
    // Captures by value, since behind the clouds it runs long after visit() has returned.
    const auto show = [=](kingdomMap& map) {
        map.gotoPosition(place, {}, kingdom);
        if (arrow) map.showGuidePoint(place, {}, kingdom);
    };
    if (const Ref<kingdomMap> map = find()) {
        map->closeAllUI();
        return show(*map);
    }
    // The new map is built when this runs, not when visit() is called, so the old scene stays
    // whole while its clouds close.
    const auto enter = [show] {
        const auto map = make<kingdomMap>();
        map->enter();
        show(*map);
    };
    if (way == AT_ONCE) enter();
    else game.curScene->onExitAnim(enter);
}

void kingdomMap::buildMap()
{
    constexpr double tapMoves = 5;                              // points that a finger may stray
    mapScrollView = make<MapView>();
    mapScrollView->setName("kingdom");
    mapScrollView->setSize(game.visibleSize);
    mapScrollView->inner().setSize(mapSize(world));
    mapScrollView->setDragThreshold(tapMoves);
    mapScrollView->setZoomLimits(RA_scale, 2 * RA_scale);
    mapScrollView->setZoom(1.2 * RA_scale, {0, 0});
    tiles = make<TileView>(*mapScrollView, things);
    marches = make<ArmyLayer>(*mapScrollView, things);
    for (Ref<Node>* each : {&fortressLayer, &guideLayer, &popmenuLayer}) *each = make<Node>();
    // From the ground up: armies pass over the fortress, and the arrow and the menu's layer lie
    // over both.
    for (const Ref<Node>& each : {Ref<Node>(tiles), fortressLayer, Ref<Node>(marches), guideLayer, popmenuLayer}) mapScrollView->inner().addChild(each);
    buildFortress();
    requests = std::make_unique<TileRequests>(tiles->viewH, [this](const WorldPosition& asked, const Record& reply) {
        if (isValid()) onResponseMapInfo(asked, reply);
    });
    // Set after the zoom and after the tiles, fortress and requests are made: onScrolled() uses
    // the tiles and the fortress without a test.
    mapScrollView->onChanged([this] { onScrolled(); });
    mapScrollView->onTouch([this](const Touch& touch) { touched(touch); });
    addCCNode(mapScrollView);
}

void kingdomMap::buildBars()
{
    auto info = make<Node>(), normal = make<Node>(), modal = make<Node>();
    // Screens lie above the bars, and modal ones above those. The tree owns the three nodes;
    // normalLayer and modalLayer are plain pointers that Scene uses as parents from now on.
    for (const Ref<Node>& each : {info, normal, modal}) addCCNode(each);
    normalLayer = normal.get();
    modalLayer = modal.get();
    header = make<UI_KingdomMapInfo>();
    placeBar(header, info);
    placeBar(make<UI_marchMgrBtn>(), info);
    placeBar(make<UI_mainHeaderInfo>(), info);
    mainMenu = make<UI_mainMenu>(this);
    placeBar(mainMenu, info);
    popmenu = make<UI_PopmenuMap>(*popmenuLayer);
    placeBar(popmenu, info);
}

void kingdomMap::listenToMap()
{
    listen<MSG::MAP_ARMY_ATTACK>([this](const MapArmyNews& news) {
        things.addArmy(news.army, cityKingdom, news.byClick);
        showNews();
    });
    // The stored objects are the same as before, but they may have to look different, hence the
    // forced refresh.
    const auto allianceChanged = [this] {
        tiles->refreshMapViewObjs(true);
        marches->refresh(true);
        requestMapInfo();
    };
    listen<MSG::UNION_JOIN_SUCCESS>(allianceChanged);
    listen<MSG::UNION_NOTIFY>([allianceChanged](const UnionNews& news) {
        if (news.type == UnionNews::LEFT) allianceChanged();
    });
    listen<MSG::KING_BATTLE>([this] { updateFortressInfo(); });
    listen<MSG::CITY_POS_CHANGED>([this](const CityPosNews& news) {
        // Must come first: gotoPosition() without a kingdom falls back on cityKingdom, and would
        // otherwise show the new coordinates in the old kingdom.
        cityKingdom = kingdomOfCity();
        tiles->refreshMapViewObjs(true);
        refreshHeader();                                        // the way home is another one
        if (!news.show) return;
        closeAllUI();
        gotoPosition({news.x, news.y});
        requestMapInfo();
    });
    listen<MSG::KINGDOM_ACTIVITY>([this] { tiles->refreshMapViewObjs(true); });
}

void kingdomMap::onEnter()
{
    Ref<Node> examples = makeObjectExamples();
    examples->setPosition(game.visibleSize.width / 2, game.visibleSize.height / 2);
    examples->setScale(mapScrollView->zoom());                  // as sharp as on the map
    onEnterAnim(examples);
}

void kingdomMap::preExit()
{
    // The base class stops the messages and closes the screens while the members below still
    // exist. Afterwards onScrolled() and refreshHeader() find null and skip the menu and the
    // header.
    Scene::preExit();
    popmenu = nullptr;
    header = nullptr;
    requests = nullptr;
    sourceUIHelper = nullptr;
}

void kingdomMap::heartbeat(double dt)
{
    Scene::heartbeat(dt);
    // A screen's heartbeat may have left this scene; header and requests are null then.
    if (!isValid()) return;
    header->showWayHome(!popmenu->isShow);          // it may lie over the menu's buttons
    checkArmy(dt);
    marches->heartbeat();
    if ((tickCount += dt) >= refreshTime) requestMapInfo();
    requests->heartbeat();
    conflictManager->heartBeat(dt);
    // However often the view moved since the last heartbeat, the header is written once.
    if (scrolled) refreshHeader();
}

// --- the view

Vec kingdomMap::mapPointOf(Position place, const std::string& name, std::int64_t sid) const
{
    const ServerMgr& servers = *player.serverMgr;
    const ServerListRow* kingdom = servers.getServerBySid(sid);
    if (!kingdom && !name.empty()) kingdom = servers.getServerByName(name);
    auto [kx, ky] = kingdom ? servers.getWorldPos(kingdom->sid) : cityKingdom;
    if (kx == 0) std::tie(kx, ky) = cityKingdom;                // a kingdom without a place in the world
    return pTile2Map(coKingdom2Tile({kx, ky, place.x, place.y}), world);
}

void kingdomMap::gotoPosition(Position place, const std::string& kingdom, std::int64_t sid, bool animate)
{
    constexpr double flight = 0.5;
    if (popmenu && popmenu->isShow) popmenu->hide();            // its tile is left behind
    mapScrollView->animateTo(mapPointOf(place, kingdom, sid), mapScrollView->zoom(), animate ? flight : 0);
    refreshHeader();
}

void kingdomMap::onScrolled()
{
    const Rect seen = mapScrollView->visibleMap();
    const double height = mapSize(world).height;
    // Rows are half a tile high and count from the top, while the map's y grows upwards. A lower
    // edge 3 tile heights below the top gives row 6; a left edge at 2.5 tile widths gives column
    // 2.
    if (tiles->posMapView({static_cast<int>(seen.x / tileWidth), static_cast<int>((height - seen.y) / (tileHeight / 2))}))
        tickCount = refreshSoon;
    // Has to follow posMapView(), which may just have changed what the window holds.
    tiles->showSeen();
    const WorldPosition before = centerPosition;
    centerPosition = coTile2Kingdom(pMap2Tile({seen.x + seen.width / 2, seen.y + seen.height / 2}, world));
    // The one fortress picture is moved when the centre enters another kingdom. centerPosition
    // starts in kingdom -1, -1, so the first call places it too.
    if (before.kx != centerPosition.kx || before.ky != centerPosition.ky) resetFortressPos();
    if (popmenu) popmenu->zoomed(mapScrollView->zoom());
    scrolled = true;
}

void kingdomMap::refreshHeader()
{
    scrolled = false;
    if (!header) return;
    header->setDisInfo(player.serverMgr->getMyPosition(), centerPosition);
    header->setPosInfo(player.serverMgr->formatPosition(centerPosition, true));
}

void kingdomMap::requestMapInfo()
{
    // Regular requests and those made at once share this count, so the next regular one comes a
    // full 12 seconds after either.
    tickCount = 0;
    requests->requireData(centerPosition);
}

void kingdomMap::onResponseMapInfo(const WorldPosition& asked, const Record& reply)
{
    things.take(asked, requests->range, reply, player.getServerTime());
    const bool home = std::pair(asked.kx, asked.ky) == cityKingdom;
    // Armies are taken from replies about the city's own kingdom. Without an army array in the
    // reply, the known ones stay as they are.
    if (const Record& armies = vq::at(reply, "army"); home && armies.is_array()) things.takeArmies(armies, cityKingdom);
    showNews();
}

void kingdomMap::showNews()
{
    tiles->refreshMapViewObjs();
    marches->refresh();
}

// Only the server knows what becomes of an army whose way or work is over.
void kingdomMap::checkArmy(double dt)
{
    constexpr double pause = 2;
    constexpr int arrivedArmies = 2;
    sinceCheck += dt;
    // One question is open at a time. sinceCheck goes back to 0 just when something is sent, so
    // while nothing has arrived every heartbeat looks again, and a new arrival need not wait for
    // the pause.
    if (checking || sinceCheck < pause) return;
    Record arrived = Record::array();
    for (const auto& [id, army] : things.armies())
        if (army.info->state != ArmyInfo::CAMPED && army.info->tEnd < player.getServerTime()) arrived.push_back(id);
    if (arrived.empty()) return;
    checking = true;
    sinceCheck = 0;
    vq::httpCmdSequence.send(vq::worldCommand(arrivedArmies, player.serverMgr->getMyPosServerID(), {{"id", arrived}},
                                              [this, alive = Ref<kingdomMap>(this), arrived](const Record& reply) {
        // Cleared before the tests, so that a failed reply does not block later checks. The armies
        // then stay and are asked about again after the pause.
        checking = false;
        if (!isValid() || vq::num(reply, "result", -1) != 0) return;
        // All armies asked about go first, then those in the reply come back with new data. Asked
        // about 7 and 9 and told of 9 alone, the map loses 7 and renews 9.
        for (const Record& id : arrived) things.removeArmy(vq::num(id));
        for (const Record& row : vq::at(reply, "army")) things.addArmy(row, cityKingdom);
        showNews();
    }));
}

void kingdomMap::showGuidePoint(Position place, const std::string& kingdom, std::int64_t sid)
{
    if (!guidePoint) {
        guidePoint = make<Image>(config.dirUI.common + "guide_point.png");
        guidePoint->setAnchor(0.5, 1);
        // Turned upside down around its top edge, the picture stands above the place with that
        // edge on it.
        guidePoint->setScale(1, -1);
        guideLayer->addChild(guidePoint);
    }
    guidePoint->setVisible(true);
    // The arrow is used again for later places; without this a second jump would be added to the
    // one still running.
    guidePoint->stopAllActions();
    guidePoint->setPosition(mapPointOf(place, kingdom, sid));
    guidePoint->run(action::forever(action::jumpBy(0.8, {}, 50, 1)));
}

void kingdomMap::removeGuidePoint()
{
    if (guidePoint) guidePoint->setVisible(false);
}

// --- touch. The map view pans and zooms; what reaches us as ended was a tap.

void kingdomMap::touched(const Touch& touch)
{
    if (!isValid()) return;
    switch (touch.phase) {
    case TouchPhase::began: return pressed(touch.point);
    case TouchPhase::moved: return;
    // The second tap of a double tap must not reach tapped(), which would hide the menu that the
    // first one opened.
    case TouchPhase::ended: return touch.again ? lighten() : tapped();    // a double tap opens a menu, too
    case TouchPhase::cancelled: return lighten();
    }
}

void kingdomMap::pressed(Vec point)
{
    lighten();
    const Tile tile = pMap2Tile(mapScrollView->mapPointAt(point), world);
    // Outside the world touching stays false, so the end of this touch does nothing in tapped().
    if (!exists(tile, world)) return;
    touching = true;
    tileInfo = {tiles->terrain.typeAt(tile), coTile2Kingdom(tile), things.objectAt(tile), things.standingAt(tile)};
    tileInfo.fortress = onFortress({tileInfo.position.x, tileInfo.position.y});
    if (!tileInfo.fortress) return tiles->press(tile);
    // Any tile of the fortress stands for the whole: the tap then centres and opens the menu on
    // the fortress's own place, whichever part was touched.
    tileInfo.position.x = kingdomGrid::fortress.x;
    tileInfo.position.y = kingdomGrid::fortress.y;
    fortress->setTint({128, 128, 128});
}

void kingdomMap::lighten()
{
    touching = false;
    // Both are reset without asking which one was dark; a white tint shows the picture in its own
    // colours.
    tiles->lighten();
    fortress->setTint({255, 255, 255});
}

void kingdomMap::tapped()
{
    if (!touching) return;
    lighten();
    removeGuidePoint();
    const ServerListRow* kingdom = player.serverMgr->getServerByPos(tileInfo.position.kx, tileInfo.position.ky);
    const Position place{tileInfo.position.x, tileInfo.position.y};
    // An open menu makes the tap a mere closing of it. Where no kingdom lies, no menu opens.
    if (popmenu->isShow) popmenu->hide();
    else if (kingdom) {
        // Comes before onShow(), because it hides a menu that is shown. The view is still in
        // flight when the menu opens, so the menu gets the place from mapPointOf() and not from
        // the view.
        gotoPosition(place, {}, kingdom->sid, true);
        popmenu->onShow(tileInfo, mapPointOf(place, {}, kingdom->sid), kingdom->name);
    }
    things.removeArmyByClick();
    showNews();
    if (std::pair(tileInfo.position.kx, tileInfo.position.ky) == cityKingdom) conflictManager->request(place);
}

// --- the fortress of the kingdom in view

void kingdomMap::buildFortress()
{
    constexpr double ground = 0.31;                             // its middle, as a share of the picture's height
    fortress = make<Image>(config.dirUI.fortress + "fortress.png");
    fortress->setAnchor(0.5, ground);
    const auto [width, height] = fortress->size();
    fortressGlow = vq::sequenceAniHelper::createAnimSprite("bigMap", "fortress_protect", 20, 1.0 / 12);
    fortressGlow->setAdditive(true);
    fortressGlow->setScale(2.75);
    fortressGlow->setPosition(width / 2, height * 0.45);
    kingMark = make<Image>(config.dirUI.common + "kd_13.png");
    kingMark->setPosition(width / 2, height);
    // As children of the fortress, glow and mark move with it, and their places are measured in
    // its picture.
    fortress->addChild(fortressGlow);
    fortress->addChild(kingMark);
    fortressLayer->addChild(fortress);
    updateFortressInfo();
}

void kingdomMap::updateFortressInfo()
{
    const KingBattle* battle = player.fortressMgr->getFortressInfo();
    // Without news of the battle, glow and mark stay as they were.
    if (!battle) return;
    fortressGlow->setVisible(battle->open != globalData::OPEN_STATUS::OPEN);
    kingMark->setVisible(battle->pid != 0);
}

void kingdomMap::resetFortressPos()
{
    WorldPosition place{centerPosition.kx, centerPosition.ky, kingdomGrid::fortress.x, kingdomGrid::fortress.y};
    const Vec lower = pTile2Map(coKingdom2Tile(place), world);
    place.y -= 2;
    // Halfway between the fortress's tile and the one whose y is 2 less, in the kingdom of the
    // centre.
    fortress->setPosition((lower + pTile2Map(coKingdom2Tile(place), world)) * 0.5);
}
