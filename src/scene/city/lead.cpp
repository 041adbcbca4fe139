/*
 * Finds the plot for a kind of building, a quest or the running construction, moves the view there
 * and opens its menu or puts an arrow over it. The lookups yield null where no plot fits, and the
 * functions that return bool then give false and move nothing. inCity() supplies the city when
 * another scene is shown.
 */
#include "scene/city/lead.h"

#include "dataMgr/questManager.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "ui/popmenu/popmenu.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/systemRows.h"

namespace lead {

namespace {

void pointAt(cityMap& city, BuildingView& plot)
{
    toPlot(city, plot);
    plot.addGuide();
}

engine::Ref<BuildingView> plotFor(cityMap& city, std::int64_t kind)
{
    // Plots are sought by the type in the kind's row; an unknown kind yields null.
    const BuildingRow* building = game.data.building.bySid(kind);
    return building ? city.getBlock(building->type) : nullptr;
}

// The building that a quest is about, or a free plot for it.
engine::Ref<BuildingView> placeOf(cityMap& city, std::int64_t sid)
{
    enum Showtype { BUILDING = 1, PLOT };
    // An id of 0 isn't looked up; like an unknown quest or another showtype it ends in null.
    const QuestsRow* quest = sid ? game.data.quests.bySid(sid) : nullptr;
    if (!quest) return nullptr;
    if (quest->showtype == BUILDING) return city.getPlotOf(quest->parameter1);
    return quest->showtype == PLOT ? plotFor(city, quest->parameter1) : nullptr;
}

}  // namespace

// In the city the callback runs at once; from elsewhere it waits for the exit animation and the
// new city's enter(), so a caller must not count on its work being done on return.
void inCity(std::function<void(cityMap&)> there)
{
    if (auto* city = dynamic_cast<cityMap*>(game.curScene.get())) return there(*city);
    game.curScene->onExitAnim([there = std::move(there)] {
        const auto city = engine::make<cityMap>(false);
        city->enter();
        there(*city);
    });
}

bool toBuilding(cityMap& city, std::int64_t kind)
{
    const engine::Ref<BuildingView> building = city.getPlotOf(kind);
    if (building) building->openMenu();
    return static_cast<bool>(building);
}

bool pointAtQuest(cityMap& city, std::int64_t quest)
{
    const engine::Ref<BuildingView> plot = placeOf(city, quest);
    if (plot) pointAt(city, *plot);
    return static_cast<bool>(plot);
}

bool toPlotFor(cityMap& city, std::int64_t kind)
{
    const engine::Ref<BuildingView> plot = plotFor(city, kind);
    if (plot) pointAt(city, *plot);
    return static_cast<bool>(plot);
}

void toPlot(cityMap& city, BuildingView& plot)
{
    city.popmenu->standBy();
    plot.Scroll2Here(0.5);
}

bool toQuest(cityMap& city, std::int64_t quest)
{
    const engine::Ref<BuildingView> plot = placeOf(city, quest);
    if (!plot) return false;
    // A building that stands gets its menu, an empty plot the arrow; pointAtQuest() uses the arrow
    // for both.
    if (plot->built()) plot->openMenu();
    else pointAt(city, *plot);
    return true;
}

void showQuest(std::int64_t quest)
{
    auto* city = dynamic_cast<cityMap*>(game.curScene.get());
    if (city) pointAtQuest(*city, quest);
    else inCity([](cityMap&) {});
}

void toBuilder(cityMap& city)
{
    constexpr int idle = 12401, atWork = 12402, alliesCanHelp = 12415;
    const CdInfo& work = player.cdBox->getCDInfo(CDTYPE::BUILD);
    // No time left means that nothing is being built. The hint appears even if toQuest() finds no
    // place.
    if (work.cd <= 0) {
        toQuest(city, player.questManager->getDoingMainQuestInfo());
        return say(idle);
    }
    // The help icon over the plot is the player's to tap: leading him there asks for nothing.
    const bool help = player.cdBox->canHelp(CDTYPE::BUILD);
    if (const engine::Ref<BuildingView> plot = city.getPlot(work.btype, work.bsid)) {
        if (help) toPlot(city, *plot);
        else plot->openMenu();
    }
    say(help ? alliesCanHelp : atWork);
}

void say(int langID)
{
    vq::showText(vq::lang::getStrByID(langID));
}

}  // namespace lead
