#pragma once

#include "ui/ui.h"

struct RechargeRow;

// The diamond shop: what the channel sells, to the player or as his gift to an ally.
class UI_goldShop : public UI
{
public:
    UI_goldShop();

private:
    void build(const Record& firstPurchases);
    Ref<Node> makeRow(const Node& pattern, const RechargeRow& row, const Record& firstPurchases);
    void give(const std::string& productId);
};
