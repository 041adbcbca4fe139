#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

#include <string>
#include <vector>

namespace standIn {

// The prison (channel 12) and the cemeteries (22/4, 25/2), the player's own and those of others (world commands 4 and 7).
class Captives : public Feature
{
public:
    explicit Captives(const Surroundings& with);
    void pass() override;
    void furnish() override;

private:
    struct Captive {
        std::string name;
        std::int64_t lordID, id, sid, lv, leaves, loyalty;      // leaves: so many seconds from the start
    };
    Captive* captive(const Record& operation);      // none: nullptr
    Record list();
    Record release(const Record& operation);
    Record execute(const Record& operation);
    Record persuade(const Record& operation);
    Record revive();
    Record executed() const;

    CityRecord& city;
    World& world;
    RuleTable<PrisonRow> levels{"B_prison"};
    std::vector<Captive> captives{{"Torvald", 30011, 611, 1001, 17, 4 * 86400, 60},
                                  {"Isaura", 30012, 612, 1005, 24, 5 * 86400, 40}};
    std::vector<Record> graves;
    std::int64_t start = 0, executionEnds = 0, executionTotal = 0, condemned = 0, thinksUntil = 0;
};

}  // namespace standIn
