/*
 * Keeps the captured heroes and answers what is asked about them, about graves and about reviving
 * the lord's own hero. The clock drives it: pass buries the condemned when his time has come and
 * lets others go when theirs is over, while the orders only set the times. At most one captive is
 * condemned, and he stays in the list until pass removes him, which other methods rely on when
 * they look him up. The captives' times count from the first pass, so it has to run before the
 * list is asked for.
 */
#include "server/captives.h"

#include "obj/buildingKind.h"

#include <algorithm>

namespace standIn {
namespace {

constexpr std::int64_t hour = 3600, fullLoyalty = 100;
constexpr std::int64_t aDayInMay = 1714588200;

// Places in the hero's record.
enum HeroField : std::size_t { STATE = 2, LEFT = 8 };
enum State { FREE, SLAIN = 2 };

Record grave(World& world, std::int64_t sid, const char* name, const char* lord, int lv)
{
    return {sid, name, lord, world.tag(world.lord(lord)), lv, aDayInMay};
}

// What is known of other lords.
Record cemetery(World& world, const Record& request)
{
    const bool executed = vq::num(request, "subtype") == 0;
    // A single grave is wrapped by Record::array, since braces around one record may be taken for
    // a copy of it instead of a list.
    return {{"result", 0}, {"kill", executed ? Record{grave(world, 1006, "Elwin", "Corin", 9), grave(world, 1008, "Brannoc", "Nora", 21)}
                                             : Record::array({grave(world, 1003, "Roderick", "Mara", 12)})}};
}

Record prisonersOf(World& world)
{
    Record some = Record::array();
    constexpr const char* heroes[][2] = {{"Elyan", "Tess"}, {"Hedwig", "Aldous"}};  // as many as the map tells
    for (const auto& [hero, lord] : heroes) some.push_back({hero, lord, world.tag(world.lord(lord))});
    return {{"result", 0}, {"impri", some}};
}

}  // namespace

// Filling graves already uses world, so world must be declared before it in the class.
Captives::Captives(const Surroundings& with) : city(with.city), world(with.world), graves{grave(world, 1002, "Wilfred", "Gorm", 11)}
{
    auto& answers = with.answers.operations;
    answers[{12, 1}] = [this](const Record&) { return list(); };
    answers[{12, 2}] = [this](const Record& operation) { return release(operation); };
    answers[{12, 3}] = [this](const Record& operation) { return execute(operation); };
    answers[{12, 4}] = [this](const Record& operation) { return persuade(operation); };
    answers[{22, 4}] = [this](const Record&) { return executed(); };
    answers[{25, 2}] = [this](const Record&) { return revive(); };
    with.answers.world[4] = [this](const Record&) { return prisonersOf(world); };
    with.answers.world[7] = [this](const Record& request) { return cemetery(world, request); };
}

void Captives::furnish()
{
    constexpr int freePlot = 19;
    // In the same form as other buildings: kind, level, plot.
    city.login["build_in"].push_back({buildingKind::prison, 5, freePlot});
    // Enough for two attempts to persuade and, with the next line, one revival.
    city.changeItem(20851, 2);
    city.changeItem(20601, 1);
}

void Captives::pass()
{
    if (start == 0) start = city.now();
    if (condemned != 0 && city.now() >= executionEnds) {
        // The search needs no check: release and persuade refuse the condemned, and the clearing
        // below spares him.
        const auto hero = std::ranges::find(captives, condemned, &Captive::id);
        const Lord& lord = world.lord(hero->lordID);
        // Written before the erase, which ends the captive's entry. The grave bears the time the
        // execution was due, even if pass comes later.
        graves.push_back({hero->sid, hero->name, lord.name, world.tag(lord), hero->lv, executionEnds});
        captives.erase(hero);
        condemned = 0;
    }
    // Someone condemned is kept even when his own time to leave has passed.
    std::erase_if(captives, [this](const Captive& each) { return each.id != condemned && city.now() >= start + each.leaves; });
}

Captives::Captive* Captives::captive(const Record& operation)
{
    const auto found = std::ranges::find_if(captives, [&](const Captive& each) {
        return each.lordID == vq::num(operation, "id") && each.id == vq::num(operation, "sid");
    });
    // The pointer goes into the list itself, so it is good only until the list changes.
    return found == captives.end() ? nullptr : &*found;
}

Record Captives::list()
{
    Record reply{{"result", 0}, {"impri", Record::array()}};
    if (city.highest(buildingKind::prison) == 0) return reply;
    for (const Captive& each : captives) {
        const Lord& lord = world.lord(each.lordID);
        // Never below 0, even if the captive's time is over and no pass has removed him yet.
        reply["impri"].push_back({each.name, lord.name, world.tag(lord), each.lordID, each.id, each.sid, each.lv,
                                  std::max<std::int64_t>(start + each.leaves - city.now(), 0), fullLoyalty, each.loyalty});
    }
    if (condemned != 0) {
        reply["cd"] = {executionEnds - city.now(), executionTotal};
        reply["kill"] = {std::ranges::find(captives, condemned, &Captive::id)->lordID, condemned};
    }
    if (thinksUntil > city.now()) reply["surrender_cd"] = thinksUntil - city.now();
    return reply;
}

Record Captives::release(const Record& operation)
{
    constexpr int gone = 7;
    const Captive* hero = captive(operation);
    // A captive who has left in the meantime gets an answer of its own, apart from one who is
    // condemned.
    if (!hero || hero->id == condemned) return refuse(hero ? static_cast<int>(NOT_ALLOWED) : gone);
    captives.erase(captives.begin() + (hero - captives.data()));
    return accept();
}

Record Captives::execute(const Record& operation)
{
    constexpr std::int64_t longest = 89;
    const Captive* hero = captive(operation);
    const PrisonRow* prison = levels->atLevel(city.highest(buildingKind::prison));
    if (!hero || !prison || condemned != 0) return refuse(NOT_ALLOWED);
    condemned = hero->id;
    // A value of 9 in the prison's row leaves 80 hours, or 288000 seconds.
    executionTotal = (longest - prison->earlierseGuillotine) * hour;
    executionEnds = city.now() + executionTotal;
    return {{"result", 0}, {"cd", executionTotal}};
}

// Each attempt costs his old lord some loyalty, until none is left.
Record Captives::persuade(const Record& operation)
{
    constexpr std::int64_t doubt = 20, item = 20851;
    Captive* hero = captive(operation);
    if (!hero || hero->id == condemned || thinksUntil > city.now()) return refuse(NOT_ALLOWED);
    if (city.owned(item) < 1) return refuse(NO_ITEM);
    city.changeItem(item, -1);
    // One waiting time serves the whole prison: after an attempt, no other captive can be
    // persuaded for an hour either.
    thinksUntil = city.now() + hour;
    hero->loyalty -= doubt;
    // From a loyalty of 50 the attempts leave 30, 10 and -10, so the third one wins. The reply
    // carries the number as it is, below zero too.
    const bool won = hero->loyalty <= 0;
    // Built before the erase, because hero points at the entry that goes.
    Record reply{{"result", 0}, {"state", won ? 0 : 1}, {"loyalness", hero->loyalty}, {"surrender_cd", hour}};
    if (won) captives.erase(captives.begin() + (hero - captives.data()));
    return reply;
}

Record Captives::executed() const
{
    return {{"result", 0}, {"kill", graves}};
}

Record Captives::revive()
{
    constexpr std::int64_t phoenixFlame = 20601;
    // Changed as a copy and put back through set, so a refusal leaves the record as it was.
    Record hero = city.login["hero"];
    if (vq::num(hero, STATE) != SLAIN) return refuse(NOT_ALLOWED);
    if (city.owned(phoenixFlame) < 1) return refuse(NO_ITEM);
    city.changeItem(phoenixFlame, -1);
    hero[STATE] = FREE;
    hero[LEFT] = 0;
    city.set("hero", hero);
    return accept();
}

}  // namespace standIn
