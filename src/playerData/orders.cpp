/*
 * Works out how many units an order may have, what they cost and what remains. Cost lists and
 * stocks share one order of resources, by which all functions here match them.
 */
#include "playerData/orders.h"

#include "player.h"
#include "vq/gameData.h"

#include <algorithm>

OrderLimit orderLimit(std::int64_t room, const Costs& costs, const Costs& stocks)
{
    OrderLimit limit{std::max<std::int64_t>(room, 0)};
    for (std::size_t i = 0; i < orderResources.size(); ++i) {
        const auto place = static_cast<std::size_t>(orderResources[i]);
        // A resource beyond the end of the cost list is free and sets no limit.
        const std::int64_t cost = place < costs.size() ? costs[place] : 0;
        if (cost <= 0) continue;
        const std::int64_t enough = std::max<std::int64_t>(stocks.at(place), 0) / cost;
        limit.shortage[i] = enough == 0;
        // On a tie the earlier one stays: with room 100, rock and wood each enough for 60, scarce
        // remains rock's place 4.
        if (enough >= limit.number) continue;
        limit.number = enough;
        limit.scarce = orderResources[i];
    }
    return limit;
}

Costs costsOf(Costs one, std::int64_t number)
{
    for (std::int64_t& cost : one) cost *= number;
    return one;
}

Costs minus(Costs stocks, const Costs& costs)
{
    // Stocks without a matching cost stay as they are; a result may be negative.
    for (std::size_t i = 0; i < std::min(stocks.size(), costs.size()); ++i) stocks[i] -= costs[i];
    return stocks;
}

Costs playerStocks()
{
    constexpr std::size_t kinds = 6;
    Costs stocks;
    for (std::size_t i = 0; i < kinds; ++i) stocks.push_back(player.getResource(std::string(GameData::resType[i])));
    return stocks;
}
