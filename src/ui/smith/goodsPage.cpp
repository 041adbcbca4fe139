/*
 * Fills a goods list for the chosen tab and passes taps on to the derived page's tapped. A change
 * of tab refreshes the list and scrolls it to the top.
 */
#include "ui/smith/goodsPage.h"

#include "vq/lang.h"

void GoodsPage::openGoods(const std::string& layout, int title)
{
    openPage(layout, vq::lang::getStrByID(title));
    cells.emplace(list("ListView_goods"), [this](Node& cell, std::int64_t sid) { onTap(cell, [this, sid] { tapped(sid); }); });
    tabs.wire(*root, [this] {
        refresh();
        list("ListView_goods").scrollToTop();
    });
    refresh();
}

void GoodsPage::refresh()
{
    cells->show(kind());
    widget("Label_empty").setVisible(list("ListView_goods").count() == 0);
}
