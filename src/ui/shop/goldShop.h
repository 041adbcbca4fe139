#pragma once

#include "ui/ui.h"

struct RechargeRow;

// The diamond shop: what the channel sells.
class UI_goldShop : public UI
{
public:
    UI_goldShop();

private:
    void build(const Record& firstPurchases);
    Ref<Node> makeRow(const Node& pattern, const RechargeRow& row, const Record& firstPurchases);
};
