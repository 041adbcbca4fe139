#pragma once

#include "ui/item/hurryList.h"

// Shortens the way of an army with items. One that is no longer outside has arrived.
class UI_armySpeedItem : public HurryList
{
public:
    explicit UI_armySpeedItem(std::int64_t armyId);

protected:
    bool showTime() override;
    std::optional<std::int64_t> sortKey(const ItemRow& item) const override;
    void hurried(const Record& reply) override;

private:
    const std::int64_t armyId;
};
