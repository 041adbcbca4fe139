/*
 * Tells how far the campaign has come and opens the chests that its stars have earned. Progress
 * lives in this object, not in the city's record; only the chest's item goes there.
 */
#include "server/campaign.h"

#include <numeric>

namespace standIn {

Campaign::Campaign(const Surroundings& with) : city(with.city)
{
    with.answers.operations[{21, 1}] = [this](const Record&) -> Record { return {{"result", 0}, {"jihadM", progress}}; };
    with.answers.operations[{21, 3}] = [this](const Record& request) { return openChest(vq::num(request, "id"), vq::num(request, "index")); };
}

Record Campaign::openChest(std::int64_t sid, std::int64_t index)
{
    constexpr int openAlready = 6;                  // a refusal
    constexpr std::int64_t contents[] = {22004, 21401, 20002};
    for (Record& land : progress) {
        if (vq::num(land, 0) != sid || index < 0 || index >= std::ssize(contents)) continue;
        // Each chest has one bit: index 2 is 4, so 5 means that the first and third are open.
        const std::int64_t chests = vq::num(land, 1), chest = 1 << index;
        if (chests & chest) return refuse(openAlready);
        const Record& stages = land[2];
        const std::int64_t stars = std::accumulate(stages.begin(), stages.end(), std::int64_t{0},
                                                   [](std::int64_t sum, const Record& stage) { return sum + vq::num(stage, 1); });
        const auto place = static_cast<std::size_t>(index);
        // Land 101 has 14 stars from its six stages, so a chest that needs 15 is refused, with the
        // same answer as an unknown land.
        if (stars < lands->bySid(sid)->giftStar[place]) break;
        land[1] = chests | chest;
        city.changeItem(contents[place], 1);
        return {{"result", 0}, {"prop", contents[place]}};
    }
    return refuse(NOT_ALLOWED);
}

}  // namespace standIn
