#include "ui/item/resourceItem.h"

#include "game.h"
#include "player.h"
#include "ui/common/need.h"
#include "vq/lang.h"

using namespace engine;

namespace {
constexpr int tabs = 5;
}  // namespace

UI_resourceItem::UI_resourceItem(int tab_) : tab(std::clamp(tab_, 1, tabs))
{
    openItems("resourceItem.json", vq::lang::getStrByID(2840));
    for (int each = 1; each <= tabs; ++each)
        onTap("ImageView_tab" + std::to_string(each), [this, each] {
            if (each != tab) select(each);
        });
    listen<MSG::RESOURCE_CHANGED>([this] { showStocks(); });
    showStocks();
    showTabs();
}

void UI_resourceItem::select(int chosen)
{
    tab = chosen;
    showTabs();
    updateItemList();
    list("ListView_items").scrollToTop();
}

void UI_resourceItem::showTabs()
{
    for (int each = 1; each <= tabs; ++each)
        widget<Image>("ImageView_tab" + std::to_string(each))
            .setImage(config.dirUI.common + (each == tab ? "tab_on.png" : "tab_off.png"));
}

void UI_resourceItem::showStocks()
{
    for (int each = 1; each <= tabs; ++each)
        label("Label_stock" + std::to_string(each)).setText(player.getResourceShow(Need{.id = each}.code()));
}

bool UI_resourceItem::offers(const ItemRow& item) const
{
    constexpr int resources = 2;
    return item.type == resources && item.parmeter1.size() == 1 && item.parmeter1.front() == tab && itemCanShow(item.sid);
}

std::int64_t UI_resourceItem::sortKey(const ItemRow& item) const
{
    return item.parmeter2.empty() ? 0 : item.parmeter2.front();
}

void UI_resourceItem::used(const ItemRow& item, const Record&)
{
    player.addResource(Need{.id = item.parmeter1.front()}.code(), sortKey(item));
}
