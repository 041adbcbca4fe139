#pragma once

#include "server/feature.h"
#include "server/world.h"

#include <vector>

namespace standIn {

struct Words;

// What other lords say in the chat (channel 17), most of them in the player's language, the notices of the game's masters,
// and the service that translates. In tests they are silent.
class Chatter : public Feature
{
public:
    explicit Chatter(const Surroundings& with);
    void furnish() override;
    void welcome() override { furnish(); }

private:
    Record fetch();
    Record hear(const Record& said, int type);
    void talk();
    void say(int type, std::int64_t sender, const Words& text, std::int64_t time, int language = 0);

    CityRecord& city;
    World& world;
    std::vector<Record> lines;                      // not fetched yet; some are of the near future
    std::size_t next = 0;                           // saying
    std::int64_t nextTime = 0;                      // 0: nobody talks
    std::size_t noticesGiven = 0;
    std::int64_t nextNotice = 0;                    // 0: nobody has logged in
};

}  // namespace standIn
