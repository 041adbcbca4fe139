/*
 * Lists either gem boxes or material boxes, hands what an opened box yields to the bag and shows
 * the first of it; the caller's callback waits until the page is removed.
 */
#include "ui/item/boxItem.h"

#include "game.h"
#include "ui/smith/gemMaterialInfo.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

UI_boxItem::UI_boxItem(int kind_, std::function<void()> useCallback_) : kind(kind_), useCallback(std::move(useCallback_))
{
    openItems("commonItem.json", vq::lang::getStrByID(kind == GEMS ? 3305 : 3306));
}

bool UI_boxItem::offers(const ItemRow& item) const
{
    constexpr std::int64_t gemBoxes = 24000, materialBoxes = 24050;
    return itemBlock(item.sid) == (kind == GEMS ? gemBoxes : materialBoxes);
}

void UI_boxItem::used(const ItemRow&, const Record& reply)
{
    const Record& items = vq::at(reply, "items");
    takeItems(items);
    showFirstItem(*this, items);
    opened = true;
}

void UI_boxItem::onRemove()
{
    ItemList::onRemove();
    // However many boxes were opened, the callback runs once for the removal; when none was opened
    // it doesn't run.
    if (opened && useCallback) useCallback();
}
