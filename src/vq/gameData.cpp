/*
 * Finds rows in the static tables and answers small questions about them. Lookups by sid go
 * through SidIndex: add() collects pairs, finish() sorts them, and only then may find() search by
 * halves. Lookups by several columns scan the table and return a null pointer, without a log line,
 * when no row matches.
 */
#include "vq/gameData.h"

#include "config.h"
#include "game.h"
#include "vq/tables/columns.h"

#include <algorithm>

namespace vq {

void SidIndex::add(std::int64_t sid, std::size_t position)
{
    entries.emplace_back(sid, position);
}

void SidIndex::finish()
{
    // Pairs sort by sid, then by position, so of equal sids the earliest row comes first.
    if (!std::is_sorted(entries.begin(), entries.end())) std::sort(entries.begin(), entries.end());
}

std::size_t SidIndex::find(std::int64_t sid) const
{
    // Position 0 is the lowest, so the search lands on the first entry of the sid: with (5, 2) and
    // (5, 7), find(5) gives 2.
    const auto found = std::lower_bound(entries.begin(), entries.end(), std::pair<std::int64_t, std::size_t>(sid, 0));
    return found != entries.end() && found->first == sid ? found->second : missing;
}

void logMissingSid(std::int64_t sid, std::string_view table)
{
    if (config.debug >= 1) debugPrint(fmt::format("=========can not find sid:{} in table:{}", sid, table));
}

void logMissingLevel(std::int64_t level, std::string_view table)
{
    if (config.debug >= 1) debugPrint(fmt::format("=========can not find level_:{} in table:{}", level, table));
}

}  // namespace vq

// Defaulted here because the header only declares the row types, and destroying vectors of them
// needs the complete types.
GameData::GameData() = default;
GameData::~GameData() = default;
GameData::GameData(GameData&&) noexcept = default;
GameData& GameData::operator=(GameData&&) noexcept = default;

const std::string& ItemInfo::name() const
{
    static const std::string none;
    return gem ? gem->name : material ? material->name : item ? item->name : none;
}

ItemInfo GameData::getItemByID(std::int64_t sid) const
{
    ItemInfo found;
    // bySid logs each miss, so with debug on an ordinary item leaves two lines before it is found.
    // If nothing matches, `kind` stays "item".
    if ((found.gem = gem.bySid(sid))) found.kind = "gem";
    else if ((found.material = equipMaterial.bySid(sid))) found.kind = "material";
    else found.item = item.bySid(sid);
    return found;
}

const UpgradeRow* GameData::upgradeStep(std::int64_t buildSid, int level) const
{
    return upgrade.find([&](const UpgradeRow& row) { return row.buildSid == buildSid && row.level == level; });
}

const ResRow* GameData::resLevel(std::int64_t buildSid, int level) const
{
    return res.find([&](const ResRow& row) { return row.buildsid == buildSid && row.level == level; });
}

const NoticeRow* GameData::noticeFor(int result, int channel, int type) const
{
    return notice.find([&](const NoticeRow& row) {
        return row.result == result && row.channel == channel && row.type == type;
    });
}

std::vector<VipRow::Bonus> VipRow::bonuses() const
{
    std::vector<Bonus> result;
    // A cell counts only with two elements and a positive first one: {3, 50} in award4 gives {4,
    // 3, 50}, while {0, 50} and {3} give nothing.
    const auto add = [&result](int column, const IntList& cell) {
        if (cell.size() >= 2 && cell[0] > 0) result.push_back({column, cell[0], cell[1]});
    };
    add(2, award2);
    add(3, award3);
    add(4, award4);
    add(5, award5);
    add(6, award6);
    add(11, award11);
    add(12, award12);
    add(16, award16);
    add(17, award17);
    add(18, award18);
    return result;
}

bool AllienceRankRow::may(std::string_view right) const
{
    // Only int members can grant a right; an unknown name, or a value other than 1, grants
    // nothing.
    const auto grants = [&](const auto& column) {
        if constexpr (std::is_same_v<std::remove_cvref_t<decltype(this->*column.member)>, int>)
            return column.name == right && this->*column.member == 1;
        else return false;
    };
    return std::apply([&](const auto&... column) { return (grants(column) || ...); }, vq::columns<AllienceRankRow>);
}
