/*
 * Prices the healing of wounded soldiers, times it and picks how many the stocks allow. Costs are
 * kept per ten soldiers, so that single totals, limits and the choice over all types share the
 * same whole numbers.
 */
#include "playerData/healing.h"

#include "vq/gameData.h"
#include "vq/tables/armyRows.h"

#include <algorithm>
#include <functional>

namespace {

constexpr std::int64_t ten = 10;

// What healing ten soldiers costs: whole numbers, where a share of the costs of one would not be exact.
Costs costsOfTen(const ArmyRow& soldier)
{
    // Tiers 1 to 4 cost 1, 2, 4 or 8 tenths of training. At tier 3 a training cost of 25 makes 25
    // x 4 = 100 for ten.
    constexpr std::array<std::int64_t, 4> tenths{1, 2, 4, 8};
    return costsOf(soldier.costs, tenths[static_cast<std::size_t>(std::clamp(soldier.level, 1, 4) - 1)]);
}

}  // namespace

SoldierRows playerSoldiers()
{
    return {Army::infoOf(1), Army::infoOf(2), Army::infoOf(3), Army::infoOf(4)};
}

Costs healingCosts(const ArmyRow& soldier, std::int64_t number)
{
    Costs costs = costsOfTen(soldier);
    // Divides last, rounding down: at 25 for ten, three soldiers cost 75 / 10 = 7.
    for (std::int64_t& cost : costs) cost = cost * number / ten;
    return costs;
}

Costs healingCosts(const SoldierRows& soldiers, const SoldierCounts& counts)
{
    Costs total(6);
    for (std::size_t i = 0; i < soldiers.size(); ++i) {
        if (!soldiers[i]) continue;
        const Costs costs = healingCosts(*soldiers[i], counts[i]);
        std::ranges::transform(total, costs, total.begin(), std::plus());
    }
    return total;
}

std::int64_t healingTime(const SoldierRows& soldiers, const SoldierCounts& counts)
{
    std::int64_t hundredths = 0;
    for (std::size_t i = 0; i < soldiers.size(); ++i)
        if (soldiers[i] && soldiers[i]->level > 1) hundredths += soldiers[i]->cd * counts[i] * soldiers[i]->remedyCDRate;
    // Divided once, after all types are summed, so their fractions are not lost one by one.
    return hundredths / 100;
}

OrderLimit healingLimit(const ArmyRow& soldier, std::int64_t wounded, const Costs& stocks)
{
    // The price is for ten soldiers, so the stocks are taken tenfold to match.
    return orderLimit(wounded, costsOfTen(soldier), costsOf(stocks, ten));
}

HealingChoice chooseWounded(const SoldierRows& soldiers, const SoldierCounts& wounded, Costs stocks)
{
    HealingChoice choice;
    for (std::size_t i = 0; i < soldiers.size(); ++i) {
        if (!soldiers[i]) continue;
        const OrderLimit limit = healingLimit(*soldiers[i], wounded[i], stocks);
        choice.counts[i] = limit.number;
        if (limit.scarce != 0) choice.scarce = limit.scarce;
        // Pays for this type before the next one is measured against what remains.
        stocks = minus(std::move(stocks), healingCosts(*soldiers[i], limit.number));
    }
    return choice;
}
