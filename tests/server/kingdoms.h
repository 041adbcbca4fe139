#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// The map of the kingdoms (world command 1), and where to gather.
class Kingdoms : public Feature
{
public:
    explicit Kingdoms(const Surroundings& with);    // after the captives

private:
    Record tiles(const Record& request);
    Record nearestField();                          // operation 6/12
    Record ownCity() const;
    void populate(Record& reply, int x, int y, std::int64_t kingdom);
    bool isOpen(int x, int y);                      // meadow or steppe, with room for something

    CityRecord& city;
    World& world;
    const Works& works;
    Answers::Answer prison;                         // lists the captives
    std::string ground;                             // as the client has it
    RuleTable<BossRow> bosses{"BOSS"};
    RuleTable<NewBossRow> elites{"NEWBOSS"};
};

std::int64_t kingdomOf(const Record& request, const CityRecord& city);     // whose server was asked

// On the player's own map, as its tiles are answered.
bool isFortress(int x, int y);
std::int64_t defenderAt(int x, int y, const World& world, const Answers::Answer& tiles);    // a lord; nobody: 0

}  // namespace standIn
