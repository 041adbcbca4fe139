#pragma once

#include "ui/common/countChooser.h"
#include "ui/ui.h"

struct ItemRow;

// One kind of goods of the alliance's shop, over the shelves, which stay open to touches: another tap there changes it.
// Whoever may buy chooses how many.
class UI_unionShopPop : public UI
{
public:
    using Buy = std::function<void(std::int64_t count, Node& button)>;
    UI_unionShopPop(const std::string& coin, Buy buy, std::function<void()> closed);   // without `buy` it only informs

    void show(const ItemRow& item, std::int64_t most);
    void showStock(const std::string& text) { label("Label_stock").setText(text); }
    const ItemRow* shown() const { return item; }
    void onRemove() override;

private:
    const ItemRow* item = nullptr;
    CountChooser chooser;
    std::function<void()> closed;
    bool buys;
};
