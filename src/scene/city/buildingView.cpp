/*
 * Keeps one plot of the city in step with its record: a picture in the object layer, signs in the
 * sign layer above the same place, and the answers to touches. Building, upgrading, tearing down
 * and opening a plot all change the state first and then call redraw, which makes picture and
 * signs anew. Messages from the city refresh just the work or the events. `city` is null once the
 * view has been removed, so methods that may run later test it.
 */
#include "scene/city/buildingView.h"

#include "config.h"
#include "dataMgr/activity/bossActivityMgr.h"
#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/activity/soloActivityMgr.h"
#include "dataMgr/activity/unionActivityMgr.h"
#include "dataMgr/battle/fortressMgr.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/guide.h"
#include "dataMgr/hero.h"
#include "dataMgr/mansionUpgradeGift.h"
#include "dataMgr/soldierManager.h"
#include "dataMgr/takeInHeroMgr.h"
#include "engine/pictures.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/prisonMgr.h"
#include "scene/city/eventTip.h"
#include "scene/city/showtype.h"
#include "scene/cityMap.h"
#include "ui/popmenu/popmenu.h"
#include "vq/tables/cityRows.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

constexpr int wallDepth = 70;
constexpr Vec wallPlace{4673, 2365};
constexpr int guideZ = 99999;

// The wall's pieces, relative to its place: runs that follow the grid.
struct WallRun {
    const char* suffix;
    int pieces;
    Vec first, step;
};
constexpr Vec downRight{223.5, -111.75}, downLeft{-223.5, -111.75};
constexpr WallRun wallRuns[] = {
    {"_back.png", 3, {-735, 150}, downRight},  {"_front.png", 7, {-220, -110}, downLeft},
    {"_gate.png", 1, {-2135, -1068}, {}},      {"_back.png", 5, {-3955, -1021}, downRight},
    {"_corner.png", 4, {-2326, -1164}, downLeft},
};

}  // namespace

BuildingView::BuildingView(cityMap& city_, const BlockRow& plot)
    : BuildingObj(Building(plot)), city(&city_), ccLayer(make<Node>()), signs(make<Node>())
{
    // Just an empty plot can be unopened: its needMainLv lies above the highest main building.
    // checkOpened lifts this later.
    unopenedFlag = !built() && player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding) < plot.needMainLv;
    // An empty plot has nothing to listen for; buildBuilding makes up for it.
    if (built()) listenToCity();
    city->objLayer->addChild(ccLayer);
    city->signLayer->addChild(signs);
    redraw();
    if (isShowtype(showtype::activityBuilding)) Jmp2Here();      // the city opens here
}

BuildingView::~BuildingView() = default;

bool BuildingView::isShowtype(int showtype) const
{
    return bInfo && bInfo->showtype == showtype;
}

// A Ref, such as that of a help request under way, can keep the view alive after this. No message
// reaches it then, and the null `city` stops the calls that would touch the scene.
void BuildingView::onRemove()
{
    unregistAllMsg();
    city = nullptr;
}

void BuildingView::listenToCity()
{
    const auto look = [this] { showWorkingAnim(); };
    listen<MSG::CD_STARTED>(look);
    listen<MSG::CD_FINISHED>(look);
    // Countdowns are covered above. These kinds also depend on wounded soldiers, prisoners, the
    // hero's state or events, which change without one.
    switch (build.sid) {
    case buildingKind::hospital:
        listen<MSG::HOSPITAL_HURT_REFRESH>(look);
        listen<MSG::HOSPITAL_HEAL_FINISH>(look);
        break;
    case buildingKind::prison:
        listen<MSG::FAMOUS_HERO_NUM_CHANGE>(look);
        listen<MSG::PRISON_MGR>(look);
        break;
    case buildingKind::cemetery: listen<MSG::HERO_INFO_CHANGE>(look); break;
    case buildingKind::activityBuilding: {
        const auto announce = [this] { showActivityInfo(); };
        listen<MSG::SOLO_ACTIVITY>(announce);
        listen<MSG::UNION_ACTIVITY>(announce);
        listen<MSG::KINGDOM_ACTIVITY>(announce);
        listen<MSG::BOSS_ACTIVITY>(announce);
        listen<MSG::KING_BATTLE>(announce);
        break;
    }
    default: break;
    }
}

// --- picture

void BuildingView::redraw()
{
    const bool broad = isShowtype(showtype::mainBuilding) || isShowtype(showtype::watchtower);
    plotPlace = cityGrid::plotPlace(*block, broad);
    const int upperCorner = block->left + block->top;
    const bool wall = isShowtype(showtype::wall);
    ccLayer->setPosition(wall ? wallPlace : plotPlace.corner);
    // Plots are stacked by their upper corner: with left 12 and top 18 a building gets 30 and an
    // empty plot 5, so that it lies beneath its neighbours.
    ccLayer->setZOrder(wall ? wallDepth : built() ? upperCorner : upperCorner - 25);

    signs->setPosition(ccLayer->position());
    signs->removeAllChildren();
    if (ccNode) ccNode->removeFromParent();
    // These nodes go with the signs and the old ccNode. workingName has to be emptied too, or
    // showWorkingAnim would take the work for still drawn and leave the new picture without it.
    uplvIcon = helpIcon = workers = working = nullptr;
    workingName.clear();
    eventTip = nullptr;
    helpable = 0;
    if (wall) {
        drawWall();
    } else {
        ccNode = make<Image>(unopenedFlag ? config.dirUI.building + block->img + "_unopened.png" : imgPath);
        ccNode->setAnchor(0, 0);
    }
    ccLayer->addChild(ccNode);
    if (!built()) return;
    setAnimationRole();
    setLvInfo();
    // Needs the flag that setLvInfo has just made.
    checkUpIcon();
    showWorkingAnim();
    setHelpInfo();
    showActivityInfo();
}

void BuildingView::drawWall()
{
    ccNode = make<Node>();
    for (const WallRun& run : wallRuns) {
        for (int i = 0; i < run.pieces; ++i) {
            auto piece = make<Image>(imgPath + run.suffix);
            piece->setAnchor(0, 0);
            // The second piece of the front run lies at {-220 - 223.5, -110 - 111.75} = {-443.5,
            // -221.75}.
            piece->setPosition(run.first + run.step * i);
            ccNode->addChild(piece);
        }
    }
}

// --- touch

bool BuildingView::shows(Vec world) const
{
    // The image's bounds are tested before the point within its picture, so a tap on an empty
    // corner can go to what lies behind. For the wall one piece that is hit is enough.
    const auto solid = [world](const Node* node) {
        const auto* image = dynamic_cast<const Image*>(node);
        return image && image->covers(world) && solidAt(image->path(), image->toLocal(world));
    };
    return isShowtype(showtype::wall) ? std::ranges::any_of(ccNode->children(), solid) : solid(ccNode);
}

void BuildingView::onFocus()
{
    ccLayer->setTint({128, 128, 128});
    signs->setTint({128, 128, 128});
}

void BuildingView::onLostFocus()
{
    ccLayer->setTint({});
    signs->setTint({});
}

void BuildingView::onClicked()
{
    onLostFocus();
    if (!city) return;
    // Help goes before the menu: while the icon's bits are set, a tap on the building does the
    // same as one on the icon.
    if (helpable != 0) {
        requestHelp();
        city->lastTouchObj = nullptr;
        return;
    }
    openMenu();
}

void BuildingView::openMenu()
{
    if (!city) return;
    const Ref<BuildingView> self(this);                         // the menu may open a screen that changes the scene
    // Read before onShow, which may change the building or remove it from the city; for the same
    // reason `city` is tested again afterwards.
    const auto kind = build.sid;
    const bool scrolls = built() && !isShowtype(showtype::cemetery);
    city->lastTouchObj = this;                                  // the next tap on it closes the menu
    city->popmenu->onShow(*this);
    if (city && scrolls) Scroll2Here(0.5);
    if (kind > 0 && kind <= buildingKind::heroRoom) vq::uiHelper::playSound("building/" + std::to_string(kind) + ".wav");
}

void BuildingView::Scroll2Here(double seconds)
{
    if (!city) return;
    MapView& map = *city->mapScrollView;
    const double focus = city->zooms.focus;
    // Zooms in but not out: with a focus of 1.0 a map at 0.7 goes to 1.0 and one at 1.2 stays.
    // During the guide the zoom is left alone.
    const bool closer = map.zoom() < focus && player.guide->isFinished();
    map.animateTo(plotPlace.centre, closer ? focus : map.zoom(), seconds);
}

void BuildingView::Jmp2Here()
{
    if (city) city->mapScrollView->animateTo(plotPlace.centre, city->mapScrollView->zoom(), 0);
}

void BuildingView::addGuide()
{
    constexpr int firstStepWithArrow = 8007;
    // While the guide runs, the arrow waits for this step; having no current step counts as 0.
    if (!city || (!player.guide->isFinished() && player.guide->getCurStep().value_or(0) < firstStepWithArrow)) return;
    // The city holds one arrow, whichever building set it, so the old one goes first.
    removeGuide();
    auto arrow = make<Image>(config.dirUI.common + "guide_point.png");
    arrow->setAnchor(0.5, 1);
    arrow->setScale(1.5);
    arrow->setRotation(180);
    arrow->setPosition(plotPlace.centre);
    arrow->run(action::forever(action::jumpBy(0.8, {}, 50, 1)));
    // Hung in the city's layer and not in ccLayer, so it is placed by the plot's centre and
    // outlasts a redraw.
    city->objLayer->addChild(arrow, guideZ);
    city->guide = arrow;
}

void BuildingView::removeGuide()
{
    if (!city || !city->guide) return;
    city->guide->removeFromParent();
    city->guide = nullptr;
}

// --- changes

void BuildingView::buildBuilding(std::int64_t kind)
{
    // Level 1 on the same site: `bsid` and `bType` are kept from the empty plot.
    const BuildingRecord record{kind, 1, build.bsid, build.bType};
    player.buildingMgr->addBuilding(record);
    set(record);
    unopenedFlag = false;
    // Comes after the new record is set, since the messages are chosen by `build.sid`.
    listenToCity();
    redraw();
    changed();
}

void BuildingView::upgradeBuilding()
{
    update();
    redraw();
    if (isShowtype(showtype::mainBuilding)) {
        vq::sendMsg<MSG::UPGRADEGIFT_GET>();
        // A higher main building can open other plots, so the city passes the new level on.
        if (city) city->checkOpened(build.lv);
    }
    changed();
}

void BuildingView::changed()
{
    vq::uiHelper::playSound("build.wav");
    // The new level may fulfil what other buildings need, so all flags are checked.
    if (city) city->checkAllBuildingsUpIcon();
    starEffect();
}

void BuildingView::destoryBuilding()
{
    if (city) city->popmenu->buildingGone(*this);
    player.buildingMgr->removeBuilding(build.bType, build.bsid);
    // Without this a later buildBuilding would add its listeners to those of the old building.
    unregistAllMsg();
    update();
    redraw();
    vq::uiHelper::playSound("build.wav");
    if (city) city->checkAllBuildingsUpIcon();
}

void BuildingView::checkOpened(int mainLv)
{
    // A plot with needMainLv 6 stays closed at level 5 and opens at 6; an open one isn't drawn
    // again.
    if (!unopenedFlag || block->needMainLv > mainLv) return;
    unopenedFlag = false;
    redraw();
}
