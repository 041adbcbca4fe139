/*
 * Writes a title's attributes with their values as text, pairing the two lists by index as far as
 * the shorter one reaches.
 */
#include "playerData/titleBonuses.h"

#include "game.h"
#include "vq/common.h"
#include "vq/tables/heroRows.h"

std::string titleBonuses(const KingTitleRow& title, const std::string& gap)
{
    std::string text;
    for (std::size_t i = 0; i < std::min(title.attrs.size(), title.value.size()); ++i) {
        const AttrRow* attribute = game.data.attr.bySid(title.attrs[i]);
        if (!attribute) continue;
        // Index 1 follows the gap, index 2 starts a new line.
        if (i > 0) text += i % 2 == 0 ? "\n" : gap;
        text += attribute->desc + " " + vq::common::percentText(title.value[i]);
    }
    return text;
}
