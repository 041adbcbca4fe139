#pragma once

#include "ui/item/itemList.h"

// Base of the pages that shorten a wait with items. They close when it is over.
class HurryList : public ItemList
{
public:
    void heartbeat(double dt) override;

protected:
    HurryList(ItemEffect effect, std::int64_t what) : effect(effect), what(what) {}   // `what` the server is to hurry
    void openItems(const std::string& title);
    virtual bool showTime() = 0;                            // what is left; false: it is over
    virtual void hurried(const Record& reply) = 0;          // the server has shortened it
    void used(const ItemRow& item, const Record& reply) override;
    bool offers(const ItemRow& item) const override;
    ItemStep stepFor(const ItemRow& item) const override;

private:
    const ItemEffect effect;
    const std::int64_t what;
};
