/*
 * Follows which quests are fulfilled and pays their rewards. Three lists in city.login carry the
 * state: task0 holds the current main quest, task1 the open branch quests, and finish those
 * waiting to be collected. openBranches() fills task1 and sets follows, before which pass() does
 * nothing. pass() compares the city's values with the number in a quest's name and enters the sid
 * in finish; collect() takes it out, puts the next step in place of a branch quest, and pays.
 */
#include "server/quests.h"

#include "obj/cdBox.h"
#include "server/works.h"

#include <algorithm>
#include <charconv>
#include <numeric>

namespace standIn {

namespace {

enum Kind { MAIN = 1, ARMY = 4, POWER, TRAPS, RESEARCH, BATTLES };    // the others are about buildings

// "Farm level 3", "Win 10 battles"; "Build: farm" wants one.
std::int64_t wanted(const QuestsRow& quest)
{
    std::int64_t number = 1;
    const auto digits = std::ranges::find_if(quest.name, [](char each) { return each >= '0' && each <= '9'; });
    // Reads the first number in the name and stops at the next other character. Without a digit
    // the range is empty, and from_chars fails and leaves number at 1.
    std::from_chars(std::to_address(digits), quest.name.data() + quest.name.size(), number);
    return number;
}

template <class Value> std::int64_t sum(const Record& list, Value value)
{
    return std::accumulate(list.begin(), list.end(), std::int64_t{0}, [&](std::int64_t total, const Record& each) { return total + value(each); });
}

Record& listOf(CityRecord& city, const char* field)
{
    // The reference leads into city.login itself, so writing through it bypasses city.set;
    // finish() and collect() change a copy and hand that over.
    Record& list = city.login[field];
    if (!list.is_array()) list = Record::array();
    return list;
}

}  // namespace

Quests::Quests(const Surroundings& with) : city(with.city), works(with.works)
{
    with.answers.operations[{2, 1}] = [this](const Record& request) { return collect(vq::num(request, "sid")); };
}

// One main quest and one branch quest wait to be collected.
void Quests::furnish()
{
    constexpr std::int64_t ironMine = 1018, castle = 1019, barracks = 3001;
    city.login["finish"] = {ironMine, barracks};
    city.login["task0"] = {castle};
    openBranches(barracks);
}

void Quests::welcome()
{
    openBranches();
}

// The next step of every work; of those that are done already, only `waiting` is still to be collected.
void Quests::openBranches(std::int64_t waiting)
{
    Record& open = listOf(city, "task1");
    const QuestsRow* before = nullptr;              // the last one that was looked at
    bool found = false;                             // of this work
    for (const QuestsRow& quest : *quests) {
        if (quest.type == MAIN) continue;
        // A work is a run of neighbouring rows with sids rising by one; a row that does not follow
        // the one before starts a new work. The table has to keep the steps together.
        if (!before || after(*before) != &quest) found = false;
        before = &quest;
        // With a farm at level 1, the step for level 1 is skipped, the one for level 2 is opened,
        // and found then holds back level 3.
        if (found || (done(quest) && quest.sid != waiting)) continue;
        open.push_back(quest.sid);
        found = true;
    }
    follows = true;
}

std::int64_t Quests::reached(const QuestsRow& quest) const
{
    constexpr std::int64_t levels = 100;            // a research's sid is its id x 100 + level
    switch (quest.type) {
    case ARMY: return sum(vq::at(city.login, "branch"), [](const Record& count) { return vq::num(count); });
    case POWER: return city.stock("power");
    case TRAPS: return sum(vq::at(city.login, "trap"), [](const Record& kind) { return vq::num(kind, 1); });
    case RESEARCH: return sum(vq::at(city.login, "ability"), [](const Record& sid) { return vq::num(sid) % levels; });
    case BATTLES: return city.battlesWon;
    default: return standing(quest.parameter1);
    }
}

std::int64_t Quests::standing(std::int64_t kind) const
{
    const Record site = works.about(CDTYPE::BUILD);     // construction, kind, level, area, plot
    const bool begun = !site.is_null() && vq::num(site, 0) == CdInfo::BUILDING && vq::num(site, 1) == kind;
    // While a building of this kind is being worked on, its plot is passed along so that the
    // unfinished one does not count.
    return city.highest(kind, begun ? vq::num(site, 4) : 0);
}

bool Quests::done(const QuestsRow& quest) const
{
    return reached(quest) >= wanted(quest);
}

const QuestsRow* Quests::after(const QuestsRow& quest) const
{
    const QuestsRow* next = quests->bySid(quest.sid + 1);
    // Main quests form one chain whatever their parameter1; a branch goes on only with the same
    // one.
    return next && next->type == quest.type && (quest.type == MAIN || next->parameter1 == quest.parameter1) ? next : nullptr;
}

void Quests::finish(std::int64_t sid)
{
    Record finished = listOf(city, "finish");
    finished.push_back(sid);
    city.set("finish", finished);
}

void Quests::pass()
{
    if (!follows) return;
    // Loops because the next main quest may be done already, so several can finish in one pass.
    while (const QuestsRow* quest = quests->bySid(vq::num(listOf(city, "task0"), std::size_t{0}))) {
        if (!done(*quest)) break;
        finish(quest->sid);
        const QuestsRow* next = after(*quest);
        city.set("task0", next ? Record{next->sid} : Record::array());
    }
    // Finished branch quests stay in task1 until collected; without the look into finish they
    // would be entered again at the next pass.
    for (const std::int64_t sid : vq::numbers(listOf(city, "task1")))
        if (!std::ranges::count(listOf(city, "finish"), Record(sid)) && done(*quests->bySid(sid))) finish(sid);
}

Record Quests::collect(std::int64_t sid)
{
    Record finished = listOf(city, "finish");
    const auto found = std::find(finished.begin(), finished.end(), sid);
    const QuestsRow* quest = quests->bySid(sid);
    if (found == finished.end() || !quest) return refuse(NOT_ALLOWED);
    // Taken out before the reward is paid, so a second request for the same quest is refused.
    finished.erase(found);
    city.set("finish", finished);
    Record open = listOf(city, "task1");            // a branch quest stays until now
    if (const auto place = std::find(open.begin(), open.end(), sid); place != open.end()) {
        if (const QuestsRow* next = after(*quest)) *place = next->sid;
        else open.erase(place);
        city.set("task1", open);
    }
    for (const std::int64_t each : quest->reward) {
        const RewardsRow* reward = rewards->bySid(each);
        if (!reward) continue;
        for (std::size_t i = 0; i < reward->item.size(); ++i)
            if (reward->item[i] > 0) city.changeItem(reward->item[i], reward->num[i]);
        // The first six amounts go by the names in resType; a seventh, if there is one, goes to
        // city.earn below.
        for (std::size_t i = 0; i < reward->resource.size() && i < 6; ++i)
            if (reward->resource[i] > 0) city.add(std::string(GameData::resType[i]), reward->resource[i]);
        if (reward->resource.size() > 6) city.earn(reward->resource[6], 0);
    }
    return accept();
}

}  // namespace standIn
