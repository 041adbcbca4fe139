#include "ui/item/itemList.h"

#include "game.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

bool itemCanSold(std::int64_t sid)
{
    return game.data.shopID.find([&](const ShopIDRow& row) { return row.normalSid == sid; }) != nullptr;
}

bool itemCanShow(std::int64_t sid)
{
    return player.getItemNum(sid) > 0 || itemCanSold(sid);
}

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
    enum Action { USE, BUY_AND_USE, BUY };
    const Action action = item.isUsed == 0 ? BUY : player.getItemNum(item.sid) > 0 ? USE : BUY_AND_USE;
    if (pending || (action != USE && !canPayGold(*this, item.sale))) return;
    pending = true;

    const auto done = [this, &item, action](const Record& reply) {
        pending = false;
        if (action == USE) player.expendItem(item.sid, 1);
        else player.expendResource("gold", item.sale);
        if (action == BUY) player.addItem(item.sid, 1);
        constexpr int usedHint = 3000, boughtAndUsed = 3001, bought = 3002;
        vq::showMsg(action == USE ? usedHint : action == BUY ? bought : boughtAndUsed, item.name, 1);
        if (action != BUY) used(item, reply);
    };
    const auto refused = [this](const Record&) { pending = false; };
    if (action == BUY) return operate(&button, 13, 1, {{"subtype", 0}, {"sid", item.sid}, {"price", item.sale}}, done, refused);
    Record fields = useFields();
    fields["sid"] = item.sid;
    fields["gold"] = action == USE ? 0 : item.sale;
    operate(&button, 14, 1, std::move(fields), done, refused);
}
