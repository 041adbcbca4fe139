#pragma once

#include "server/cityRecord.h"
#include "server/ruleTable.h"

namespace standIn {

// What makes the player's works faster and his fields richer, from the same tables as the client reckons it.
class Bonuses
{
public:
    enum Attribute : std::int64_t { OUTPUT = 100, RESEARCH_SPEED = 106, BUILD_SPEED, TRAINING_SPEED = 109, TRAP_SPEED = 111 };

    explicit Bonuses(const CityRecord& city_) : city(city_) {}
    std::int64_t of(std::int64_t attribute) const;              // in 1/10000
    std::int64_t timeOf(Attribute work, std::int64_t seconds) const;    // without what VIP finishes for nothing

private:
    struct Sum;
    void addBuildings(Sum& sum) const;
    void addHero(Sum& sum) const;
    void addEquipment(Sum& sum) const;

    const CityRecord& city;
    RuleTable<VipRow> privileges{"Vip"};
    RuleTable<ResearchRow> research{"Research"};
    RuleTable<KingTitleRow> titles{"KingTitle"};
    RuleTable<AcademyRow> academies{"B_academy"};
    RuleTable<VillaRow> villas{"B_villa"};
    RuleTable<SkillRow> talents{"Skill"};
    RuleTable<HeroRow> heroes{"Hero"};
    RuleTable<SpSkillRow> flairs{"SpecialSkill"};
    RuleTable<EquipRow> designs{"Equipment"};
    RuleTable<GemRow> gems{"Gem"};
};

}  // namespace standIn
