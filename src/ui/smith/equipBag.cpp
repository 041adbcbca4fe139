/*
 * Draws a cell for each place of the largest possible bag: a piece of equipment, an empty place or
 * a locked one. The ids are put into places once, on opening, and each EQUIPMENT_CHANGE draws all
 * cells again from them.
 */
#include "ui/smith/equipBag.h"

#include "dataMgr/equipBag.h"
#include "player.h"
#include "ui/common/equipTile.h"
#include "ui/item/commonItem.h"
#include "ui/smith/gemEmbed.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

namespace {
constexpr int perRow = 4;
}

UI_equipBag::UI_equipBag()
{
    openPage("equipBag.json", getStrByID(3303));
    cells.emplace(list("ListView_equips"), "equipPlace.json", perRow);
    for (const Equip& equip : player.equipBag->getEquips()) places.push_back(equip.id);
    // The rest is filled with 0, so that refresh() also draws the places without a piece.
    places.resize(static_cast<std::size_t>(EquipBag::getMaxSize()));
    listen<MSG::EQUIPMENT_CHANGE>([this] { refresh(); });
    refresh();
}

void UI_equipBag::refresh()
{
    cells->clear();
    for (std::size_t place = 0; place < places.size(); ++place) {
        Node& cell = cells->add();
        // With a size of 20, places 0 to 19 are open and those from 20 on are locked.
        if (std::cmp_greater_equal(place, player.equipBag->getSize())) {
            cell.get("Image_lock").setVisible(true);
            onTap(cell, [this] { extend(); });
        } else if (const Equip* equip = player.equipBag->getEquipById(places[place])) {
            addEquipTile(cell, *equip);
            onTap(cell, [this, id = equip->id] { addUI(make<UI_gemEmbed>(id)); });
        }
    }
}

void UI_equipBag::extend()
{
    constexpr std::int64_t largerBags = 20550;
    addUI(make<UI_commonItem>(largerBags, getStrByID(3401)));
}
