/*
 * Gathers what the common unit pop-up needs to describe one type of soldiers and to dismiss some
 * of them. The figures are taken once, when the pop-up is made.
 */
#include "ui/barrack/soldierInfo.h"

#include "dataMgr/soldierManager.h"
#include "game.h"
#include "player.h"
#include "vq/tables/armyRows.h"

namespace {

UnitInfo infoOf(int type)
{
    const SoldierManager& soldiers = *player.soldierManager;
    // `owned` counts the total army but `dismissable` the city's alone, so soldiers elsewhere are
    // shown and cannot be dismissed.
    UnitInfo info{.texts = soldierTexts(type),
                  .owned = soldiers.getTotalArmy().getSoldierNumberByType(type),
                  .attributes = {41, 42, 43, 44, 45},           // of all types, then of this one
                  .dismissable = soldiers.getCityArmy().getSoldierNumberByType(type),
                  .dismissCaption = 1025, .askTitle = 5003, .askText = 5288, .askOK = 1025,
                  .operation = 5,
                  .which = {{"branch", type}},
                  .dismissed = [type](std::int64_t number) { player.soldierManager->fireSoldier(type, number); },
                  .window = ClosedWindow::SOLDIERS};
    // Each type has its own block of ten numbers, of which five are used: type 2 adds 11 to 15.
    for (int i = 1; i <= 5; ++i) info.attributes.push_back(10 * (type - 1) + i);
    if (const ArmyRow* row = soldiers.getArmyInfoByType(type)) {
        info.upkeep = row->charge;
        info.power = row->addPoint;
        info.load = row->loaded;
        info.ratings = {row->attack, row->defense, row->life, row->speed};
    }
    return info;
}

}  // namespace

UI_soldierInfo::UI_soldierInfo(int type) : UnitInfoPopup(infoOf(type)) {}
