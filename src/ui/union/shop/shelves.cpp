/*
 * Builds the goods page shared by the shop and the catalogue and runs its pop-up. A derived class
 * calls openShelves first, which makes the cell rows, and then addShelves once or more. The goods
 * live in all, and the tap handlers and chosen point to them. A tap goes through choose, which
 * opens the pop-up or refills the open one, works out the most that can be bought and lets the
 * derived class add the stock.
 */
#include "ui/union/shop/shelves.h"

#include "obj/alliance/alliance.h"
#include "ui/common/tableRows.h"
#include "ui/item/shopItem.h"
#include "ui/union/shop/unionShopPop.h"
#include "vq/lang.h"
#include "game.h"
#include "vq/tables/itemRows.h"

#include <map>

using namespace engine;
using vq::lang::getStrByID;

void Shelves::openShelves(Differences differences)
{
    page = std::move(differences);
    openPage("unionShop.json", getStrByID(page.title));
    widget<Image>("ImageView_coin").setImage(config.dirUI.common + page.coin);
    label("Label_purse").setText(getStrByID(page.purse));
    onTap("ImageView_help", [this] { addModalUI(page.explanation()); });
    ListView& rows = list("ListView_goods");
    rows.onTouch([this](const Touch& touch) {
        if (touch.ended()) closePop();
    });
    cells.emplace(rows, "unionShopCell.json");
    listen<MSG::UNION_NOTIFY>([this] { showPurse(); });
    showPurse();
}

void Shelves::showPurse()
{
    label("Label_amount").setText(purse());
    // Whether a price is affordable depends on the purse, so the prices are coloured anew with it.
    for (const auto& goods : all) showPrice(*goods);
}

std::vector<Shelves::Goods> Shelves::listed(std::int64_t ShopIDRow::* column)
{
    std::vector<Goods> goods;
    for (const ShopIDRow& row : game.data.shopID) {
        // A -1 ends the column: the values 5, 7, -1, 9 list at most 5 and 7.
        if (row.*column == -1) break;
        if (const ItemRow* item = game.data.item.bySid(row.*column)) goods.push_back({.item = item});
    }
    return goods;
}

void Shelves::addShelves(std::vector<Goods> goods)
{
    TableRows titles(list("ListView_goods"));
    // Brings each category together, as the heading test below compares neighbours. Being stable,
    // it keeps the given order within a category.
    std::ranges::stable_sort(goods, {}, [](const Goods& each) { return each.item->type; });
    for (std::size_t i = 0; i < goods.size(); ++i) {
        if (i == 0 || goods[i - 1].item->type != goods[i].item->type) {
            titles.title(itemCategory(goods[i].item->type));
            cells->endRow();
        }
        // Held by pointer so that the address stays the same when all grows, as on a second call
        // of addShelves.
        addCell(*all.emplace_back(std::make_unique<Goods>(goods[i])));
    }
}

void Shelves::addCell(Goods& goods)
{
    Node& cell = cells->add();
    goods.cell = &cell;
    cell.get<Image>("ImageView_item").setImage(config.dirUI.itemPicture(goods.item->sid));
    cell.get<Image>("ImageView_coin").setImage(config.dirUI.common + page.coin);
    cell.get<Label>("Label_name").setText(goods.item->name);
    showPrice(goods);
    showCount(goods);
    onTap(cell.get("ImageView_bg"), [this, &goods] { choose(goods); });
}

void Shelves::showPrice(const Goods& goods) const
{
    constexpr Color affordable{81, 47, 14}, tooDear{152, 2, 4};
    auto& price = goods.cell->get<Label>("Label_price");
    price.setText(goods.item->societySale);
    price.setTextColor(goods.item->societySale > purse() ? tooDear : affordable);
}

void Shelves::showCount(Goods& goods)
{
    auto& count = goods.cell->get<Label>("Label_count");
    count.setVisible(goods.kind == STOCKED);
    count.setText(goods.stock);
    goods.cell->setVisible(goods.kind == ALWAYS || goods.stock > 0);
}

void Shelves::choose(Goods& goods)
{
    if (popup && popup->shown() == goods.item) return;
    if (!popup) {
        UI_unionShopPop::Buy buys;
        // Looks at chosen when the purchase is made, so one pop-up serves whichever goods it shows
        // by then.
        if (page.buys) buys = [this](std::int64_t count, Node& button) { buy(*chosen, count, button); };
        popup = make<UI_unionShopPop>(page.coin, buys, [this] { popup = nullptr; });
        addModalUI(popup);
    }
    chosen = &goods;
    // With a purse of 250 and a price of 80 the most is 3, cut to 2 if 2 are in stock. A price of
    // 0 gives 0 and avoids the division.
    std::int64_t most = goods.item->societySale > 0 ? purse() / goods.item->societySale : 0;
    if (goods.kind == STOCKED) most = std::min(most, goods.stock);
    popup->show(*goods.item, most);
    shown(goods);
}

void Shelves::closePop()
{
    // The local reference keeps the pop-up alive while it closes, since its callback sets popup to
    // null.
    if (const Ref<UI> open = popup) open->close();
}

void Shelves::onRemove()
{
    // The pop-up's callbacks hold this page by a bare pointer, so it is closed before the page
    // goes.
    closePop();
    UI::onRemove();
}
