/*
 * Keeps the player's current title id and adds up what its table row gives to an attribute; a
 * record without "title" leaves the id as it was.
 */
#include "dataMgr/bufManager/titleBufManager.h"

#include "game.h"
#include "vq/msgCenter.h"
#include "vq/tables/heroRows.h"

void TitleBufManager::init()
{
    title = 0;
}

void TitleBufManager::initData(const Record& reply)
{
    syncData(reply);
}

void TitleBufManager::syncData(const Record& heart)
{
    if (!vq::has(heart, "title")) return;
    title = vq::num(heart, "title");
    vq::sendMsg<MSG::TITLE_INFO>();
}

std::int64_t TitleBufManager::getAttrAddn(std::int64_t id) const
{
    const KingTitleRow* row = title ? game.data.kingTitle.bySid(title) : nullptr;
    if (!row) return 0;
    std::int64_t total = 0;
    // Both lists pair by index, so entries without a partner are skipped.
    for (std::size_t i = 0; i < std::min(row->attrs.size(), row->value.size()); ++i)
        if (row->attrs[i] == id) total += row->value[i];
    return total;
}
