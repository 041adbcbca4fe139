#pragma once

#include "ui/common/tabs.h"
#include "ui/smith/goodsCells.h"
#include "ui/ui.h"

#include <optional>

// Base of the pages that list what the player owns: gems on one tab, materials on the other.
class GoodsPage : public UI
{
protected:
    explicit GoodsPage(Goods kind) : tabs("Button_kind", 2, static_cast<int>(kind)) {}
    void openGoods(const std::string& layout, int title);
    Goods kind() const { return static_cast<Goods>(tabs.chosen()); }
    virtual void refresh();
    virtual void tapped(std::int64_t sid) = 0;

    std::optional<GoodsCells> cells;

private:
    Tabs tabs;
};
