/*
 * Answers the ranked events' questions from a start time, a soldier count and two point totals.
 * The constructor enters the handlers; furnish() then sets the start time, and until that has
 * happened the running events are refused, the histories stay empty and 29/3 gets a plain
 * acceptance. pass() turns a growth in soldiers into points, which solo() and alliance() show.
 * event() works out the current round from the clock, while past() dates finished rounds from the
 * fixed start.
 */
#include "server/events.h"

#include <numeric>

namespace standIn {

namespace {

constexpr int none = 1;                             // there is no such event
constexpr std::int64_t hour = 3600, day = 24 * hour;

}  // namespace

Events::Events(const Surroundings& with) : city(with.city), world(with.world)
{
    auto& answers = with.answers.operations;
    answers[{29, 3}] = [this](const Record&) {
        if (begin == 0) return accept();
        return Record{{"result", 0}, {"personactivity", solo()}, {"serveractivity", kingdoms()}, {"newbossactivity", bosses()}};
    };
    answers[{23, 1}] = [this](const Record&) { return answer(solo()); };
    answers[{23, 3}] = [this](const Record&) { return member() ? answer(alliance()) : refuse(NOT_ALLOWED); };
    answers[{23, 6}] = [this](const Record&) { return answer(kingdoms()); };
    answers[{23, 8}] = [this](const Record&) { return answer(bosses()); };
    answers[{23, 2}] = [this](const Record&) {
        return past([this](std::int64_t start, std::int64_t end, bool last) { return Record{start, end, players(last ? 20 : 3, 1001)}; });
    };
    answers[{23, 4}] = [this](const Record&) {
        if (!member()) return refuse(NOT_ALLOWED);
        return past([this](std::int64_t start, std::int64_t end, bool last) {
            return Record{start, end, last ? alliances() : Record::array()};
        });
    };
    answers[{23, 7}] = [this](const Record&) {
        Record wars = past([this](std::int64_t start, std::int64_t end, bool last) {
            return last ? Record{start, end, 1, 2, 48200, 51700, players(12, 3001), alliances()}
                        : Record{start, end, 3, 1, 30000, 30000, players(3, 3001), alliances()};
        });
        // Without the check, a city without events would get this one row in a history that past()
        // left empty.
        if (begin != 0) wars["RANK"].push_back({begin - 40 * day, begin - 37 * day, 1, 3, 9000, 4000, Record::array(), Record::array()});
        return wars;
    };
}

// They win by the table of their event.
Record Events::players(int count, std::int64_t firstReward)
{
    constexpr std::int64_t firstLord = 30000;
    Record rows = Record::array();
    for (int i = 0; i < count; ++i) {
        const Lord& lord = world.lord(firstLord + i);
        rows.push_back({lord.name, world.tag(lord), lord.kingdom, firstReward + i});
    }
    return rows;
}

// They win the gifts of their ranks.
Record Events::alliances()
{
    constexpr std::int64_t gifts[] = {5001, 4001, 4001, 3001};
    Record rows = Record::array();
    for (const auto& [id, league] : world.allLeagues()) {
        // One row is added per turn, so the size is also the next index; the check comes first and
        // keeps gifts[4] from being read. With fewer leagues the list is just shorter.
        if (rows.size() == std::size(gifts)) break;
        rows.push_back({league.name, world.leader(id).kingdom, gifts[rows.size()]});
    }
    return rows;
}

void Events::furnish()
{
    begin = city.now();
    // Soldiers who are already there count as known, or the next pass() could pay points for all
    // of them.
    counted = soldiers();
    points = 1750;
    alliancePoints = 19990;
}

void Events::pass()
{
    const std::int64_t present = soldiers();
    // A loss earns nothing but still lowers the mark: 100, 80 and then 95 soldiers bring 0 and
    // then 15 points. The exchange runs before the test below, so the mark also follows while no
    // events run.
    const std::int64_t more = std::max<std::int64_t>(present - std::exchange(counted, present), 0);
    if (begin == 0 || more == 0) return;
    points += more;
    alliancePoints += more;
    city.changes["perScore"] = points;
}

std::int64_t Events::soldiers() const
{
    const auto counts = vq::numbers(vq::at(city.login, "branch"));
    return std::accumulate(counts.begin(), counts.end(), std::int64_t{0});
}

Record Events::event(int sid, const Times& times, Record more) const
{
    // Integer division skips the whole rounds that have passed. For solo() with begin 10000 the
    // first round starts at 9400; at 13500 one round of an hour is over, so the current one runs
    // from 13000 to 16600.
    const std::int64_t first = begin - times.before, start = first + (city.now() - first) / times.length * times.length;
    more.update({{"sid", sid}, {"time", start}, {"cd", start + times.length}});
    return more;
}

Record Events::solo() const { return event(1, {600, hour}, {{"perScore", points}}); }
Record Events::alliance() const { return event(1, {5 * hour, 2 * day}, {{"leaScore", alliancePoints}}); }
Record Events::kingdoms() const
{
    return event(1, {day, 3 * day}, {{"serverID", 3}, {"perScore", 17500}, {"leaScore", member() ? 340000 : 0}});
}
Record Events::bosses() const { return event(1, {day, 7 * day}, {{"cd1", city.now() + 2 * hour}}); }

Record Events::answer(Record event) const
{
    if (begin == 0) return refuse(none);
    event["result"] = 0;
    return event;
}

// The older one comes first.
Record Events::past(const std::function<Record(std::int64_t, std::int64_t, bool)>& row) const
{
    Record rows = Record::array();
    if (begin != 0)
        for (const int weeks : {2, 1}) rows.push_back(row(begin - weeks * 7 * day, begin - weeks * 7 * day + 2 * day, weeks == 1));
    return {{"result", 0}, {"RANK", rows}};
}

}  // namespace standIn
