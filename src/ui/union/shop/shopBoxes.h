#pragma once

#include "ui/ui.h"

// Words about the alliance's shop.

class UI_unionShopContribute : public UI        // the coin of its members
{
public:
    UI_unionShopContribute();
};

class UI_unionShopFunds : public UI             // the coin that stocks it
{
public:
    UI_unionShopFunds();
};

class UI_unionShopInfo : public UI              // how to earn contribution
{
public:
    UI_unionShopInfo();
};

// Who asked for an item of the catalogue, as the server tells it: [item, pieces in stock, names].
class UI_itemStarred : public UI
{
public:
    explicit UI_itemStarred(const Record& wishes);
};
