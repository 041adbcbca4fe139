#pragma once

#include "server/feature.h"
#include "server/world.h"

#include <vector>

namespace standIn {

// What other lords say in the chat (channel 17), in several languages, and the service that translates it. In tests they
// are silent.
class Chatter : public Feature
{
public:
    explicit Chatter(const Surroundings& with);
    void furnish() override;

private:
    Record fetch();
    Record hear(const Record& said, int type);
    void talk();
    void say(int type, std::int64_t sender, const std::string& text, std::int64_t time, int language);

    CityRecord& city;
    World& world;
    std::vector<Record> lines;                      // not fetched yet; some are of the near future
    std::size_t next = 0;                           // saying
    std::int64_t nextTime = 0;                      // 0: nobody talks
};

}  // namespace standIn
