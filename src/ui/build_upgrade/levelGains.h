#pragma once

#include <string>

struct BuildingRow;

// What the next level of a building adds to this one: a caption and "5000+1000" for each value. Without a next level: empty.
std::string levelGains(const BuildingRow& kind, int level);
