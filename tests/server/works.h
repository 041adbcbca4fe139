#pragma once

#include "server/feature.h"

#include <functional>
#include <map>

namespace standIn {

// What takes time in the city, one work of each kind (CDTYPE). A finished one changes the city's record only: the client
// counts for itself, and what a heart brought besides would come twice.
class Works : public Feature
{
public:
    explicit Works(CityRecord& city_) : city(city_) {}

    // `row`: what the kind's login row tells after the seconds left and the total. No time: done at once.
    void begin(int kind, std::int64_t seconds, Record row, std::function<void()> done);
    // An order of the player: over time, or paid in diamonds and done. Answers it.
    Record order(int kind, bool atOnce, const std::vector<std::int64_t>& costs, std::int64_t seconds, Record row,
                 std::function<void()> done);
    void hurry(int kind, std::int64_t seconds);
    bool running(int kind) const { return works.contains(kind); }
    Record about(int kind) const;                   // the row of the running one; none: null
    std::int64_t left(int kind) const;
    void confirm(int kind);                         // ends it when its time is over; constructions wait for this
    void cancel(int kind) { works.erase(kind); }
    void breakOff(int kind);                        // and the next heart tells it

    void pass() override;
    void addTo(Record& login) const override;

private:
    struct Work {
        std::int64_t end, total;
        Record row;
        std::function<void()> done;
    };
    CityRecord& city;
    std::map<int, Work> works;
};

}  // namespace standIn
