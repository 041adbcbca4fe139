#pragma once

#include "ui/common/cellRows.h"
#include "ui/ui.h"

#include <optional>
#include <vector>

class UI_unionShopPop;
struct ItemRow;
struct ShopIDRow;

// Base of the alliance's shop and its catalogue: goods by category, three in a row. A tap on one shows it in a pop-up, a tap
// beside them closes that.
class Shelves : public UI
{
public:
    void onRemove() override;

protected:
    enum Kind { ALWAYS = 1, STOCKED };              // as the server knows them
    struct Goods {
        const ItemRow* item = nullptr;
        Kind kind = ALWAYS;
        std::int64_t stock = 0;                     // of what the alliance has stocked
        Node* cell = nullptr;
    };
    struct Differences {
        int title = 0, purse = 0;                   // texts
        std::string coin;                           // a picture of the common folder
        std::function<Ref<UI>()> explanation;       // of the coin
        bool buys = true;
    };
    void openShelves(Differences differences);
    void addShelves(std::vector<Goods> goods);
    static std::vector<Goods> listed(std::int64_t ShopIDRow::* column);     // of the table

    virtual std::int64_t purse() const = 0;         // what there is to spend
    virtual void shown(const Goods&) {}             // in the pop-up, which wants to know the stock
    virtual void buy(Goods&, std::int64_t, Node&) {}

    void showPurse();
    UI_unionShopPop* pop() const { return popup.get(); }
    void closePop();
    void showCount(Goods& goods);                   // the last one is sold: its place stays empty

private:
    void addCell(Goods& goods);
    void showPrice(const Goods& goods) const;
    void choose(Goods& goods);
    Differences page;
    std::optional<CellRows> cells;
    std::vector<std::unique_ptr<Goods>> all;
    Goods* chosen = nullptr;                        // in the pop-up
    Ref<UI_unionShopPop> popup;                     // none: closed
};
