#include "server/builders.h"

#include "engine/services.h"
#include "playerData/prices.h"
#include "vq/tables/columns.h"
#include "vq/tables/tableReader.h"

namespace {

constexpr const char* resources[] = {"gold", "silver", "food", "wood", "rock", "mine"};   // as cost lists count them
enum Refusal { NO_RESOURCES = 1, NO_DIAMONDS, NOT_ALLOWED, NO_ITEM, BUSY };     // as notice.tab explains them

const char* areaField(int area)
{
    return area == 1 ? "build_in" : "build_out";
}

template <class Row> Table<Row> read(const std::string& name)
{
    const std::string path = "data/" + name + ".tab";
    return Table<Row>(name, vq::readRows<Row>(engine::readFile(path).value_or(""), path));
}

Record refuse(int result)
{
    return {{"result", result}};
}

}  // namespace

Builders::Builders(Record& city_, Record& changes_) : city(city_), changes(changes_) {}

// At the first work, when the client has found its files.
void Builders::readTables()
{
    if (!steps.empty()) return;
    steps = read<UpgradeRow>("BuildingUpgrade");
    items = read<ItemRow>("Item");
    kinds = read<BuildingRow>("Building");
    vip = read<VipRow>("Vip");
}

Record Builders::build(const Record& operation, std::int64_t now)
{
    enum Type { BUILD = 1, DEMOLISH = 3, RAISE = 4, RAISE_NOW = 6, DEMOLISH_NOW = 7, CONFIRM = 8 };
    readTables();
    const auto type = vq::num(operation, "type");
    if (type == CONFIRM) {
        const std::int64_t left = work ? std::max<std::int64_t>(work->end - now, 0) : 0;
        if (work && left == 0) finish(*std::exchange(work, std::nullopt));
        return {{"result", 0}, {"cd", left}};
    }
    const bool atOnce = type == RAISE_NOW || type == DEMOLISH_NOW;
    if (work && !atOnce) return refuse(BUSY);

    const std::int64_t plot = vq::num(operation, "index");
    const auto sid = vq::num(operation, "sid");
    const BuildingRow* const wanted = kinds.bySid(sid);
    if (type == BUILD && !wanted) return refuse(NOT_ALLOWED);
    const int area = type == BUILD ? wanted->type : static_cast<int>(vq::num(operation, "side"));
    const Record* const present = buildingOn(area, plot);
    if ((type == BUILD) == (present != nullptr)) return refuse(NOT_ALLOWED);
    const std::int64_t kind = present ? vq::num(*present, 0) : sid;
    const std::int64_t level = present ? vq::num(*present, 1) : 0;
    const bool demolishes = type == DEMOLISH || type == DEMOLISH_NOW;
    const std::int64_t stepLevel = demolishes ? level - 1 : level;
    const UpgradeRow* step = steps.find([&](const UpgradeRow& row) { return row.buildSid == kind && row.level == stepLevel; });
    if (!step) return refuse(NOT_ALLOWED);

    if (demolishes) {
        constexpr std::int64_t demolitionItem = 20751;
        const std::int64_t gold = vq::num(operation, "gold");
        if (stock("gold") < gold) return refuse(NO_DIAMONDS);
        if (atOnce && gold == 0 && owned(demolitionItem) < 1) return refuse(NO_ITEM);
        if (gold > 0) change("gold", -gold);
        else if (atOnce) changeItem(demolitionItem, -1);
        const std::int64_t time = realTime(step->cd / 2);
        return begin({DEMOLITION, kind, level, area, plot, now + time, time}, atOnce);
    }
    if (atOnce ? !payNow(*step) : !pay(*step)) return refuse(atOnce ? NO_DIAMONDS : NO_RESOURCES);
    if (type == BUILD) {
        city[areaField(area)].push_back({kind, 1, plot});
        changes[areaField(area)] = city[areaField(area)];
    }
    const std::int64_t time = realTime(step->cd);
    return begin({type == BUILD ? CONSTRUCTION : UPGRADE, kind, level + 1, area, plot, now + time, time}, atOnce);
}

// Builders of a player with a VIP level work faster.
std::int64_t Builders::realTime(std::int64_t seconds) const
{
    constexpr int buildSpeed = 107;
    const VipRow* row = vip.find([&](const VipRow& each) { return each.level == vq::num(vq::at(city, "vip"), 0); });
    if (!row) return seconds;
    for (const auto& bonus : row->bonuses())
        if (bonus.attribute == buildSpeed) return seconds * 10000 / (10000 + bonus.value);
    return seconds;
}

Record Builders::begin(const Work& next, bool atOnce)
{
    if (atOnce) {
        finish(next);
        return {{"result", 0}};
    }
    work = next;
    return {{"result", 0}, {"cd", next.total}};
}

void Builders::finish(const Work& done)
{
    const char* field = areaField(done.area);
    Record& buildings = city[field];
    for (std::size_t i = 0; i < buildings.size(); ++i) {
        if (vq::num(buildings[i], 2) != done.plot) continue;
        if (done.kind == DEMOLITION) buildings.erase(i);
        else buildings[i][1] = done.level;
        break;
    }
    changes[field] = buildings;
}

bool Builders::pay(const UpgradeRow& step)
{
    for (std::size_t i = 1; i < step.costs.size(); ++i)
        if (stock(resources[i]) < step.costs[i]) return false;
    take(step);
    return true;
}

// What is missing is paid in diamonds, and so is the time.
bool Builders::payNow(const UpgradeRow& step)
{
    std::int64_t price = diamondPrice(Missing::TIME, step.cd);
    for (std::size_t i = 1; i < step.costs.size(); ++i)
        price += diamondPrice(static_cast<Missing>(i + 1), std::max<std::int64_t>(step.costs[i] - stock(resources[i]), 0));
    for (std::size_t i = 0; i < step.costSids.size() && step.costSids[i] > 0; ++i) {
        const std::int64_t missing = std::max<std::int64_t>(step.costNums[i] - owned(step.costSids[i]), 0);
        if (const ItemRow* item = items.bySid(step.costSids[i])) price += missing * item->sale;
    }
    if (stock("gold") < price) return false;
    change("gold", -price);
    take(step);
    return true;
}

// At most what is there.
void Builders::take(const UpgradeRow& step)
{
    for (std::size_t i = 1; i < step.costs.size(); ++i)
        if (step.costs[i] > 0) change(resources[i], -step.costs[i]);
    for (std::size_t i = 0; i < step.costSids.size() && step.costSids[i] > 0; ++i)
        changeItem(step.costSids[i], -step.costNums[i]);
}

Record Builders::useItem(const Record& operation, std::int64_t now)
{
    readTables();
    const ItemRow* item = items.bySid(vq::num(operation, "sid"));
    const std::int64_t gold = vq::num(operation, "gold");
    if (stock("gold") < gold) return refuse(NO_DIAMONDS);
    if (!item || (gold == 0 && owned(item->sid) < 1)) return refuse(NO_ITEM);
    if (gold > 0) change("gold", -gold);
    else changeItem(item->sid, -1);

    constexpr int resourceStyle = 1, speedUp = 2;
    Record reply{{"result", 0}};
    const std::int64_t amount = item->parmeter2.empty() ? 0 : item->parmeter2.front();
    if (item->funStyle == resourceStyle && item->parmeter1.front() < std::ssize(resources)) {
        change(resources[item->parmeter1.front()], amount);
    } else if (item->funStyle == speedUp && work) {
        work->end = std::max(work->end - amount, now);
        reply["cd"] = work->end - now;
        if (work->end == now) finish(*std::exchange(work, std::nullopt));
    }
    return reply;
}

Record Builders::buyItem(const Record& operation)
{
    const std::int64_t price = vq::num(operation, "price");
    if (stock("gold") < price) return refuse(NO_DIAMONDS);
    change("gold", -price);
    changeItem(vq::num(operation, "sid"), 1);
    return {{"result", 0}};
}

void Builders::putCountdown(Record& login, std::int64_t now) const
{
    if (!work) return;
    const std::int64_t left = std::max<std::int64_t>(work->end - now, 1);
    login["build_cd"] = {left, work->total, work->kind, work->sid, work->level, work->area, work->plot};
}

Record* Builders::buildingOn(int area, std::int64_t plot)
{
    for (Record& building : city[areaField(area)])
        if (vq::num(building, 2) == plot) return &building;
    return nullptr;
}

void Builders::change(const char* resource, std::int64_t by)
{
    changes[resource] = city[resource] = std::max<std::int64_t>(stock(resource) + by, 0);
}

// Items are a flat list: sid, count, sid, count ...
std::int64_t Builders::owned(std::int64_t item) const
{
    const Record& list = vq::at(city, "items");
    for (std::size_t i = 0; i + 1 < list.size(); i += 2)
        if (vq::num(list, i) == item) return vq::num(list, i + 1);
    return 0;
}

void Builders::changeItem(std::int64_t item, std::int64_t by)
{
    const std::int64_t count = std::max<std::int64_t>(owned(item) + by, 0);
    Record& list = city["items"];
    std::size_t i = 0;
    while (i + 1 < list.size() && vq::num(list, i) != item) i += 2;
    if (i + 1 < list.size()) list[i + 1] = count;
    else list.insert(list.end(), {item, count});
    Record& changed = changes["items"];
    if (changed.is_null()) changed = Record::array();
    changed.insert(changed.end(), {item, count});
}
