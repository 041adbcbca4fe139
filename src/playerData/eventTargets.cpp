/*
 * Turns event points into a position on a bar with three targets, and event parameters into texts
 * with their points.
 */
#include "playerData/eventTargets.h"

#include "game.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

#include <algorithm>

double targetPercent(std::int64_t points, const IntList& targets, const TargetMarks& marks)
{
    constexpr std::size_t count = 3;
    const double starts[count] = {0, marks.first, marks.second};
    std::size_t reached = std::min(count, targets.size());
    // With three targets at least, targets[reached] below stays in range.
    if (reached < count) return 0;
    while (reached > 0 && points < targets[reached - 1]) --reached;
    if (reached == count) return 100;
    const std::int64_t from = reached > 0 ? targets[reached - 1] : 0, to = targets[reached];
    // With soloMarks and targets 100, 200, 400, 150 points have reached 1: 33.33 + 33.33 x 50 /
    // 100, about 50.
    return starts[reached] + marks.step * static_cast<double>(points - from) / static_cast<double>(to - from);
}

void addDeeds(std::vector<EventDeed>& deeds, int kind, int text, const IntList& parameters, const IntList& points)
{
    if (kind == -1) return;
    const bool gathers = text == 5332 || text == 5623 || text == 11154;
    for (std::size_t i = 0; i < std::min(parameters.size(), points.size()); ++i) {
        // The row's sid is the parameter plus one; without a row the bare number is shown.
        const ResInfoRow* goods = gathers ? game.data.resInfo.bySid(parameters[i] + 1) : nullptr;
        const std::string object = goods ? goods->name : std::to_string(parameters[i]);
        deeds.push_back({vq::format(vq::lang::getStrByID(text), object), points[i]});
    }
}
