/*
 * Adds sections to a table of rows that the caller owns: the whole army in total and by type, then
 * the training bonus and the city's limit. The figures are read from the player at each call and
 * not kept.
 */
#include "ui/barrack/barrackInfo.h"

#include "dataMgr/soldierManager.h"
#include "game.h"
#include "player.h"
#include "playerData/additions.h"
#include "playerData/helper.h"
#include "ui/common/tableRows.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

void addArmySections(TableRows& rows)
{
    const Army& army = player.soldierManager->getTotalArmy();
    rows.title(getStrByID(1032));
    rows.row({vq::format(getStrByID(1011), army.getSoldierTotalNumber())});
    rows.row({vq::format(getStrByID(1033), army.getCharge())});

    rows.title(getStrByID(1034));
    rows.heading({getStrByID(1040), getStrByID(1041)});
    for (int type = 1; type <= 4; ++type) {
        // A type without a table row is left out of the list.
        const ArmyRow* soldier = player.soldierManager->getArmyInfoByType(type);
        if (soldier) rows.row({soldier->name, army.getSoldierNumberByType(type)});
    }
}

void addTrainingBonus(TableRows& rows)
{
    constexpr int trainingSpeed = 109;
    const double bonus = static_cast<double>(player.helper->getAttrAddn(trainingSpeed)) / additionUnit;
    const auto percent = [](double share) { return static_cast<std::int64_t>(vq::common::round(share * 100)); };
    rows.title(getStrByID(1036));
    rows.row({vq::format(getStrByID(1045), percent(bonus))});
    // Speed and time differ: a bonus of 0.25 trains 25 % faster, which takes 1 / 1.25 of the time,
    // so 0.25 / 1.25 or 20 % is saved and shown as -20.
    rows.row({vq::format(getStrByID(1044), -percent(bonus / (bonus + 1)))});
    rows.row({vq::format(getStrByID(1043), player.soldierManager->getCitySoldierLimit())});
}
