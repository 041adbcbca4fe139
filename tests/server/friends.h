#pragma once

#include "server/feature.h"
#include "server/world.h"

namespace standIn {

// The player's friends and the invitations (channel 18). Whoever he invites agrees after a while.
class Friends : public Feature
{
public:
    explicit Friends(const Surroundings& with);
    void furnish() override;

private:
    Record row(std::int64_t id, std::int64_t time);
    Record changes();
    Record invite(const std::string& name);
    Record remove(const char* list, std::int64_t id);   // the row; null: there is none

    CityRecord& city;
    World& world;
    bool lively = false;                            // others act by themselves
};

}  // namespace standIn
