#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

#include <optional>

namespace standIn {

// The item shop (channel 13): what it sells, some of it cheaper today.
class ItemShop : public Feature
{
public:
    explicit ItemShop(const Surroundings& with);

private:
    Record shelf() const;
    Record buy(const Record& operation);

    CityRecord& city;
    RuleTable<ItemRow> items{"Item"};
    RuleTable<ShopIDRow> sold{"ShopID"};
};

}  // namespace standIn
