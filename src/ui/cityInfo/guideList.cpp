/*
 * Builds the column of queue icons from one table and keeps it in step with the queues. A table
 * row gives an icon its animation, its picture and the texts for a tap; the QueueIcon draws
 * itself, while this screen decides which icons show and where they stand. Messages about a queue
 * or about the wounded go through refresh(), which redraws the icon and then arranges the column,
 * because a change of work can also change who is wanted. Taps are carried out in the city scene,
 * where the building is looked up.
 */
#include "ui/cityInfo/guideList.h"

#include "dataMgr/guide.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/city/lead.h"
#include "scene/cityMap.h"
#include "ui/buildList/buildList.h"
#include "ui/guide/guideSteps.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"

#include <algorithm>

using namespace engine;

namespace {

// Takes the picture from the step below the work's level: work with level 5 uses the row for level
// 4. Without a row the name is empty, and QueueIcon then keeps the picture it has; the other
// functions here that look up a row do the same.
std::string construction(const CdInfo& work)
{
    const UpgradeRow* step = game.data.upgradeStep(work.sid, work.level - 1);
    if (!step) return {};
    return config.dirUI.building + step->img + (work.sid == buildingKind::wall ? "_gate.png" : "");
}

std::string soldier(int type)
{
    const ArmyRow* row = player.soldierManager->getArmyInfoByType(type);
    return row ? config.dirUI.soldier + row->image : std::string();
}

std::string recruit(const CdInfo& work)
{
    return soldier(work.type);
}

std::string research(const CdInfo& work)
{
    // The division drops the last two digits, so sid 10203 shows 102.png.
    return config.dirUI.research + std::to_string(work.sid / 100) + ".png";
}

std::string patient(const CdInfo& work)
{
    // Shows the first kind of soldier with a count. Positions start at 0 and types at 1: counts of
    // 0, 0, 40, 7 give type 3.
    const auto first = std::ranges::find_if(work.soldier, [](std::int64_t count) { return count != 0; });
    return first == work.soldier.end() ? std::string() : soldier(static_cast<int>(first - work.soldier.begin()) + 1);
}

std::string trap(const CdInfo& work)
{
    const TrapRow* row = game.data.trap.bySid(work.sid);
    return row ? config.dirUI.trap + row->image : std::string();
}

std::string equipment(const CdInfo& work)
{
    return config.dirUI.equip + std::to_string(work.equip) + ".png";
}

constexpr int alliesCanHelp = 12415;
constexpr int buildFarm = 4003, buildBarracks = 4010, builderStep = 8007, tutorialEnds = 8008;
// The order matters. The first three rows are the icons that are always there and must match
// UI_guideList::fixed, the builder comes first because the guide points at icons.front(), and the
// hospital comes fourth because news of the wounded refreshes icons[fixed]. Icons and tap handlers
// keep references to these rows, which live as long as the program.
constexpr Queue queues[] = {
    {CDTYPE::BUILD, "Panel_builder", "builder", 8, 1.0 / 8, construction, true},
    {CDTYPE::BRANCH, "Panel_trainer", "train", 5, 1.0 / 5, recruit, true, buildingKind::barracks, 12403, 12404, 12408},
    {CDTYPE::RESEARCH, "Panel_researcher", "research", 5, 1.0 / 5, research, true, buildingKind::academy, 12405, 12406, 12407},
    {CDTYPE::REMEDY, "Panel_doctor", "remedy", 10, 1.0 / 5, patient, false, buildingKind::hospital, 12410, 12411, 12409},
    {CDTYPE::TRAP, "Panel_trapMaker", "trap", 7, 1.0 / 5, trap, false, buildingKind::wall, 12412, 12412, 12412, false},
    {CDTYPE::EQUIP, "Panel_equipMaker", "equip", 5, 1.0 / 5, equipment, false, buildingKind::smithy, 12413, 12413, 12414, false},
};

}  // namespace

UI_guideList::UI_guideList()
{
    openPlain("cdList_new.json");
    for (const Queue& queue : queues) {
        icons.push_back(make<QueueIcon>(queue, widget(queue.panel)));
        // The icon is already in the list here, so the doctor makes the size 4 and is the first to
        // leave his position. The three places come from the layout, top one first.
        if (icons.size() > fixed) places.push_back(icons.back()->panel().position());
        onTap(icons.back()->floor(), [this, &queue] { tapped(queue); });
    }
    // Both are read before arrange() moves or stretches anything. Each later layout starts from
    // these values, so repeated changes don't add up.
    switchPlace = widget("Image_switch").position();
    packedHeight = widget("Panel_frame").get("Image_bg").size().height;
    arrange();
    onTap("Image_switch", [this] {
        pulledDown = !pulledDown;
        arrange();
    });

    const auto queueChanged = [this](const CdNews& change) {
        for (const Ref<QueueIcon>& icon : icons)
            if (icon->queue.cdType == change.cdType) refresh(*icon);
    };
    listen<MSG::CD_STARTED>(queueChanged);
    listen<MSG::CD_FINISHED>(queueChanged);
    // Wounded soldiers alone can make the idle doctor wanted, without a queue starting or ending.
    const auto woundedChanged = [this] { refresh(*icons[fixed]); };
    listen<MSG::HOSPITAL_HURT_REFRESH>(woundedChanged);
    listen<MSG::HOSPITAL_HEAL_FINISH>(woundedChanged);
    Node& builder = icons.front()->floor();
    guideSteps(*this, {{.steps = {buildFarm}, .control = builder, .act = [this] { leadToBuildList(2, buildFarm); }},
                       {.steps = {buildBarracks}, .control = builder, .act = [this] { leadToBuildList(1, buildBarracks); }},
                       {{builderStep}, builder}},
               [this](int step) {                       // the tutorial shows the column only while it is about it
                   layer->setVisible(step == buildFarm || step == buildBarracks || step == builderStep || step == tutorialEnds);
               });
}

void UI_guideList::heartbeat(double dt)
{
    for (const Ref<QueueIcon>& icon : icons) icon->heartbeat(dt);
}

void UI_guideList::refresh(QueueIcon& icon)
{
    icon.refresh();
    arrange();
}

// --- the icons behind the switch

bool UI_guideList::wanted(const QueueIcon& icon) const
{
    return icon.busy() ||
           (icon.queue.cdType == CDTYPE::REMEDY && player.soldierManager->getHurtArmy().getSoldierTotalNumber() > 0);
}

void UI_guideList::arrange()
{
    // Counts icons on view and icons with something to do. Folded up, three may be waiting while
    // none is shown, and the switch must still be there to tap.
    std::size_t shown = 0, waiting = 0;
    for (std::size_t i = fixed; i < icons.size(); ++i) {
        Node& icon = icons[i]->panel();
        const bool isWanted = wanted(*icons[i]);
        waiting += isWanted;
        if (!icon.visible()) icons[i]->refresh();
        icon.setVisible(isWanted && pulledDown);
        if (icon.visible()) icon.setPosition(places[shown++]);
    }
    // With nothing left to show the column folds, so the next queue to start waits behind the
    // switch.
    if (shown == 0) pulledDown = false;

    // The distance between two places is the height of a row. With places at y 300 and 220 and two
    // icons shown, the drop is 160: the switch hangs 160 lower and the column grows by as much.
    const double drop = static_cast<double>(shown) * (places[0].y - places[1].y);
    auto& handle = widget("Image_switch");
    handle.setVisible(waiting > 0);
    handle.setAnchor(0.5, pulledDown ? 0 : 1);          // hangs from the same point, whichever way it looks
    handle.setRotation(pulledDown ? 180 : 0);
    handle.setPosition(switchPlace - Vec{0, drop});
    Node& column = widget("Panel_frame").get("Image_bg");
    column.setSize(column.size().width, packedHeight + drop);
}

// --- taps

void UI_guideList::tapped(const Queue& queue)
{
    lead::inCity([&queue](cityMap& city) {
        // The builder has no building and no texts for a tap, so this ends before the rest.
        if (queue.building == 0) {
            lead::toBuilder(city);
            player.guide->stepEx({builderStep});
            return;
        }
        // Read when the city is there, not at the tap. A missing building decides the text first,
        // then possible help, then whether the queue is busy. A busy academy that allies can help
        // is scrolled to without its menu; one they can't help opens the menu.
        const bool busy = player.cdBox->getCD(queue.cdType) > 0, help = busy && player.cdBox->canHelp(queue.cdType);
        const Ref<BuildingView> building = city.getPlotOf(queue.building);
        if (building && help) lead::toPlot(city, *building);    // its help icon is the player's to tap
        else if (building) building->openMenu();
        else if (queue.invitesToBuild) lead::toPlotFor(city, queue.building);
        lead::say(!building ? queue.missing : help ? alliesCanHelp : busy ? queue.busy : queue.idle);
    });
}

void UI_guideList::leadToBuildList(int area, int step)
{
    lead::inCity([this, area, step](cityMap& city) {
        const Ref<BuildingView> plot = city.getBlock(area);
        if (!plot) return;
        plot->Scroll2Here(0.8);
        // The list waits a second, longer than the 0.8 given to the scroll, and the guide's step
        // is reported only once the list has been added.
        layer->after(1, [this, plot, step] {
            addUI(make<UI_buildList>(*plot));
            player.guide->stepEx({step});
        });
    });
}
