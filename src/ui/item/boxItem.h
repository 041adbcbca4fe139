#pragma once

#include "ui/item/itemList.h"

#include <functional>

// Boxes with gems or materials. Each opening shows what came out first.
class UI_boxItem : public ItemList
{
public:
    enum Kind { GEMS = 1, MATERIALS };
    explicit UI_boxItem(int kind, std::function<void()> useCallback = {});     // called at the end when a box was opened

protected:
    bool offers(const ItemRow& item) const override;
    void used(const ItemRow& item, const Record& reply) override;
    void onRemove() override;

private:
    int kind;
    std::function<void()> useCallback;
    bool opened = false;
};
