#pragma once

#include "ui/item/saleList.h"

// The market day: chosen items of the shop at their prices of the day.
class UI_discountActivity : public SaleList
{
public:
    UI_discountActivity();

protected:
    bool offers(const ItemRow&) const override { return true; }
    std::vector<const ItemRow*> items() const override;
    void showRow(Node& row, const ItemRow& item) override;
    void refused(const Record& reply) override;

private:
    void loadPrices();
};
