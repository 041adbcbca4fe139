#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// The three sets of daily tasks (2/3 to 2/7). A running task is one of the city's works.
class DailyTasks : public Feature
{
public:
    explicit DailyTasks(const Surroundings& with);
    void addTo(Record& login) const override;
    void furnish() override;
    void welcome() override;

private:
    Record start(int set, std::int64_t task);
    Record change(int set, std::int64_t gold);
    Record finishNow(int set, std::int64_t task);
    Record collect(int set);
    Record fetch(std::int64_t sets);

    Record& wire(int set);                          // [current, seconds left, rows, renewal]; never came: null
    Record present(int set) const;                  // the same with the seconds that are left now
    void renew(int set);                            // the current task stays
    void take(Record& rows, std::int64_t task);     // its reward, and the task goes

    CityRecord& city;
    Works& works;
    RuleTable<ItemRow> items{"Item"};
    std::int64_t made = 0;                          // tasks so far; also the last one's id
};

}  // namespace standIn
