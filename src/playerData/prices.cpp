/*
 * Finds the diamonds for a missing amount in the table of its kind. The first band that ends above
 * the amount gives the price, and an amount beyond the table pays the last band several times.
 */
#include "playerData/prices.h"

#include <vector>

namespace {

struct Band {
    std::int64_t below;     // the band ends before this amount
    std::int64_t price;
};

// Each table must rise and must not be empty, as the search takes the first match and then back().
const std::vector<Band>& bandsOf(Missing kind)
{
    static const std::vector<Band> time = {{60, 5},       {900, 70},     {3600, 130},   {10800, 300},
                                           {28800, 650},  {54000, 1000}, {86400, 1500}, {259200, 4400}};
    static const std::vector<Band> silver = {{3000, 40}, {15000, 160}, {50000, 400}, {200000, 1200}, {600000, 3300}};
    static const std::vector<Band> food = {{30000, 40}, {150000, 160}, {500000, 400}, {2000000, 1200}, {6000000, 3300}};
    static const std::vector<Band> others = {{10000, 40}, {50000, 160}, {150000, 400}, {500000, 1200}, {1500000, 3300}};
    switch (kind) {
    case Missing::TIME: return time;
    case Missing::SILVER: return silver;
    case Missing::FOOD: return food;
    default: return others;
    }
}

}  // namespace

std::int64_t diamondPrice(Missing kind, std::int64_t amount)
{
    if (amount <= 0) return 0;
    const std::vector<Band>& bands = bandsOf(kind);
    for (const Band& band : bands)
        if (amount < band.below) return band.price;
    const Band& last = bands.back();
    // Rounds up to whole bands: 600000 silver costs 3300 once, 600001 costs it twice, 6600.
    return (amount + last.below - 1) / last.below * last.price;
}
