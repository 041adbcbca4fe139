/*
 * Gives the city one training that is already under way, run by Works and booked into the city's
 * record at its end.
 */
#pragma once

#include "server/feature.h"

namespace standIn {

// The barracks' recruits.
class Training : public Feature
{
public:
    explicit Training(const Surroundings& with) : city(with.city), works(with.works) {}
    void furnish() override;

private:
    void begin(int type, std::int64_t number, std::int64_t seconds);

    CityRecord& city;
    Works& works;
};

}  // namespace standIn
