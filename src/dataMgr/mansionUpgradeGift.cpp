/*
 * A gift waits while the castle's highest level is above the last one taken: 5 taken, level 6
 * built.
 */
#include "dataMgr/mansionUpgradeGift.h"

#include "dataMgr/buildingMgr.h"
#include "obj/buildingKind.h"
#include "player.h"

bool MansionUpgradeGift::ready() const
{
    return !over() && level < player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding);
}
