#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The 31 figures of a player's profile from his 27 battle counts; nothing from an incomplete list.
std::vector<std::string> battleFigures(const std::vector<std::int64_t>& counts);
