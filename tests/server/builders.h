#pragma once

#include "server/bonuses.h"
#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// The city's builders (channel 1): they take the costs, need the table's time, do one work at a time and refuse what the
// rules forbid.
class Builders : public Feature
{
public:
    explicit Builders(const Surroundings& with);

private:
    Record build(const Record& operation);
    Record raise(const Record& operation, bool atOnce);
    Record demolish(const Record& operation, bool atOnce);
    Record confirm();

    struct Site {
        int area;
        std::int64_t plot, kind, level;             // the level that its building will have
    };
    bool needsMet(const UpgradeRow& step) const;
    bool worksAt(int area, std::int64_t plot) const;
    bool pay(const UpgradeRow& step, std::int64_t seconds, bool atOnce);
    Record begin(const Site& site, int construction, const UpgradeRow& step, std::int64_t seconds);
    void finish(const Site& site, int construction, const UpgradeRow& step);

    CityRecord& city;
    Works& works;
    RuleTable<UpgradeRow> steps{"BuildingUpgrade"};
    RuleTable<ItemRow> items{"Item"};
    RuleTable<BuildingRow> kinds{"Building"};
    RuleTable<BlockRow> plots{"block"};
    Bonuses bonuses{city};
};

}  // namespace standIn
