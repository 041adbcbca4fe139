/*
 * Turns a sid into the name, picture and count that a reward shows, and joins several rewards into
 * one line of text. The tables of `game.data` and the folders of `config` supply the rest.
 */
#include "playerData/reward.h"

#include "config.h"
#include "game.h"
#include "playerData/goods.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/itemRows.h"

#include <fmt/format.h>

Reward rewardOf(std::int64_t sid, std::int64_t count)
{
    // Goods are looked up first, and they alone bring a quality; what is found further down keeps
    // quality 0 and so has no frame.
    if (const Good good = goodOf(sid)) return {good.name, good.picture, count, good.quality};
    if (const ItemInfo found = game.data.getItemByID(sid); found.item) return {found.name(), config.dirUI.itemPicture(sid), count};
    const ResInfoRow* resource = game.data.resInfo.find([sid](const ResInfoRow& row) { return row.sid == sid; });
    if (resource) return {resource->name, config.dirUI.common + resource->image, count};
    // The empty name makes the reward false, so rewardText leaves it out.
    return {{}, {}, count};
}

Reward unionGiftReward(std::int64_t sid)
{
    const UnionGiftRow* gift = game.data.unionGift.bySid(sid);
    if (!gift) return {{}, {}, 1};
    return {gift->name, config.dirUI.unionGift + std::to_string(gift->type) + ".png", 1};
}

std::string rewardText(const std::vector<Reward>& rewards)
{
    constexpr const char* separator = ", \u200B";       // the one place for a line to end
    std::string text;
    // The separator depends on the text so far, not on the position: an unknown reward before Axe
    // and Wood still gives "Axe x1, Wood x200", with no comma in front.
    for (const Reward& reward : rewards)
        if (reward) text += fmt::format("{}{} x{}", text.empty() ? "" : separator, reward.name, reward.count);
    return text;
}
