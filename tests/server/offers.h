#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"
#include "server/words.h"

#include <array>

namespace standIn {

inline constexpr Words frostWolfName{"冰霜巨狼", "冰霜巨狼", "Frost Wolf", "서리 늑대"};

// What runs for a time besides the ranked events (channel 29): gifts for buying and spending diamonds, a market day, two
// blessings, and a festival whose boss stands before the player's city. They begin with furnish().
class Offers : public Feature
{
public:
    explicit Offers(const Surroundings& with);      // adds to what the events tell, and to the kingdoms' map
    void pass() override;                           // spent diamonds count
    void furnish() override;

private:
    Record claim(const Record& operation);
    void addBoss(const Record& request, Record& tiles) const;

    CityRecord& city;
    Record running = Record::object();              // by name, as the client gets them
    std::int64_t counted = 0, spent = 0;            // diamonds
    std::array<std::int64_t, 3> den{};              // of the festival's boss: kingdom, x, y
    RuleTable<HDBossRow> bosses{"HDBOSS"};
};

}  // namespace standIn
