/*
 * Adds up the diamonds for the time left, the missing items and the missing resources. Time and
 * resources are priced by bands through diamondPrice, items by their own sale price. What the
 * player owns is subtracted first.
 */
#include "playerData/quickly.h"

#include "game.h"
#include "player.h"
#include "playerData/prices.h"
#include "vq/tables/itemRows.h"

std::int64_t Quickly::getDiamondCost(const std::vector<std::int64_t>& resources, std::int64_t time,
                                     const std::vector<NeededItem>& items) const
{
    std::int64_t diamonds = diamondPrice(Missing::TIME, time);
    for (const NeededItem& item : items) {
        const std::int64_t missing = item.count - player.getItemNum(item.sid);
        // Surplus of one item must not make the others cheaper.
        if (missing <= 0) continue;
        if (const ItemRow* row = game.data.item.bySid(item.sid)) diamonds += row->sale * missing;
    }
    // Starts behind the diamonds: place 1 is silver and becomes Missing 2. A surplus gives a
    // negative amount, which diamondPrice prices at 0.
    for (std::size_t i = 1; i < std::min<std::size_t>(resources.size(), 6); ++i) {
        const std::int64_t missing = resources[i] - player.getResource(std::string(GameData::resType[i]));
        diamonds += diamondPrice(static_cast<Missing>(i + 1), missing);
    }
    return diamonds;
}
