#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

#include <set>
#include <string_view>

namespace standIn {

// What members change about their alliance (channel 16), as far as their rank lets them. The client hears by heart that it has
// to ask anew.
class Officers : public Feature
{
public:
    explicit Officers(const Surroundings& with);
    void furnishMember() override;
    void pass() override;

private:
    using Act = std::function<int(League& league, const Record& operation)>;       // the refusal, 0: none
    void add(int type, std::string_view right, Act act);
    int rename(League& league, const Record& operation);
    int changeIcon(League& league, const Record& operation);
    int expel(const Record& operation);
    int setRank(const Record& operation);
    int handOver(const Record& operation);
    int admit(League& league, std::int64_t lord);
    int invite(std::int64_t lord);
    Record players(const std::set<std::int64_t>& ids);
    Record findPlayer(const Record& operation);

    CityRecord& city;
    World& world;
    Answers& answers;
    RuleTable<AllienceRankRow> ranks{"AllienceRank"};
    RuleTable<ItemRow> items{"Item"};
    std::map<std::int64_t, std::int64_t> invited;               // and when
};

}  // namespace standIn
