#pragma once

#include "server/feature.h"

namespace standIn {

// The alliance that the player of ./run belongs to (channel 16). Tests start without one, or script it.
class Allies : public Feature
{
public:
    explicit Allies(const Surroundings& with);
    void pass() override;
    void furnishMember() override;

private:
    Record info() const;                            // the row of the player's alliance; empty: none

    CityRecord& city;
    World& world;
};

}  // namespace standIn
