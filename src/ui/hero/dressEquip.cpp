/*
 * Shows the pieces for one equipment slot as tiles, with the details of the selected one.
 * refresh() rebuilds the tiles at the start and after each EQUIPMENT_CHANGE, and ends in
 * showSelected(), which a tap on a tile calls directly. Putting on and taking off both go through
 * wear(). The page keeps IDs instead of pointers and looks a piece up in the bag whenever it is
 * needed.
 */
#include "ui/hero/dressEquip.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "player.h"
#include "playerData/equipBonuses.h"
#include "playerData/equipSlots.h"
#include "playerData/orderSettled.h"
#include "ui/common/equipTile.h"
#include "ui/hero/toSmithy.h"
#include "ui/msgBox/msgBox.h"
#include "ui/smith/gemEmbed.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr Color highEnough{138, 98, 56}, tooLow{152, 2, 4};
}

// The pieces are collected once, here. refresh() only removes from them, so a piece that enters
// the bag later does not appear until the page is opened anew.
UI_dressEquip::UI_dressEquip(int slot_) : slot(slot_), pieces(equipsFor(slot_))
{
    openPage("dress_equip.json", getStrByID(equipTypeText(slot)));
    // The list exists only once the page is open, which is why tiles is an optional filled here.
    tiles.emplace(list("ListView_equips"), "equipPlace.json", 4);
    bonusPattern = list("ListView_bonuses").takeTemplate("Panel_bonus");
    onTap("Button_putOn", [this] { tapPutOn(); });
    onTap("Button_takeOff", [this] { wear(0); });
    onTap("Button_gems", [this] { addUI(make<UI_gemEmbed>(selected)); });
    onTap("Button_smithy", [this] { leadToSmithy(*this); });
    listen<MSG::EQUIPMENT_CHANGE>([this] { refresh(); });
    refresh();
}

void UI_dressEquip::refresh()
{
    EquipBag& bag = *player.equipBag;
    // Comes first, since the loop below dereferences every lookup.
    std::erase_if(pieces, [&](std::int64_t id) { return !bag.getEquipById(id); });
    // Keeps the selection while its piece exists. With pieces 7 and 9 and 9 selected, losing 9
    // selects 7; losing both gives 0. The initial 0 selects the first piece in the same way.
    if (std::ranges::find(pieces, selected) == pieces.end()) selected = pieces.empty() ? 0 : pieces.front();
    tiles->clear();
    for (const std::int64_t id : pieces) {
        Node& place = tiles->add();
        addEquipTile(place, *bag.getEquipById(id));
        onTap(place, [this, id] {
            selected = id;
            showSelected();
        });
    }
    showSelected();
}

void UI_dressEquip::showSelected()
{
    const Equip* equip = player.equipBag->getEquipById(selected);
    widget("Panel_details").setVisible(equip != nullptr);
    auto& bonuses = list("ListView_bonuses");
    bonuses.clear();
    widget("Panel_tile").removeAllChildren();
    // The old bonuses and tile are removed before this return, so nothing of a vanished piece
    // remains in them.
    if (!equip) return;
    widget("Panel_tile").addChild(makeEquipTile(*equip));
    if (const EquipRow* design = game.data.equip.bySid(equip->sid)) {
        label("Label_equipName").setText(design->name);
        label("Label_mustLv").setText(vq::format(getStrByID(3503), design->mustLv));
        // Reaching the level exactly is enough, here as in tapPutOn(): level 20 fulfils a mustLv
        // of 20.
        label("Label_mustLv").setTextColor(player.getLv() >= design->mustLv ? highEnough : tooLow);
    }
    // Bonuses are hundredths of a percent and carry their sign: 1250 becomes +12.50%, -50 becomes
    // -0.50%.
    const auto twoDecimals = [](std::int64_t bonus) { return vq::format("%+.2f%%", static_cast<double>(bonus) / 100); };
    addBonuses(bonuses, *bonusPattern, designBonuses(*equip), twoDecimals);
    addBonuses(bonuses, *bonusPattern, gemBonuses(*equip), twoDecimals);
    widget("Button_putOn").setVisible(!equip->isEquiped());
    widget("Button_takeOff").setVisible(equip->isEquiped());
}

void UI_dressEquip::tapPutOn()
{
    const Equip* equip = player.equipBag->getEquipById(selected);
    const EquipRow* design = equip ? game.data.equip.bySid(equip->sid) : nullptr;
    if (!design) return;
    // A player below the level gets a box naming the required one, and no request is sent.
    if (player.getLv() >= design->mustLv) return wear(equip->id);
    const MsgBoxTexts texts{getStrByID(1191), vq::format(getStrByID(4108), design->mustLv), getStrByID(1209), ""};
    addModalUI(make<UI_msgBox>(texts));
}

// Nothing locks the screen meanwhile: the answer counts for the piece that was sent, whichever is selected by then.
void UI_dressEquip::wear(std::int64_t id)
{
    // Slots count from 1 here but from 0 in the request, so slot 1 is sent as index 0. wears() is
    // called from the answer, not at the tap.
    order.send(vq::operation(7, 1, {{"index", slot - 1}, {"id", id}}), [this, alive = Ref<UI>(this), id](const Record&) { wears(slot, id); });
}
