/*
 * Does the arithmetic of marches and countdowns. marchSeconds gives the length of a way, and
 * progressAt turns a moment within a span into shares and whole units. SoldierChoice keeps the
 * chosen soldiers within what the city has and the march may hold, and leaves the balancing
 * between types to changeShare.
 */
#include "playerData/marchRules.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

std::int64_t marchSeconds(const std::array<std::int64_t, 4>& paces, double across, double down)
{
    // Fractions of a second are cut off: 3 across and 4 down at a slowest pace of 5 take 25
    // seconds.
    return static_cast<std::int64_t>(std::hypot(across, down) * static_cast<double>(std::ranges::max(paces)));
}

Progress progressAt(std::int64_t now, std::int64_t start, std::int64_t end, std::int64_t amount)
{
    Progress progress;
    const auto total = static_cast<double>(end - start), whole = static_cast<double>(std::max<std::int64_t>(amount, 0));
    // The upper bound must not lie below 0, or std::clamp is undefined; hence the max for an end
    // before the start.
    const double passed = std::clamp(static_cast<double>(now - start), 0.0, std::max(total, 0.0));
    if (total > 0) progress.share = passed / total;
    // Amount 10 after 25 of 100 seconds: exact is 2.5, so done is 2, next 0.5 and doneShare 0.2.
    const double exact = total > 0 ? whole * passed / total : whole;
    progress.done = static_cast<std::int64_t>(exact);
    progress.next = exact - static_cast<double>(progress.done);
    if (whole > 0) progress.doneShare = static_cast<double>(progress.done) / whole;
    return progress;
}

void changeShare(std::span<std::int64_t> amounts, std::size_t changed, std::int64_t number, std::int64_t limit, bool fills)
{
    // `number` must not exceed `limit`, or the others would become negative. With {50, 25, 25},
    // limit 100 and the first set to 75, the others share 25: each gets 12, and the 1 left over
    // goes to the second.
    const std::int64_t others = std::accumulate(amounts.begin(), amounts.end(), std::int64_t{0}) - amounts[changed], room = limit - number;
    amounts[changed] = number;
    if (others <= room) return;
    std::int64_t left = room;
    std::vector<std::int64_t*> takers;
    for (std::size_t i = 0; i < amounts.size(); ++i) {
        if (i == changed || amounts[i] == 0) continue;
        amounts[i] = room * amounts[i] / others;
        left -= amounts[i];
        if (fills || amounts[i] > 0) takers.push_back(&amounts[i]);
    }
    for (std::int64_t* taker : takers)
        if (left-- > 0) ++*taker;
}

SoldierChoice::SoldierChoice(const Army& city, std::int64_t limit) : most(std::max<std::int64_t>(limit, 0))
{
    for (int type = 1; type <= std::ssize(there); ++type)
        there[index(type)] = std::clamp<std::int64_t>(city.getSoldierNumberByType(type), 0, most);
}

std::int64_t SoldierChoice::total() const
{
    return std::accumulate(chosen.begin(), chosen.end(), std::int64_t{0});
}

void SoldierChoice::choose(int type, std::int64_t number)
{
    // mostOf is at most the limit, so the clamp also keeps changeShare's room from falling below
    // 0.
    changeShare(chosen, index(type), std::clamp<std::int64_t>(number, 0, mostOf(type)), most, false);
}

void SoldierChoice::chooseAll()
{
    std::int64_t room = most;
    for (std::size_t i = 0; i < chosen.size(); ++i) room -= chosen[i] = std::min(there[i], room);
}
