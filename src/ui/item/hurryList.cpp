/*
 * Runs a page of items with one speed-up effect and closes it when showTime() reports that the
 * wait is over: on opening, on each heartbeat and after each use.
 */
#include "ui/item/hurryList.h"

#include "game.h"
#include "vq/tables/itemRows.h"

void HurryList::openItems(const std::string& title)
{
    ItemList::openItems("speedItem.json", title);
    if (!showTime()) close();
}

void HurryList::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (!showTime()) close();
}

void HurryList::used(const ItemRow&, const Record& reply)
{
    // hurried() has to take in the reply first, or showTime() would judge the old wait.
    hurried(reply);
    if (!showTime()) close();
}

bool HurryList::offers(const ItemRow& item) const
{
    constexpr int category = 3;
    return item.type == category && item.funStyle == static_cast<int>(effect);
}

ItemStep HurryList::stepFor(const ItemRow& item) const
{
    ItemStep step = ItemList::stepFor(item);
    step.fields["param"] = what;
    return step;
}
