#pragma once

#include "ui/item/itemStep.h"
#include "playerData/itemUsedFunc.h"
#include "ui/ui.h"

#include <cstdint>
#include <optional>
#include <vector>

// Base of the pages that offer items: each row's button uses one that is owned, or buys one and uses it at once. A page
// is a filter, an order and an effect.
class ItemList : public UI
{
public:
    void updateItemList();                                  // all rows anew
    void pushLoadingItem(int n);                            // up to n rows more

protected:
    static constexpr int everything = 999;
    void openItems(const std::string& layout, const std::string& title, int rowsAtOnce = everything);

    // --- which items, in what order. Owned ones come first, then by the key; without a key the table's order holds.
    virtual bool offers(const ItemRow& item) const = 0;
    virtual std::optional<std::int64_t> sortKey(const ItemRow&) const { return {}; }
    virtual std::vector<const ItemRow*> items() const;      // the table's first unbroken run of what the page offers
    std::vector<const ItemRow*> everyItem(bool alsoUnsold) const;    // of the whole table that the page offers
    virtual Ref<Node> header() { return {}; }               // a row above them

    // --- what a row's button does
    virtual ItemStep stepFor(const ItemRow& item) const { return {item, ItemStep::useOrBuy(item)}; }
    virtual bool allows(const ItemRow&) { return true; }    // false: the page has told the player why not
    virtual void used(const ItemRow& item, const Record& reply) { itemUsedFunc(item, reply); }
    virtual void refused(const Record& reply);          // old prices: the page has to be opened again

    virtual void showRow(Node& row, const ItemRow& item);
    virtual void itemChanged(const ItemRow& item, std::int64_t owned);
    Node* rowOf(const ItemRow& item);                       // not listed: nullptr
    void removeRow(const ItemRow& item);
    Ref<Node> newRow(std::string_view pattern) const;       // of itemRows.json

private:
    Ref<Node> makeRow(const ItemRow& item);
    void act(const ItemRow& item, Node& button);
    void rowsChanged();

    Ref<Node> patterns;
    std::vector<const ItemRow*> waiting;                    // to be listed, the next one last
    int rowsAtOnce = everything;
    vq::OneRequest order;
};
