#pragma once

#include "server/feature.h"

namespace standIn {

// The soldiers of allies in the city, or on their way (channel 16).
class Garrison : public Feature
{
public:
    explicit Garrison(const Surroundings& with);
    void furnish() override;
    void furnishMember() override;

private:
    Record sendHome(const Record& operation);
    CityRecord& city;
    World& world;
};

}  // namespace standIn
