#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// What the lord's hero wears and has learned, and a new one for a lord without (channels 7, 9 and 15).
class LordsHero : public Feature
{
public:
    explicit LordsHero(const Surroundings& with);
    void furnish() override;

private:
    Record wear(const Record& operation);
    Record learn(const Record& operation);
    Record forget(const Record& operation);
    Record recruit();

    std::int64_t freePoints() const;
    void setSkills(const Record& skills);           // sid, level, sid, ...

    CityRecord& city;
    RuleTable<EquipRow> designs{"Equipment"};
    RuleTable<SkillRow> talents{"Skill"};
    RuleTable<ItemRow> items{"Item"};
    RuleTable<HeroLvRow> levels{"HeroLv"};
};

}  // namespace standIn
