/*
 * Turns the server's rows, whose values are known by position only, into the records of the
 * alliance model. Some values are derived on the way: the gift level from the table in game.data,
 * the power of a fight from the member list of the player's alliance, and rates as text. The fight
 * parsers therefore give a power that fits the members known at that moment.
 */
#include "obj/alliance/unionRecords.h"

#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/armyRows.h"

using vq::at;
using vq::num;
using vq::text;

namespace {

constexpr std::int64_t join = 1;            // the bit of an alliance's flags
// Typed, because a literal 0 is also a null pointer constant and could match a reader that takes a
// text key.
constexpr std::size_t first = 0;

int small(const Record& row, std::size_t position)
{
    return static_cast<int>(num(row, position));
}

std::string rate(std::int64_t part, std::int64_t total)
{
    return total ? fmt::format("{:.2f}", static_cast<double>(part) / static_cast<double>(total)) : "0";
}

std::int64_t powerOf(const std::vector<std::int64_t>& members)
{
    std::int64_t power = 0;
    // An id that isn't in the member list adds nothing.
    for (const std::int64_t id : members)
        if (const Member* member = player.getAlliance()->getMemberByID(id)) power += member->power;
    return power;
}

}  // namespace

bool needsApproval(std::int64_t flags)
{
    // Only the lowest bit counts: 5 gives true, 4 gives false.
    return flags & join;
}

GiftLevel calcGiftLevel(std::int64_t exp)
{
    const auto& levels = game.data.unionGiftlv;
    // levels[i].exp is where level i + 1 begins. With 0, 100 and 300, an exp of 150 stops at level
    // 2, with 50 gained of a step of 200; 300 is the highest level and returns without progress.
    std::size_t level = 1;
    while (level < levels.size() && levels[level].exp <= exp) ++level;
    if (level >= levels.size()) return {.giftLevel = static_cast<int>(levels.size())};
    const std::int64_t begin = levels[level - 1].exp;
    return {static_cast<int>(level), exp - begin, levels[level].exp - begin};
}

Member::Member(const Record& row)
    : id(num(row, first)), rank(small(row, 1)), name(text(row, 2)), image(text(row, 5)), sign(text(row, 6)),
      position{small(row, 3), small(row, 4), num(row, 10)}, kill(num(row, 7)), power(num(row, 8)), isNew(small(row, 9))
{
    // Counts through the whole run, so each record read from a row gets a new number; copies keep
    // theirs.
    static int counter = 0;
    localID = ++counter;
}

Members parseMemberList(const Record& rows)
{
    Members members;
    if (!rows.is_array()) return members;
    for (const Record& row : rows) {
        Member member(row);
        // Rank 1 goes to slot 0. A rank outside 1 to 5 has no slot, and its member is dropped.
        if (member.rank >= 1 && member.rank <= static_cast<int>(members.size()))
            members[static_cast<std::size_t>(member.rank - 1)].push_back(std::move(member));
    }
    return members;
}

HelpRequest parseHelp(const Record& row)
{
    return {.id = num(row, first), .name = text(row, 1), .type = small(row, 2), .number = small(row, 3),
            .total = small(row, 4), .time = num(row, 5), .param = {num(row, 6), num(row, 7)}};
}

UnionGift parseUnionGift(const Record& row)
{
    return {.id = num(row, first), .sid = num(row, 1), .endTime = num(row, 2), .name = text(row, 3), .state = small(row, 4)};
}

std::optional<SmallFight> parseSmallFight(const Record& row)
{
    if (!row.is_array()) return {};
    SmallFight fight;
    fight.id = num(row, first);
    fight.info = game.data.smallFight.bySid(fight.id);
    fight.endTime = num(row, 1);
    // An end time of 0 marks a fight that hasn't started.
    fight.state = fight.endTime == 0 ? SmallFight::WAITING : SmallFight::STARTED;
    fight.members = vq::numbers(at(row, 2));
    fight.myFight = std::find(fight.members.begin(), fight.members.end(), player.getID()) != fight.members.end();
    fight.power = powerOf(fight.members);
    return fight;
}

std::optional<BigFight> parseBigFight(const Record& row)
{
    // The first value decides here, not the shape of the row: null there means no battle.
    if (at(row, first).is_null()) return {};
    BigFight fight;
    fight.id = num(row, first);
    fight.info = game.data.bigFight.bySid(fight.id);
    fight.endTime = num(row, 1);
    fight.members = vq::numbers(at(row, 2));
    fight.power = powerOf(fight.members);
    return fight;
}

UnionInfo parseUnionInfo(const Record& row)
{
    UnionInfo info;
    // Fills only the GiftLevel part of the record; the other fields follow one by one.
    static_cast<GiftLevel&>(info) = calcGiftLevel(num(row, 7));
    info.id = num(row, first);
    info.number = small(row, 2);
    info.name = text(row, 3);
    info.chairman = text(row, 4);
    info.icon = num(row, 5);
    info.notice = text(row, 6);
    info.power = num(row, 8);
    info.kill = num(row, 9);
    info.join = needsApproval(num(row, 10));
    info.announce = text(row, 11);
    info.language = small(row, 12);
    info.hasApply = small(row, 13);
    return info;
}

// Positions 0 to 8 mean the same as in a Member row, so a change of that layout concerns both.
PlayerInfo parsePlayerInfo(const Record& row)
{
    return {.id = num(row, first), .rank = small(row, 1), .name = text(row, 2), .icon = text(row, 5), .sign = text(row, 6),
            .x = small(row, 3), .y = small(row, 4), .kill = num(row, 7), .power = num(row, 8)};
}

UnionDetailInfo parseUnionDetailInfo(const Record& row)
{
    UnionDetailInfo info;
    // Stands in the order of the row: entry i takes value i.
    std::int64_t* const fields[] = {&info.kingTime, &info.killArmy, &info.killedArmy, &info.destroyTrap, &info.destroyCity,
                                    &info.battleWin, &info.battleFail, &info.captureHero, &info.killHero, &info.saveHero,
                                    &info.killedHero, &info.helpNum, &info.requestHelp, &info.openGift};
    for (std::size_t i = 0; i < std::size(fields); ++i) *fields[i] = num(row, i);
    // Has to come before winRate, which divides by it: 3 won and 1 lost give "0.75".
    info.battleTimes = info.battleFail + info.battleWin;
    // A ratio of the two counts, not a share: 300 to 200 gives "1.50".
    info.killArmyRate = rate(info.killArmy, info.killedArmy);
    info.winRate = rate(info.battleWin, info.battleTimes);
    info.helpRate = rate(info.requestHelp, info.helpNum);
    return info;
}
