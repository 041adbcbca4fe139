#pragma once

#include <cstdint>

// Sums the bonuses of every source into real times, loads, outputs and limits.
class Helper
{
public:
    void init() {}
};
