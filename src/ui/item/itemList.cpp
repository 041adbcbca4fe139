#include "ui/item/itemList.h"

#include "game.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/item/itemStep.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

void ItemList::openItems(const std::string& layout, const std::string& title)
{
    openPage(layout, title);
    pattern = list("ListView_items").takeTemplate("Panel_item");
    listen<MSG::ITEM_CHANGED>([this] { updateItemList(); });
    updateItemList();
}

void ItemList::updateItemList()
{
    std::vector<const ItemRow*> items;
    for (const ItemRow& item : game.data.item)
        if (offers(item)) items.push_back(&item);
    std::ranges::stable_sort(items, {}, [this](const ItemRow* item) {
        return std::pair(player.getItemNum(item->sid) <= 0, sortKey(*item));
    });
    list("ListView_items").clear();
    for (const ItemRow* item : items) list("ListView_items").append(makeRow(*item));
}

Ref<Node> ItemList::makeRow(const ItemRow& item)
{
    Ref<Node> row = pattern->clone();
    const std::int64_t owned = player.getItemNum(item.sid);
    row->setTag(static_cast<int>(item.sid));
    row->get<Image>("ImageView_item").setImage(config.dirUI.item + std::to_string(item.sid) + ".png");
    row->get<Label>("Label_name").setText(item.name);
    row->get<Label>("Label_desc").setText(item.desc);
    row->get<Label>("Label_own").setText(vq::format(getStrByID(2403), owned));
    const bool buys = owned <= 0 || item.isUsed == 0;
    row->get("Panel_price").setVisible(buys);
    row->get<Label>("Label_price").setText(item.sale);
    auto& button = row->get<Button>("Button_use");
    button.setCaption(getStrByID(item.isUsed == 0 ? 2809 : buys ? 2838 : 2810));
    onTap(button, [this, &item, shown = &button] { act(item, *shown); });
    return row;
}

void ItemList::act(const ItemRow& item, Node& button)
{
    ItemStep step(item, item.isUsed == 0 ? ItemStep::BUY : ItemStep::useOrBuy(item));
    if (pending || !canPayGold(*this, step.price)) return;
    pending = true;
    if (step.way != ItemStep::BUY) step.fields.update(useFields());
    const Ref<ItemList> alive(this);
    vq::HttpCmd request = step.request(
        [alive, &item, way = step.way](const Record& reply) {
            alive->pending = false;
            if (way != ItemStep::BUY) alive->used(item, reply);
        },
        [alive](const Record&) { alive->pending = false; });
    request.hideLoading = showLoading(&button);
    vq::httpCmdSequence.send(std::move(request));
}
