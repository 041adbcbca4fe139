/*
 * Chooses a building's screen by the showtype in its bInfo and adds it to the scene. The market is
 * checked before that: without an alliance the player gets an explanation that leads to the
 * alliance browser. A building without bInfo, or with a showtype that has no case here, opens
 * nothing.
 */
#include "ui/common/buildingScreen.h"

#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/building.h"
#include "player.h"
#include "scene/city/showtype.h"
#include "scene/scene.h"
#include "ui/academy/academy.h"
#include "ui/activity/activity.h"
#include "ui/barrack/barracks.h"
#include "ui/embassy/embassy.h"
#include "ui/hallOfWar/hallOfWar.h"
#include "ui/hero/noremalHero.h"
#include "ui/hospital/hospital.h"
#include "ui/mainBuilding/mainBuilding.h"
#include "ui/msgBox/msgBox.h"
#include "ui/prison/prison.h"
#include "ui/smith/smith.h"
#include "ui/union/findUnion.h"
#include "ui/union/unionSourceHelp.h"
#include "ui/wall/wall.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"

using vq::lang::getStrByID;

namespace {

Ref<UI> screenOf(const Building& building)
{
    // A missing bInfo is treated as showtype 0. That value must stay without a case, because
    // several cases dereference bInfo.
    switch (building.bInfo ? building.bInfo->showtype : 0) {
    case showtype::mainBuilding: return make<UI_mainBuilding>(building);
    case showtype::barracks: return make<UI_barracks>(building);
    case showtype::embassy: return make<UI_embassy>(building);
    case showtype::hallOfWar: return make<UI_hallOfWar>(building.bInfo->name);
    case showtype::hospital: return make<UI_hospital>(building);
    case showtype::market: return make<UI_unionSourceHelp>(building.bInfo->name);
    case showtype::academy: return make<UI_academy>(building);
    case showtype::smithy: return make<UI_smith>(building);
    case showtype::prison: return make<UI_prison>(building);
    case showtype::wall: return make<UI_wall>(building);
    case showtype::courtyard: return make<UI_noremalHero>(*building.bInfo);
    case showtype::activityBuilding: return make<UI_activity>(1);
    default: return nullptr;
    }
}

// Transports go to members of an alliance.
void explainMarket(Scene& scene)
{
    const MsgBoxTexts texts{getStrByID(6034), getStrByID(8179), getStrByID(6035), getStrByID(6036)};
    // The box is answered after this function has returned, so the callback holds a Ref to the
    // scene instead of the reference it was given.
    scene.addModalUI(make<UI_msgBox>(texts, [scene = Ref<Scene>(&scene)] { scene->addUI(make<UI_findUnion>()); }));
}

}  // namespace

void showBuildingScreen(Scene& scene, const Building& building)
{
    const bool market = building.bInfo && building.bInfo->showtype == showtype::market;
    // An alliance id of 0 means none. Members go on to screenOf() and get the market's screen like
    // that of any other building.
    if (market && player.getAlliance()->getUnionID() == 0) explainMarket(scene);
    else if (const Ref<UI> screen = screenOf(building)) scene.addUI(screen);
}
