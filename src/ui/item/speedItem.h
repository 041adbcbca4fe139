#pragma once

#include "ui/item/itemList.h"

// Speeds up a running countdown with items; closes when it is over.
class UI_speedItem : public ItemList
{
public:
    explicit UI_speedItem(int cdType);
    void heartbeat(double dt) override;

protected:
    bool offers(const ItemRow& item) const override;
    std::optional<std::int64_t> sortKey(const ItemRow& item) const override;
    ItemStep stepFor(const ItemRow& item) const override;
    void used(const ItemRow& item, const Record& reply) override;

private:
    void bindGuideUI(int guideStep);
    int cdType;
};
