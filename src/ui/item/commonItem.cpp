/*
 * Builds the item lists that other screens open for one purpose, with hooks that can veto a tap,
 * replace the usual effect or send extra fields with a use. The pages differ in their filter: by
 * sid or block, by bundle content, or by item type. They share the step and the effect of
 * CommonItems. The list by type also puts a hint above its rows and, for the alliance shop, a
 * button that leads there.
 */
#include "ui/item/commonItem.h"

#include "game.h"
#include "ui/common/askToJoin.h"
#include "ui/msgBox/msgBox.h"
#include "ui/union/shop/unionShop.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using namespace engine;
using vq::lang::getStrByID;

std::optional<std::int64_t> CommonItems::sortKey(const ItemRow& item) const
{
    return item.sale;
}

ItemStep CommonItems::stepFor(const ItemRow& item) const
{
    // Returns before addParam is merged, so the extra fields don't go along with a plain purchase.
    if (item.isUsed == 0) return {item, ItemStep::BUY};
    ItemStep step = ItemList::stepFor(item);
    step.fields.update(hooks.addParam);
    return step;
}

void CommonItems::used(const ItemRow& item, const Record& reply)
{
    // The hook takes the place of itemUsedFunc, so a caller that sets it has to apply the reply
    // itself.
    if (hooks.useCallback) hooks.useCallback(reply);
    else ItemList::used(item, reply);
}

UI_commonItem::UI_commonItem(std::int64_t itemSidType, const std::string& title, ItemHooks hooks)
    : CommonItems(std::move(hooks)), wanted(itemSidType)
{
    openItems("commonItem.json", title);
}

bool UI_commonItem::offers(const ItemRow& item) const
{
    // `wanted` may be a single sid or a block number as itemBlock() returns it; either match is
    // enough.
    return item.sid == wanted || itemBlock(item.sid) == wanted;
}

void offerItem(UI& asking, std::int64_t itemSid, const std::string& text)
{
    UI_msgBox::ask(asking, 4012, text, [asking = Ref<UI>(&asking), itemSid] {
        asking->addUI(make<UI_commonItem>(itemSid, getStrByID(2839)));
    });
}

UI_buildingItem::UI_buildingItem(std::int64_t itemSid, const std::string& title, ItemHooks hooks)
    : CommonItems(std::move(hooks)), wanted(itemSid)
{
    openItems("commonItem.json", title);
}

bool UI_buildingItem::offers(const ItemRow& item) const
{
    const bool isBundle = item.funStyle == static_cast<int>(ItemEffect::BUNDLE);
    // front() needs a list that isn't empty, so the empty test has to stay before it.
    return item.sid == wanted || (isBundle && !item.parmeter1.empty() && item.parmeter1.front() == wanted);
}

UI_commonItemByType::UI_commonItemByType(int itemType_, const std::string& title, std::string hint_, int salePos_, ItemHooks hooks)
    : CommonItems(std::move(hooks)), itemType(itemType_), salePos(salePos_), hint(std::move(hint_))
{
    openItems("commonItemByType.json", title);
}

bool UI_commonItemByType::offers(const ItemRow& item) const
{
    return item.itemType == itemType;
}

Ref<Node> UI_commonItemByType::header()
{
    Ref<Node> row = newRow(salePos == ALLIANCE_SHOP ? "Panel_hintWithShop" : "Panel_hint");
    row->get<Label>("Label_hint").setText(hint);
    if (salePos != ALLIANCE_SHOP) return row;
    auto& button = row->get<Button>("Button_shop");
    button.setCaption(getStrByID(5128));
    onTap(button, [this] {
        if (inAlliance(*this, {getStrByID(5236), getStrByID(5237), getStrByID(1209), getStrByID(2412)})) addUI(make<UI_unionShop>());
    });
    return row;
}

// The server sells at the price that it knows.
ItemStep UI_commonItemByType::stepFor(const ItemRow& item) const
{
    ItemStep step = CommonItems::stepFor(item);
    // Only the field for the server goes. step.price stays, because act() checks the player's gold
    // against it and settle() spends it.
    if (step.way == ItemStep::BUY) {
        step.fields.erase("price");
        step.hint = false;
    }
    return step;
}

void UI_commonItemByType::itemChanged(const ItemRow& item, std::int64_t)
{
    // Rebuilds the list for a change to any item of this type, even one without a row, where the
    // base method would do nothing.
    if (offers(item)) updateItemList();
}
