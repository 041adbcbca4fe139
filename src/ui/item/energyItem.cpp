/*
 * Shows the player's energy and the potions owned for it, and swaps the list for a notice when
 * there are none. After the constructor has opened the page, show() redraws energy and rows
 * together; COPY_NOTIFY and changed items lead back to it.
 */
#include "ui/item/energyItem.h"

#include "dataMgr/copyManager.h"
#include "game.h"
#include "player.h"
#include "ui/shop/goldShop.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using namespace engine;
using vq::lang::getStrByID;

void showEnergy(Node& page)
{
    const std::int64_t energy = player.getEnerge();
    page.get<Label>("Label_energy").setText(std::to_string(energy) + "/100");
    // The label counts out of 100, so the value serves as the percentage unchanged: 40 energy
    // fills 40 percent of the bar.
    page.get<ProgressBar>("ProgressBar_energy").setPercent(static_cast<double>(energy));
}

UI_energyItem::UI_energyItem()
{
    openItems("useEnergyItem.json", getStrByID(10806));
    label("Label_title").setText(getStrByID(10801));
    label("Label_desc").setText(getStrByID(10802));
    label("Label_none").setText(getStrByID(10808));
    label("Label_noneDesc").setText(getStrByID(10809));
    widget<Button>("Button_shop").setCaption(getStrByID(5495));
    onTap("Button_shop", [this] { addUI(make<UI_goldShop>()); });
    listen<MSG::COPY_NOTIFY>([this] { show(); });
    show();
}

void UI_energyItem::show()
{
    showEnergy(*root);
    updateItemList();
    const bool none = list("ListView_items").count() == 0;
    list("ListView_items").setVisible(!none);
    widget("Panel_none").setVisible(none);
}

bool UI_energyItem::offers(const ItemRow& item) const
{
    constexpr std::int64_t potions = 21400;
    // A potion that has run out is no longer offered, so its row goes with the next show().
    return itemBlock(item.sid) == potions && player.getItemNum(item.sid) > 0;
}

std::vector<const ItemRow*> UI_energyItem::items() const
{
    // The base items() stops at the first gap in the run, so an unowned potion between two owned
    // ones would hide the second; this goes through the whole table.
    return everyItem(false);
}

void UI_energyItem::showRow(Node& row, const ItemRow& item)
{
    ItemList::showRow(row, item);
    row.get<Button>("Button_use").setCaption(getStrByID(10805));
}

void UI_energyItem::itemChanged(const ItemRow&, std::int64_t)
{
    show();
}
