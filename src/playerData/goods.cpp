/*
 * Brings gems and forging materials, which live in two tables, into the common form Good. The two
 * overloads of good() convert a row, which lets one template list what the player owns of either
 * kind.
 */
#include "playerData/goods.h"

#include "config.h"
#include "game.h"
#include "player.h"
#include "vq/common.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"

namespace {

Good good(const GemRow& gem)
{
    return {gem.sid, Goods::GEMS, gem.level, gem.name, config.dirUI.gem + std::to_string(gem.type) + ".png"};
}

Good good(const EquipMaterialRow& material)         // levels count from 0
{
    return {material.sid, Goods::MATERIALS, material.level + 1, material.name,
            config.dirUI.material + std::to_string(material.type) + ".png"};
}

// Most items are neither: no line in the log.
template <class Row> const Row* rowOf(const Table<Row>& table, std::int64_t sid)
{
    return table.find([sid](const Row& row) { return row.sid == sid; });
}

template <class Row> std::vector<Good> owned(const Table<Row>& table)
{
    std::vector<Good> goods;
    for (const Row& row : table)
        if (player.getItemNum(row.sid) > 0) goods.push_back(good(row));
    // Has to be stable: a plain sort could mix up goods of equal quality.
    std::ranges::stable_sort(goods, std::greater(), &Good::quality);
    return goods;
}

}  // namespace

const GemRow* gemOf(std::int64_t sid)
{
    return rowOf(game.data.gem, sid);
}

Good goodOf(std::int64_t sid)
{
    // Gems are looked up first, so a sid found in both tables would count as a gem.
    if (const GemRow* gem = gemOf(sid)) return good(*gem);
    if (const EquipMaterialRow* material = rowOf(game.data.equipMaterial, sid)) return good(*material);
    return {};
}

Good betterThan(const Good& good)
{
    // Relies on the next quality having the next sid, and on no row following the best one.
    return goodOf(good.sid + 1);
}

std::vector<Good> ownedGoods(Goods kind)
{
    return kind == Goods::GEMS ? owned(game.data.gem) : owned(game.data.equipMaterial);
}

std::string gemBonusText(const GemRow& gem, const std::string& between)
{
    std::string text;
    // Goes as far as the shorter list. The line break is put before a line, so an attribute
    // without a row leaves no gap.
    for (std::size_t i = 0; i < std::min(gem.key.size(), gem.value.size()); ++i)
        if (const AttrRow* attribute = game.data.attr.bySid(gem.key[i]))
            text += (text.empty() ? "" : "\n") + attribute->desc + between + vq::common::percentText(gem.value[i], vq::common::Plus::always);
    return text;
}
