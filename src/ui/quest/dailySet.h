#pragma once

#include <array>
#include <string>

// What sets of daily tasks differ in, and the look of a task's quality.
struct DailySetLook {
    int title;
    std::array<int, 3> rules;
    const char* picture;
};
const DailySetLook& lookOf(int set);            // 1 to 3
std::string qualityIcon(int quality);           // 1 to 6
