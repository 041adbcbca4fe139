#pragma once

#include <cstdint>
#include <vector>

// What an instant button costs in diamonds: missing items, missing resources and the time left.
class Quickly
{
public:
    struct NeededItem {
        std::int64_t sid = 0;
        std::int64_t count = 0;
    };

    void init() {}
    // `resources` is a cost list, its diamonds do not count; `time` is what bonuses and VIP leave.
    std::int64_t getDiamondCost(const std::vector<std::int64_t>& resources, std::int64_t time,
                                const std::vector<NeededItem>& items = {}) const;
};
