#pragma once

#include "ui/common/treePage.h"

struct SkillRow;

// The hero's talents.
class UI_skillTree : public TreePage
{
public:
    UI_skillTree();

protected:
    void itemTapped(std::int64_t sid) override;

private:
    void refresh();
    void reset(std::int64_t price);
};

// One talent: what it gives, and learning it.
class UI_allotSkillPoint : public UI
{
public:
    explicit UI_allotSkillPoint(const SkillRow& talent);

private:
    void refreshInfo();
    void learn();
    std::string requirement() const;
    const SkillRow* talent;
};
