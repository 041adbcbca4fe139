/*
 * Turns the raw battle counts into display strings, setting totals and percentages worked out here
 * between counts copied as they stand.
 */
#include "playerData/battleFigures.h"

#include <fmt/format.h>

namespace {

std::string share(std::int64_t part, std::int64_t whole)
{
    // A whole of 0 shows as 0.00% instead of dividing by zero.
    return fmt::format("{:.2f}%", whole == 0 ? 0 : 100.0 * static_cast<double>(part) / static_cast<double>(whole));
}

}  // namespace

std::vector<std::string> battleFigures(const std::vector<std::int64_t>& counts)
{
    constexpr std::size_t complete = 27;
    if (counts.size() < complete) return {};
    std::vector<std::string> figures;
    const auto add = [&](std::size_t first, std::size_t last) {      // as they are, counted from 1
        for (std::size_t i = first; i <= last; ++i) figures.push_back(std::to_string(counts[i - 1]));
    };
    const std::int64_t won = counts[0] + counts[2], lost = counts[1] + counts[3];
    // The blocks from here on add up to 2 + 4 + 1 + 5 + 1 + 18 = 31 strings.
    figures = {std::to_string(won), std::to_string(lost)};
    add(1, 4);
    figures.push_back(share(won, won + lost));
    add(5, 9);
    // This ratio can pass 100%: 30 to 20 shows as 150.00%.
    figures.push_back(share(counts[5], counts[7]));                  // kills to losses
    add(10, complete);
    return figures;
}
