/*
 * Fills a page with item rows and carries out what their buttons do. openItems() loads the
 * layouts, then updateItemList() collects and sorts the items into `waiting`, from which rows are
 * built in portions as the player scrolls. A tap goes to act(), which asks the page's veto, the
 * item's refusal and the player's gold before it sends the request of an ItemStep; the reply leads
 * to used() or refused(). ITEM_CHANGED reaches itemChanged(), which redraws a row, removes it or
 * rebuilds the list.
 */
#include "ui/item/itemList.h"

#include "dataMgr/itemBag.h"
#include "dataMgr/itemShopMgr.h"
#include "game.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int rowsMore = 2;                                 // each time the player reaches the end

void showItem(Node& row, const ItemRow& item)
{
    row.get<Image>("ImageView_item").setImage(config.dirUI.itemPicture(item.sid));
    row.get<Label>("Label_name").setText(item.name);
}

int buttonText(ItemStep::Way way)
{
    switch (way) {
    case ItemStep::USE: return 2810;
    case ItemStep::BUY_AND_USE: return 2838;
    case ItemStep::BUY: return 2809;
    case ItemStep::FREE: return 2408;
    }
    return 0;
}

}  // namespace

void ItemList::openItems(const std::string& layout, const std::string& title, int rowsAtOnce_)
{
    rowsAtOnce = rowsAtOnce_;
    // Has to be there before updateItemList(), since newRow() clones every row from these
    // patterns.
    patterns = loadLayout(config.dirUI.root + "itemRows.json");
    openPage(layout, title);
    list("ListView_items").onBottomReached([this] { pushLoadingItem(rowsMore); });
    listen<MSG::ITEM_CHANGED>([this](const ItemNews& change) {
        if (const ItemRow* item = game.data.item.find([&](const ItemRow& row) { return row.sid == change.sid; }))
            itemChanged(*item, change.num);
    });
    updateItemList();
}

// --- the rows

std::vector<const ItemRow*> ItemList::items() const
{
    std::vector<const ItemRow*> run;
    for (const ItemRow& item : game.data.item) {
        if (offers(item)) {
            // An offered item that can't be shown is skipped without ending the run; only a row
            // that the page doesn't offer ends it.
            if (itemCanShow(item.sid)) run.push_back(&item);
        } else if (!run.empty()) {
            break;
        }
    }
    return run;
}

std::vector<const ItemRow*> ItemList::everyItem(bool alsoUnsold) const
{
    std::vector<const ItemRow*> found;
    for (const ItemRow& item : game.data.item)
        if (offers(item) && (alsoUnsold || itemCanShow(item.sid))) found.push_back(&item);
    return found;
}

void ItemList::updateItemList()
{
    waiting = items();
    // false sorts before true, so owned items lead: keys 5 and 9 owned and key 2 unowned give 5,
    // 9, 2. Without keys all pairs are equal, and the stable sort keeps the order of items().
    std::ranges::stable_sort(waiting, {}, [this](const ItemRow* item) {
        const auto key = sortKey(*item);
        return std::pair(key && player.getItemNum(item->sid) <= 0, key);
    });
    // pushLoadingItem() takes from the back, so the first row to show has to be the last element.
    std::ranges::reverse(waiting);
    ListView& rows = list("ListView_items");
    rows.clear();
    rows.append(header());
    pushLoadingItem(rowsAtOnce);
    rowsChanged();
}

void ItemList::pushLoadingItem(int n)
{
    for (; n > 0 && !waiting.empty(); --n) {
        list("ListView_items").append(makeRow(*waiting.back()));
        waiting.pop_back();
    }
}

void ItemList::rowsChanged()
{
    // Layout and two more rows alternate until the content is higher than the list or nothing is
    // waiting.
    ListView& rows = list("ListView_items");
    // A list that can't scroll never reaches its end.
    for (rows.arrange(); !waiting.empty() && rows.inner().size().height <= rows.size().height; rows.arrange())
        pushLoadingItem(rowsMore);
    if (Node* empty = root->find("Label_empty")) empty->setVisible(rows.count() == 0);
}

Ref<Node> ItemList::newRow(std::string_view pattern) const
{
    return patterns->get(pattern).clone();
}

Ref<Node> ItemList::makeRow(const ItemRow& item)
{
    Ref<Node> row = newRow("Stack_item");
    row->setTag(static_cast<int>(item.sid));
    showItem(*row, item);
    row->get<Label>("Label_desc").setText(item.desc);
    // The Ref keeps the panel alive after it leaves the row, because it is the pattern for the
    // parts of a bundle. An item that is no bundle shows no such panel.
    const Ref<Node> content = &row->get("Panel_content");
    content->removeFromParent();
    if (item.funStyle == static_cast<int>(ItemEffect::BUNDLE)) {
        // The shorter list sets the number of parts: three sids with two counts show two.
        for (std::size_t i = 0; i < std::min(item.parmeter1.size(), item.parmeter2.size()); ++i) {
            const Ref<Node> part = content->clone();
            // A sid that the table lacks still gets its part, with the pattern's own content.
            if (const ItemRow* held = game.data.item.bySid(item.parmeter1[i])) {
                showItem(*part, *held);
                part->get<Label>("Label_num").setText("x" + std::to_string(item.parmeter2[i]));
            }
            row->addChild(part);
        }
    }
    showRow(*row, item);
    return row;
}

void ItemList::showRow(Node& row, const ItemRow& item)
{
    const ItemStep step = stepFor(item);
    const bool buys = step.way == ItemStep::BUY || step.way == ItemStep::BUY_AND_USE;
    row.get<Label>("Label_own").setText(vq::format(getStrByID(2403), player.getItemNum(item.sid)));
    row.get("Panel_price").setVisible(buys);
    row.get<Label>("Label_price").setText(step.price);
    auto& button = row.get<Button>("Button_use");
    button.setCaption(getStrByID(buttonText(step.way)));
    onTap(button, [this, &item, shown = &button] { act(item, *shown); }, buys ? "buy.wav" : "button.wav");
}

Node* ItemList::rowOf(const ItemRow& item)
{
    for (const Ref<Node>& row : list("ListView_items").items())
        if (row->tag() == item.sid) return row;
    return nullptr;
}

void ItemList::removeRow(const ItemRow& item)
{
    list("ListView_items").remove(rowOf(item));
    rowsChanged();
}

void ItemList::itemChanged(const ItemRow& item, std::int64_t owned)
{
    // An item still in `waiting` has no row yet; when its row is built, showRow() reads the count
    // of that moment.
    Node* row = rowOf(item);
    if (!row) return;
    // When the last piece is gone, an item that can't be sold loses its row. One that can be sold
    // stays, and without a sort key it is redrawn in place with its new step.
    if (owned > 0 || stepFor(item).way == ItemStep::BUY) showRow(*row, item);
    else if (!itemCanSold(item.sid)) removeRow(item);
    else if (sortKey(item)) updateItemList();               // it moves behind the owned ones
    else showRow(*row, item);
}

// --- the button

void ItemList::act(const ItemRow& item, Node& button)
{
    // The running order is tested first, so a second tap during a request is dropped before
    // allows() can show a message.
    if (order.underway() || !allows(item)) return;
    // Worked out anew at the tap, so the request follows the bag and the price of now and not of
    // when the row was drawn.
    const ItemStep step = stepFor(item);
    // A refusal concerns the use of an item, so it doesn't stop a purchase into the bag.
    if (const ItemRefusal why = itemRefusal(item); why.text && step.way != ItemStep::BUY)
        return UI_msgBox::tell(*this, why.title, getStrByID(why.text));
    if (!canPayGold(*this, step.price)) return;
    // The reply may come after the player has left the page. The Ref keeps the page until then,
    // and with it `item` where that is a row the page itself owns.
    const Ref<ItemList> alive(this);
    order.send(step.request(), [alive, &item, way = step.way](const Record& reply) { if (way != ItemStep::BUY) alive->used(item, reply); },
               [&] { return showLoading(&button); }, [alive](const Record& reply) { alive->refused(reply); });
}

void ItemList::refused(const Record& reply)
{
    constexpr int shopChanged = 71;
    // Any other result leaves the page and the shop data as they are.
    if (vq::num(reply, "result") != shopChanged) return;
    player.itemShopMgr->resetData();
    const MsgBoxTexts texts{getStrByID(2841), getStrByID(2842), getStrByID(1209), {}};
    addModalUI(make<UI_msgBox>(texts, [alive = Ref<UI>(this)] { alive->close(); }));
}
