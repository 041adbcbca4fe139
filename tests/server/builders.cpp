/*
 * Carries out the orders to build, raise and demolish. Each order makes its checks first, then
 * takes the price, and ends in begin, which either finishes the work on the spot or leaves that to
 * works when the time is over. Nothing may refuse after the price is taken, so a new check belongs
 * before the payment. Buildings are kept in the city's record as [kind, level, plot], in one list
 * for each area.
 */
#include "server/builders.h"

#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "server/works.h"

namespace standIn {

Builders::Builders(const Surroundings& with) : city(with.city), works(with.works)
{
    auto& answers = with.answers.operations;
    answers[{1, 1}] = [this](const Record& operation) { return build(operation); };
    answers[{1, 3}] = [this](const Record& operation) { return demolish(operation, false); };
    answers[{1, 4}] = [this](const Record& operation) { return raise(operation, false); };
    answers[{1, 6}] = [this](const Record& operation) { return raise(operation, true); };
    answers[{1, 7}] = [this](const Record& operation) { return demolish(operation, true); };
    answers[{1, 8}] = [this](const Record&) { return confirm(); };
}

Record Builders::confirm()
{
    // Confirmed first, so that the reply tells the time that is left afterwards.
    works.confirm(CDTYPE::BUILD);
    return {{"result", 0}, {"cd", works.left(CDTYPE::BUILD)}};
}

Record Builders::build(const Record& operation)
{
    if (works.running(CDTYPE::BUILD)) return refuse(BUSY);
    const std::int64_t plot = vq::num(operation, "index"), sid = vq::num(operation, "sid");
    const BuildingRow* const kind = kinds->bySid(sid);
    // A step's row carries the level it starts from, so level 0 is the construction itself.
    const UpgradeRow* const step = steps->find([&](const UpgradeRow& row) { return row.buildSid == sid && row.level == 0; });
    if (!kind || !step || city.building(kind->type, plot)) return refuse(NOT_ALLOWED);
    const BlockRow* const block =
        plots->find([&](const BlockRow& row) { return row.sid == plot && row.type == kind->type; });
    // A city without a main building counts as level 1, which keeps plots that need level 1 open
    // to it.
    const std::int64_t castle = std::max<std::int64_t>(city.highest(buildingKind::mainBuilding), 1);
    if (!block || block->needMainLv > castle || !needsMet(*step)) return refuse(NOT_ALLOWED);
    const std::int64_t seconds = bonuses.timeOf(Bonuses::BUILD_SPEED, step->cd);
    if (!pay(*step, seconds, false)) return refuse(NO_RESOURCES);
    const std::string field = buildingsOf(kind->type);
    Record buildings = city.login[field];
    // The building is entered at level 1 before the work is done, so the plot is taken from now
    // on. The finish writes the same level again and adds what is earned.
    buildings.push_back({sid, 1, plot});
    city.set(field, buildings);
    return begin({kind->type, plot, sid, 1}, CdInfo::BUILDING, *step, seconds);
}

Record Builders::raise(const Record& operation, bool atOnce)
{
    if (works.running(CDTYPE::BUILD) && !atOnce) return refuse(BUSY);
    const int area = static_cast<int>(vq::num(operation, "side"));
    const std::int64_t plot = vq::num(operation, "index");
    // An order at once may pass while the builders are busy elsewhere, but not for the very
    // building they are working on.
    if (worksAt(area, plot)) return refuse(BUSY);
    const Record* const present = city.building(area, plot);
    if (!present) return refuse(NOT_ALLOWED);
    const std::int64_t kind = vq::num(*present, 0), level = vq::num(*present, 1);
    const UpgradeRow* const step =
        steps->find([&](const UpgradeRow& row) { return row.buildSid == kind && row.level == level; });
    if (!step || !needsMet(*step)) return refuse(NOT_ALLOWED);
    const std::int64_t seconds = bonuses.timeOf(Bonuses::BUILD_SPEED, step->cd);
    // The real seconds go into the payment even when the work is done at once, because they are
    // part of that price; only begin is told 0.
    if (!pay(*step, seconds, atOnce)) return refuse(atOnce ? NO_DIAMONDS : NO_RESOURCES);
    return begin({area, plot, kind, level + 1}, CdInfo::UPGRADE, *step, atOnce ? 0 : seconds);
}

Record Builders::demolish(const Record& operation, bool atOnce)
{
    constexpr std::int64_t demolitionItem = 20751;
    if (works.running(CDTYPE::BUILD) && !atOnce) return refuse(BUSY);
    const int area = static_cast<int>(vq::num(operation, "side"));
    const std::int64_t plot = vq::num(operation, "index"), gold = vq::num(operation, "gold");
    if (worksAt(area, plot)) return refuse(BUSY);
    const Record* const present = city.building(area, plot);
    if (!present) return refuse(NOT_ALLOWED);
    const std::int64_t kind = vq::num(*present, 0), level = vq::num(*present, 1);
    // Uses the step that led to the present level: a building of level 5 takes row 4, and half
    // that row's time before bonuses.
    const UpgradeRow* const step =
        steps->find([&](const UpgradeRow& row) { return row.buildSid == kind && row.level == level - 1; });
    if (!step) return refuse(NOT_ALLOWED);
    // Without gold, a demolition at once costs one item. It is only looked for here and is taken
    // after the last refusal.
    if (atOnce && gold == 0 && city.owned(demolitionItem) < 1) return refuse(NO_ITEM);
    if (!city.payGold(gold)) return refuse(NO_DIAMONDS);
    if (atOnce && gold == 0) city.changeItem(demolitionItem, -1);
    return begin({area, plot, kind, level}, CdInfo::DEMOLITION, *step, atOnce ? 0 : bonuses.timeOf(Bonuses::BUILD_SPEED, step->cd / 2));
}

bool Builders::needsMet(const UpgradeRow& step) const
{
    // The list of needs ends at the first sid that isn't above 0. For each need the highest
    // building of that kind decides.
    for (std::size_t i = 0; i < step.mustBuildSid.size() && step.mustBuildSid[i] > 0; ++i)
        if (city.highest(step.mustBuildSid[i]) < step.mustBuildLv[i]) return false;
    return true;
}

bool Builders::worksAt(int area, std::int64_t plot) const
{
    const Record site = works.about(CDTYPE::BUILD);     // construction, kind, level, area, plot
    // These places must match the list that begin hands to works.
    return !site.is_null() && vq::num(site, 3) == area && vq::num(site, 4) == plot;
}

bool Builders::pay(const UpgradeRow& step, std::int64_t seconds, bool atOnce)
{
    std::int64_t missingItems = 0;                  // their price
    std::vector<std::pair<std::int64_t, std::int64_t>> taken;
    for (std::size_t i = 0; i < step.costSids.size() && step.costSids[i] > 0; ++i) {
        // If 5 are needed and 3 are there, an order at once takes the 3 and adds the price of 2 to
        // the diamonds; a normal order is refused.
        const std::int64_t there = std::min(step.costNums[i], city.owned(step.costSids[i]));
        const ItemRow* const item = items->bySid(step.costSids[i]);
        missingItems += (step.costNums[i] - there) * (item ? item->sale : 0);
        if (there < step.costNums[i] && !atOnce) return false;
        taken.emplace_back(step.costSids[i], there);
    }
    // The items are taken only after this payment has succeeded, so a refusal costs none of them.
    if (!(atOnce ? city.payNow(step.costs, seconds, missingItems) : city.pay(step.costs))) return false;
    for (const auto& [item, count] : taken) city.changeItem(item, -count);
    return true;
}

Record Builders::begin(const Site& site, int construction, const UpgradeRow& step, std::int64_t seconds)
{
    // Site and step are captured as copies, since the work may end long after this call has
    // returned and its arguments are gone.
    const auto done = [this, site, construction, step] { finish(site, construction, step); };
    // Bonuses can bring the time down to nothing as well; then the builders aren't occupied at
    // all.
    if (seconds <= 0) {
        done();
        return accept();
    }
    works.begin(CDTYPE::BUILD, seconds, {construction, site.kind, site.level, site.area, site.plot}, done);
    return {{"result", 0}, {"cd", seconds}};
}

void Builders::finish(const Site& site, int construction, const UpgradeRow& step)
{
    const std::string field = buildingsOf(site.area);
    // Read again and searched by plot, because the list may have changed while the work was going
    // on.
    Record buildings = city.login[field];
    for (std::size_t i = 0; i < buildings.size(); ++i) {
        if (vq::num(buildings[i], 2) != site.plot) continue;
        if (construction == CdInfo::DEMOLITION) buildings.erase(i);
        else buildings[i][1] = site.level;
        break;
    }
    city.set(field, buildings);
    if (construction == CdInfo::DEMOLITION) return;
    // Points in the table are totals, so only the growth is earned. Raising to level 5 uses row 4
    // as the step and row 3 as the one before: 120 against 80 points earns 40. For level 1 there
    // is no row before, and the full points count.
    const UpgradeRow* before =
        steps->find([&](const UpgradeRow& row) { return row.buildSid == site.kind && row.level == site.level - 2; });
    city.earn(step.addExp, step.point - (before ? before->point : 0));
}

}  // namespace standIn
