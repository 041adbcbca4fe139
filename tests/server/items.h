#pragma once

#include "server/feature.h"

namespace standIn {

// Buying items (channel 13) and using them (channel 14).
class Items : public Feature
{
public:
    explicit Items(const Surroundings& with);

private:
    Record use(const Record& operation);
    Record buy(const Record& operation);

    CityRecord& city;
    Works& works;
    RuleTable<ItemRow> items{"Item"};
};

}  // namespace standIn
