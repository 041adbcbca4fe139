#pragma once

#include "ui/common/learningTree.h"
#include "ui/ui.h"

#include <optional>

struct SkillRow;

// The hero's talents.
class UI_skillTree : public UI
{
public:
    UI_skillTree();

private:
    void refresh();
    void reset(std::int64_t price);
    std::optional<LearningTree> tree;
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
