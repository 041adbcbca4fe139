/*
 * Lists an army's soldiers by type in a table, under their total number.
 */
#include "ui/march/viewArmy.h"

#include "game.h"
#include "ui/common/tableRows.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"

using vq::lang::getStrByID;

UI_viewArmy::UI_viewArmy(const ArmyInfo& army)
{
    openPopup("viewArmy.json", getStrByID(1408));
    label("Label_number").setText(getStrByID(5104) + std::to_string(army.number));
    TableRows table(list("ListView_soldiers"));
    table.title(getStrByID(1034));
    table.heading({getStrByID(5105), getStrByID(5106)});
    // Types count from 1 and the soldier list from 0, so type 1 reads soldier[0]. A type without a
    // table row keeps its line, with an empty name.
    for (int type = 1; type <= std::ssize(army.soldier); ++type) {
        const ArmyRow* soldier = Army::infoOf(type);
        table.row({soldier ? soldier->name : std::string(), army.soldier[static_cast<std::size_t>(type - 1)]});
    }
}
