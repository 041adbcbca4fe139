#pragma once

#include "ui/union/shop/shelves.h"

// What members buy for their contribution: goods that are always there, and those that the alliance has stocked.
class UI_unionShop : public Shelves
{
public:
    UI_unionShop();

private:
    std::int64_t purse() const override;
    void shown(const Goods& goods) override;
    void buy(Goods& goods, std::int64_t count, Node& button) override;
    void addStock(const Record& rows);
};

// What the alliance can stock for its funds. Not every rank may: the others look at it.
class UI_unionShopCatalog : public Shelves
{
public:
    explicit UI_unionShopCatalog(bool stocks = true);

private:
    std::int64_t purse() const override;
    void shown(const Goods& goods) override;
    void buy(Goods& goods, std::int64_t count, Node& button) override;
};
