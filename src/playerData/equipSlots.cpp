/*
 * Ties each place of worn equipment to a piece type and lists the ids that may fill a place.
 */
#include "playerData/equipSlots.h"

#include "dataMgr/equipBag.h"
#include "player.h"

int equipTypeOf(int slot)
{
    using Type = EquipBag::EquipType;
    constexpr int types[lastSlot] = {Type::HEAD, Type::WEAPON, Type::CHEST, Type::ACCESSORY, Type::FOOT, Type::ACCESSORY, Type::ACCESSORY};
    // Places count from 1, the array from 0: place 4 reads types[3], ACCESSORY. The range check
    // keeps the index in bounds.
    return slot >= 1 && slot <= lastSlot ? types[slot - 1] : 0;
}

int equipTypeText(int slot)
{
    return 4100 + equipTypeOf(slot);
}

std::vector<std::int64_t> equipsFor(int slot)
{
    std::vector<std::int64_t> ids;
    const auto& worn = player.equipBag->getWornIds();
    if (const auto here = worn.find(slot); here != worn.end()) ids.push_back(here->second);
    for (const Equip* equip : player.equipBag->getEquipsByType(equipTypeOf(slot)))
        if (!equip->isEquiped()) ids.push_back(equip->id);
    return ids;
}
