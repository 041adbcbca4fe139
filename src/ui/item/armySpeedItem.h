#pragma once

#include "ui/item/itemList.h"

// Shortens the way of an army with items; closes when it has arrived or is no longer outside.
class UI_armySpeedItem : public ItemList
{
public:
    explicit UI_armySpeedItem(std::int64_t armyId);
    void heartbeat(double dt) override;

protected:
    bool offers(const ItemRow& item) const override;
    std::optional<std::int64_t> sortKey(const ItemRow& item) const override;
    ItemStep stepFor(const ItemRow& item) const override;
    void used(const ItemRow& item, const Record& reply) override;

private:
    const std::int64_t armyId;
};
