/*
 * One box that serves goods after goods: the constructor settles whether it can buy, and each
 * show() puts another item into it. The count lives in the chooser, which the cost and the
 * purchase both read when they need it.
 */
#include "ui/union/shop/unionShopPop.h"

#include "game.h"
#include "vq/tables/itemRows.h"

using namespace engine;

UI_unionShopPop::UI_unionShopPop(const std::string& coin, Buy buy, std::function<void()> closed_)
    : closed(std::move(closed_)), buys(static_cast<bool>(buy))
{
    openPlain("unionShopPop.json");
    widget("Panel_buy").setVisible(buys);
    if (!buys) return;
    widget<Image>("ImageView_coin").setImage(config.dirUI.common + coin);
    onTap("ImageView_back", [this] { close(); });
    onTap("Button_buy", [this, buy] { buy(chooser.count(), widget("Button_buy")); }, "buy.wav");
}

void UI_unionShopPop::show(const ItemRow& goods, std::int64_t most)
{
    item = &goods;
    widget<Image>("ImageView_item").setImage(config.dirUI.itemPicture(item->sid));
    label("Label_name").setText(item->name);
    label("Label_desc").setText(item->desc);
    // Clears the stock text of the previous goods, so showStock() has to come after show().
    showStock({});
    if (!buys) return;
    // Three pieces at a societySale of 200 show 600.
    const auto showCost = [this] { label("Label_cost").setText(chooser.count() * item->societySale); };
    chooser.open(widget("Panel_number"), most, showCost, 1);
    setEnabled("Button_buy", most > 0);
    showCost();
}

void UI_unionShopPop::onRemove()
{
    UI::onRemove();
    // Emptied before the call, so that a second removal cannot tell the owner twice.
    if (const auto tell = std::exchange(closed, {})) tell();
}
