/*
 * Looks up the bonuses of a piece of equipment in the design tables, separately for the piece and
 * for its gems. Unknown sids add nothing, and repeated attributes stay separate entries instead of
 * being summed.
 */
#include "playerData/equipBonuses.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "vq/tables/itemRows.h"

std::vector<EquipBonus> designBonuses(const Equip& equip)
{
    std::vector<EquipBonus> bonuses;
    const EquipRow* row = game.data.equip.bySid(equip.sid);
    if (!row) return bonuses;
    const int attributes[] = {row->type1, row->type2, row->type3, row->type4};
    const IntList* values[] = {&row->value1, &row->value2, &row->value3, &row->value4};
    // Values are listed from level 1, so level 3 reads index 2. A level outside the list gives no
    // bonus, and neither does an attribute of 0.
    for (std::size_t i = 0; i < std::size(attributes); ++i)
        if (attributes[i] > 0 && equip.lv >= 1 && equip.lv <= std::ssize(*values[i]))
            bonuses.push_back({attributes[i], (*values[i])[static_cast<std::size_t>(equip.lv - 1)]});
    return bonuses;
}

bool isTimed(const EquipRow& design)
{
    return !design.overTime.empty() && design.overTime.front() > 0;
}

std::vector<EquipBonus> gemBonuses(const Equip& equip, GemBonuses which)
{
    std::vector<EquipBonus> bonuses;
    for (const std::int64_t gem : equip.gems) {
        const GemRow* row = gem > 0 ? game.data.gem.bySid(gem) : nullptr;
        if (!row) continue;
        const std::size_t most = which == GemBonuses::first ? 1 : row->key.size();
        // Keys and values pair up by index and the shortest bound wins: 3 keys with 2 values give
        // 2 bonuses, or 1 with GemBonuses::first.
        for (std::size_t i = 0; i < std::min({most, row->key.size(), row->value.size()}); ++i)
            bonuses.push_back({row->key[i], row->value[i]});
    }
    return bonuses;
}
