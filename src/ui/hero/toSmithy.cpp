#include "ui/hero/toSmithy.h"

#include "dataMgr/buildingMgr.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "scene/city/lead.h"
#include "scene/cityMap.h"
#include "ui/common/dialogs.h"
#include "vq/lang.h"

void leadToSmithy(UI& asking)
{
    const bool built = player.buildingMgr->getBuildingMaxLvBySid(buildingKind::smithy) > 0;
    if (built) asking.closeAll();
    lead::inCity([built](cityMap& city) {
        if (built) lead::toBuilding(city, buildingKind::smithy);
        else city.addModalUI(make<UI_noBuildingNotice>(vq::lang::getStrByID(2913), buildingKind::smithy, 1));
    });
}
