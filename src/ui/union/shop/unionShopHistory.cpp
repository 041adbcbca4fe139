/*
 * Shows two tables on two tabs, each filled from its own request and kept for as long as the page
 * lives. Changing the tab empties the list, then either draws the rows already held or asks the
 * server for them. A reply is stored under the tab that asked, while the drawing goes by the tab
 * chosen at that moment.
 */
#include "ui/union/shop/unionShopHistory.h"

#include "game.h"
#include "obj/alliance/unionRecords.h"
#include "ui/common/tableRows.h"
#include "vq/datetime.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

UI_unionShopHistory::UI_unionShopHistory()
{
    openPage("unionShopHistory.json", getStrByID(5442));
    tabs.wire(*root, [this] { tabPage(); });
    tabPage();
}

void UI_unionShopHistory::tabPage()
{
    constexpr std::pair<int, const char*> sources[] = {{58, "member"}, {59, "notice"}};
    list("ListView_info").clear();
    // Tabs count from 1, the arrays from 0: PURCHASES is 2 and so uses rows[1] and operation 59,
    // whose rows come in "notice".
    const auto tab = static_cast<std::size_t>(tabs.chosen() - 1);
    if (rows[tab]) return show();
    const auto& [operation, field] = sources[tab];
    operate(nullptr, allianceChannel, operation, {}, [this, tab, field = field](const Record& reply) {
        rows[tab] = vq::at(reply, field);
        show();
    });
}

void UI_unionShopHistory::show()
{
    const auto& shown = rows[static_cast<std::size_t>(tabs.chosen() - 1)];
    // The reply for one tab can come while the other, still unanswered, is chosen; there is
    // nothing to draw then.
    if (!shown) return;
    if (tabs.chosen() == RANKING) showRanking(*shown);
    else showPurchases(*shown);
    list("ListView_info").scrollToTop();
}

void UI_unionShopHistory::showRanking(const Record& members)
{
    TableRows table(list("ListView_info"));
    table.title(getStrByID(5436));
    table.heading({getStrByID(5437), getStrByID(5438), getStrByID(5439)});
    for (const Record& member : members) table.row({vq::text(member, std::size_t{0}), vq::num(member, 1), vq::num(member, 2)});
}

void UI_unionShopHistory::showPurchases(const Record& purchases)
{
    TableRows table(list("ListView_info"));
    table.setColumns({{1}, {1.4}, {1.2}});
    table.heading({getStrByID(5437), getStrByID(5440), getStrByID(5441)});
    std::vector<Record> newestFirst(purchases.begin(), purchases.end());
    // Sorts a copy, as the stored rows are const. Purchases of the same time keep the server's
    // order.
    std::ranges::stable_sort(newestFirst, std::greater(), [](const Record& row) { return vq::num(row, 3); });
    for (const Record& row : newestFirst)
        if (const ItemRow* item = game.data.item.bySid(vq::num(row, 1)))
            table.row({vq::text(row, std::size_t{0}), item->name + "(" + std::to_string(vq::num(row, 2)) + ")", vq::datetime::strDate(vq::num(row, 3))});
}
