#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// Main and branch quests (2/1). One is done when what its name asks for is there, however early.
class Quests : public Feature
{
public:
    explicit Quests(const Surroundings& with);
    void pass() override;
    void furnish() override;
    void welcome() override;                        // after the city has become a new one

private:
    void openBranches(std::int64_t waiting = 0);
    std::int64_t reached(const QuestsRow& quest) const;
    std::int64_t standing(std::int64_t kind) const;             // level of the best building that is finished
    bool done(const QuestsRow& quest) const;
    const QuestsRow* after(const QuestsRow& quest) const;       // the next step of the same work; none: nullptr
    Record collect(std::int64_t quest);
    void finish(std::int64_t quest);

    CityRecord& city;
    Works& works;
    RuleTable<QuestsRow> quests{"Quests"};
    RuleTable<RewardsRow> rewards{"QuestRewards"};
    bool follows = false;                           // tests tell for themselves what is done
};

}  // namespace standIn
