/*
 * Carries out the use of items and the removal of gems from equipment. For an item, use checks and
 * takes it first, then apply chooses the effect by funStyle, or by the block of the sid where
 * funStyle doesn't decide. The effects change the city or start a countdown in Works and add to
 * the reply what the client must show. Running bonuses are kept in city.bonuses and go out through
 * bonusRows, both in replies and at login.
 */
#include "server/items.h"

#include "dataMgr/equipBag.h"
#include "obj/cdBox.h"
#include "server/works.h"
#include "playerData/itemUsedFunc.h"

namespace standIn {

namespace {

constexpr std::int64_t day = 86400;
// The blocks begin at multiples of 50, so sid % 50 is the number of an item within its block:
// 20001 is card 1.
enum Block { VIP_CARDS = 20000, CHARTERS = 20350, BAGS = 20550, ENERGY = 21400, DRUMS = 23100, BANNERS = 23150, HARVEST = 23200 };

// The rows of a table that are of this level.
template <class Row> std::vector<std::int64_t> ofLevel(const Table<Row>& table, std::int64_t level)
{
    std::vector<std::int64_t> sids;
    for (const Row& row : table)
        if (row.level == level) sids.push_back(row.sid);
    return sids;
}

}  // namespace

Items::Items(const Surroundings& with) : city(with.city), works(with.works)
{
    with.answers.operations[{14, 1}] = [this](const Record& operation) { return use(operation); };
    with.answers.operations[{7, 7}] = [this](const Record& operation) { return removeGem(operation); };
}

Record Items::use(const Record& operation)
{
    const ItemRow* item = items->bySid(vq::num(operation, "sid"));
    if (!item) return refuse(NO_ITEM);
    // A full bag must be noticed before takeItem, or the item would be gone without any gain.
    if (itemBlock(item->sid) == BAGS && city.stock("equipL") >= EquipBag::getMaxSize()) return refuse(NOT_ALLOWED);
    if (const int refusal = city.takeItem(*item, vq::num(operation, "gold"))) return refuse(refusal);
    Record reply = accept();
    apply(*item, operation, reply);
    return reply;
}

void Items::apply(const ItemRow& item, const Record& operation, Record& reply)
{
    switch (static_cast<ItemEffect>(item.funStyle)) {
    case ItemEffect::RESOURCE: return grant(item, reply);
    case ItemEffect::BOX: return openBox(item, reply);
    case ItemEffect::PEACE:
    case ItemEffect::FORBID_VIEW: return startState(item, reply);
    case ItemEffect::BUNDLE:
        // The two parameter lists run in parallel: the sid in the first, its count at the same
        // place in the second.
        for (std::size_t i = 0; i < item.parmeter1.size(); ++i) city.changeItem(item.parmeter1[i], item.parmeter2[i]);
        return;
    case ItemEffect::SPEED_UP: {
        // Without a param the time is taken off the building work.
        const int kind = static_cast<int>(vq::num(operation, "param", CDTYPE::BUILD));
        if (!works.running(kind)) return;
        works.hurry(kind, item.parmeter2.front());
        // The time left is read after hurry, so that the client gets the shortened countdown.
        reply["cd"] = works.left(kind);
        return;
    }
    default: return applyByBlock(item, operation, reply);
    }
}

void Items::grant(const ItemRow& item, Record& reply)
{
    enum Resource { EXP = 6, VIP_POINTS = 8 };
    const std::int64_t resource = item.parmeter1.front(), amount = item.parmeter2.front();
    // Numbers below EXP index resType and go straight into the stock; experience and VIP points
    // have their own ways.
    if (resource < EXP) return city.add(std::string(GameData::resType[static_cast<std::size_t>(resource)]), amount);
    if (resource == EXP) return city.earn(amount, 0);
    if (resource != VIP_POINTS) return;
    reply["res"] = {resource, amount};
    const std::int64_t points = vq::num(vq::at(city.login, "vip"), 1) + amount;
    // The level is the number of rows whose threshold has been reached: with thresholds of 0, 100
    // and 300, 150 points give 2. It is counted from the table, so one grant can raise it by
    // several levels.
    city.login["vip"][0] = std::ranges::count_if(*vip, [points](const VipRow& row) { return row.points <= points; });
    city.login["vip"][1] = points;
}

// A better box holds better pieces. The client puts them into its bag; the heart says the same.
void Items::openBox(const ItemRow& item, Record& reply)
{
    constexpr std::int64_t materialBoxes = 24050;
    // Materials are counted from level 0, gems from 1: box 24051 holds materials of level 0, box
    // 24001 gems of level 1.
    const std::int64_t level = item.sid % 50;
    const auto inside = itemBlock(item.sid) == materialBoxes ? ofLevel(*materials, level - 1) : ofLevel(*gems, level);
    reply["items"] = Record::array();
    for (const std::int64_t count : {2, 1}) {
        // The counter moves on twice for a box: the first takes entries 0 and 1, the next 2 and 3,
        // starting over at the end of the list.
        const std::int64_t sid = inside.at(opened++ % inside.size());
        // The reply is one flat list of sid and count in turn, not a list of pairs.
        reply["items"].insert(reply["items"].end(), {sid, count});
        city.changeItem(sid, count);
    }
}

void Items::startState(const ItemRow& item, Record& reply)
{
    const std::int64_t seconds = item.parmeter2.front();
    // The state is nothing but its countdown, so the callback for its end is empty.
    works.begin(item.funStyle == static_cast<int>(ItemEffect::PEACE) ? CDTYPE::PEACE : CDTYPE::FORBIDVIEW, seconds, {}, [] {});
    reply["cd"] = {seconds, seconds};
}

void Items::applyByBlock(const ItemRow& item, const Record& operation, Record& reply)
{
    const std::int64_t now = city.now(), number = item.sid % 50;
    const auto bonus = [&](std::int64_t attribute) {
        // A bonus lasts a day from now, and the table's value is stored a hundredfold: 20 becomes
        // 2000.
        city.bonuses.push_back({now + day, attribute, item.parmeter2.front() * 100, day});
    };
    switch (itemBlock(item.sid)) {
    case VIP_CARDS: {
        constexpr std::int64_t seconds[] = {0, 3600, day, 3 * day, 7 * day, 30 * day, 90 * day};
        // A new card is added to the time still left: with 600 seconds left, card 1 makes it 4200.
        city.vipEnd = now + city.vipLeft() + seconds[number];
        reply["cd"] = city.vipLeft();
        break;
    }
    case CHARTERS: city.login["name"] = vq::text(operation, "param"); break;
    case BAGS: city.login["equipL"] = city.stock("equipL") + 4; break;
    case ENERGY: {
        // The entry at 0 is a filler, as the items count from 1: 21401 brings 5.
        constexpr std::int64_t energy[] = {0, 5, 10, 25, 50, 100};
        city.add("jihadL", energy[number]);
        break;
    }
    case DRUMS: bonus(41); break;
    case BANNERS: bonus(42); break;
    case HARVEST:
        for (const int output : {101, 102, 103, 104, 105}) bonus(output);
        break;
    default: return;
    }
    // The blocks that give bonuses are the last ones, from DRUMS on; a new block with a higher
    // number would send the buff list too.
    if (itemBlock(item.sid) >= DRUMS) reply["buff"] = {bonusRows(), Record::array()};
}

Record Items::bonusRows() const
{
    Record rows = Record::array();
    for (const auto& each : city.bonuses)
        if (each.end > city.now()) rows.push_back({each.end - city.now(), each.attribute, each.value, each.total, 1});
    return rows;
}

void Items::addTo(Record& login) const
{
    login["vip"][2] = city.vipLeft();
    // Without bonuses of its own the city keeps the buff list already in the login data, such as
    // the boost that Herald furnishes.
    if (!city.bonuses.empty()) login["buff"][0] = bonusRows();
}

// --- gems

Record Items::removeGem(const Record& operation)
{
    const std::int64_t tool = vq::num(operation, "sid");
    const auto socket = static_cast<std::size_t>(vq::num(operation, "loc"));
    // This is a reference into the login data, so emptying the socket below changes the stored
    // piece itself.
    Record& pieces = city.login["equip"];
    const auto piece = std::ranges::find_if(pieces, [&](const Record& row) { return vq::num(row, 1) == vq::num(operation, "id"); });
    if (piece == pieces.end()) return refuse(NOT_ALLOWED);
    const std::int64_t gem = vq::num(vq::at(*piece, 3), socket);
    // A 0 marks an empty socket.
    if (gem == 0) return refuse(NOT_ALLOWED);
    // Without a tool nothing is paid, and the gem is lost: only the branch with the tongs puts it
    // into the bag.
    if (tool != 0) {
        constexpr int strength[] = {0, 2, 4, 6};                // the best gem that each of the tongs takes out
        const ItemRow* item = items->bySid(tool);
        const GemRow* row = gems->bySid(gem);
        // Tongs 20502 take gems up to level 4. The checks stand before takeItem, so a refusal
        // costs nothing.
        if (!item || !row || itemBlock(tool) != 20500 || row->level > strength[tool % 50]) return refuse(NOT_ALLOWED);
        if (const int refusal = city.takeItem(*item, vq::num(operation, "gold"))) return refuse(refusal);
        city.changeItem(gem, 1);
    }
    (*piece)[3][socket] = 0;
    return accept();
}

// An item or two for every page, and gems to take out.
void Items::furnish()
{
    for (const int sid : {20001, 20051, 20101, 20102, 20501, 20551, 21002, 21052, 21102, 21152, 21202, 21401, 21402, 22004, 23001,
                          23101, 23201, 24001, 24002, 24051, 25101, 25103, 20351})
        city.changeItem(sid, 2);
    constexpr std::int64_t firstID = 9001;
    // Makes the pieces 9001 and 9002, each with two gems and an empty third socket; removeGem
    // finds them by this id.
    for (std::int64_t id = firstID; const std::int64_t design : {1001, 2001})
        city.login["equip"].push_back({design, id++, 2, {111, 113, 0}});
}

}  // namespace standIn
