#pragma once

#include "server/feature.h"

namespace standIn {

// The academy's work (channel 8).
class Research : public Feature
{
public:
    explicit Research(const Surroundings& with) : city(with.city), works(with.works) {}
    void furnish() override;

private:
    void begin(std::int64_t sid, std::int64_t seconds);

    CityRecord& city;
    Works& works;
};

}  // namespace standIn
