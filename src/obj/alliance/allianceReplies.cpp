/*
 * Takes the alliance replies of the server apart and keeps them in the Alliance object. updateData
 * passes a reply with its kind to store, which picks the field of the reply that belongs to the
 * kind and hands it to an update method or a parser from unionRecords. The bool that comes back
 * says whether the kind now counts as fresh. Contributions of the player take a path of their own
 * through updateMyUnionInfoBase, outside the kinds and their dirty flags.
 */
#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/msgCenter.h"

// Storing what the server sends about the alliance.

void Alliance::updateData(const Record& reply, int kind)
{
    // The flag stays set when store returns false, but the message goes out either way, so
    // listeners also hear of a reply that brought nothing usable.
    if (store(reply, kind)) state(kind).dirty = false;
    vq::sendMsg<MSG::UNION_DATA_PREPARED>(kind);
}

bool Alliance::store(const Record& reply, int kind)
{
    const auto readRallies = [&](const Record& rows) {
        std::vector<RallyWar> rallies;
        if (rows.is_array())
            for (const Record& row : rows) rallies.emplace_back(row);
        // Rally replies carry the badge counters too, so a rally reply can freshen VARIABLENUM;
        // the message in updateData still names only the rally kind.
        if (updateUnionHomePageInfo(vq::at(reply, "leagueNum"))) state(dirtyType::VARIABLENUM).dirty = false;
        return rallies;
    };
    switch (kind) {
    case dirtyType::BASEINFO: return updateBaseInfo(vq::at(vq::at(reply, "league"), std::size_t{0}));
    case dirtyType::MEMBER:
        if (!vq::at(reply, "member").is_array()) return false;
        members = parseMemberList(vq::at(reply, "member"));
        return true;
    // Rows that aren't an array give an empty list, and the kind still counts as fresh.
    case dirtyType::ATTACK: rallyWar = readRallies(vq::at(reply, "league")); return true;
    case dirtyType::DEFENSE: rallyDefense = readRallies(vq::at(reply, "member")); return true;
    case dirtyType::HELP: return updateHelpInfo(vq::at(reply, "help"));
    case dirtyType::SMALFIGHT: return updateSmallFight(vq::at(reply, "skirmish"));
    case dirtyType::BIGFIGHT: bigFight = parseBigFight(vq::at(reply, "battle")); return true;
    case dirtyType::VARIABLENUM: return updateUnionHomePageInfo(vq::at(reply, "leagueNum"));
    case dirtyType::FIGHTBASEINFO: return updateFightBase(reply);
    case dirtyType::UNIONGIFT: updateUnionGift(vq::at(reply, "leagueGift")); return false;   // asked for at every use
    default: return false;
    }
}

bool Alliance::updateBaseInfo(const Record& row)
{
    if (!row.is_array()) return false;
    baseInfo.chairmanID = vq::num(row, 1);
    baseInfo.memNum = static_cast<int>(vq::num(row, 2));
    baseInfo.name = vq::text(row, 3);
    baseInfo.chairman = vq::text(row, 4);
    baseInfo.icon = vq::num(row, 5);
    baseInfo.message = vq::text(row, 6);
    setGiftExp(vq::num(row, 7));
    baseInfo.power = vq::num(row, 8);
    baseInfo.kill = vq::num(row, 9);
    baseInfo.joinState = needsApproval(vq::num(row, 10));
    baseInfo.funds = vq::num(row, 11);
    language = static_cast<int>(vq::num(row, 12));
    return true;
}

// The player's own requests lead the list.
bool Alliance::updateHelpInfo(const Record& rows)
{
    // Emptied before the check: a reply without rows leaves no old requests standing, and false
    // keeps the kind dirty.
    unionHelp.clear();
    if (!rows.is_array()) return false;
    for (const Record& row : rows) {
        HelpRequest request = parseHelp(row);
        // Rows A, me1, B, me2 end as me2, me1, A, B: own requests are turned round, the others
        // keep their order.
        unionHelp.insert(request.id == player.getID() ? unionHelp.begin() : unionHelp.end(), std::move(request));
    }
    return true;
}

bool Alliance::updateSmallFight(const Record& rows)
{
    smallFight.clear();
    if (!rows.is_array()) return false;
    for (const Record& row : rows)
        if (auto fight = parseSmallFight(row)) smallFight.push_back(std::move(*fight));
    sortSmallFight();
    return true;
}

bool Alliance::updateFightBase(const Record& reply)
{
    mySmallFightBase = parseSmallFight(vq::at(vq::at(reply, "skirmish"), std::size_t{0}));
    bigFight = parseBigFight(vq::at(reply, "battle"));
    return true;
}

bool Alliance::updateUnionHomePageInfo(const Record& leagueNum)
{
    if (!leagueNum.is_array()) return false;
    HomePageInfo& info = unionHomePageData;
    std::size_t position = 0;
    // The order here is the order of the values in the row; moving an entry shifts what each
    // counter gets.
    for (std::int64_t* counter : {&info.defense, &info.war, &info.applicant, &info.help, &info.gift, &info.joinAble})
        *counter = vq::num(leagueNum, position++);
    info.unionWar = info.war + info.defense;
    return true;
}

// What can be opened comes first; both groups in the reverse order of the rows.
void Alliance::updateUnionGift(const Record& rows)
{
    unionGift.clear();
    if (!rows.is_array()) return;
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) unionGift.push_back(parseUnionGift(*row));
    // Rows A, B, C with only B expired were turned to C, B, A above and become C, A, B here. One
    // time is taken for all gifts.
    std::stable_partition(unionGift.begin(), unionGift.end(),
                          [now = player.getServerTime()](const UnionGift& gift) { return gift.claimable(now); });
}

void Alliance::updateMyUnionInfoBase(const Record& record)
{
    // The old value is the fallback, so a record without the key changes nothing.
    myUnionInfoBase.todayContri = vq::num(record, "dayLeagueCost", myUnionInfoBase.todayContri);
    if (!vq::has(record, "leagueCost")) return;
    myUnionInfoBase.contribute = vq::num(record, "leagueCost");
    vq::sendMsg<MSG::UNION_NOTIFY>({.type = UnionNews::CONTRIBUTION});
}
