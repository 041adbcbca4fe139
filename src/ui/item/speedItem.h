#pragma once

#include "ui/item/hurryList.h"

// Speeds up a running countdown with items.
class UI_speedItem : public HurryList
{
public:
    explicit UI_speedItem(int cdType);

protected:
    bool showTime() override;
    std::optional<std::int64_t> sortKey(const ItemRow& item) const override;
    void hurried(const Record& reply) override;

private:
    int cdType;
};
