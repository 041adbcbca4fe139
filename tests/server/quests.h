#pragma once

#include "server/feature.h"

namespace standIn {

// Main quests, done once their building is built or raised, daily tasks and their rewards (channel 2).
class Quests : public Feature
{
public:
    explicit Quests(const Surroundings& with);
    void pass() override;
    void addTo(Record& login) const override;
    void furnish() override;
    void welcome() override { follows = true; }

private:
    Record collectQuest(std::int64_t quest);
    Record collectDaily(int set);
    void beginQuest(std::int64_t quest);

    CityRecord& city;
    RuleTable<QuestsRow> quests{"Quests"};
    RuleTable<RewardsRow> rewards{"QuestRewards"};
    std::optional<std::int64_t> levelBefore;        // of the quest's building, when the quest came
    bool follows = false;                           // tests tell for themselves what is done
    std::int64_t giftTime = 0;                      // when the online gift may be opened; 0: there is none
};

}  // namespace standIn
