/*
 * Guards what needs a smithy and leads the way to it. Both functions rest on the same test, the
 * highest smithy level being above 0.
 */
#include "ui/hero/toSmithy.h"

#include "dataMgr/buildingMgr.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "scene/city/lead.h"
#include "scene/cityMap.h"
#include "ui/common/dialogs.h"
#include "vq/lang.h"

namespace {

bool built()
{
    return player.buildingMgr->getBuildingMaxLvBySid(buildingKind::smithy) > 0;
}

Ref<UI> smithyNeeded()
{
    return make<UI_noBuildingNotice>(vq::lang::getStrByID(2913), buildingKind::smithy, 1);
}

}  // namespace

bool haveSmithy(UI& asking)
{
    if (!built()) asking.addModalUI(smithyNeeded());
    return built();
}

void leadToSmithy(UI& asking)
{
    if (built()) asking.closeAll();
    lead::inCity([](cityMap& city) {
        // Tested again here, because this part runs with the city that inCity provides.
        if (built()) lead::toBuilding(city, buildingKind::smithy);
        else city.addModalUI(smithyNeeded());
    });
}
