/*
 * Books in the player's own data what an accepted order has cost and brought. Costs leave the bag
 * or the resources, while results go into the bag, the equipment or a countdown. Nothing here
 * checks whether the player can pay, so call these once for each accepted order.
 */
#include "playerData/orderSettled.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "vq/msgCenter.h"
#include "vq/tables/itemRows.h"

namespace {

void spend(const Materials& materials)
{
    // A sid of 0 is an empty place among the materials.
    for (const std::int64_t sid : materials)
        if (sid != 0) player.expendItem(sid, 1);
}

}  // namespace

void paidWithItem(std::int64_t item, std::int64_t price)
{
    if (price > 0) player.expendResource("gold", price);
    else player.expendItem(item, 1);
}

void goodsCombined(std::int64_t sid)
{
    player.expendItem(sid, goodsToCombine);
    // The next quality has the next higher sid.
    player.addItem(sid + 1, 1);
}

void forgingBegan(const EquipRow& design, const Materials& used, const Record& reply)
{
    spend(used);
    player.expendResource("silver", design.cost);
    // The countdown keeps the design and materials along with the id and level from the reply.
    player.cdBox->start(CDTYPE::EQUIP, vq::num(reply, "cd"),
                        {.level = static_cast<int>(vq::num(reply, "lv")), .equip = design.sid, .id = vq::num(reply, "id"), .materials = used});
}

void forgedAtOnce(const EquipRow& design, const Materials& used, const Record& reply)
{
    spend(used);
    player.equipBag->addEquip({design.sid, vq::num(reply, "id"), vq::num(reply, "lv"), {0, 0, 0}});
}

void wears(int slot, std::int64_t piece)
{
    if (piece > 0) player.equipBag->equipEquip(slot, piece);
    else player.equipBag->unequipEquip(slot);
    // Sent after the change, so that listeners find the new state.
    vq::sendMsg<MSG::EQUIPMENT_CHANGE>();
}
