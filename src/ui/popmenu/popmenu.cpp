/*
 * Opens a small menu of up to four buttons over a tapped plot, or goes straight to another screen
 * where no menu applies. onShow picks the family by the building's showtype, fills and places the
 * buttons and lets the menu grow; a tap then leads through openInstead, which closes the menu and
 * frees the city's last touched object. `show` and `plot` together tell whether there is a menu to
 * act on, since standBy sets the first without the second. The upgrade button follows the building
 * countdown, checked at each heartbeat.
 */
#include "ui/popmenu/popmenu.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/guide.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/city/showtype.h"
#include "scene/cityMap.h"
#include "ui/activity/activity.h"
#include "ui/buildList/buildList.h"
#include "ui/build_upgrade/build_upgrade.h"
#include "ui/common/bufManager.h"
#include "ui/cemetery/cemetery.h"
#include "ui/common/buildingScreen.h"
#include "ui/informationBuilding/informationBuilding.h"
#include "ui/frame/fullScreenFrame.h"
#include "ui/guide/guideSteps.h"
#include "ui/item/speedItem.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/uiEffect.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

enum Index { INFO, UPGRADE, OPER, OPER_SPEED, BUTTONS };
constexpr const char* names[BUTTONS] = {"Image_info", "Image_upgrade", "Image_oper", "Image_operSpeed"};

// Around the middle of the plot.
constexpr Vec places[BUTTONS] = {{-70, -160}, {70, -160}, {-200, -90}, {200, -90}};
// Used when exactly three buttons are visible, so that one stands in the middle.
constexpr Vec placesOfThree[] = {{-140, -90}, {0, -160}, {140, -90}};

constexpr int guideBarracks = 5003;
constexpr const char* speedIcon = "popmenu_20.png";

}  // namespace

const UI_Popmenu::Family* UI_Popmenu::familyOf(int showtype)
{
    // An empty family still gets a menu with information and upgrade, whereas a showtype not
    // listed here gets none. The academy's second button, for example, appears only while the
    // RESEARCH countdown runs. The activity building has a false `standard` and so shows just its
    // own two buttons.
    static const std::map<int, Family> families{
        {showtype::mainBuilding, {{11909, "popmenu_7.png"}, {11910, "popmenu_12.png"}}},
        {showtype::resourceField, {}},
        {showtype::storehouse, {}},
        {showtype::academy, {{11913, "popmenu_12.png"}, {11914, speedIcon}, CDTYPE::RESEARCH}},
        {showtype::altar, {}},
        {showtype::barracks, {{11917, "popmenu_14.png"}, {11918, speedIcon}, CDTYPE::BRANCH}},
        {showtype::embassy, {{11905, "popmenu_17.png"}}},
        {showtype::smithy, {{11911, "popmenu_8.png"}, {11912, speedIcon}, CDTYPE::EQUIP}},
        {showtype::hallOfWar, {{11906, "popmenu_13.png"}}},
        {showtype::hospital, {{11915, "popmenu_16.png"}, {11916, speedIcon}, CDTYPE::REMEDY}},
        {showtype::market, {{11907, "popmenu_10.png"}}},
        {showtype::prison, {{11908, "popmenu_9.png"}}},
        {showtype::villa, {}},
        {showtype::wall, {{11919, "popmenu_19.png"}, {11920, speedIcon}, CDTYPE::TRAP}},
        {showtype::watchtower, {}},
        {showtype::courtyard, {{11904, "popmenu_14.png"}}},
        {showtype::activityBuilding, {{11923, "popmenu_21.png"}, {11924, "popmenu_22.png"}, 0, false}},
    };
    const auto found = families.find(showtype);
    return found == families.end() ? nullptr : &found->second;
}

UI_Popmenu::UI_Popmenu(cityMap& city_) : city(&city_), content(loadLayout(config.dirUI.root + "popMenu.json"))
{
    content->setVisible(false);
    uiLayer->addChild(content);                 // on the map, and grows with its zoom
    for (int i = 0; i < BUTTONS; ++i) {
        buttons.push_back(&content->get<Button>(names[i]));
        onTap(button(i), [this, i] { tapped(i); });
    }
    listen<MSG::BUILDING_FLAG>([this] {
        if (show && plot) showUpgrade();
    });
    guideSteps(*this, {{{guideBarracks}, button(OPER)}});
}

UI_Popmenu::~UI_Popmenu() = default;

void UI_Popmenu::onRemove()
{
    // With both cleared, a late call finds nothing to do: hide leaves the camera alone,
    // openInstead returns at once, and taps and heartbeats stop at the missing plot.
    plot = nullptr;
    city = nullptr;
    UI::onRemove();
}

void UI_Popmenu::onShow(BuildingView& building)
{
    plot = &building;
    // The order matters: an unbuilt plot is sent to the build list before its building data is
    // looked at. A built one without bInfo or without a family ends at the plain page below.
    if (!plot->built()) return openInstead(make<UI_buildList>(*plot));
    if (plot->bInfo && plot->bInfo->showtype == showtype::cemetery) return openInstead(make<UI_cemetery>(*plot->bInfo));
    family = plot->bInfo ? familyOf(plot->bInfo->showtype) : nullptr;
    if (!family) return openInstead(make<UI_buildingDef>(*plot));

    show = true;
    content->get<Label>("Label_title").setText(plot->bInfo->name);
    button(INFO).get<Label>("Label_text").setText(getStrByID(11901));
    button(INFO).setVisible(family->standard);
    showUpgrade();
    showEntry(OPER, family->oper);
    showEntry(OPER_SPEED, family->operSpeed);
    // Comes after showEntry, which would make the button visible again.
    if (family->speeds != 0 && !player.cdBox->running(family->speeds)) button(OPER_SPEED).setVisible(false);
    placeButtons();

    // Ends a closing animation that may still be running; its last action would otherwise hide the
    // menu just opened.
    content->stopAllActions();
    content->setVisible(true);
    content->setPosition(plot->place().centre);
    content->setScale(0);
    content->run(action::scaleTo(0.3, cityGrid::signScale()));
}

void UI_Popmenu::hide(bool fast)
{
    show = false;
    content->stopAllActions();
    if (fast) content->setVisible(false);
    else content->run(action::sequence({action::scaleTo(0.4, 0), action::hide()}));
    // After onRemove there is no city whose camera could be restored.
    if (city) city->onRestoreCamera(fast);
}

void UI_Popmenu::standBy()
{
    content->stopAllActions();
    content->setVisible(false);
    plot = nullptr;
    if (city) city->lastTouchObj = nullptr;
    // Set without a plot, so every use of `show` that needs a building has to check `plot` as
    // well.
    show = true;
}

void UI_Popmenu::buildingGone(const BuildingView& from)
{
    // The comparison leaves a menu over another plot open. No screen follows.
    if (show && plot == &from) openInstead(nullptr);
}

void UI_Popmenu::heartbeat(double dt)
{
    UI::heartbeat(dt);
    // The status also changes by the mere passing of time, as when the countdown reaches zero, so
    // it is polled. Comparing it first avoids rebuilding the button and its spinner at each
    // heartbeat.
    if (show && plot && family && buildStatus() != status) showUpgrade();
}

// --- buttons

void UI_Popmenu::showEntry(int index, const Entry& entry)
{
    button(index).setVisible(entry.caption != 0);
    // A caption of 0 stands for no entry: the button is hidden, its text emptied and its icon left
    // as it was.
    button(index).get<Label>("Label_text").setText(entry.caption ? getStrByID(entry.caption) : std::string());
    if (entry.caption) button(index).get<Image>("Image_icon").setImage(config.dirUI.common + entry.icon);
}

void UI_Popmenu::placeButtons()
{
    const auto shown = std::ranges::count_if(buttons, [](const Button* each) { return each->visible(); });
    // Hidden buttons take up no place. With two visible, they get the first two of `places`, left
    // and right above the plot, whichever buttons they are.
    const Vec* place = shown == 3 ? placesOfThree : places;
    for (Button* each : buttons)
        if (each->visible()) each->setPosition(*place++);
}

UI_Popmenu::BUILD_STATUS UI_Popmenu::buildStatus() const
{
    const CdInfo& work = player.cdBox->getCDInfo(CDTYPE::BUILD);
    // Either the countdown is marked as ended, or it has run out while the building flag is not
    // set. This is tested first, because an ended countdown must not count as work in progress.
    if (work.ended || (work.cd <= 0 && !player.buildingMgr->getBuildingFlag())) return WAITING;
    if (work.cd <= 0) return NORMAL;
    // Both the plot and the type have to match; otherwise the work belongs to another building.
    return work.bsid == plot->build.bsid && work.btype == plot->build.bType ? BUILDING : BUILDING_OTHER;
}

void UI_Popmenu::showUpgrade()
{
    constexpr int upgrades = 11902, speedsUp = 11903, speedsUpDemolition = 11922;
    status = buildStatus();
    // For the building being worked on, the button speeds up the work instead of starting an
    // upgrade, with its own caption for a demolition.
    if (status == BUILDING) {
        const bool demolishes = player.cdBox->getCDInfo(CDTYPE::BUILD).type == CdInfo::DEMOLITION;
        showEntry(UPGRADE, {demolishes ? speedsUpDemolition : speedsUp, speedIcon});
    } else {
        showEntry(UPGRADE, {upgrades, "popmenu_5.png"});
    }
    button(UPGRADE).setVisible(family->standard);
    // Work under way can be sped up even when the building has no next step.
    button(UPGRADE).setEnabled(status == BUILDING || plot->nextStep());

    // showUpgrade runs repeatedly on the same button, so the old spinner has to go before a new
    // one is added.
    if (waitAnim) waitAnim->removeFromParent();
    waitAnim = nullptr;
    if (status != WAITING) return;
    waitAnim = vq::uiEffect::spinner();
    waitAnim->setScale(1.5);
    waitAnim->setPosition(button(UPGRADE).size().width / 2, button(UPGRADE).size().height / 2);
    button(UPGRADE).addChild(waitAnim);
}

// --- where they lead

void UI_Popmenu::tapped(int index)
{
    if (!show || !plot) return;
    if (index == UPGRADE) return tappedUpgrade();
    if (index == INFO) return openInstead(make<UI_informationBuilding>(*plot));
    if (index == OPER_SPEED && family->speeds != 0) return openInstead(make<UI_speedItem>(family->speeds));
    if (index == OPER_SPEED && plot->bInfo->showtype == showtype::mainBuilding) return openInstead(make<UI_bufManagerUI>());
    if (index == OPER_SPEED) return openInstead(make<UI_activity>(2));
    // The copy and the scene are taken before the menu closes, and the rest of the method works
    // with them instead of `plot`.
    const Building building = *plot;
    const Ref<Scene> above = scene();
    openInstead(nullptr);
    showBuildingScreen(*above, building);
    if (building.bInfo->showtype == showtype::barracks) player.guide->stepEx({guideBarracks});
}

void UI_Popmenu::tappedUpgrade()
{
    // The button may still look enabled while the spinner turns, so the tap is refused here.
    if (status == WAITING) return;
    if (status == BUILDING) return openInstead(make<UI_speedItem>(CDTYPE::BUILD));
    openInstead(make<UI_buildUpgrade>(*plot));
}

void UI_Popmenu::openInstead(Ref<UI> screen)
{
    // Needs a plot from here on, as removeGuide is called on it. A null screen just closes the
    // menu.
    if (!city) return;
    plot->removeGuide();
    city->lastTouchObj = nullptr;
    if (screen) addUI(screen);
    hide(true);
}

UI_buildingDef::UI_buildingDef(const Building& building)
{
    auto frame = make<UI_fullScreenFrame>();
    frame->setTitle(building.bInfo ? building.bInfo->name : std::string());
    addChildUI(frame);
}
