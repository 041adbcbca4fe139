#pragma once

#include <string>

struct KingTitleRow;

// What a title from the king does for its bearer, two bonuses on a line.
std::string titleBonuses(const KingTitleRow& title, const std::string& gap);
