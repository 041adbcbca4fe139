#pragma once

#include "ui/item/itemList.h"

void showEnergy(Node& page);                    // the player's, on Label_energy and in its bar

// The player's energy, and the potions that he has for it.
class UI_energyItem : public ItemList
{
public:
    UI_energyItem();

protected:
    bool offers(const ItemRow& item) const override;
    std::vector<const ItemRow*> items() const override;
    ItemStep stepFor(const ItemRow& item) const override { return {item, ItemStep::USE}; }
    void used(const ItemRow&, const Record&) override {}            // the heart brings the energy
    void showRow(Node& row, const ItemRow& item) override;
    void itemChanged(const ItemRow& item, std::int64_t owned) override;

private:
    void show();
};
