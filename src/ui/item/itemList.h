#pragma once

#include "ui/item/itemUsedFunc.h"
#include "ui/ui.h"

#include <cstdint>

struct ItemRow;

// Base of the pages that offer items for one purpose: use one that is owned, or buy one and use it at once. Owned ones
// come first, then those that the shop sells.
class ItemList : public UI
{
public:
    void updateItemList();

protected:
    void openItems(const std::string& layout, const std::string& title);
    virtual bool offers(const ItemRow& item) const = 0;
    virtual std::int64_t sortKey(const ItemRow& item) const = 0;
    virtual Record useFields() const { return Record::object(); }   // what the use is for
    virtual void used(const ItemRow& /*item*/, const Record& /*reply*/) {}

private:
    engine::Ref<engine::Node> makeRow(const ItemRow& item);
    void act(const ItemRow& item, engine::Node& button);
    engine::Ref<engine::Node> pattern;
    bool pending = false;
};
