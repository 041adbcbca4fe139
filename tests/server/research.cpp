/*
 * Answers orders to research, either with a countdown or at once for a further payment, and keeps
 * what is known as a list of sids in the login record. Both orders pass the same checks in
 * research. After that a countdown in Works calls learn when it ends, or learn is called directly.
 * Levels have no other store here: learned reads them from the list and learn rewrites it.
 */
#include "server/research.h"

#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "server/works.h"

#include <algorithm>

namespace standIn {

namespace {
constexpr std::int64_t levels = 100;                // a sid is research id x 100 + level
}

Research::Research(const Surroundings& with) : city(with.city), works(with.works)
{
    with.answers.operations[{8, 1}] = [this](const Record& request) { return research(vq::num(request, "sid"), false); };
    with.answers.operations[{8, 2}] = [this](const Record& request) { return research(vq::num(request, "sid"), true); };
}

// All three trees have begun, and one research is under way.
void Research::furnish()
{
    city.login["ability"] = {11001, 11102, 11203, 11401, 21001, 21102, 31001, 31103, 31202};
    constexpr std::int64_t steadyAim = 11301;
    begin(steadyAim, 1800);
}

std::int64_t Research::learned(std::int64_t id) const
{
    for (const std::int64_t sid : vq::numbers(vq::at(city.login, "ability")))
        if (sid / levels == id) return sid % levels;
    return 0;
}

Record Research::research(std::int64_t sid, bool atOnce)
{
    const ResearchRow* row = rows->bySid(sid);
    // Levels are learned one by one: with 11102 known, learned(111) is 2 and the next row must
    // have level 3.
    if (!row || learned(sid / levels) != row->level - 1 || city.highest(buildingKind::academy) < row->buildLv) return refuse(NOT_ALLOWED);
    for (const std::int64_t must : row->mustSid)
        if (must > 0 && learned(must / levels) < must % levels) return refuse(NOT_ALLOWED);
    const std::int64_t seconds = bonuses.timeOf(Bonuses::RESEARCH_SPEED, row->cd);
    if (atOnce) {
        if (!city.payNow(row->costs, seconds)) return refuse(NO_DIAMONDS);
        // Without this the countdown would go on for a research that is already learned.
        if (underWay == sid) works.cancel(CDTYPE::RESEARCH);
        learn(sid);
        return accept();
    }
    if (works.running(CDTYPE::RESEARCH)) return refuse(BUSY);
    if (!city.pay(row->costs)) return refuse(NO_RESOURCES);
    begin(sid, seconds);
    return {{"result", 0}, {"cd", works.left(CDTYPE::RESEARCH)}};
}

void Research::begin(std::int64_t sid, std::int64_t seconds)
{
    underWay = sid;
    works.begin(CDTYPE::RESEARCH, seconds, {sid}, [this, sid] { learn(sid); });
}

void Research::learn(std::int64_t sid)
{
    // A level that is already reached changes nothing, so its experience is not earned twice.
    if (learned(sid / levels) >= sid % levels) return;
    Record known = Record::array();
    // One entry is kept for each research: 11103 takes the place of 11102.
    for (const std::int64_t old : vq::numbers(vq::at(city.login, "ability")))
        if (old / levels != sid / levels) known.push_back(old);
    known.push_back(sid);
    city.login["ability"] = known;
    city.changes["abilitychange"] = {sid};
    if (const ResearchRow* row = rows->bySid(sid)) city.earn(row->addExp, row->point);
}

}  // namespace standIn
