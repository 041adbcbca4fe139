/*
 * Builds the city scene and ties its parts together: the map that pans and zooms, the bars over
 * it, a view for each plot, the scenery and the popup menu. objs lists the plots' views, and
 * objMap finds them by tile. A touch comes in through touched(); plotAt() finds its plot, which
 * touchedObj holds until the touch ends or is cancelled. News of countdowns is passed on to the
 * plots, which redraw their icons. onEnter() makes the scene known as cityView, and preExit()
 * takes that back and detaches the plots.
 */
#include "scene/cityMap.h"

#include "dataMgr/guide.h"
#include "dataMgr/sceneAnimMgr.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/prisonMgr.h"
#include "scene/city/buildingView.h"
#include "scene/city/scenery.h"
#include "ui/cityInfo/cityInfo.h"
#include "ui/cityInfo/guideList.h"
#include "ui/common/sysNotice.h"
#include "ui/hero/heroLevelup.h"
#include "ui/mainEffect/mainEffect.h"
#include "ui/mainMenu/mainHeaderInfo.h"
#include "ui/mainMenu/mainMenu.h"
#include "ui/popmenu/popmenu.h"
#include "vq/tables/cityRows.h"

#include <algorithm>
#include <ctime>

using namespace engine;

namespace {
// Unique as long as y stays below 1000, and the grid has only 128 tiles each way: (47, 92) gives
// 47092. A tile just off the grid meets no stored key either: (5, -1) gives 4999, which would need
// a y of 999.
int tileKey(int x, int y) { return x * 1000 + y; }
}

cityMap::cityMap(bool loginFlag_)
    : Scene(CITY), zooms(cityGrid::zoomsFor(game.visibleSize)), loginFlag(loginFlag_)
{
    // The layers exist before anything fills them, but buildMap() adds the map to the scene first,
    // so that bars and dialogs lie above it.
    for (Ref<Node>* each : {&effectLayer, &infoLayer, &uiLayer, &modalUILayer}) *each = make<Node>();
    buildMap();
    for (const Ref<Node>& each : {effectLayer, infoLayer, uiLayer, modalUILayer}) addCCNode(each);
    normalLayer = uiLayer.get();
    modalLayer = modalUILayer.get();
    buildBars();
    buildPlots();
    scenery::addWaterfalls(*objLayer);
    scenery::addWalkers(*objLayer);
    scenery::addDragon(*objLayer);
    setRain(player.sceneAnimMgr->getFlag() == 0);
    popmenu = make<UI_Popmenu>(*this);
    placeBar(popmenu, popmenuLayer);
    listenToCity();                                 // after the plots: they hear of everything first
    prisonMgr.getHero();
    if (game.services.audio) game.services.audio->playMusic("sound/background.mp3");
}

cityMap::~cityMap()
{
    // Another city may have become cityView in the meantime and must keep its place.
    if (cityView == this) cityView = nullptr;
}

void cityMap::buildMap()
{
    mapScrollView = make<MapView>();
    mapScrollView->setName("city");
    mapScrollView->setSize(game.visibleSize);
    mapScrollView->inner().setSize(cityGrid::mapSize);
    mapScrollView->setZoomLimits(zooms.least, zooms.most);
    mapScrollView->setZoom(zooms.start, {0, 0});
    mapScrollView->setOffset({0, 0});
    auto ground = make<Node>();
    objLayer = make<Node>();
    signLayer = make<Node>();
    popmenuLayer = make<Node>();
    // The order is that of drawing: signs above all that stands in the city, the popup menu above
    // the signs.
    for (const Ref<Node>& each : {ground, objLayer, signLayer, popmenuLayer}) mapScrollView->inner().addChild(each);
    standing = scenery::addGroundAndObjects(*ground, *objLayer);
    mapScrollView->onChanged([this] { standing.showNear(mapScrollView->visibleMap()); });
    mapScrollView->onTouch([this](const Touch& touch) { touched(touch); });
    // When a touch on open ground is cancelled, touched() keeps its finger in openGroundFinger.
    // The end of that finger is seen here and closes the menu, as a tap on the ground does.
    mapScrollView->observeTouches([this](const Touch& touch) {
        const bool over = touch.phase == TouchPhase::ended || touch.phase == TouchPhase::cancelled;
        if (over && touch.finger == openGroundFinger) panEnded();
    });
    addCCNode(mapScrollView);
}

// The fixed bars, from the lowest to the topmost.
void cityMap::buildBars()
{
    placeBar(make<UI_mainEffect>(), effectLayer);
    placeBar(make<UI_mainHeaderInfo>(), infoLayer);
    placeBar(make<UI_cityInfo>(), infoLayer);
    mainMenu = make<UI_mainMenu>(this);
    placeBar(mainMenu, infoLayer);
    placeBar(make<UI_guideList>(), infoLayer);
}

// --- plots

void cityMap::buildPlots()
{
    for (const BlockRow& plot : game.data.block) {
        if (plot.type == 1 || plot.type == 2) addBuilding(plot);
    }
    // The map got its zoom and offset before there was a callback or a plot, so the first choice
    // of what is drawn has to be made here.
    standing.showNear(mapScrollView->visibleMap());
}

void cityMap::addBuilding(const BlockRow& plot)
{
    auto view = make<BuildingView>(*this, plot);
    cover(plot.left, plot.right, plot.top, plot.bottom, view);
    // Besides its own plot the wall takes four strips of tiles. It isn't given to standing, so it
    // is not hidden when the view moves away: one box around its middle wouldn't hold it.
    if (view->build.sid == buildingKind::wall) {                  // it runs around the city
        cover(47, 83, 92, 95, view);
        cover(80, 83, 68, 91, view);
        cover(80, 83, 3, 56, view);
        cover(60, 79, 6, 8, view);
    } else {
        // A plot with its middle at (1000, 1000) counts as near while the view meets 650 to 1350
        // across and 750 to 1400 up. Picture and signs get the same area, so they come and go
        // together.
        constexpr double across = 350, down = 250, up = 400;      // what a building and its signs reach, and more
        const Vec middle = view->place().centre;
        for (Node* each : {&view->node(), &view->signNode()})
            standing.add({middle.x - across, middle.y - down, 2 * across, down + up}, each);
    }
    objs.push_back(view);
}

void cityMap::cover(int left, int right, int top, int bottom, BuildingView* view)
{
    // Both ends belong to the rectangle, which is cut to the grid. Where two overlap, the view
    // covered last gets the tile.
    for (int x = std::max(left, 0); x <= std::min(right, cityGrid::tiles - 1); ++x)
        for (int y = std::max(top, 0); y <= std::min(bottom, cityGrid::tiles - 1); ++y) objMap[tileKey(x, y)] = view;
}

Ref<BuildingView> cityMap::getPlot(int area, std::int64_t plot) const
{
    const auto found = std::ranges::find_if(
        objs, [&](const Ref<BuildingView>& each) { return each->build.bType == area && each->build.bsid == plot; });
    return found == objs.end() ? nullptr : *found;
}

Ref<BuildingView> cityMap::getPlotOf(std::int64_t kind) const
{
    Ref<BuildingView> highest;
    for (const Ref<BuildingView>& each : objs) {
        // Only a higher level replaces the find, so among equals the first in objs stays; null if
        // none is built.
        if (each->build.sid == kind && (!highest || each->build.lv > highest->build.lv)) highest = each;
    }
    return highest;
}

// The first plot of that type, in the order of the table, that is empty and already opened; null
// if there is none.
Ref<BuildingView> cityMap::getBlock(int area) const
{
    const auto found = std::ranges::find_if(
        objs, [&](const Ref<BuildingView>& each) { return each->build.bType == area && !each->built() && !each->locked(); });
    return found == objs.end() ? nullptr : *found;
}

Ref<BuildingObj> cityMap::getBuilding(int area, std::int64_t plot)
{
    return getPlot(area, plot);
}

Ref<BuildingObj> cityMap::getBuildingBySid(std::int64_t kind)
{
    return getPlotOf(kind);
}

void cityMap::checkAllBuildingsUpIcon()
{
    for (const Ref<BuildingView>& each : objs) each->checkUpIcon();
}

void cityMap::setAllBuildingHelpInfo()
{
    for (const Ref<BuildingView>& each : objs) each->setHelpInfo();
}

void cityMap::checkOpened(int mainLv)
{
    for (const Ref<BuildingView>& each : objs) each->checkOpened(mainLv);
}

// --- life

void cityMap::onEnter()
{
    cityView = this;
    onEnterAnim();
    // A city made with false, as by lead::inCity(), shows neither notice nor guide.
    if (!loginFlag) return;
    UI_sysNotice::show();
    player.guide->run();
}

void cityMap::preExit()
{
    constexpr double tooLong = 0.3;
    const std::clock_t begin = std::clock();
    if (cityView == this) cityView = nullptr;
    Scene::preExit();
    for (const Ref<BuildingView>& each : objs) each->onRemove();
    // The plots were told just now that the city is left, so no touch may lead back to them.
    lastTouchObj = touchedObj = nullptr;
    popmenu = nullptr;                              // it holds on to the scene that it was shown in
    player.clockEnd("cityMap:preExit", begin, tooLong);
}

void cityMap::heartbeat(double dt)
{
    Scene::heartbeat(dt);
    // Frames are gathered until the interval is full, and the plots get the whole sum: with an
    // interval of 1 and frames of 0.4, the third one passes on 1.2 and the count starts again at
    // 0.
    objTickCount += dt;
    if (objTickCount < config.interval.objHeartbeat) return;
    for (const Ref<BuildingView>& each : objs) each->heartbeat(objTickCount);
    objTickCount = 0;
}

void cityMap::researchChanged()
{
    // Of several academies only the highest is told.
    if (const Ref<BuildingView> building = getPlotOf(buildingKind::academy)) building->setHelpInfo();
}

void cityMap::listenToCity()
{
    // The plot is looked up when the news comes, as the countdown names the one being built on.
    // The listener keeps its own copy of this lambda, which would otherwise be gone with this
    // call.
    const auto constructionHelp = [this] {
        const CdInfo& cd = player.cdBox->getCDInfo(CDTYPE::BUILD);
        if (const Ref<BuildingView> building = getPlot(cd.btype, cd.bsid)) building->setHelpInfo();
    };
    listen<MSG::CD_STARTED>([this, constructionHelp](const CdNews& param) {
        if (param.cdType == CDTYPE::RESEARCH) return researchChanged();
        if (param.cdType != CDTYPE::BUILD) return;
        checkAllBuildingsUpIcon();
        constructionHelp();
    });
    listen<MSG::CD_FINISHED>([this](const CdNews& param) {
        if (param.cdType == CDTYPE::RESEARCH) return researchChanged();
        if (param.cdType != CDTYPE::BUILD) return;
        checkAllBuildingsUpIcon();
        // At the end all plots are asked, not just one named by the countdown.
        setAllBuildingHelpInfo();
    });
    listen<MSG::HERO_LV_UP>([this] { addModalUI(make<UI_heroLevelup>()); });
    listen<MSG::UNION_JOIN_SUCCESS>([this] { setAllBuildingHelpInfo(); });
    listen<MSG::SCENE_ANIM_CHANGE>([this](int flag) { setRain(flag == 0); });
}

void cityMap::setRain(bool rains)
{
    // The old drops always go first, so a repeated call doesn't double the rain.
    for (const Ref<Node>& drop : std::exchange(raindrops, {})) drop->removeFromParent();
    if (rains) raindrops = scenery::addRaindrops(*objLayer);
}

// --- touch. The map view pans and zooms; what reaches us as ended was a tap.

void cityMap::touched(const Touch& touch)
{
    if (!isValid()) return;
    switch (touch.phase) {
    case TouchPhase::began: return pressed(touch.point);
    case TouchPhase::moved: return;
    case TouchPhase::ended: return tapped(touch.again);
    case TouchPhase::cancelled:
        if (touchedObj) touchedObj->onLostFocus();
        else openGroundFinger = touch.finger;
        touchedObj = nullptr;
    }
}

void cityMap::pressed(Vec point)
{
    // A press can come while another plot still has the focus; that one has to give it up before
    // touchedObj changes.
    if (touchedObj) touchedObj->onLostFocus();
    openGroundFinger = -1;
    touchedObj = plotAt(point);
    if (touchedObj) touchedObj->onFocus();
}

// The ground decides; where it is nobody's, the topmost building that towers over it.
BuildingView* cityMap::plotAt(Vec world) const
{
    const cityGrid::Tile tile = cityGrid::mapToTile(mapScrollView->mapPointAt(world));
    if (const auto found = objMap.find(tileKey(tile.x, tile.y)); found != objMap.end()) return found->second;
    BuildingView* top = nullptr;
    // Heights are compared before the picture is tested, which spares shows() for views that
    // couldn't win. At equal height the later one in objs wins.
    for (const Ref<BuildingView>& each : objs)
        if ((!top || each->node().zOrder() >= top->node().zOrder()) && each->shows(world)) top = each;
    return top;
}

// A double tap on a building opens its menu, as a single one does.
void cityMap::tapped(bool again)
{
    // Cleared at once, so that the next press doesn't take this plot for one still held, whichever
    // way the tap goes on.
    const Ref<BuildingView> plot = std::exchange(touchedObj, nullptr);
    if (again) {
        if (plot) plot->onLostFocus();
        return;
    }
    if (!plot) return panEnded();
    // A separate tap on the plot in lastTouchObj closes its menu. Clearing it lets the following
    // tap reach onClicked() again.
    if (plot == lastTouchObj) {
        plot->onLostFocus();
        lastTouchObj = nullptr;
        popmenu->hide();
        return;
    }
    plot->onClicked();
}

void cityMap::panEnded()
{
    openGroundFinger = -1;
    lastTouchObj = nullptr;
    // preExit() sets popmenu to null, so it is tested first.
    if (popmenu && popmenu->show) popmenu->hide();
}

void cityMap::onRestoreCamera(bool fast)
{
    MapView& map = *mapScrollView;
    // The map only moves outwards, around its present middle. On a screen of 1024 x 1792 the least
    // zoom is 1.1 * 0.5 = 0.55 and start 0.99: from the focus zoom of 1.32 it returns to 0.99,
    // while at 0.8 it stays as it is.
    if (map.zoom() <= zooms.start) return;
    const Vec middle = map.mapPointAt(map.centre());
    map.animateTo(middle, zooms.start, fast ? 0 : 0.5);
}
