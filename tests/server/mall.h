#pragma once

#include "server/feature.h"

namespace standIn {

// The diamond mall (channel 27) and the bonus of first purchases (channel 31). What a pack holds comes when its payment
// is reported.
class Mall : public Feature
{
public:
    explicit Mall(const Surroundings& with);

private:
    Record offers() const;
    Record deliver(std::int64_t sid);
    CityRecord& city;
};

}  // namespace standIn
