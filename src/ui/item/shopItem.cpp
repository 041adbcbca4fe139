/*
 * Runs the item shop page. Its header tabs switch between the shop's shelf and the player's own
 * items, and its category tabs filter both by type. A tap on a tab goes through turnTo(), which
 * renews headline and rows. In the shop a row sells at SaleList's price; among the player's items
 * it uses a piece, and goes when none is left.
 */
#include "ui/item/shopItem.h"

#include "dataMgr/guide.h"
#include "dataMgr/itemShopMgr.h"
#include "game.h"
#include "player.h"
#include "ui/smith/gemMaterialInfo.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int categoryTexts[] = {2803, 2804, 2805, 2807, 2808};
constexpr int descriptions = 2810;              // and on, by category
constexpr int firstRows = 4;
}

std::string itemCategory(int type)
{
    // Types count from 1: type 1 reads the first entry, while 0 and 6 give an empty string.
    return type >= 1 && type <= std::ssize(categoryTexts) ? getStrByID(categoryTexts[type - 1]) : std::string();
}

UI_shopItem::UI_shopItem(int headerTab, int itemType)
    : header("Button_header", MY_ITEMS, std::clamp<int>(headerTab, SHOP, MY_ITEMS)),
      categories("Button_category", std::size(categoryTexts), std::clamp<int>(itemType, 1, std::size(categoryTexts)))
{
    // Both tabs are already set and clamped here, because items() and offers() read them for the
    // first rows. Four rows are built at first, and rowsChanged() adds more until the list can
    // scroll.
    openItems("shopItem.json", getStrByID(2800), firstRows);
    widget<Button>("Button_header1").setCaption(getStrByID(2801));
    widget<Button>("Button_header2").setCaption(getStrByID(2802));
    for (int category = 1; const int text : categoryTexts)
        widget<Button>("Button_category" + std::to_string(category++)).setCaption(getStrByID(text));
    showHeadline();
    header.wire(*root, [this] {
        turnTo();
        player.guide->stepEx({5004});
    });
    categories.wire(*root, [this] { turnTo(); });
}

void UI_shopItem::turnTo()
{
    showHeadline();
    updateItemList();
    list("ListView_items").scrollToTop();
}

void UI_shopItem::showHeadline()
{
    constexpr int owned = 121401;
    // In the shop, category 1 shows text 2811 and category 5 shows 2815; the player's items share
    // one text.
    label("Label_desc").setText(getStrByID(inShop() ? descriptions + categories.chosen() : owned));
}

bool UI_shopItem::offers(const ItemRow& item) const
{
    return item.type == categories.chosen() && (inShop() ? itemCanSold(item.sid) : player.getItemNum(item.sid) > 0);
}

// The shop's shelves stand as the server has ordered them.
std::vector<const ItemRow*> UI_shopItem::items() const
{
    if (!inShop()) return everyItem(false);
    std::vector<const ItemRow*> shelf;
    // An offer is left out when the item table lacks its sid or it belongs to another category.
    // With no sort key here, updateItemList() keeps the order of this loop.
    for (const ItemShopMgr::Offer& offer : player.itemShopMgr->getItemInfo())
        if (const ItemRow* item = game.data.item.bySid(offer.sid); item && offers(*item)) shelf.push_back(item);
    return shelf;
}

ItemStep UI_shopItem::stepFor(const ItemRow& item) const
{
    return inShop() ? SaleList::stepFor(item) : ItemStep(item, ItemStep::USE);
}

void UI_shopItem::showRow(Node& row, const ItemRow& item)
{
    SaleList::showRow(row, item);
    // The player's items include some that can't be used from here; they are listed without a
    // button.
    row.get("Button_use").setVisible(inShop() || item.isUsed != 0);
    if (!inShop()) return;
    if (const auto percent = player.itemShopMgr->getItemDiscount(item.sid)) showDiscount(row, item, *percent);
}

void UI_shopItem::itemChanged(const ItemRow& item, std::int64_t owned)
{
    // A shop row outlives the last owned piece: its step is BUY, for which the base method redraws
    // it.
    if (!inShop() && owned <= 0) removeRow(item);
    else SaleList::itemChanged(item, owned);
}

void UI_shopItem::used(const ItemRow& item, const Record& reply)
{
    // Reached only for the player's own items, since each shop step is a BUY and act() doesn't
    // call used() for those.
    SaleList::used(item, reply);
    showFirstItem(*this, vq::at(reply, "items"));
}
