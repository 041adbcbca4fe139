#pragma once

#include <array>
#include <cstdint>
#include <vector>

using Costs = std::vector<std::int64_t>;            // a cost list: diamonds, silver, food, wood, rock, mine

// The resources of an order as the screens show them: rock, wood, mine, food, silver, by their place in a cost list.
constexpr std::array<int, 5> orderResources{4, 3, 5, 2, 1};

// How many soldiers or traps can be ordered.
struct OrderLimit {
    std::int64_t number = 0;
    std::array<bool, 5> shortage{};                 // by resource, as above: not enough for one
    int scarce = 0;                                 // place of the resource that sets the limit; none: 0
};

// `room` is the limit without the resources.
OrderLimit orderLimit(std::int64_t room, const Costs& costs, const Costs& stocks);

Costs costsOf(Costs one, std::int64_t number);
Costs minus(Costs stocks, const Costs& costs);
Costs playerStocks();
