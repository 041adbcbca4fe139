#pragma once

#include <cstdint>
#include <map>

struct SkillRow;

// One of the talents before it, at the level that it asks for, opens a talent.
bool talentOpen(const SkillRow& talent, const std::map<std::int64_t, int>& learned);
