/*
 * Offers three sets of timed tasks and pays their rewards. Each set lives in the login record as
 * one list: the task begun, its seconds left, the rows on offer and the time of renewal. start()
 * hands the waiting to Works, whose end sets the seconds to 0, and only then does collect() pay
 * and remove the row. change() and fetch() can bring new rows in between without losing the task
 * begun. welcome() or furnish() must have created the sets, otherwise requests for them are
 * refused or passed over.
 */
#include "server/dailyTasks.h"

#include "obj/cdBox.h"
#include "server/works.h"

#include <algorithm>

namespace standIn {

namespace {

enum Set { LORD = 1, ALLIANCE, VIP };
// Positions in the list of a set; RENEWAL is a server time, whereas LEFT is a number of seconds.
enum Place : std::size_t { CURRENT, LEFT, ROWS, RENEWAL };
constexpr std::int64_t day = 86400;

std::string fieldOf(int set)
{
    // The names run one ahead of the sets: LORD is task2, VIP is task4.
    return "task" + std::to_string(set + 1);
}

int workOf(int set)
{
    return CDTYPE::DAILYTASK + set - 1;
}

// id, quality, seconds, silver, hero experience, contribution, item, [food, wood, rock, mine]
Record task(std::int64_t id, int set)
{
    constexpr std::int64_t seconds[] = {0, 30, 60, 300, 900, 1800, 3600};
    // Six ids in a row give each quality once: 1 to 6 have 6, 5, 4, 3, 2 and 1. Task 1 of the
    // lord's set thus lasts 3600 seconds and is worth 1200 silver, 60 experience, item 111 and
    // 1200, 1200, 0 and 600 of the goods.
    const std::int64_t quality = id * 5 % 6 + 1, worth = quality * (set == VIP ? 400 : 200);
    const std::int64_t gem = 111, material = 10000 + quality;
    return {id, quality, seconds[quality], worth, quality * 10, set == ALLIANCE ? quality * 25 : 0,
            quality < 3 ? 0 : id % 2 ? gem : material, {worth, id % 2 ? worth : 0, id % 3 ? 0 : worth, quality > 4 ? worth / 2 : 0}};
}

auto findTask(Record& rows, std::int64_t id)
{
    return std::find_if(rows.begin(), rows.end(), [=](const Record& row) { return vq::num(row, 0) == id; });
}

}  // namespace

DailyTasks::DailyTasks(const Surroundings& with) : city(with.city), works(with.works)
{
    auto& answers = with.answers.operations;
    // Puts the same checks before four operations, so their methods can rely on a set from 1 to 3
    // that exists and, for the alliance's, on a player who has one. The answer is copied into the
    // handler, which outlives this call.
    const auto forSet = [&](int type, auto answer) {
        answers[{2, type}] = [this, answer](const Record& request) {
            const auto set = vq::num(request, "task");
            if (set < LORD || set > VIP || !wire(static_cast<int>(set)).is_array()) return refuse(NOT_ALLOWED);
            if (set == ALLIANCE && city.stock("league") == 0) return refuse(NOT_ALLOWED);
            return answer(static_cast<int>(set), request);
        };
    };
    forSet(3, [this](int set, const Record& request) { return start(set, vq::num(request, "id")); });
    forSet(4, [this](int set, const Record& request) { return change(set, vq::num(request, "gold")); });
    forSet(5, [this](int set, const Record& request) { return finishNow(set, vq::num(request, "id")); });
    forSet(6, [this](int set, const Record&) { return collect(set); });
    // This one bypasses the checks above, because loc names several sets at once.
    answers[{2, 7}] = [this](const Record& request) { return fetch(vq::num(request, "loc")); };
}

void DailyTasks::welcome()
{
    for (const int set : {LORD, ALLIANCE, VIP}) {
        wire(set) = {0, 0, Record::array(), 0};
        renew(set);
    }
}

void DailyTasks::furnish()
{
    welcome();
    // A task begun, 0 seconds left and no work running is just what collect() asks for, so there
    // is a reward to fetch at once.
    wire(LORD)[CURRENT] = 1;                        // done already
    for (const std::int64_t item : {20251, 20252, 20253}) city.changeItem(item, 1);
}

void DailyTasks::addTo(Record& login) const
{
    // Sets without a running task are already right in the record; only a running one needs its
    // time worked out.
    for (const int set : {LORD, ALLIANCE, VIP})
        if (works.running(workOf(set))) login[fieldOf(set)] = present(set);
}

Record DailyTasks::present(int set) const
{
    Record tasks = vq::at(city.login, fieldOf(set));
    // At least 1, since 0 would tell the client that the task is done while its work still runs.
    if (works.running(workOf(set))) tasks[LEFT] = std::max<std::int64_t>(works.left(workOf(set)), 1);
    return tasks;
}

Record& DailyTasks::wire(int set)
{
    return city.login[fieldOf(set)];
}

void DailyTasks::renew(int set)
{
    constexpr int count = 6;
    Record& tasks = wire(set);
    Record rows = Record::array();
    // The task begun keeps its row, now the first, because collect() needs it for the reward. With
    // task 4 begun, the new list is 4 and five fresh ones. The rows are gathered apart, as the old
    // list is still being read.
    if (const auto current = findTask(tasks[ROWS], vq::num(tasks, CURRENT)); current != tasks[ROWS].end()) rows.push_back(*current);
    while (rows.size() < count) rows.push_back(task(++made, set));
    tasks[ROWS] = rows;
    tasks[RENEWAL] = city.now() + day;
}

Record DailyTasks::start(int set, std::int64_t id)
{
    Record& tasks = wire(set);
    const auto row = findTask(tasks[ROWS], id);
    // A task that is done but not collected also counts as begun and blocks the next.
    if (vq::num(tasks, CURRENT) != 0) return refuse(BUSY);
    if (row == tasks[ROWS].end()) return refuse(NOT_ALLOWED);
    tasks[CURRENT] = id;
    tasks[LEFT] = vq::num(*row, 2);
    // The set is looked up again when the time is over, as the reference held here may no longer
    // be good by then.
    works.begin(workOf(set), vq::num(*row, 2), {}, [this, set] { wire(set)[LEFT] = 0; });
    return {{"result", 0}, {"id", id}};
}

Record DailyTasks::change(int set, std::int64_t gold)
{
    constexpr std::int64_t before = 20250;
    // Each set has its own item, 20251 for LORD to 20253 for VIP; furnish() gives one of each.
    if (const int refusal = city.takeItem(*items->bySid(before + set), gold)) return refuse(refusal);
    renew(set);
    return {{"result", 0}, {fieldOf(set), present(set)}};
}

Record DailyTasks::finishNow(int set, std::int64_t id)
{
    constexpr std::int64_t levels[] = {0, 7, 8};
    Record& tasks = wire(set);
    // The VIP set must be ruled out first, since `levels` has no entry for it. The lord's tasks
    // need VIP level 7, the alliance's 8, and a task already begun has to run its course.
    if (set == VIP || vq::num(vq::at(city.login, "vip"), 0) < levels[set] || id == vq::num(tasks, CURRENT)) return refuse(NOT_ALLOWED);
    if (findTask(tasks[ROWS], id) == tasks[ROWS].end()) return refuse(NOT_ALLOWED);
    take(tasks[ROWS], id);
    return {{"result", 0}, {"id", id}};
}

Record DailyTasks::collect(int set)
{
    Record& tasks = wire(set);
    // The row goes with the reward and is not replaced here, so the list grows shorter until the
    // next renew().
    if (vq::num(tasks, CURRENT) == 0 || works.running(workOf(set)) || vq::num(tasks, LEFT) != 0) return refuse(NOT_ALLOWED);
    take(tasks[ROWS], vq::num(tasks, CURRENT));
    tasks[CURRENT] = 0;
    return accept();
}

void DailyTasks::take(Record& rows, std::int64_t id)
{
    const auto found = findTask(rows, id);
    if (found == rows.end()) return;
    // A copy, because erasing the row ends what the iterator points to, and the rewards are read
    // after that.
    const Record row = *found;
    rows.erase(found);
    city.add("silver", vq::num(row, 3));
    city.earn(vq::num(row, 4), 0);
    if (const std::int64_t item = vq::num(row, 6)) city.changeItem(item, 1);
    // The four goods of a row follow the order of resType from its entry 2 on.
    for (std::size_t good = 0; good < 4; ++good) city.add(std::string(GameData::resType[good + 2]), vq::num(vq::at(row, 7), good));
}

Record DailyTasks::fetch(std::int64_t sets)
{
    Record reply = accept();
    for (const int set : {LORD, ALLIANCE, VIP}) {
        // One bit for each set, the lowest for LORD: 5 asks for LORD and VIP.
        if ((sets >> (set - 1) & 1) == 0 || !wire(set).is_array()) continue;
        // Renewal happens when somebody asks, not at the hour itself, and the next day counts from
        // that moment.
        if (vq::num(wire(set), RENEWAL) <= city.now()) renew(set);
        reply[fieldOf(set)] = present(set);
    }
    return reply;
}

}  // namespace standIn
