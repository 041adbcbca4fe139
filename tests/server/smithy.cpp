/*
 * Answers the orders of the smithy: forging a piece, taking one apart, combining materials or
 * gems, and setting gems. Pieces are rows [design, id, quality, three sockets] in the login
 * record's "equip", and the other orders find them by id through piece. Each order makes its
 * checks before it takes anything from the city. A forged piece reaches the list through the
 * callback given to Works, even when it is paid to be done at once.
 */
#include "server/smithy.h"

#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "server/works.h"

#include <map>

namespace standIn {

Smithy::Smithy(const Surroundings& with) : city(with.city), works(with.works)
{
    auto& answers = with.answers.operations;
    answers[{7, 2}] = [this](const Record& operation) { return forge(operation, false); };
    answers[{7, 8}] = [this](const Record& operation) { return forge(operation, true); };
    answers[{7, 3}] = [this](const Record& operation) { return takeApart(operation); };
    answers[{7, 4}] = [this](const Record& operation) { return combine(operation, materials); };
    answers[{7, 5}] = [this](const Record& operation) { return combine(operation, gems); };
    answers[{7, 6}] = [this](const Record& operation) { return embed(operation); };
}

// Points into the list itself, so that embed can write through it. The pointer must not be used
// after a row is added or erased.
Record* Smithy::piece(const Record& operation)
{
    for (Record& row : city.login["equip"])
        if (vq::num(row, 1) == vq::num(operation, "id")) return &row;
    return nullptr;
}

void Smithy::add(std::int64_t design, std::int64_t id, std::int64_t quality)
{
    city.login["equip"].push_back({design, id, quality, {0, 0, 0}});
}

// The best material decides the quality: it may come out of the client's odds as well.
Record Smithy::forge(const Record& operation, bool atOnce)
{
    const EquipRow* design = designs->bySid(vq::num(operation, "sid"));
    if (!design) return refuse(NOT_ALLOWED);
    constexpr int bagFull = 11;
    // A full bag refuses at the start, before anything is paid.
    if (std::cmp_greater_equal(city.login["equip"].size(), city.stock("equipL"))) return refuse(bagFull);
    if (works.running(CDTYPE::EQUIP)) return refuse(BUSY);

    std::map<std::int64_t, std::int64_t> used;
    IntList types;
    std::int64_t quality = 0;
    for (const std::int64_t sid : vq::numbers(vq::at(operation, "materialsid"))) {
        const EquipMaterialRow* material = sid > 0 ? materials->bySid(sid) : nullptr;
        if (!material) continue;
        // Counts how often the order names the same material: with one of 10001 owned, the second
        // mention makes 2 > 1 and is refused.
        if (++used[sid] > city.owned(sid)) return refuse(NO_ITEM);
        types.push_back(material->type);
        quality = std::max<std::int64_t>(quality, material->level);
    }
    // The types must match the design in number and kind, but in any order. Empty places were
    // skipped above, so an order with too few materials fails here.
    if (!std::ranges::is_permutation(types, design->matrial)) return refuse(NOT_ALLOWED);

    const ForgeRow* smithy = forges->atLevel(city.highest(buildingKind::smithy));
    // With a cd of 600 and a speedRate of 20 this is 600 * 100 / 120 = 500 seconds.
    const std::int64_t seconds = smithy ? design->cd * 100 / (100 + smithy->speedRate) : 0;
    const std::vector<std::int64_t> costs{0, design->cost};
    if (atOnce ? !city.payNow(costs, seconds) : !city.pay(costs)) return refuse(atOnce ? NO_DIAMONDS : NO_RESOURCES);
    // Materials go only after the payment has succeeded, so a refusal costs none.
    for (const auto& [sid, count] : used) city.changeItem(sid, -count);

    const std::int64_t id = ++lastPiece;
    // The callback keeps its own copies of sid, id and quality, as it may run long after this
    // order is answered.
    works.begin(CDTYPE::EQUIP, atOnce ? 0 : seconds, {design->sid, id, quality, vq::at(operation, "materialsid")},
                [this, sid = design->sid, id, quality] { add(sid, id, quality); });
    return {{"result", 0}, {"cd", seconds}, {"id", id}, {"lv", quality}};
}

template <class Row> Record Smithy::combine(const Record& operation, const RuleTable<Row>& table)
{
    constexpr int needed = 4;
    const std::int64_t sid = vq::num(operation, "sid");
    // The next sid must exist as well, so the highest level cannot be combined. Four of 10001
    // become one of 10002.
    if (!table->bySid(sid) || !table->bySid(sid + 1)) return refuse(NOT_ALLOWED);
    if (city.owned(sid) < needed) return refuse(NO_ITEM);
    city.changeItem(sid, -needed);
    city.changeItem(sid + 1, 1);
    return accept();
}

Record Smithy::embed(const Record& operation)
{
    Record* row = piece(operation);
    const std::int64_t gem = vq::num(operation, "sid"), socket = vq::num(operation, "loc");
    if (!row || socket < 0 || socket > 2 || !gems->bySid(gem)) return refuse(NOT_ALLOWED);
    Record& place = (*row)[3][static_cast<std::size_t>(socket)];
    // A socket with 0 is empty; a gem that is already set is not replaced.
    if (vq::num(place) != 0) return refuse(NOT_ALLOWED);
    if (city.owned(gem) < 1) return refuse(NO_ITEM);
    city.changeItem(gem, -1);
    place = gem;
    return accept();
}

// Gives back one material of the design, as good as the piece was.
Record Smithy::takeApart(const Record& operation)
{
    const Record* row = piece(operation);
    const EquipRow* design = row ? designs->bySid(vq::num(*row, 0)) : nullptr;
    if (!design) return refuse(NOT_ALLOWED);
    // Both values are read before the erasing below, which makes row invalid. A first material of
    // type 10 and a quality of 2 give 10 * 1000 + 2 + 1 = 10003.
    const std::int64_t id = vq::num(*row, 1), rest = design->matrial.front() * 1000 + vq::num(*row, 2) + 1;
    std::erase_if(city.login["equip"].get_ref<Record::array_t&>(), [id](const Record& each) { return vq::num(each, 1) == id; });
    // If the piece was worn, its place is emptied too, or it would name a piece that is gone.
    for (Record& worn : city.login["equipN"])
        if (vq::num(worn) == id) worn = 0;
    city.changeItem(rest, 1);
    return {{"result", 0}, {"sid", rest}};
}

// Something for every page: designs that can be made, gems to combine, and equipment in several colours.
void Smithy::furnish()
{
    for (const auto& [sid, count] : std::map<std::int64_t, int>{{10001, 6}, {10002, 3}, {10004, 1}, {11001, 5}, {11003, 2}, {13001, 4},
                                                                {13003, 2}, {17002, 3}, {111, 6}, {112, 1}, {121, 3}, {132, 2}, {116, 1}})
        city.changeItem(sid, count);
    // The ids stay below lastPiece, from which forge counts upwards, so new pieces never share an
    // id with these three. The quality rises by one from piece to piece.
    for (std::int64_t id = lastPiece - 3; const std::int64_t design : {3001, 4001, 5001}) add(design, id, id - 72), ++id;
}

}  // namespace standIn
