/*
 * Lists the items that bring one resource, chosen by tab, along with the stocks of all five. A tab
 * change rebuilds the rows and scrolls to the top, while RESOURCE_CHANGED only renews the stocks.
 */
#include "ui/item/resourceItem.h"

#include "dataMgr/resourceMgr.h"
#include "game.h"
#include "player.h"
#include "ui/common/need.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

namespace {
constexpr int resources = 5;
}

UI_resourceItem::UI_resourceItem(int tab) : tabs("ImageView_tab", resources, std::clamp(tab, 1, resources))
{
    // offers() reads tabs.chosen() during this call, so the tab has to be set in the initializer
    // list.
    openItems("resourceItem.json", vq::lang::getStrByID(2840));
    tabs.wire(*root, [this] {
        updateItemList();
        list("ListView_items").scrollToTop();
    });
    listen<MSG::RESOURCE_CHANGED>([this] { showStocks(); });
    showStocks();
}

void UI_resourceItem::showStocks()
{
    for (int each = 1; each <= resources; ++each)
        label("Label_stock" + std::to_string(each)).setText(player.getResource(Need{.id = each}.code()));
}

bool UI_resourceItem::offers(const ItemRow& item) const
{
    constexpr int category = 2;
    // The size test keeps out items with several resources and makes front() valid.
    return item.type == category && item.parmeter1.size() == 1 && item.parmeter1.front() == tabs.chosen();
}

std::optional<std::int64_t> UI_resourceItem::sortKey(const ItemRow& item) const
{
    // 0 is still a key, so owned items lead even where parmeter2 is empty.
    return item.parmeter2.empty() ? 0 : item.parmeter2.front();
}
