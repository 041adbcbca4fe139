#pragma once

#include "server/feature.h"

namespace standIn {

// The ranked events (channel 23, and 29/3 after the login). They run from furnish() on, one after the other.
class Events : public Feature
{
public:
    explicit Events(const Surroundings& with);
    void pass() override;                           // new soldiers earn points
    void furnish() override;

private:
    struct Times { std::int64_t before, length; };  // how much of it has passed already at the beginning
    Record event(int sid, const Times& times, Record more = Record::object()) const;
    Record solo() const;
    Record alliance() const;
    Record kingdoms() const;
    Record bosses() const;
    Record answer(Record event) const;
    Record past(const std::function<Record(std::int64_t start, std::int64_t end, bool last)>& row) const;
    Record players(int count, std::int64_t firstReward);
    Record alliances();
    std::int64_t soldiers() const;
    bool member() const { return city.stock("league") != 0; }

    CityRecord& city;
    World& world;
    std::int64_t begin = 0;                         // 0: no events
    std::int64_t counted = 0, points = 0, alliancePoints = 0;
};

}  // namespace standIn
