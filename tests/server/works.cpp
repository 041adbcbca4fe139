/*
 * Keeps the city's running works, at most one of each kind, with their end and a callback that
 * books the result. order() takes the payment and then runs the callback at once or hands it to
 * begin(). Later pass(), hurry() or confirm() ends what is due, while addTo() writes the running
 * works into the login.
 */
#include "server/works.h"

#include "obj/cdBox.h"

namespace standIn {

void Works::begin(int kind, std::int64_t seconds, Record row, std::function<void()> done)
{
    if (seconds <= 0) return done();
    // Replaces a running work of the same kind, whose callback is then dropped. order() prevents
    // that by asking running() first.
    works[kind] = {city.now() + seconds, seconds, std::move(row), std::move(done)};
}

Record Works::order(int kind, bool atOnce, const std::vector<std::int64_t>& costs, std::int64_t seconds, Record row,
                    std::function<void()> done)
{
    if (atOnce) {
        if (!city.payNow(costs, seconds)) return refuse(NO_DIAMONDS);
        done();
        return accept();
    }
    // Asked before pay(), so a refusal for a busy kind costs nothing. The instant way above does
    // not look at a running work and leaves it alone.
    if (running(kind)) return refuse(BUSY);
    if (!city.pay(costs)) return refuse(NO_RESOURCES);
    begin(kind, seconds, std::move(row), std::move(done));
    return {{"result", 0}, {"cd", seconds}};
}

void Works::hurry(int kind, std::int64_t seconds)
{
    const auto work = works.find(kind);
    if (work == works.end()) return;
    work->second.end -= seconds;
    confirm(kind);
}

Record Works::about(int kind) const
{
    const auto work = works.find(kind);
    return work == works.end() ? Record() : work->second.row;
}

std::int64_t Works::left(int kind) const
{
    const auto work = works.find(kind);
    return work == works.end() ? 0 : std::max<std::int64_t>(work->second.end - city.now(), 0);
}

void Works::confirm(int kind)
{
    const auto work = works.find(kind);
    if (work == works.end() || left(kind) > 0) return;
    // The callback is taken out and the entry erased before the call, so the callback may begin a
    // new work of the same kind without losing it.
    const auto done = std::move(work->second.done);
    works.erase(work);
    done();
}

void Works::breakOff(int kind)
{
    if (works.erase(kind) == 0) return;
    // The list is written anew with all the works that remain, three numbers for each in one flat
    // row. After the last work it is empty.
    Record& others = city.changes["cd"] = Record::array();
    for (const auto& [each, work] : works) others.insert(others.end(), {each, std::max<std::int64_t>(left(each), 1), work.total});
}

void Works::pass()
{
    // The kinds are collected first because confirm() erases from the map, which must not happen
    // while the loop walks it.
    std::vector<int> kinds;
    for (const auto& [kind, work] : works)
        if (kind != CDTYPE::BUILD) kinds.push_back(kind);
    for (const int kind : kinds) confirm(kind);
}

void Works::addTo(Record& login) const
{
    static const std::map<int, const char*> rows{
        {CDTYPE::BUILD, "build_cd"}, {CDTYPE::RESEARCH, "ability_cd"}, {CDTYPE::EQUIP, "equipcd"},
        {CDTYPE::BRANCH, "branch_cd"}, {CDTYPE::TRAP, "trap_cd"}, {CDTYPE::REMEDY, "branchHN"}};
    for (const auto& [kind, work] : works) {
        // A work that is due but not yet confirmed still shows one second.
        const std::int64_t seconds = std::max<std::int64_t>(left(kind), 1);
        if (const auto field = rows.find(kind); field == rows.end()) {
            login["cd"].insert(login["cd"].end(), {kind, seconds, work.total});
        } else {
            Record row = {seconds, work.total};
            // A training of 60 soldiers of type 1 over 900 seconds reads 800, 900, 1, 60 after 100
            // seconds.
            row.insert(row.end(), work.row.begin(), work.row.end());
            login[field->second] = row;
        }
    }
}

}  // namespace standIn
