/*
 * Keeps the bag in step with the server. Login sets the size and hands over to syncData, which
 * replaces the pieces, the worn ids or both and then announces the change. A new list, a removal
 * and a change of what is worn end in markWorn, which derives the flags from `worn`, so that the
 * two agree. addEquip, destory and the two wearing methods send no message themselves.
 */
#include "dataMgr/equipBag.h"

#include "game.h"
#include "vq/msgCenter.h"
#include "vq/tables/itemRows.h"

void EquipBag::init()
{
    *this = {};
}

void EquipBag::initData(const Record& reply)
{
    size = static_cast<int>(vq::num(reply, "equipL", firstSize));
    syncData(reply);
}

void EquipBag::syncData(const Record& heart)
{
    // Pieces come before worn ids: wear drops ids that the bag lacks, so in the reverse order a
    // piece that has just arrived could not be worn.
    if (const Record& rows = vq::at(heart, "equip"); rows.is_array()) {
        equips.clear();
        for (const Record& row : rows) equips.push_back(parse(row));
        markWorn();
    }
    if (vq::has(heart, "equipN")) wear(vq::at(heart, "equipN"));
    if (vq::has(heart, "equip") || vq::has(heart, "equipN")) vq::sendMsg<MSG::EQUIPMENT_CHANGE>();
}

Equip EquipBag::parse(const Record& row)
{
    const Record& gems = vq::at(row, 3);
    return {.sid = vq::num(row, std::size_t{0}), .id = vq::num(row, 1), .lv = static_cast<int>(vq::num(row, 2)) + 1,
            .gems = {vq::num(gems, std::size_t{0}), vq::num(gems, 1), vq::num(gems, 2)}};
}

void EquipBag::wear(const Record& ids)
{
    worn.clear();
    int position = 0;
    // Zeros count as positions: [0, 7, 0, 9] puts piece 7 at 2 and piece 9 at 4.
    for (const std::int64_t id : vq::numbers(ids)) {
        ++position;
        if (id > 0) worn[position] = id;
    }
    markWorn();
}

void EquipBag::markWorn()
{
    // A worn id whose piece is gone is erased here, which also empties a position that equipEquip
    // gave an unknown id.
    std::erase_if(worn, [this](const auto& entry) { return !getEquipById(entry.second); });
    for (Equip& equip : equips)
        equip.equipedFlag = std::any_of(worn.begin(), worn.end(), [&](const auto& entry) { return entry.second == equip.id; });
}

void EquipBag::addEquip(const Record& row)
{
    const Equip equip = parse(row);
    if (equip.id > 0 && !getEquipById(equip.id)) equips.push_back(equip);
}

bool EquipBag::destory(std::int64_t id)
{
    const auto found = std::find_if(equips.begin(), equips.end(), [id](const Equip& equip) { return equip.id == id; });
    if (found == equips.end()) return false;
    equips.erase(found);
    markWorn();
    return true;
}

void EquipBag::extendSize(int n)
{
    // A size of 20 extended by 6 becomes 24, not 26.
    size = std::min(size + n, maxSize);
    vq::sendMsg<MSG::EQUIPMENT_CHANGE>();
}

std::vector<const Equip*> EquipBag::getEquipsByType(int kind) const
{
    std::vector<const Equip*> result;
    for (const Equip& equip : equips) {
        const EquipRow* row = game.data.equip.bySid(equip.sid);
        if (row && row->type == kind) result.push_back(&equip);
    }
    return result;
}

Equip* EquipBag::getEquipById(std::int64_t id)
{
    for (Equip& equip : equips)
        if (equip.id == id) return &equip;
    return nullptr;
}

std::map<int, const Equip*> EquipBag::getEquips_equiped() const
{
    std::map<int, const Equip*> result;
    for (const auto& [position, id] : worn)
        for (const Equip& equip : equips)
            if (equip.id == id) result.emplace(position, &equip);
    return result;
}

void EquipBag::equipEquip(int position, std::int64_t id)
{
    worn[position] = id;
    markWorn();
}

void EquipBag::unequipEquip(int position)
{
    worn.erase(position);
    markWorn();
}
