#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// The alliance's shop: members buy (13/1 with a subtype) what is always there or what officers have stocked (13/2, 13/5,
// 13/6), and everybody reads who gave and bought what (16/58, 16/59).
class LeagueShop : public Feature
{
public:
    explicit LeagueShop(const Surroundings& with);  // after the item shop, which has the same order
    void furnishMember() override;

private:
    Record buy(const Record& order);
    Record fill(const Record& order);
    Record stockRows() const;
    Record ranking() const;

    CityRecord& city;
    World& world;
    std::map<std::int64_t, std::int64_t> stock;     // pieces by item
    std::int64_t spent = 0;
    Record purchases = Record::array();             // [who, item, pieces, when]
    RuleTable<ItemRow> items{"Item"};
    RuleTable<ShopIDRow> shelves{"ShopID"};
};

}  // namespace standIn
