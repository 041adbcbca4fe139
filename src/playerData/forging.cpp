/*
 * Works out what the smithy can make: the design that a set of materials fits, the odds of each
 * quality, the player's best materials for a design, and the cost and time checks. It all rests on
 * material sids, which hold the type in the thousands and the quality in the rest.
 */
#include "playerData/forging.h"

#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/itemRows.h"

#include <ctime>
#include <limits>

namespace {

constexpr int sidsPerType = 1000;                           // the six materials of a type follow type x 1000
constexpr int qualities = 6;

IntList sorted(IntList types)
{
    std::ranges::sort(types);
    return types;
}

bool listedToday(const EquipRow& design)
{
    // No start date, or one that begins with 0 or less, means that the design is listed at all
    // times.
    if (design.showTime.empty() || design.showTime.front() <= 0) return true;
    const auto midnight = [](const IntList& date) {
        std::tm day{};
        if (date.size() >= 3) {
            day.tm_year = static_cast<int>(date[0]) - 1900;
            day.tm_mon = static_cast<int>(date[1]) - 1;
            day.tm_mday = static_cast<int>(date[2]);
        }
        // Lets mktime find out itself whether daylight saving time applies on that day.
        day.tm_isdst = -1;
        return static_cast<std::int64_t>(std::mktime(&day));
    };
    const std::int64_t now = player.getServerTime();
    return midnight(design.showTime) <= now && now <= midnight(design.overTime);
}

}  // namespace

const EquipRow* designOf(const Materials& materials)
{
    IntList types;
    for (const std::int64_t sid : materials)
        if (sid > 0) types.push_back(static_cast<IntList::value_type>(sid / sidsPerType));
    // Both sides are sorted, so the order of the slots does not matter: sids 3004 and 1002 give
    // types 1 and 3. With no material at all nothing matches.
    types = sorted(std::move(types));
    return game.data.equip.find([&](const EquipRow& design) { return !types.empty() && sorted(design.matrial) == types; });
}

// Each quality holds a band of weights, from its own up to that of the next. The pieces reach from the lightest of them up
// to the sum of all, and the share of a band in that reach is its odds.
MakeOdds getMakeOdds(const Materials& materials)
{
    const auto& bands = game.data.equipOdds;
    std::int64_t total = 0, least = 0;
    for (const std::int64_t sid : materials) {
        const int quality = static_cast<int>(sid % sidsPerType);
        const EquipOddsRow* band = sid > 0 ? bands.find([&](const EquipOddsRow& row) { return row.level == quality; }) : nullptr;
        if (!band) continue;
        total += band->weight;
        least = least == 0 ? band->weight : std::min(least, band->weight);
    }
    MakeOdds odds;
    for (std::size_t i = 0; i < std::min(bands.size(), odds.percent.size()); ++i) {
        const std::int64_t lower = bands[i].weight;
        // The last band has no next one to end it, so it is left open upwards.
        const std::int64_t upper = i + 1 < bands.size() ? bands[i + 1].weight : std::numeric_limits<std::uint32_t>::max();
        if (upper <= least || total < lower) continue;
        // With weights 1, 4, 16 and one piece each of the first two, the reach is 1 to 5. The
        // first band gets 4 - 1 = 3 of 5, 60%, the second 5 - 4 + 1 = 2 of 5, 40%, and top is 2.
        const std::int64_t share = upper < total ? upper - std::max(lower, least) : total - lower + 1;
        odds.percent[i] = 100.0 * static_cast<double>(share) / static_cast<double>(total - least + 1);
        if (share != 0) odds.top = static_cast<int>(i) + 1;
    }
    return odds;
}

Materials materialsFor(const EquipRow& design)
{
    Materials found;
    for (const std::int64_t type : design.matrial) {
        // Starts at the best quality and steps down while the stock is used up. Pieces already in
        // `found` count as used, so a type needed twice does not take a single piece twice.
        std::int64_t sid = type * sidsPerType + qualities;
        while (sid > type * sidsPerType && player.getItemNum(sid) <= std::ranges::count(found, sid)) --sid;
        found.push_back(sid > type * sidsPerType ? sid : 0);
    }
    return found;
}

bool canMake(const EquipRow& design)
{
    return player.getLv() >= design.mustLv && player.getResource("silver") >= design.cost &&
           std::ranges::count(materialsFor(design), 0) == 0;
}

std::int64_t forgingTime(const EquipRow& design)
{
    const std::int64_t level = player.buildingMgr->getBuildingMaxLvBySid(buildingKind::smithy);
    const ForgeRow* forge = game.data.forge.find([&](const ForgeRow& row) { return row.level == level; });
    // Multiplies before the whole-number division: 3600 seconds at a speedRate of 25 become 360000
    // / 125 = 2880. A smithy level without a row gives 0.
    return forge ? design.cd * 100 / (100 + forge->speedRate) : 0;
}

std::vector<const EquipRow*> designsOf(int type, int subType)
{
    // The pointers lead into game.data.equip and hold only while that table stays as it is.
    std::vector<const EquipRow*> designs;
    for (const EquipRow& design : game.data.equip)
        if (design.type == type && std::ranges::count(design.subType, subType) > 0 && listedToday(design)) designs.push_back(&design);
    return designs;
}
