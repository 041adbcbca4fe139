/*
 * Fills the common hero page from two server records instead of the player's own data. The
 * constructor hides what belongs to the own hero, then showEquips parses each piece, lets slotOf
 * choose its slot, and makes that slot open the details.
 */
#include "ui/hero/othersHero.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "playerData/equipSlots.h"
#include "ui/hero/othersEquip.h"
#include "vq/tables/itemRows.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

// Where a piece belongs that the server lists at a place; 0: nowhere.
int slotOf(const Equip& equip, int place)
{
    const EquipRow* design = game.data.equip.bySid(equip.sid);
    if (!design) return 0;
    // The listed place wins if its type fits. Otherwise the first slot of the right type is taken,
    // except for accessories, which are never moved.
    if (equipTypeOf(place) == design->type) return place;
    for (int slot = 1; slot <= lastSlot; ++slot)
        if (equipTypeOf(slot) == design->type && design->type != EquipBag::EquipType::ACCESSORY) return slot;
    return 0;
}

}  // namespace

UI_othersHero::UI_othersHero(const Record& hero, const Record& equipN, std::int64_t level)
{
    const std::int64_t sid = vq::num(hero, std::size_t{0});
    openHero(sid, vq::text(hero, 1));
    showLevel(level);
    for (const char* own : {"Panel_exp", "Button_lvup", "Panel_own"}) widget(own).setVisible(false);
    Node& lord = widget("Panel_lord");
    constexpr double height = 72, middle = 52;                 // of his name, of the panel: he has no bar of experience
    // With both scales at 1 the shift is 52 - 72 = -20.
    lord.setPosition(lord.position() + Vec{0, middle * vq::uiHelper::RA_scaleY - height * vq::uiHelper::RA_scale});
    // Must come before showSkills, which hides the panel again if there are no skills.
    widget("Panel_skills").setVisible(true);
    showSkills(sid);
    showEquips(equipN);
}

void UI_othersHero::showEquips(const Record& equipN)
{
    // Places count from 1, the record from 0; a short record ends the loop early.
    for (int place = 1; place <= lastSlot && place <= std::ssize(equipN); ++place) {
        const Equip equip = EquipBag::parse(vq::at(equipN, static_cast<std::size_t>(place - 1)));
        const int slot = slotOf(equip, place);
        if (slot == 0) continue;
        if (slot == lastSlot) unlockLastSlot();
        showEquip(slot, &equip);
        // Captured by value, since the local piece is gone when the tap comes.
        onTap(slotNode(slot), [this, equip] { addModalUI(make<UI_othersEquip>(equip)); });
    }
}
