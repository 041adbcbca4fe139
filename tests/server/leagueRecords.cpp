/*
 * Turns leagues and lords into rows whose values are known by position alone, so their order must
 * not change.
 */
#include "server/leagueRecords.h"

namespace standIn {

Record leagueRow(World& world, const League& league, bool applied)
{
    // Size, power and kills are counted from the lords at each call, so the row follows whoever
    // joins or leaves.
    const auto members = world.members(league.id);
    std::int64_t power = 0, kills = 0;
    for (const Lord* member : members) power += member->power, kills += member->kills;
    const Lord& leader = world.leader(league.id);
    return {league.id, leader.id, members.size(), league.name, leader.name, league.icon, league.notice, league.giftExp, power, kills,
            league.approves ? 1 : 0, league.announcement, league.language, applied ? 1 : 0};
}

Record memberRow(const Lord& lord)
{
    const int known = lord.name == "Wynn" ? 0 : 1;
    return {lord.id, lord.rank, lord.name, lord.x, lord.y, std::to_string(lord.head), lord.sign, lord.kills, lord.power, known, lord.kingdom};
}

Record memberRows(World& world, std::int64_t league)
{
    Record rows = Record::array();
    for (const Lord* member : world.members(league)) rows.push_back(memberRow(*member));
    return rows;
}

Record playerRow(const Lord& lord)
{
    // The first nine columns match memberRow, with 0 in place of the rank.
    return {lord.id, 0, lord.name, lord.x, lord.y, std::to_string(lord.head), lord.sign, lord.kills, lord.power};
}

}  // namespace standIn
