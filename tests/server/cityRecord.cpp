/*
 * Keeps the player's stocks, items, buildings and level in the login record, and notes what the
 * client has to be told. Changes made through set(), add() and changeItem() reach both the record
 * and the next heart; whoever writes to login directly skips the heart. The paying methods check
 * before they take, so a refusal leaves everything as it was.
 */
#include "server/cityRecord.h"

#include "playerData/prices.h"
#include "server/ruleTable.h"

namespace standIn {

const char* buildingsOf(int area)
{
    return area == 1 ? "build_in" : "build_out";
}

void CityRecord::set(const std::string& field, Record value)
{
    // The assignment runs from right to left: login takes the value over, then the changes get a
    // copy of it.
    changes[field] = login[field] = std::move(value);
}

// Items are a flat list: sid, count, sid, count ...
std::int64_t CityRecord::owned(std::int64_t item) const
{
    const Record& list = vq::at(login, "items");
    for (std::size_t i = 0; i + 1 < list.size(); i += 2)
        if (vq::num(list, i) == item) return vq::num(list, i + 1);
    return 0;
}

void CityRecord::changeItem(std::int64_t item, std::int64_t by)
{
    // The count stops at 0, and an item used up stays in the list with 0.
    const std::int64_t count = std::max<std::int64_t>(owned(item) + by, 0);
    Record& list = login["items"];
    std::size_t i = 0;
    while (i + 1 < list.size() && vq::num(list, i) != item) i += 2;
    if (i + 1 < list.size()) list[i + 1] = count;
    else list.insert(list.end(), {item, count});
    // The client is told the new count, not the difference. Using two of five pieces of 22001 one
    // by one appends 22001, 4 and then 22001, 3.
    Record& changed = changes["items"];
    if (changed.is_null()) changed = Record::array();
    changed.insert(changed.end(), {item, count});
}

int CityRecord::takeItem(const ItemRow& item, std::int64_t gold)
{
    // Gold 0 means that a piece is used up; any other sum must be the exact price. With a price of
    // 50, an offer of 40 is refused even if the player has plenty.
    if (gold != 0 && gold != item.sale) return NOT_ALLOWED;
    if (gold == 0 && owned(item.sid) < 1) return NO_ITEM;
    if (!payGold(gold)) return NO_DIAMONDS;
    if (gold == 0) changeItem(item.sid, -1);
    return 0;
}

bool CityRecord::payGold(std::int64_t price)
{
    if (price < 0 || stock("gold") < price) return false;
    if (price > 0) add("gold", -price);
    return true;
}

bool CityRecord::pay(const std::vector<std::int64_t>& costs)
{
    // All costs are checked before the first is taken. Entry 0 of the list is passed over in both
    // loops.
    for (std::size_t i = 1; i < costs.size(); ++i)
        if (stock(std::string(GameData::resType[i])) < costs[i]) return false;
    for (std::size_t i = 1; i < costs.size(); ++i)
        if (costs[i] > 0) add(std::string(GameData::resType[i]), -costs[i]);
    return true;
}

bool CityRecord::payNow(const std::vector<std::int64_t>& costs, std::int64_t seconds, std::int64_t extra)
{
    std::int64_t price = diamondPrice(Missing::TIME, seconds) + extra;
    std::vector<std::int64_t> there = costs;
    for (std::size_t i = 1; i < costs.size(); ++i) {
        there[i] = std::min(costs[i], stock(std::string(GameData::resType[i])));
        // Missing counts one further than the cost list. If 500 are needed and 300 are there, the
        // 300 are taken and the other 200 turned into diamonds.
        price += diamondPrice(static_cast<Missing>(i + 1), costs[i] - there[i]);
    }
    // Diamonds go first: if they do not suffice, pay() is not reached. It cannot fail afterwards,
    // as no entry of `there` exceeds the stock.
    return payGold(price) && pay(there);
}

void CityRecord::earn(std::int64_t exp, std::int64_t power)
{
    const RuleTable<HeroLvRow> levels("HeroLv");
    if (power != 0) add("power", power);
    if (exp <= 0) return;
    std::int64_t level = stock("lv"), sum = stock("exp") + exp;
    // One gain can bring several levels, and the rest carries over: if level 5 asks for 200, then
    // 120 + 150 gives level 6 with 70. A row that asks for 0 ends the climb.
    for (const HeroLvRow* row; (row = levels->atLevel(level)) && row->exp > 0 && sum >= row->exp; ++level) {
        // At the last level the experience just goes on growing, and no row beyond the table is
        // asked for.
        if (level == std::ssize(*levels)) break;
        sum -= row->exp;
        add("power", levels->atLevel(level + 1)->point);
    }
    if (level != stock("lv")) set("lv", level);
    set("exp", sum);
}

Record* CityRecord::building(int area, std::int64_t plot)
{
    // The pointer leads into the login record, so it holds only until that list changes, and what
    // is written through it does not enter the heart.
    for (Record& building : login[buildingsOf(area)])
        if (vq::num(building, 2) == plot) return &building;
    return nullptr;
}

bool CityRecord::learned(std::int64_t research) const
{
    constexpr std::int64_t levels = 100;            // a sid is research id x 100 + level
    // Knowing 11005 covers 11003, as both belong to research 110 and 5 is at least 3; it covers
    // neither 11006 nor 11101.
    return research == -1 || std::ranges::any_of(vq::numbers(vq::at(login, "ability")), [&](std::int64_t known) {
        return known / levels == research / levels && known >= research;
    });
}

std::int64_t CityRecord::vipLeft() const
{
    // With an end set the time runs down to 0; without one the number in the record stands still.
    return vipEnd != 0 ? std::max<std::int64_t>(vipEnd - now(), 0) : vq::num(vq::at(login, "vip"), 2);
}

std::int64_t CityRecord::highest(std::int64_t kind, std::int64_t except) const
{
    std::int64_t level = 0;
    for (const char* area : {"build_in", "build_out"})
        for (const Record& building : vq::at(login, area))
            if (vq::num(building, 0) == kind && vq::num(building, 2) != except) level = std::max(level, vq::num(building, 1));
    return level;
}

}  // namespace standIn
