/*
 * Runs two shops over the shared shelves: members spend their contribution on goods, and the
 * alliance's funds pay for stocking them. Both fill the shelves from a column of the table; the
 * members' shop also asks the server for the stocked goods and adds them below when the reply
 * comes. Purchases are sent through the pop-up, and their replies update the local numbers and
 * close it.
 */
#include "ui/union/shop/unionShop.h"

#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/common/tableRows.h"
#include "ui/union/shop/shopBoxes.h"
#include "ui/union/shop/unionShopPop.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

// These numbers go to the server: STOCK_LIST follows BUY and is 2, DETAIL follows STOCK and is 6.
enum Operation { BUY = 1, STOCK_LIST, STOCK = 5, DETAIL };
constexpr int channel = 13;
constexpr int inStock = 1181;

}  // namespace

// --- for members

UI_unionShop::UI_unionShop()
{
    openShelves({.title = 5128, .purse = 7001, .coin = "alliance_48.png", .explanation = [] { return make<UI_unionShopContribute>(); }});
    addShelves(listed(&ShopIDRow::societyNormalSid));
    operate(nullptr, channel, STOCK_LIST, {}, [this](const Record& reply) { addStock(vq::at(reply, "shop")); });
}

void UI_unionShop::addStock(const Record& rows)
{
    std::vector<Goods> goods;
    // A row is [item, pieces]; items missing from the table are skipped.
    for (const Record& row : rows)
        if (const ItemRow* item = game.data.item.bySid(vq::num(row, 0))) goods.push_back({item, STOCKED, vq::num(row, 1)});
    // Without this an empty stock would leave a heading with nothing below it.
    if (goods.empty()) return;
    TableRows(list("ListView_goods")).heading({getStrByID(1182)});
    addShelves(std::move(goods));
}

std::int64_t UI_unionShop::purse() const
{
    return player.getAlliance()->getMyUnionInfoBase().contribute;
}

void UI_unionShop::shown(const Goods& goods)
{
    pop()->showStock(goods.kind == ALWAYS ? getStrByID(5292) : vq::format(getStrByID(inStock), goods.stock));
}

void UI_unionShop::buy(Goods& goods, std::int64_t count, Node& button)
{
    // The reply changes goods by reference, so alive keeps the page, which owns them, until then.
    // The subtype is 1 for goods that are always sold and 2 for stocked ones.
    pop()->operate(&button, channel, BUY, {{"sid", goods.item->sid}, {"num", count}, {"subtype", goods.kind}},
                   [this, alive = Ref<UI>(this), &goods, count](const Record&) {
        // With 5 in stock and 5 bought, 0 is left and showCount hides the cell. For goods of kind
        // ALWAYS the number isn't shown.
        goods.stock -= count;
        showCount(goods);
        closePop();
    });
}

// --- for those who stock it

UI_unionShopCatalog::UI_unionShopCatalog(bool stocks)
{
    // With stocks false the pop-up is given an empty buy function.
    openShelves({.title = 5129, .purse = 5120, .coin = "alliance_49.png", .explanation = [] { return make<UI_unionShopFunds>(); }, .buys = stocks});
    addShelves(listed(&ShopIDRow::societySpecialSid));
}

std::int64_t UI_unionShopCatalog::purse() const
{
    return player.getAlliance()->getFunds();
}

void UI_unionShopCatalog::shown(const Goods& goods)
{
    // The reply touches the pop-up alone, so it holds a reference to that and not to the page.
    pop()->operate(nullptr, channel, DETAIL, {{"sid", goods.item->sid}}, [popup = Ref(pop())](const Record& reply) {
        popup->showStock(vq::format(getStrByID(inStock), vq::num(vq::at(reply, "shop"), 1)));
    });
}

void UI_unionShopCatalog::buy(Goods& goods, std::int64_t count, Node& button)
{
    // The price is worked out when the request is sent: 3 pieces at 200 take 600 from the funds
    // once the server has replied.
    pop()->operate(&button, channel, STOCK, {{"sid", goods.item->sid}, {"num", count}},
                   [this, alive = Ref<UI>(this), price = count * goods.item->societySale](const Record&) {
        player.getAlliance()->addUnionFunds(-price);
        closePop();
    });
}
