/*
 * Runs the alliance's shop on two kinds of goods: those on a permanent shelf and those in stock,
 * which fill pays for from the league's funds and buy takes away again. Members pay with their own
 * leagueCost. Each purchase is added to a log and to the player's total, which the answers to
 * 16/59 and 16/58 show.
 */
#include "server/leagueShop.h"

namespace standIn {

LeagueShop::LeagueShop(const Surroundings& with) : city(with.city), world(with.world)
{
    auto& answers = with.answers.operations;
    // The earlier handler is copied before its entry is replaced, and still gets the orders
    // without a subtype; it has to be registered by then.
    answers[{13, 1}] = [this, forDiamonds = answers[{13, 1}]](const Record& order) { return vq::num(order, "subtype") != 0 ? buy(order) : forDiamonds(order); };
    answers[{13, 2}] = [this](const Record&) { return Record{{"result", 0}, {"shop", stockRows()}}; };
    answers[{13, 5}] = [this](const Record& order) { return fill(order); };
    answers[{13, 6}] = [this](const Record& order) {
        const std::int64_t sid = vq::num(order, "sid");
        // Asking for an item that was never stocked creates an entry of 0, which stockRows leaves
        // out.
        return Record{{"result", 0}, {"shop", {sid, stock[sid], Record::array({"Bran", "Wynn"})}}};
    };
    answers[{16, 58}] = [this](const Record&) { return Record{{"result", 0}, {"member", ranking()}}; };
    answers[{16, 59}] = [this](const Record&) { return Record{{"result", 0}, {"notice", purchases}}; };
}

void LeagueShop::furnishMember()
{
    constexpr std::int64_t hour = 3600;
    stock = {{22003, 3}, {23001, 1}, {20302, 2}};
    purchases = {{"Bran", 22003, 2, city.now() - 30 * hour}, {"Isolde", 20302, 1, city.now() - 2 * hour}, {"Wynn", 22004, 1, city.now() - 5 * hour}};
}

Record LeagueShop::buy(const Record& order)
{
    enum Kind { ALWAYS = 1, STOCKED };
    const std::int64_t sid = vq::num(order, "sid"), count = vq::num(order, "num"), kind = vq::num(order, "subtype");
    const ItemRow* item = items->bySid(sid);
    const bool always = shelves->find([sid](const ShopIDRow& row) { return row.societyNormalSid == sid; });
    if (!world.playersLeague() || !item || item->societySale <= 0 || count < 1) return refuse(NOT_ALLOWED);
    // Only subtype 2 draws on the stock; any other subtype that gets here needs the item on the
    // permanent shelf.
    if (kind == STOCKED ? stock[sid] < count : !always) return refuse(NO_ITEM);
    if (city.stock("leagueCost") < count * item->societySale) return refuse(NO_RESOURCES);
    // All refusals lie above, so a refused order costs neither goods nor leagueCost. Three pieces
    // at 50 take 150 and add 150 to spent.
    if (kind == STOCKED) stock[sid] -= count;
    city.add("leagueCost", -count * item->societySale);
    spent += count * item->societySale;
    city.changeItem(sid, count);
    purchases.push_back({city.login["name"], sid, count, city.now()});
    return accept();
}

Record LeagueShop::fill(const Record& order)
{
    constexpr int officer = 4;
    const std::int64_t sid = vq::num(order, "sid"), count = vq::num(order, "num");
    const ItemRow* item = items->bySid(sid);
    League* league = world.playersLeague();
    const bool listed = shelves->find([sid](const ShopIDRow& row) { return row.societySpecialSid == sid; });
    // Stocking needs rank 4 or higher and an item listed as societySpecialSid, whereas the
    // permanent shelf goes by societyNormalSid.
    if (!league || !item || !listed || count < 1 || world.player().rank < officer) return refuse(NOT_ALLOWED);
    if (league->funds < count * item->societySale) return refuse(NO_RESOURCES);
    league->funds -= count * item->societySale;
    stock[sid] += count;
    return accept();
}

Record LeagueShop::stockRows() const
{
    Record rows = Record::array();
    for (const auto& [sid, count] : stock)
        if (count > 0) rows.push_back({sid, count});
    return rows;
}

Record LeagueShop::ranking() const
{
    Record rows = Record::array();
    for (const Lord* member : world.members(city.stock("league"))) {
        const bool player = member->id == city.stock("id");
        // The player's figures are real, the others' come from their power: 9000 gives 450 and
        // 100.
        rows.push_back({member->name, player ? city.stock("dayLeagueCost") : member->power / 20, player ? spent : member->power / 90});
    }
    // Sorts by the second column, highest first; being stable, it leaves equal members in the
    // world's order. The sort works on the array inside the Record.
    std::ranges::stable_sort(rows.get_ref<Record::array_t&>(), std::ranges::greater(), [](const Record& row) { return vq::num(row, 1); });
    return rows;
}

}  // namespace standIn
