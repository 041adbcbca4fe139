#pragma once

#include "server/feature.h"

#include <set>

namespace standIn {

// How a player comes by an alliance: he finds, founds or joins one, applies or is invited (channel 16), and what
// everybody may know about any alliance (world commands 8 and 9).
class Leagues : public Feature
{
public:
    explicit Leagues(const Surroundings& with);

private:
    Record batch(std::int64_t after);
    Record search(const std::string& name);
    Record found(const Record& operation);
    Record join(std::int64_t league);
    Record enter(std::int64_t league, int rank);
    Record rowsOf(const std::set<std::int64_t>& ids);
    Record about(std::int64_t league);

    CityRecord& city;
    World& world;
    Post& post;
    std::set<std::int64_t> applications, invitations{714, 717};
    std::int64_t founded = 0;                       // the player's own alliance: without a past
};

}  // namespace standIn
