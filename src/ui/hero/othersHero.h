#pragma once

#include "ui/hero/heroPage.h"

struct SpSkillRow;

// Another player's hero, from what the server tells of him.
class UI_othersHero : public HeroPage
{
public:
    UI_othersHero(const Record& hero, const Record& equipN, std::int64_t level);

private:
    void showSkills(std::int64_t heroSid);
    void addSkill(const SpSkillRow& skill, std::int64_t opensAt);
    void showSkill(const SpSkillRow& skill, std::int64_t opensAt);
    void showEquips(const Record& equipN);
    Ref<Node> skillPattern;
};
