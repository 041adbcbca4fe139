#pragma once

#include "ui/item/itemList.h"

#include <functional>
#include <string>

// What the screen that opens a list may add to it.
struct ItemHooks {
    std::function<bool()> checkFun;                         // false refuses the tap, and tells the player why
    vq::ReplyFn useCallback;                                // in place of the usual effect
    Record addParam = Record::object();                     // goes along with every use
};

// Lists of items that serve one purpose. Items that can't be used here are sold.
class CommonItems : public ItemList
{
protected:
    explicit CommonItems(ItemHooks hooks_) : hooks(std::move(hooks_)) {}
    std::optional<std::int64_t> sortKey(const ItemRow& item) const override;
    ItemStep stepFor(const ItemRow& item) const override;
    bool allows(const ItemRow&) override { return !hooks.checkFun || hooks.checkFun(); }
    void used(const ItemRow& item, const Record& reply) override;

private:
    ItemHooks hooks;
};

class UI_commonItem : public CommonItems                    // a block of items, or a single one
{
public:
    UI_commonItem(std::int64_t itemSidType, const std::string& title, ItemHooks hooks = {});

protected:
    bool offers(const ItemRow& item) const override;

private:
    std::int64_t wanted;
};

void offerItem(UI& asking, std::int64_t itemSid, const std::string& text);   // it is missing: "get one?"

class UI_buildingItem : public CommonItems                  // one that a building step lacks, and the bundles that begin with it
{
public:
    UI_buildingItem(std::int64_t itemSid, const std::string& title, ItemHooks hooks = {});

protected:
    bool offers(const ItemRow& item) const override;
    std::vector<const ItemRow*> items() const override { return everyItem(true); }

private:
    std::int64_t wanted;
};

class UI_commonItemByType : public CommonItems              // all of a kind, below a hint
{
public:
    enum SalePos { ITEM_SHOP, ALLIANCE_SHOP };
    UI_commonItemByType(int itemType, const std::string& title, std::string hint, int salePos, ItemHooks hooks = {});

protected:
    bool offers(const ItemRow& item) const override;
    std::vector<const ItemRow*> items() const override { return everyItem(false); }
    Ref<Node> header() override;
    ItemStep stepFor(const ItemRow& item) const override;
    void itemChanged(const ItemRow& item, std::int64_t owned) override;

private:
    int itemType, salePos;
    std::string hint;
};
