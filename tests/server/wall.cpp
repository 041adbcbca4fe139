/*
 * Builds and dismisses traps, which stand in the city's record as rows of kind and number. build()
 * checks the wall's room, lets Works take the payment and the time, and books the traps when the
 * work is done. Until then they count in inBuilding, so that the room is not given away twice.
 */
#include "server/wall.h"

#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "playerData/orders.h"
#include "server/works.h"

namespace standIn {

Wall::Wall(const Surroundings& with) : city(with.city), works(with.works)
{
    auto& answers = with.answers.operations;
    answers[{5, 3}] = [this](const Record& operation) { return build(operation, false); };
    answers[{5, 10}] = [this](const Record& operation) { return build(operation, true); };
    answers[{5, 6}] = [this](const Record& operation) { return dismiss(operation); };
}

void Wall::furnish()
{
    city.login["trap"] = {{10001, 120}, {10002, 45}};
}

Record Wall::build(const Record& operation, bool atOnce)
{
    const std::int64_t number = vq::num(operation, "num");
    const TrapRow* trap = traps->bySid(vq::num(operation, "sid"));
    const WallRow* level = levels->atLevel(city.highest(buildingKind::wall));
    if (!trap || !level || number < 1 || !city.learned(trap->unlock)) return refuse(NOT_ALLOWED);
    // Traps under construction take up room too. With the furnished 120 + 45 = 165 and a limit of
    // 200, an order of 35 passes and one of 36 is refused.
    if (owned() + inBuilding + number > level->deadfallMax) return refuse(NOT_ALLOWED);
    const std::int64_t seconds = bonuses.timeOf(Bonuses::TRAP_SPEED, trap->cd * number);
    const Record answer = works.order(CDTYPE::TRAP, atOnce, costsOf(trap->costs, number), seconds, {trap->sid, number},
                                      [this, sid = trap->sid, number, atOnce] {
                                          add(sid, number);
                                          // An instant order must not clear this, because a timed
                                          // one may still be running.
                                          if (!atOnce) inBuilding = 0;
                                      });
    // Without any time to wait, order() has already run the callback, and setting the number now
    // would block that room with nothing left to free it.
    if (!atOnce && vq::num(answer, "cd") > 0) inBuilding = number;
    return answer;
}

Record Wall::dismiss(const Record& operation)
{
    const std::int64_t sid = vq::num(operation, "sid"), number = vq::num(operation, "num");
    for (const Record& row : vq::at(city.login, "trap")) {
        // A row of another kind or with too few traps is skipped, so asking for more than there
        // are ends in the refusal.
        if (vq::num(row, 0) != sid || number < 1 || vq::num(row, 1) < number) continue;
        add(sid, -number);
        return accept();
    }
    return refuse(NOT_ALLOWED);
}

std::int64_t Wall::owned() const
{
    std::int64_t total = 0;
    for (const Record& row : vq::at(city.login, "trap")) total += vq::num(row, 1);
    return total;
}

void Wall::add(std::int64_t kind, std::int64_t number)
{
    Record& rows = city.login["trap"];
    for (Record& row : rows) {
        if (vq::num(row, 0) != kind) continue;
        // A row that falls to 0 stays in the list. Negative numbers come from dismiss(), which has
        // found enough traps first.
        row[1] = vq::num(row, 1) + number;
        return;
    }
    rows.push_back({kind, number});
}

}  // namespace standIn
